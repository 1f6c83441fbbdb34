using CustomEvents;

namespace GameLogic;

// Effects that fire projectiles at or out of those whom they pick around a place.

/// <summary>Which monsters near the player, or near whomever the trigger names, fire.</summary>
public abstract class NearMonsterVolleyData : VolleyEffectData
{
    /// <summary>So many volleys in the effect's life, and one more; 0 for no end.</summary>
    public FP maxCount;

    public FP distance;

    /// <summary>Round whomever the trigger names, who does not fire.</summary>
    public bool surroundTatget;

    /// <summary>At whomever the trigger names, not along <see cref="defaultDir"/>.</summary>
    public bool shootTarget;

    /// <summary>At the body, not at the feet.</summary>
    public bool aimAtBody;

    public LSVector2 defaultDir;
}

public abstract class NearMonsterVolley : VolleyEffect<NearMonsterVolleyData>
{
    private readonly List<Monster> candidates = [];
    private FP shootCount;

    /// <summary>One from each monster in reach, in no order.</summary>
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        if (context.target == null && (Data.surroundTatget || Data.shootTarget))
        {
            return;
        }

        var damage = NewDamage(context);
        var middle = Data.surroundTatget ? context.target : Owner;
        Owner.Scene.FindMonsters(middle.Position, Data.distance, candidates);
        candidates.Remove(middle as Monster);
        while (candidates.Count > 0 && (Data.maxCount == FP.Zero || shootCount <= Data.maxCount))
        {
            shootCount += FP.One;
            var monster = candidates.GetRandom();
            candidates.Remove(monster);
            var start = StartAt(monster);
            var volley = Shoot(start, Data.shootTarget ? ((Data.aimAtBody ? context.target.BodyPosition : context.target.Position) - start).normalized : Data.defaultDir, damage);
            if (Data.shootTarget)
            {
                volley.ForEach(shot => shot.Spared = monster);
            }

            OnShot(volley);
        }
    }

    protected abstract LSVector2 StartAt(Monster monster);

    protected virtual void OnShot(List<Projectile> volley) { }
}

/// <summary>The same with a record of its own.</summary>
public abstract class NearMonsterVolley<TData> : NearMonsterVolley, IConfiguredBy<TData> where TData : NearMonsterVolleyData
{
    public new TData Data => (TData)base.Data;
}

public class EffectDropProjectileByNearMonsterData : NearMonsterVolleyData
{
    /// <summary>Not from the monster's feet.</summary>
    public bool shootFromBodyPoision;
}

/// <summary>Monsters near by fire for the player.</summary>
public class EffectDropProjectileByNearMonster : NearMonsterVolley<EffectDropProjectileByNearMonsterData>
{
    protected override LSVector2 StartAt(Monster monster) => Data.shootFromBodyPoision ? monster.BodyPosition : monster.Position;
}

public class EffectDropProjectileSakuraData : NearMonsterVolleyData
{
    /// <summary>None: one shot that strays as usual.</summary>
    public FireModeData swordLightFireMode;

    /// <summary>One of them by chance.</summary>
    [Ref(typeof(ProjectileDatabase))] public int[] swordLightProjectile;

    /// <summary>Over tall monsters the petals hang so low that a blade still reaches the body.</summary>
    public bool withinReach;

    public EffectDropProjectileSakuraData() => cd = FP.Half;
}

/// <summary>Petals over the monsters' heads; the player's next special attack turns each into a blade of light.</summary>
public class EffectDropProjectileSakura : NearMonsterVolley<EffectDropProjectileSakuraData>
{
    /// <summary>By their ids: a projectile that is gone may fly again as another.</summary>
    private readonly List<(Projectile petal, int id)> petals = [];

    /// <summary>How far above the hurt box a petal may hang.</summary>
    private static readonly FP reach = FP.Half;

    private FireMode swordLightFireMode;

    public override void ReadConfig(AffixEffectData data, Player owner)
    {
        base.ReadConfig(data, owner);
        swordLightFireMode = (Data.swordLightFireMode ?? new FireModeNormalData()).CreateEntity();
        Owner.onUseWeaponSkill += DestroySakuraAndCreateSwordLight;
    }

    /// <summary>Petals still fall where the effect is done again, but nothing becomes of them.</summary>
    public override void UndoEffect(AffixConditionContext context) => Owner.onUseWeaponSkill -= DestroySakuraAndCreateSwordLight;

    protected override LSVector2 StartAt(Monster monster)
    {
        var head = monster.HeadPosition;
        return Data.withinReach && monster.HurtBox is { } body ? new LSVector2(head.x, LSMath.Min(head.y, body.GetBound().UpperBound.y + reach)) : head;
    }

    protected override void OnShot(List<Projectile> volley) => volley.ForEach(petal => petals.Add((petal, petal.UnitId)));

    private void DestroySakuraAndCreateSwordLight(Player player)
    {
        var light = Data.swordLightProjectile.GetRandom();
        if (ProjectileDatabase.Instance.Get(light) == null)
        {
            return;
        }

        var damage = Owner.VolleyDamage(false, Data.weaponType);
        foreach (var (petal, id) in petals)
        {
            if (!petal.MarkDestroy && petal.UnitId == id)
            {
                swordLightFireMode.Shoot(light, petal.Position, petal.Position + LSVector2.right, damage);
                DungeonUnitManager.Destroy(petal);
            }
        }

        petals.Clear();
    }
}

public class EffectDropProjectileByFlyingSoulData : VolleyEffectData
{
    /// <summary>0 for the whole room.</summary>
    public FP distance;

    /// <summary>Seconds until the shot.</summary>
    public FP flyingSoulTime;

    public FlyingSoulType flyingSoulType;
    public int flyingSoulNumber;
}

/// <summary>Souls fly to monsters by chance; where one arrives, the shot follows.</summary>
public class EffectDropProjectileByFlyingSoul : VolleyEffect<EffectDropProjectileByFlyingSoulData>
{
    private readonly List<Monster> candidates = [];

    protected override void DoOnceEffect(AffixConditionContext context)
    {
        var damage = NewDamage(context);
        Owner.Scene.FindMonsters(Owner.Position, Data.distance == FP.Zero ? FP.MaxValue : Data.distance, candidates);
        for (var i = 0; i < Data.flyingSoulNumber && candidates.Count > 0; i++)
        {
            var monster = candidates.GetRandom();
            candidates.Remove(monster);
            Send(monster, damage);
        }
    }

    private void Send(Monster monster, TransmitDamageData damage)
    {
        var time = Data.flyingSoulTime.AsFloat();
        GameManager.ShowFlyingSoul(monster.UnitId, Owner.Position, Data.flyingSoulType, time);
        LogicTimer.Get().Start(time, _ => Shoot(monster.BodyPosition, LSVector2.zero, damage));
    }
}

public class EffectDropProjectileByNearPlayerData : VolleyEffectData
{
    public FP distance;
    public EffectDropProjectilePointType dropPoint = EffectDropProjectilePointType.OwnerBody;

    /// <summary>Seconds between two shots.</summary>
    public FP dropInterval;
}

/// <summary>One shot after the other, as many as players are near.</summary>
public class EffectDropProjectileByNearPlayer : VolleyEffect<EffectDropProjectileByNearPlayerData>
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        if (!GetDropProjectilePoint(Data.dropPoint, context, out var start))
        {
            return;
        }

        var count = 0;
        foreach (var player in Owner.Scene.players)
        {
            count += LSVector2.Distance(player.Position, Owner.Position) <= Data.distance ? 1 : 0;
        }

        var (direction, damage) = (Owner.AimOf(context), NewDamage(context));
        LogicTimer.Get().Start(0, Data.dropInterval.AsFloat(), Math.Max(count, 1), _ => Shoot(start, direction, damage));
    }
}
