namespace GameLogic;

/// <summary>Where to go when a room is done.</summary>
public sealed partial class Autopilot
{
    /// <summary>The open door on the shortest way to a room that nobody has seen. The way to the next floor is taken last.</summary>
    private static Door FindWayOn()
    {
        var game = GameManager.Instance;
        if (game.RoomFlow is RoomFlowVertical)
        {
            return Room.doors.Find(static door => door is { Data.direction: Direction.Down, CurrentState: Door.DoorState.Open });
        }

        Door last = null;
        var ways = new Queue<(Scene Room, Door First)>([(Room, null)]);
        var seen = new HashSet<Scene> { Room };
        while (ways.TryDequeue(out var way))
        {
            foreach (var door in way.Room.doors)
            {
                if (door is not { CurrentState: Door.DoorState.Open, BrokenDoor: false } || game.RoomFlow.GetConnectedScene(way.Room, door) is not { } next || !seen.Add(next))
                {
                    continue;
                }

                var first = way.First ?? door;
                if (next.SpawnerDataType is ESpawnerDataType.Portal or ESpawnerDataType.Boss)
                {
                    last = first;
                }
                else if (!game.IsExploredScene(next.nameKey))
                {
                    return first;
                }
                else
                {
                    ways.Enqueue((next, first));
                }
            }
        }

        return last;
    }
}
