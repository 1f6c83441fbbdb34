/*
 * Turns linear progress into eased progress by arithmetic on the enum's number. At handles Linear
 * and Spring itself; for the rest it finds a curve and a variant, and derives the out and
 * both-halves variants from the single rising form in In.
 */
using System;

namespace Gravenmoor.Engine;

/// <summary>
/// The order is part of the calculation: after Linear come groups of in, out and in-out, and Spring
/// stays outside them.
/// </summary>
public enum Ease
{
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InElastic, OutElastic, InOutElastic,
    InBack, OutBack, InOutBack,
    InBounce, OutBounce, InOutBounce,
    Spring,
}

public static class Eases
{
    /// <summary>Maps 0..1 to 0..1; the livelier ones leave that range on their way.</summary>
    public static float At(this Ease ease, float t)
    {
        t = Math.Clamp(t, 0, 1);
        if (ease == Ease.Linear)
        {
            return t;
        }

        if (ease == Ease.Spring)
        {
            return (MathF.Sin(t * MathF.PI * (0.2f + 2.5f * t * t * t)) * MathF.Pow(1 - t, 2.2f) + t) * (1 + 1.2f * (1 - t));
        }

        // Three in a row share a curve: in, out, and both halves.
        var curve = ((int)ease - 1) / 3;
        // InOutCubic is 9: 8 / 3 gives curve 2, the cube, and 8 % 3 gives 2, both halves; t = 0.25
        // then yields 0.5³ / 2 = 0.0625.
        return (((int)ease - 1) % 3) switch
        {
            0 => In(curve, t),
            1 => 1 - In(curve, 1 - t),
            _ => t < 0.5f ? In(curve, 2 * t) / 2 : 1 - In(curve, 2 - 2 * t) / 2,
        };
    }

    private static float In(int curve, float t) => curve switch
    {
        0 => 1 - MathF.Cos(t * MathF.PI / 2),
        1 => t * t,
        2 => t * t * t,
        3 => t * t * t * t,
        4 => t * t * t * t * t,
        5 => t <= 0 ? 0 : MathF.Pow(2, 10 * t - 10),
        6 => 1 - MathF.Sqrt(1 - t * t),
        7 => t is <= 0 or >= 1 ? t : -MathF.Pow(2, 10 * t - 10) * MathF.Sin((t * 10 - 10.75f) * MathF.Tau / 3),
        8 => t * t * (2.70158f * t - 1.70158f),
        _ => 1 - BounceOut(1 - t),
    };

    private static float BounceOut(float t)
    {
        const float steep = 7.5625f;
        // One parabola, shifted for each bounce, whose pieces meet at 1: at t = 1 / 2.75 the
        // second gives 0.25 + 0.75.
        var (shift, floor) = t < 1 / 2.75f ? (0, 0) : t < 2 / 2.75f ? (1.5f, 0.75f) : t < 2.5f / 2.75f ? (2.25f, 0.9375f) : (2.625f, 0.984375f);
        t -= shift / 2.75f;
        return steep * t * t + floor;
    }
}
