namespace GameLogic;

/// <summary>How an actor tells its weapons and items where it aims.</summary>
public struct ActorActivityContext
{
    /// <summary>Distance of an aim point that stands for a direction only.</summary>
    private static readonly FP aimDistance = 4;

    public Actor actor;
    public LSVector2 aimPoint;
    public bool costUseCount;

    /// <summary>An item works that has no use left.</summary>
    public bool evenUsedUp;

    public static ActorActivityContext Default(Actor actor) => new()
    {
        actor = actor,
        aimPoint = actor.BodyPosition + LSVector2.down * aimDistance,
        costUseCount = true,
    };

    public readonly LSVector2 ShouldFaceDirection => (aimPoint - actor.BodyPosition).normalized;

    public readonly LSVector2 ShootDirection => (aimPoint - actor.AttackAnchor).normalized;

    public void ChangeContextDir(LSVector2 dir) => aimPoint = actor.AttackAnchor + dir * aimDistance;
}
