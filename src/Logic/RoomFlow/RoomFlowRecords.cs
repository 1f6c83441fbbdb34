using DungeonCookEx;

namespace GameLogic;

/// <summary>Where a run stands on its floor.</summary>
public class RoomFlowSaveData
{
    public int roomIndex;
    public int branchIndex;
    public int roomFlowSeed;
}

/// <summary>Kinds of secret rooms; a floor avoids those of the floor before it.</summary>
public enum ESecretRoomType
{
    SecretRoomType_1 = 0,
    SecretRoomType_2,
    SecretRoomType_3,
    SecretRoomType_4,
    SecretRoomType_5,
    SecretRoomType_6,
    SecretRoomType_7,
    SecretRoomType_8,
    SecretRoomType_9,
    SecretRoomType_10,
    SecretRoomType_11,
    SecretRoomType_12,
    SecretRoomType_13,
    SecretRoomType_14,
}

/// <summary>A door as the floor generators see it.</summary>
public class RoomFlowDoor
{
    /// <summary>It must lead somewhere.</summary>
    public bool isFixed;

    /// <summary>From the room's origin, moved onto the edge of the room box: where the next room joins.</summary>
    public LSVector2 position;

    public Direction direction;
}

/// <summary>A room of a vertical floor while it is played.</summary>
public class RoomStatusDataVertical
{
    public RoomSimpleData roomSimpleData;
    public bool entered;
    public List<RoomFlowDoor> doors = [];

    public void InitRoomFlowDoors()
    {
        var scene = SceneManager.Instance.GetScene(roomSimpleData.sceneKeyName);
        doors = RoomFlowCommon.GetRoomFlowDoorFromScene(scene.nameKey, scene.sceneData);
    }

    public RoomFlowDoor GetRoomFlowDoor(Direction direction) => doors.Find(door => door.direction == direction);
}

/// <summary>A list of scenes that a line of rooms draws from.</summary>
public class RoomSetData
{
    public string[] scenesName;
}
