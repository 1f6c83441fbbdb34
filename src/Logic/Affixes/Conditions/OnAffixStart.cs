namespace GameLogic;

public class OnAffixStartData : AffixConditionData
{
    /// <summary>The effects happen once and are never undone.</summary>
    public bool isTrigger;

    /// <summary>A later start does not fire again.</summary>
    public bool onlyTakeEffectOnce;
}

/// <summary>Always holds: fires as the affix starts and takes the effects back as it ends.</summary>
public class OnAffixStart : AffixCondition<OnAffixStartData>
{
    [Kept(BeforeStart = true)] private bool isTakeEffect;

    public override void OnStart()
    {
        base.OnStart();
        if (!isTakeEffect || !Data.onlyTakeEffectOnce)
        {
            DoEffect(new AffixConditionContext { isGift = Data.isTrigger });
            isTakeEffect = true;
        }
    }

    public override void OnRemove()
    {
        if (!Data.isTrigger)
        {
            UndoEffect(default);
            isTakeEffect = false;
        }

        base.OnRemove();
    }
}
