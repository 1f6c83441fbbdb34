namespace GameLogic;

/// <summary>A patch of ground: it lies where it was shot to, slows its owner's enemies and hurts them every <see cref="ProjectileData.triggerInterval"/>.</summary>
public class PoolData : ProjectileData
{
    /// <summary>Share of its speed that whoever stands in it loses; of several pools only the strongest counts.</summary>
    public FP speedCut;

    /// <summary>Ground that a player in it stands on; 0 for none.</summary>
    [Ref(typeof(GroundMaterialDatabase))] public int replaceGround;

    public int GroupID => 2;
}

/// <summary>Ground that acts on whoever stands in it.</summary>
public class Pool : Projectile, IConfiguredBy<PoolData>
{
    public new PoolData Data => (PoolData)base.Data;

    public override bool CanDisplayRecycle => true;

    public override void Awake()
    {
        base.Awake();
        LieOnGround();
    }

    public override void OnTriggerEnter(LSCollision2D collision)
    {
        base.OnTriggerEnter(collision);
        if (FindEnemyIn(collision) is { } actor)
        {
            actor.EnterPool(this);
        }
    }

    public override void OnTriggerExit(LSCollision2D collision)
    {
        base.OnTriggerExit(collision);
        Actor.FindStanding(collision)?.ExitPool(this);
    }

    /// <summary>Called by the actor who stands in it whenever it is due.</summary>
    public void DoEffectToActor(Actor actor) => HurtStanding(actor);

    /// <summary>To touch it does not hurt.</summary>
    protected override void SendAttack(LSCollider2D col, DamageData dmgData) { }
}

/// <summary>Burning ground: it hurts at once, then more with every tick on the same enemy, and takes its hero's chips for fires.</summary>
public class FirePoolData : ProjectileData
{
    public FP speedCut;

    /// <summary>Added for every hit that the same enemy has taken since it came in.</summary>
    public int increaseDmg;

    /// <summary>Seconds between two buffs on the same enemy; 0 for none.</summary>
    public FP attachBuffDelay = 2;

    [Ref(typeof(BuffDatabase))] public int attachBuff;

    /// <summary>The larger pools that a hero's range levels make of it, level 1 first.</summary>
    [Ref(typeof(ProjectileDatabase))] public int[] upRangeData;

    public int GroupID => 1;

    public override ProjectileData GetFirePoolOrCycloneData(DungeonUnit owner)
    {
        var level = (owner as Player)?.Attr.FirePoolRangeLevel ?? 0;
        return level > 0 && upRangeData is { Length: > 0 }
            ? ProjectileDatabase.Instance.Get(upRangeData[Math.Min(level, upRangeData.Length) - 1]) ?? this
            : this;
    }
}

public class FirePool : Projectile, IConfiguredBy<FirePoolData>
{
    /// <summary>Hits that each enemy inside has taken since it came in.</summary>
    private readonly Dictionary<Actor, int> targetAccumulate = [];

    private int originDamage;

    public new FirePoolData Data => (FirePoolData)base.Data;

    public override bool CanDisplayRecycle => true;

    /// <summary>Share of its speed that whoever stands in it loses, with what the chips of its own hero add.</summary>
    public FP SpeedCut => Data.speedCut + (Hero?.FirePoolExtraSpeedCut ?? FP.Zero);

    private PlayerAttribute Hero => (Owner as Player)?.Attr;

    public override void Awake()
    {
        base.Awake();
        LieOnGround();
    }

    public override void Start()
    {
        base.Start();
        originDamage = triggerDamageData.value;
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        targetAccumulate.Clear();
    }

    public override void OnTriggerEnter(LSCollision2D collision)
    {
        base.OnTriggerEnter(collision);
        if (FindEnemyIn(collision) is { } actor)
        {
            targetAccumulate[actor] = 0;
            actor.EnterFirePool(this);
        }
    }

    public override void OnTriggerExit(LSCollision2D collision)
    {
        base.OnTriggerExit(collision);
        if (Actor.FindStanding(collision) is { } actor && targetAccumulate.Remove(actor))
        {
            actor.ExitFirePool(this);
        }
    }

    /// <summary>Called by the actor who stands in it whenever it is due.</summary>
    public void DoEffectToActor(Actor actor)
    {
        var hits = targetAccumulate.GetValueOrDefault(actor);
        var damage = originDamage + (Hero?.FirePoolExtraDamage ?? 0) + hits * (Data.increaseDmg + (Hero?.FirePoolExtraIncreaseDmg ?? 0));
        if (damage >= 1)
        {
            triggerDamageData.value = damage;
            targetAccumulate[actor] = hits + 1;
            HurtStanding(actor);
        }
    }

    public void DoBuffToActor(Actor actor)
    {
        var source = SourceSetDamageData;
        actor.AttachBuff(Data.attachBuff, (source.sourceOwner as Player)?.Attr.ToBuffEnhance() ?? default, source);
    }

    protected override FP LifeTime => Data.lifeTime + (Hero?.FirePoolExtraTime ?? FP.Zero);

    protected override void SendAttack(LSCollider2D col, DamageData dmgData) { }
}

public partial class Projectile
{
    /// <summary>Ground is met by feet, not by blows.</summary>
    protected void LieOnGround()
    {
        if (Collider != null)
        {
            var on = EnableTriggerCollider;
            EnableTriggerCollider = false;
            Collider.layer = GameManager.TriggerLayer;
            EnableTriggerCollider = on;
        }
    }

    /// <summary>The enemy whose feet have touched the ground; its other colliders do not count.</summary>
    protected Actor FindEnemyIn(LSCollision2D collision) =>
        Actor.FindStanding(collision) is { } actor && Attacker.IsEnemy(actor, triggerDamageData.friendDmgType, Owner, AttackGroupMask) ? actor : null;

    /// <summary>A tick: it hurts without a flinch.</summary>
    protected void HurtStanding(Actor actor)
    {
        if (!triggerDamageData.IsEmpty)
        {
            var info = AttackInfo.Default(SourceSetDamageData);
            info.damage = triggerDamageData.CreateEntity(Owner, this);
            info.entityAttack = false;
            actor.ReceiveDamage(info);
        }
    }
}
