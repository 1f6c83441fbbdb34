namespace GameLogic;

/// <summary>A trigger that waits for something to happen. A new one says what it listens to, and fires with what it heard.</summary>
public abstract class EventCondition : AffixProbabilityCondition
{
    public override void OnStart()
    {
        base.OnStart();
        Listen();
    }

    public override void OnRemove()
    {
        Forget();
        base.OnRemove();
    }

    protected abstract void Listen();

    protected abstract void Forget();

    protected void Fire() => DoEffect(default);

    /// <summary>The first of several firings comes at once, each further one later by a step.</summary>
    protected void DoStaggeredEffect(int before, FP step, AffixConditionContext context)
    {
        if (before == 0)
        {
            DoEffect(context);
        }
        else
        {
            LogicTimer.Get().Start((before * step).AsFloat(), _ => DoEffect(context));
        }
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class EventCondition<TData> : EventCondition, IConfiguredBy<TData> where TData : AffixProbabilityConditionData
{
    public new TData Data => (TData)base.Data;
}
