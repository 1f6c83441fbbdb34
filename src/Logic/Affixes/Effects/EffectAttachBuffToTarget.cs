namespace GameLogic;

public class EffectAttachBuffToTargetData : AffixEffectData
{
    [Ref(typeof(BuffDatabase))] public int[] buffs = [];

    /// <summary>The target loses them again when the condition ends.</summary>
    public bool undoEffectRemoveBuff;

    [Ref(typeof(EffectDatabase))] public int bodyFX;
    [Ref(typeof(EffectDatabase))] public int footFX;
}

/// <summary>Puts buffs on whomever the trigger names, in the owner's name.</summary>
public class EffectAttachBuffToTarget : AffixEffect<EffectAttachBuffToTargetData>
{
    public override void DoEffect(AffixConditionContext context) =>
        Owner.AttachBuffs(context.target, Data.buffs, context.isItemAffix, Data.bodyFX, Data.footFX);

    public override void UndoEffect(AffixConditionContext context)
    {
        if (context.target is not { } target || !Data.undoEffectRemoveBuff)
        {
            return;
        }

        foreach (var id in Data.buffs ?? [])
        {
            target.BuffContainer.RemoveBuffByID(id, true);
        }
    }
}
