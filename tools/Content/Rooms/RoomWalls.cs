using System.Collections.Generic;
using GameLogic;
using Lockstead;

namespace Gravenmoor.Content.Rooms;

/// <summary>Covers the walls that somebody could touch with few boxes.</summary>
public static class RoomWalls
{
    private static readonly int platform = PhysicsLayers.NameToLayer("PlatformBox");
    private static readonly int shots = PhysicsLayers.NameToLayer("Wall");

    /// <summary>Shots fly at the height of a body: who stands right at a wall, above it or below, must not fire into it.</summary>
    private static readonly LSVector2 shotHeight = new(0, 0.4f);

    /// <summary>A box that neither bodies nor shots pass.</summary>
    public static IEnumerable<Collider2DData> Solid(BoxCollider2DData box)
    {
        yield return new BoxCollider2DData { layer = platform, offset = box.offset, size = box.size };
        yield return new BoxCollider2DData { layer = shots, offset = box.offset + shotHeight, size = box.size };
    }

    public static IEnumerable<BoxCollider2DData> Merge(RoomSource room)
    {
        foreach (var (column, row, width, height) in RoomShape.Boxes(Touched(room)))
        {
            var center = (RoomGrid.Center(room, column, row) + RoomGrid.Center(room, column + width - 1, row + height - 1)) / 2;
            yield return new BoxCollider2DData { offset = center, size = RoomGrid.Size(width, height) };
        }
    }

    private static IEnumerable<(int Column, int Row)> Touched(RoomSource room)
    {
        for (var row = 0; row < room.Height; row++)
        {
            for (var column = 0; column < room.Width; column++)
            {
                if (room[column, row] == RoomSource.Wall && TouchesFloor(room, column, row))
                {
                    yield return (column, row);
                }
            }
        }
    }

    private static bool TouchesFloor(RoomSource room, int column, int row)
    {
        for (var x = column - 1; x <= column + 1; x++)
        {
            for (var y = row - 1; y <= row + 1; y++)
            {
                if (room[x, y] != RoomSource.Wall)
                {
                    return true;
                }
            }
        }

        return false;
    }
}
