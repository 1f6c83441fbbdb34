namespace GameLogic;

public abstract class BoltDebuffData : SimpleBuffData
{
    public FP range = 2.56f;

    /// <summary>A strike's share of the owner's damage.</summary>
    public FP inheritDmgRatio = FP.Half;

    /// <summary>What a strike does beside its value.</summary>
    public DamageData damage = new();

    /// <summary>Least seconds between two discharges.</summary>
    public FP interval = FP.One;

    /// <summary>Actors that one discharge strikes.</summary>
    public int maxAttackNum = 10;

    /// <summary>The flash between two actors.</summary>
    [Ref(typeof(DynamicUnitDatabase))] public int lightningChain;

    /// <summary>Shown on the owner after each discharge.</summary>
    [Ref(typeof(EffectDatabase))] public int damageFX;
}

/// <summary>Lightning that jumps from the owner to those around it.</summary>
public abstract class BoltDebuff : SimpleBuff<BoltDebuffData>
{
    /// <summary>The player whose chips strengthen it, if there is one.</summary>
    protected abstract Player Causer { get; }

    protected FP FinalRange => ConfigData.range * (FP.One + (Causer?.Attr.ElectricExtraRangeRatio ?? FP.Zero));

    protected int FinalMaxAttackNum => ConfigData.maxAttackNum + (Causer?.Attr.ElectricExtraAttacktNum ?? 0);

    /// <summary>Players and monsters around an actor, the nearest first; those at the same distance in the room's order.</summary>
    protected List<Actor> SearchTargets(Actor center)
    {
        var found = new List<(Actor actor, FP distance)>();
        foreach (var player in Owner.Scene.players)
        {
            if (!player.IsGhost)
            {
                Consider(player);
            }
        }

        foreach (var monster in Owner.Scene.monsters)
        {
            if (!monster.IsDead)
            {
                Consider(monster);
            }
        }

        return found.ConvertAll(static item => item.actor);

        void Consider(Actor actor)
        {
            var distance = LSVector2.Distance(actor.BodyPosition, center.BodyPosition);
            if (actor == center || actor == Owner || actor.Hidden || distance > FinalRange)
            {
                return;
            }

            var place = found.FindIndex(other => other.distance > distance);
            found.Insert(place < 0 ? found.Count : place, (actor, distance));
        }
    }

    /// <summary>A hit on a monster; the damage is made by <see cref="BoltDebuffData.damage"/>.</summary>
    protected Damage CreateDamage(DungeonUnit source)
    {
        var damage = ConfigData.damage.CreateEntity(source, source);
        damage.value = LSMath.Whole(ConfigData.inheritDmgRatio * Owner.PanelDamageInGame);
        damage.DamageRatio += Causer?.Attr.ElectricExtraDamageRatio ?? FP.Zero;
        return damage;
    }

    protected void Strike(Actor target, Damage damage)
    {
        var info = AttackInfo.Default(SetDamageData);
        info.damage = damage;
        info.direction = (target.BodyPosition - Owner.BodyPosition).normalized;
        info.isDebuff = true;
        info.debuffID = ConfigData.DataId;
        target.ReceiveDamage(info);
    }

    protected void ShowLightningChain(Actor from, Actor target)
    {
        DULightningChain.Flash(ConfigData.lightningChain, Owner, from, target);
        Causer?.OnBoltBuffAttackOther(target, SetDamageData);
    }

    /// <summary>With the chip for it, a strike jumps on once more. The debuff may be over by then.</summary>
    /// <param name="strike">Strikes the next one.</param>
    protected void DoExtraAttack(Actor last, Predicate<Actor> canStrike, Action<Actor> strike)
    {
        if (Causer is not { BoltBuffExtraAttack: true } causer)
        {
            return;
        }

        LogicTimer.Get().Start(causer.BoltBuffExtraAttackInterval.AsFloat(), _ =>
        {
            if (SearchTargets(last).Find(canStrike) is { } next)
            {
                strike(next);
                ShowLightningChain(last, next);
            }
        });
    }

    protected void ShowDamageFX() => Owner.ShowFXOnBody(ConfigData.damageFX, true, Owner.Data.bodyPositionOffset, null, true);
}

/// <summary>The same with a record of its own.</summary>
public abstract class BoltDebuff<TData> : BoltDebuff, IConfiguredBy<TData> where TData : BoltDebuffData
{
    public new TData ConfigData => (TData)base.ConfigData;
}
