/*
 * Computes eased values between a start and an end in fixed-point numbers. A caller turns an Ease
 * into a function through GetEasingFunction and then calls it with start, end and progress. Short
 * curves are lambdas in the table, longer ones are methods that share the helpers Power, Exp,
 * InOut and Wave. Nothing changes after static initialisation, so a result depends only on the
 * arguments.
 */
namespace GameLogic;

/// <summary>Curves by which values change over time; stored by number.</summary>
public enum Ease
{
    /// <summary>
    /// The number is also the index into functions, so inserting or moving a member shifts what
    /// stored numbers mean.
    /// </summary>
    EaseInQuad,
    EaseOutQuad,
    EaseInOutQuad,
    EaseInCubic,
    EaseOutCubic,
    EaseInOutCubic,
    EaseInQuart,
    EaseOutQuart,
    EaseInOutQuart,
    EaseInQuint,
    EaseOutQuint,
    EaseInOutQuint,
    EaseInSine,
    EaseOutSine,
    EaseInOutSine,
    EaseInExpo,
    EaseOutExpo,
    EaseInOutExpo,
    EaseInCirc,
    EaseOutCirc,
    EaseInOutCirc,
    Linear,
    Spring,
    EaseInBounce,
    EaseOutBounce,
    EaseInOutBounce,
    EaseInBack,
    EaseOutBack,
    EaseInOutBack,
    EaseInElastic,
    EaseOutElastic,
    EaseInOutElastic,
    PingPong,
    OnlyStart,
    OnlyEnd,
}

/// <summary>The curves in fixed-point numbers; the order of every product is part of the result.</summary>
public static class EasingFunction
{
    /// <summary>
    /// Progress runs from 0 to 1. Spring clamps it, but EaseInCirc, for one, would take the root of
    /// a negative number above 1.
    /// </summary>
    public delegate FP Function(FP start, FP end, FP value);

    private static readonly FP half = 0.5f;
    private static readonly FP back = 1.70158f;
    /// <summary>
    /// Static fields initialise in textual order, so back has to stand above this line.
    /// </summary>
    private static readonly FP backInOut = back * 1.525f;
    private static readonly FP elasticPeriod = FP.One * 0.3f;
    private static readonly FP bounce = 7.5625f;

    /// <summary>
    /// Entries stand in the order of Ease. The third last, PingPong, goes out and back: progress
    /// 0.25 gives the midpoint, 0.5 the end and 1 the start again.
    /// </summary>
    private static readonly Function[] functions =
    [
        (s, e, v) => (e - s) * v * v + s,
        (s, e, v) => -(e - s) * v * (v - 2) + s,
        EaseInOutQuad,
        (s, e, v) => (e - s) * v * v * v + s,
        (s, e, v) => (e - s) * (Power(v - 1, 3) + 1) + s,
        (s, e, v) => InOut(s, e, v, 3),
        (s, e, v) => (e - s) * v * v * v * v + s,
        (s, e, v) => -(e - s) * (Power(v - 1, 4) - 1) + s,
        (s, e, v) => InOut(s, e, v, 4),
        (s, e, v) => (e - s) * v * v * v * v * v + s,
        (s, e, v) => (e - s) * (Power(v - 1, 5) + 1) + s,
        (s, e, v) => InOut(s, e, v, 5),
        (s, e, v) => -(e - s) * LSMath.Cos(v * (LSMath.Pi * half)) + (e - s) + s,
        (s, e, v) => (e - s) * LSMath.Sin(v * (LSMath.Pi * half)) + s,
        (s, e, v) => -(e - s) * half * (LSMath.Cos(LSMath.Pi * v) - 1) + s,
        (s, e, v) => (e - s) * Exp((FP)10 * (v - 1)) + s,
        (s, e, v) => (e - s) * (-Exp((FP)(-10) * v) + 1) + s,
        EaseInOutExpo,
        (s, e, v) => -(e - s) * (LSMath.Sqrt(FP.One - v * v) - 1) + s,
        (s, e, v) => (e - s) * LSMath.Sqrt(FP.One - (v - 1) * (v - 1)) + s,
        EaseInOutCirc,
        LSMath.Lerp,
        Spring,
        EaseInBounce,
        EaseOutBounce,
        EaseInOutBounce,
        (s, e, v) => (e - s) * v * v * ((back + 1) * v - back) + s,
        EaseOutBack,
        EaseInOutBack,
        EaseInElastic,
        EaseOutElastic,
        EaseInOutElastic,
        (s, e, v) => s + (e - s) * ((v <= half ? v : FP.One - v) * 2),
        (s, _, _) => s,
        (_, e, _) => e,
    ];

    /// <summary>
    /// A number outside the enumeration gives null, which the caller has to handle. The upper bound
    /// names the last member and must move along when one is appended.
    /// </summary>
    public static Function GetEasingFunction(Ease ease) => ease is >= 0 and <= Ease.OnlyEnd ? functions[(int)ease] : null;

    /// <summary>
    /// Multiplies times - 1 times, so times must be at least 1. The sign survives odd powers: -0.5
    /// to the third is -0.125.
    /// </summary>
    private static FP Power(FP value, int times)
    {
        var result = value;
        for (var i = 1; i < times; i++)
        {
            result *= value;
        }

        return result;
    }

    /// <summary>
    /// With base 2 and a factor of 10, the curves run from 1/1024 up to 1.
    /// </summary>
    private static FP Exp(FP exponent) => LSMath.Pow((FP)2, exponent);

    private static FP EaseInOutQuad(FP start, FP end, FP value)
    {
        var d = end - start;
        // Stretches progress to 0 to 2, so that each half of the curve spans 1.
        var w = value / half;
        if (w < FP.One)
        {
            return d * half * w * w + start;
        }

        w -= 1;
        // Progress 0.75 gives w = 0.5, and -d/2 * (0.5 * -1.5 - 1) is 0.875 of the way.
        return -d * half * (w * (w - 2) - 1) + start;
    }

    /// <summary>Cubes and higher: the second half mirrors the first.</summary>
    private static FP InOut(FP start, FP end, FP value, int power)
    {
        var d = end - start;
        var w = value / half;
        if (w < FP.One)
        {
            // Starts from d * half and multiplies w in one by one; calling Power first would group
            // the products differently and could round differently.
            var result = d * half;
            for (var i = 0; i < power; i++)
            {
                result *= w;
            }

            return result + start;
        }

        var second = Power(w - 2, power);
        // w - 2 is negative here, so an even power loses the sign and the curve has to be flipped.
        // At progress 0.75, power 3 gives (-0.125 + 2) / 2 = 0.9375 and power 4 gives -(0.0625 -
        // 2) / 2 = 0.96875.
        return power % 2 == 0 ? -d * half * (second - 2) + start : d * half * (second + 2) + start;
    }

    /// <summary>
    /// Stays about d/2048 away from start at progress 0 and from end at 1, because the exponential
    /// does not reach zero.
    /// </summary>
    private static FP EaseInOutExpo(FP start, FP end, FP value)
    {
        var d = end - start;
        var w = value / half;
        return w < FP.One
            ? d * half * Exp((FP)10 * (w - 1)) + start
            : d * half * (-Exp((FP)(-10) * (w - 1)) + 2) + start;
    }

    private static FP EaseInOutCirc(FP start, FP end, FP value)
    {
        var d = end - start;
        var w = value / half;
        if (w < FP.One)
        {
            return -d * half * (LSMath.Sqrt(FP.One - w * w) - 1) + start;
        }

        // Shifts w to -1 to 0. At the middle the root is 0, so both halves meet at d/2.
        w -= 2;
        return d * half * (LSMath.Sqrt(FP.One - w * w) + 1) + start;
    }

    private static FP Spring(FP start, FP end, FP value)
    {
        var u = LSMath.Clamp01(value);
        // The swing fades as u nears 1 and leaves u itself. On the way it overshoots: u = 0.5 ends
        // up at about 1.05 of the distance.
        var wave = LSMath.Sin(u * LSMath.Pi * ((FP)0.2f + (FP)2.5f * u * u * u)) * LSMath.Pow(FP.One - u, (FP)2.2f) + u;
        return start + (end - start) * (wave * (FP.One + (FP)1.2f * (FP.One - u)));
    }

    private static FP EaseInBounce(FP start, FP end, FP value)
    {
        var d = end - start;
        // Plays EaseOutBounce backwards in time and upside down.
        return d - EaseOutBounce(FP.Zero, d, FP.One - value) + start;
    }

    private static FP EaseOutBounce(FP start, FP end, FP value)
    {
        var d = end - start;
        if (value < 1f / 2.75f)
        {
            return d * (bounce * value * value) + start;
        }

        // Each later arc is the same parabola, centred on shift and raised by height so that it
        // ends at the full distance. At 2/2.75, w is 0.5/2.75, and 7.5625 * w * w + 0.75 = 1.
        var (shift, height) = value < 2f / 2.75f ? (1.5f / 2.75f, 0.75f) : value < 2.5 / 2.75 ? (2.25f / 2.75f, 0.9375f) : (2.625f / 2.75f, 0.984375f);
        var w = value - shift;
        return d * (bounce * w * w + height) + start;
    }

    private static FP EaseInOutBounce(FP start, FP end, FP value)
    {
        var d = end - start;
        // Each half runs a whole bounce at double speed over half the distance; they meet at d/2.
        return value < FP.One * half
            ? EaseInBounce(FP.Zero, d, value * 2) * half + start
            : EaseOutBounce(FP.Zero, d, value * 2 - 1) * half + d * half + start;
    }

    private static FP EaseOutBack(FP start, FP end, FP value)
    {
        var w = value - 1;
        // Passes the end before it settles: progress 0.5 gives about 1.09 of the distance.
        return (end - start) * (w * w * ((back + 1) * w + back) + 1) + start;
    }

    private static FP EaseInOutBack(FP start, FP end, FP value)
    {
        var d = end - start;
        var w = value / half;
        if (w < FP.One)
        {
            // Dips below the start first: progress 0.25 gives about -0.1 of the distance.
            return d * half * (w * w * ((backInOut + 1) * w - backInOut)) + start;
        }

        w -= 2;
        return d * half * (w * w * ((backInOut + 1) * w + backInOut) + 2) + start;
    }

    /// <summary>
    /// With a shift of a quarter period the sine is -1 at w = 0, which lets the elastic curves meet
    /// their end or middle there.
    /// </summary>
    private static FP Wave(FP w, FP shift) => LSMath.Sin((w - shift) * ((FP)2 * LSMath.Pi) / elasticPeriod);

    private static FP EaseInElastic(FP start, FP end, FP value)
    {
        var d = end - start;
        // The ends are returned exactly, as the formula would miss start by about d/2048.
        if (value == FP.Zero)
        {
            return start;
        }

        if (value == FP.One)
        {
            return start + d;
        }

        var w = value - 1;
        return -(d * Exp((FP)10 * w) * Wave(w, elasticPeriod / 4)) + start;
    }

    private static FP EaseOutElastic(FP start, FP end, FP value)
    {
        var d = end - start;
        if (value == FP.Zero)
        {
            return start;
        }

        return value == FP.One ? start + d : d * Exp((FP)(-10) * value) * Wave(value, elasticPeriod * 0.25f) + d + start;
    }

    private static FP EaseInOutElastic(FP start, FP end, FP value)
    {
        var d = end - start;
        if (value == FP.Zero)
        {
            return start;
        }

        var w = value / (FP.One * half);
        // w runs to 2, so this is progress 1.
        if (w == 2)
        {
            return start + d;
        }

        var shift = elasticPeriod / 4;
        if (w < FP.One)
        {
            w -= 1;
            return -half * (d * Exp((FP)10 * w) * Wave(w, shift)) + start;
        }

        // Both halves subtract 1, so at the middle w is 0, Wave is -1 and each formula gives d/2.
        w -= 1;
        return d * Exp((FP)(-10) * w) * Wave(w, shift) * half + d + start;
    }
}
