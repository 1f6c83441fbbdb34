using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Common;

public static partial class MethodExtension
{
    public static bool HasValue<T>(this T[] array) => array is { Length: > 0 };

    public static bool ArraysEqual<T>(T[] a, T[] b) => ReferenceEquals(a, b) || (a != null && b != null && a.AsSpan().SequenceEqual(b));

    public static int GetArraysHashCode<T>(T[] array)
    {
        if (array == null)
        {
            return 0;
        }

        var hash = 17;
        foreach (var item in array)
        {
            hash = unchecked((hash * 31) + (item == null ? 0 : EqualityComparer<T>.Default.GetHashCode(item)));
        }

        return hash;
    }

    /// <summary>An index drawn by weight, -1 when there is none. For screens and effects; the simulation has its own random source.</summary>
    public static int RandomByWeight(this int[] weights)
    {
        var sum = weights.Sum();
        var drawn = sum > 0 ? Random.Shared.Next(sum) : 0;
        for (var i = 0; i < weights.Length; i++)
        {
            if (drawn < weights[i])
            {
                return i;
            }

            drawn -= weights[i];
        }

        return -1;
    }

    /// <summary>The vector turned counter-clockwise by an angle in degrees.</summary>
    public static Vector2 Rotate(this Vector2 vector, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * 0.017453292f);
        return new Vector2((vector.X * cos) - (vector.Y * sin), (vector.X * sin) + (vector.Y * cos));
    }
}
