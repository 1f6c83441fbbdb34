namespace GameLogic;

/// <summary>How rolling bosses turn at a wall.</summary>
internal static class BossRolling
{
    private static readonly FP quarter = 90;

    /// <summary>Whoever hangs over a pit is no goal.</summary>
    private static readonly LSVector2 aboveFeet = new(0, 0.1);

    /// <summary>Rolls on toward one of them, or somewhere when none stands on the ground; false then.</summary>
    public static bool Turn(Monster boss, Rolling roll, List<Player> players, LSCollider2D horizonalBlock, LSCollider2D verticalCollider)
    {
        players.RemoveAll(static player => !player.Scene.IsWalkable(player.Position + aboveFeet, GroundMaterialDatabase.Instance.GroundMask));
        var hasGoal = players.Count > 0;
        roll.Turn(hasGoal ? NextDirection(boss, roll.Direction, players.GetRandom(), horizonalBlock, verticalCollider) : Deflect(roll.Direction));
        return hasGoal;
    }

    /// <summary>Toward the player, unless that is almost where it came from: then along the wall, or back.</summary>
    public static LSVector2 NextDirection(Monster boss, LSVector2 old, Player player, LSCollider2D horizonalBlock, LSCollider2D verticalCollider)
    {
        var next = (player.BodyPosition - boss.BodyPosition).normalized;
        next = LSVector2.Angle(next, old) > quarter ? next
            : horizonalBlock != null ? new LSVector2(FP.Zero, next.y).normalized
            : verticalCollider != null ? new LSVector2(next.x, FP.Zero).normalized
            : -next;

        // Along a wall straight behind which he stands nothing is left, or so little that it has no length: it would lie there for ever.
        return next.magnitude > FP.Half ? next : -old;
    }

    /// <summary>Back, a little to one side.</summary>
    private static LSVector2 Deflect(LSVector2 direction) => MethodExtension.RotateDirection(-direction, LSRandom.Range(-45, 46));
}
