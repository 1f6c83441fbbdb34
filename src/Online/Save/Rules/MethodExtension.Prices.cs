using Brindlex.Table;

namespace purchase;

// Prices by their number. One that the tables do not know costs nothing.
public static partial class MethodExtension
{
    public static CurrencyType GetCurrencyTypeByPriceID(this int price) => PriceManager.Instance.GetItem(price)?.CurrencyType ?? CurrencyType.CurrencyTypeFree;

    /// <summary>So many diamonds or cassettes.</summary>
    public static int GetCurrencyNumByPriceID(this int price) => PriceManager.Instance.GetItem(price)?.Num ?? 0;

    /// <summary>The text of a price in real money.</summary>
    public static string GetCurrencyDisPlay(this int price) => PriceManager.Instance.GetItem(price)?.DisplayPrice ?? "";
}
