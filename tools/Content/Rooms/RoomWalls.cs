using System.Collections.Generic;
using GameLogic;

namespace Gravenmoor.Content.Rooms;

/// <summary>Covers the walls that somebody could touch with as few boxes as is simple.</summary>
public static class RoomWalls
{
    public static IEnumerable<BoxCollider2DData> Merge(RoomSource room)
    {
        var left = new bool[room.Width, room.Height];
        for (var row = 0; row < room.Height; row++)
        {
            for (var column = 0; column < room.Width; column++)
            {
                left[column, row] = room[column, row] == RoomSource.Wall && TouchesFloor(room, column, row);
            }
        }

        for (var row = 0; row < room.Height; row++)
        {
            for (var column = 0; column < room.Width; column++)
            {
                if (left[column, row])
                {
                    var (width, height) = Take(left, column, row);
                    var center = (RoomGrid.Center(room, column, row) + RoomGrid.Center(room, column + width - 1, row + height - 1)) / 2;
                    yield return new BoxCollider2DData { offset = center, size = RoomGrid.Size(width, height) };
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

    /// <summary>Grows a box to the right, then down, and takes its letters.</summary>
    private static (int Width, int Height) Take(bool[,] left, int column, int row)
    {
        var (width, height) = (1, 1);
        while (column + width < left.GetLength(0) && left[column + width, row])
        {
            width++;
        }

        while (row + height < left.GetLength(1) && IsFree(row + height))
        {
            height++;
        }

        for (var x = column; x < column + width; x++)
        {
            for (var y = row; y < row + height; y++)
            {
                left[x, y] = false;
            }
        }

        return (width, height);

        bool IsFree(int y)
        {
            for (var x = column; x < column + width; x++)
            {
                if (!left[x, y])
                {
                    return false;
                }
            }

            return true;
        }
    }
}
