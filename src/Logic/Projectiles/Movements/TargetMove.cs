/*
 * Throws the projectile to EndPoint in Data.time seconds. Init works out a launch speed that
 * allows for gravity, Update adds the fall frame by frame, and the last step sends TargetMoveEnd
 * once. It does not hand over to a next movement, and the picture points along the straight line,
 * not the arc.
 */
using CustomEvents;

namespace GameLogic;

/// <summary>A throw: along an arc to the target point, where the projectile stays.</summary>
public class TargetMoveData : ProjectileMovementData
{
    public FP time = 3;

    /// <summary>Units per second squared; the more, the higher the arc.</summary>
    public FP gravity = -10;
}

public class TargetMove : ProjectileMovement<TargetMoveData>
{
    private LSVector2 speed;
    private FP elapsed;
    private bool moveEnd;

    public LSVector2 Direction { get; private set; }

    public LSVector2 EndPoint { get; private set; }

    public override LSVector2 MoveDirection => Direction;

    public override LSVector2? StrikePoint => EndPoint;

    public override void Init(Projectile owner, ProjectileMovementData data, LSVector2 startPoint, LSVector2 endPoint)
    {
        base.Init(owner, data, startPoint, endPoint);
        Direction = (endPoint - startPoint).normalized;
        EndPoint = endPoint;
        elapsed = FP.Zero;
        moveEnd = false;
        owner.Position = startPoint;
        // Half of the speed that gravity takes over the flight is given upward at launch: -10 over
        // 3 seconds gives 15, which is used up after 1.5 seconds.
        speed = (endPoint - startPoint) / Data.time - LSVector2.up * (Data.gravity * Data.time / 2);
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (moveEnd)
        {
            return;
        }

        elapsed += deltaTime;
        if (elapsed < Data.time)
        {
            Owner.Position += (speed + LSVector2.up * (Data.gravity * elapsed)) * deltaTime;
            return;
        }

        moveEnd = true;
        // The frame steps only come near the arc, so the landing is set exactly.
        Owner.Position = EndPoint;
        Owner.InvokeEvent(new ProjectileEvents { newState = ProjectileStateChangeType.TargetMoveEnd });
    }

    protected override void RotateAlongTangent() => TurnTo(Direction);
}
