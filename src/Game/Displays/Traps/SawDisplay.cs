/*
 * Moves the blade after the saw's hitbox by way of a trail, and spins and sounds it between the
 * switch events. The trail must begin at spawn before OnUpdate follows it.
 */
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A slot in the floor, and the blade that runs in it.</summary>
public sealed class SawDisplay : DungeonUnitDisplay<Saw>
{
    public Transform blade;
    public TweenAnimation spin;

    private Trail trail;
    private SoundInstance sawAudio;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<TrapSwitchState>(OnTrapSwitchStateChanged);
        // Set down at the hitbox at once, so that a blade used before does not start from its old
        // place.
        blade.Position = Entity.hitboxTransform.position.ToVector();
        trail.Begin(Entity.hitboxTransform.position.ToVector2());
        spin.Enabled = false;
    }

    public override void OnDisplayDeSpawned()
    {
        sawAudio.DetachAndStopAudio();
        base.OnDisplayDeSpawned();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (Entity is { } saw)
        {
            trail.Follow(saw.hitboxTransform.position.ToVector2());
            // The blade stands where the trail shows it, not at the hitbox itself, and its depth
            // is held at 0.
            blade.Position = trail.Shown with { Z = 0 };
        }
    }

    /// <summary>Turns and is heard only while it runs.</summary>
    private void OnTrapSwitchStateChanged(TrapSwitchState e)
    {
        spin.Enabled = e.enable;
        // Comes before the new sound, so two switch-on events in a row leave one sound running.
        sawAudio.DetachAndStopAudio();
        if (e.enable)
        {
            sawAudio = FmodPlayer.PlayEventOnObj(BodyPosition, blade.GameObject, Entity.Data.audio);
        }
    }
}
