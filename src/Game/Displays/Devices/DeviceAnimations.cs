using System.Collections.Generic;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The skeletons of a device, which play the rows of animations that its record gives for a state.</summary>
public sealed class DeviceAnimations
{
    private readonly List<SkeletonAnimation> skeletons = [];

    private SoundInstance startAudio;
    private SoundInstance loopAudio;

    public DeviceAnimations(GameObject device) => device.GetComponentsInChildren(skeletons, true);

    /// <summary>Lets the row follow what plays already.</summary>
    public void Queue(AnimationData[] row)
    {
        foreach (var skeleton in skeletons)
        {
            foreach (var animation in row ?? [])
            {
                skeleton.State.AddAnimation(0, animation.animationName, animation.loop, 0);
            }
        }
    }

    /// <summary>Plays the row at once, with its sounds.</summary>
    public void Play(AnimationData[] row, DungeonUnitDisplay display)
    {
        StopSounds();
        if (row is not { Length: > 0 })
        {
            return;
        }

        foreach (var skeleton in skeletons)
        {
            skeleton.State.ClearTracks();
        }

        Queue(row);
        Sound(row, display);
    }

    /// <summary>The sounds of a row; those of its last animation stay until the next state.</summary>
    public void Sound(AnimationData[] row, DungeonUnitDisplay display)
    {
        foreach (var animation in row)
        {
            StopSounds();
            startAudio = FmodPlayer.PlayEventOnObj(display.BodyPosition, display.GameObject, animation.startAudio);
            loopAudio = FmodPlayer.PlayEventOnObj(display.BodyPosition, display.GameObject, animation.loopAudio);
        }
    }

    public void StopSounds()
    {
        startAudio.DetachAndStopAudio();
        loopAudio.DetachAndStopAudio();
        (startAudio, loopAudio) = (default, default);
    }
}
