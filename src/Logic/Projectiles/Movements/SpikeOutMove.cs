using CustomEvents;

namespace GameLogic;

/// <summary>Waits in the ground under the target point, then comes out.</summary>
public class SpikeOutMoveData : ProjectileMovementData
{
    /// <summary>What the view shows then; when it begins to hurt is the projectile's own trigger delay.</summary>
    public FP spinkeOutDelay = FP.One;
}

public class SpikeOutMove : ProjectileMovement<SpikeOutMoveData>
{
    private FP timeCount;
    private bool spikeOut;

    public override LSVector2 MoveDirection => LSVector2.zero;

    public override LSVector2? StrikePoint => Owner.Position;

    public override bool StartsHidden => true;

    public override void Init(Projectile owner, ProjectileMovementData data, LSVector2 startPoint, LSVector2 endPoint)
    {
        base.Init(owner, data, startPoint, endPoint);
        owner.Position = endPoint;
        timeCount = FP.Zero;
        spikeOut = false;
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        timeCount += deltaTime;
        if (!spikeOut && timeCount >= Data.spinkeOutDelay)
        {
            spikeOut = true;
            Owner.InvokeEvent(new ProjectileEvents { newState = ProjectileStateChangeType.SpikeOut });
        }
    }

    protected override void RotateAlongTangent() { }
}
