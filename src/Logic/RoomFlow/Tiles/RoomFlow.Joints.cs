namespace GameLogic;

/// <summary>A door of a placed room and the door of the room that joins it there.</summary>
public readonly record struct RoomFlowDoorWay(RoomFlowTile fromRoomFlowTile, RoomFlowDoor fromDoor, RoomFlowTile toRoomFlowTile, RoomFlowDoor toDoor);

/// <summary>Joins rooms door to door. No room may lie on another, nor where an open door of another leads.</summary>
public partial class RoomFlow
{
    /// <summary>Secret rooms are parked far off, in cells; nobody walks there.</summary>
    private static readonly LSVector2 firstSecretRoom = new(500, 500);

    private static readonly LSVector2 secretRoomDistance = new(0, 300);

    private LSVector2 secretRoomPos;

    /// <summary>Tries every pair of doors and takes any that works.</summary>
    private bool TryConnectFlowTile(RoomFlowTile source, RoomFlowTile destination, List<ResultRoomFlowTile> tileList)
    {
        var ways = FindWorkableWays(source, destination, tileList);
        if (ways.Count == 0)
        {
            return false;
        }

        AddDoorWay(tileList, ways[RoomFlowRandom.Instance.RandomInt(0, ways.Count)]);
        if (destination.useSwitchDoor)
        {
            destination.invalidDoors.Clear();
            destination.invalidDoors.AddRange(FindBlockedDoors(destination));
        }

        return true;
    }

    private List<RoomFlowDoorWay> FindWorkableWays(RoomFlowTile source, RoomFlowTile destination, List<ResultRoomFlowTile> tileList)
    {
        var ways = new List<RoomFlowDoorWay>();
        foreach (var toDoor in destination.unconnectedDoors)
        {
            foreach (var fromDoor in source.unconnectedDoors)
            {
                if (RoomFlowTile.CanConnect(fromDoor.direction, toDoor.direction))
                {
                    ways.Add(new(source, fromDoor, destination, toDoor));
                }
            }
        }

        return ways.FindAll(way => IsWorkable(way, tileList));
    }

    /// <summary>A trial moves both doors to the ends of their lists, and later draws see that order.</summary>
    private bool IsWorkable(RoomFlowDoorWay way, List<ResultRoomFlowTile> tileList)
    {
        AddDoorWay(tileList, way);
        var isFree = !tileList.Exists(room => room.roomFlowTile.transientUsed && IsMisplaced(room.roomFlowTile));
        RemoveDoorWay(tileList, way);
        return isFree;
    }

    private static void AddDoorWay(List<ResultRoomFlowTile> tileList, RoomFlowDoorWay way)
    {
        var (from, fromDoor, to, toDoor) = way;
        Join(from, fromDoor, new(toDoor, to));
        Join(to, toDoor, new(fromDoor, from));

        // Both doors lie at the same point of the world.
        var place = from.relevanceSceneSimple.sceneWorldOffset;
        var door = fromDoor.position - toDoor.position;
        to.relevanceSceneSimple.sceneWorldOffset = new LSVector(place.x + door.x, place.y + door.y, FP.Zero);
        to.used = to.transientUsed = true;
        tileList.Add(new ResultRoomFlowTile(to));

        static void Join(RoomFlowTile tile, RoomFlowDoor door, ConnectedRoomFlowTile other)
        {
            tile.connectedDoors.Add(door);
            tile.unconnectedDoors.Remove(door);
            tile.connectedRoomFlowTile.Add(door, other);
        }
    }

    private static void RemoveDoorWay(List<ResultRoomFlowTile> tileList, RoomFlowDoorWay way)
    {
        Part(way.fromRoomFlowTile, way.fromDoor);
        Part(way.toRoomFlowTile, way.toDoor);
        way.toRoomFlowTile.used = way.toRoomFlowTile.transientUsed = false;
        tileList.RemoveAll(room => room.roomFlowTile == way.toRoomFlowTile);

        static void Part(RoomFlowTile tile, RoomFlowDoor door)
        {
            tile.connectedDoors.Remove(door);
            tile.unconnectedDoors.Add(door);
            tile.connectedRoomFlowTile.Remove(door);
        }
    }

    /// <summary>The room lies on another, or cannot wall up enough of its doors.</summary>
    private bool IsMisplaced(RoomFlowTile tile)
    {
        if (IsTaken(tile, FlatBounds.OfRoom(tile)) || FindBlockedDoors(tile).Exists(static door => door.isFixed))
        {
            return true;
        }

        var fixedDoors = tile.unconnectedDoors.FindAll(static door => door.isFixed).Count;
        return tile.useSwitchDoor && fixedDoors >= 1 && fixedDoors > tile.ExpectDoorCount - tile.connectedDoors.Count;
    }

    /// <summary>The open doors behind which there is no place for a room.</summary>
    private List<RoomFlowDoor> FindBlockedDoors(RoomFlowTile tile) => tile.unconnectedDoors.FindAll(door => IsTaken(tile, FlatBounds.BehindDoor(tile, door)));

    /// <summary>Whether another room claims some of the ground, for itself or for a way out.</summary>
    private bool IsTaken(RoomFlowTile tile, FlatBounds bounds)
    {
        // A room of the main line leaves its own branches out, too.
        foreach (var room in resultTileList)
        {
            if (room.roomFlowTile != tile && (Claims(room) || room.branchRoomFlowLines.Exists(branch => branch.Exists(Claims))))
            {
                return true;
            }
        }

        return false;

        bool Claims(ResultRoomFlowTile room) => room.roomFlowTile != tile
            && (bounds.Intersects(FlatBounds.OfRoom(room.roomFlowTile)) || room.roomFlowTile.unconnectedDoors.Exists(door => bounds.Intersects(FlatBounds.BehindDoor(room.roomFlowTile, door))));
    }

    private void AddSecretRoomToTileList(RoomFlowTile tile)
    {
        tile.used = tile.transientUsed = tile.isSecret = tile.relevanceSceneSimple.isSecret = true;
        FP cell = cellSize;
        tile.relevanceSceneSimple.sceneWorldOffset = new LSVector(secretRoomPos.x * cell, secretRoomPos.y * cell, FP.Zero);
        secretRoomPos += secretRoomDistance;
        resultTileList.Add(new ResultRoomFlowTile(tile));
    }
}
