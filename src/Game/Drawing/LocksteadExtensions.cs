using System.Numerics;
using Lockstead;

namespace Brindlex;

/// <summary>From the simulation's numbers to those that are drawn; the way back does not exist.</summary>
public static class LocksteadExtensions
{
    public static Vector3 ToVector(this LSVector2 value) => new(value.x.AsFloat(), value.y.AsFloat(), 0);

    public static Vector2 ToVector2(this LSVector2 value) => new(value.x.AsFloat(), value.y.AsFloat());
}
