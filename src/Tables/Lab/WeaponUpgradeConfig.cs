using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>Cost of raising a weapon from a level to the next. A level without a row is the highest.</summary>
[Table(nameof(Level), nameof(Rarity))]
public partial class WeaponUpgradeConfig
{
    public int Level { get; set; }
    public Rarity Rarity { get; set; }

    /// <summary>Materials, with a count each.</summary>
    [RefersTo(typeof(Item))] public List<int> ItemRequired { get; set; }

    [OneForEach(nameof(ItemRequired))] public List<int> ItemCost { get; set; }
    public int CassetteCost { get; set; }
}
