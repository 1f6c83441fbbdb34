using System.Collections.Generic;
using Common;

namespace OvPathfinding;

/// <summary>Ground type and pass cost of every cell of a room, as they are now.</summary>
public sealed class SquareGrid
{
    /// <summary>Steps to the neighbours; a search tries them in this order.</summary>
    public static readonly Coordinate[] DIRS = [new(1, 0), new(0, -1), new(-1, 0), new(0, 1)];

    internal readonly int MinX;
    internal readonly int MinY;
    internal readonly int mDimensionX;
    internal readonly int mDimensionY;
    internal readonly uint[] mGridCollisions;
    internal readonly float[] mGridCanPass;

    private readonly Dictionary<int, CoveredGround> covered = [];

    /// <summary>The ground below a cell that obstacles block, to be given back by the last of them.</summary>
    private record struct CoveredGround(float PassCost, uint Mask, int Obstacles);

    public SquareGrid(CoordBoundingBox box)
    {
        var size = box.Dimension;
        MinX = box.mMin.X;
        MinY = box.mMin.Y;
        mDimensionX = size.X;
        mDimensionY = size.Y;
        mGridCollisions = new uint[size.X * size.Y];
        mGridCanPass = new float[size.X * size.Y];
    }

    public int CellCount => mGridCollisions.Length;

    public bool Contains(Coordinate c) => (uint)(c.X - MinX) < (uint)mDimensionX && (uint)(c.Y - MinY) < (uint)mDimensionY;

    public int IndexOf(Coordinate c) => (mDimensionX * (c.Y - MinY)) + c.X - MinX;

    public uint GetMask(Coordinate c) => Contains(c) ? mGridCollisions[IndexOf(c)] : 0;

    public float Cost(Coordinate to) => mGridCanPass[IndexOf(to)];

    /// <summary>Bit n of the request allows ground type n.</summary>
    public bool Passable(Coordinate c, uint requestMask) =>
        Contains(c) && Passable(IndexOf(c), requestMask);

    internal bool Passable(int index, uint requestMask) => ((requestMask >> (int)(mGridCollisions[index] & 31)) & 1) != 0;

    /// <summary>Whether a square of cells around this one is passable. Even sides count as the odd side below.</summary>
    public bool PassableBigger(Coordinate c, int sideLen, uint requestMask)
    {
        var low = (1 - sideLen) / 2;
        var high = (sideLen - 1) / 2;
        for (var y = low; y <= high; y++)
        {
            for (var x = low; x <= high; x++)
            {
                if (!Passable(new Coordinate(c.X + x, c.Y + y), requestMask))
                {
                    return false;
                }
            }
        }

        return true;
    }

    public void SetMask(Coordinate c, float passCost, uint mask)
    {
        if (Contains(c))
        {
            SetMaskDirectly((uint)IndexOf(c), passCost, mask);
        }
    }

    /// <summary>Paints ground. On a blocked cell it shows at once, and is what remains when the obstacle goes.</summary>
    public void SetMaskDirectly(uint index, float passCost, uint mask)
    {
        if (index >= (uint)CellCount)
        {
            Log.Error($"cell index {index} lies outside the map of {CellCount} cells, its ground stays");
            return;
        }

        if (covered.TryGetValue((int)index, out var ground))
        {
            covered[(int)index] = ground with { PassCost = passCost, Mask = mask };
        }

        mGridCollisions[index] = mask;
        mGridCanPass[index] = passCost;
    }

    public void SetObstacleMask(Coordinate c, uint mask) => SetMask(c, 0, mask);

    internal bool IsBlocked(Coordinate c) => covered.ContainsKey(IndexOf(c));

    /// <summary>Puts an obstacle on a cell of the grid.</summary>
    internal void Block(Coordinate c, uint mask)
    {
        var index = IndexOf(c);
        if (!covered.TryGetValue(index, out var ground))
        {
            ground = new CoveredGround(mGridCanPass[index], mGridCollisions[index], 0);
        }

        covered[index] = ground with { Obstacles = ground.Obstacles + 1 };
        mGridCollisions[index] = mask;
        mGridCanPass[index] = 0;
    }

    /// <summary>Takes one obstacle off a cell; true when it was the last and the ground is back.</summary>
    internal bool Unblock(Coordinate c)
    {
        var index = IndexOf(c);
        var ground = covered[index];
        if (ground.Obstacles > 1)
        {
            covered[index] = ground with { Obstacles = ground.Obstacles - 1 };
            return false;
        }

        covered.Remove(index);
        mGridCollisions[index] = ground.Mask;
        mGridCanPass[index] = ground.PassCost;
        return true;
    }
}
