using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>A package that the server offers a player for a time.</summary>
[Table(nameof(ID))]
public partial class ShopGift
{
    public int ID { get; set; }
    public string NameKey { get; set; }
    public string Desc01Key { get; set; }
    public string Desc02Key { get; set; }
    public string DisplayDiscountKey { get; set; }
    public string DisplayRemarkKey { get; set; }

    /// <summary>Id of the price.</summary>
    [RefersTo(typeof(Price))] public int Price { get; set; }

    /// <summary>Contents, with a count each.</summary>
    [RefersTo(typeof(Item))] public List<int> Items { get; set; }

    [OneForEach(nameof(Items))] public List<int> ItemsNum { get; set; }
}
