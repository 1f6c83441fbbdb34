/*
 * Plays one clip at a time from Play to Stop, with fades and an optional target to follow.
 * AudioManager calls Update each frame, which moves the fade on and ends the sound once its
 * source, fade-out or time is over. Stop clears Clip, by which AudioManager knows that it can take
 * the object back for another Play.
 */
using System;
using Gravenmoor.Engine;

namespace PewterTools.Audio;

/// <summary>A sound of <see cref="AudioManager"/>, used again for another once it has ended.</summary>
public sealed class PlayingSound
{
    private SoundInstance source;
    private Transform followTarget;
    private bool shouldFollowTarget;
    private float stopDelay;
    private float playingTime;
    private float volume;

    /// <summary>Seconds of a fade, and what of them has passed; it leads from one share of the volume to another.</summary>
    private float fadeDuration;
    private float fadeTime;
    private float fadeFrom;
    private float fadeTo;

    public string Clip { get; private set; }

    public bool Loops { get; private set; }

    public bool IsPlaying => Clip != null;

    internal void Play(in PlaySoundArgs args, SoundEvent routed, float fadeIn)
    {
        (Clip, Loops, volume, stopDelay, playingTime) = (args.clip, args.loop, args.volume, args.destroyDelay, 0);
        (followTarget, shouldFollowTarget) = (args.followTarget, args.followTarget != null);
        source = Sound.Create(args.clip, routed);
        source.SetPosition(args.point);
        source.Attach(followTarget);
        // Sets the volume before the source starts, so a fade-in begins silent.
        Fade(0, 1, fadeIn);
        source.Start();
    }

    public void Stop()
    {
        source.Stop(false);
        source.Release();
        (Clip, followTarget) = (null, null);
    }

    /// <summary>
    /// Share is read before Fade overwrites it, so a sound still fading in goes down from where it
    /// is, without a jump.
    /// </summary>
    public void FadeOut(float seconds) => Fade(Share, 0, seconds);

    internal void Update(float delta)
    {
        if (!IsPlaying)
        {
            return;
        }

        if (shouldFollowTarget)
        {
            if (!followTarget.GameObject.IsAlive())
            {
                Stop();
                return;
            }

            var rests = !followTarget.GameObject.ActiveInHierarchy;
            source.SetPaused(rests);
            // Returning before the times are added makes the fade and stopDelay wait as well.
            if (rests)
            {
                return;
            }
        }

        playingTime += delta;
        fadeTime = Math.Min(fadeTime + delta, fadeDuration);
        source.SetVolume(volume * Share);
        if (!source.IsPlaying || (fadeTo == 0 && fadeTime >= fadeDuration) || (stopDelay > 0 && stopDelay < playingTime))
        {
            Stop();
        }
    }

    /// <summary>Begins and ends softly.</summary>
    private float Share
    {
        get
        {
            // Without a duration the fade is at its end at once, and nothing is divided by zero.
            var t = fadeDuration > 0 ? fadeTime / fadeDuration : 1;
            // From 0 to 1, a quarter of the time gives 0.0625 * 2.5, about 0.16; half gives 0.5.
            return fadeFrom + (fadeTo - fadeFrom) * t * t * (3 - 2 * t);
        }
    }

    private void Fade(float from, float to, float seconds)
    {
        (fadeFrom, fadeTo, fadeDuration, fadeTime) = (from, to, seconds, 0);
        source.SetVolume(volume * Share);
    }
}
