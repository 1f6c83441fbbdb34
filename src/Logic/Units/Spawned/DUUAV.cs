using CustomEvents;

namespace GameLogic;

[DataFor(typeof(DUUAV))]
public class DUUAVData : DynamicUnitData
{
    public FP duration = 3;

    /// <summary>Seconds between two runs of its effects.</summary>
    public FP interval;

    public AffixEffectData[] effects = [];

    /// <summary>Where it hovers, from its owner's body; x behind the owner's back.</summary>
    public LSVector2 targetOffset;

    public override void GetPreLoadAssetsOriginPath(PreLoadAssetData preLoad)
    {
        base.GetPreLoadAssetsOriginPath(preLoad);
        foreach (var effect in effects ?? [])
        {
            effect?.GetPreLoadAssetsOriginPath(preLoad);
        }
    }
}

/// <summary>A drone that hovers beside its owner and acts for it again and again.</summary>
public class DUUAV : DynamicUnit
{
    /// <summary>Seconds of the eased approach.</summary>
    private static readonly FP slowFollowTime = 3;

    private static readonly FP slowFollowRange = 2.5f;
    private static readonly FP rapidFollowRange = 6;
    private static readonly FP rapidFollowSpeed = 4;
    private static readonly FP moved = 0.01f;

    private readonly List<AffixEffect> effects = [];
    private LSVector2 slowFollowStartPoint;
    private FP slowFollowTimeCount;
    private LSVector2 lastTargetPos;
    private FP lastTriggerTime;
    private FP duration;

    public new DUUAVData Data => base.Data as DUUAVData;

    public LSVector2 TargetPointOffset { get; set; }

    public LSVector2 TargetPointPosition => Owner.BodyPosition + TargetPointOffset;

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
        foreach (var data in Data.effects ?? [])
        {
            if (data?.CreateEntity(Owner as Player) is { } effect)
            {
                effects.Add(effect);
            }
        }

        lastTriggerTime = LogicTimer.Now;
        TargetPointOffset = Data.targetOffset;
        BodyPosition = lastTargetPos = TargetPointPosition;
        ResetSlowFollow();
        Owner.onFaceChanged += OwnerFaceChanged;
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        duration += deltaTime;
        if (duration >= Data.duration)
        {
            DungeonUnitManager.Destroy(this);
        }

        if (LogicTimer.Now - lastTriggerTime >= Data.interval)
        {
            lastTriggerTime = LogicTimer.Now;
            DoAffixEffect(new AffixConditionContext { scene = Owner.Scene, dynamicUnit = this, startPoint = Position });
        }

        var target = TargetPointPosition;
        if (LSVector2.Distance(target, lastTargetPos) > moved)
        {
            ResetSlowFollow();
        }

        FollowOwner(deltaTime);
        lastTargetPos = target;
    }

    public override void OnDestroy()
    {
        UndoAffixEffect(new AffixConditionContext { dynamicUnit = this });
        Owner.onFaceChanged -= OwnerFaceChanged;
        base.OnDestroy();
    }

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
            var share = EasingFunction.GetEasingFunction(Ease.EaseOutExpo)(FP.Zero, FP.One, slowFollowTimeCount / slowFollowTime);
            BodyPosition = LSVector2.Lerp(slowFollowStartPoint, target, share);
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
        TargetPointOffset = face switch
        {
            FaceDirection.Right => new LSVector2(-Data.targetOffset.x, Data.targetOffset.y),
            FaceDirection.Left => Data.targetOffset,
            _ => TargetPointOffset,
        };
    }

    public void DoAffixEffect(AffixConditionContext context) => effects.ForEach(effect => effect.DoDelayEffect(context));

    public void UndoAffixEffect(AffixConditionContext context) => effects.ForEach(effect => effect.UndoDelayEffect(context));
}
