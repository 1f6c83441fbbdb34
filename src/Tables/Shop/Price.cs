namespace Brindlex.Table;

/// <summary>What a price is paid with.</summary>
public enum CurrencyType
{
    CurrencyTypeRMB = 0,
    CurrencyTypeDiamond = 1,
    CurrencyTypeAd = 2,
    CurrencyTypeCassette = 3,
    CurrencyTypeFree = 4,
}

[Table(nameof(ID))]
public partial class Price
{
    public int ID { get; set; }
    [Field(4)] public string ProductName { get; set; }
    public CurrencyType CurrencyType { get; set; }

    /// <summary>Amount of diamonds or cassettes.</summary>
    public int Num { get; set; }

    public int USDNum { get; set; }

    /// <summary>Text of a real-money price.</summary>
    [Field(9)] public string DisplayPrice { get; set; }
}
