namespace GameLogic;

// What makes the player's own attacks stronger while it is on.

/// <summary>Changes the damage of every action right after it was worked out.</summary>
public abstract partial class DamageModifierEffect : ListeningEffect
{
    protected override void Listen() => Owner.onAfterCalculateDamage += OnDamage;

    protected override void Forget() => Owner.onAfterCalculateDamage -= OnDamage;

    protected abstract void Modify(DamageData damage);

    private void OnDamage() => Modify(Owner.CalculatedDamage);
}

[DataFor(typeof(EffectIncreaseDamageRatio))]
public partial class EffectIncreaseDamageRatioData : AffixEffectData
{
    public FP damageRatio;
}

public partial class EffectIncreaseDamageRatio : DamageModifierEffect
{
    public new EffectIncreaseDamageRatioData Data => (EffectIncreaseDamageRatioData)base.Data;

    protected override void Modify(DamageData damage) => damage.DamageRatio += Data.damageRatio;
}

[DataFor(typeof(EffectIncreaseDamageByWeaponAttackCount))]
public partial class EffectIncreaseDamageByWeaponAttackCountData : AffixEffectData
{
    /// <summary>Hits that the weapon must have landed in its life.</summary>
    public int attackCount;

    public FP damageRatio;
}

public partial class EffectIncreaseDamageByWeaponAttackCount : DamageModifierEffect
{
    public new EffectIncreaseDamageByWeaponAttackCountData Data => (EffectIncreaseDamageByWeaponAttackCountData)base.Data;

    protected override void Modify(DamageData damage)
    {
        if (Owner.Weapon?.CurrentWeaponData.normalAttackCount >= Data.attackCount)
        {
            damage.DamageRatio += Data.damageRatio;
        }
    }
}

[DataFor(typeof(EffectIncreaseExtraDamagePerEnergy))]
public partial class EffectIncreaseExtraDamagePerEnergyData : AffixEffectData
{
    public int perEnergy;

    /// <summary>For so much energy.</summary>
    public int damageValue;

    public int maxDamage;
}

public partial class EffectIncreaseExtraDamagePerEnergy : DamageModifierEffect
{
    public new EffectIncreaseExtraDamagePerEnergyData Data => (EffectIncreaseExtraDamagePerEnergyData)base.Data;

    protected override void Modify(DamageData damage)
    {
        var steps = Data.perEnergy == 0 ? 0 : Owner.Attr.Energy / Data.perEnergy;
        damage.ExtraDamage += Math.Min(Data.maxDamage, steps * Data.damageValue);
    }
}

[DataFor(typeof(EffectIncreaseCriticalDamageByVitality))]
public partial class EffectIncreaseCriticalDamageByVitalityData : AffixEffectData
{
    /// <summary>Damage of critical hits for each point.</summary>
    public FP ratio;
}

public partial class EffectIncreaseCriticalDamageByVitality : DamageModifierEffect
{
    public new EffectIncreaseCriticalDamageByVitalityData Data => (EffectIncreaseCriticalDamageByVitalityData)base.Data;

    protected override void Modify(DamageData damage) => damage.CriticalExtraDamage += (Owner.Attr.Vitality * Data.ratio).AsInt();
}

[DataFor(typeof(EffectIncreaseCriticalDamagePerHP))]
public partial class EffectIncreaseCriticalDamagePerHPData : AffixEffectData
{
    public int perHpValue = 10;

    /// <summary>Damage of critical hits for so many hit points that are missing.</summary>
    public int perDamageValue = 1;
}

public partial class EffectIncreaseCriticalDamagePerHP : DamageModifierEffect
{
    public new EffectIncreaseCriticalDamagePerHPData Data => (EffectIncreaseCriticalDamagePerHPData)base.Data;

    protected override void Modify(DamageData damage)
    {
        var missing = Owner.Attr.ClampMaxHp - Owner.Attr.Hp;
        damage.CriticalExtraDamage += Data.perHpValue > 0 ? missing / Data.perHpValue * Data.perDamageValue : 0;
    }
}

[DataFor(typeof(EffectIncreaseNormalAttackDamageRatio))]
public partial class EffectIncreaseNormalAttackDamageRatioData : AffixEffectData
{
    public FP damageRatio = FP.Half;

    /// <summary>What every attack costs; who lacks any of it attacks as usual.</summary>
    public PropAttribute[] costs;
}

/// <summary>Stronger normal attacks, for a price.</summary>
public partial class EffectIncreaseNormalAttackDamageRatio : ListeningEffect
{
    private AttributeCost price;

    public new EffectIncreaseNormalAttackDamageRatioData Data => (EffectIncreaseNormalAttackDamageRatioData)base.Data;

    public override void ReadConfig(AffixEffectData data, Player owner)
    {
        base.ReadConfig(data, owner);
        price = new AttributeCost { costs = Data.costs };
    }

    protected override void Listen() => Owner.onNormalAttack += OnNormalAttack;

    protected override void Forget() => Owner.onNormalAttack -= OnNormalAttack;

    private void OnNormalAttack()
    {
        if (price.Consume(Owner))
        {
            Owner.CalculatedDamage.DamageRatio += Data.damageRatio;
        }
    }
}
