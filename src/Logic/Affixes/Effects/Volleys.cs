namespace GameLogic;

// Effects that fire projectiles from places that they know. Those that pick their targets stand in TargetVolleys.

/// <summary>What an effect fires.</summary>
public abstract class VolleyEffectData : AffixEffectWithCDData
{
    [Ref(typeof(ProjectileDatabase))] public int projectileId;

    /// <summary>None: one shot that strays as usual.</summary>
    public FireModeData fireMode;

    /// <summary>What the shots count as.</summary>
    public DamageFromType weaponType;

    /// <summary>With the damage of the unit that sets it off, not with the player's own of that moment.</summary>
    public bool unitDamage;
}

public abstract class VolleyEffect : AffixEffectWithCD<VolleyEffectData>
{
    private FireMode fireMode;

    public override void ReadConfig(AffixEffectData data, Player owner)
    {
        base.ReadConfig(data, owner);
        fireMode = (Data.fireMode ?? new FireModeNormalData()).CreateEntity();
    }

    protected TransmitDamageData NewDamage(in AffixConditionContext context)
    {
        if (Data.unitDamage && context.dynamicUnit is { } unit)
        {
            var damage = unit.SetDamageData;
            damage.fromType = Data.weaponType;
            return damage;
        }

        return Owner.VolleyDamage(context.isItemAffix, Data.weaponType);
    }

    /// <returns>Its projectiles. The list serves the next volley again.</returns>
    protected List<Projectile> Shoot(LSVector2 start, LSVector2 direction, in TransmitDamageData damage) =>
        fireMode.Shoot(Data.projectileId, start, start + direction, damage);
}

/// <summary>The same with a record of its own.</summary>
public abstract class VolleyEffect<TData> : VolleyEffect, IConfiguredBy<TData> where TData : VolleyEffectData
{
    public new TData Data => (TData)base.Data;
}

internal static class VolleyDamages
{
    /// <summary>The player's damage without that of its current action.</summary>
    public static TransmitDamageData VolleyDamage(this Player owner, bool fromItem, DamageFromType fromType)
    {
        var damage = owner.GetTransmitDamage(false, fromItem);
        damage.fromType = fromType;

        // What ends a special attack belongs to it.
        damage.isCritical |= fromType == DamageFromType.WeaponSpecial && owner.IsStrokeCritical;
        return damage;
    }
}

public class EffectDropProjectileData : VolleyEffectData
{
    public EffectDropProjectilePointType dropPoint = EffectDropProjectilePointType.OwnerBody;
}

/// <summary>Fires a volley from the owner, the enemy or the bomb of the trigger, along the trigger's aim or the owner's face.</summary>
public class EffectDropProjectile : VolleyEffect<EffectDropProjectileData>
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        if (GetDropProjectilePoint(Data.dropPoint, context, out var start))
        {
            Shoot(start, Owner.AimOf(context), NewDamage(context));
        }
    }
}

public class EffectDropProjectileRandomData : AffixEffectWithCDData
{
    public struct RandomData
    {
        public int weight;
        [Ref(typeof(ProjectileDatabase))] public int projectile;

        /// <summary>None: one shot that strays as usual.</summary>
        public FireModeData fireMode;
    }

    public RandomData[] data;

    /// <summary>What the shots count as.</summary>
    public DamageFromType weaponType;
}

/// <summary>One of several volleys, by weight, where the player looks.</summary>
public class EffectDropProjectileRandom : AffixEffectWithCD<EffectDropProjectileRandomData>
{
    private FireMode[] fireModes;
    private int[] weights;

    public override void ReadConfig(AffixEffectData data, Player owner)
    {
        base.ReadConfig(data, owner);
        fireModes = Array.ConvertAll(Data.data ?? [], static item => (item.fireMode ?? new FireModeNormalData()).CreateEntity());
        weights = Array.ConvertAll(Data.data ?? [], static item => item.weight);
    }

    protected override void DoOnceEffect(AffixConditionContext context)
    {
        var drawn = weights.Length == 0 ? -1 : LSRandom.RandomByWeight(weights);
        if (drawn >= 0)
        {
            var damage = Owner.VolleyDamage(context.isItemAffix, Data.weaponType);
            fireModes[drawn].Shoot(Data.data[drawn].projectile, Owner.BodyPosition, Owner.BodyPosition + Owner.FaceDir.ToVector(), damage);
        }
    }
}

public class EffectDropProjectileOnMultipleWeaponData : EffectDropProjectileRandomData
{
    /// <summary>The weapon in hand.</summary>
    [Ref(typeof(AssetDatabase))] public int weaponId;

    /// <summary>Only while the hero's own has turned into it.</summary>
    public bool onlyBorrowed;
}

/// <summary>One of several volleys, by weight, with one weapon alone.</summary>
public class EffectDropProjectileOnMultipleWeapon : EffectDropProjectileRandom, IConfiguredBy<EffectDropProjectileOnMultipleWeaponData>
{
    public new EffectDropProjectileOnMultipleWeaponData Data => (EffectDropProjectileOnMultipleWeaponData)base.Data;

    protected override void DoOnceEffect(AffixConditionContext context)
    {
        if (Owner.Weapon is { } weapon && (!Data.onlyBorrowed || weapon.IsInSwitchingWeapon) && weapon.CurrentWeaponData.AssetDataID == Data.weaponId)
        {
            base.DoOnceEffect(context);
        }
    }
}

public class EffectDropProjectileEveryMonsterData : VolleyEffectData
{
    public enum DropPointType
    {
        Body = 0,
        Foot = 1,
    }

    public DropPointType dropPoint = DropPointType.Foot;
    public int maxNum = 4;
}

/// <summary>A volley out of each of the first monsters of the room.</summary>
public class EffectDropProjectileEveryMonster : VolleyEffect<EffectDropProjectileEveryMonsterData>
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        var damage = NewDamage(context);
        var monsters = Owner.Scene.monsters;
        for (var i = 0; i < monsters.Count && i < Data.maxNum; i++)
        {
            var onFoot = Data.dropPoint == EffectDropProjectileEveryMonsterData.DropPointType.Foot;
            Shoot(onFoot ? monsters[i].Position : monsters[i].BodyPosition, Owner.FaceDir.ToVector(), damage);
        }
    }
}

public class EffectDropProjectileFromDynamicUnitData : AffixEffectData
{
    [Ref(typeof(ProjectileDatabase))] public int projectile;

    /// <summary>Least seconds between two shots.</summary>
    public FP cd;

    /// <summary>None: one shot that strays as usual.</summary>
    public FireModeData fireModeData;
}

/// <summary>A unit of the player shoots at the enemy nearest to it.</summary>
public class EffectDropProjectileFromDynamicUnit : AffixEffect<EffectDropProjectileFromDynamicUnitData>
{
    private static readonly FP longAgo = -99;

    private FireMode fireMode;
    private FP lastDropTime = longAgo;

    public override void ReadConfig(AffixEffectData data, Player owner)
    {
        base.ReadConfig(data, owner);
        fireMode = (Data.fireModeData ?? new FireModeNormalData()).CreateEntity();
    }

    public override void DoEffect(AffixConditionContext context)
    {
        if (context.dynamicUnit is not { } unit || LogicTimer.Now - lastDropTime < Data.cd
            || Attacker.FindNearestEnemy(context.scene ?? unit.Scene, unit.Position, Owner.AttackGroupMask, FP.MaxValue) is not { } enemy)
        {
            return;
        }

        lastDropTime = LogicTimer.Now;
        var damage = Owner.GetTransmitDamage(false, context.isItemAffix);
        fireMode.Shoot(Data.projectile, unit.BodyPosition, enemy, damage);
    }
}

public class EffectDropProjectileLoopData : AffixEffectData
{
    [Ref(typeof(ProjectileDatabase))] public int projectileId;

    /// <summary>For bosses; 0 for the usual one.</summary>
    [Ref(typeof(ProjectileDatabase))] public int projectileIdToBoss;

    /// <summary>None: one shot that strays as usual.</summary>
    public FireModeData fireMode;

    /// <summary>What the shots count as.</summary>
    public DamageFromType weaponType;

    public FP range = 3;

    /// <summary>Seconds between two of them.</summary>
    public FP interval = 5;

    /// <summary>It starts on its target, not at the player.</summary>
    public bool startOnEnemy;

    public SearchType searchType;
}

/// <summary>A volley every few seconds, at a monster or anywhere near the player.</summary>
public class EffectDropProjectileLoop : ListeningEffect<EffectDropProjectileLoopData>
{
    private const int wholeCircle = 360;

    private FireMode fireMode;
    private FP timeCount;
    private bool isItem;

    protected override bool AddsUp => true;

    public override void ReadConfig(AffixEffectData data, Player owner)
    {
        base.ReadConfig(data, owner);
        fireMode = (Data.fireMode ?? new FireModeNormalData()).CreateEntity();
    }

    public override void DoEffect(AffixConditionContext context)
    {
        isItem = context.isItemAffix;
        base.DoEffect(context);
    }

    protected override void Listen()
    {
        timeCount = FP.Zero;
        Owner.onUpdate += OnPlayerUpdate;
    }

    protected override void Forget() => Owner.onUpdate -= OnPlayerUpdate;

    private void OnPlayerUpdate(FP deltaTime)
    {
        timeCount += deltaTime;
        if (timeCount < Data.interval)
        {
            return;
        }

        timeCount = FP.Zero;
        if (Data.searchType == SearchType.RandomPoint)
        {
            var angle = LSRandom.Range(0, wholeCircle) * LSMath.Deg2Rad;
            var away = Data.range > FP.Zero ? LSRandom.Range(FP.Zero, Data.range) : FP.Zero;
            DoDrop(Owner.BodyPosition + new LSVector2(LSMath.Cos(angle), LSMath.Sin(angle)) * away, false);
        }
        else if (Owner.Scene.GetMonsterBySearchType(Data.searchType, Owner, Data.range) is { } monster)
        {
            DoDrop(monster.BodyPosition, monster.Data.actorType == ActorType.Boss);
        }
    }

    private void DoDrop(LSVector2 point, bool isTargetBoss)
    {
        var projectile = isTargetBoss && Data.projectileIdToBoss != 0 ? Data.projectileIdToBoss : Data.projectileId;
        var damage = Owner.VolleyDamage(isItem, Data.weaponType);
        fireMode.Shoot(projectile, Data.startOnEnemy ? point : Owner.BodyPosition, point, damage);
    }
}
