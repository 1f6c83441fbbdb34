/*
 * Immutable float pair for pathfinding, with vector arithmetic, exact equality and a step down to
 * grid cells. The operators build new values, so a shared vector cannot change under its users.
 * ToCoordinate floors before it casts: x = -0.5 falls in cell -1, where the cast alone would give
 * 0.
 */
using System;

namespace OvPathfinding;

/// <summary>A point or direction in plain single precision: one rounding for each operation, on every machine.</summary>
public readonly struct Vector2(float x, float y) : IEquatable<Vector2>
{
    public static readonly Vector2 ZERO;

    public readonly float X = x;
    public readonly float Y = y;

    public float LengthSquared => (X * X) + (Y * Y);

    public static Vector2 operator +(Vector2 a, Vector2 b) => new(a.X + b.X, a.Y + b.Y);

    public static Vector2 operator -(Vector2 a, Vector2 b) => new(a.X - b.X, a.Y - b.Y);

    public static Vector2 operator *(Vector2 a, float scale) => new(a.X * scale, a.Y * scale);

    public static Vector2 operator *(float scale, Vector2 a) => a * scale;

    /// <summary>
    /// Dot product, not a part-by-part one: (3, 4) * (1, 2) is 3 + 8 = 11.
    /// </summary>
    public static float operator *(Vector2 a, Vector2 b) => (a.X * b.X) + (a.Y * b.Y);

    public static Vector2 operator /(Vector2 a, float divisor) => new(a.X / divisor, a.Y / divisor);

    public static bool operator ==(Vector2 a, Vector2 b) => a.X == b.X && a.Y == b.Y;

    public static bool operator !=(Vector2 a, Vector2 b) => !(a == b);

    /// <summary>
    /// Needs a length above zero: (0, 0) would divide 0 by 0 and give NaN in both parts.
    /// </summary>
    public Vector2 Normalized() => this / MathF.Sqrt(LengthSquared);

    /// <summary>The cell that holds this point, when a cell is one unit wide.</summary>
    public Coordinate ToCoordinate() => new((int)MathF.Floor(X), (int)MathF.Floor(Y));

    public bool Equals(Vector2 other) => this == other;

    public override bool Equals(object? obj) => obj is Vector2 other && this == other;

    public override int GetHashCode() => HashCode.Combine(X, Y);

    public override string ToString() => FormattableString.Invariant($"({X}, {Y})");
}
