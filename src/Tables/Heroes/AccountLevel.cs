namespace Brindlex.Table;

/// <summary>What an account level opens.</summary>
public enum AccountLevel_UnlockContent
{
    None = 0,
    Online = 1,
    Shop = 2,
}

/// <summary>A level of the player's account. One row for each level, in order.</summary>
[Table(nameof(Level))]
public partial class AccountLevel
{
    public int Level { get; set; }

    /// <summary>Total experience that reaches the level.</summary>
    public int RequiredExp { get; set; }

    public int MaxStamina { get; set; }
    public int MaxFriends { get; set; }

    /// <summary>Void-artifact slots of an agent in use at this level.</summary>
    public int MaxVoidArtifact { get; set; }

    public AccountLevel_UnlockContent Unlock { get; set; }

    /// <summary>Levels of a common upgrade that can be bought.</summary>
    public int CommonUpgradeUnlock { get; set; }

    public int AwardDiamond { get; set; }
}
