/*
 * Closes the traps of a scene when a player steps on a plate. Start sets the switch to Idle, and
 * the first touch by a player turns it to Disable and calls the scene's CloseTraps. No path leads
 * back from there short of another Start, so later touches do nothing.
 */
using CustomEvents;

namespace GameLogic;

public class PrefabDataTrapSwitch : PrefabData
{
    public OptimizedSortedDictionary<TrapSwitch.TrapSwitchState, AnimationData> animations = new();
    public Collider2DData triggerColliderData;
}

/// <summary>A player who steps on it switches off every trap of the room, once.</summary>
public class TrapSwitch : DungeonUnit<PrefabDataTrapSwitch>
{
    public enum TrapSwitchState
    {
        Idle = 0,
        Disable = 1,
    }

    private TrapSwitchState currentState;

    public TrapSwitchState CurrentState
    {
        get => currentState;
        private set
        {
            currentState = value;
            InvokeEvent(new StateChanged { state = (int)value });
        }
    }

    public override void Awake()
    {
        base.Awake();
        AddCollider(Data.triggerColliderData, null);
    }

    public override void Start()
    {
        base.Start();
        // Goes through the property although Idle is the default, so that listeners get the event.
        CurrentState = TrapSwitchState.Idle;
    }

    public override void OnTriggerEnter(LSCollision2D collision)
    {
        base.OnTriggerEnter(collision);
        // Monsters and shots have no Player among their parents and are ignored.
        if (currentState != TrapSwitchState.Disable && collision.collider.GetInParent<Player>() != null)
        {
            CurrentState = TrapSwitchState.Disable;
            Scene.CloseTraps();
        }
    }
}
