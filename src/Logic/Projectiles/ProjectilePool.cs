namespace GameLogic;

/// <summary>
/// Lets destroyed projectiles fly again, so that a long fight allocates none. A projectile rests first, until
/// everybody has forgotten it. The pool is part of the simulation: every battle starts with an empty one.
/// </summary>
internal static class ProjectilePool
{
    private static readonly FP rest = 3;
    private static Dictionary<ProjectileData, Queue<(Projectile projectile, FP restedAt)>> resting => Battle.Current.restingProjectiles;

    /// <summary>A rested projectile of the kind, already flying again; null when there is none.</summary>
    public static Projectile Take(ProjectileData data, LSVector2 pos, Scene scene)
    {
        if (!resting.TryGetValue(data, out var queue) || !queue.TryPeek(out var first) || first.restedAt > LogicTimer.Now)
        {
            return null;
        }

        queue.Dequeue();
        DungeonUnitManager.Renew(first.projectile, pos, scene);
        return first.projectile;
    }

    public static void Put(Projectile projectile)
    {
        if (!resting.TryGetValue(projectile.Data, out var queue))
        {
            queue = new Queue<(Projectile, FP)>();
            resting.Add(projectile.Data, queue);
        }

        queue.Enqueue((projectile, LogicTimer.Now + rest));
    }

    public static void Clear() => resting.Clear();
}
