namespace GameLogic;

// What makes the player's own attacks stronger while it is on.

/// <summary>Changes the damage of every action right after it was worked out.</summary>
public abstract class DamageModifierEffect : ListeningEffect
{
    protected override bool AddsUp => true;

    protected override void Listen() => Owner.onAfterCalculateDamage += OnDamage;

    protected override void Forget() => Owner.onAfterCalculateDamage -= OnDamage;

    protected abstract void Modify(DamageData damage);

    private void OnDamage() => Modify(Owner.CalculatedDamage);
}

/// <summary>The same with a record of its own.</summary>
public abstract class DamageModifierEffect<TData> : DamageModifierEffect, IConfiguredBy<TData> where TData : AffixEffectData
{
    public new TData Data => (TData)base.Data;
}

public class EffectIncreaseDamageRatioData : AffixEffectData
{
    public FP damageRatio;
}

/// <summary>More damage, as a share of what the player does.</summary>
public class EffectIncreaseDamageRatio : DamageModifierEffect<EffectIncreaseDamageRatioData>
{
    protected override void Modify(DamageData damage) => damage.DamageRatio += Data.damageRatio;
}

public class EffectIncreaseDamageByWeaponAttackCountData : AffixEffectData
{
    /// <summary>Hits that the weapon must have landed in its life.</summary>
    public int attackCount;

    public FP damageRatio;
}

/// <summary>More damage once the weapon has landed so many hits.</summary>
public class EffectIncreaseDamageByWeaponAttackCount : DamageModifierEffect<EffectIncreaseDamageByWeaponAttackCountData>
{
    protected override void Modify(DamageData damage)
    {
        if (Owner.Weapon?.CurrentWeaponData.normalAttackCount >= Data.attackCount)
        {
            damage.DamageRatio += Data.damageRatio;
        }
    }
}

public class EffectIncreaseExtraDamagePerEnergyData : AffixEffectData
{
    public int perEnergy;

    /// <summary>For so much energy.</summary>
    public int damageValue;

    public int maxDamage;
}

/// <summary>More damage for the energy that the player holds.</summary>
public class EffectIncreaseExtraDamagePerEnergy : DamageModifierEffect<EffectIncreaseExtraDamagePerEnergyData>
{
    protected override void Modify(DamageData damage)
    {
        var steps = Data.perEnergy == 0 ? 0 : Owner.Attr.Energy / Data.perEnergy;
        damage.ExtraDamage += Math.Min(Data.maxDamage, steps * Data.damageValue);
    }
}

public class EffectIncreaseCriticalDamageByVitalityData : AffixEffectData
{
    /// <summary>Damage of critical hits for each point.</summary>
    public FP ratio;
}

/// <summary>Critical hits do more damage for each point of vitality.</summary>
public class EffectIncreaseCriticalDamageByVitality : DamageModifierEffect<EffectIncreaseCriticalDamageByVitalityData>
{
    protected override void Modify(DamageData damage) => damage.CriticalExtraDamage += LSMath.Whole(Owner.Attr.Vitality * Data.ratio);
}

public class EffectIncreaseCriticalDamagePerHPData : AffixEffectData
{
    public int perHpValue = 10;

    /// <summary>Damage of critical hits for so many hit points that are missing.</summary>
    public int perDamageValue = 1;
}

/// <summary>Critical hits do more damage for the hit points that the player lacks.</summary>
public class EffectIncreaseCriticalDamagePerHP : DamageModifierEffect<EffectIncreaseCriticalDamagePerHPData>
{
    protected override void Modify(DamageData damage)
    {
        var missing = Owner.Attr.ClampMaxHp - Owner.Attr.Hp;
        damage.CriticalExtraDamage += Data.perHpValue > 0 ? missing / Data.perHpValue * Data.perDamageValue : 0;
    }
}

/// <summary>A price that nothing is given for yet: no effect comes of it.</summary>
public class EffectIncreaseDamageByPlayerAttrData : AffixEffectData
{
    public PropAttribute[] costs;
}

public class EffectIncreaseNormalAttackDamageRatioData : AffixEffectData
{
    public FP damageRatio = FP.Half;

    /// <summary>What every attack costs; who lacks any of it attacks as usual.</summary>
    public PropAttribute[] costs;

    /// <summary>An attack that hits nobody is free, and all bites of a saw's stroke together cost once.</summary>
    public bool onlyHitsCost;
}

/// <summary>Stronger normal attacks, for a price.</summary>
public class EffectIncreaseNormalAttackDamageRatio : ListeningEffect<EffectIncreaseNormalAttackDamageRatioData>
{
    private AttributeCost price;

    /// <summary>The attack under way is stronger.</summary>
    private bool isOn;

    /// <summary>This stroke has hit and cost already.</summary>
    private bool isPaid;

    protected override bool AddsUp => true;

    public override void ReadConfig(AffixEffectData data, Player owner)
    {
        base.ReadConfig(data, owner);
        price = new AttributeCost { costs = Data.costs };
    }

    protected override void Listen()
    {
        Owner.onWeaponComboItemBegin += OnStroke;
        Owner.onNormalAttack += OnNormalAttack;
        Owner.onBeforeAttackToMonster += OnHit;
    }

    protected override void Forget()
    {
        Owner.onWeaponComboItemBegin -= OnStroke;
        Owner.onNormalAttack -= OnNormalAttack;
        Owner.onBeforeAttackToMonster -= OnHit;
        (isOn, isPaid) = (false, false);
    }

    private void OnStroke(FinalActionData[] actions, int index, LSVector2 direction) => isPaid = false;

    private void OnNormalAttack()
    {
        isOn = isPaid || (Data.onlyHitsCost ? price.CanUse(Owner) : price.Consume(Owner, false));
        if (isOn)
        {
            Owner.CalculatedDamage.DamageRatio += Data.damageRatio;
        }
    }

    private void OnHit(Monster monster, AttackInfo info)
    {
        if (Data.onlyHitsCost && isOn && !isPaid && info is { entityAttack: true, damage.FromType: DamageFromType.WeaponNormal })
        {
            isPaid = true;
            price.Consume(Owner, false);
        }
    }
}
