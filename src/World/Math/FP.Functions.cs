using System;

namespace Lockstead;

public readonly partial struct FP
{
    private const long largeRoot = 1L << 32;

    /// <summary>About 0.28.</summary>
    private static readonly FP atanFactor = FromRaw(1202590844);

    public static FP Sqrt(FP x)
    {
        var raw = x._serializedValue;
        if (raw < 0)
        {
            throw new ArgumentOutOfRangeException(nameof(x), "Negative value passed to Sqrt");
        }

        var num = (ulong)raw;
        var result = 0UL;
        var bit = 1UL << (NUM_BITS - 2);
        while (bit > num)
        {
            bit >>= 2;
        }

        for (var pass = 0; pass < 2; pass++)
        {
            while (bit != 0)
            {
                if (num >= result + bit)
                {
                    num -= result + bit;
                    result = (result >> 1) + bit;
                }
                else
                {
                    result >>= 1;
                }

                bit >>= 2;
            }

            if (pass == 0)
            {
                if (num >= largeRoot)
                {
                    num -= result;
                    num = (num << 32) - HALF;
                    result = (result << 32) + HALF;
                }
                else
                {
                    num <<= 32;
                    result <<= 32;
                }

                bit = 1UL << 30;
            }
        }

        return new((long)(num > result ? result + 1 : result));
    }

    public static FP Sin(FP x)
    {
        var angle = x._serializedValue % PI_TIMES_2;
        if (x._serializedValue < 0)
        {
            angle += PI_TIMES_2;
        }

        var negative = angle >= PI;
        while (angle >= PI)
        {
            angle -= PI;
        }

        var mirrored = angle >= PI_OVER_2;
        if (mirrored)
        {
            angle -= PI_OVER_2;
        }

        var index = Round(new FP(angle) * LutInterval).AsInt();
        var value = SinLut[mirrored ? LUT_SIZE - 1 - index : index];
        return new(negative ? -value : value);
    }

    public static FP Cos(FP x) => Sin(new FP(x._serializedValue + (x._serializedValue > 0 ? -PI - PI_OVER_2 : PI_OVER_2)));

    public static FP Acos(FP x)
    {
        if (x._serializedValue == 0)
        {
            return PiOver2;
        }

        var flip = x._serializedValue < 0;
        if (flip)
        {
            x = -x;
        }

        var position = new FP(x._serializedValue * LUT_SIZE);
        var nearest = Round(position);
        if (nearest >= LUT_SIZE)
        {
            nearest = LUT_SIZE - 1;
        }

        var error = position - nearest;
        var index = nearest.AsInt();
        var value = new FP(AcosLut[index]);
        var next = new FP(AcosLut[Math.Min(index + Sign(error), LUT_SIZE - 1)]);
        var result = value + error * Abs(value - next);
        return flip ? Pi - result : result;
    }

    public static FP Asin(FP x) => PiOver2 - Acos(x);

    /// <summary>A rational approximation, off by up to 0.005 radians.</summary>
    public static FP Atan2(FP y, FP x)
    {
        if (x == Zero)
        {
            return y > Zero ? PiOver2 : y == Zero ? Zero : -PiOver2;
        }

        var z = y / x;
        var u = atanFactor * z * z;
        if (One + u == MaxValue)
        {
            return y < Zero ? -PiOver2 : PiOver2;
        }

        FP angle;
        if (Abs(z) < One)
        {
            angle = z / (One + u);
            return x >= Zero ? angle : y < Zero ? angle - Pi : angle + Pi;
        }

        angle = PiOver2 - z / (z * z + atanFactor);
        return y < Zero ? angle - Pi : angle;
    }
}
