/*
 * Blends the skeleton's tint between two colours along a curve. Once playing, Update evaluates the
 * curve at the elapsed share of duration and adds the frame time. At the end of a pass it either
 * carries on into the next one or stops and raises onFinish.
 */
using System;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Pulses the colour of the skeleton on its object.</summary>
public sealed class SpineAnimationColor : Component
{
    public Color from = Color.White;
    public Color to = new(1, 1, 1, 0);

    /// <summary>Seconds of one pass.</summary>
    public float duration = 0.35f;
    public AnimationCurve aniCurve = new((0, 0, 0, 0), (0.5f, 1, 0, 0), (1, 0, 0, 0));
    public bool loop;
    public bool playOnStart = true;

    private bool playing;
    private float playingTime;
    private SkeletonAnimation skeletonAnimation;

    public event Action onFinish;

    public void Play() => playing = true;

    /// <summary>
    /// Keeps the elapsed time and the tint, so Play resumes where it left off; Stop rewinds and
    /// restores the from colour.
    /// </summary>
    public void Pause() => playing = false;

    public void Stop()
    {
        playing = false;
        playingTime = 0;
        if (skeletonAnimation != null)
        {
            skeletonAnimation.tintColor = from;
        }
    }

    /// <summary>The blinking of someone who cannot be hurt.</summary>
    public void SetToBlinkData()
    {
        from = Color.White;
        to = Color.White.WithAlpha(100 / 255f);
        duration = 0.35f;
        playOnStart = false;
        aniCurve = new((0, 0, 0, 0), (0.5637319f, 1, 0.19227114f, 0.19227114f), (0.8573088f, 1, -0.19701889f, -6.1095004f), (1, 0, -3.338586f, -3.338586f));
    }

    protected override void Start()
    {
        skeletonAnimation = GetComponent<SkeletonAnimation>();
        // The or keeps a Play that was called before Start.
        playing |= playOnStart;
    }

    protected override void Update()
    {
        if (!playing || skeletonAnimation == null)
        {
            return;
        }

        var progress = playingTime / duration;
        // A long frame can leave more than one pass on the clock; the fraction brings it back into
        // the curve, so 1.25 is read at 0.25.
        skeletonAnimation.tintColor = Color.Lerp(from, to, aniCurve.Evaluate(progress - MathF.Floor(progress)));
        playingTime += GameTime.Delta;
        if (playingTime < duration)
        {
            return;
        }

        if (loop)
        {
            playingTime -= duration;
        }
        else
        {
            // Stopping before the event lets a handler call Play and begin a new pass from zero.
            Stop();
            onFinish?.Invoke();
        }
    }
}
