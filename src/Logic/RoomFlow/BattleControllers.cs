namespace GameLogic;

/// <summary>How the battle rooms of a line are composed.</summary>
public class BattleLineData
{
    public FP minPercentage;
    public FP maxPercentage = FP.One;
    public FP easyBattleWeight = 0.5f;
    public FP normalBattleWeight = 0.5f;
    public FP hardBattleWeight = 0.5f;

    /// <summary>Chance of elites, from 1 on certain.</summary>
    public int eliteWeight;
}

public class PrefabDataBattleController : PrefabData
{
    public OptimizedSortedDictionary<string, BattleLineData> battleLines = new();
}

/// <summary>Holds the battle lines of a floor by name.</summary>
public class BattleController : DungeonUnit<PrefabDataBattleController>
{
    public static ref BattleController Instance => ref Battle.Current.battleController;

    public override void Awake()
    {
        base.Awake();
        Instance = this;
    }
}

public class PrefabDataScaleBattleController : PrefabData
{
    public OptimizedSortedDictionary<BattleLevel, RoomScaleWrap> scaleBattleData = new();
}

/// <summary>Holds the levels at which the zones of a room fight, by the room's own battle level.</summary>
public class ScaleBattleController : DungeonUnit<PrefabDataScaleBattleController>
{
    public static ref ScaleBattleController Instance => ref Battle.Current.scaleBattleController;

    public override void Awake()
    {
        base.Awake();
        Instance = this;
    }
}

/// <summary>One battle level for each zone of a room.</summary>
public class RoomScaleData
{
    public BattleLevel[] roomLevels;
    public int weight = 1;

    public RoomScaleData()
        : this(0) { }

    public RoomScaleData(int size) => roomLevels = new BattleLevel[size];
}

public class RoomScaleTwo() : RoomScaleData(2);

public class RoomScaleThree() : RoomScaleData(3);

public class RoomScaleFour() : RoomScaleData(4);

public class RoomScaleWrap
{
    public List<RoomScaleTwo> roomScaleTwos;
    public List<RoomScaleThree> roomScaleThrees;
    public List<RoomScaleFour> roomScaleFours;

    /// <summary>The entries for a number of zones, or nothing when rooms of that many are not told apart.</summary>
    public List<RoomScaleData> GetRoomScaleData(int count) => count switch
    {
        2 => [.. roomScaleTwos ?? []],
        3 => [.. roomScaleThrees ?? []],
        4 => [.. roomScaleFours ?? []],
        _ => null,
    };
}
