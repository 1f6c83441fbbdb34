using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>A mission of the day. Its activeness counts towards the <see cref="DailyTaskAward"/>s.</summary>
[Table("9AE86E6D4C7A6CF2AEA75F15E0E3DFA3")]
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
[Table("B9C64EA85316A66B577B385E059055E9")]
public partial class DailyTaskAward
{
    public int ID { get; set; }
    public int RequiredActiveness { get; set; }

    /// <summary>Items, with a count each.</summary>
    [RefersTo(typeof(Item))] public List<int> AwardItems { get; set; }

    public List<int> AwardItemNumber { get; set; }

    /// <summary>Given while the season pass runs.</summary>
    [RefersTo(typeof(Item))] public List<IntKeyValuePair> ExtraAwardsForActivityBattlePass { get; set; }

    /// <summary>Whether an advert gives the items once more.</summary>
    public bool CanDoubleReceive { get; set; }
}
