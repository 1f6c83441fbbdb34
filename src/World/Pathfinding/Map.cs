using System.Collections.Generic;
using System.IO;
using Common;

namespace OvPathfinding;

/// <summary>
/// The cells of a room: which ground they have and what a step on them costs.
/// Cells are counted from the room's own corner; <see cref="OffsetCoord"/> says where that lies in the world.
/// </summary>
public partial class Map
{
    /// <summary>Far above any room; a size beyond it can only come from damaged data.</summary>
    private const long maxCells = 1 << 24;

    protected readonly OrderedDictionary<uint, OvCollision> mCollisions = [];

    /// <summary>By the ground type that the cells of the group take.</summary>
    protected readonly OrderedDictionary<uint, CoordsCanPass> mCoordsCanPass = [];

    /// <summary>There once the map is built.</summary>
    protected SquareGrid? mSquareGrid;

    private readonly CoordBoundingBox mBoxBase = new();
    private readonly CoordBoundingBox mBoundingBox = new();
    private bool mInitialized;
    private bool mDirty = true;

    public float CellLength { get; private set; } = 1;

    /// <summary>The world cell of relative cell (0, 0).</summary>
    public Coordinate OffsetCoord { get; private set; }

    public IReadOnlyDictionary<uint, CoordsCanPass> CostGroups => mCoordsCanPass;

    /// <summary>The base box, grown to hold every collision.</summary>
    public CoordBoundingBox BoundingBox
    {
        get
        {
            if (mDirty)
            {
                mBoundingBox.Set(mBoxBase.mMin, mBoxBase.mMax);
                foreach (var collision in mCollisions.Values)
                {
                    var box = collision.CoordBox;
                    if (collision.Relative || box.IsValid)
                    {
                        mBoundingBox.Extent(box.mMin);
                        mBoundingBox.Extent(box.mMax);
                    }
                }

                mDirty = false;
            }

            return mBoundingBox;
        }
    }

    public void Init(float cellLength, Coordinate min, Coordinate max)
    {
        CellLength = cellLength;
        mBoxBase.Set(min, max);
        mInitialized = true;
        mDirty = true;
    }

    public void SetBaseOffset(Coordinate offset) => OffsetCoord = offset;

    public void WorldCoordToRelativeCoord(ref Coordinate c) => c -= OffsetCoord;

    public void RelativeCoordToWorldCoord(ref Coordinate c) => c += OffsetCoord;

    public Vector2 WorldPosToRelativePos(Vector2 position) =>
        new(position.X - (CellLength * OffsetCoord.X), position.Y - (CellLength * OffsetCoord.Y));

    /// <summary>Lays out the cells, once, when all data is in.</summary>
    public virtual void Build()
    {
        var box = BoundingBox;
        CheckSize(box);
        var grid = new SquareGrid(box);
        var outside = 0;
        foreach (var collision in mCollisions.Values)
        {
            foreach (var cell in collision.Coordinates ?? [])
            {
                if (grid.Contains(cell))
                {
                    grid.mGridCollisions[grid.IndexOf(cell)] = collision.Mask;
                }
                else
                {
                    outside++;
                }
            }
        }

        foreach (var (mask, group) in mCoordsCanPass)
        {
            foreach (var cell in group.coords)
            {
                if (grid.Contains(cell))
                {
                    grid.SetMaskDirectly((uint)grid.IndexOf(cell), group.cost, mask);
                }
                else
                {
                    outside++;
                }
            }
        }

        if (outside > 0)
        {
            Log.Error($"{outside} cells of the map data lie outside the map and are left out");
        }

        mSquareGrid = grid;
        search = null;
    }

    public void SetMask(Coordinate c, float passCost, uint mask) => mSquareGrid?.SetMask(c, passCost, mask);

    public void SetMaskDirectly(uint index, float passCost, uint mask) => mSquareGrid?.SetMaskDirectly(index, passCost, mask);

    public void SetObstacleMask(Coordinate c, uint mask) => mSquareGrid?.SetObstacleMask(c, mask);

    public uint GetMask(Coordinate c) => mSquareGrid?.GetMask(c) ?? 0;

    public bool Passable(Coordinate c, uint requestMask) => mSquareGrid?.Passable(c, requestMask) ?? false;

    public bool PassableBigger(Coordinate c, int sideLen, uint requestMask) =>
        mSquareGrid?.PassableBigger(c, sideLen, requestMask) ?? false;

    private static void CheckSize(CoordBoundingBox box)
    {
        var width = (long)box.mMax.X - box.mMin.X + 1;
        var height = (long)box.mMax.Y - box.mMin.Y + 1;
        if (width < 1 || height < 1 || width > maxCells || height > maxCells || width * height > maxCells)
        {
            throw new InvalidDataException($"no map can have {width} x {height} cells");
        }
    }
}
