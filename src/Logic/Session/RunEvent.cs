namespace GameLogic;

/// <summary>What the makers want to know of a run besides its counts.</summary>
public enum RunEvent
{
    ChipAppear,
    ChipTaken,
    WeaponAppear,
    WeaponTaken,

    /// <summary>Worn for the first time, or again.</summary>
    AssetUsed,
    HeartTaken,

    /// <summary>Coins that are gone, counted negative.</summary>
    CoinSpent,
    CoinPicked,
    Dead,
}
