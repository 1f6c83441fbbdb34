namespace GameLogic;

/// <summary>One of two portals that lead to each other.</summary>
public partial class P2PPortal : InteractableDungeonUnit
{
    public P2PPortal TargetP2PPortal { get; set; }

    /// <summary>Players come out here and cannot go back.</summary>
    public bool IsOnlyIn => false;

    public void Active(bool value) { }

    /// <summary>Makes it work; for everyone without a player.</summary>
    public void Fix(Player player) { }
}
