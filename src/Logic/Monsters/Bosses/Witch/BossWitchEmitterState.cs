namespace GameLogic;

/// <summary>Puts ice into the room piece by piece. It is done when both the gesture and the last piece are.</summary>
public abstract class BossWitchEmitterState : MonsterState
{
    private TimerTask task;
    private bool aniEnd;
    private bool emitterEnd;

    /// <summary>Ticks so far.</summary>
    protected int Count { get; private set; }

    protected abstract RangeAttackActionData Action { get; }

    protected abstract int DynamicUnitID { get; }

    protected abstract FP Interval { get; }

    /// <summary>Ticks in all; there is always one.</summary>
    protected abstract int Total { get; }

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.PlayAction(Action.ToFinalData(), false, OnShoot, OnAniEnd);
        (Count, aniEnd, emitterEnd) = (0, false, false);
    }

    public override void OnExit()
    {
        task?.Stop();
        task = null;
        base.OnExit();
    }

    /// <summary>The gesture strikes: time to choose where the ice will go.</summary>
    protected abstract void Aim();

    protected abstract void Emit();

    protected void Place(LSVector2 place) => DynamicUnitDatabase.Instance.Get(DynamicUnitID)
        ?.CreateDynamicUnit(place, Owner.Scene, Owner.AttackGroupMask, Owner.GetTransmitDamage(true, false));

    private void OnShoot(FinalActionData action)
    {
        Aim();
        task = LogicTimer.Get().Start(0, Interval.AsFloat(), Emitter);
    }

    private void Emitter(TimerTask ticking)
    {
        if (Owner.InFreeze)
        {
            return;
        }

        Emit();
        if (++Count < Total)
        {
            return;
        }

        ticking.Stop();
        emitterEnd = true;
        FinishIfBothEnded();
    }

    private void OnAniEnd(FinalActionData action)
    {
        aniEnd = true;
        FinishIfBothEnded();
    }

    private void FinishIfBothEnded()
    {
        if (aniEnd && emitterEnd)
        {
            FSM.Think(true);
        }
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class BossWitchEmitterState<TData> : BossWitchEmitterState, IConfiguredBy<TData> where TData : MonsterStateData
{
    public new TData ConfigData => (TData)base.ConfigData;
}
