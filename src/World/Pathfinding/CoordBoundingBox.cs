/*
 * Grows a rectangle of cells around whatever is added to it. mInitialized tells an empty box from
 * one around cell (0, 0), as both have zero corners. Set takes its corners as they come, so the
 * smaller one must be passed first.
 */
using System;

namespace OvPathfinding;

/// <summary>A box of cells, both corners included, or an empty one.</summary>
public sealed class CoordBoundingBox
{
    public Coordinate mMin;
    public Coordinate mMax;
    public bool mInitialized;

    public CoordBoundingBox()
    {
    }

    public CoordBoundingBox(Coordinate min, Coordinate max) => Set(min, max);

    public bool IsValid => mInitialized;

    /// <summary>
    /// Both corners count: (2, 3) to (4, 3) gives (3, 1). An empty box answers (1, 1), so ask
    /// IsValid first.
    /// </summary>
    public Coordinate Dimension => new(mMax.X - mMin.X + 1, mMax.Y - mMin.Y + 1);

    public void Set(Coordinate min, Coordinate max)
    {
        mMin = min;
        mMax = max;
        mInitialized = true;
    }

    public void Reset()
    {
        mMin = mMax = Coordinate.zero;
        mInitialized = false;
    }

    public void Extent(Coordinate c)
    {
        if (mInitialized)
        {
            mMin = new Coordinate(Math.Min(mMin.X, c.X), Math.Min(mMin.Y, c.Y));
            mMax = new Coordinate(Math.Max(mMax.X, c.X), Math.Max(mMax.Y, c.Y));
        }
        else
        {
            Set(c, c);
        }
    }

    public void Extent(CoordBoundingBox box)
    {
        // The zero corners of an empty box would otherwise stretch this one to (0, 0).
        if (box.mInitialized)
        {
            Extent(box.mMin);
            Extent(box.mMax);
        }
    }

    public bool Contains(Coordinate c) =>
        mInitialized && c.X >= mMin.X && c.X <= mMax.X && c.Y >= mMin.Y && c.Y <= mMax.Y;
}
