namespace GameLogic;

/// <summary>Flies back to the shooter, faster and faster, and is gone once it is there.</summary>
public class ReturnToOwnerMoveData : ProjectileMovementData
{
    /// <summary>Units per second squared.</summary>
    [SetIt("it never moves")] public FP acceleratedSpeed;
}

public class ReturnToOwnerMove : BlockableMovement<ReturnToOwnerMoveData>
{
    private static readonly FP reach = 0.2f;

    private FP speed;

    /// <summary>What a room's hazard fired has no shooter: it is back at once.</summary>
    private LSVector2 Way => (Owner.Owner ?? Owner).Position - Owner.Position;

    public override void Init(Projectile owner, ProjectileMovementData data, LSVector2 startPoint, LSVector2 endPoint)
    {
        base.Init(owner, data, startPoint, endPoint);
        Direction = Way.normalized;
        speed = FP.Zero;
        owner.Position = startPoint;
        RotateAlongTangent();
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (stopMove)
        {
            return;
        }

        var way = Way;
        Direction = way.normalized;
        speed += Data.acceleratedSpeed * deltaTime;
        var move = Direction * speed * deltaTime;
        if (!collisionData.blockDestroy)
        {
            move = CheckAndDoBlock(move);
        }

        if (way.magnitude <= LSMath.Max(move.magnitude, reach))
        {
            stopMove = true;
            Owner.DoDestory();
        }

        Owner.Position += move;
    }

    /// <summary>What it cannot pass keeps it for good.</summary>
    protected override void OnStopped() => Owner.DoDestory();
}
