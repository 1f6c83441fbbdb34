/*
 * Plays the animations and sounds of a rift's state, once at spawning and again on each change.
 * Animations are queued behind the running ones, while sounds replace the old ones at once.
 */
using CustomEvents;
using GameLogic;

namespace Brindlex;

/// <summary>A rift, open or closed.</summary>
public sealed class RiftDisplay : InteractableDungeonUnitDisplay<Rift>
{
    private DeviceAnimations animations;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<StateChanged>(OnStateChanged);
        PlayAnimation(Entity.CurrentState);
    }

    public override void OnDisplayDeSpawned()
    {
        animations.StopSounds();
        base.OnDisplayDeSpawned();
    }

    /// <summary>The state's animations follow what plays already.</summary>
    public void PlayAnimation(Rift.RiftState state)
    {
        // A state without a row changes nothing: the last animation and its sounds go on.
        if (Entity.Data.animations.TryGetValue(state, out var row))
        {
            animations.Queue(row);
            animations.Sound(row, this);
        }
    }

    protected override void Awake()
    {
        base.Awake();
        animations = new DeviceAnimations(GameObject);
    }

    /// <summary>
    /// Takes the state from the unit, not from the event.
    /// </summary>
    private void OnStateChanged(StateChanged e) => PlayAnimation(Entity.CurrentState);
}
