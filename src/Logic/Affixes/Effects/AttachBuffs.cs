namespace GameLogic;

// Buffs for the player or for whomever the trigger names, beside EffectAttachBuffToTarget.

internal static class BuffAttaching
{
    /// <summary>Attaches buffs in the player's name and with its strength.</summary>
    public static void AttachBuffs(this Player owner, Actor receiver, int[] buffs, bool fromItem)
    {
        var enhance = owner.Attr.ToBuffEnhance();
        var damage = owner.GetTransmitDamage(false, fromItem);
        foreach (var id in buffs ?? [])
        {
            receiver?.AttachBuff(id, enhance, damage);
        }
    }

    public static void AttachBuff(this Player owner, Actor receiver, int id, bool fromItem) =>
        receiver?.AttachBuff(id, owner.Attr.ToBuffEnhance(), owner.GetTransmitDamage(false, fromItem));

    /// <summary>The same with something to see on the receiver.</summary>
    public static void AttachBuffs(this Player owner, Actor receiver, int[] buffs, bool fromItem, int bodyFX, int footFX)
    {
        if (receiver == null)
        {
            return;
        }

        if (bodyFX > 0)
        {
            receiver.ShowFXOnBody(bodyFX, true, receiver.Data.bodyPositionOffset, null, true);
        }

        if (footFX > 0)
        {
            receiver.ShowFXOnBody(footFX, true, LSVector2.zero, null, true);
        }

        owner.AttachBuffs(receiver, buffs, fromItem);
    }
}

public class EffectAttachBuffData : AffixEffectWithCDData
{
    /// <summary>To whomever the trigger names, not to the player.</summary>
    public bool isTarget;

    [Ref(typeof(BuffDatabase))] public int[] buffs = [];
}

/// <summary>Buffs for the player, or for whomever the trigger names.</summary>
public class EffectAttachBuff : AffixEffectWithCD<EffectAttachBuffData>
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        // One by one: the first may strengthen the next.
        foreach (var id in Data.buffs ?? [])
        {
            Owner.AttachBuff(Data.isTarget ? context.target : Owner, id, context.isItemAffix);
        }
    }
}

public class EffectAttachBuffRandomData : AffixEffectWithCDData
{
    public struct RandomData
    {
        public int weight;
        [Ref(typeof(BuffDatabase))] public int buff;
    }

    public RandomData[] data = [];

    /// <summary>To whomever the trigger names, not to the player.</summary>
    public bool attachToTarget;

    /// <summary>What makes the player's buffs stronger counts; else they come as they are written.</summary>
    public bool strengthened;
}

/// <summary>One of several buffs.</summary>
public class EffectAttachBuffRandom : AffixEffectWithCD<EffectAttachBuffRandomData>
{
    private int[] weights;

    public override void ReadConfig(AffixEffectData data, Player owner)
    {
        base.ReadConfig(data, owner);
        weights = Array.ConvertAll(Data.data, static item => item.weight);
    }

    protected override void DoOnceEffect(AffixConditionContext context)
    {
        var drawn = LSRandom.RandomByWeight(weights);
        if (drawn >= 0 && (Data.attachToTarget ? context.target : Owner) is { } receiver)
        {
            receiver.AttachBuff(Data.data[drawn].buff, Data.strengthened ? Owner.Attr.ToBuffEnhance() : default, Owner.GetTransmitDamage(false, context.isItemAffix));
        }
    }
}

public class EffectAttachBuffToTargetWithCDData : AffixEffectWithCDData
{
    [Ref(typeof(BuffDatabase))] public int[] buffs = [];
    [Ref(typeof(EffectDatabase))] public int bodyFX;
    [Ref(typeof(EffectDatabase))] public int footFX;
}

/// <summary>Buffs for whomever the trigger names, with something to see on him.</summary>
public class EffectAttachBuffToTargetWithCD : AffixEffectWithCD<EffectAttachBuffToTargetWithCDData>
{
    protected override void DoOnceEffect(AffixConditionContext context) =>
        Owner.AttachBuffs(context.target, Data.buffs, context.isItemAffix, Data.bodyFX, Data.footFX);
}
