/*
 * Drops a pillar from above onto the place where it was created and keeps it there until its hit
 * points or its time run out. Awake lifts it, Init builds its colliders and schedules the whole
 * life on timers, and Update only moves it while it falls. Land makes it solid and strikes once.
 * Timer and damage both end in DoDestroy, and OnDestroy stops the remaining timers and throws the
 * pieces.
 */
using CustomEvents;
using Lockstead.Physics2D;

namespace GameLogic;

/// <summary>What a pillar throws when it goes, if it stands in this direction from its owner.</summary>
public struct BulletDropConfig
{
    /// <summary>Degrees, counter-clockwise from the right, from -180 to 180.</summary>
    public FP startDegree;

    /// <summary>
    /// Not part of the range itself: with 0 to 90 and 90 to 180, an angle of 90 belongs to the
    /// second.
    /// </summary>
    public FP endDegree;

    /// <summary>A shot toward each.</summary>
    public LSVector2[] dir;
}

public class DUDropPillarData : DynamicUnitData
{
    /// <summary>Seconds that the mark is seen before the fall.</summary>
    public FP prepareTime = FP.One;

    public FP dropTime = FP.Half;

    /// <summary>Seconds that it stands firm, and then that it crumbles.</summary>
    public FP standTime = 8;

    public FP weakTime = 2;
    public int hp = 30;
    public Ease easeType = Ease.Linear;
    public InheritDamage attackInherit = InheritDamage.Default(false);
    public DamageData attackDmg;
    public Collider2DData attackCollider;
    public Collider2DData platformCollider;
    public Collider2DData hurtCollider;
    [Ref(typeof(ProjectileDatabase))] public int destroyProjectile;
    public FireModeData destroyFireMode;
    public BulletDropConfig[] destroyDropConfig;
    [Ref(typeof(EffectDatabase))] public int hurtFX;
    [Ref(typeof(EffectDatabase))] public int onGroundFX;

    /// <summary>Shown when it falls apart by itself.</summary>
    [Ref(typeof(EffectDatabase))] public int brokenFX;
}

/// <summary>Falls on a marked place, strikes whoever is there, and stands in the way until it is broken or crumbles.</summary>
public class DUDropPillar : DynamicUnit<DUDropPillarData>, IDestructible
{
    /// <summary>
    /// How far above its target the pillar starts.
    /// </summary>
    private static readonly LSVector2 height = new(0, 15);

    /// <summary>
    /// Every scheduled step is kept here so that OnDestroy can stop those still to come.
    /// </summary>
    private readonly List<TimerTask> tasks = [];
    private Shape dmgShape;
    private LSVector2 originPos;
    private bool beginFall;
    private FP moveTime;
    private Attacker attacker;
    private int hp;
    private DamageData attackDmg;
    private StateType state;

    public enum StateType
    {
        Fly = 0,
        OnGround = 1,
        Weak = 2,
        Broken = 3,

        /// <summary>Only told, never held.</summary>
        Hurt = 4,
    }

    /// <summary>
    /// Listeners are told only when the value changes, so the initial Fly is not announced.
    /// </summary>
    public StateType State
    {
        get => state;
        private set
        {
            if (state != value)
            {
                state = value;
                InvokeEvent(new DUDropPillarState { newState = value });
            }
        }
    }

    public LSVector2 TargetPoint { get; private set; }

    public LSCollider2D Platform { get; private set; }

    public LSCollider2D HurtBox { get; private set; }

    public int HurtGroup => GroupIdentity.Monster;

    public override void Awake()
    {
        base.Awake();
        attacker = new Attacker(GameConfig.Instance.defaultHitFX, FP.Zero);
        // Kept before the unit is lifted, because Position no longer tells the landing place until
        // Land restores it.
        TargetPoint = Position;
        originPos = Position + height;
        Position = originPos;
    }

    public override void Init(TransmitDamageData setDmg, int attackGroupMask)
    {
        base.Init(setDmg, attackGroupMask);
        hp = Data.hp;
        HurtBox = AddArea(Data.hurtCollider, PhysicsLayers.NameToLayer("HurtBox"), true, true);
        Platform = AddArea(Data.platformCollider, GameManager.MoveBoxLayer, false, true);
        Transform.Initialize();
        // In the air it neither blocks the way nor can be hit; Land switches both bodies on.
        SetSolid(false);
        dmgShape = Data.attackCollider?.ToHitShape(LSVector2.right);
        // With the default times the fall begins at 1 second, it lands at 1.5, weakens at 9.5 and
        // crumbles at 11.5.
        var landing = Data.prepareTime + Data.dropTime;
        Later(Data.prepareTime, () => beginFall = true);
        Later(landing, Land);
        Later(landing + Data.standTime, () => State = StateType.Weak);
        Later(landing + Data.standTime + Data.weakTime, () =>
        {
            GameManager.ShowFX(BodyPosition, Scene, Data.brokenFX, LSVector2.zero, 0);
            DoDestroy();
        });
    }

    public override void Start()
    {
        base.Start();
        // Must be ready before Land, which does not strike if this is null.
        attackDmg = Data.attackInherit.PreProcess(Data.attackDmg, SetDamageData);
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (beginFall && moveTime < Data.dropTime)
        {
            moveTime += deltaTime;
            // Measured from the starting height rather than the last position, so steps add up no
            // error. Halfway through a linear fall the factor is 0.5 and the pillar hangs 7.5
            // above its target. The clamp keeps a last long step from passing the end.
            Position = originPos - height * EasingFunction.GetEasingFunction(Data.easeType)(FP.Zero, FP.One, LSMath.Clamp01(moveTime / Data.dropTime));
        }
    }

    public override void OnDestroy()
    {
        // Taken before the base class tears the unit down. It points from the owner to the pillar
        // and chooses the pieces.
        var way = (Position - Owner.BodyPosition).normalized;
        base.OnDestroy();
        tasks.ForEach(static task => task.Stop());
        // Runs for any destruction, whether the pillar was broken, crumbled or was removed by
        // other code.
        if (Data.destroyDropConfig != null)
        {
            ThrowPieces(LSVector2.AngleWithAxis(LSVector2.right, way));
        }
    }

    public AttackResult ReceiveDamage(AttackInfo info)
    {
        // The full hit points of the record go in as the maximum, not what is left.
        var value = info.damage.GetFinalValue(Data.hp, FP.Zero);
        hp -= value;
        GameManager.ShowHintNum(BodyPosition, -value, NumberType(info.damage));
        // Sent directly, not through State, so that a hit is told each time and OnGround or Weak
        // stays in force.
        InvokeEvent(new DUDropPillarState { newState = StateType.Hurt });
        GameManager.ShowFX(BodyPosition, Scene, Data.hurtFX, LSVector2.zero, 0);
        // Several hits can arrive before the unit is really removed; the mark keeps the later ones
        // from destroying it again. From 30 points, hits of 12 leave 18, then 6, then -6, which
        // breaks it.
        if (hp < 1 && !MarkDestroy)
        {
            DoDestroy();
        }

        return default;
    }

    public void DoDestroy()
    {
        // Comes before the removal, so that listeners hear of Broken while the unit still exists.
        State = StateType.Broken;
        DungeonUnitManager.Destroy(this);
    }

    /// <summary>
    /// The order matters: a player is an actor too, so his critical hit must be caught by the first
    /// case before the one for players.
    /// </summary>
    private static HintNumberType NumberType(Damage damage) => damage.Source switch
    {
        Actor when damage.IsCritical => HintNumberType.Criticle,
        Player => HintNumberType.Player,
        Monster => HintNumberType.Monster,
        _ => HintNumberType.Normal,
    };

    private void Later(FP delay, Action step) => tasks.Add(LogicTimer.Get().Start(delay.AsFloat(), _ => step()));

    private void SetSolid(bool solid)
    {
        foreach (var box in (ReadOnlySpan<LSCollider2D>)[Platform, HurtBox])
        {
            // Either collider may be absent.
            if (box != null)
            {
                box.Body.Enabled = solid;
            }
        }
    }

    private void Land()
    {
        // Puts it exactly on the target, wherever the last Update or the easing left it. The
        // strike below is measured from here.
        Position = TargetPoint;
        State = StateType.OnGround;
        GameManager.ShowFX(TargetPoint, Scene, Data.onGroundFX, LSVector2.zero, 0);
        SetSolid(true);
        if (dmgShape != null && attackDmg != null)
        {
            var reached = Scene.PhysicsWorld.OverlapShapeAll(dmgShape, Position, GameManager.HitboxLayerMask);
            Attacker.SendAttack(reached, attacker, Position, dmgShape.GetBound(Position), LSVector2.zero, attackDmg, Owner, this, SetDamageData, null, null);
        }
    }

    private void ThrowPieces(FP angle)
    {
        // The first matching range wins. If none matches, Find gives a default struct whose dir is
        // null, and nothing is thrown.
        var spray = Array.Find(Data.destroyDropConfig, item => item.startDegree <= angle && angle < item.endDegree);
        var fireMode = (Data.destroyFireMode ?? new FireModeNormalData()).CreateEntity();
        foreach (var offset in spray.dir ?? [])
        {
            // Each offset is relative to the body, so it sets the aim of one shot.
            fireMode.Shoot(Data.destroyProjectile, BodyPosition, BodyPosition + offset, SetDamageData);
        }
    }
}
