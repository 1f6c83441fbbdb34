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

    /// <summary>The same when its floor began.</summary>
    public StatSaveData selfStatBefore { get; set; } = new();

    public StatSaveData teamStatBefore { get; set; } = new();

    /// <summary>What the chapter held in all, by which the server pays a battle that is lost from afar.</summary>
    public RouteCollectionData route { get; set; }

    /// <summary>It was saved on the floor on which it goes on, whose rifts are counted already.</summary>
    public bool isOnFloor { get; set; }

    /// <summary>Spent on that floor.</summary>
    public int floorSeconds { get; set; }

    /// <summary>Seen of that floor.</summary>
    public int floorRooms { get; set; }

    public PlayerSupplyCacheData supplyCacheData { get; set; } = new();

    /// <summary>The version is stamped at the next save.</summary>
    public bool needSetVersion { get; set; }

    public BattleFixedReward battleFixedReward { get; set; } = new();

    public int chapter1FreeAddChipCount { get; set; }

    /// <summary>The player has paid for coming back to life. Who goes on from a door before that need not pay again.</summary>
    public bool hasPaidRelive { get; set; }

    /// <summary>First chips on offer, which only a waiting run keeps beyond the end of the program.</summary>
    public InitialObelisCardkData initialObelisk { get; set; } = new();
}
