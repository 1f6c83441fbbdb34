namespace GameLogic;

/// <summary>What lies on the other side of a joined door.</summary>
public record ConnectedRoomFlowTile(RoomFlowDoor door, RoomFlowTile roomFlowTile);

/// <summary>A room that a tile floor can place. Every one of its doors is joined, open or walled up.</summary>
public class RoomFlowTile
{
    /// <summary>The authored room that the tile is a copy of.</summary>
    public readonly string baseName;

    public readonly SceneSimple relevanceSceneSimple;
    public readonly int roomLength;
    public readonly ESpawnerDataType spawnerDataType;

    /// <summary>Its doors can be walled up, and it can be used several times.</summary>
    public readonly bool useSwitchDoor;

    public readonly List<RoomFlowDoor> connectedDoors = [];
    public readonly List<RoomFlowDoor> unconnectedDoors = [];
    public readonly List<RoomFlowDoor> switchDoors = [];

    /// <summary>Open doors that lead into another room.</summary>
    public readonly List<RoomFlowDoor> invalidDoors = [];

    public readonly OptimizedSortedDictionary<RoomFlowDoor, ConnectedRoomFlowTile> connectedRoomFlowTile = new();

    /// <summary>The tile behind each door of the room that was built.</summary>
    public readonly Dictionary<Door, RoomFlowTile> doorConnectedRoomFlowTile = [];

    public readonly List<int> genSceneExtension = [];

    public bool used;

    /// <summary>Placed in the step that is being tried.</summary>
    public bool transientUsed;

    public bool isSecret;

    /// <summary>Kept for a line of its own.</summary>
    public bool isInRoomSet;

    public RoomFlowLine roomFlowLine;

    /// <summary>Doors that must lead somewhere.</summary>
    public int fixDoorCount;

    public RoomFlowTile(SceneSimple scene)
    {
        relevanceSceneSimple = scene;
        baseName = RoomFlowCommon.GetSceneOrginName(scene.nameKey);
        roomLength = RoomFlowCommon.GetRoomLength(scene.nameKey);
        spawnerDataType = RoomFlowCommon.GetSpawnerDataType(scene.name);
        useSwitchDoor = scene.sceneSimpleData.useSwitchDoor;
        Reset();
    }

    public string name => relevanceSceneSimple.nameKey;

    /// <summary>How many doors the room should end up with.</summary>
    public int ExpectDoorCount { get; set; }

    public bool IsUsed => used || transientUsed;

    private RoomFlowDoor[] orginRoomFlowDoors => relevanceSceneSimple.sceneSimpleData.doors;

    /// <summary>Whether a player who leaves a room through one door may come out of the other.</summary>
    public static bool CanConnect(Direction source, Direction destination) => destination == RoomFlowCommon.RevertDirection(source);

    public void Reset()
    {
        connectedDoors.Clear();
        unconnectedDoors.Clear();
        switchDoors.Clear();
        invalidDoors.Clear();
        (useSwitchDoor ? switchDoors : unconnectedDoors).AddRange(orginRoomFlowDoors);
        fixDoorCount = useSwitchDoor ? 0 : Array.FindAll(orginRoomFlowDoors, static door => door.isFixed).Length;
        connectedRoomFlowTile.Clear();
        doorConnectedRoomFlowTile.Clear();
        genSceneExtension.Clear();
        relevanceSceneSimple.genSceneExtension.Clear();
        relevanceSceneSimple.isSecret = relevanceSceneSimple.bSpawnPortal = false;
        used = transientUsed = isSecret = false;
    }

    public void PutAllSwitchToUnconnect()
    {
        unconnectedDoors.AddRange(switchDoors);
        switchDoors.Clear();
    }

    /// <summary>False when one of them must lead somewhere.</summary>
    public bool CloseAllUnconnect()
    {
        if (unconnectedDoors.Exists(static door => door.isFixed))
        {
            return false;
        }

        switchDoors.AddRange(unconnectedDoors);
        unconnectedDoors.Clear();
        return true;
    }

    /// <summary>Walls up the doors that lead into other rooms, then any that are too many.</summary>
    public void ResetDoorCountToExpect()
    {
        foreach (var door in invalidDoors)
        {
            Close(door);
        }

        invalidDoors.Clear();
        var wanted = ExpectDoorCount - connectedDoors.Count;
        var candidates = unconnectedDoors.FindAll(static door => !door.isFixed);
        while (unconnectedDoors.Count > wanted && candidates.Count > 0)
        {
            var index = RoomFlowRandom.Instance.RandomInt(0, candidates.Count);
            Close(candidates[index]);
            candidates.RemoveAt(index);
        }
    }

    private void Close(RoomFlowDoor door)
    {
        unconnectedDoors.Remove(door);
        switchDoors.Add(door);
    }
}
