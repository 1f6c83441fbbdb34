namespace Brindlex.Table;

/// <summary>A step of the endless pass. The second and third award need the warrior pass; an item id of 0 means none.</summary>
[Table(nameof(EventOrder))]
public partial class EndLessBattlePass
{
    public int EventOrder { get; set; }

    /// <summary>Endless score at which the step can be claimed.</summary>
    public int RequiredTokenNum { get; set; }

    [RefersTo(typeof(Item))] public int AwardItemTier1 { get; set; }
    public int AwardItemNumTier1 { get; set; }
    [RefersTo(typeof(Item))] public int AwardItemTier2 { get; set; }
    public int AwardItemNumTier2 { get; set; }
    [RefersTo(typeof(Item))] public int AwardItemTier3 { get; set; }
    public int AwardItemNumTier3 { get; set; }
}
