/*
 * Describes chests as plain rows keyed by SID, which lead to Award rows through a list of ids and
 * to a single Limit row.
 */
using System.Collections.Generic;

namespace Brindlex.Table;

public enum ChestType
{
    ChestNormal = 0,
    ChestDiamond = 1,
    /// <summary>
    /// A value of its own, not a combination of flags: ChestNormal | ChestDiamond gives 1, so
    /// compare for equality.
    /// </summary>
    ChestAll = 2,
}

[Table(nameof(SID))]
public partial class Chest
{
    public int SID { get; set; }
    public string Name { get; set; }
    public int PlayCountMin { get; set; }
    public int PlayCountMax { get; set; }
    public ChestType Type { get; set; }
    public int UnlockTime { get; set; }
    public int MinReachLevel { get; set; }
    public Difficulty Difficult { get; set; }
    public List<ChestType> OpenedTypes { get; set; }
    public List<int> ChestsOpenedNumberMin { get; set; }
    public List<int> ChestsOpenedNumberMax { get; set; }
    public int PlayerNumber { get; set; }
    public bool NeedPassed { get; set; }
    [RefersTo(typeof(Award))] public List<int> AwardID { get; set; }
    [RefersTo(typeof(Limit))] public int LimitID { get; set; }
}
