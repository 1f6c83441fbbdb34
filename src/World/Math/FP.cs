/*
 * Keeps a number as one long that counts units of 2^-32, and lets the operators work on that raw
 * value. Other number types come in through shifts or FromDouble. Division estimates in double,
 * corrects with an exact integer remainder, and hands large quotients to DivideLarge. Sums,
 * products and comparisons treat the patterns of infinity and NaN like other values. Static fields
 * are computed from one another, so their textual order matters.
 */
using System;
using System.Globalization;
using System.Runtime.CompilerServices;

namespace Lockstead;

/// <summary>The number of the whole simulation: 32 integer bits, 32 fraction bits. Equal to the last bit on every machine.</summary>
/// <remarks>Sums and products wrap, quotients saturate, and a zero divisor gives -1: peers and replays rely on all of it.</remarks>
public readonly partial struct FP : IEquatable<FP>, IComparable<FP>
{
    public const int NUM_BITS = 64;
    public const int FRACTIONAL_PLACES = 32;
    public const long MAX_VALUE = long.MaxValue;
    public const long MIN_VALUE = long.MinValue;
    public const long ONE = 1L << FRACTIONAL_PLACES;
    public const long TEN = 10L << FRACTIONAL_PLACES;
    public const long HALF = 1L << (FRACTIONAL_PLACES - 1);
    public const long PI = 0x3243F6A88;
    public const long PI_OVER_2 = 0x1921FB544;
    public const long PI_TIMES_2 = 0x6487ED511;
    public const int LUT_SIZE = 6433;

    private const long fractionMask = ONE - 1;
    private const double exactQuotients = 1L << 50;

    public readonly long _serializedValue;

    /// <summary>
    /// The outermost raw values are set aside: the top one is PositiveInfinity, the lowest NaN and
    /// the next NegativeInfinity, so the ordinary range ends one step below and two steps above the
    /// limits.
    /// </summary>
    public static readonly FP MaxValue = FromRaw(MAX_VALUE - 1);
    public static readonly FP MinValue = FromRaw(MIN_VALUE + 2);
    public static readonly FP One = FromRaw(ONE);
    public static readonly FP Ten = FromRaw(TEN);
    public static readonly FP Half = FromRaw(HALF);
    public static readonly FP Zero = FromRaw(0);
    public static readonly FP PositiveInfinity = FromRaw(MAX_VALUE);
    public static readonly FP NegativeInfinity = FromRaw(MIN_VALUE + 1);
    public static readonly FP NaN = FromRaw(MIN_VALUE);
    /// <summary>
    /// One must be initialised above this line, or the division would start from 0. Quotients are
    /// rounded to whole raw units: EN3 is 4294967, and EN8 is 43 for an exact 42.95.
    /// </summary>
    public static readonly FP EN1 = One / 10;
    public static readonly FP EN2 = One / 100;
    public static readonly FP EN3 = One / 1000;
    public static readonly FP EN4 = One / 10000;
    public static readonly FP EN5 = One / 100000;
    public static readonly FP EN6 = One / 1000000;
    public static readonly FP EN7 = One / 10000000;
    public static readonly FP EN8 = One / 100000000;
    public static readonly FP Epsilon = EN3;
    public static readonly FP Pi = FromRaw(PI);
    public static readonly FP PiOver2 = FromRaw(PI_OVER_2);
    public static readonly FP PiTimes2 = FromRaw(PI_TIMES_2);
    public static readonly FP PiInv = FromRaw(0x517CC1B7);
    public static readonly FP PiOver2Inv = FromRaw(0xA2F9836E);
    public static readonly FP Deg2Rad = Pi / 180;
    public static readonly FP Rad2Deg = (FP)180 / Pi;
    public static readonly FP LutInterval = (FP)(LUT_SIZE - 1) / PiOver2;

    /// <summary>
    /// A long is taken as raw bits here, but as a whole number by the implicit conversion: new
    /// FP(1L) is 2^-32, (FP)1L is 1.
    /// </summary>
    public FP(long rawValue) => _serializedValue = rawValue;

    public FP(int value) => _serializedValue = (long)value << FRACTIONAL_PLACES;

    public long RawValue => _serializedValue;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static FP FromRaw(long rawValue) => new(rawValue);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static FP operator +(FP x, FP y) => new(x._serializedValue + y._serializedValue);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static FP operator -(FP x, FP y) => new(x._serializedValue - y._serializedValue);

    /// <summary>Bits 32 to 95 of the exact product: rounded down, never checked.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static FP operator *(FP x, FP y)
    {
        var a = x._serializedValue;
        var b = y._serializedValue;
        // The low half must be unsigned, since the sign lives in the upper half alone. Raw -2^31
        // times raw 1 gives -1 + 0 + 0 = -1, the exact -0.5 rounded down.
        var lowA = (ulong)(uint)a;
        return new((a >> 32) * b + (long)lowA * (b >> 32) + (long)(lowA * (uint)b >> 32));
    }

    /// <summary>Rounded half away from zero; saturates, and answers -1 for a zero divisor.</summary>
    public static FP operator /(FP x, FP y)
    {
        var a = x._serializedValue;
        var b = y._serializedValue;
        if (b == 0)
        {
            return new(-ONE);
        }

        // Up to 2^50 the floating quotient is off by less than one; the exact remainder settles the last bit.
        var dividend = Math.Abs((double)a);
        var estimate = dividend * ONE / Math.Abs((double)b);
        var sign = (a ^ b) >> 63;
        // MIN_VALUE has no positive counterpart and Math.Abs would throw on it, so it takes the
        // unsigned route whatever the estimate.
        if (estimate >= exactQuotients || a == MIN_VALUE || b == MIN_VALUE)
        {
            return DivideLarge(Magnitude(a), Magnitude(b), sign != 0);
        }

        var divisor = Math.Abs(b);
        var quotient = (long)(estimate + 0.5);
        // Shift and product may wrap, yet their difference fits a long and comes out right. For 1
        // / 10 the shift wraps from 2^64 to 0, the quotient 429496730 leaves a rest of -4 * 2^32,
        // and half the divisor is 5 * 2^32, so neither correction applies.
        var rest = (Math.Abs(a) << FRACTIONAL_PLACES) - quotient * divisor;
        // A rest of half the divisor or more moves the quotient one up. Both tests read the same
        // rest, so at most one applies.
        quotient += rest >= divisor - (divisor >> 1) ? 1 : 0;
        quotient -= rest < -(divisor >> 1) ? 1 : 0;
        return new((quotient ^ sign) - sign);
    }

    public static FP operator %(FP x, FP y)
    {
        // The remainder takes the sign of x. A divisor of raw -1 is answered apart because
        // MIN_VALUE % -1 can throw.
        if (y._serializedValue == 0)
        {
            return x;
        }

        return y._serializedValue == -1 ? Zero : new(x._serializedValue % y._serializedValue);
    }

    /// <summary>
    /// Negating MIN_VALUE would wrap back to itself, so the result is MaxValue.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static FP operator -(FP x) => x._serializedValue == MIN_VALUE ? MaxValue : new(-x._serializedValue);

    public static FP operator ++(FP x) => new(x._serializedValue + ONE);

    public static FP operator --(FP x) => new(x._serializedValue - ONE);

    public static bool operator ==(FP x, FP y) => x._serializedValue == y._serializedValue;

    public static bool operator !=(FP x, FP y) => x._serializedValue != y._serializedValue;

    public static bool operator >(FP x, FP y) => x._serializedValue > y._serializedValue;

    public static bool operator <(FP x, FP y) => x._serializedValue < y._serializedValue;

    public static bool operator >=(FP x, FP y) => x._serializedValue >= y._serializedValue;

    public static bool operator <=(FP x, FP y) => x._serializedValue <= y._serializedValue;

    public static implicit operator FP(int value) => new(value);

    /// <summary>
    /// The shift keeps the low 32 bits of the value, so numbers outside the int range wrap: 1L
    /// &lt;&lt; 32 becomes 0.
    /// </summary>
    public static implicit operator FP(long value) => new(value << FRACTIONAL_PLACES);

    public static implicit operator FP(float value) => FromDouble(value);

    public static implicit operator FP(double value) => FromDouble(value);

    /// <summary>
    /// Cuts towards zero like the conversion from double, but throws an OverflowException out of
    /// range where that one saturates.
    /// </summary>
    public static explicit operator FP(decimal value) => new((long)(value * ONE));

    public static explicit operator long(FP value) => value.AsLong();

    public static explicit operator float(FP value) => value.AsFloat();

    public static explicit operator double(FP value) => value.AsDouble();

    public static explicit operator decimal(FP value) => (decimal)value._serializedValue / ONE;

    /// <summary>
    /// The arithmetic shift rounds down, not towards zero: -0.5 becomes -1.
    /// </summary>
    public long AsLong() => _serializedValue >> FRACTIONAL_PLACES;

    public int AsInt() => (int)(_serializedValue >> FRACTIONAL_PLACES);

    public float AsFloat() => (float)_serializedValue * (1f / ONE);

    public double AsDouble() => (double)_serializedValue * (1d / ONE);

    public static int Sign(FP value) => Math.Sign(value._serializedValue);

    public static FP Abs(FP value) => value._serializedValue < 0 ? -value : value;

    public static FP Floor(FP value) => new(value._serializedValue & ~fractionMask);

    public static FP Ceiling(FP value) => (value._serializedValue & fractionMask) == 0 ? value : Floor(value) + One;

    /// <summary>To the nearest whole number, halves to the even one.</summary>
    public static FP Round(FP value)
    {
        // The fraction counts up from the floor, for negatives too: 2.5 stays at the even 2, while
        // -2.5 has the odd floor -3 and goes up to -2.
        var fraction = value._serializedValue & fractionMask;
        var floor = Floor(value);
        if (fraction == HALF)
        {
            return (floor._serializedValue & ONE) == 0 ? floor : floor + One;
        }

        return fraction < HALF ? floor : floor + One;
    }

    public static bool IsNaN(FP value) => value == NaN;

    public static bool IsInfinity(FP value) => value == PositiveInfinity || value == NegativeInfinity;

    /// <summary>Three decimals, for display.</summary>
    public double RoundToExcelFloat() => Round(new FP(_serializedValue * 1000)).AsInt() / 1000.0f;

    public bool Equals(FP other) => _serializedValue == other._serializedValue;

    public override bool Equals(object? obj) => obj is FP other && Equals(other);

    public int CompareTo(FP other) => _serializedValue.CompareTo(other._serializedValue);

    public override int GetHashCode() => (int)_serializedValue ^ (int)(_serializedValue >> 32);

    public override string ToString() => AsFloat().ToString("G7", CultureInfo.InvariantCulture);

    private static FP FromDouble(double value)
    {
        // Explicit limits: what a conversion out of range gives differs between processors.
        var scaled = value * ONE;
        // The cast cuts towards zero and does not round: 0.1 gives raw 429496729, where One / 10
        // gives 429496730, so the two spellings are not interchangeable.
        return scaled switch
        {
            double.NaN => Zero,
            >= 9223372036854775807d => new(MAX_VALUE),
            <= -9223372036854775808d => new(MIN_VALUE),
            _ => new((long)scaled),
        };
    }

    private static ulong Magnitude(long value) => value < 0 ? 0UL - (ulong)value : (ulong)value;

    /// <summary>
    /// Takes magnitudes because 2^63 fits no long; the divisor must not be 0. The shifted dividend
    /// needs at most 97 bits, which UInt128 holds. Quotients past the largest long end at MaxValue
    /// or MinValue, not at the infinities.
    /// </summary>
    private static FP DivideLarge(ulong dividend, ulong divisor, bool negative)
    {
        // One extra bit of quotient, so that adding 1 before dropping it rounds to the nearest.
        var quotient = (((UInt128)dividend << (FRACTIONAL_PLACES + 1)) / divisor + 1) >> 1;
        if (quotient > MAX_VALUE)
        {
            return negative ? MinValue : MaxValue;
        }

        return new(negative ? -(long)quotient : (long)quotient);
    }
}
