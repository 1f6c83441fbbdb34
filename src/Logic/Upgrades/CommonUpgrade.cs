namespace GameLogic;

public struct CommonUpgradeLevelData
{
    public int upgradeCost;
}

/// <summary>An upgrade that the account buys once and every hero enjoys.</summary>
public partial class CommonUpgradeData : IDatabaseItem
{
    /// <summary>It acts at the start of every floor, not of the run alone.</summary>
    public bool effectEveryFloor;

    public CommonUpgradeLevelData[] levelData;

    public int DataId { get; set; }

    public bool HasLevelData => levelData is { Length: > 0 };

    /// <param name="level">From 1.</param>
    public CommonUpgrade CreateEntity(int level) => new();
}

public partial class CommonUpgrade
{
    public void OnStart(Player player) { }
}
