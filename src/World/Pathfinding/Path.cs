using System;
using System.Collections.Generic;

namespace OvPathfinding;

/// <summary>
/// The way an agent follows. It does not walk from cell to cell: at each point it heads for a far one that it can see.
/// Points count in cells from the room's own corner.
/// </summary>
public sealed class Path
{
    private List<Coordinate> mCoords = [];
    private int mCurrentIndex;
    private Vector2 mLocalStart;
    private Vector2 mLocalEnd;
    private SquareGrid? mSquareGrid;
    private float mCellLength;
    private uint mRequestMask;
    private int mSideLen;

    /// <summary>The cells from start to goal.</summary>
    public IReadOnlyList<Coordinate> ED_AStarGrids => mCoords;

    public bool EndsIn(Coordinate goal) => mCoords is { Count: > 0 } && mCoords[^1] == goal;

    public void UpdatePath(Vector2 localStart, Vector2 localEnd)
    {
        mLocalStart = localStart;
        mLocalEnd = localEnd;
    }

    public void UpdatePath(Vector2 localStart, Vector2 localEnd, SquareGrid grid, List<Coordinate> cells, int sideLen, float cellLength, uint requestMask)
    {
        UpdatePath(localStart, localEnd);
        mSquareGrid = grid;
        mCoords = cells;
        mCurrentIndex = 0;
        mSideLen = sideLen;
        mCellLength = cellLength;
        mRequestMask = requestMask;
    }

    public void ClearPath() => mCoords.Clear();

    public Vector2 GetLocation(int index)
    {
        if (index >= mCoords.Count)
        {
            return Vector2.ZERO;
        }

        if (index == 0)
        {
            return mLocalStart;
        }

        return index == mCoords.Count - 1 ? mLocalEnd : new Vector2(mCoords[index].X + 0.5f, mCoords[index].Y + 0.5f);
    }

    /// <summary>Moves on to a far visible point, given in world units from the room's corner. False at the end.</summary>
    public bool GetNextPoint(out Vector2 point)
    {
        var count = mCoords.Count;
        if (mCurrentIndex >= count - 1)
        {
            point = Vector2.ZERO;
            return false;
        }

        var from = GetLocation(mCurrentIndex);
        var low = mCurrentIndex;
        var high = count - 1;
        var bound = count;
        var probe = high;
        while (low < high)
        {
            if (RasterizeLine(from, GetLocation(probe)))
            {
                low = probe;
                probe += (bound - probe) / 2;
            }
            else
            {
                high = probe - 1;
                bound = probe;
                probe -= (probe - low) / 2;
            }
        }

        // From the corner of a cell nothing may be visible: the next point is beside it all the same, and he would stand there for ever.
        mCurrentIndex = Math.Max(low, mCurrentIndex + 1);
        point = GetLocation(mCurrentIndex) * mCellLength;
        return true;
    }

    /// <summary>Whether a straight line touches free cells only. It tests what lies around each crossed line of the grid.</summary>
    public bool RasterizeLine(Vector2 from, Vector2 to)
    {
        var start = from.ToCoordinate();
        var end = to.ToCoordinate();
        if (!Passes(start) || !Passes(end))
        {
            return false;
        }

        if (start == end)
        {
            return true;
        }

        if (MathF.Abs(to.X - from.X) <= MathF.Abs(to.Y - from.Y))
        {
            var last = Math.Max(start.Y, end.Y);
            for (var y = Math.Min(start.Y, end.Y) + 1; y <= last; y++)
            {
                if (!NodePasses(XAt(from, to, y), y))
                {
                    return false;
                }
            }
        }
        else
        {
            var last = Math.Max(start.X, end.X);
            for (var x = Math.Min(start.X, end.X) + 1; x <= last; x++)
            {
                if (!NodePasses(x, YAt(from, to, x)))
                {
                    return false;
                }
            }
        }

        return true;
    }

    private static float YAt(Vector2 from, Vector2 to, float x)
    {
        if (from.Y == to.Y)
        {
            return from.Y;
        }

        var slope = (to.Y - from.Y) / (to.X - from.X);
        return from.Y - (from.X * slope) + (slope * x);
    }

    private static float XAt(Vector2 from, Vector2 to, float y)
    {
        if (from.X == to.X)
        {
            return from.X;
        }

        var slope = (to.Y - from.Y) / (to.X - from.X);
        return (y - (from.Y - (from.X * slope))) / slope;
    }

    /// <summary>Whether all cells that touch a point are free: one inside a cell, two on a line, four on a corner.</summary>
    private bool NodePasses(float x, float y)
    {
        var cell = new Vector2(x, y).ToCoordinate();
        var onColumn = x == cell.X;
        var onRow = y == cell.Y;
        return Passes(cell)
            && (!onColumn || Passes(new Coordinate(cell.X - 1, cell.Y)))
            && (!onRow || Passes(new Coordinate(cell.X, cell.Y - 1)))
            && (!onColumn || !onRow || Passes(new Coordinate(cell.X - 1, cell.Y - 1)));
    }

    private bool Passes(Coordinate cell) => mSquareGrid?.PassableBigger(cell, mSideLen, mRequestMask) ?? false;
}
