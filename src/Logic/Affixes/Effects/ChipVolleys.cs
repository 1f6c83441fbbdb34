namespace GameLogic;

// Volleys that grow with the chips that the hero holds.

[DataFor(typeof(EffectDropBoltProjectileHoward))]
public partial class EffectDropBoltProjectileHowardData : VolleyEffectData
{
    // Which chips count: their rarity compared with this one
    public CompareType compareType = CompareType.Equal;
    public Rarity rarity;

    public EffectDropProjectilePointType dropPoint = EffectDropProjectilePointType.OwnerBody;
    public FP damageRatio = 1;
}

/// <summary>A volley, stronger by a hundredth for every chip.</summary>
public partial class EffectDropBoltProjectileHoward : VolleyEffect
{
    public new EffectDropBoltProjectileHowardData Data => (EffectDropBoltProjectileHowardData)base.Data;

    protected override void DoOnceEffect(AffixConditionContext context)
    {
        if (!GetDropProjectilePoint(Data.dropPoint, context, out var start))
        {
            return;
        }

        var damage = NewDamage(context);
        damage.value = (damage.value * (FP.One + Owner.CountUpgradeCards(Data.compareType, Data.rarity) / 100f)).AsInt();
        damage.damageRatio = Data.damageRatio;
        Shoot(start, Owner.AimOf(context), damage);
    }
}

/// <summary>A ring of projectiles and the chips that make it grow.</summary>
public abstract partial class ChipRingEffectData : AffixEffectWithCDData
{
    // Which chips count: their rarity compared with this one
    public CompareType compareType = CompareType.Equal;
    public Rarity rarity;

    /// <summary>What one chip counts; the sum is rounded down.</summary>
    public FP ratio = 1;

    public FireModeCircle2Data fireMode;
    [Ref(typeof(ProjectileDatabase))] public int projectileId;

    public override void GetPreLoadAssetsOriginPath(PreLoadAssetData preLoad)
    {
        base.GetPreLoadAssetsOriginPath(preLoad);
        fireMode?.GetPreLoadAssetsOriginPath(preLoad);
        preLoad.PreLoadProjectile(projectileId);
    }
}

public abstract partial class ChipRingEffect : AffixEffectWithCD
{
    public new ChipRingEffectData Data => (ChipRingEffectData)base.Data;

    protected FireModeCircle2 Ring { get; private set; }

    protected int ChipCount => (Owner.CountUpgradeCards(Data.compareType, Data.rarity) * Data.ratio).AsInt();

    public override void ReadConfig(AffixEffectData data, Player owner)
    {
        base.ReadConfig(data, owner);
        Ring = (FireModeCircle2)(Data.fireMode ?? new FireModeCircle2Data()).CreateEntity();
    }

    protected List<Projectile> Shoot(in TransmitDamageData damage) =>
        Ring.Shoot(Data.projectileId, Owner.BodyPosition, Owner.BodyPosition + Owner.FaceDir.ToVector(), damage, damage);
}

[DataFor(typeof(EffectDropProjectileAstronaut))]
public partial class EffectDropProjectileAstronautData : ChipRingEffectData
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
public partial class EffectDropProjectileAstronaut : ChipRingEffect
{
    public new EffectDropProjectileAstronautData Data => (EffectDropProjectileAstronautData)base.Data;

    protected override void DoOnceEffect(AffixConditionContext context)
    {
        Ring.BulletNum = ChipCount + 1;
        var damage = Owner.GetTransmitDamage(false, context.isItemAffix);
        damage.value = (Data.projectileDmg + Owner.Attr.talentSkillAdditionDamage) * Ring.BulletNum;
        Shoot(damage);
    }
}

[DataFor(typeof(EffectDropProjectileBrooks))]
public partial class EffectDropProjectileBrooksData : ChipRingEffectData
{
    /// <summary>Only at so small a share of the hit points.</summary>
    public FP onHpBelow = 0.25f;
}

/// <summary>A ring for a hero who is nearly down, with one more projectile for every chip.</summary>
public partial class EffectDropProjectileBrooks : ChipRingEffect
{
    public new EffectDropProjectileBrooksData Data => (EffectDropProjectileBrooksData)base.Data;

    protected override void DoOnceEffect(AffixConditionContext context)
    {
        if ((FP)Owner.Attr.Hp / Owner.Attr.ClampMaxHp > Data.onHpBelow)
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

[DataFor(typeof(EffectDropProjectileHoward))]
public partial class EffectDropProjectileHowardData : ChipRingEffectData;

/// <summary>A ring whose every projectile hits harder for every chip.</summary>
public partial class EffectDropProjectileHoward : ChipRingEffect
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        var more = ChipCount;
        foreach (var projectile in Shoot(Owner.GetTransmitDamage(false, context.isItemAffix)))
        {
            projectile.AddTriggerDamageValue(more);
        }
    }
}
