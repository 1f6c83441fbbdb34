using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>Awards of a day after the first purchase (track 1) or after spending more (track 2).</summary>
[Table(nameof(ID), nameof(Day))]
public partial class Activity_PlayerFirstPay
{
    public int ID { get; set; }
    public int Day { get; set; }

    /// <summary>A flag for each of the awards.</summary>
    public List<bool> Highlight { get; set; }

    [RefersTo(typeof(Item))] public List<IntKeyValuePair> Awards { get; set; }
    [Field(6)] public string UnlockConditionDisplayKey { get; set; }
}
