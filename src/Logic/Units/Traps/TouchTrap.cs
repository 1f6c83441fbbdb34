/*
 * Arms a trap some time after something enters its plate. The plate is a child Trigger object that
 * calls Touch on its trap, and Touch starts a timer that ends in the inherited OnTrigger. The
 * enable flag, set by Open and cleared by Close, decides whether the plate passes a touch on.
 */
namespace GameLogic;

public class PrefabDataTouchTrap : PrefabDataTrap
{
    /// <summary>Seconds from the touch to the arming.</summary>
    public FP delayTime;

    public Collider2DData triggerColliderData;
}

/// <summary>Is armed a moment after somebody steps on it.</summary>
public class TouchTrap : Trap<PrefabDataTouchTrap>, ISwitchable
{
    private readonly Trigger touchTrigger = new();
    private FP nextArming;

    /// <summary>Touches count.</summary>
    public bool enable = true;

    /// <summary>
    /// A touch at time 10 with a delay of 0.5 gives 0.3 at 10.2, and nothing once 10.5 has passed.
    /// </summary>
    public override FP? TimeToArming => nextArming >= LogicTimer.Now ? nextArming - LogicTimer.Now : null;

    public override void Awake()
    {
        base.Awake();
        // Shares the trap's transform, so the plate stays where the trap is.
        touchTrigger.Transform = Transform;
        touchTrigger.AddColliderToScene(Scene, Data.triggerColliderData, null);
        AddChild(touchTrigger);
    }

    public override void Start()
    {
        base.Start();
        Scene.AddSwitchableTrap(this);
    }

    public override void OnDestroy()
    {
        Close();
        base.OnDestroy();
    }

    /// <summary>Every touch arms it once.</summary>
    public void Touch()
    {
        nextArming = LogicTimer.Now + Data.delayTime;
        LogicTimer.Get().Start(Data.delayTime.AsFloat(), _ =>
        {
            // This timer is not kept and so not stopped in OnDestroy; it may fire when the trap is
            // already marked as destroyed.
            if (!MarkDestroy)
            {
                OnTrigger();
            }
        });
    }

    public bool CanBeClosedByPlayer() => true;

    public void Open() => enable = true;

    public void Close()
    {
        enable = false;
        CurrentState = TrapState.Disable;
    }
}

/// <summary>The plate of a touch trap.</summary>
public class Trigger : LSGameObject
{
    public override void OnTriggerEnter(LSCollision2D collision)
    {
        base.OnTriggerEnter(collision);
        // The trap's own hit box must not set it off.
        if (Owner is TouchTrap { enable: true } trap && collision.gameObject != trap)
        {
            trap.Touch();
        }
    }
}
