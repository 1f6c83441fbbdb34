/*
 * Offers static helpers for scene objects, vectors, rectangles, arrays, asset paths and motion.
 * None keeps state between calls, and they hardly depend on one another: ScanChild calls itself
 * for the children, and CalculateVelocityByDistance works out each axis through Speed. The array
 * helpers put a new array into the caller's variable, while Replace changes the given list in
 * place.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Common;
using Gravenmoor.Engine;

namespace PewterTools.Localization;

/// <summary>Small routines of general use.</summary>
public static class LocalizationUtility
{
    /// <summary>
    /// The parent must exist even when the child does not, since the message reads its name.
    /// </summary>
    public static void AddChild(GameObject parent, GameObject child)
    {
        if (!child.IsAlive())
        {
            Log.Error(parent.Name + " want to add child but child is null!");
            return;
        }

        child.Transform.SetParent(parent.Transform, false);
        // Set after the parent, so that position and scale are relative to the new one.
        child.Transform.LocalPosition = Vector3.Zero;
        child.Transform.LocalScale = Vector2.One;
    }

    /// <summary>Faces right, or left.</summary>
    public static void Flip(GameObject obj, bool positive)
    {
        var scale = obj.Transform.LocalScale;
        // Taking the absolute value first makes repeated calls harmless: a scale of -2 becomes 2
        // for right and stays -2 for left.
        obj.Transform.LocalScale = scale with { X = positive ? MathF.Abs(scale.X) : -MathF.Abs(scale.X) };
    }

    public static Vector3 SetX(Vector3 vector, float value) => vector with { X = value };

    public static Vector3 SetY(Vector3 vector, float value) => vector with { Y = value };

    public static Vector3 SetZ(Vector3 vector, float value) => vector with { Z = value };

    /// <summary>Touching counts as overlap.</summary>
    public static bool Intersects2D(Rect a, Rect b, out Rect area)
    {
        // The larger of the lower corners and the smaller of the upper ones bound the common area.
        // Spans 0 to 1 and 1 to 2 give 1 to 1: an overlap of no width.
        var min = Vector2.Max(a.Min, b.Min);
        var max = Vector2.Min(a.Max, b.Max);
        var overlap = min.X <= max.X && min.Y <= max.Y;
        area = overlap ? Rect.FromCorners(min, max) : default;
        return overlap;
    }

    /// <summary>Calls the visitor for the component on the object and on all below, depth first.</summary>
    public static void ScanChild<T>(GameObject parent, Action<T> visitor, bool ignoreHidden) where T : class
    {
        // A hidden object is itself left out, but its children are still visited and judged by
        // their own ActiveSelf.
        if ((ignoreHidden || parent.ActiveSelf) && parent.GetComponent<T>() is { } found)
        {
            visitor(found);
        }

        foreach (var child in parent.Transform)
        {
            ScanChild(child.GameObject, visitor, ignoreHidden);
        }
    }

    public static string GetFuncName(object obj, string method) =>
        obj == null ? "<null>" : string.IsNullOrEmpty(method) ? "<Choose>" : $"{obj.GetType().Name}.{method}";

    /// <summary>
    /// A difference of exactly the level still counts as equal.
    /// </summary>
    public static bool ApproximateEqual(float a, float b, float level) => MathF.Abs(a - b) <= level;

    /// <summary>
    /// Tests one bit: mask 5 contains layers 0 and 2, but not 1. The id wraps at 32, so 34 is
    /// tested as 2.
    /// </summary>
    public static bool Contains(int layerMask, int layerId) => (layerMask >> (layerId & 31) & 1) != 0;

    public static void SendAutoDestroyMessage(GameObject obj) => obj.SendSelf<IAutoDestroyed>(static x => x.OnAutoDestroy());

    /// <summary>
    /// Null counts as empty. Other references to the old array do not see the new item.
    /// </summary>
    public static void ArrayAddItem<T>(ref T[] array, T item) => array = [.. array ?? [], item];

    /// <summary>
    /// An index outside the array, or a null array, changes nothing.
    /// </summary>
    public static void ArrayDeleteAtIndex<T>(ref T[] array, int index)
    {
        if (array != null && index >= 0 && index < array.Length)
        {
            array = [.. array[..index], .. array[(index + 1)..]];
        }
    }

    public static string AssetPathToResourcePath(string assetPath)
    {
        if (string.IsNullOrEmpty(assetPath))
        {
            return "";
        }

        // Cuts behind the last "Resources/" and before the first dot that follows:
        // "Assets/Resources/ui/icon.png" gives "ui/icon". A path without that folder loses just
        // what follows its first dot.
        var start = assetPath.LastIndexOf("Resources/", StringComparison.Ordinal);
        var path = start < 0 ? assetPath : assetPath[(start + "Resources/".Length)..];
        var dot = path.IndexOf('.');
        return dot < 0 ? path : path[..dot];
    }

    public static int FindIndexInArray(string str, int defaultIndex, string[] array) => Array.IndexOf(array, str) is >= 0 and var index ? index : defaultIndex;

    /// <summary>Swaps two elements.</summary>
    public static void Replace<T>(List<T> list, int fromIndex, int toIndex)
    {
        // Indexes outside the list are ignored, not reported.
        if (fromIndex != toIndex && fromIndex >= 0 && toIndex >= 0 && fromIndex < list.Count && toIndex < list.Count)
        {
            (list[fromIndex], list[toIndex]) = (list[toIndex], list[fromIndex]);
        }
    }

    /// <summary>The angle of a direction from 0 to 360.</summary>
    public static float XY2Degree(float x, float y, float defaultDegree)
    {
        if (x == 0)
        {
            // Straight up or down is answered exactly; a vector of no length has no angle and gets
            // the default.
            return y > 0 ? 90 : y < 0 ? 270 : defaultDegree;
        }

        // Atan2 answers from -180 to 180, so directions below the axis are turned by 360: (1, -1)
        // gives -45 and becomes 315.
        var degree = MathF.Atan2(y, x) * 180 / MathF.PI;
        return y < 0 ? degree + 360 : degree;
    }

    /// <summary>The speed that covers the distance while friction slows it; an axis without friction keeps the distance.</summary>
    public static Vector2 CalculateVelocityByDistance(float frictionX, float frictionY, Vector2 distance) =>
        new(Speed(frictionX, distance.X), Speed(frictionY, distance.Y));

    /// <summary>The border counts as inside.</summary>
    public static bool OverlapPoint(Rect rect, Vector2 position) =>
        position.X >= rect.X && position.Y >= rect.Y && position.X <= rect.X + rect.Width && position.Y <= rect.Y + rect.Height;

    /// <summary>
    /// Solves v² = 2 · friction · distance and puts the sign back: friction 2 and distance -9 give
    /// the root of 36, so -6.
    /// </summary>
    private static float Speed(float friction, float distance) =>
        friction == 0 ? distance : MathF.Sign(distance) * MathF.Sqrt(MathF.Abs(2 * friction * distance));
}
