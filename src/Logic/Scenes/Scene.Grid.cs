/*
 * Answers what ground lies at a place and which cells around it are passable, from the path map
 * that BuildMap reads from a resource named after the room. A world position becomes a world cell,
 * is shifted to the map's own count before the map is asked, and comes back as a cell corner. The
 * rectangle search does the work for the by-size, whole-room and circle searches. Without a map
 * the queries that take a position or an area answer obstacle, false or an empty list; those that
 * take a Coordinate, and IterateSceneGridToFind, need BuildMap to have succeeded. Colliders added
 * later block cells in that same map until they are removed by id.
 */
using System.IO;
using OvPathfinding;

namespace GameLogic;

/// <summary>
/// The room's ground in cells. Cells are counted from the world's origin; the path map counts them from the room's own.
/// Cells that are answered are given by their lower left corners.
/// </summary>
public partial class Scene
{
    private const string mapRoot = "BuildScenesCollisionData/";
    private const uint noObstacle = uint.MaxValue;

    /// <summary>
    /// The conversions below do not read this; they take the cell size from sceneData.mapData.
    /// </summary>
    public FP sceneGridSize;

    /// <summary>Reads the room's path map; a room without one is never stepped.</summary>
    public void BuildMap()
    {
        var path = mapRoot + name;
        var bytes = Resources.ReadBytes(path);
        if (bytes == null)
        {
            Log.Error("can not find map data " + path);
            return;
        }

        try
        {
            var map = new PathfindingMap();
            map.Load(new MemoryStream(bytes));
            map.Build();
            // Set only after Load and Build have both succeeded, so no query meets a half-built
            // map; on failure the field keeps what it held.
            pathfindingMap = map;
        }
        catch (Exception e) when (e is InvalidDataException or EndOfStreamException)
        {
            // Only these two kinds of exception end here; any other goes on to the caller.
            Log.Error($"map data {path} is damaged: {e.Message}");
        }
    }

    /// <summary>Blocks the cells under a collider; answers the obstacle's id, or all bits set when it covers none.</summary>
    public uint AddColliderToPathFindMap(LSVector2 position, LSCollider2D collider)
    {
        if (collider == null || pathfindingMap == null)
        {
            return noObstacle;
        }

        // The obstacle sits at the unit's position plus the collider's scaled offset: x 3 and
        // offset 0.5 give 3.5.
        var center = new Vector2(position.x.AsFloat() + collider.ScaledCenter.x.AsFloat(), position.y.AsFloat() + collider.ScaledCenter.y.AsFloat());
        var id = collider switch
        {
            LSBoxCollider2D box => pathfindingMap.AddBoxObstacle(center, new Vector2(box.size.x.AsFloat(), box.size.y.AsFloat()), GroundMaterialDatabase.ObstacleGroundID),
            LSCircleCollider2D circle => pathfindingMap.AddCircleObstacle(center, circle.radius.AsFloat(), GroundMaterialDatabase.ObstacleGroundID),
            _ => 0u,
        };
        // An id of 0 becomes noObstacle, so a caller has one value to test for a missing collider
        // or map, a shape that is neither box nor circle, and an obstacle that got no id.
        return id == 0 ? noObstacle : id;
    }

    public void RemoveColliderFromPathFindMap(uint id) => pathfindingMap?.RemoveSingleObstacle(id);

    public Coordinate WorldToCoordinate(LSVector2 v)
    {
        var cell = sceneData.mapData.cellSize.AsFloat();
        // Floor and not a bare cast, which rounds towards zero: with cells of 0.5, x = -0.2 gives
        // -0.4 and so cell -1, while a cast would put it in cell 0 together with x = 0.2.
        return new Coordinate((int)MathF.Floor(v.x.AsFloat() / cell), (int)MathF.Floor(v.y.AsFloat() / cell));
    }

    /// <summary>
    /// Not the inverse of WorldToCoordinate: with cells of 0.5, x = 0.7 falls in cell 1, which
    /// comes back as 0.5.
    /// </summary>
    public LSVector2 CoordinateToWorld(Coordinate c) => new(c.X * sceneData.mapData.cellSize, c.Y * sceneData.mapData.cellSize);

    /// <summary>
    /// The null test must stay first, as PassableWorld uses the map unchecked.
    /// </summary>
    public bool IsWalkable(LSVector2 position, int gridMask) => pathfindingMap != null && PassableWorld(WorldToCoordinate(position), gridMask);

    public bool PassableWorld(Coordinate c, int gridMask)
    {
        pathfindingMap.WorldCoordToRelativeCoord(ref c);
        return PassableRelative(c, gridMask);
    }

    public bool PassableRelative(Coordinate c, int gridMask) => pathfindingMap.Passable(c, (uint)gridMask);

    /// <summary>The ground of a cell of the map; an obstacle outside it.</summary>
    public int GetGridId(Coordinate c) =>
        pathfindingMap.BoundingBox.Contains(c) ? (int)pathfindingMap.GetMask(c) : GroundMaterialDatabase.ObstacleGroundID;

    public int GetGridId(LSVector2 position)
    {
        if (pathfindingMap == null)
        {
            return GroundMaterialDatabase.ObstacleGroundID;
        }

        var c = WorldToCoordinate(position);
        // The other overload compares with the map's own bounds, so a world cell must be shifted
        // before it is passed on.
        pathfindingMap.WorldCoordToRelativeCoord(ref c);
        return GetGridId(c);
    }

    /// <summary>Column by column, from the left.</summary>
    /// <param name="found">Takes the answer in place of a new list; what it held is gone.</param>
    public List<LSVector2> GetGridsInRect(LSVector2 rectMin, LSVector2 rectMax, int gridMask, List<LSVector2> found = null)
    {
        found ??= [];
        found.Clear();
        if (pathfindingMap == null)
        {
            return found;
        }

        var (low, high) = (WorldToCoordinate(rectMin), WorldToCoordinate(rectMax));
        // Both ends count: with cells of 0.5, a rectangle from 0 to 1 takes columns 0, 1 and 2.
        // Corners given in reverse order yield an empty list.
        for (var x = low.X; x <= high.X; x++)
        {
            for (var y = low.Y; y <= high.Y; y++)
            {
                var cell = new Coordinate(x, y);
                if (PassableWorld(cell, gridMask))
                {
                    found.Add(CoordinateToWorld(cell));
                }
            }
        }

        return found;
    }

    public List<LSVector2> GetGridsInRectBySize(LSVector2 centre, LSVector2 size, int gridMask) => GetGridsInRect(centre - size / 2, centre + size / 2, gridMask);

    public List<LSVector2> GetAllGrids(int gridMask) => GetGridsInRectBySize(WorldOffset, sceneData.roomBoxData.size, gridMask);

    /// <summary>
    /// A full disc is a ring with inner radius zero, since no distance is below that.
    /// </summary>
    public List<LSVector2> GetGridsInCircle(LSVector2 centre, FP radius, int gridMask, List<LSVector2> found = null) =>
        GetGridsInCircle(centre, FP.Zero, radius, gridMask, found);

    public List<LSVector2> GetGridsInCircle(LSVector2 centre, FP radiusMin, FP radiusMax, int gridMask, List<LSVector2> found = null)
    {
        var reach = new LSVector2(radiusMax, radiusMax);
        found = GetGridsInRect(centre - reach, centre + reach, gridMask, found);
        var kept = 0;
        for (var i = 0; i < found.Count; i++)
        {
            // Measured to the cell's lower left corner, not its middle: with cells of 1 and the
            // centre at (0.5, 0.5), the cell at (0, 0) is about 0.71 away, so a radius of 0.5
            // drops it.
            var distance = LSVector2.Distance(found[i], centre);
            if (distance <= radiusMax && distance >= radiusMin)
            {
                // Packs the kept cells to the front of the same list, in order. As kept never
                // passes i, no unread entry is overwritten: if entries 1 and 3 of five fit, they
                // move to 0 and 1, and the last three are cut off.
                found[kept++] = found[i];
            }
        }

        found.RemoveRange(kept, found.Count - kept);
        return found;
    }

    /// <summary>Cells that a condition accepts; the map's last column and row are left out.</summary>
    public List<LSVector2> IterateSceneGridToFind(int gridMask, Predicate<LSVector2> accept)
    {
        var box = pathfindingMap.BoundingBox;
        var found = new List<LSVector2>();
        for (var x = box.mMin.X; x < box.mMax.X; x++)
        {
            for (var y = box.mMin.Y; y < box.mMax.Y; y++)
            {
                var cell = new Coordinate(x, y);
                if (!PassableRelative(cell, gridMask))
                {
                    continue;
                }

                // Turns the cell into a world cell in place, so the passable test, which wants a
                // map cell, has to come before.
                pathfindingMap.RelativeCoordToWorldCoord(ref cell);
                // The var pattern matches whatever it gets and only names the corner; accept alone
                // decides.
                if (CoordinateToWorld(cell) is var corner && accept(corner))
                {
                    found.Add(corner);
                }
            }
        }

        return found;
    }
}
