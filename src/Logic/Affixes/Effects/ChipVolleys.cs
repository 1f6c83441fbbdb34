namespace GameLogic;

// Volleys that grow with the chips that the hero holds.

public class EffectDropBoltProjectileHowardData : VolleyEffectData
{
    // Which chips count: their rarity compared with this one
    public CompareType compareType = CompareType.Equal;
    public Rarity rarity;

    public EffectDropProjectilePointType dropPoint = EffectDropProjectilePointType.OwnerBody;
    public FP damageRatio = 1;
}

/// <summary>A volley, stronger by a hundredth for every chip.</summary>
public class EffectDropBoltProjectileHoward : VolleyEffect<EffectDropBoltProjectileHowardData>
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        if (!GetDropProjectilePoint(Data.dropPoint, context, out var start))
        {
            return;
        }

        var damage = NewDamage(context);
        damage.value = LSMath.Whole(damage.value * (FP.One + Owner.CountUpgradeCards(Data.compareType, Data.rarity) / 100f));
        damage.damageRatio = Data.damageRatio;
        Shoot(start, Owner.AimOf(context), damage);
    }
}

/// <summary>A ring of projectiles and the chips that make it grow.</summary>
public abstract class ChipRingEffectData : AffixEffectWithCDData
{
    // Which chips count: their rarity compared with this one
    public CompareType compareType = CompareType.Equal;
    public Rarity rarity;

    /// <summary>What one chip counts; the sum is rounded down.</summary>
    public FP ratio = 1;

    public FireModeCircle2Data fireMode;
    [Ref(typeof(ProjectileDatabase))] public int projectileId;
}

public abstract class ChipRingEffect : AffixEffectWithCD<ChipRingEffectData>
{
    protected FireModeCircle2 Ring { get; private set; }

    protected int ChipCount => LSMath.Whole(Owner.CountUpgradeCards(Data.compareType, Data.rarity) * Data.ratio);

    public override void ReadConfig(AffixEffectData data, Player owner)
    {
        base.ReadConfig(data, owner);
        Ring = (FireModeCircle2)(Data.fireMode ?? new FireModeCircle2Data()).CreateEntity();
    }

    protected List<Projectile> Shoot(in TransmitDamageData damage) =>
        Ring.Shoot(Data.projectileId, Owner.BodyPosition, Owner.BodyPosition + Owner.FaceDir.ToVector(), damage);
}

/// <summary>The same with a record of its own.</summary>
public abstract class ChipRingEffect<TData> : ChipRingEffect, IConfiguredBy<TData> where TData : ChipRingEffectData
{
    public new TData Data => (TData)base.Data;
}

public class EffectDropProjectileAstronautData : ChipRingEffectData
{
    /// <summary>Of each projectile, for each of them.</summary>
    public int projectileDmg = 4;

    public EffectDropProjectileAstronautData()
    {
        compareType = CompareType.GreaterEqual;
        rarity = Rarity.B;
    }
}

/// <summary>A ring that every chip makes larger, and stronger with it.</summary>
public class EffectDropProjectileAstronaut : ChipRingEffect<EffectDropProjectileAstronautData>
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        Ring.BulletNum = ChipCount + 1;
        var damage = Owner.GetTransmitDamage(false, context.isItemAffix);
        damage.value = (Data.projectileDmg + Owner.Attr.talentSkillAdditionDamage) * Ring.BulletNum;
        Shoot(damage);
    }
}

public class EffectDropProjectileBrooksData : ChipRingEffectData
{
    /// <summary>Only at so small a share of the hit points.</summary>
    public FP onHpBelow = 0.25f;
}

/// <summary>A ring for a hero who is nearly down, with one more projectile for every chip.</summary>
public class EffectDropProjectileBrooks : ChipRingEffect<EffectDropProjectileBrooksData>
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        if (Owner.Attr.HpShare > Data.onHpBelow)
        {
            return;
        }

        // The ring divides the damage: each gets the whole of it.
        Ring.BulletNum = ChipCount + 1;
        var damage = Owner.GetTransmitDamage(false, context.isItemAffix);
        damage.value *= Ring.BulletNum;
        Shoot(damage);
    }
}

public class EffectDropProjectileHowardData : ChipRingEffectData
{
    /// <summary>Also what the projectiles do at their end.</summary>
    public bool strengthensEnd;
}

/// <summary>A ring whose every projectile hits harder for every chip.</summary>
public class EffectDropProjectileHoward : ChipRingEffect<EffectDropProjectileHowardData>
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        var more = ChipCount;
        foreach (var projectile in Shoot(Owner.GetTransmitDamage(false, context.isItemAffix)))
        {
            projectile.AddTriggerDamageValue(more);
            if (Data.strengthensEnd)
            {
                projectile.AddTimeOverDamageValue(more);
            }
        }
    }
}
