namespace GameLogic;

public class CircleMoveData : OrbitMovementData
{
    /// <summary>Turns before it hands over; below 1 for no end.</summary>
    public int circleNum = -1;

    /// <summary>The middle goes along with the shooter.</summary>
    public bool followOwner;
}

/// <summary>Circles for some turns, or for good.</summary>
public class CircleMove : OrbitMovement<CircleMoveData>
{
    private FP maxLifeTime;

    public override bool FollowsOwner => Data.followOwner;

    public override void Init(Projectile owner, ProjectileMovementData data, LSVector2 startPoint, LSVector2 endPoint)
    {
        base.Init(owner, data, startPoint, endPoint);
        maxLifeTime = LSMath.Max(Data.radiusChangeDuration, Data.circleNum < 1 ? FP.MaxValue : Data.circleDuration * Data.circleNum);
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        Owner.Position = StartPoint + Orbit(out currentDirection) + (Data.followOwner ? OwnerWay : LSVector2.zero);
        time += deltaTime;
        if (time >= maxLifeTime)
        {
            DoNextMovement();
        }
    }
}
