using System.Collections.Generic;
using BenchmarkDotNet.Attributes;
using OvPathfinding;

namespace Gravenmoor.Bench;

/// <summary>Paths from corner to corner of a 100 x 100 grid. A search should take at most 0.3 ms and allocate nothing.</summary>
[MemoryDiagnoser]
public class PathfindingBench
{
    private const int size = 100;
    private const uint ground = 1;

    private readonly Map map = new();
    private readonly Path path = new();
    private readonly List<Coordinate> cells = [];

    /// <summary>Ground of cost 0 leads a search straight to the goal, cost 1 makes it weigh detours.</summary>
    [Params(0, 1)]
    public float Cost { get; set; }

    /// <summary>Cells between two walls, each with one gap at alternating ends.</summary>
    [Params(20, 50)]
    public int WallDistance { get; set; }

    [GlobalSetup]
    public void Setup()
    {
        var free = new List<Coordinate>();
        for (var y = 0; y < size; y++)
        {
            for (var x = 0; x < size; x++)
            {
                var gap = y / WallDistance % 2 == 0 ? x >= size - 5 : x < 5;
                if (y % WallDistance != WallDistance / 2 || gap)
                {
                    free.Add(new Coordinate(x, y));
                }
            }
        }

        map.Init(1, Coordinate.zero, new Coordinate(size - 1, size - 1));
        map.AddCostGroup(ground, Cost, free);
        map.Build();
    }

    [Benchmark]
    public bool Search()
    {
        // A finished path is searched anew.
        var (reachGoal, first) = (true, true);
        var option = new RequestPathOption(new Vector2(0.5f, 0.5f), new Vector2(size - 0.5f, size - 0.5f), 1 << (int)ground);
        return map.RequestPath(option, 1, path, cells, ref reachGoal, ref first);
    }
}
