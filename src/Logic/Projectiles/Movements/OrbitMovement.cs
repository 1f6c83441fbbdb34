namespace GameLogic;

public abstract class OrbitMovementData : ProjectileMovementData
{
    public FP fromRadius = FP.One;
    public FP toRadius = FP.One;

    /// <summary>Seconds in which the radius changes; 0 keeps the first one.</summary>
    public FP radiusChangeDuration;

    public bool clockwise = true;

    /// <summary>Seconds for a turn; 0 for no turning.</summary>
    public FP circleDuration = FP.One;
}

/// <summary>The common part of the ways around the point where they began.</summary>
public abstract class OrbitMovement : ProjectileMovement<OrbitMovementData>
{
    protected FP time;
    protected LSVector2 currentDirection;
    private FP startDegree;
    private FP angularSpeed;
    private LSVector2 lastOffset;
    private LSVector2 initalOwnerPosition;

    public override LSVector2 MoveDirection => currentDirection;

    /// <summary>How far the shooter has come since then. What a room's hazard fired has none.</summary>
    protected LSVector2 OwnerWay => Owner.Owner == null ? LSVector2.zero : Owner.Owner.Position - initalOwnerPosition;

    public override void Init(Projectile owner, ProjectileMovementData data, LSVector2 startPoint, LSVector2 endPoint)
    {
        base.Init(owner, data, startPoint, endPoint);
        currentDirection = (endPoint - startPoint).normalized;
        lastOffset = currentDirection * Data.fromRadius;
        owner.Position = startPoint + lastOffset;
        startDegree = LSVector2.Angle(currentDirection, LSVector2.right) * (currentDirection.y < FP.Zero ? -1 : 1);
        angularSpeed = Data.circleDuration > FP.Zero ? 360 / Data.circleDuration : FP.Zero;
        initalOwnerPosition = owner.Owner?.Position ?? LSVector2.zero;
        time = FP.Zero;
        RotateAlongTangent();
    }

    protected override void RotateAlongTangent() => TurnTo(currentDirection);

    /// <summary>Where it is now, seen from the middle.</summary>
    /// <param name="step">The direction from the last place; zero when it has not moved.</param>
    protected LSVector2 Orbit(out LSVector2 step)
    {
        var angle = (startDegree + (Data.clockwise ? -time : time) * angularSpeed) * LSMath.Deg2Rad;
        var radius = Data.radiusChangeDuration > FP.Zero
            ? LSMath.Lerp(Data.fromRadius, Data.toRadius, LSMath.Clamp01(time / Data.radiusChangeDuration))
            : Data.fromRadius;
        var offset = new LSVector2(LSMath.Cos(angle), LSMath.Sin(angle)) * radius;
        step = (offset - lastOffset).normalized;
        lastOffset = offset;
        return offset;
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class OrbitMovement<TData> : OrbitMovement, IConfiguredBy<TData> where TData : OrbitMovementData
{
    public new TData Data => (TData)base.Data;
}
