using System.Collections.Generic;

namespace Brindlex.Table;

public enum RefreshTimeType
{
    Never = 0,
    PerDay = 1,
    PerWeek = 2,
    PerMonth = 3,
    PerTwoDay = 4,
    PerThreeDay = 5,
}

/// <summary>A group of offers of the store. The server says which level a player sees.</summary>
[Table(nameof(ID), nameof(Level))]
public partial class ShopCategory
{
    public int ID { get; set; }
    public int Level { get; set; }
    public string NameKey { get; set; }
    public RefreshTimeType RefreshType { get; set; }

    /// <summary>The slots in order, with the purchases each allows until the next refresh: 0 for none, below 0 for any number.</summary>
    [RefersTo(typeof(ShopItem))] public List<int> ShopItem { get; set; }

    [OneForEach(nameof(ShopItem))] public List<int> MaxBuyCount { get; set; }

    /// <summary>Price of each refresh by hand; there are as many as entries.</summary>
    [Field(9)][RefersTo(typeof(Price))] public List<int> RefreshPrice { get; set; }
}
