namespace GameLogic;

public class EffectAttachBuffToTargetByTargetAttachBuffData : AffixEffectData
{
    /// <summary>Least seconds between two spreads.</summary>
    public FP cd;

    /// <summary>The buffs that spread.</summary>
    [Ref(typeof(BuffDatabase))] public int[] buffs;
}

/// <summary>Ties targets together: what one of them catches, all catch.</summary>
public class EffectAttachBuffToTargetByTargetAttachBuff : AffixEffect<EffectAttachBuffToTargetByTargetAttachBuffData>
{
    private static readonly FP longAgo = -99;

    /// <summary>One that was tied twice stands here twice.</summary>
    private readonly List<Actor> targets = [];

    private FP lastTriggerTime = longAgo;
    private bool spreading;

    public override void DoEffect(AffixConditionContext context)
    {
        if (context.target is { } target)
        {
            targets.Add(target);
            target.onAttachBuff += OnAttachBuff;
        }
    }

    public override void UndoEffect(AffixConditionContext context)
    {
        if (context.target is { } target && targets.Remove(target))
        {
            target.onAttachBuff -= OnAttachBuff;
        }
    }

    private void OnAttachBuff(int buffId)
    {
        // What it attaches itself is heard as well.
        if (spreading || targets.Count == 1 || LogicTimer.Now - lastTriggerTime < Data.cd || Array.IndexOf(Data.buffs ?? [], buffId) < 0)
        {
            return;
        }

        spreading = true;
        lastTriggerTime = LogicTimer.Now;
        foreach (var target in targets)
        {
            Owner.AttachBuffs(target, [buffId], false);
        }

        spreading = false;
    }
}
