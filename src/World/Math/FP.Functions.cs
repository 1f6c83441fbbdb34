/*
 * Computes roots and trigonometry on the raw integer of a fixed-point number, with angles in
 * radians. Cos goes through Sin and its table, and Asin through Acos and another. Atan2 needs no
 * table, and Sqrt corrects a floating-point estimate with integers.
 */
using System;

namespace Lockstead;

public readonly partial struct FP
{
    /// <summary>About 0.28.</summary>
    private static readonly FP atanFactor = FromRaw(1202590844);

    public static FP Sqrt(FP x)
    {
        var raw = x._serializedValue;
        if (raw < 0)
        {
            throw new ArgumentOutOfRangeException(nameof(x), "Negative value passed to Sqrt");
        }

        // The root has at most 48 bits, so the floating root is off by less than one; the exact remainder settles the last bit.
        var root = (long)(Math.Sqrt(raw) * (1 << 16) + 0.5);
        // Both terms may overflow, but the wraparound cancels because the true difference is
        // small. A rest above root means the exact root lies past root + 0.5.
        var rest = (raw << FRACTIONAL_PLACES) - root * root;
        if (rest > root)
        {
            root++;
        }
        else if (rest <= -root && root != 0)
        {
            root--;
        }

        return new(root);
    }

    public static FP Sin(FP x)
    {
        var angle = x._serializedValue % PI_TIMES_2;
        // The remainder keeps the sign of x. A negative multiple of 2π becomes exactly 2π here, so
        // the loop below may subtract π twice.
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
        // The second quarter reads the table backwards: 5π/6 leaves π/3, whose mirrored entry is
        // that of π/6, about 0.5.
        var value = SinLut[mirrored ? LUT_SIZE - 1 - index : index];
        return new(negative ? -value : value);
    }

    /// <summary>
    /// Subtracting 3π/2 equals adding π/2 on the circle, and keeps a large positive x from
    /// overflowing.
    /// </summary>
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
        // An x of 1 lands on LUT_SIZE, one past the last entry.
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
        // For y = -1, x = 1 the angle is 1.571 + 0.781 = 2.352; subtracting π gives -0.79.
        return y < Zero ? angle - Pi : angle;
    }
}
