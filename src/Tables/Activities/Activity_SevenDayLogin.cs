/*
 * Defines one table row for each sign-in, found by Day, which is stored as field 1 with Awards as
 * field 2.
 */
using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>Awards of the seven sign-ins.</summary>
[Table(nameof(Day))]
public partial class Activity_SevenDayLogin
{
    public int Day { get; set; }
    [RefersTo(typeof(Item))] public List<IntKeyValuePair> Awards { get; set; }
}
