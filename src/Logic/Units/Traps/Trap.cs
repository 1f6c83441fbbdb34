using CustomEvents;

namespace GameLogic;

/// <summary>Something that a touch or a switch sets off.</summary>
public interface ITriggerable
{
    void OnTrigger();

    void OnUnTrigger();
}

public abstract class PrefabDataTrap : PrefabData
{
    /// <summary>Seconds for which it hurts once it is set off.</summary>
    public FP duringTime;

    public PlayFmodSoundParam trapAudio;
    public Collider2DData hitBoxData;
    public DamageTriggerData damageData;
}

/// <summary>A piece of floor that hurts players while it is armed. Monsters know where to step.</summary>
public abstract class Trap : DungeonUnit<PrefabDataTrap>, ITriggerable
{
    public enum TrapState
    {
        Inactive = 0,
        Active = 1,
        Disable = 2,
    }

    protected LSCollider2D hitBox;
    protected DamageTrigger damageTrigger;
    protected TimerTask task;
    private TrapState currentState;

    public override int AttackGroupMask => GroupIdentity.Normal | GroupIdentity.Monster;

    public TrapState CurrentState
    {
        get => currentState;
        set
        {
            currentState = value;
            InvokeEvent(new StateChanged { state = (int)value });
        }
    }

    /// <summary>It hurts whoever touches it.</summary>
    public virtual bool IsArmed => hitBox is { IsBodyInitialized: true, Body.Enabled: true };

    /// <summary>Seconds until it is armed the next time, so that its display can warn; nothing when that is not settled.</summary>
    public virtual FP? TimeToArming => null;

    public override void Awake()
    {
        base.Awake();
        currentState = TrapState.Inactive;
        hitBox = Data.hitBoxData.CreateEntity(this);
        hitBox.lsRigidBody = LSRigidBody2D.Kinematic(hitBox);
        AddCollider(hitBox, null);
        damageTrigger = new DamageTrigger(Data.damageData, hitBox, this);
        hitBox.Body.Enabled = false;
        CurrentState = TrapState.Inactive;
    }

    public override void OnDestroy()
    {
        task?.Stop();
        task = null;
        base.OnDestroy();
    }

    protected override DamageTrigger TriggerOf(LSCollision2D touch) => damageTrigger;

    /// <summary>Arms it for a while.</summary>
    public void OnTrigger()
    {
        if (hitBox.Shape == null)
        {
            return;
        }

        hitBox.Body.Enabled = true;
        InvokeEvent(new OnTrapTriggerred { unit = this });
        CurrentState = TrapState.Active;
        task = LogicTimer.Get().Start(Data.duringTime.AsFloat(), _ => OnUnTrigger());
    }

    public void OnUnTrigger()
    {
        CurrentState = TrapState.Inactive;
        if (hitBox.Shape != null)
        {
            hitBox.Body.Enabled = false;
            task = null;
        }
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class Trap<TData> : Trap, IConfiguredBy<TData> where TData : PrefabDataTrap
{
    public new TData Data => (TData)base.Data;
}
