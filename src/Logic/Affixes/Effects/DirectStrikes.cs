/*
 * Deals damage in the player's name by three routes: hits that go straight to an actor,
 * projectiles and turning beams. Strike builds the hit and hands it to the target's ReceiveDamage,
 * and the room-wide effect calls it for each monster. The copying effect instead hooks itself to a
 * player in DoEffect and fires whenever that player attacks, so UndoEffect has to get the same
 * target to unhook it. The vitality shot and the beams do their work within one call and keep no
 * fields here.
 */
namespace GameLogic;

internal static class DirectStrike
{
    /// <summary>A hit that nothing carries.</summary>
    public static void Strike(this Player owner, Actor target, int value, bool fromItem, bool entityAttack = true)
    {
        var info = AttackInfo.Default(owner.GetTransmitDamage(false, fromItem));
        // Replaces the damage that Default was given, so the hit carries exactly this value.
        info.damage = new Damage(owner, owner) { value = value };
        info.direction = (target.BodyPosition - owner.BodyPosition).normalized;
        info.entityAttack = entityAttack;
        target.ReceiveDamage(info);
    }
}

public class EffectAttackMonsterData : AffixEffectWithCDData
{
    // Shares of the target's own hit points
    public FP dmg2MonsterByRatio = FP.Half;
    public FP dmg2BossByRatio = FP.Half;
    public FP dmg2EliteByRatio;
    public FP dmg2RaidByRatio;
}

/// <summary>Every monster of the room loses a share of its hit points.</summary>
public class EffectAttackMonster : AffixEffectWithCD<EffectAttackMonsterData>
{
    /// <summary>
    /// The share is taken of the maximum, not of what is left: at a ratio of 0.5 a monster with a
    /// maximum of 250 takes 125, however hurt it is. A type without a ratio is still struck, with a
    /// value of 0.
    /// </summary>
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        // Who dies leaves the list.
        foreach (var monster in (Monster[])[.. Owner.Scene.monsters])
        {
            var share = monster.Data.actorType switch
            {
                ActorType.Monster => Data.dmg2MonsterByRatio,
                ActorType.Boss => Data.dmg2BossByRatio,
                ActorType.Elite => Data.dmg2EliteByRatio,
                ActorType.Raid => Data.dmg2RaidByRatio,
                _ => FP.Zero,
            };
            Owner.Strike(monster, LSMath.Whole(monster.Attr.ClampMaxHp * share), context.isItemAffix, false);
        }
    }
}

public class EffectCopyPlayerWeaponProjectileData : AffixEffectData
{
    public FP damageRatio;

    /// <summary>What flies for every blow of an arm that sends nothing; 0 for nothing.</summary>
    [Ref(typeof(ProjectileDatabase))] public int blowProjectile;
}

/// <summary>Repeats the normal attacks of a player from one place, as long as it is on.</summary>
public class EffectCopyPlayerWeaponProjectile : AffixEffect<EffectCopyPlayerWeaponProjectileData>
{
    /// <summary>
    /// The handler is a lambda that captures its player, so the very same delegate must be kept to
    /// unsubscribe it.
    /// </summary>
    private readonly Dictionary<Player, Action<DamageData>> blows = [];
    private readonly FireMode blowMode = new FireModeNormalData().CreateEntity();
    /// <summary>
    /// One point for all players that are hooked: the latest DoEffect sets it.
    /// </summary>
    private LSVector2 startPoint;

    public override void DoEffect(AffixConditionContext context)
    {
        if (context.target is Player shooter)
        {
            startPoint = context.startPoint;
            shooter.onShootAttack += OnPlayerShootAttack;
            if (Data.blowProjectile > 0 && blows.TryAdd(shooter, blow => OnPlayerBlow(shooter, blow)))
            {
                shooter.onMeleeAttack += blows[shooter];
            }
        }
    }

    public override void UndoEffect(AffixConditionContext context)
    {
        if (context.target is Player shooter)
        {
            shooter.onShootAttack -= OnPlayerShootAttack;
            if (blows.Remove(shooter, out var blow))
            {
                shooter.onMeleeAttack -= blow;
            }
        }
    }

    /// <summary>
    /// Fires the shooter's mode and bullet at the shooter's aim point, but from the stored place
    /// and with the owner's damage.
    /// </summary>
    private void OnPlayerShootAttack(FireMode fireMode, int bulletId, LSVector2 aimPoint)
    {
        // A friend may attack there while the owner does something else, which has no damage.
        var damage = Owner.CalculatedDamage.value > 0 ? Owner.GetTransmitDamage(true, false) : Owner.WorkOutBlow(DamageFromType.WeaponNormal);
        damage.damageRatio += Data.damageRatio;
        damage.fromToem = true;
        fireMode.Shoot(bulletId, startPoint, aimPoint, damage);
    }

    /// <summary>
    /// Lets other kinds of damage pass, so that only normal weapon blows send a projectile.
    /// </summary>
    private void OnPlayerBlow(Player fighter, DamageData blow)
    {
        if (blow.FromType == DamageFromType.WeaponNormal)
        {
            OnPlayerShootAttack(blowMode, Data.blowProjectile, fighter.GetActivityContext(false).aimPoint);
        }
    }
}

public class EffectCostVitalityDropProjectileData : VolleyEffectData
{
    public FP everyVitalityAddScale;
    public FP maxAddScale;
    public FP everyVitalityAddedDamageRatio;
    public FP maxDamageRatio;
}

/// <summary>All vitality goes into one shot, which is the larger and stronger for it.</summary>
public class EffectCostVitalityDropProjectile : VolleyEffect<EffectCostVitalityDropProjectileData>
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        // Read before it is spent, as both bonuses depend on it. With 30 spent, 0.02 for each and
        // a maximum of 0.5, the ratio grows by 0.5, not 0.6. With none, the shot still flies,
        // without a bonus.
        var spent = Owner.Attr.Vitality;
        Owner.Attr.AddVitality(-spent, true, true);
        var damage = NewDamage(context);
        damage.damageRatio += LSMath.Min(spent * Data.everyVitalityAddedDamageRatio, Data.maxDamageRatio);
        var direction = Owner.GetActivityContext(false).ShootDirection;
        var shots = Shoot(Owner.GetShootPoint(direction, LSVector2.zero), direction, damage);
        if (shots.Count > 0)
        {
            // Only the first shot grows, to at most 1 + maxAddScale.
            shots[0].Scale = LSMath.Clamp(FP.One + spent * Data.everyVitalityAddScale, FP.One, FP.One + Data.maxAddScale);
        }
    }
}

public class EffectLaserAttackFromDynamicUnitData : AffixEffectData
{
    [Ref(typeof(LaserDatabase))] public int laser;
    public int laserNum = 4;

    /// <summary>Degrees that they turn in all.</summary>
    public int rotateAngle = 45;

    /// <summary>Seconds.</summary>
    public FP attackDuration = 1;
}

/// <summary>Beams turn around a unit of the player for a while.</summary>
public class EffectLaserAttackFromDynamicUnit : AffixEffect<EffectLaserAttackFromDynamicUnitData>
{
    public override void DoEffect(AffixConditionContext context)
    {
        if (context.dynamicUnit is { } unit && LaserDatabase.Instance.Get(Data.laser) is { } laser)
        {
            var damage = Owner.GetTransmitDamage(false, context.isItemAffix);
            // The angle over the duration gives degrees per second: 45 over 3 seconds is 15, so
            // the duration must not be zero. The position is passed as a function, so it can be
            // read anew as the unit moves.
            new LaserFan(laser, Owner, LSVector2.up, Data.laserNum, Data.rotateAngle / Data.attackDuration, damage, () => unit.BodyPosition)
                .Burn(FP.Zero, Data.attackDuration, null);
        }
    }
}
