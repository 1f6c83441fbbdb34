namespace GameLogic;

/// <summary>An explosion that grows from one radius to another and hits each target once.</summary>
public struct ExplodeEffectData
{
    public FP minRange;
    public FP maxRange;

    /// <summary>Width of the ring that hurts; 0 means the whole disc.</summary>
    public FP dmgWidth;

    /// <summary>Seconds over which it grows; 0 is a single blow at its full size.</summary>
    public FP duration;

    public DamageData dmg;
    public ShowFXData fx;

    public readonly bool IsDamageEmpty =>
        (minRange <= FP.Zero && maxRange <= FP.Zero) || dmg == null || dmg is { value: 0, attachBuffs: null or [] } && dmg.hpRatio == FP.Zero;

    /// <summary>A copy whose damage can be changed.</summary>
    public readonly ExplodeEffectData Clone()
    {
        var copy = this;
        copy.dmg = dmg?.Clone();
        return copy;
    }
}

/// <summary>One live explosion. It never moves, and it serves again once it is over.</summary>
public class ExplodeEffect
{
    private readonly Attacker attacker = new(0, FP.Zero);
    private readonly DamageData damage = new();
    private readonly List<LSCollider2D> reached = [];
    private readonly List<LSCollider2D> passed = [];
    private FP time;
    private LSVector2 pos;
    private int layerMask;
    private int attackMask;
    private DungeonUnit parent;
    private Scene scene;

    /// <summary>It is over and goes with the next frame.</summary>
    public bool ShouldBeDestroy { get; private set; }

    public ExplodeEffectData Data { get; private set; }

    public TransmitDamageData SetDamage { get; private set; }

    /// <summary>Replaces the configured damage of every hit when set.</summary>
    public DamageData ForceDamageData { get; set; }

    public Scene GetScene() => scene;

    public void Start(LSVector2 position, in ExplodeEffectData data, int layers, int attackGroupMask, in TransmitDamageData setDmg, DungeonUnit parentUnit, Scene room)
    {
        // Whoever made it may use the record for something else before the explosion is over.
        damage.CopyFrom(data.dmg);
        Data = data with { dmg = damage };
        SetDamage = setDmg;
        ForceDamageData = null;
        ShouldBeDestroy = false;
        pos = position;
        layerMask = layers;
        attackMask = attackGroupMask;
        parent = parentUnit;
        scene = room;
        time = FP.Zero;
        attacker.ClearAttackTargetTimeList();
    }

    public void Update(FP deltaTime)
    {
        if (ShouldBeDestroy)
        {
            return;
        }

        if (time <= Data.duration)
        {
            var share = Data.duration == FP.Zero ? FP.One : time / Data.duration;
            SendAttack(Data.minRange + share * (Data.maxRange - Data.minRange));
        }

        time += deltaTime;
        ShouldBeDestroy = time > Data.duration;
    }

    public void SendAttack(FP range)
    {
        passed.Clear();
        var inner = Data.dmgWidth > FP.Zero ? range - Data.dmgWidth : FP.Zero;
        if (inner > FP.Zero)
        {
            scene.PhysicsWorld.OverlapCircleAll(pos, inner, layerMask, passed);
        }

        scene.PhysicsWorld.OverlapCircleAll(pos, range, layerMask, reached);

        // What a shield takes does not reach who holds it.
        HitReached(true);
        HitReached(false);
    }

    private void HitReached(bool shields)
    {
        foreach (var collider in reached)
        {
            if (!passed.Contains(collider) && collider.GetInParent<IDestructible>(true) is { } target && target is AttackTransformer == shields)
            {
                Hit(target);
            }
        }
    }

    private void Hit(IDestructible target)
    {
        var config = ForceDamageData ?? damage;
        var source = SetDamage.sourceOwner;
        if (!Attacker.IsEnemy(target, config.friendDmgType, source, attackMask) || !attacker.IsAttackTargetIntervalEnd(target))
        {
            return;
        }

        var info = AttackInfo.Default(SetDamage);
        info.damage = config.CreateEntity(source, source);
        info.damage.FromType = SetDamage.fromType;
        info.fromProjectile = parent as Projectile;
        info.direction = (target.BodyPosition - pos).normalized;
        info.damageType = DamageType.Explode;
        attacker.Attack(target, info);
    }
}

/// <summary>The live explosions of the battle, stepped right after the units.</summary>
public static class ExplodeEffectManager
{
    private static List<ExplodeEffect> explodes => Battle.Current.explosions;
    private static Stack<ExplodeEffect> spent => Battle.Current.spentExplosions;

    /// <summary>Shows an explosion, and lets it hurt when its config says so.</summary>
    /// <returns>Null when it only shows.</returns>
    public static ExplodeEffect Create(LSVector2 pos, Scene scene, ExplodeEffectData data, int layerMask, LSVector2 direction, int attackMask, TransmitDamageData setDmg, DungeonUnit parent)
    {
        if (!scene.isInit)
        {
            Log.Info($"ExplodeEffect.Create {scene.nameKey}");
        }

        ExplodeEffect effect = null;
        if (!data.IsDamageEmpty)
        {
            effect = spent.TryPop(out var used) ? used : new ExplodeEffect();
            effect.Start(pos, data, layerMask, attackMask, setDmg, parent, scene);
            explodes.Add(effect);
        }

        GameManager.ShowFX(pos, scene, data.fx, direction);
        return effect;
    }

    public static void Update(FP deltaTime)
    {
        for (var i = explodes.Count - 1; i >= 0; i--)
        {
            if (explodes[i].ShouldBeDestroy)
            {
                spent.Push(explodes[i]);
                explodes.RemoveAt(i);
            }
            else
            {
                explodes[i].Update(deltaTime);
            }
        }
    }

    public static void RemoveExplodeEffectByScene(Scene scene) => explodes.RemoveAll(effect => effect.GetScene() == scene);

    public static void Reset() => explodes.Clear();
}
