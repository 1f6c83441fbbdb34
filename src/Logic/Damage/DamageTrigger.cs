namespace GameLogic;

/// <summary>Config of an area that hurts whoever touches it.</summary>
public class DamageTriggerData
{
    public ShowFXData hitFXData;
    public float damageInterval;

    /// <summary>It catches up with whom it pushes: the interval holds for him too.</summary>
    public bool pushesAlong;

    [Ref(typeof(TrapDatabase))] public int trapDmgData;
    public DamageData damageData;

    /// <summary>The area does not move: hits point from its unit to the touched one.</summary>
    public bool isStatic = true;

    /// <summary>Asked anew for every area: the record is shared, and traps differ by chapter.</summary>
    public DamageData GetDamageData()
    {
        if (damageData != null)
        {
            return damageData;
        }

        var found = TrapDatabase.Instance.GetDamageDataByTrapID(trapDmgData, true);
        found.FromType = DamageFromType.Trap;
        return found;
    }
}

/// <summary>Turns the contacts of a trigger collider into hits.</summary>
public class DamageTrigger(DamageTriggerData data, LSCollider2D ownerCollider, DungeonUnit owner)
{
    private readonly Attacker attacker = new(data.hitFXData, data.damageInterval);
    private DamageData damage;
    private LSVector2 lastPosition;
    private LSVector2 lastDirection;

    public event Action<IDestructible, AttackInfo> onAttackOther;

    public FP lastMovedDistance { get; private set; }

    public void Start()
    {
        lastPosition = ownerCollider.Body.Position;
        lastMovedDistance = FP.Zero;
    }

    public void Update()
    {
        if (data.isStatic)
        {
            return;
        }

        var position = ownerCollider.Body.Position;
        var moved = position - lastPosition;
        lastMovedDistance = moved.magnitude;
        lastDirection = moved.normalized;
        lastPosition = position;
    }

    public void OnTriggerEnter2D(LSCollision2D col) => SendAttack(col);

    public void OnTriggerStay2D(LSCollision2D col) => SendAttack(col);

    public void OnTriggerExit2D(LSCollision2D col)
    {
        var target = col.collider.GetInParent<IDestructible>(true);
        if (target == null)
        {
            return;
        }

        if (!data.pushesAlong)
        {
            attacker.ClearAttackTargetTimeList(target);
        }

        (target as Player)?.Weapon?.OnAttackerClearOwner(attacker);
    }

    protected virtual void SendAttack(LSCollision2D col)
    {
        // Walls and the reach of devices are touched too.
        if (col.collider.GetInParent<IDestructible>(true) == null)
        {
            return;
        }

        var source = ownerCollider.GetInParent<DungeonUnit>(true);
        var direction = lastDirection;
        if (data.isStatic)
        {
            direction = (col.collider.GetInParent<DungeonUnit>(true).BodyPosition - source.BodyPosition).normalized;
        }

        damage ??= data.GetDamageData();
        Attacker.SendAttack(
            col.collider,
            attacker,
            ownerCollider.Body.Position,
            ownerCollider.GetBound(),
            direction,
            damage,
            source,
            source,
            TransmitDamageData.Default(owner, damage),
            null,
            onAttackOther);
    }
}
