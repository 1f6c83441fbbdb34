using System.Collections.Generic;
using System.Threading;

namespace OvPathfinding;

/// <summary>What a collision blocks: its cells and the ground type they take.</summary>
public readonly record struct CollisionBlock(uint Id, uint Mask, List<Coordinate> Coords);

/// <summary>A set of cells with one ground type: a wall of the map file, or an obstacle that came later.</summary>
public sealed class OvCollision
{
    private static uint msUniqueId;

    /// <summary>Never 0 and never given twice, whichever map it belongs to.</summary>
    public uint Id { get; } = Interlocked.Increment(ref msUniqueId);

    public uint Mask { get; set; }

    /// <summary>Part of the map file, not made by a running room.</summary>
    public bool Relative { get; set; } = true;

    public CoordBoundingBox CoordBox { get; private set; } = new();

    public List<Coordinate> Coordinates { get; private set; } = [];

    public CollisionBlock Block => new(Id, Mask, Coordinates);

    /// <summary>Takes the list itself; without a box, the present one grows to hold the cells.</summary>
    public void FillCoords(List<Coordinate> coords, CoordBoundingBox? box = null, bool resolve = false)
    {
        Coordinates = coords;
        if (resolve)
        {
            Resolve();
        }

        if (box != null)
        {
            CoordBox = box;
        }
        else if (coords is { Count: > 0 })
        {
            GrowBox();
        }
        else
        {
            CoordBox.Reset();
        }
    }

    /// <summary>Leaves each cell once, in the order of first appearance.</summary>
    public void Resolve()
    {
        if (Coordinates == null)
        {
            return;
        }

        var seen = new HashSet<Coordinate>(Coordinates.Count);
        var distinct = new List<Coordinate>(Coordinates.Count);
        foreach (var cell in Coordinates)
        {
            if (seen.Add(cell))
            {
                distinct.Add(cell);
            }
        }

        Coordinates = distinct;
        CoordBox.Reset();
        GrowBox();
    }

    private void GrowBox()
    {
        foreach (var cell in Coordinates)
        {
            CoordBox.Extent(cell);
        }
    }
}
