using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>A level of the season pass. One row for each level from 1, in order.</summary>
[Table(nameof(Level))]
public partial class Activity_BattlePass
{
    public int Level { get; set; }

    /// <summary>Total score that reaches the level.</summary>
    public int CostScore { get; set; }

    public int CostDiamondToNextLevel { get; set; }
    [RefersTo(typeof(Item))] public List<IntKeyValuePair> FreeAwards { get; set; }
    [RefersTo(typeof(Item))] public List<IntKeyValuePair> PayedAwards { get; set; }
}

/// <summary>Price of the season pass; the game uses row 1.</summary>
[Table(nameof(ID))]
public partial class Activity_BattlePassConfig
{
    public int ID { get; set; }
    [RefersTo(typeof(Price))] public int PriceID { get; set; }
}
