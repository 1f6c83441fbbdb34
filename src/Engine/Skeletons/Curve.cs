/*
 * Works out the value of one animated bone property at a given time, from keys held in parallel
 * arrays. At finds the keys on either side of the time, and Ease bends the share of the way
 * between them. Nothing is remembered between calls, so times may be asked for in any order.
 */
using System;

namespace Gravenmoor.Engine;

/// <summary>How a value travels to a key from the one before it.</summary>
public enum CurveEase : byte
{
    Soft,
    Line,
    In,
    Out,
    Back,
    Hold,
    Bounce,
    Elastic,
}

/// <summary>What a curve moves. Values are added to the pose at rest.</summary>
public enum CurveChannel : byte
{
    X,
    Y,
    Rotation,
    ScaleX,
    ScaleY,
    Alpha,
}

/// <summary>A value of one bone over the time of an animation.</summary>
public sealed class Curve
{
    public int Bone;
    public CurveChannel Channel;
    public float[] Times, Values;
    public CurveEase[] Eases;

    /// <summary>
    /// Needs at least one key and ascending times; outside them the first or last value holds.
    /// </summary>
    public float At(float time)
    {
        var times = Times;
        if (time <= times[0])
        {
            return Values[0];
        }

        // Stops at the first key later than the time, so the division below never meets a zero
        // span.
        var next = 1;
        while (next < times.Length && times[next] <= time)
        {
            next++;
        }

        if (next == times.Length)
        {
            return Values[next - 1];
        }

        var share = (time - times[next - 1]) / (times[next] - times[next - 1]);
        // The ease is that of the key ahead; Hold therefore keeps the old value until that key's
        // time.
        return Values[next - 1] + (Values[next] - Values[next - 1]) * Ease(Eases[next], share);
    }

    /// <summary>
    /// Back and Elastic overshoot 1 on the way: Back at 0.5 gives 1.0875.
    /// </summary>
    private static float Ease(CurveEase ease, float t)
    {
        var rest = 1 - t;
        return ease switch
        {
            CurveEase.Soft => t * t * (3 - 2 * t),
            CurveEase.In => t * t * t,
            CurveEase.Out => 1 - rest * rest * rest,
            CurveEase.Back => 1 - rest * rest * (2.7f * rest - 1.7f),
            CurveEase.Hold => 0,
            CurveEase.Bounce => Bounce(t),
            CurveEase.Elastic => 1 - MathF.Exp(-5 * t) * MathF.Cos(t * 14) * rest,
            _ => t,
        };
    }

    /// <summary>
    /// The later arcs shift t before squaring it: 0.5 becomes about -0.045 and gives 0.7656.
    /// </summary>
    private static float Bounce(float t)
    {
        const float height = 7.5625f;
        return t switch
        {
            < 1 / 2.75f => height * t * t,
            < 2 / 2.75f => height * (t -= 1.5f / 2.75f) * t + 0.75f,
            < 2.5f / 2.75f => height * (t -= 2.25f / 2.75f) * t + 0.9375f,
            _ => height * (t -= 2.625f / 2.75f) * t + 0.984375f,
        };
    }
}
