namespace GameLogic;

public class MonsterChaseTargetStateData : MonsterStateData
{
    /// <summary>Something better may take over on the way.</summary>
    public bool thinkInChase;

    /// <summary>How near it goes; it sets out only from farther away.</summary>
    public FP stopDistance = 0.8f;

    public FP speedRatio = FP.One;

    /// <summary>Seconds of walking; 0 for no limit.</summary>
    public FP maxChaseTime;

    public bool removeAimTargetWhenMaxChaseTimeEnd = true;

    /// <summary>Seconds out of sight until the target is forgotten; 0 for never.</summary>
    public FP giveUpTime = 3;

    [ActionRef] public string actionData;

    /// <summary>Seconds of walking between two rests; equal ones give a fixed time, two zeros none.</summary>
    public FP restIntervalMin;

    public FP restIntervalMax;
    public FP restDuration = FP.One;
}

/// <summary>Runs after the target until it is near.</summary>
public class MonsterChaseTargetState : MonsterChaseState<MonsterChaseTargetStateData>
{
    private FP chaseTime;

    protected override string WalkAction => ConfigData.actionData;

    protected override FP SpeedRatio => ConfigData.speedRatio;

    public override bool CanEnter(bool forceRestart)
    {
        if (Owner.AimTarget is not { } target)
        {
            return false;
        }

        // The conditions are always asked, for they may draw; looking for a way costs most and comes last.
        var allowed = base.CanEnter(forceRestart);
        return allowed
            && !IsNear(target)
            && Owner.CanWalkTo(target.Position);
    }

    public override void OnEnter()
    {
        base.OnEnter();
        chaseTime = FP.Zero;
        CalculateNextRestInfo();
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (Rest())
        {
            return;
        }

        chaseTime += deltaTime;
        if (ConfigData.maxChaseTime > FP.Zero && chaseTime >= ConfigData.maxChaseTime)
        {
            if (ConfigData.removeAimTargetWhenMaxChaseTimeEnd)
            {
                GiveUp();
            }
            else
            {
                FSM.Think(true);
            }

            return;
        }

        Owner.SetWalkSpeed(ConfigData.speedRatio);
        if (Owner.AimTarget is not { } target || IsLost(target, deltaTime) || !Approach(target))
        {
            FSM.Think(true);
        }
        else if (ConfigData.thinkInChase)
        {
            ThinkOnTheWay();
        }
    }

    protected override List<LSVector2> CellsBeside(DungeonUnit target) => ChaseGoal.CellsAround(target, ConfigData.stopDistance);

    protected override void CalculateNextRestInfo()
    {
        var (min, max) = (ConfigData.restIntervalMin, ConfigData.restIntervalMax);
        PlanRest((min == max && min > FP.Zero) || (max > min && min >= FP.Zero), min, max, ConfigData.restDuration);
    }

    private bool IsLost(DungeonUnit target, FP deltaTime)
    {
        var lost = WatchTarget(target, deltaTime) >= ConfigData.giveUpTime && ConfigData.giveUpTime > FP.Zero;
        if (lost)
        {
            Owner.RemoveAimTarget();
        }

        return lost;
    }

    /// <summary>One step; false when the monster is there or has no way.</summary>
    private bool Approach(DungeonUnit target)
    {
        if (!Goal.IsTargetPositionOffsetWalkable)
        {
            ResetTargetOffset();
        }

        Owner.WalkTo(Goal.TargetPosition);
        Owner.FaceToPoint(target.BodyPosition);
        return Owner.FollowAgent() && !IsNear(target);
    }

    private bool IsNear(DungeonUnit target) =>
        LSVector2.Distance(Owner.BodyPosition, target.BodyPosition) <= ConfigData.stopDistance && !Owner.IsCutOff(target, Owner.Position, Monster.ShotRadius);
}
