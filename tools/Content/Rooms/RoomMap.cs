/*
 * Turns the letters of a room into its saved path map and into the bounds of that map's grid. Both
 * go by the cells of RoomGrid, with the origin in the middle of the room. Write gathers the
 * walkable cells by ground and takes the limits of the map from Describe, so cells and limits stay
 * in step.
 */
using System.Collections.Generic;
using System.IO;
using GameLogic;
using OvPathfinding;

namespace Gravenmoor.Content.Rooms;

/// <summary>The path map of a room: every cell that can be walked on, by its ground. What is not listed is an obstacle.</summary>
public static class RoomMap
{
    public static GridMapData Describe(RoomSource room)
    {
        var half = new Coordinate(room.Width * RoomGrid.CellsPerLetter / 2, room.Height * RoomGrid.CellsPerLetter / 2);
        var corner = RoomGrid.Size(room.Width, room.Height) / 2;
        // The highest cell is counted in, hence the one less: ten letters make 40 cells, from -20
        // to 19, while the corners lie 6.4 units either way.
        return new GridMapData
        {
            min = -corner,
            max = corner,
            minGridX = -half.X,
            minGridY = -half.Y,
            maxGridX = half.X - 1,
            maxGridY = half.Y - 1,
            cellSize = RoomGrid.CellSize,
        };
    }

    public static byte[] Write(RoomSource room, Dictionary<char, int> grounds, HashSet<Coordinate> blocked)
    {
        // Sorted, so that the groups enter the map in rising order of ground, whichever letter
        // comes first.
        var cells = new SortedDictionary<uint, List<Coordinate>>();
        for (var row = 0; row < room.Height; row++)
        {
            for (var column = 0; column < room.Width; column++)
            {
                if (room[column, row] != RoomSource.Wall)
                {
                    var ground = (uint)grounds.GetValueOrDefault(room[column, row], GroundMaterialDatabase.GroundID);
                    cells.TryAdd(ground, []);
                    AddLetter(cells[ground], RoomGrid.FirstCell(room, column, row), blocked);
                }
            }
        }

        var size = Describe(room);
        var map = new Map();
        map.Init(RoomFlowCommon.cellSize, new Coordinate(size.minGridX, size.minGridY), new Coordinate(size.maxGridX, size.maxGridY));
        foreach (var (ground, list) in cells)
        {
            map.AddCostGroup(ground, 0, list);
        }

        var stream = new MemoryStream();
        map.Save(stream);
        return stream.ToArray();
    }

    private static void AddLetter(List<Coordinate> cells, Coordinate first, HashSet<Coordinate> blocked)
    {
        for (var x = 0; x < RoomGrid.CellsPerLetter; x++)
        {
            for (var y = 0; y < RoomGrid.CellsPerLetter; y++)
            {
                var cell = first + new Coordinate(x, y);
                // A blocked cell goes into no group, which makes it an obstacle.
                if (!blocked.Contains(cell))
                {
                    cells.Add(cell);
                }
            }
        }
    }
}
