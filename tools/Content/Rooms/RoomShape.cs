using System.Collections.Generic;
using System.Linq;
using GameLogic;

namespace Gravenmoor.Content.Rooms;

/// <summary>What of a room's floor one can reach.</summary>
public static class RoomShape
{
    /// <summary>One letter on, the way in which somebody walks in through a door. Rows count downwards.</summary>
    public static (int Column, int Row) Into((int Column, int Row, Direction Direction) door) => door.Direction switch
    {
        Direction.Right => (door.Column + 1, door.Row),
        Direction.Left => (door.Column - 1, door.Row),
        Direction.Up => (door.Column, door.Row - 1),
        _ => (door.Column, door.Row + 1),
    };

    /// <summary>The floor between the doors: everything reached from in front of a door without passing through one. All of it in a room without doors.</summary>
    public static HashSet<(int Column, int Row)> Inside(RoomSource room, List<(int Column, int Row, Direction Direction)> doorways)
    {
        var found = new HashSet<(int, int)>();
        var doors = doorways.Select(door => (door.Column, door.Row)).ToHashSet();
        var open = new Queue<(int Column, int Row)>(doorways.Take(1).Select(Into));
        if (doorways.Count == 0)
        {
            open = new(Enumerable.Range(0, room.Width * room.Height).Select(place => (place % room.Width, place / room.Width)));
        }

        while (open.TryDequeue(out var place))
        {
            if (room[place.Column, place.Row] == RoomSource.Wall || doors.Contains(place) || !found.Add(place))
            {
                continue;
            }

            open.Enqueue((place.Column - 1, place.Row));
            open.Enqueue((place.Column + 1, place.Row));
            open.Enqueue((place.Column, place.Row - 1));
            open.Enqueue((place.Column, place.Row + 1));
        }

        return found;
    }

    /// <summary>A set of letters as boxes, each as wide as possible, then as high.</summary>
    public static IEnumerable<(int Column, int Row, int Width, int Height)> Boxes(IEnumerable<(int Column, int Row)> letters)
    {
        var left = letters.ToHashSet();
        while (left.Count > 0)
        {
            var (column, row) = left.MinBy(place => (place.Row, place.Column));
            var (width, height) = (1, 1);
            while (left.Contains((column + width, row)))
            {
                width++;
            }

            while (Enumerable.Range(column, width).All(x => left.Contains((x, row + height))))
            {
                height++;
            }

            left.RemoveWhere(place => place.Column >= column && place.Column < column + width && place.Row >= row && place.Row < row + height);
            yield return (column, row, width, height);
        }
    }
}
