/*
 * Defines award rows as plain data, where AwardType picks one of three numbered modes and the
 * ItemID entries refer to Item rows.
 */
using System.Collections.Generic;

namespace Brindlex.Table;

public enum RandomType
{
    Fixed = 0,
    Random = 1,
    Random2 = 2,
}

/// <summary>Items that clearing a chapter can give.</summary>
[Table(nameof(AwardID))]
public partial class Award
{
    public int AwardID { get; set; }
    public RandomType AwardType { get; set; }
    [RefersTo(typeof(Item))] public List<int> ItemID { get; set; }
    public List<int> Prop { get; set; }
    public int MinNum { get; set; }
    public int MaxNum { get; set; }
}
