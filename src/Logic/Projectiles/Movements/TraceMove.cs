/*
 * Steers after an enemy by a limited angle per frame. Update checks the target, turns
 * currentDirection and then moves along it, while the picture still shows the direction of the
 * frame before. With no enemy it flies straight on and searches again in the next Update.
 */
namespace GameLogic;

/// <summary>Flies after the nearest enemy.</summary>
public class TraceMoveData : ProjectileMovementData
{
    public FP speed = 2;

    /// <summary>Degrees a second.</summary>
    public FP angularSpeed = 60;
}

public class TraceMove : ProjectileMovement<TraceMoveData>
{
    private static readonly FP range = 999;

    private LSVector2 currentDirection;
    private Actor aimTarget;

    public override LSVector2 MoveDirection => currentDirection;

    public override void Init(Projectile owner, ProjectileMovementData data, LSVector2 startPoint, LSVector2 endPoint)
    {
        base.Init(owner, data, startPoint, endPoint);
        currentDirection = (endPoint - startPoint).normalized;
        aimTarget = null;
        SearchTarget();
        RotateAlongTangent();
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        SearchTarget();
        FollowTarget(deltaTime);
        Owner.Position += currentDirection * deltaTime * Data.speed;
    }

    public void SearchTarget()
    {
        // A target is kept while it lives, even if another comes nearer; null fails the pattern
        // too and so starts a search.
        if (aimTarget is not { LiveState: ActorLiveState.Alive, MarkDestroy: false })
        {
            aimTarget = Attacker.FindNearestEnemy(Owner.Scene, Owner.BodyPosition, Owner.AttackGroupMask, range, null, Owner.Spared);
        }
    }

    public void FollowTarget(FP deltaTime)
    {
        if (aimTarget != null)
        {
            // At 60 degrees a second, a frame of 0.1 seconds turns the flight by 6 degrees.
            currentDirection = Homing.Turn(Owner, currentDirection, aimTarget, Data.angularSpeed * deltaTime);
            Homing.EndWhenReached(Owner, aimTarget);
        }
    }

    protected override void RotateAlongTangent() => TurnTo(currentDirection);
}
