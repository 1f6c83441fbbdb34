/*
 * Holds two tables of the gacha. GachaConfig prices a number of draws for a scroll, and
 * GachaPoolConfig ties a gacha to its award pools, its scroll and its guarantee counts. Both name
 * scrolls by Item id.
 */
using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>Price of one or ten draws when the scrolls do not suffice.</summary>
[Table(nameof(ItemID), nameof(GachaNum))]
public partial class GachaConfig
{
    /// <summary>The scroll.</summary>
    [RefersTo(typeof(Item))] public int ItemID { get; set; }

    /// <summary>
    /// Part of the key, so one scroll can have a row for one draw and another for ten.
    /// </summary>
    public int GachaNum { get; set; }
    public int ConsumeItemCount { get; set; }
    public int DiamondPrice { get; set; }
}

/// <summary>A gacha with its pools and guarantees; the server draws from it.</summary>
[Table(nameof(ID))]
public partial class GachaPoolConfig
{
    public int ID { get; set; }
    public string Name { get; set; }
    /// <summary>
    /// TableReferences looks up the ID of each pair among the Award rows and passes over 0 and
    /// below; it does not check Num.
    /// </summary>
    [RefersTo(typeof(Award))] public List<IntKeyValuePair> GachaPoolIds { get; set; }
    [RefersTo(typeof(Item))] public int ScrollItemID { get; set; }
    public int LegendStableCount { get; set; }
    public int LegendStep { get; set; }
    public int EpicStableCount { get; set; }
    public int EpicStep { get; set; }
    public int RareStableCount { get; set; }
    public int RareStep { get; set; }
    public int MaxLegend { get; set; }
    public int MaxEpic { get; set; }
    public int MaxRare { get; set; }
    public int FirstRollEpicCount { get; set; }
    public int LuckyEpicCount { get; set; }
    public int FirstChargeEpicCount { get; set; }
    public int LuckyStep { get; set; }
    public int CanUseNormalPoolCount { get; set; }
    public int MaxRerollTimes { get; set; }
}
