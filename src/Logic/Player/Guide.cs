using OvPathfinding;

namespace GameLogic;

/// <summary>Finds the way on foot for a hero whom no hands steer: round what stands in his room, and through its doors.</summary>
public sealed class Guide
{
    /// <summary>From a door to where the next room begins.</summary>
    private static readonly FP behindDoor = 1.6f;

    private readonly Queue<Coordinate> open = new();
    private readonly Dictionary<Coordinate, Coordinate> cameFrom = [];

    private static int Ground => GroundMaterialDatabase.Instance.GroundMask;

    /// <summary>The first step of the shortest way over free cells.</summary>
    public LSVector2 Towards(Player walker, LSVector2 goal)
    {
        var (room, from) = (walker.Scene, walker.Position);
        var (start, end) = (room.WorldToCoordinate(from), room.WorldToCoordinate(goal));
        open.Clear();
        cameFrom.Clear();

        // Searched from the goal, so that the walker's cell knows the next one.
        open.Enqueue(end);
        cameFrom[end] = end;
        while (open.TryDequeue(out var cell) && cell != start)
        {
            foreach (var step in (ReadOnlySpan<(int x, int y)>)[(1, 0), (-1, 0), (0, 1), (0, -1), (1, 1), (-1, 1), (1, -1), (-1, -1)])
            {
                var next = new Coordinate(cell.X + step.x, cell.Y + step.y);
                if (!cameFrom.ContainsKey(next) && (next == start || IsRoomy(room, next)))
                {
                    cameFrom[next] = cell;
                    open.Enqueue(next);
                }
            }
        }

        if (!cameFrom.TryGetValue(start, out var first) || first == start)
        {
            return (goal - from).normalized;
        }

        var size = room.sceneData.mapData.cellSize;
        return (room.CoordinateToWorld(first) + LSVector2.one * (size / 2) - from).normalized;
    }

    /// <summary>Up to the door round what stands in the way, then straight through.</summary>
    public LSVector2 Through(Player walker, Door door)
    {
        var into = door.Data.direction.ToVector();
        var (before, gone) = (door.Position + into * behindDoor, walker.Position - door.Position);
        return into * gone <= behindDoor + FP.Half && LSMath.Abs(into.x * gone.y + into.y * gone.x) < FP.Half
            ? (door.Position - into * behindDoor - walker.Position).normalized
            : Towards(walker, before);
    }

    private static bool IsRoomy(Scene room, Coordinate cell) =>
        room.PassableWorld(cell, Ground) && room.PassableWorld(new Coordinate(cell.X + 1, cell.Y), Ground) && room.PassableWorld(new Coordinate(cell.X - 1, cell.Y), Ground);
}
