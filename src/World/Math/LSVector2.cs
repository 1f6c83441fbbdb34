/*
 * Does plane geometry on fixed-point pairs, from lengths and projections to headings. Lengths go
 * through DistanceSquared, and directions through normalized, which multiplies by one reciprocal.
 * Angle measures without a sign; MoveDegree adds the side from y, while AngleWithAxis goes through
 * LSQuaternion. Each path rounds in its own way, so swapping a formula for an equal one can change
 * results.
 */
using System;

namespace Lockstead;

/// <summary>A position, direction or size on the play field. Angles are in degrees.</summary>
public struct LSVector2 : IEquatable<LSVector2>
{
    public FP x;
    public FP y;

    public static readonly LSVector2 zero = new(FP.Zero, FP.Zero);
    public static readonly LSVector2 one = new(FP.One, FP.One);
    public static readonly LSVector2 right = new(FP.One, FP.Zero);
    public static readonly LSVector2 left = new(-FP.One, FP.Zero);
    public static readonly LSVector2 up = new(FP.Zero, FP.One);
    public static readonly LSVector2 down = new(FP.Zero, -FP.One);

    public LSVector2(FP x, FP y)
    {
        this.x = x;
        this.y = y;
    }

    public LSVector2(FP value)
        : this(value, value) { }

    public readonly FP LengthSquared => DistanceSquared(this, zero);

    public readonly FP magnitude => FP.Sqrt(LengthSquared);

    public readonly LSVector2 normalized
    {
        get
        {
            var factor = FP.One / magnitude;
            return new(x * factor, y * factor);
        }
    }

    public static LSVector2 operator +(LSVector2 a, LSVector2 b) => new(a.x + b.x, a.y + b.y);

    public static LSVector2 operator -(LSVector2 a, LSVector2 b) => new(a.x - b.x, a.y - b.y);

    public static LSVector2 operator -(LSVector2 a) => new(-a.x, -a.y);

    public static LSVector2 operator *(LSVector2 a, FP factor) => new(a.x * factor, a.y * factor);

    public static LSVector2 operator *(FP factor, LSVector2 a) => new(a.x * factor, a.y * factor);

    /// <summary>The dot product.</summary>
    public static FP operator *(LSVector2 a, LSVector2 b) => a.x * b.x + a.y * b.y;

    /// <summary>
    /// One reciprocal serves both components, and its rounding shows: 3 / 3 comes out one raw unit
    /// below 1, since One / 3 is rounded to 1431655765. A zero divisor gives the factor -1 and so
    /// negates the vector.
    /// </summary>
    public static LSVector2 operator /(LSVector2 a, FP divisor) => a * (FP.One / divisor);

    public static bool operator ==(LSVector2 a, LSVector2 b) => a.x == b.x && a.y == b.y;

    public static bool operator !=(LSVector2 a, LSVector2 b) => a.x != b.x || a.y != b.y;

    public static FP Dot(LSVector2 a, LSVector2 b) => a * b;

    /// <summary>
    /// Wraps once the sum reaches 2^31, so the points must lie less than about 46340 apart.
    /// </summary>
    public static FP DistanceSquared(LSVector2 a, LSVector2 b) => (a.x - b.x) * (a.x - b.x) + (a.y - b.y) * (a.y - b.y);

    public static FP Distance(LSVector2 a, LSVector2 b) => FP.Sqrt(DistanceSquared(a, b));

    public static LSVector2 Normalize(LSVector2 value) => value.normalized;

    public void Normalize() => this = normalized;

    public static LSVector2 Lerp(LSVector2 a, LSVector2 b, FP t)
    {
        // LSMath.Lerp does not limit t; without this step the result could leave the segment.
        t = LSMath.Clamp01(t);
        return new(LSMath.Lerp(a.x, b.x, t), LSMath.Lerp(a.y, b.y, t));
    }

    public static LSVector2 Reflect(LSVector2 vector, LSVector2 normal)
    {
        // Needs a normal of unit length: (1, -1) on up gives the factor -2 and so (1, 1).
        var factor = (FP)2 * (vector * normal);
        return new(vector.x - factor * normal.x, vector.y - factor * normal.y);
    }

    public static LSVector2 Projection(LSVector2 a, LSVector2 b)
    {
        // The part of a that lies along b: (3, 4) on (2, 0) gives 6 / 2 = 3, then (3, 0). When b
        // has no length, a comes back unchanged.
        var length = b.magnitude;
        return length == FP.Zero ? a : a * b / length * b.normalized;
    }

    /// <summary>0 to 180. The arc-cosine of directions that nearly agree may come out a little below 0, which as a heading would mean to stand still.</summary>
    public static FP Angle(LSVector2 a, LSVector2 b) => LSMath.Max(FP.Acos(a.normalized * b.normalized) * FP.Rad2Deg, FP.Zero);

    /// <summary>-180 to 180, counter-clockwise positive.</summary>
    public static FP AngleWithAxis(LSVector2 from, LSVector2 to) => LSQuaternion.FromToRotation(from.ToLSVector(), to.ToLSVector()).eulerAngles.z;

    /// <summary>Heading of a direction, 0 to 360 from the right.</summary>
    public static FP MoveDegree(LSVector2 dir, bool clockwise)
    {
        // Also true for directions so short that their squares vanish; they count as heading 0.
        if (dir.LengthSquared == FP.Zero)
        {
            return FP.Zero;
        }

        var angle = Angle(right, dir.normalized);
        // Angle stops at 180, so the sign of y picks the half: (0, -1) gives 90, which becomes 270
        // counter-clockwise and stays 90 clockwise.
        return (clockwise ? dir.y > FP.Zero : dir.y < FP.Zero) ? 360 - angle : angle;
    }

    public readonly LSVector ToLSVector() => new(x, y, FP.Zero);

    public static LSVector2 Min(LSVector2 a, LSVector2 b) => new(LSMath.Min(a.x, b.x), LSMath.Min(a.y, b.y));

    public static LSVector2 Max(LSVector2 a, LSVector2 b) => new(LSMath.Max(a.x, b.x), LSMath.Max(a.y, b.y));

    public static LSVector2 Scale(LSVector2 a, LSVector2 b) => new(a.x * b.x, a.y * b.y);

    public readonly bool Equals(LSVector2 other) => this == other;

    public override readonly bool Equals(object? obj) => obj is LSVector2 other && this == other;

    /// <summary>
    /// Depends on the components alone, so peers get the same number, but it keeps just the whole
    /// part of the sum: (1, 2) and (2, 1) both give 3.
    /// </summary>
    public override readonly int GetHashCode() => (x + y).AsInt();

    public override readonly string ToString() => $"({x}, {y})";
}
