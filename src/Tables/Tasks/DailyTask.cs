using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>A mission of the day. Its activeness counts towards the <see cref="DailyTaskAward"/>s.</summary>
[Table(nameof(ID))]
public partial class DailyTask
{
    public int ID { get; set; }
    public string TaskKey { get; set; }
    public TaskCondition Condition { get; set; }
    public int Exp { get; set; }
    public int Activeness { get; set; }
    public JumpPage Jump2Page { get; set; }
}

/// <summary>What the day's activeness earns.</summary>
[Table(nameof(ID))]
public partial class DailyTaskAward
{
    public int ID { get; set; }
    public int RequiredActiveness { get; set; }

    /// <summary>Items, with a count each.</summary>
    [RefersTo(typeof(Item))] public List<int> AwardItems { get; set; }

    [OneForEach(nameof(AwardItems))] public List<int> AwardItemNumber { get; set; }

    /// <summary>Given while the season pass runs.</summary>
    [RefersTo(typeof(Item))] public List<IntKeyValuePair> ExtraAwardsForActivityBattlePass { get; set; }

    /// <summary>Whether an advert gives the items once more.</summary>
    public bool CanDoubleReceive { get; set; }
}
