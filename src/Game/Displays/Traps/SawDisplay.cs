using System.Numerics;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A slot in the floor, and the blade that runs in it.</summary>
public sealed class SawDisplay : DungeonUnitDisplay<Saw>
{
    private const float BladeSmoothTime = 0.1f;

    public Transform blade;
    public TweenAnimation spin;

    private Vector2 speed;
    private SoundInstance sawAudio;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<TrapSwitchState>(OnTrapSwitchStateChanged);
        blade.Position = Entity.hitboxTransform.position.ToVector();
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
        if (Entity is { } saw && GameTime.Delta > 0)
        {
            var here = blade.Position;
            blade.Position = new Vector3(Smooth.Damp(new Vector2(here.X, here.Y), saw.hitboxTransform.position.ToVector2(), ref speed, BladeSmoothTime, GameTime.Delta), 0);
        }
    }

    /// <summary>Turns and is heard only while it runs.</summary>
    private void OnTrapSwitchStateChanged(TrapSwitchState e)
    {
        spin.Enabled = e.enable;
        sawAudio.DetachAndStopAudio();
        if (e.enable)
        {
            sawAudio = FmodPlayer.PlayEventOnObj(BodyPosition, blade.GameObject, Entity.Data.audio);
        }
    }
}
