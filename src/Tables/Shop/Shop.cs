namespace Brindlex.Table;

/// <summary>Offers of the landscape shop screen. The name and text of the item are shown.</summary>
[Table(nameof(ID))]
public partial class Shop
{
    public int ID { get; set; }
    public string Name { get; set; }
    public string Desc { get; set; }

    /// <summary>Key of a text that stands over the offer; none for nothing.</summary>
    public string Title { get; set; }

    public int Price { get; set; }
    [RefersTo(typeof(Item))] public int ItemID { get; set; }
    public int ItemNum { get; set; }
}
