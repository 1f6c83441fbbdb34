namespace GameLogic;

/// <summary>Keeps the effects on for as long as something holds, looking once in every frame of its player.</summary>
public abstract class HeldCondition : AffixProbabilityCondition
{
    /// <summary>What the effects were given; they are taken back with the same.</summary>
    private AffixConditionContext context;

    [Kept] private bool isTakeEffect;

    protected abstract bool Holds { get; }

    protected virtual AffixConditionContext Context => default;

    public override void OnStart()
    {
        base.OnStart();
        Player.onUpdate += OnUpdate;
    }

    public override void OnRemove()
    {
        Player.onUpdate -= OnUpdate;
        Set(false);
        base.OnRemove();
    }

    public override void RestoreAfterStart(AffixConditionSaveData record)
    {
        base.RestoreAfterStart(record);
        context = Context;
    }

    /// <summary>Takes the effects back and gives them anew, if they are on.</summary>
    protected void Renew()
    {
        if (isTakeEffect)
        {
            Set(false);
            Set(true);
        }
    }

    /// <summary>At once, without waiting for the next frame.</summary>
    protected void Look() => Set(Holds);

    private void OnUpdate(FP deltaTime) => Look();

    private void Set(bool on)
    {
        if (on == isTakeEffect)
        {
            return;
        }

        isTakeEffect = on;
        if (on)
        {
            context = Context;
            DoEffect(context);
        }
        else
        {
            UndoEffect(context);
        }
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class HeldCondition<TData> : HeldCondition, IConfiguredBy<TData> where TData : AffixProbabilityConditionData
{
    public new TData Data => (TData)base.Data;
}
