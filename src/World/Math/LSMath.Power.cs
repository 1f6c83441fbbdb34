/*
 * Computes real powers as Exp2(y * Log2(|x|)) in doubles, after Pow has answered the cases that
 * have no usable logarithm, and puts the sign back last. Both helpers run series of fixed length,
 * so the steps do not depend on the platform.
 */
using System;

namespace Lockstead;

public static partial class LSMath
{
    private const double ln2 = 0.69314718055994530942;
    private const double sqrt2 = 1.41421356237309504880;
    private const int logTerms = 12;
    private const int expTerms = 15;

    /// <summary>How close to a raw value a result must come to count as exact.</summary>
    private const double exactness = 1e-13;

    /// <summary>Any real power, from plain sums and products of doubles: the platforms' own functions differ in the last bits.</summary>
    public static FP Pow(FP x, FP y)
    {
        if (y == FP.Zero || x == FP.One)
        {
            return FP.One;
        }

        if (x == FP.Zero)
        {
            return y > FP.Zero ? FP.Zero : FP.PositiveInfinity;
        }

        var isWhole = FP.Floor(y) == y;
        // A negative base has a real power for whole exponents only; the others answer 0.
        if (x < FP.Zero && !isWhole)
        {
            return FP.Zero;
        }

        var scaled = Exp2(y.AsDouble() * Log2(Math.Abs(x.AsDouble()))) * FP.ONE;
        var nearest = Math.Round(scaled);
        // The conversion to FP cuts off, so a result a hair below a whole raw value would lose one
        // unit.
        scaled = Math.Abs(scaled - nearest) <= scaled * exactness ? nearest : scaled;
        FP result = scaled / FP.ONE;
        return x < FP.Zero && (y.AsLong() & 1) != 0 ? -result : result;
    }

    private static double Log2(double x)
    {
        var exponent = Math.ILogB(x);
        var mantissa = Math.ScaleB(x, -exponent);
        // The mantissa ends between about 0.707 and 1.414, which keeps |s| below 0.172 and lets a
        // short series do.
        if (mantissa > sqrt2)
        {
            mantissa /= 2;
            exponent++;
        }

        var s = (mantissa - 1) / (mantissa + 1);
        var sum = 0d;
        for (var i = logTerms; i >= 0; i--)
        {
            sum = sum * (s * s) + 1d / (2 * i + 1);
        }

        return exponent + 2 * s * sum / ln2;
    }

    private static double Exp2(double x)
    {
        var whole = Math.Round(x);
        // The whole part goes into the exponent, so |rest| is at most about 0.35.
        var rest = (x - whole) * ln2;
        var sum = 1d;
        for (var i = expTerms; i > 0; i--)
        {
            sum = 1 + sum * rest / i;
        }

        return Math.ScaleB(sum, (int)Math.Clamp(whole, -1000, 1000));
    }
}
