namespace GameLogic;

public abstract class AffixEffectWithCDData : AffixEffectData
{
    /// <summary>Most firings in one room; below 1 for no limit.</summary>
    public int effectNumPerScene = -1;

    /// <summary>Least seconds between two firings; on each floor the first one waits for it as well.</summary>
    public FP cd;

    /// <summary>The first one does not wait: for what rests so long that players would miss it.</summary>
    public bool readyAtOnce;
}

/// <summary>An effect that is not always ready.</summary>
public abstract class AffixEffectWithCD : AffixEffect<AffixEffectWithCDData>
{
    private FP lastTriggerTime;
    private int triggerCount;

    public override void ReadConfig(AffixEffectData data, Player owner)
    {
        base.ReadConfig(data, owner);
        lastTriggerTime = Data.readyAtOnce ? -Data.cd : FP.Zero;
    }

    public override void OnEnterScene(Scene oldScene, Scene newScene)
    {
        base.OnEnterScene(oldScene, newScene);
        triggerCount = 0;
    }

    public override void DoEffect(AffixConditionContext context)
    {
        if ((Data.effectNumPerScene > 0 && triggerCount >= Data.effectNumPerScene) || LogicTimer.Now - lastTriggerTime < Data.cd)
        {
            return;
        }

        lastTriggerTime = LogicTimer.Now;
        triggerCount++;
        DoOnceEffect(context);
    }

    protected abstract void DoOnceEffect(AffixConditionContext context);
}

/// <summary>The same with a record of its own.</summary>
public abstract class AffixEffectWithCD<TData> : AffixEffectWithCD, IConfiguredBy<TData> where TData : AffixEffectWithCDData
{
    public new TData Data => (TData)base.Data;
}
