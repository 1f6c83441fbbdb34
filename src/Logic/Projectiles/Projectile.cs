namespace GameLogic;

[DataFor(typeof(Projectile))]
public partial class ProjectileData : DungeonUnitData, IDatabaseItem
{
    public string name;
    public string displayPath;

    /// <summary>0 or less: it stays until something ends it.</summary>
    public FP lifeTime;

    /// <summary>A player's melee swing strikes it down.</summary>
    public bool canBlockByPlayerMeleeAttack = true;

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

    public LSCollider2D Collider { get; protected set; }

    /// <summary>It circles its owner.</summary>
    public bool IsCircling => false;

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

    public virtual void DoDestory() => DungeonUnitManager.Destroy(this);

    public static DamageData PreproccessDamageData(DamageData sourceData, FP dmgValueRatio, TransmitDamageData setDamage) => sourceData.Clone();
}

/// <summary>Ground that acts on whoever stands in it.</summary>
public partial class Pool : Projectile
{
    public int GroupID => 2;

    public FP SpeedCut { get; protected set; }

    public FP TriggerInterval { get; protected set; }

    /// <summary>Ground material that it puts under whoever stands in it; 0 for none.</summary>
    public int ReplaceGround { get; protected set; }

    public virtual void DoEffectToActor(Actor actor) { }
}

/// <summary>Burning ground.</summary>
public partial class FirePool : Projectile
{
    public int GroupID => 1;

    public FP SpeedCut { get; protected set; }

    public FP TriggerInterval { get; protected set; }

    public FP AttachBuffDelay { get; protected set; }

    public virtual void DoEffectToActor(Actor actor) { }

    public virtual void DoBuffToActor(Actor actor) { }
}
