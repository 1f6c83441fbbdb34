/*
 * Shows the parts for the plate's state and plays the animation its data names for that state.
 * Awake makes both helpers once, and despawning stops the sounds of the animations.
 */
using CustomEvents;
using GameLogic;

namespace Brindlex;

/// <summary>The plate that switches a room's traps off.</summary>
public sealed class TrapSwitchDisplay : DungeonUnitDisplay<TrapSwitch>
{
    private DeviceAnimations animations;
    private DeviceStates states;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<StateChanged>(OnStateChanged);
        // At spawn the state is only shown; its animation is kept for a change.
        states.Show(Entity.CurrentState.ToString());
    }

    public override void OnDisplayDeSpawned()
    {
        animations.StopSounds();
        base.OnDisplayDeSpawned();
    }

    protected override void Awake()
    {
        base.Awake();
        animations = new DeviceAnimations(GameObject);
        states = new DeviceStates(GameObject);
    }

    private void OnStateChanged(StateChanged e)
    {
        var state = Entity.CurrentState;
        states.Show(state.ToString());
        // A state without an entry changes the parts shown and plays nothing.
        if (Entity.Data.animations.TryGetValue(state, out var animation))
        {
            animations.Play([animation], this);
        }
    }
}
