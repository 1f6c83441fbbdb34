/*
 * Shows its touched parts and sounds when the trigger event comes. Nothing here turns it back
 * afterwards; only the next spawn shows the first state again, with the states holder that Awake
 * made.
 */
using CustomEvents;
using GameLogic;

namespace Brindlex;

/// <summary>A plate or a thread that answers whoever wakes the others with it.</summary>
public sealed class TouchTriggerDisplay : DungeonUnitDisplay<TouchTrigger>
{
    public PlayFmodSoundParam audio;

    private DeviceStates states;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<OnTrapTriggerred>(OnTrapTriggerred);
        states.Show("");
    }

    protected override void Awake()
    {
        base.Awake();
        states = new DeviceStates(GameObject);
    }

    private void OnTrapTriggerred(OnTrapTriggerred e)
    {
        states.Show("Touched");
        FmodPlayer.PlayEventOneShot(Position, audio);
    }
}
