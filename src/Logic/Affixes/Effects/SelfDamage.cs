namespace GameLogic;

// The player hurts itself, as any other hit would.

public class EffectOwnerReceiveDamageData : AffixEffectWithCDData
{
    public DamageData damage = new();
}

/// <summary>The player takes a hit of this damage.</summary>
public class EffectOwnerReceiveDamage : AffixEffectWithCD<EffectOwnerReceiveDamageData>
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        var info = AttackInfo.Default(Owner.GetTransmitDamage(false, context.isItemAffix));
        info.damage = Data.damage.CreateEntity(Owner, Owner);
        Owner.ReceiveDamage(info);
    }
}

public class EffectOwnerReceiveDamageByHpRatioData : AffixEffectWithCDData
{
    /// <summary>Share of the most hit points.</summary>
    public FP reduceMaxHpRatio;
}

/// <summary>The player takes a share of his most hit points as damage that nothing lessens.</summary>
public class EffectOwnerReceiveDamageByHpRatio : AffixEffectWithCD<EffectOwnerReceiveDamageByHpRatioData>
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        var info = AttackInfo.Default(Owner.GetTransmitDamage(false, context.isItemAffix));
        info.damage = new Damage(Owner, Owner) { value = LSMath.Whole(Owner.Attr.ClampMaxHp * Data.reduceMaxHpRatio) };
        info.isTrueDamage = true;
        Owner.ReceiveDamage(info);
    }
}
