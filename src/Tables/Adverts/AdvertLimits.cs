/*
 * Declares five config tables of one shape, each looked up by ID and holding a MaxCount. Field
 * numbers count on from the column before, so the order of the properties is part of the stored
 * format.
 */
namespace Brindlex.Table;

[Table(nameof(ID))]
public partial class AdRewardChestKey
{
    public int ID { get; set; }
    public int MaxCount { get; set; }
}

[Table(nameof(ID))]
public partial class AdRewardChipUnlock
{
    public int ID { get; set; }
    public int MaxCount { get; set; }
}

[Table(nameof(ID))]
public partial class AdRewardHeroTrial
{
    public int ID { get; set; }
    public int MaxCount { get; set; }
}

[Table(nameof(ID))]
public partial class AdRewardRefreshObelisk
{
    public int ID { get; set; }
    public int MaxCount { get; set; }
}

[Table(nameof(ID))]
public partial class AdRewardRelive
{
    public int ID { get; set; }
    public int MaxCount { get; set; }
}
