namespace GameLogic;

/// <summary>Which of the records it was fired with sets a projectile's damage.</summary>
public enum DamageInheritType
{
    /// <summary>Its own config.</summary>
    None = 0,

    /// <summary>The whole damage of the attack that fired it.</summary>
    ParentUnSplit = 1,

    /// <summary>Its share of that damage.</summary>
    ParentSplit = 2,

    /// <summary>The damage of the first shooter.</summary>
    Source = 3,
}

/// <summary>One kind of projectile. Shared by all of its kind: none writes into it.</summary>
public class ProjectileData : DungeonUnitData, IDatabaseItem
{
    /// <summary>Where a hit pushes its target.</summary>
    public enum TriggerForceType
    {
        ByMoveDir = 0,
        ByCenter = 1,
    }

    public string name;
    [DisplayTemplate] public string displayPath;
    public ProjectileCollisionType collisionType = ProjectileCollisionType.Normal;

    /// <summary>Hits after which it ends; below 1 it passes through everything.</summary>
    public int maxTriggerNum = 1;

    /// <summary>Seconds until it ends by itself; 0 for never.</summary>
    public FP lifeTime = 3;

    /// <summary>The longest life that a movement or rebound can give it; 0 for no limit.</summary>
    public FP maxLifeTime;

    /// <summary>A player's shield takes it even from a friend, to throw it back.</summary>
    public bool canBeReboundIfPlayerCreate;

    /// <summary>A player's melee swing strikes it down.</summary>
    public bool canBlockByPlayerMeleeAttack = true;

    public DamageInheritType inheritType = DamageInheritType.ParentSplit;
    public FP triggerDmgRatio = FP.One;
    public FP timerOverDmgRatio = FP.One;
    public FP destroyDmgRatio = FP.One;
    public ProjectileMovementData[] moveTypes;

    /// <summary>Without one it touches nothing.</summary>
    public Collider2DData triggerColliderData;

    public TriggerForceType triggerForceType;
    public bool triggerIsEntityAttack = true;

    /// <summary>It fills the target's shield.</summary>
    public bool triggerIsRecoverShield;

    public DamageData triggerDamageData;

    /// <summary>Seconds before it can touch anything.</summary>
    public FP triggerDelay;

    /// <summary>Seconds before it hurts the same target again; 0 for once while they touch.</summary>
    public FP triggerInterval;

    /// <summary>It catches up with whom it pushes: the interval holds for him too.</summary>
    public bool pushesAlong;

    public ShowFXData hitFXData;
    public ExplodeEffectData timeOverEffectData;

    /// <summary>Left behind at the last hit, at a wall and on leaving the room.</summary>
    public ExplodeEffectData destroyEffectData;

    [Ref(typeof(ProjectileDatabase))] public int destroyProjectile;
    public FireModeData destroyFireMode;
    public FP destroyDynamicUnitDelay;
    [Ref(typeof(DynamicUnitDatabase))] public int destroyDynamicUnit;

    public virtual int DataId { get; set; }

    /// <summary>The kind that really flies when this owner fires this one.</summary>
    public virtual ProjectileData GetFirePoolOrCycloneData(DungeonUnit owner) => this;

    public Projectile CreateProjectileByDir(LSVector2 pos, Scene scene, TransmitDamageData sourceDmg, TransmitDamageData parentDmg, int attackGroupMask, LSVector2 direction) =>
        Create(pos, scene, sourceDmg, parentDmg, parentDmg, attackGroupMask, pos + direction);

    public Projectile CreateProjectileByDir(LSVector2 pos, Scene scene, TransmitDamageData sourceDmg, TransmitDamageData parentUnSplitDmg, TransmitDamageData parentSplitDmg, int attackGroupMask, LSVector2 direction) =>
        Create(pos, scene, sourceDmg, parentUnSplitDmg, parentSplitDmg, attackGroupMask, pos + direction);

    /// <summary>For projectiles that fly to a point and end there.</summary>
    public Projectile CreateProjectileByPoint(LSVector2 pos, Scene scene, TransmitDamageData sourceDmg, TransmitDamageData parentDmg, int attackGroupMask, LSVector2 targetPoint) =>
        Create(pos, scene, sourceDmg, parentDmg, parentDmg, attackGroupMask, targetPoint);

    private Projectile Create(LSVector2 pos, Scene scene, in TransmitDamageData sourceDmg, in TransmitDamageData unSplit, in TransmitDamageData split, int attackGroupMask, LSVector2 targetPoint)
    {
        var data = GetFirePoolOrCycloneData(sourceDmg.sourceOwner);
        var projectile = ProjectilePool.Take(data, pos, scene) ?? data.CreateEntity<Projectile>(pos, scene);
        projectile.Init(sourceDmg, unSplit, split, attackGroupMask, targetPoint);
        return projectile;
    }
}
