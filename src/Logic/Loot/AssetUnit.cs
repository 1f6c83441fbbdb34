namespace GameLogic;

/// <summary>Loot on the floor.</summary>
public partial class AssetUnit : InteractableDungeonUnit
{
    public new AssetData Data => base.Data as AssetData;

    /// <summary>The player it is meant for, -1 for everyone.</summary>
    public int OwnerIndex { get; set; } = -1;

    public FP SellCD { get; set; }

    /// <summary>The luck of the run when it was made.</summary>
    public int Lucky { get; set; }

    public WeaponUpgradeRateData WeaponUpgradeData { get; set; }
}
