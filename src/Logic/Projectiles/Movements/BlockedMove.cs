namespace GameLogic;

/// <summary>How far something flies before it meets what stops it.</summary>
internal static class BlockedMove
{
    /// <summary>The gap kept in front of a blocker.</summary>
    private static readonly FP skin = 0.01f;

    /// <summary>Room for a unit's own shots between it and a wall.</summary>
    private static readonly FP gap = 0.4f;

    private static readonly int walls = PhysicsLayers.GetMask("Wall");

    /// <summary>The part of a way from a unit's body that ends on its side of a wall: what shoots out of a wall hits nobody.</summary>
    public static LSVector2 BeforeWalls(DungeonUnit unit, LSVector2 way)
    {
        var whole = way + way.normalized * gap;
        var free = Shorten(unit.Scene, unit.BodyPosition, whole, walls, unit.AttackGroupMask, out _);
        return free == whole ? way : way.normalized * LSMath.Max(free.magnitude - gap, FP.Zero);
    }

    /// <summary>The free part of a move. Walls always block, actors only when they are enemies.</summary>
    public static LSVector2 Shorten(Scene scene, LSVector2 origin, LSVector2 move, int layerMask, int attackGroupMask, out LSVector2? normal)
    {
        normal = null;
        var length = move.magnitude;
        if (length == FP.Zero)
        {
            return move;
        }

        var direction = move.normalized;
        foreach (var hit in scene.PhysicsWorld.RaycastAll(origin, direction, length))
        {
            if (!MethodExtension.LayerInMask(hit.collider.layer, layerMask)
                || (hit.collider.GetInParent<Actor>(true) is { } actor && !Attacker.IsEnemy(attackGroupMask, actor.HurtGroup)))
            {
                continue;
            }

            var distance = LSVector2.Distance(hit.point, origin);
            if (distance < length)
            {
                length = LSMath.Max(distance - skin, FP.Zero);
                move = direction * length;
                normal = hit.normal;
            }
        }

        return move;
    }
}
