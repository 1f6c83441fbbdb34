namespace GameLogic;

/// <summary>One furnishing of a room; a floor chooses one of those that fit the kind of room it wants.</summary>
public class SpawnerData
{
    public ESpawnerDataType type;

    /// <summary>Tells variants of one kind apart.</summary>
    public int spawnerSubIndex;

    /// <summary>None serves all.</summary>
    public GameDifficulty gameDifficulty;

    public SceneSpawnpointData[] spawnPoints = [];

    /// <summary>Cells of the path map that get another ground with this furnishing, and which.</summary>
    public uint[] extraGroundIndexes;

    public int[] extraGroundValues;
}

public class SpawnerSimpleData
{
    public ESpawnerDataType type;
    public int spawnerSubIndex;
    public GameDifficulty gameDifficulty;
    public int assetCount;

    public SpawnerSimpleData() { }

    public SpawnerSimpleData(SpawnerData data, int count)
    {
        type = data.type;
        spawnerSubIndex = data.spawnerSubIndex;
        gameDifficulty = data.gameDifficulty;
        assetCount = count;
    }
}

/// <summary>What a floor generator needs to know of a room before it is loaded.</summary>
public class SceneSimpleData
{
    public RoomFlowDoor[] doors = [];
    public bool useSwitchDoor;

    /// <summary>Floor generators may use the room.</summary>
    public bool hasRoom;

    public SpawnerSimpleData[] spawnerSimpleDatas = [];
    public BoxCollider2DData roomBoxData;
}

/// <summary>The zones of a room in which waves appear, each on its own.</summary>
public class CommonSpawnerGroup
{
    public SpawnerGroupItemData[] spawnerGroupItemDatas;
    public SceneSpawnpointData[] raidSpawnerPoints;
}

public class SpawnerGroupItemData
{
    public SceneSpawnpointData[] monsterSpawnPoints;
    public int weight;
}
