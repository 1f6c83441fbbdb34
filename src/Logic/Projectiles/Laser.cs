/*
 * Makes and runs a beam that hits the hurt boxes between its two ends. CreateLaser places it and
 * hands over owner, direction and transmitted damage, which Start needs for the final damage. The
 * beam stays disabled until its maker sets CurrenState. From then on each update finds the end at
 * the nearest wall, unless the end is fixed, and attacks if the state says so. It then compares
 * the targets with those of the update before, to clear the hit times of whoever left.
 */
using CustomEvents;

namespace GameLogic;

public class LaserData : DungeonUnitData, IDatabaseItem
{
    public string name;
    [DisplayTemplate] public string displayPath;

    /// <summary>Seconds between two hits on whoever stays in the beam.</summary>
    public FP attackInterval = 0.5f;

    public InheritDamage dmgInherit = InheritDamage.Default(false);
    public DamageData dmg;

    /// <summary>It ends where its maker says, also behind a wall.</summary>
    public bool isEndPointStatic;

    public virtual int DataId { get; set; }

    public Laser CreateLaser(LSVector2 startPoint, Scene scene, DungeonUnit owner, LSVector2 direction, TransmitDamageData setData)
    {
        var laser = CreateEntity<Laser>(startPoint, scene);
        // Init reads Position, so the entity must already be in place.
        laser.Init(owner, direction);
        laser.SetDamageData = setData;
        return laser;
    }
}

/// <summary>A beam up to the next wall. Whoever made it turns it, switches it and ends it.</summary>
public class Laser : DungeonUnit<LaserData>
{
    public enum LaserState
    {
        Disable = 0,

        /// <summary>Seen, but harmless.</summary>
        Prepare = 1,

        Attacking = 2,
    }

    private static readonly FP farthest = 99;
    /// <summary>
    /// Makes a box 0.2 on a side around the start, which goes along with each attack; targets are
    /// still found by a thin ray.
    /// </summary>
    private static readonly LSVector2 halfWidth = new(0.1f, 0.1f);

    private readonly List<LSCollider2D> crossed = [];
    /// <summary>
    /// Who was in the beam at the previous update; Update swaps this list with nowTimeTargets
    /// instead of making new ones.
    /// </summary>
    private List<IDestructible> lastTimeTargets = [];
    private List<IDestructible> nowTimeTargets = [];
    private int attackMask;
    private int wallLayer;
    private int hurtLayer;
    private LaserState currentState;
    private DamageData finalDamageData;
    private Attacker attacker;

    public override int AttackGroupMask => attackMask;

    /// <summary>Takes the place of the damage in the record, if it is set before the laser starts.</summary>
    public DamageData ForceDamageData { get; set; }

    public TransmitDamageData SetDamageData { get; set; }

    public LSVector2 StartPoint { get; set; }

    public LSVector2 EndPoint { get; set; }

    public LSVector2 StartDirection { get; set; }

    public LaserState CurrenState
    {
        get => currentState;
        set
        {
            if (currentState != value)
            {
                // Raised for real changes only, and before the field is set: the event carries the
                // new state while CurrenState still gives the old one.
                InvokeEvent(new StateChanged { state = (int)value });
            }

            currentState = value;
        }
    }

    /// <summary>Whose hits they are: what a hero's companion or portal burns, the hero burns.</summary>
    private DungeonUnit Source => Owner is Actor ? Owner : SetDamageData.sourceOwner ?? Owner;

    /// <param name="direction">Of unit length; with a fixed end the whole way there.</param>
    public void Init(DungeonUnit owner, LSVector2 direction)
    {
        Owner = owner;
        attackMask = owner.AttackGroupMask;
        SetStartPointAndDirection(Position, direction);
        EndPoint = StartPoint + direction;
    }

    /// <summary>
    /// Leaves EndPoint alone: the next Update of an enabled beam moves it, but a fixed end has to
    /// be set by the maker.
    /// </summary>
    public void SetStartPointAndDirection(LSVector2 start, LSVector2 dir)
    {
        StartPoint = start;
        StartDirection = dir;
    }

    public void SetDirection(LSVector2 dir) => StartDirection = dir;

    public override void SetPositionOffset(LSVector2 offset)
    {
        base.SetPositionOffset(offset);
        StartPoint = Position;
        // Holds for a fixed end, where the direction is the whole way; otherwise the next Update
        // of an enabled beam puts the end at the wall.
        EndPoint = StartPoint + StartDirection;
    }

    public void DoDestory() => DungeonUnitManager.Destroy(this);

    public override void Awake()
    {
        base.Awake();
        attacker = new Attacker(GameConfig.Instance.defaultHitFX, Data.attackInterval);
        wallLayer = PhysicsLayers.NameToLayer("Wall");
        hurtLayer = PhysicsLayers.NameToLayer("HurtBox");
    }

    public override void Start()
    {
        base.Start();
        // Forced damage skips inheritance altogether. The clone lets FromType be written without
        // changing an object that the record or the maker still holds.
        finalDamageData = (ForceDamageData ?? Data.dmgInherit.PreProcess(Data.dmg ?? new DamageData(), SetDamageData)).Clone();
        finalDamageData.FromType = SetDamageData.fromType;
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (currentState == LaserState.Disable)
        {
            return;
        }

        if (currentState == LaserState.Attacking && Owner is Monster { InFreeze: true })
        {
            // Comes before the attack, so a frozen monster's beam does no harm in this same
            // update. Nothing here switches it back after the thaw; that is up to whoever drives
            // the beam.
            CurrenState = LaserState.Prepare;
        }

        nowTimeTargets.Clear();
        if (!Data.isEndPointStatic)
        {
            // The length is a distance, so StartDirection must be of unit length here.
            EndPoint = StartPoint + StartDirection * FindWall();
        }

        if (currentState == LaserState.Attacking)
        {
            SendAttack();
        }

        foreach (var target in lastTimeTargets)
        {
            if (!nowTimeTargets.Contains(target))
            {
                // Forgets when the target was last hit, so that on its return it does not wait out
                // the rest of attackInterval. In Prepare the new list is empty, and everybody from
                // the last one is cleared.
                attacker.ClearAttackTargetTimeList(target);
            }
        }

        (lastTimeTargets, nowTimeTargets) = (nowTimeTargets, lastTimeTargets);
    }

    /// <summary>Hits everybody between the two ends.</summary>
    public void SendAttack()
    {
        var way = EndPoint - StartPoint;
        var direction = way.normalized;
        crossed.Clear();
        // Colliders are gathered first and attacked afterwards, so whatever an attack sets off
        // does not happen while the ray's hits are being walked through.
        foreach (var hit in Scene.PhysicsWorld.RaycastAll(StartPoint, direction, way.magnitude))
        {
            if (hit.collider.layer == hurtLayer)
            {
                crossed.Add(hit.collider);
            }
        }

        var width = new Lockstead.Physics2D.AABB(StartPoint - halfWidth, StartPoint + halfWidth);
        foreach (var collider in crossed)
        {
            // Who dashes through stays unharmed.
            if (collider.GetInParent<IDestructible>(true) is { } target and not Player { inDashState.IsTrue: true })
            {
                // Noted whether or not the attack does damage, since the list tells who is in the
                // beam. A dashing player is not noted and so counts as having left.
                nowTimeTargets.Add(target);
                Attacker.SendAttack(collider, attacker, StartPoint, width, direction, finalDamageData, Source, this, SetDamageData, damageType: DamageType.Laser);
            }
        }
    }

    private FP FindWall()
    {
        var length = farthest;
        foreach (var hit in Scene.PhysicsWorld.RaycastAll(StartPoint, StartDirection, farthest))
        {
            if (hit.collider.layer == wallLayer)
            {
                // Taking the minimum makes the order of the hits irrelevant: walls at 7 and 4 give
                // 4, and no wall leaves 99.
                length = LSMath.Min(length, LSVector2.Distance(StartPoint, hit.point));
            }
        }

        return length;
    }
}
