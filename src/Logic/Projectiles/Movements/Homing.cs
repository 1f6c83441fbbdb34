namespace GameLogic;

/// <summary>How a projectile turns after its target.</summary>
internal static class Homing
{
    private static readonly FP near = 0.1f;

    /// <summary>The flight turned by one step toward the target. The step is the same however little is missing.</summary>
    public static LSVector2 Turn(Projectile projectile, LSVector2 direction, Actor target, FP degrees)
    {
        var way = (target.BodyPosition - projectile.BodyPosition).normalized;
        return MethodExtension.RotateDirection(direction, degrees * LSMath.Sign(LSVector2.AngleWithAxis(direction, way)));
    }

    public static void EndWhenReached(Projectile projectile, Actor target)
    {
        if (LSVector2.Distance(target.BodyPosition, projectile.BodyPosition) < near)
        {
            projectile.OnTracMoveEnd();
        }
    }
}
