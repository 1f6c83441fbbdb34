namespace GameLogic;

/// <summary>Where a run stands on its floor.</summary>
public class RoomFlowSaveData
{
    public int roomIndex;
    public int branchIndex;
    public int roomFlowSeed;

    /// <summary>Rooms that were left led there.</summary>
    public List<string> passedSecretRooms = [];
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

    /// <summary>Not for the steps of the tables.</summary>
    SecretRoomType_15,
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

/// <summary>A room of a route while it is played.</summary>
public abstract class RoomStatus
{
    public bool entered;
    public List<RoomFlowDoor> doors = [];

    public void InitRoomFlowDoors(string sceneKeyName) =>
        doors = RoomFlowCommon.GetRoomFlowDoorFromScene(sceneKeyName, SceneManager.Instance.GetScene(sceneKeyName).sceneData);

    public RoomFlowDoor GetRoomFlowDoor(Direction direction) => doors.Find(door => door.direction == direction);
}

/// <summary>On a vertical floor.</summary>
public class RoomStatusDataVertical : RoomStatus
{
    public DungeonCookEx.RoomSimpleData roomSimpleData;
}

/// <summary>On a floor of choices.</summary>
public class RoomStatusData : RoomStatus
{
    public DungeonCook.RoomSimpleData roomSimpleData;
}

/// <summary>A list of scenes that a line of rooms draws from.</summary>
public class RoomSetData
{
    public string[] scenesName;
}
