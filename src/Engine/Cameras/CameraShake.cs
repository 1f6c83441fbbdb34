/*
 * Drives two effects on a camera without moving its object. The shake component keeps a list of
 * running shakes, ages them in each LateUpdate and writes their clamped sum into the camera's
 * Offset, which the View matrix applies. The transition component restarts its age in
 * TransitionEnter, advances it in Update and paints a fading cover in OnPostRender, the only time
 * when Camera.PostList is set. Both find the camera on their own object.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>How hard a shake is in units, across and up, and how long it lasts.</summary>
public sealed record ShakePreset(float StrengthX, float StrengthY, float Duration, float Frequency = 22);

/// <summary>Shakes the picture of the camera on its object. Several shakes add up, but only so far.</summary>
public sealed class CameraShake : Component
{
    private const float Limit = 0.45f;

    private readonly List<(ShakePreset Preset, float Age, float Seed)> running = [];
    private Camera shaken;

    public static CameraShake Instance { get; private set; }

    public void Shake(ShakePreset preset)
    {
        if (Enabled)
        {
            // The random seed shifts the waves, so that two shakes of one preset don't swing in
            // step and simply double.
            running.Add((preset, 0, GameRandom.Range(0f, 100f)));
        }
    }

    public void StopShaking()
    {
        running.Clear();
        // Cleared here because a disabled component gets no LateUpdate that would bring the
        // picture back.
        shaken.Offset = Vector2.Zero;
    }

    protected internal override void Awake()
    {
        Instance = this;
        shaken = GetComponent<Camera>();
    }

    protected internal override void OnDisable() => StopShaking();

    protected internal override void LateUpdate()
    {
        var offset = Vector2.Zero;
        // Runs backwards, since RemoveAt moves later entries down and a forward loop would skip
        // one.
        for (var i = running.Count - 1; i >= 0; i--)
        {
            var (preset, age, seed) = running[i];
            age += GameTime.Delta;
            if (age >= preset.Duration)
            {
                running.RemoveAt(i);
                continue;
            }

            running[i] = (preset, age, seed);
            // The strength falls with the square of the time left: halfway through, a StrengthX of
            // 0.4 reaches at most 0.25 * 0.4 = 0.1. Halving the sum of two sines keeps it between
            // -1 and 1.
            var left = 1 - age / preset.Duration;
            var beat = age * preset.Frequency + seed;
            offset += left * left * new Vector2(
                preset.StrengthX * (MathF.Sin(beat * 2.1f) + MathF.Sin(beat * 3.7f)) / 2,
                preset.StrengthY * (MathF.Sin(beat * 2.7f + 1) + MathF.Sin(beat * 4.3f)) / 2);
        }

        shaken.Offset = Vector2.Clamp(offset, new Vector2(-Limit), new Vector2(Limit));
    }
}

/// <summary>Covers the view and opens it again, when a hero or a room changes.</summary>
public sealed class CameraTransition : Component
{
    /// <summary>
    /// Starts past any duration, so that nothing is covered before the first TransitionEnter.
    /// </summary>
    private float age = float.MaxValue;

    public static CameraTransition Instance { get; private set; }

    public Color Color { get; set; } = Color.Hex("#1B1033");

    public float Duration { get; set; } = 0.45f;

    public bool IsPlaying => age < Duration;

    /// <summary>From covered to open.</summary>
    public void TransitionEnter() => age = 0;

    protected internal override void Awake() => Instance = this;

    protected internal override void Update() => age += IsPlaying ? GameTime.UnscaledDelta : 0;

    protected internal override void OnPostRender()
    {
        if (IsPlaying)
        {
            var camera = GetComponent<Camera>();
            // The sort key holds the layer in one byte, so 255 lies in front of every lower layer.
            Camera.PostList.Sort(255, 0);
            // Replaces the colour's own opacity: 1 at the start, 0.75 at half the duration, since
            // the quadratic ease is at 0.25 there.
            Camera.PostList.Fill(camera.WorldRect, Color.WithAlpha(1 - Ease.InQuad.At(age / Duration)));
        }
    }
}
