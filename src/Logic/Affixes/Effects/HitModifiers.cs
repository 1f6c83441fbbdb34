namespace GameLogic;

// What changes single hits of the player before they land.

/// <summary>For hits on monsters whose share of hit points passes a test.</summary>
public abstract class MonsterHPEffectData : AffixEffectData
{
    public CompareType compareType = CompareType.Greater;
    public FP percent;

    /// <summary>Hits of weapons alone.</summary>
    public bool isWeaponAttack;
}

public abstract class MonsterHPEffect : ListeningEffect<MonsterHPEffectData>
{
    protected override bool AddsUp => true;

    protected override void Listen() => Owner.onBeforeAttackToMonster += OnBeforeAttackToMonster;

    protected override void Forget() => Owner.onBeforeAttackToMonster -= OnBeforeAttackToMonster;

    protected abstract void Modify(Damage damage);

    private void OnBeforeAttackToMonster(Monster monster, AttackInfo info)
    {
        if (MethodExtension.Compare(Data.compareType, monster.Attr.HpShare, Data.percent)
            && (!Data.isWeaponAttack || info.damage.FromType is DamageFromType.WeaponNormal or DamageFromType.WeaponSpecial))
        {
            Modify(info.damage);
        }
    }
}

public class EffectCriticalDamageByMonsterHPData : MonsterHPEffectData;

/// <summary>Hits on monsters with such a share of their hit points are critical.</summary>
public class EffectCriticalDamageByMonsterHP : MonsterHPEffect, IConfiguredBy<EffectCriticalDamageByMonsterHPData>
{
    protected override void Modify(Damage damage) => damage.MakeCritical(Owner.Attr);
}

public class EffectExtraDamageByMonsterHPData : MonsterHPEffectData
{
    public int damageValue;
}

/// <summary>Hits on monsters with such a share of their hit points do more damage.</summary>
public class EffectExtraDamageByMonsterHP : MonsterHPEffect, IConfiguredBy<EffectExtraDamageByMonsterHPData>
{
    public new EffectExtraDamageByMonsterHPData Data => (EffectExtraDamageByMonsterHPData)base.Data;

    protected override void Modify(Damage damage) => damage.ExtraDamage += Data.damageValue;
}

public class EffectEnhanceCurrentAttackData : AffixEffectWithCDData
{
    public int dmg;
    public FP damageRatio;
    public bool toCritical;
    [Ref(typeof(BuffDatabase))] public int[] attachBuffs;
    [Ref(typeof(EffectDatabase))] public int hitFX;
}

/// <summary>Strengthens the hit that set it off.</summary>
public class EffectEnhanceCurrentAttack : AffixEffectWithCD<EffectEnhanceCurrentAttackData>
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        if (context.currentAttack.damage is not { } damage)
        {
            return;
        }

        damage.value += Data.dmg;
        damage.DamageRatio += Data.damageRatio;
        if (Data.toCritical)
        {
            damage.MakeCritical(Owner.Attr);
        }

        damage.attachBuffs = Union(damage.attachBuffs, Data.attachBuffs);
        damage.ForceHitEffect = Data.hitFX;
    }

    /// <summary>What the hit attaches already and what comes to it, each once.</summary>
    internal static int[] Union(int[] held, int[] added)
    {
        if (added == null)
        {
            return held;
        }

        var all = new List<int>(held ?? []);
        foreach (var id in added)
        {
            if (!all.Contains(id))
            {
                all.Add(id);
            }
        }

        return [.. all];
    }
}

public class EffectEnhanceCurrentDamageData : AffixEffectWithCDData
{
    public int dmg;
    public bool toCritical;
    [Ref(typeof(BuffDatabase))] public int[] attachBuffs;
    [Ref(typeof(EffectDatabase))] public int hitFX;
}

/// <summary>Strengthens the stroke that set it off, before it hits anybody.</summary>
public class EffectEnhanceCurrentDamage : AffixEffectWithCD<EffectEnhanceCurrentDamageData>
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        if (context.prepareDamageData != null)
        {
            Owner.EnhanceStroke(Data.dmg, Data.toCritical, Data.attachBuffs, Data.hitFX);
        }
    }
}

public class EffectExtraDamageByPercentData : AffixEffectWithCDData
{
    /// <summary>Share of the hit points that the target has left.</summary>
    public FP percent;
}

/// <summary>The hit that set it off also takes a share of the hit points that its target has left.</summary>
public class EffectExtraDamageByPercent : AffixEffectWithCD<EffectExtraDamageByPercentData>
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        if (context is { currentAttack.damage: { } damage, target: { } target })
        {
            damage.ExtraDamage += Math.Max(LSMath.Whole(target.Attr.Hp * Data.percent * target.LifeShareFelt), 1);
        }
    }
}

public class EffectForceCriticalNextTimeData : AffixEffectWithCDData;

/// <summary>The player's next attack is critical.</summary>
public class EffectForceCriticalNextTime : AffixEffectWithCD<EffectForceCriticalNextTimeData>
{
    protected override void DoOnceEffect(AffixConditionContext context) => Owner.forceCriticalNextTime = true;
}
