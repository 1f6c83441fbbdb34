/*
 * Crossing tests between segments, and between a segment and a box. LineIntersect does the
 * arithmetic; the two box methods run it over the four sides in the same order, one collecting the
 * points and the other stopping at the first. BayazitDecomposer also uses it to test lines of
 * sight.
 */
using System.Collections.Generic;

namespace Lockstead.Physics2D;

public static class LineTools
{
    /// <summary>Points where a segment crosses the sides of a box: right, bottom, left, top.</summary>
    public static List<LSVector2> LineSegmentAABBIntersect(LSVector2 point1, LSVector2 point2, AABB box)
    {
        LSVector2[] corners =
        [
            box.UpperBound, new(box.UpperBound.x, box.LowerBound.y),
            box.LowerBound, new(box.LowerBound.x, box.UpperBound.y),
        ];
        var points = new List<LSVector2>();
        for (var i = 0; i < corners.Length; i++)
        {
            // A segment that runs through a corner meets two sides there, so the list can hold
            // that point twice.
            if (LineIntersect(point1, point2, corners[i], corners[(i + 1) % corners.Length], out var point))
            {
                points.Add(point);
            }
        }

        return points;
    }

    /// <summary>The first of those points, for those who ask for many segments in every frame.</summary>
    public static bool FirstCrossing(LSVector2 point1, LSVector2 point2, in AABB box, out LSVector2 point)
    {
        var upperLeft = new LSVector2(box.LowerBound.x, box.UpperBound.y);
        var lowerRight = new LSVector2(box.UpperBound.x, box.LowerBound.y);
        // First means first in side order, not nearest to point1: from (-1, 1) to (3, 1) through
        // the box (0, 0) to (2, 2) gives (2, 1). Without a crossing, point is zero.
        return LineIntersect(point1, point2, box.UpperBound, lowerRight, out point)
            || LineIntersect(point1, point2, lowerRight, box.LowerBound, out point)
            || LineIntersect(point1, point2, box.LowerBound, upperLeft, out point)
            || LineIntersect(point1, point2, upperLeft, box.UpperBound, out point);
    }

    /// <summary>Where two segments cross; two that only share their first points do not.</summary>
    public static bool LineIntersect(LSVector2 a1, LSVector2 a2, LSVector2 b1, LSVector2 b2, out LSVector2 point)
    {
        point = LSVector2.zero;
        var a = a2 - a1;
        var b = b2 - b1;
        var determinant = PolygonTools.Cross(a, b);
        // Parallel segments end here even when they overlap. The product also shrinks with length,
        // so very short segments count as parallel.
        if (FP.Abs(determinant) <= Settings.Epsilon)
        {
            return false;
        }

        // Shares of the way along each segment. For (0,0)-(4,0) and (1,-1)-(1,1) the determinant
        // is 8, alongA 2 / 8 and alongB 4 / 8, so they cross at (1, 0).
        var alongA = PolygonTools.Cross(b1 - a1, b) / determinant;
        var alongB = PolygonTools.Cross(b1 - a1, a) / determinant;
        // Ends belong to the segments, so touching counts, except where both first points
        // coincide.
        if (alongA < FP.Zero || alongA > FP.One || alongB < FP.Zero || alongB > FP.One || (alongA == FP.Zero && alongB == FP.Zero))
        {
            return false;
        }

        point = a1 + a * alongA;
        return true;
    }
}
