namespace GameLogic;

// Damage that goes elsewhere, or that coins take away.

public class EffectShareDamageData : AffixEffectData
{
    /// <summary>Most enemies that are tied together.</summary>
    public int actorCount;

    [Ref(typeof(DynamicUnitDatabase))] public int lineDisplay;

    /// <summary>What a hit takes from all of them together, as a multiple of what it would take from one.</summary>
    public FP whole = 1;
}

/// <summary>Ties enemies together: a hit on one is shared out, and then reaches all the others too.</summary>
public class EffectShareDamage : AffixEffect<EffectShareDamageData>
{
    private static readonly float passOnDelay = 0.1f;

    private readonly List<(Actor actor, DynamicUnit line)> linked = [];

    public override void DoEffect(AffixConditionContext context)
    {
        if (context is not { target: { } target, dynamicUnit: { } unit } || linked.Count >= Data.actorCount || target.IsTied
            || DynamicUnitDatabase.Instance.Get(Data.lineDisplay) is not { } data)
        {
            return;
        }

        var line = data.CreateDynamicUnit(unit.BodyPosition, unit.Scene, Owner.AttackGroupMask, Owner.GetTransmitDamage(false, context.isItemAffix));
        (line as DUBuffLine)?.SetUnit(unit, target);
        linked.Add((target, line));
        target.IsTied = true;
        target.onReceiveDamageBeforeCalculate += OnReceiveDamageBeforeCalculate;
        target.getFinalDamageValueAfterCalculate += GetFinalDamageValueAfterCalculate;
    }

    public override void UndoEffect(AffixConditionContext context)
    {
        var place = linked.FindIndex(link => link.actor == context.target);
        if (place < 0)
        {
            return;
        }

        context.target.onReceiveDamageBeforeCalculate -= OnReceiveDamageBeforeCalculate;
        context.target.getFinalDamageValueAfterCalculate -= GetFinalDamageValueAfterCalculate;
        DungeonUnitManager.Destroy(linked[place].line);
        linked.RemoveAt(place);
        context.target.IsTied = false;
    }

    private void OnReceiveDamageBeforeCalculate(AttackInfo info)
    {
        if (!info.notShareDamage && linked.Count > 1)
        {
            info.damage.ShareBorne = Data.whole / linked.Count;
        }
    }

    private void GetFinalDamageValueAfterCalculate(int value, Actor hit, AttackInfo info)
    {
        foreach (var (other, _) in info.notShareDamage ? [] : linked)
        {
            if (other != hit)
            {
                LogicTimer.Get().Start(passOnDelay, _ => PassOn(other, Math.Max(value, 1), info.entityAttack));
            }
        }
    }

    /// <param name="isBlow">What burns one burns all, but it strikes nobody: else cards that answer to blows would set the next fire.</param>
    private void PassOn(Actor other, int value, bool isBlow)
    {
        if (other.IsAlive)
        {
            var shared = AttackInfo.Default(Owner.GetTransmitDamage(false, false));
            shared.damage = new Damage(Owner, Owner) { value = value };
            shared.notShareDamage = true;
            shared.entityAttack = isBlow;
            other.ReceiveDamage(shared);
        }
    }
}

public class EffectReboundAttackData : AffixEffectWithCDData
{
    // Shares of the damage that was blocked
    public FP reboundMeleeAttackRatio = 1;
    public FP reboundProjectileAttackRatio = 1;
}

/// <summary>What the player's shield has caught goes back to where it came from.</summary>
public class EffectReboundAttack : AffixEffectWithCD<EffectReboundAttackData>
{
    private int blockCount;

    protected override void DoOnceEffect(AffixConditionContext context)
    {
        var blocked = Owner.LastShieldBlockAttackInfo;
        if (blocked.damage is not { Source: { } source, SourceActorType: not ActorType.Unknow } damage)
        {
            return;
        }

        if (blocked.isProjectile)
        {
            SendBack(damage);
        }
        else if (source is Actor attacker && attacker.HurtGroup != Owner.HurtGroup)
        {
            blocked.damage = new Damage(Owner, Owner) { value = LSMath.Whole(damage.value * Data.reboundMeleeAttackRatio) };
            blocked.direction = -blocked.direction;
            blocked.attacker = Owner.MeleeAttacker;
            attacker.ReceiveDamage(blocked);
        }

        blockCount++;
    }

    private void SendBack(Damage damage)
    {
        if (damage.Current is Projectile { MarkDestroy: false } caught)
        {
            var back = Owner.GetTransmitDamage(false, false);
            back.value = LSMath.Whole(damage.value * Data.reboundProjectileAttackRatio);
            WeaponReboundHelper.SendBack(caught, Owner.FaceDir.ToVector(), blockCount, back, false);
        }
        else
        {
            // Drawn for what does not come back as well.
            WeaponReboundHelper.DrawAngle();
        }
    }
}

public class EffectPrismAttackFromDynamicUnitData : AffixEffectData
{
    /// <summary>The flash from one to the next.</summary>
    [Ref(typeof(DynamicUnitDatabase))] public int dynamicUnit;

    /// <summary>Seconds from the first strike to the others.</summary>
    public FP prismAttackDelay;

    /// <summary>Most of the others.</summary>
    public FP prismMaxCount;

    /// <summary>Damage of the first strike, as a share of the player's own; the others deal half of it.</summary>
    public FP inheritDmgRatio = 0.5f;
}

/// <summary>A strike from a unit of the player to the nearest enemy, and from there to those around.</summary>
public class EffectPrismAttackFromDynamicUnit : AffixEffect<EffectPrismAttackFromDynamicUnitData>
{
    public override void DoEffect(AffixConditionContext context)
    {
        if (context.dynamicUnit is { } unit
            && Attacker.FindNearestEnemy(context.scene ?? unit.Scene, unit.Position, Owner.AttackGroupMask, FP.MaxValue) is { } first)
        {
            DULightningChain.Flash(Data.dynamicUnit, Owner, unit, first);
            AttackTarget(first, Data.inheritDmgRatio);
            LogicTimer.Get().Start(Data.prismAttackDelay.AsFloat(), _ => StrikeOthers(first));
        }
    }

    private void StrikeOthers(Actor first)
    {
        var others = Owner.Scene.monsters.FindAll(monster => monster != first && monster.IsAlive);

        // Ties go by the order of the room, on every machine.
        var order = new Dictionary<Monster, int>();
        others.ForEach(monster => order.Add(monster, order.Count));
        others.Sort((a, b) =>
        {
            var nearer = LSVector2.Distance(a.Position, first.Position).CompareTo(LSVector2.Distance(b.Position, first.Position));
            return nearer != 0 ? nearer : order[a].CompareTo(order[b]);
        });
        for (var i = 0; i < others.Count && i < Data.prismMaxCount; i++)
        {
            DULightningChain.Flash(Data.dynamicUnit, Owner, first, others[i]);
            AttackTarget(others[i], Data.inheritDmgRatio * FP.Half);
        }
    }

    private void AttackTarget(Actor target, FP ratio) => Owner.Strike(target, LSMath.Whole(Owner.PanelDamageInGame * ratio), false);
}

public class EffectCutDownDamageByCoinData : AffixEffectWithCDData
{
    /// <summary>Share of the damage that goes.</summary>
    public FP cutDownRatio = 0.5f;

    public int costCoin = 5;
}

/// <summary>Coins pay for a part of the blow that set it off.</summary>
public class EffectCutDownDamageByCoin : AffixEffectWithCD<EffectCutDownDamageByCoinData>
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        if (context.currentAttack.damage is { } damage && Owner.Attr.Coins >= Data.costCoin)
        {
            Owner.Attr.ReduceCoin(Data.costCoin, false, true);
            var left = LSMath.Clamp01(FP.One - Data.cutDownRatio);
            damage.value = LSMath.Whole(damage.value * left);
            damage.hpRatio *= left;
        }
    }
}
