using purchase;

namespace GameLogic;

/// <summary>An unfinished run.</summary>
public sealed class ContinueGameData
{
    public string gameVersion { get; set; } = "";

    public LogicChaseCheckPoint levelData { get; set; } = new();

    /// <summary>What the run had counted, of the player and of the others.</summary>
    public StatSaveData selfStatData { get; set; } = new();

    public StatSaveData teamStatData { get; set; } = new();

    public PlayerSupplyCacheData supplyCacheData { get; set; } = new();

    /// <summary>The version is stamped at the next save.</summary>
    public bool needSetVersion { get; set; }

    public BattleFixedReward battleFixedReward { get; set; } = new();

    public int chapter1FreeAddChipCount { get; set; }
}
