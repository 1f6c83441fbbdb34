using System.Numerics;

namespace Lockstead;

/// <summary>The way between the simulation's numbers and those of the display.</summary>
public static class LocksteadExtensions
{
    /// <summary>A point of the picture's plane.</summary>
    public static Vector3 ToVector(this LSVector2 value) => new(value.x.AsFloat(), value.y.AsFloat(), 0);

    public static Vector2 ToVector2(this LSVector2 value) => new(value.x.AsFloat(), value.y.AsFloat());

    public static Vector3 ToVector(this LSVector value) => new(value.x.AsFloat(), value.y.AsFloat(), value.z.AsFloat());

    public static LSVector2 ToLSVector2(this Vector2 value) => new(value.X, value.Y);

    public static LSVector ToLSVector(this Vector3 value) => new((FP)value.X, value.Y, value.Z);
}
