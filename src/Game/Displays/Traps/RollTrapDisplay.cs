/*
 * Turns the arms towards the angle of the trap's first hitbox, a part of the way on each update,
 * and sounds while the trap is switched on. A trap without hitboxes leaves the arms as they are.
 */
using System;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A post with arms that go round.</summary>
public sealed class RollTrapDisplay : DungeonUnitDisplay<RollTrap>
{
    /// <summary>What turns; the whole display unless one is set.</summary>
    [Optional] public Transform target;

    [Optional] public Transform shadow;

    private SoundInstance audioInstance;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<TrapSwitchState>(OnTrapSwitchStateChanged);
    }

    public override void OnDisplayDeSpawned()
    {
        audioInstance.DetachAndStopAudio();
        base.OnDisplayDeSpawned();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (Entity is not { hitboxTransforms.Count: > 0 } trap)
        {
            return;
        }

        var turning = target ?? Transform;
        // The shorter way round: from 10 to 350 degrees the difference is 340, which becomes -20,
        // so the arms go back a little and not nearly once about.
        var way = MathF.IEEERemainder(trap.hitboxTransforms[0].rotation.AsFloat() - turning.Rotation, 360);
        // The share is held to 1, so a long frame ends on the angle and not beyond it.
        turning.Rotation += way * Math.Clamp(GameTime.Delta * DELTA_TIME_FACTOR, 0, 1);
        if (shadow != null)
        {
            shadow.Rotation = turning.Rotation;
        }
    }

    /// <summary>Heard only while it turns.</summary>
    private void OnTrapSwitchStateChanged(TrapSwitchState e)
    {
        audioInstance.DetachAndStopAudio();
        if (e.enable)
        {
            audioInstance = FmodPlayer.PlayEvent(Position, Entity.Data.audio);
        }
    }
}
