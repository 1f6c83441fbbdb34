using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>A package that the store sells.</summary>
[Table(nameof(ID))]
public partial class ShopItem
{
    public int ID { get; set; }
    public string NameKey { get; set; }
    public string DescKey { get; set; }
    public string DisplayDiscountKey { get; set; }
    public string DisplayRemarkKey { get; set; }

    /// <summary>Contents, with a count each.</summary>
    [RefersTo(typeof(Item))] public List<int> Items { get; set; }

    [OneForEach(nameof(Items))] public List<int> ItemsNum { get; set; }

    /// <summary>Id of the price.</summary>
    [RefersTo(typeof(Price))] public int Price { get; set; }

    public bool FirstTimeDouble { get; set; }
    public string FirstTimeDoubleDescKey { get; set; }
    public string ItemImage { get; set; }
}
