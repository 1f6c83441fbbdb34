namespace GameLogic;

public enum ProjectileCollisionType
{
    None = 0,
    Normal = 1,
    Pinball = 2,
    Timebomb = 3,
    Balloon = 4,
    Rocket = 5,
}

/// <summary>What a projectile may hurt and what stops it.</summary>
public struct ProjectileCollisionSetting
{
    private static readonly int hurtBox = PhysicsLayers.GetMask("HurtBox");
    private static readonly int wall = PhysicsLayers.GetMask("Wall");

    public int hitLayerMask;
    public int blockLayerMask;

    /// <summary>Touching a blocker destroys the projectile at once.</summary>
    public bool blockDestroy;

    /// <summary>How often a movement may bounce it off a blocker; below 1 for not at all.</summary>
    public int reboundCount;

    public static ProjectileCollisionSetting GetSettingByType(ProjectileCollisionType type) => type switch
    {
        ProjectileCollisionType.Normal => new() { hitLayerMask = hurtBox, blockLayerMask = wall, blockDestroy = true, reboundCount = -1 },
        ProjectileCollisionType.Pinball => new() { hitLayerMask = hurtBox, blockLayerMask = wall, reboundCount = 5 },
        ProjectileCollisionType.Timebomb => new() { blockLayerMask = wall | hurtBox, reboundCount = -1 },
        ProjectileCollisionType.Balloon => new() { hitLayerMask = hurtBox, blockLayerMask = wall | hurtBox, reboundCount = -1 },
        ProjectileCollisionType.Rocket => new() { hitLayerMask = hurtBox, reboundCount = -1 },
        _ => new() { reboundCount = 5 },
    };
}
