namespace GameLogic;

[DataFor(typeof(EffectDropProjectile))]
public partial class EffectDropProjectileData : AffixEffectWithCDData
{
    [Ref(typeof(ProjectileDatabase))] public int projectileId;

    /// <summary>None: one shot that strays as usual.</summary>
    public FireModeData fireMode;

    public EffectDropProjectilePointType dropPoint = EffectDropProjectilePointType.OwnerBody;

    /// <summary>What the shots count as.</summary>
    public DamageFromType weaponType;

    public override void GetPreLoadAssetsOriginPath(PreLoadAssetData preLoad)
    {
        base.GetPreLoadAssetsOriginPath(preLoad);
        preLoad.PreLoadProjectile(projectileId);
        fireMode?.GetPreLoadAssetsOriginPath(preLoad);
    }
}

/// <summary>Fires a volley from the owner, the enemy or the bomb of the trigger, along the trigger's aim or the owner's face.</summary>
public partial class EffectDropProjectile : AffixEffectWithCD
{
    private FireMode fireMode;

    public new EffectDropProjectileData Data => (EffectDropProjectileData)base.Data;

    public override void ReadConfig(AffixEffectData data, Player owner)
    {
        base.ReadConfig(data, owner);
        fireMode = (Data.fireMode ?? new FireModeNormalData()).CreateEntity();
    }

    protected override void DoOnceEffect(AffixConditionContext context)
    {
        if (!GetDropProjectilePoint(Data.dropPoint, context, out var start))
        {
            return;
        }

        var damage = Owner.GetTransmitDamage(false, context.isItemAffix);
        damage.fromType = Data.weaponType;
        var direction = context.aimDirection == LSVector2.zero ? Owner.FaceDir.ToVector() : context.aimDirection;
        fireMode.Shoot(Data.projectileId, start, start + direction, damage, damage);
    }
}
