/*
 * Holds three fixed-point components and the vector algebra that LSQuaternion builds on. Each
 * product is rounded down on its own before it is summed, so regrouping an expression can change
 * the last bits. Nothing checks for overflow, and squares are the first to wrap.
 */
using System;

namespace Lockstead;

/// <summary>A vector with a third component, for rotations and scales.</summary>
public struct LSVector : IEquatable<LSVector>
{
    public FP x;
    public FP y;
    public FP z;

    public static readonly LSVector zero = new(0, 0, 0);
    public static readonly LSVector one = new(1, 1, 1);
    public static readonly LSVector left = new(-1, 0, 0);
    public static readonly LSVector right = new(1, 0, 0);
    public static readonly LSVector up = new(0, 1, 0);
    public static readonly LSVector down = new(0, -1, 0);
    public static readonly LSVector back = new(0, 0, -1);
    public static readonly LSVector forward = new(0, 0, 1);
    public static readonly LSVector MinValue = new(FP.MinValue);
    public static readonly LSVector MaxValue = new(FP.MaxValue);

    /// <summary>
    /// Compared with a squared length, so it stands for a length of about 0.032.
    /// </summary>
    private static readonly FP ZeroEpsilonSq = FP.Epsilon;

    public LSVector(FP x, FP y, FP z)
    {
        this.x = x;
        this.y = y;
        this.z = z;
    }

    public LSVector(FP value)
        : this(value, value, value) { }

    public LSVector(int x, int y, int z)
        : this((FP)x, (FP)y, (FP)z) { }

    /// <summary>
    /// Wraps once the sum reaches 2^31: a single component of 46341 is enough to turn it negative.
    /// </summary>
    public readonly FP sqrMagnitude => x * x + y * y + z * z;

    /// <summary>
    /// Components under 2^-16 square to raw 0, so a very short vector counts as zero here although
    /// == tells it from zero.
    /// </summary>
    public readonly bool IsZero => sqrMagnitude == FP.Zero;

    public readonly bool IsNearlyZero => sqrMagnitude < ZeroEpsilonSq;

    public readonly LSVector normalized => this * (FP.One / FP.Sqrt(sqrMagnitude));

    public void Normalize() => this = normalized;

    public static LSVector operator +(LSVector a, LSVector b) => new(a.x + b.x, a.y + b.y, a.z + b.z);

    public static LSVector operator -(LSVector a, LSVector b) => new(a.x - b.x, a.y - b.y, a.z - b.z);

    public static LSVector operator *(LSVector a, FP factor) => new(a.x * factor, a.y * factor, a.z * factor);

    public static bool operator ==(LSVector a, LSVector b) => a.x == b.x && a.y == b.y && a.z == b.z;

    public static bool operator !=(LSVector a, LSVector b) => !(a == b);

    public static FP Dot(LSVector a, LSVector b) => a.x * b.x + a.y * b.y + a.z * b.z;

    /// <summary>
    /// Order matters: right with up gives forward, up with right gives back.
    /// </summary>
    public static LSVector Cross(LSVector a, LSVector b) => new(a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x);

    public readonly bool Equals(LSVector other) => this == other;

    public override readonly bool Equals(object? obj) => obj is LSVector other && this == other;

    /// <summary>
    /// HashCode mixes in a seed chosen per process, so the number must not enter the simulation or
    /// a replay.
    /// </summary>
    public override readonly int GetHashCode() => HashCode.Combine(x, y, z);

    public override readonly string ToString() => $"({x}, {y}, {z})";
}
