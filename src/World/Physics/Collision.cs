/*
 * Decides whether two placed pieces touch, from the cheapest test to the dearest. Boxes come
 * first, and upright quads stop there. Circles are then compared by distance, a circle and a
 * polygon through PolygonReaches, and two polygons through PolygonsMeet, which looks for a
 * separating side before it checks corners. The code relies on convex pieces with outward normals,
 * and keeps no state.
 */
namespace Lockstead.Physics2D;

/// <summary>Exact overlap of two placed pieces.</summary>
public static class Collision
{
    public static bool TestOverlap(PlacedShape a, PlacedShape b)
    {
        if (!AABB.TestOverlap(a.Box, b.Box))
        {
            return false;
        }

        // Both boxes already include the skin, so nothing is left to add.
        if (a.IsUprightQuad && b.IsUprightQuad)
        {
            return true;
        }

        // The largest gap that still counts as touching; for polygons Radius is the skin, not a
        // size.
        var reach = a.Radius + b.Radius + Settings.TouchTolerance;
        if (a.CornerCount == 0)
        {
            return b.CornerCount == 0 ? IsNear(a.Center, b.Center, reach) : PolygonReaches(b, a.Center, reach);
        }

        return b.CornerCount == 0 ? PolygonReaches(a, b.Center, reach) : PolygonsMeet(a, b, reach);
    }

    /// <summary>Whether a point lies within reach of a polygon or an edge.</summary>
    private static bool PolygonReaches(PlacedShape polygon, LSVector2 point, FP reach)
    {
        var corners = polygon.Corners;
        var normals = polygon.Normals;
        var count = polygon.CornerCount;
        var separation = FP.MinValue;
        var side = 0;
        for (var i = 0; i < count; i++)
        {
            var distance = normals[i] * (point - corners[i]);
            // One side with the point too far in front proves the piece out of reach.
            if (distance > reach)
            {
                return false;
            }

            if (distance > separation)
            {
                separation = distance;
                side = i;
            }
        }

        // An edge has two corners and no inside, so a point on its line must still be checked
        // against its ends.
        if (separation <= FP.Zero && count > 2)
        {
            return true;
        }

        var start = corners[side];
        var end = corners[side + 1 < count ? side + 1 : 0];
        // Short distances to the side lines do not suffice near a corner. For the unit square,
        // point (1.3, 1.4) and reach 0.45, the sides are 0.3 and 0.4 away, but corner (1, 1) is
        // 0.5 away, so the answer is no.
        if ((point - start) * (end - start) <= FP.Zero)
        {
            return IsNear(point, start, reach);
        }

        // Alongside the side itself its distance is the true one, and the loop has already held
        // that to reach.
        return (point - end) * (start - end) > FP.Zero || IsNear(point, end, reach);
    }

    private static bool PolygonsMeet(PlacedShape a, PlacedShape b, FP reach)
    {
        var separation = LSMath.Max(Separation(a, b, reach), Separation(b, a, reach));
        if (separation > reach)
        {
            return false;
        }

        // Between touching skins and overlap only corners decide: the nearest points of two polygons apart include one.
        return separation <= FP.Zero || AnyCornerReached(a, b, reach) || AnyCornerReached(b, a, reach);
    }

    /// <summary>The widest gap that a side of the first polygon shows; stops at the first beyond reach.</summary>
    private static FP Separation(PlacedShape a, PlacedShape b, FP reach)
    {
        // After an early stop the result is merely some gap above reach, which is enough for
        // PolygonsMeet to reject the pair.
        var widest = FP.MinValue;
        for (var i = 0; i < a.CornerCount && widest <= reach; i++)
        {
            var normal = a.Normals[i];
            var nearest = FP.MaxValue;
            for (var j = 0; j < b.CornerCount; j++)
            {
                nearest = LSMath.Min(nearest, normal * (b.Corners[j] - a.Corners[i]));
            }

            widest = LSMath.Max(widest, nearest);
        }

        return widest;
    }

    private static bool AnyCornerReached(PlacedShape polygon, PlacedShape other, FP reach)
    {
        for (var i = 0; i < other.CornerCount; i++)
        {
            if (PolygonReaches(polygon, other.Corners[i], reach))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// Compares squares to save the root, so reach must not be negative; a distance equal to reach
    /// counts.
    /// </summary>
    private static bool IsNear(LSVector2 a, LSVector2 b, FP reach) => LSVector2.DistanceSquared(a, b) <= reach * reach;
}
