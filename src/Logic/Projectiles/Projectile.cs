namespace GameLogic;

[DataFor(typeof(Projectile))]
public partial class ProjectileData : DungeonUnitData, IDatabaseItem
{
    public string name;
    public string displayPath;

    public virtual int DataId { get; set; }

    public virtual void GetPreLoadAssetsOriginPath(PreLoadAssetData preLoad) => preLoad.PreLoadAsset(displayPath);

    public Projectile CreateProjectileByDir(LSVector2 pos, Scene scene, TransmitDamageData sourceDmg, TransmitDamageData parentDmg, int attackGroupMask, LSVector2 direction) =>
        CreateProjectileByDir(pos, scene, sourceDmg, parentDmg, parentDmg, attackGroupMask, direction);

    public Projectile CreateProjectileByDir(LSVector2 pos, Scene scene, TransmitDamageData sourceDmg, TransmitDamageData parentUnSplitDmg, TransmitDamageData parentSplitDmg, int attackGroupMask, LSVector2 direction)
    {
        var projectile = CreateEntity<Projectile>(pos, scene);
        projectile.Init(sourceDmg, parentUnSplitDmg, parentSplitDmg, attackGroupMask, pos + direction);
        return projectile;
    }

    public Projectile CreateProjectileByPoint(LSVector2 pos, Scene scene, TransmitDamageData sourceDmg, TransmitDamageData parentDmg, int attackGroupMask, LSVector2 targetPoint)
    {
        var projectile = CreateEntity<Projectile>(pos, scene);
        projectile.Init(sourceDmg, parentDmg, parentDmg, attackGroupMask, targetPoint);
        return projectile;
    }
}

/// <summary>Flies along its movements and hurts what it touches.</summary>
public partial class Projectile : DungeonUnit
{
    protected int attackMask;

    public new ProjectileData Data => base.Data as ProjectileData;

    public override int AttackGroupMask => attackMask;

    public TransmitDamageData SourceSetDamageData { get; set; }

    public TransmitDamageData ParentUnSplitSetDamageData { get; set; }

    public TransmitDamageData ParentSplitSetDamageData { get; set; }

    public void Init(TransmitDamageData sourceSetDmg, TransmitDamageData parentUnSplitDmg, TransmitDamageData parentSplitDmg, int attackGroupMask, LSVector2 targetPoint)
    {
        Owner = sourceSetDmg.sourceOwner;
        SourceSetDamageData = sourceSetDmg;
        ParentUnSplitSetDamageData = parentUnSplitDmg;
        ParentSplitSetDamageData = parentSplitDmg;
        attackMask = attackGroupMask;
    }

    public static DamageData PreproccessDamageData(DamageData sourceData, FP dmgValueRatio, TransmitDamageData setDamage) => sourceData.Clone();
}

/// <summary>Ground that acts on whoever stands in it.</summary>
public partial class Pool : Projectile;

/// <summary>Burning ground.</summary>
public partial class FirePool : Projectile;
