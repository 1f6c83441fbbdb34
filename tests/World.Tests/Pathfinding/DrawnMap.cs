using System.Collections.Generic;
using System.Linq;
using OvPathfinding;

namespace World.Tests.Pathfinding;

/// <summary>Maps from drawings, the top row first: '.' is ground, '#' a wall.</summary>
internal static class DrawnMap
{
    public const uint Ground = 1;
    public const uint Wall = 2;
    public const uint Walkers = 1 << (int)Ground;

    public static PathfindingMap Build(params string[] rows) => Build(1, rows);

    public static PathfindingMap Build(float cellLength, params string[] rows)
    {
        var map = Describe(new PathfindingMap(), cellLength, rows);
        map.Build();
        map.SetTimeStep(1 / 30f);
        return map;
    }

    public static T Describe<T>(T map, float cellLength, params string[] rows)
        where T : Map
    {
        map.Init(cellLength, Coordinate.zero, new Coordinate(rows[0].Length - 1, rows.Length - 1));
        var wall = map.ED_AllocateCollision();
        map.ED_SetMask(wall, Wall);
        map.ED_FillCollision(wall, null, Cells(rows, '#'), false);
        map.AddCostGroup(Ground, 1, Cells(rows, '.'));
        return map;
    }

    public static string[] Draw(Map map)
    {
        var size = map.BoundingBox.Dimension;
        return [.. Enumerable.Range(1, size.Y).Select(row => string.Concat(
            Enumerable.Range(0, size.X).Select(x => map.Passable(new Coordinate(x, size.Y - row), Walkers) ? '.' : '#')))];
    }

    private static List<Coordinate> Cells(string[] rows, char kind) =>
    [
        .. from y in Enumerable.Range(0, rows.Length)
           from x in Enumerable.Range(0, rows[0].Length)
           where rows[rows.Length - 1 - y][x] == kind
           select new Coordinate(x, y),
    ];
}
