namespace GameLogic;

public enum RoomType
{
    Normal = 0,
    Boss = 1,
}

/// <summary>Authored data of a room; shared by every room made from it.</summary>
public class SceneData
{
    public string scenename;
    public RoomType roomType;
    public GridMapData mapData;
    public LSVector2 offset;
    public BoxCollider2DData roomBoxData;
    public string[] connectedScenes;
    public SceneUnitData[] units = [];
    public CommonSpawnerGroup commonSpawnerGroup;
    public SpawnerData[] spawnDatas = [];

    /// <summary>What may stand where the exit portal would; the floor draws one.</summary>
    public PortalRelpace[] portalRelpaceDatas;

    /// <summary>The room's walls.</summary>
    public Collider2DData[] colliders = [];

    /// <summary>A floor that no generator lays out: its rooms from left to right. Without any the room itself is the floor.</summary>
    public string[] subScenes;

    /// <summary>What may stand in the slots of such a floor.</summary>
    public RelicConfigItem[] relicCandidates;

    public bool useSwitchDoor;
    public bool hasRoom;
    public int[] extensions;
    public bool questionRoom;
    public SpawnBattleZoneData spawnBattleZoneData;
    public SpawnMonsterZoneData spawnMonsterZoneData;
}

/// <summary>Names the placements that stand in for the exit portal, by their sub-index.</summary>
public struct PortalRelpace
{
    public int portalRelpaceIndex;
}

/// <summary>A machine that may be drawn.</summary>
public struct RelicConfigItem
{
    [Ref(typeof(PrefabDataManager))] public string prefabPath;
    public int weight;
}

/// <summary>Size of a room's path map.</summary>
public class GridMapData
{
    public LSVector2 min;
    public LSVector2 max;
    public int minGridX;
    public int minGridY;
    public int maxGridX;
    public int maxGridY;
    public FP cellSize;
}

/// <summary>Placement of a unit in a room.</summary>
public class SceneUnitData
{
    public TransformData transform;
    public string prefabHash = "";

    /// <summary>The unit's number within its room.</summary>
    public int sceneID;

    public PrefabSceneData[] data;

    /// <summary>The unit stands only in rooms whose spawner has this kind; Invalid: in all.</summary>
    public ESpawnerDataType spawnerDataType;

    /// <summary>And only for this variant of it; -1: for any.</summary>
    public int spawnerSubIndex = -1;

    /// <summary>Stands where the exit portal would, in rooms without one.</summary>
    public bool isPortalReplace;

    public GameDifficulty gameDifficulty;
}
