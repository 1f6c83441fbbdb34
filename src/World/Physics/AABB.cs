/*
 * Boxes along the world axes, used as the cheap answer before exact shape tests. Two corner points
 * are the whole state, and the tests rely on LowerBound not exceeding UpperBound on either axis;
 * the constructors do not sort them. PlacedShape builds its boxes with Around, or from a circle's
 * center, and then widens them with Grown.
 */
using System.Runtime.CompilerServices;

namespace Lockstead.Physics2D;

/// <summary>An axis-aligned box.</summary>
public struct AABB
{
    public LSVector2 LowerBound;
    public LSVector2 UpperBound;

    public AABB(LSVector2 lower, LSVector2 upper)
    {
        LowerBound = lower;
        UpperBound = upper;
    }

    /// <summary>
    /// Takes full sizes and halves them: center (1, 1) with width 4 and height 2 spans (-1, 0) to
    /// (3, 2).
    /// </summary>
    public AABB(LSVector2 center, FP width, FP height)
    {
        var half = new LSVector2(width / 2, height / 2);
        LowerBound = center - half;
        UpperBound = center + half;
    }

    public readonly FP Width => UpperBound.x - LowerBound.x;

    public readonly FP Height => UpperBound.y - LowerBound.y;

    public readonly LSVector2 Center => (LowerBound + UpperBound) * FP.Half;

    public readonly LSVector2 Extents => (UpperBound - LowerBound) * FP.Half;

    /// <summary>Boxes that only touch overlap too.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static bool TestOverlap(in AABB a, in AABB b) =>
        b.LowerBound.x <= a.UpperBound.x && a.LowerBound.x <= b.UpperBound.x
        && b.LowerBound.y <= a.UpperBound.y && a.LowerBound.y <= b.UpperBound.y;

    /// <summary>The other box lies inside or on the border.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public readonly bool Contains(in AABB other) =>
        LowerBound.x <= other.LowerBound.x && LowerBound.y <= other.LowerBound.y
        && other.UpperBound.x <= UpperBound.x && other.UpperBound.y <= UpperBound.y;

    /// <summary>The point lies inside, a hair off the border.</summary>
    public readonly bool Contains(LSVector2 point) =>
        point.x > LowerBound.x + Settings.Epsilon && point.x < UpperBound.x - Settings.Epsilon
        && point.y > LowerBound.y + Settings.Epsilon && point.y < UpperBound.y - Settings.Epsilon;

    /// <summary>
    /// Moves both sides out, so the width grows by twice the margin; a negative margin shrinks the
    /// box.
    /// </summary>
    public readonly AABB Grown(FP margin) =>
        new(new LSVector2(LowerBound.x - margin, LowerBound.y - margin), new LSVector2(UpperBound.x + margin, UpperBound.y + margin));

    public readonly AABB Union(in AABB other) => new(LSVector2.Min(LowerBound, other.LowerBound), LSVector2.Max(UpperBound, other.UpperBound));

    /// <summary>
    /// Reads just the first count points, because PlacedShape reuses corner arrays that may be
    /// longer than the polygon in them. The bounds start from points[0], so at least one point is
    /// needed.
    /// </summary>
    public static AABB Around(LSVector2[] points, int count)
    {
        var lower = points[0];
        var upper = points[0];
        for (var i = 1; i < count; i++)
        {
            lower = LSVector2.Min(lower, points[i]);
            upper = LSVector2.Max(upper, points[i]);
        }

        return new AABB(lower, upper);
    }
}
