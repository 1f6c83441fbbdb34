using CustomEvents;

namespace GameLogic;

public class PrefabDataArrowDevice : PrefabData
{
    [Ref(typeof(ProjectileDatabase))] public int projectileID;
    [Ref(typeof(TrapDatabase))] public int trapID;

    /// <summary>From the device to its muzzle.</summary>
    public LSVector2 shotPosition;

    public Direction shotDirection;

    /// <summary>It fires by itself while it is switched on.</summary>
    public bool isTimer;

    /// <summary>Seconds from switching on to the first shot.</summary>
    public FP delayTime;

    public FP intervalTime = 1;
    public Collider2DData platformBoxData;
}

/// <summary>Shoots in one direction, again and again, while the room is fought in.</summary>
public class ArrowDevice : DungeonUnit<PrefabDataArrowDevice>, ISwitchable, ITriggerable
{
    private TimerTask task;
    private bool enable = true;
    private DamageData finalDamageData;
    private FireMode fireMode;

    public override int AttackGroupMask => GroupIdentity.Normal | GroupIdentity.Monster;

    /// <summary>Seconds until the next shot, so that its display can warn.</summary>
    public FP? TimeToShot => enable && task != null ? task.InvokTime - LogicTimer.Now : null;

    public override void Awake()
    {
        base.Awake();
        AddCollider(Data.platformBoxData, null);
        fireMode = new FireModeNormalData().CreateEntity();
        finalDamageData = TrapDatabase.Instance.GetDamageDataByTrapID(Data.trapID, true);
    }

    public override void Start()
    {
        base.Start();
        enable = false;
        Scene.AddSwitchableTrap(this);
    }

    public override void OnDestroy()
    {
        Close();
        base.OnDestroy();
    }

    /// <summary>Fires once, if it is switched on.</summary>
    public void OnTrigger()
    {
        if (!enable)
        {
            return;
        }

        var start = Position + Data.shotPosition;
        var damage = TransmitDamageData.Default(this, finalDamageData.value, finalDamageData.hpRatio);
        damage.fromType = DamageFromType.Trap;
        fireMode.Shoot(Data.projectileID, start, start + Data.shotDirection.ToVector(), damage);
        InvokeEvent(new OnTrapTriggerred { unit = this });
    }

    public void OnUnTrigger() { }

    public bool CanBeClosedByPlayer() => true;

    public void Open()
    {
        if (enable)
        {
            return;
        }

        enable = true;
        if (Data.isTimer)
        {
            task = LogicTimer.Get().Start(Data.delayTime.AsFloat(), Data.intervalTime.AsFloat(), _ => OnTrigger());
        }
    }

    public void Close()
    {
        enable = false;
        task?.Stop();
    }
}
