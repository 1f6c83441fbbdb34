namespace GameLogic;

public class DUProjectileShieldData : DynamicUnitData
{
    /// <summary>Seconds that it lasts; 0 for no end.</summary>
    public FP duration;

    public FP range = FP.One;

    /// <summary>The bubble that is seen: a shot without a collider that lives as long as the shield.</summary>
    [Ref(typeof(ProjectileDatabase))] public int followProjectile;

    /// <summary>Shots that get in.</summary>
    [Ref(typeof(ProjectileDatabase))] public int[] ignoreProjectiles;

    /// <summary>What shots burst into stays out too.</summary>
    public bool blockBlasts;
}

/// <summary>A bubble that goes along with its owner and lets no shot in from any side.</summary>
public class DUProjectileShield : DynamicUnit<DUProjectileShieldData>
{
    private readonly List<Projectile> projectile = [];
    private LSVector2 offset;
    private Shield shield;
    private FP destroyTime = -1;

    public override bool DisplayInAllRoom => true;

    /// <summary>Until it has an owner it is its own.</summary>
    public override Scene Scene => Owner == this ? base.Scene : Owner.Scene;

    public override void Init(TransmitDamageData setDmg, int attackGroupMask)
    {
        base.Init(setDmg, attackGroupMask);
        offset = Owner.BodyPosition - Position;
        if (Owner is Actor actor)
        {
            shield = Shield.CreateShield(actor, LSVector2.zero, Data.range);
            shield.onlyBlockFaceDir = false;
            shield.onlyBlockProjectile = true;
            shield.blockBlasts = Data.blockBlasts;
            shield.IgnoreProjectiles = Data.ignoreProjectiles;
        }

        projectile.AddRange(new FireModeNormalData().CreateEntity().Shoot(Data.followProjectile, Position, Position, SetDamageData));
        if (Data.duration > FP.Zero)
        {
            destroyTime = LogicTimer.Now + Data.duration;
        }
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        Position = Owner.BodyPosition - offset;
        shield?.SetEnable(true, Owner.BodyPosition, Owner.FaceDir, FP.One);
        foreach (var bubble in projectile)
        {
            if (!bubble.MarkDestroy)
            {
                bubble.Position = Position;
            }
        }

        if ((destroyTime > FP.Zero && LogicTimer.Now >= destroyTime) || Owner is { MarkDestroy: true } or Actor { IsAlive: false })
        {
            DungeonUnitManager.Destroy(this);
        }
    }

    public override void OnDestroy()
    {
        shield?.DoDestroy();
        shield = null;

        // A bubble without its shield would promise what it does not keep.
        projectile.ForEach(DungeonUnitManager.Destroy);
        base.OnDestroy();
    }
}

public class DUStormShieldData : DUProjectileShieldData
{
    /// <summary>Share of its speed that an enemy inside loses.</summary>
    public FP speedCut;
}

/// <summary>The same, and whoever comes in wades.</summary>
public class DUStormShield : DUProjectileShield, IConfiguredBy<DUStormShieldData>
{
    private readonly List<Actor> slowed = [];

    public new DUStormShieldData Data => (DUStormShieldData)base.Data;

    public override void Init(TransmitDamageData setDmg, int attackGroupMask)
    {
        base.Init(setDmg, attackGroupMask);
        AddArea(new CircleCollider2DData { radius = Data.range }, GameManager.TriggerLayer, true, true);
        Transform.Initialize();
    }

    public override void OnTriggerEnter(LSCollision2D collision)
    {
        base.OnTriggerEnter(collision);
        if (Actor.FindStanding(collision) is { } actor && Attacker.IsEnemy(actor, FriendDamageType.Enemy, Owner, AttackGroupMask))
        {
            slowed.Add(actor);
            actor.Attr.OtherSpeedCut += Data.speedCut;
        }
    }

    public override void OnTriggerExit(LSCollision2D collision)
    {
        base.OnTriggerExit(collision);
        if (Actor.FindStanding(collision) is { } actor && slowed.Remove(actor))
        {
            actor.Attr.OtherSpeedCut -= Data.speedCut;
        }
    }
}
