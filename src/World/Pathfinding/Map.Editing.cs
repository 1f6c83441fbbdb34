using System.Collections.Generic;

namespace OvPathfinding;

/// <summary>Changes to the map's description. Cells that are already built do not follow.</summary>
public partial class Map
{
    public IEnumerable<OvCollision> GetCollisions() => mCollisions.Values;

    /// <summary>The id of a new collision without cells, or 0 when the map has no size yet.</summary>
    public uint ED_AllocateCollision()
    {
        if (!mInitialized)
        {
            return 0;
        }

        var collision = new OvCollision { Relative = false };
        mCollisions.Add(collision.Id, collision);
        mDirty = true;
        return collision.Id;
    }

    public void ED_SetMask(uint id, uint mask)
    {
        if (mCollisions.TryGetValue(id, out var collision))
        {
            collision.Mask = mask;
        }
    }

    public void ED_FillCollision(uint id, CoordBoundingBox? box, List<Coordinate> coords, bool resolve)
    {
        if (mCollisions.TryGetValue(id, out var collision))
        {
            collision.FillCoords(coords, box, resolve);
            mDirty = true;
        }
    }

    public void ED_RemoveCollision(uint id)
    {
        if (mCollisions.Remove(id))
        {
            mDirty = true;
        }
    }

    public bool ED_GetCollision(uint id, out CollisionBlock block)
    {
        block = mCollisions.TryGetValue(id, out var collision) ? collision.Block : default;
        return collision != null;
    }

    /// <summary>False when the map already has a group for this ground type.</summary>
    public bool AddCostGroup(uint mask, float cost, List<Coordinate> cells) =>
        mCoordsCanPass.TryAdd(mask, new CoordsCanPass(cost, cells));
}
