using GameLogic;

namespace DungeonCook;

/// <summary>One room of a floor of choices.</summary>
public class RoomSimpleData
{
    /// <summary>Chosen after the route is made.</summary>
    public string sceneKeyName;

    public SceneType sceneType;
    public RewardType rewardType = RewardType.None;

    /// <summary>The door of the room before it that leads here; drawn when that room is entered.</summary>
    public Direction connectFrom;

    /// <summary>Of the room that offers it; the start room has 1.</summary>
    public int depth;
}

/// <summary>A step of the route: a room, the room before it and the rooms that it offers.</summary>
public class RoomRelationData(RoomSimpleData curr, RoomSimpleData prev, List<RoomSimpleData> nextList)
{
    public readonly RoomSimpleData curr = curr;
    public readonly RoomSimpleData prev = prev;
    public readonly List<RoomSimpleData> nextList = [.. nextList];
}

public class SecretRoomSimpleData
{
    public string sceneKeyName;
    public ESecretRoomType secretRoomType;
}
