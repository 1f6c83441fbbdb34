/*
 * Shows the parts that belong to the bowl's state, and lets the suction be heard only while it
 * attacks. Spawning and each change of state both go through UpdateStateGameobject.
 */
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A bowl that draws everybody in.</summary>
public sealed class BlackHoleDeviceDisplay : DungeonUnitDisplay<BlackHoleDevice>
{
    private DeviceStates states;
    private SoundInstance warningAudioInstance;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<StateChanged>(OnStateChanged);
        // The event tells only of later changes, so the state it spawns in is shown here.
        UpdateStateGameobject(Entity.CurrentState);
    }

    public override void OnDisplayDeSpawned()
    {
        warningAudioInstance.DetachAndStopAudio();
        base.OnDisplayDeSpawned();
    }

    protected override void Awake()
    {
        base.Awake();
        states = new DeviceStates(GameObject);
    }

    private void OnStateChanged(StateChanged e) => UpdateStateGameobject((BlackHoleDevice.StateType)e.state);

    private void UpdateStateGameobject(BlackHoleDevice.StateType type)
    {
        states.Show(type.ToString());
        // Stopped on every change, even to Attacking again; otherwise the new instance would
        // replace the only handle to one still sounding.
        warningAudioInstance.DetachAndStopAudio();
        if (type == BlackHoleDevice.StateType.Attacking)
        {
            warningAudioInstance = FmodPlayer.PlayEvent(Position, Entity.Data.suckSound);
        }
    }
}
