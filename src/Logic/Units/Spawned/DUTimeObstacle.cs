namespace GameLogic;

public class DUTimeObstacleData : DynamicUnitData
{
    public Collider2DData hurtCollider;
    public Collider2DData platformCollider;

    /// <summary>Seconds from breaking to the unit that follows.</summary>
    public FP createDynamicUnitAhead;

    [Ref(typeof(EffectDatabase))] public int destroyEffet;
    [Ref(typeof(DynamicUnitDatabase))] public int destroyDynamicUnit;
    [Ref(typeof(ProjectileDatabase))] public int destroyProjectile;
    public FireModeData destroyFireMode;
}

/// <summary>A monster's obstacle that only special attacks break; it then bursts into shots.</summary>
public class DUTimeObstacle : DynamicUnit<DUTimeObstacleData>, IDestructible
{
    private bool needToFire;

    public LSCollider2D HurtBox { get; set; }

    public LSCollider2D PlatformBox { get; set; }

    public int HurtGroup => GroupIdentity.None;

    public override void Init(TransmitDamageData setDmg, int attackGroupMask)
    {
        base.Init(setDmg, attackGroupMask);
        HurtBox = AddArea(Data.hurtCollider, PhysicsLayers.NameToLayer("HurtBox"), true, false);
        PlatformBox = AddArea(Data.platformCollider, GameManager.MoveBoxLayer, false, true);
        Transform.Initialize();
    }

    /// <summary>Nobody else can break it, so it does not outlive its owner: it may stand in the only way on.</summary>
    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (Owner.MarkDestroy && !MarkDestroy)
        {
            DungeonUnitManager.Destroy(this);
        }
    }

    public AttackResult ReceiveDamage(AttackInfo info)
    {
        if (info.damage.friendDmgType == FriendDamageType.SpecialEnemy && !MarkDestroy)
        {
            needToFire = true;
            DungeonUnitManager.Destroy(this);
            var (place, owner) = (Position, Owner as Monster);
            LogicTimer.Get().Start(Data.createDynamicUnitAhead.AsFloat(), _ =>
            {
                if (owner is { MarkDestroy: false })
                {
                    DynamicUnitDatabase.Instance.Get(Data.destroyDynamicUnit)?.CreateDynamicUnit(place, owner.Scene, owner.AttackGroupMask, owner.GetTransmitDamage(false, false));
                }
            });
        }

        // It comes up where somebody stands, and would swallow all that he shoots while he stays there.
        var leaves = info.fromProjectile?.Owner is Actor shooter && HurtBox.GetBound().Contains(shooter.BodyPosition);
        return new AttackResult { soft = leaves, beBlock = info.isProjectile && !leaves };
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        GameManager.ShowFX(Position, Scene, Data.destroyEffet, LSVector2.zero, 0);
        if (needToFire)
        {
            (Data.destroyFireMode ?? new FireModeNormalData()).CreateEntity()
                .Shoot(Data.destroyProjectile, BodyPosition, BodyPosition, SetDamageData, TransmitDamageData.Default(Owner, 0));
        }
    }
}
