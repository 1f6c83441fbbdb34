namespace Brindlex.Table;

/// <summary>Offers of the landscape shop screen. Texts and cost are shown as they stand.</summary>
[Table(nameof(ID))]
public partial class Shop
{
    public int ID { get; set; }
    public string Name { get; set; }
    public string Desc { get; set; }
    public string Title { get; set; }
    public int Price { get; set; }
    [RefersTo(typeof(Item))] public int ItemID { get; set; }
    public int ItemNum { get; set; }
}
