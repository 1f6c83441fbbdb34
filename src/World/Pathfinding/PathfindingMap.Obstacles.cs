using System;
using System.Collections.Generic;

namespace OvPathfinding;

/// <summary>Doors and other solid things that block cells while they stand.</summary>
public sealed partial class PathfindingMap
{
    /// <summary>The cells of the map under a world box, column by column. An edge on a border takes nothing beyond it.</summary>
    public List<Coordinate> BoxWorldToCoordinate(Vector2 center, Vector2 size) =>
        CellsUnder(center, new Vector2(size.X * 0.5f, size.Y * 0.5f), float.PositiveInfinity);

    /// <summary>The cells of the map whose centre lies in a world circle, column by column.</summary>
    public List<Coordinate> CircleWorldToCoordinate(Vector2 center, float radius) =>
        CellsUnder(center, new Vector2(radius, radius), radius);

    /// <summary>The id to remove it by, or 0 when it covers no cell.</summary>
    public uint AddBoxObstacle(Vector2 center, Vector2 size, uint mask) => DealObstacle(BoxWorldToCoordinate(center, size), mask);

    public uint AddCircleObstacle(Vector2 center, float radius, uint mask) => DealObstacle(CircleWorldToCoordinate(center, radius), mask);

    /// <summary>Frees the cells that no other obstacle covers: they get back the ground they have below it.</summary>
    public void RemoveSingleObstacle(uint id)
    {
        if (!mCollisions.TryGetValue(id, out var obstacle) || obstacle.Relative || mSquareGrid == null)
        {
            return;
        }

        foreach (var cell in obstacle.Coordinates)
        {
            if (mSquareGrid.Unblock(cell) && mCoordsCanPass.TryGetValue(mSquareGrid.GetMask(cell), out var group))
            {
                group.coords.Add(cell);
            }
        }

        ED_RemoveCollision(id);
    }

    private uint DealObstacle(List<Coordinate> cells, uint mask)
    {
        if (mSquareGrid == null || cells.Count == 0)
        {
            return 0;
        }

        var id = ED_AllocateCollision();
        ED_SetMask(id, mask);
        ED_FillCollision(id, null, cells, false);
        foreach (var cell in cells)
        {
            mSquareGrid.Block(cell, mask);
        }

        LeaveCostGroups(mSquareGrid, mCollisions[id].CoordBox);
        return id;
    }

    private void LeaveCostGroups(SquareGrid grid, CoordBoundingBox box)
    {
        for (var i = mCoordsCanPass.Count - 1; i >= 0; i--)
        {
            var cells = mCoordsCanPass.GetAt(i).Value.coords;
            cells.RemoveAll(cell => box.Contains(cell) && grid.IsBlocked(cell));
            if (cells.Count == 0)
            {
                mCoordsCanPass.RemoveAt(i);
            }
        }
    }

    private List<Coordinate> CellsUnder(Vector2 center, Vector2 extent, float radius)
    {
        var cells = new List<Coordinate>();
        var (min, max) = (BoundingBox.mMin + OffsetCoord, BoundingBox.mMax + OffsetCoord);
        var (firstX, lastX) = Range(center.X - extent.X, center.X + extent.X, min.X, max.X);
        var (firstY, lastY) = Range(center.Y - extent.Y, center.Y + extent.Y, min.Y, max.Y);
        for (var x = firstX; x <= lastX; x++)
        {
            for (var y = firstY; y <= lastY; y++)
            {
                if (DistanceToCell(center, x, y) < radius)
                {
                    cells.Add(new Coordinate(x, y) - OffsetCoord);
                }
            }
        }

        return cells;
    }

    private (int First, int Last) Range(float low, float high, int min, int max) =>
        (Math.Max((int)Math.Floor(ToCells(low)), min), Math.Min((int)Math.Ceiling(ToCells(high)) - 1, max));

    /// <summary>Rounded, so that an edge meant to lie on a border does.</summary>
    private double ToCells(float position) => Math.Round((double)(position / CellLength), 4);

    private float DistanceToCell(Vector2 point, int x, int y)
    {
        double dx = point.X - ((CellLength * x) + (CellLength * 0.5f));
        double dy = point.Y - ((CellLength * y) + (CellLength * 0.5f));
        return (float)Math.Sqrt((dx * dx) + (dy * dy));
    }
}
