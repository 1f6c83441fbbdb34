/*
 * Lets a placed thing sound when it starts or is destroyed, as playOn says, or whenever Play is
 * called. Play draws a clip and its volume by audioID, then hands them to AudioManager with the
 * place and reach set here. It keeps no hold on the sound.
 */
using System.Numerics;
using Gravenmoor.Engine;

namespace PewterTools.Audio;

public enum PlaySoundOn
{
    None = 0,
    Start = 1,
    Destroy = 2,
}

/// <summary>What a placed thing sounds like, by its number in content/placed_sounds.yaml.</summary>
public sealed class PlaySound : Component
{
    public AudioMixerType type = AudioMixerType.Sound;
    public int audioID;

    /// <summary>Without one a loop goes on when the thing is gone.</summary>
    public Transform followTarget;

    public bool is3DSound = true;
    public bool loop;
    public float minDistance = 2;
    public float maxDistance = 12;
    public PlaySoundOn playOn = PlaySoundOn.Start;

    public void Play(Transform follow)
    {
        var (clip, volume) = AudioManager.GetData(audioID);
        if (clip != null)
        {
            var place = Transform.Position;
            AudioManager.Instance.PlaySoundFX(new PlaySoundArgs(type, clip, volume, loop, is3DSound, new Vector2(place.X, place.Y), minDistance, maxDistance, follow));
        }
    }

    protected override void Start()
    {
        if (playOn == PlaySoundOn.Start)
        {
            Play(followTarget);
        }
    }

    protected override void OnDestroy()
    {
        if (playOn == PlaySoundOn.Destroy)
        {
            // A sound that followed the dying thing would end with it; without a target it plays
            // out where the thing stood.
            Play(null);
        }
    }
}
