namespace GameLogic;

public abstract class AffixProbabilityConditionData : AffixConditionData
{
    /// <summary>Share of the events that count.</summary>
    public FP probability = FP.One;

    /// <summary>Every time it fires the next one is half as likely, until the owner enters another room.</summary>
    public bool reduceHalfProbabilityTrigger;
}

/// <summary>A trigger that fires for a fixed share of its events, drawn from a shuffled bag.</summary>
public abstract class AffixProbabilityCondition : AffixCondition<AffixProbabilityConditionData>
{
    private readonly ProbabilityMap bag = new();
    private FP probability;

    public override void OnStart()
    {
        base.OnStart();
        probability = Data.probability;
        bag.GenerateProbabilityMap(probability);
        Scene.onSceneEnterPlayer += ResetProbability;
    }

    public override void OnRemove()
    {
        Scene.onSceneEnterPlayer -= ResetProbability;
        base.OnRemove();
    }

    public override void DoEffect(AffixConditionContext context)
    {
        bag.ShuffleIfSpent();
        if (!bag.shouldTakeEffect())
        {
            return;
        }

        if (Data.reduceHalfProbabilityTrigger)
        {
            probability *= FP.Half;
            bag.GenerateProbabilityMap(probability);
        }

        base.DoEffect(context);
    }

    private void ResetProbability(Scene scene, Player player)
    {
        if (!Data.reduceHalfProbabilityTrigger)
        {
            return;
        }

        if (player == Owner.Owner)
        {
            probability = Data.probability;
        }

        bag.GenerateProbabilityMap(probability);
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class AffixProbabilityCondition<TData> : AffixProbabilityCondition, IConfiguredBy<TData> where TData : AffixProbabilityConditionData
{
    public new TData Data => (TData)base.Data;
}
