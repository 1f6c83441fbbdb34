using Brindlex.Table;
using GameLogic;

namespace DungeonCookEx;

/// <summary>One room of a route.</summary>
public class RoomSimpleData
{
    public string sceneKeyName;

    /// <summary>The side of the room before it that leads here.</summary>
    public Direction connectFrom = Direction.Down;

    public int depth = 1;
    public RoomSimpleExtra extra;
}

/// <summary>What the tables say of a room on a route.</summary>
public class RoomSimpleExtra
{
    public SceneDropType dropType;

    /// <summary>0 for none.</summary>
    public int battleGroupID;

    public string roomIconPath;
    public string roomName;
    public string roomDesc;
}

/// <summary>A step of the route: a room, and the rooms that it may lead to.</summary>
public class RoomRelationData
{
    public RoomSimpleData curr;
    public RoomSimpleData prev;
    public List<RoomSimpleData> nextList = [];
}

public class SecretRoomSimpleData
{
    public string sceneKeyName;
    public ESecretRoomType secretRoomType;
}

/// <summary>Drop lists of a chapter by the drop type of the cleared room.</summary>
public class DropTypeExtra
{
    public int[] sceneDropTypeEnergy = [];
    public int[] sceneDropTypeItem = [];
    public int[] sceneDropTypeCoin = [];
    public int[] sceneDropTypeHealth = [];
    public int[] sceneDropTypeToken = [];
    public int[] sceneDropTypeExtension = [];

    public DropTypeExtra() { }

    public DropTypeExtra(ChapterCollection row)
    {
        sceneDropTypeEnergy = [.. row.SceneDropTypeEnergy ?? []];
        sceneDropTypeItem = [.. row.SceneDropTypeItem ?? []];
        sceneDropTypeCoin = [.. row.SceneDropTypeCoin ?? []];
        sceneDropTypeHealth = [.. row.SceneDropTypeHealth ?? []];
        sceneDropTypeToken = [.. row.SceneDropTypeToken ?? []];
        sceneDropTypeExtension = [.. row.SceneDropTypeExtension ?? []];
    }

    public int[] Get(SceneDropType type) => type switch
    {
        SceneDropType.SceneDropTypeEnergy => sceneDropTypeEnergy,
        SceneDropType.SceneDropTypeItem => sceneDropTypeItem,
        SceneDropType.SceneDropTypeCoin => sceneDropTypeCoin,
        SceneDropType.SceneDropTypeHealth => sceneDropTypeHealth,
        SceneDropType.SceneDropTypeToken => sceneDropTypeToken,
        SceneDropType.SceneDropTypeExtension => sceneDropTypeExtension,
        _ => [],
    };
}
