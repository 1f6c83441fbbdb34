namespace GameLogic;

/// <summary>A pause, or a ride with the shooter, that sets the direction of the next movement.</summary>
public class ProjectileMoveStepData : ProjectileMovementData
{
    public enum DirectionType
    {
        /// <summary>As before the step.</summary>
        PreStepDir = 0,

        /// <summary>Away from the shooter.</summary>
        Outward = 1,
    }

    public DirectionType dirType;
    public FP duration;
    public bool followOwner;
}

public class ProjectileMoveStep : ProjectileMovement<ProjectileMoveStepData>
{
    private LSVector2 initalOwnerPositionOffset;
    private FP lifeTime;
    private LSVector2 dir;

    public override LSVector2 MoveDirection => dir;

    public override bool FollowsOwner => Data.followOwner;

    /// <summary>What a room's hazard fired has no shooter: it counts from where it appeared.</summary>
    private DungeonUnit Shooter => Owner.Owner ?? Owner;

    public override void Init(Projectile owner, ProjectileMovementData data, LSVector2 startPoint, LSVector2 endPoint)
    {
        base.Init(owner, data, startPoint, endPoint);
        initalOwnerPositionOffset = startPoint - Shooter.Position;
        lifeTime = FP.Zero;
        dir = Data.dirType switch
        {
            ProjectileMoveStepData.DirectionType.PreStepDir => (endPoint - startPoint).normalized,
            ProjectileMoveStepData.DirectionType.Outward => (startPoint - Shooter.BodyPosition).normalized,
            _ => LSVector2.zero,
        };
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (Data.followOwner)
        {
            Owner.Position = Shooter.Position + initalOwnerPositionOffset;
        }

        lifeTime += deltaTime;
        if (lifeTime >= Data.duration)
        {
            DoNextMovement();
        }
    }

    protected override void RotateAlongTangent() { }
}
