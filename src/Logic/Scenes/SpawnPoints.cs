namespace GameLogic;

/// <summary>What a spawn point brings into its room.</summary>
public enum ESpawnPointType
{
    Asset = 0,
    Monster = 1,
    Player = 2,
    Chest = 3,
    Vendor = 4,
    Slot = 5,
    Chunk = 6,
    Portal = 7,
    Shop = 8,
    Rift = 9,
    UnlockableUnit = 10,
    InitialAsset = 11,
    DropListAsset = 12,
    UpgradeCard = 13,
    Relic = 14,
    MonsterByID = 15,
    All = 99,
}

public enum ESpawnTime
{
    Loaded = 0,
    SceneActived = 1,
    SceneCleaned = 2,
    Raid = 3,
}

/// <summary>How a monster fights, and so where in a room it should stand.</summary>
public enum EMonsterSubType
{
    Common = 0,
    Sniper = 1,
    Tank = 2,
    Station = 3,
    Crasher = 4,
    Spawner = 5,
}

/// <summary>A place in a room at which something appears.</summary>
public class SceneSpawnpointData
{
    /// <summary>From the room's origin.</summary>
    public LSVector2 position;

    public ESpawnPointType type;
    public ESpawnTime spawnTime;

    /// <summary>What appears, in the database of its kind.</summary>
    public int dataID;

    public ShowFXData fxData;
    public FP delayTime;
}

public class SceneSpawnpointAssetData : SceneSpawnpointData
{
    public EAssetSpawnType spawnType;

    /// <summary>The asset itself; otherwise one of the level's drop list.</summary>
    public bool isFixed = true;
}

public class SceneSpawnpointChunkData : SceneSpawnpointData
{
    public bool isFixed = true;
    [Ref(typeof(PrefabDataManager))] public string chunkPrefabPath;
}

public class SceneSpawnpointInitialAssetData : SceneSpawnpointData
{
    /// <summary>0 weapon, 1 item, 2 chip.</summary>
    public int dropType;

    public LSVector2[] points;
    public int playerIndex;
    public EAssetSpawnType spawnType;
}

public class SceneSpawnpointMonsterData : SceneSpawnpointData
{
    public EMonsterSubType monsterSubType;

    /// <summary>Waves write here what comes next.</summary>
    [Ref(typeof(MonsterDatabase))] public int monsterID;
}

public class SceneSpawnpointPlayerData : SceneSpawnpointData
{
    public int playerIndex;
}

public class SceneSpawnpointRelicData : SceneSpawnpointData
{
    [Ref(typeof(PrefabDataManager))] public string relicPrefabPath;
}

public class SceneSpawnpointSlotData : SceneSpawnpointData
{
    public int value;
}

public class SceneSpawnpointVendorData : SceneSpawnpointData
{
    public LSVector2[] points;
    [Ref(typeof(AssetDropListDatabase))] public int[] dropLists;
}
