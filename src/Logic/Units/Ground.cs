/*
 * Writes a ground number into the room's pathfinding map for the cells that a shape covers. Start
 * does this once with the unit's own record and logs an error if the shape is refused; SetGround
 * is static, so it can also be called without a unit.
 */
using OvPathfinding;

namespace GameLogic;

public class PrefabGround : PrefabData
{
    [Ref(typeof(GroundMaterialDatabase))] public int ground;
    public Collider2DData platformBoxData;
}

/// <summary>Makes a piece of its room's floor another ground.</summary>
public class Ground : DungeonUnit<PrefabGround>
{
    public override void Start()
    {
        base.Start();
        if (!SetGround(Scene, Position, Data.platformBoxData, Data.ground))
        {
            Log.Error($"Not support current collider : {Data.displayObjPath}");
        }
    }

    /// <summary>False for a shape that cannot be laid onto the map.</summary>
    public static bool SetGround(Scene scene, LSVector2 position, Collider2DData colData, int groundID)
    {
        var map = scene.pathfindingMap;
        var cells = colData switch
        {
            BoxCollider2DData box => map.BoxWorldToCoordinate(ToVector(position + box.offset), ToVector(box.size)),
            CircleCollider2DData circle => map.CircleWorldToCoordinate(ToVector(position + circle.offset), circle.radius.AsFloat()),
            _ => null,
        };
        // Null marks a shape that is neither box nor circle, and then nothing is written. A known
        // shape that covers no cell also writes nothing, yet still counts as laid.
        foreach (var cell in cells ?? [])
        {
            map.SetMask(cell, 0, (uint)groundID);
        }

        return cells != null;
    }

    private static Vector2 ToVector(LSVector2 point) => new(point.x.AsFloat(), point.y.AsFloat());
}
