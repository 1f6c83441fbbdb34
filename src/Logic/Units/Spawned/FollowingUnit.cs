using CustomEvents;

namespace GameLogic;

public abstract class FollowingUnitData : DynamicUnitData
{
    /// <summary>Where it hovers, from its owner's body, while the owner looks to the left; mirrored when it looks to the right.</summary>
    public LSVector2 targetOffset;
}

/// <summary>Hovers beside its owner and trails it.</summary>
public abstract class FollowingUnit : DynamicUnit<FollowingUnitData>
{
    /// <summary>Seconds of the eased approach.</summary>
    private static readonly FP slowFollowTime = 3;

    private static readonly FP slowFollowRange = 2.5f;
    private static readonly FP rapidFollowRange = 6;
    private static readonly FP rapidFollowSpeed = 4;
    private static readonly FP moved = 0.01f;
    private static readonly EasingFunction.Function ease = EasingFunction.GetEasingFunction(Ease.EaseOutExpo);

    private LSVector2 slowFollowStartPoint;
    private FP slowFollowTimeCount;
    private LSVector2 lastTargetPos;

    /// <summary>Where it would hover in the open.</summary>
    private LSVector2 side;

    public LSVector2 TargetPointOffset { get; set; }

    public LSVector2 TargetPointPosition => Owner.BodyPosition + TargetPointOffset;

    /// <summary>It is where it wants to be.</summary>
    public bool IsInPlace => LSVector2.Distance(BodyPosition, TargetPointPosition) <= moved;

    public override LSVector2 BodyPosition
    {
        get => base.BodyPosition;
        set
        {
            var before = LSVector2.Distance(base.BodyPosition, TargetPointPosition);
            base.BodyPosition = value;
            if (before > slowFollowRange && LSVector2.Distance(value, TargetPointPosition) <= slowFollowRange)
            {
                ResetSlowFollow();
            }
        }
    }

    public override void Init(TransmitDamageData setDmg, int attackGroupMask)
    {
        base.Init(setDmg, attackGroupMask);
        side = Data.targetOffset;
        TargetPointOffset = BlockedMove.BeforeWalls(Owner, side);
        BodyPosition = lastTargetPos = TargetPointPosition;
        ResetSlowFollow();
        Owner.onFaceChanged += OwnerFaceChanged;
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        TargetPointOffset = BlockedMove.BeforeWalls(Owner, side);
        var target = TargetPointPosition;
        if (LSVector2.Distance(target, lastTargetPos) > moved)
        {
            ResetSlowFollow();
        }

        Act(deltaTime);
        lastTargetPos = target;
    }

    public override void OnDestroy()
    {
        Owner.onFaceChanged -= OwnerFaceChanged;
        base.OnDestroy();
    }

    /// <summary>The approach starts again from here.</summary>
    public void ResetSlowFollow()
    {
        slowFollowTimeCount = FP.Zero;
        slowFollowStartPoint = BodyPosition;
    }

    /// <summary>Eases in when it is near, hurries when it is not, and jumps when it was left behind.</summary>
    public void FollowOwner(FP deltaTime)
    {
        var target = TargetPointPosition;
        var distance = LSVector2.Distance(BodyPosition, target);
        if (distance <= slowFollowRange)
        {
            slowFollowTimeCount += deltaTime;
            BodyPosition = LSVector2.Lerp(slowFollowStartPoint, target, ease(FP.Zero, FP.One, slowFollowTimeCount / slowFollowTime));
        }
        else if (distance > rapidFollowRange)
        {
            BodyPosition = target;
            InvokeEvent(default(ActorUpdateTransform));
            ResetSlowFollow();
        }
        else
        {
            BodyPosition += (target - BodyPosition).normalized * (rapidFollowSpeed * deltaTime);
        }
    }

    public void OwnerFaceChanged(FaceDirection face)
    {
        ResetSlowFollow();
        side = face switch
        {
            FaceDirection.Right => new LSVector2(-Data.targetOffset.x, Data.targetOffset.y),
            FaceDirection.Left => Data.targetOffset,
            _ => side,
        };
    }

    /// <summary>What it does in a frame besides looking where its owner went.</summary>
    protected abstract void Act(FP deltaTime);
}

/// <summary>The same with a record of its own.</summary>
public abstract class FollowingUnit<TData> : FollowingUnit, IConfiguredBy<TData> where TData : FollowingUnitData
{
    public new TData Data => (TData)base.Data;
}
