namespace GameLogic;

/// <summary>What both ways to walk up to a target share: the goal beside it, the rests on the way, losing sight of it.</summary>
public abstract class MonsterChaseState : MonsterState
{
    private static readonly FP thinkInterval = 0.25f;

    private FP outRangeTime;
    private FP lastThinkTime;
    private bool canRest;
    private bool inRest;
    private FP nextRestTime;
    private FP nextRestDoneTime;

    protected MonsterChaseState() => Goal = new ChaseGoal(this);

    private protected ChaseGoal Goal { get; }

    protected abstract string WalkAction { get; }

    protected abstract FP SpeedRatio { get; }

    public override bool CanInterruptByCommand() => true;

    public override void OnEnter()
    {
        base.OnEnter();
        outRangeTime = FP.Zero;
        Loop(WalkAction);
        FaceTarget();
        Owner.PlaceAgent();
        Owner.SetWalkSpeed(SpeedRatio);
        ResetTargetOffset();
        Owner.WalkTo(Goal.TargetPosition);
        lastThinkTime = LogicTimer.Now;
        Goal.Attach();
        inRest = false;
    }

    public override void OnExit()
    {
        Goal.Detach();
        base.OnExit();
    }

    protected void ResetTargetOffset()
    {
        if (Owner.AimTarget is { } target)
        {
            Goal.ResetTargetOffset(target, CellsBeside(target));
        }
    }

    protected abstract List<LSVector2> CellsBeside(DungeonUnit target);

    protected abstract void CalculateNextRestInfo();

    protected void PlanRest(bool rests, FP min, FP max, FP duration)
    {
        canRest = rests;
        if (rests)
        {
            nextRestTime = LogicTimer.Now + LSRandom.Range(min, max);
            nextRestDoneTime = nextRestTime + duration;
        }
    }

    /// <summary>Whether the monster stands still in this frame.</summary>
    protected bool Rest()
    {
        if (inRest)
        {
            if (LogicTimer.Now >= nextRestDoneTime)
            {
                Loop(WalkAction);
                inRest = false;
                CalculateNextRestInfo();
            }

            return true;
        }

        if (!canRest || LogicTimer.Now < nextRestTime)
        {
            return false;
        }

        inRest = true;
        Loop(FSM.Data.idle?.actionData);
        Owner.StopWalking();
        return true;
    }

    /// <summary>How long the target has been out of sight.</summary>
    protected FP WatchTarget(DungeonUnit target, FP deltaTime)
    {
        var seen = LSVector2.Distance(target.BodyPosition, Owner.BodyPosition) < FSM.Data.sightRange;
        outRangeTime = seen ? FP.Zero : outRangeTime + deltaTime;
        return outRangeTime;
    }

    /// <summary>While walking the machine may look for something better, but not in every frame.</summary>
    protected void ThinkOnTheWay()
    {
        if (LogicTimer.Now - lastThinkTime >= thinkInterval)
        {
            lastThinkTime = LogicTimer.Now;
            FSM.Think(false);
        }
    }

    protected void GiveUp()
    {
        Owner.RemoveAimTarget();
        FSM.ChangeStateTo(FSM.Data.idle);
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class MonsterChaseState<TData> : MonsterChaseState, IConfiguredBy<TData> where TData : MonsterStateData
{
    public new TData ConfigData => (TData)base.ConfigData;
}
