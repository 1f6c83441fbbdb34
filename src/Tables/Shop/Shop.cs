namespace Brindlex.Table;

/// <summary>Offers of the landscape shop screen. Name, text and title are keys of texts.</summary>
[Table(nameof(ID))]
public partial class Shop
{
    public int ID { get; set; }
    public string Name { get; set; }
    public string Desc { get; set; }

    /// <summary>Stands over the offer; none for nothing.</summary>
    public string Title { get; set; }

    public int Price { get; set; }
    [RefersTo(typeof(Item))] public int ItemID { get; set; }
    public int ItemNum { get; set; }
}
