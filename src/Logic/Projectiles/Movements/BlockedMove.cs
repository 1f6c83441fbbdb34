namespace GameLogic;

/// <summary>How far something flies before it meets what stops it.</summary>
internal static class BlockedMove
{
    /// <summary>The gap kept in front of a blocker.</summary>
    private static readonly FP skin = 0.01f;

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
