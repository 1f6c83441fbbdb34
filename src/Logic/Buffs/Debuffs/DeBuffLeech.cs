namespace GameLogic;

public class DeBuffLeechData : SimpleBuffData
{
    public int dmgValue = 10;
    public DamageElementType elementType;
    public FP interval = 0.5f;

    /// <summary>What an item has attached bites as much harder as the item hits.</summary>
    public bool hitsLikeItem;

    /// <summary>How far it can jump.</summary>
    public FP range = FP.One;

    /// <summary>Flies to the next host; its hit attaches the leech again.</summary>
    [Ref(typeof(ProjectileDatabase))] public int leechProjectile;
}

/// <summary>Bites at once and then at every tick; when its host dies it jumps to a monster nearby.</summary>
public class DeBuffLeech : TickingDebuff<DeBuffLeechData>
{
    public override void OnStart()
    {
        base.OnStart();
        Owner.onEnterDeadState += OnOwnerDead;
        StartTicks(ConfigData.interval, ConfigData.interval);
        OnTime();
    }

    public override void OnRefreshPrevious()
    {
        base.OnRefreshPrevious();
        StartTicks(ConfigData.interval, ConfigData.interval);
    }

    public override void OnRemove()
    {
        Owner.onEnterDeadState -= OnOwnerDead;
        base.OnRemove();
    }

    protected override void OnTime() => HurtOwner(ConfigData.dmgValue, FP.Zero, ConfigData.elementType, false, isDebuff: false);

    protected override FP DamageRatio => ConfigData.hitsLikeItem && SetDamageData.fromItem ? SetDamageData.damageRatio : FP.One;

    private void OnOwnerDead(Actor owner)
    {
        var hosts = owner.Scene.monsters.FindAll(monster =>
            monster != owner && !monster.MarkDestroy && LSVector2.Distance(monster.Position, owner.Position) <= ConfigData.range);
        var source = SetDamageData.sourceOwner;
        if (hosts.GetRandom() is { } next && ProjectileDatabase.Instance.Get(ConfigData.leechProjectile) is { } leech)
        {
            var mask = source?.AttackGroupMask ?? GroupIdentity.Normal;
            leech.CreateProjectileByDir(owner.BodyPosition, owner.Scene, SetDamageData, SetDamageData, mask, next.BodyPosition - owner.BodyPosition);
        }
    }
}
