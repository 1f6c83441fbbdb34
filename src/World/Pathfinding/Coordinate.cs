/*
 * Holds a pair of cell indices that never changes once made, compared by value so that it can
 * serve as a key in hashed collections. Both Equals and != rest on ==, so a change to equality
 * belongs there, and GetHashCode must follow it.
 */
using System;

namespace OvPathfinding;

/// <summary>The address of a cell; rows grow upwards.</summary>
public readonly struct Coordinate(int x, int y) : IEquatable<Coordinate>
{
    public static readonly Coordinate zero = new(0, 0);
    public static readonly Coordinate one = new(1, 1);

    /// <summary>The answer "no cell".</summary>
    public static readonly Coordinate Negtive = new(-1, -1);

    public readonly int X = x;
    public readonly int Y = y;

    public static Coordinate operator +(Coordinate a, Coordinate b) => new(a.X + b.X, a.Y + b.Y);

    public static Coordinate operator -(Coordinate a, Coordinate b) => new(a.X - b.X, a.Y - b.Y);

    public static bool operator ==(Coordinate a, Coordinate b) => a.X == b.X && a.Y == b.Y;

    public static bool operator !=(Coordinate a, Coordinate b) => !(a == b);

    public bool Equals(Coordinate other) => this == other;

    public override bool Equals(object? obj) => obj is Coordinate other && this == other;

    /// <summary>
    /// The factor keeps mirrored cells apart: (1, 2) gives 15839, (2, 1) gives 7917.
    /// </summary>
    public override int GetHashCode() => (Y * 7919) ^ X;

    public override string ToString() => $"({X}, {Y})";
}
