/*
 * Recursively cuts a simple outline into convex pieces of limited size. ConvexPartition makes a
 * counter-clockwise copy, on which the sign tests depend, and Split looks for the first reflex
 * corner. SplitAt finds which corners lie opposite it, BestPartner picks one to cut to, and both
 * halves go back to Split. Outlines without a reflex corner are halved until they are small
 * enough, then collected in the shared pieces list.
 */
using System;
using System.Collections.Generic;

namespace Lockstead.Physics2D;

/// <summary>Cuts an outline into convex pieces, at each inward corner along the best line of sight.</summary>
public static class BayazitDecomposer
{
    public static List<LSVector2[]> ConvexPartition(LSVector2[] outline)
    {
        // The copy keeps the caller's array out of the reversal below, and out of the result: an
        // outline that needs no cut is added to the pieces as this very array.
        var corners = (LSVector2[])outline.Clone();
        if (PolygonTools.SignedArea(corners) < FP.Zero)
        {
            Array.Reverse(corners);
        }

        var pieces = new List<LSVector2[]>();
        Split(corners, pieces);
        return pieces;
    }

    private static void Split(LSVector2[] corners, List<LSVector2[]> pieces)
    {
        // One reflex corner is handled per call; others turn up again when the two halves are
        // split.
        for (var i = 0; i < corners.Length; i++)
        {
            if (IsReflex(corners, i))
            {
                SplitAt(corners, i, pieces);
                return;
            }
        }

        // The outline is convex here, so a cut between two of its corners leaves two convex parts.
        // With 10 corners the parts are 0 to 5 and 5 to 0, six corners each, sharing both ends of
        // the cut.
        if (corners.Length > Settings.MaxPolygonVertices)
        {
            Split(Part(corners, 0, corners.Length / 2), pieces);
            Split(Part(corners, corners.Length / 2, 0), pieces);
            return;
        }

        pieces.Add(corners);
    }

    private static void SplitAt(LSVector2[] corners, int i, List<LSVector2[]> pieces)
    {
        var (before, corner, after) = (At(corners, i - 1), corners[i], At(corners, i + 1));
        // Lower becomes the end of the side hit by the line from before through the corner, upper
        // the start of the side hit by the line from after. The corners from lower round to upper
        // thus lie in the wedge between the two lines, where a cut leaves no inward bend at corner
        // i.
        var (lower, upper) = (0, 0);
        var (lowerPoint, upperPoint) = (corner, corner);
        var (lowerDistance, upperDistance) = (FP.MaxValue, FP.MaxValue);
        for (var j = 0; j < corners.Length; j++)
        {
            // Both sides of the corner are drawn on inwards until they meet the outline.
            if (Area(before, corner, corners[j]) > FP.Zero && Area(before, corner, At(corners, j - 1)) <= FP.Zero)
            {
                var point = Crossing(before, corner, corners[j], At(corners, j - 1));
                var distance = LSVector2.DistanceSquared(corner, point);
                // A line also runs backwards from the corner. This sign test keeps hits ahead of
                // it, and the distance keeps the nearest, since farther ones lie behind another
                // side.
                if (Area(after, corner, point) < FP.Zero && distance < lowerDistance)
                {
                    (lowerDistance, lowerPoint, lower) = (distance, point, j);
                }
            }

            if (Area(after, corner, At(corners, j + 1)) > FP.Zero && Area(after, corner, corners[j]) <= FP.Zero)
            {
                var point = Crossing(after, corner, corners[j], At(corners, j + 1));
                var distance = LSVector2.DistanceSquared(corner, point);
                if (Area(before, corner, point) > FP.Zero && distance < upperDistance)
                {
                    (upperDistance, upperPoint, upper) = (distance, point, j);
                }
            }
        }

        if (lower == (upper + 1) % corners.Length)
        {
            // No corner lies between: a new one in the middle of the side.
            var middle = (lowerPoint + upperPoint) / 2;
            // Middle closes both parts, as it lies on the side between upper and lower; the
            // counter-clockwise order is kept.
            Split([.. Part(corners, i, upper), middle], pieces);
            Split([.. Part(corners, lower, i), middle], pieces);
            return;
        }

        // For the L (0,0) (2,0) (2,1) (1,1) (1,2) (0,2) the reflex corner is 3, and both lines
        // give index 0. The cut from 3 to 0 yields corners 3, 4, 5, 0 and 0, 1, 2, 3.
        var best = BestPartner(corners, i, lower, upper);
        Split(Part(corners, i, best), pieces);
        Split(Part(corners, best, i), pieces);
    }

    private static int BestPartner(LSVector2[] corners, int i, int lower, int upper)
    {
        // Lower is also the answer when no candidate can be seen.
        var best = lower;
        var highest = FP.Zero;
        // Unrolls a range that passes the end of the array: with 6 corners, lower 5 and upper 1
        // become 5 to 7, read as 5, 0, 1.
        upper += upper < lower ? corners.Length : 0;
        for (var k = lower; k <= upper; k++)
        {
            var j = k % corners.Length;
            if (!CanSee(corners, i, j))
            {
                continue;
            }

            // Nearness adds at most 1, while the bonus below is 1 for a convex corner and at least
            // 2 for a reflex one. Kind therefore weighs more, and distance decides within a kind.
            var score = FP.One / (LSVector2.DistanceSquared(corners[i], corners[j]) + 1);
            if (!IsReflex(corners, j))
            {
                score += 1;
            }
            else
            {
                var mendsBoth = Area(At(corners, j - 1), corners[j], corners[i]) <= FP.Zero && Area(At(corners, j + 1), corners[j], corners[i]) >= FP.Zero;
                score += mendsBoth ? 3 : 2;
            }

            if (score > highest)
            {
                highest = score;
                best = j;
            }
        }

        return best;
    }

    private static bool CanSee(LSVector2[] corners, int i, int j)
    {
        if (!OpensTo(corners, i, corners[j]) || !OpensTo(corners, j, corners[i]))
        {
            return false;
        }

        for (var k = 0; k < corners.Length; k++)
        {
            var next = (k + 1) % corners.Length;
            // Sides that end in i or j meet the line of sight there anyway and must not count as
            // blocking it.
            if (k != i && k != j && next != i && next != j && LineTools.LineIntersect(corners[i], corners[j], corners[k], corners[next], out _))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Whether a point lies in the inner angle of a corner.</summary>
    private static bool OpensTo(LSVector2[] corners, int i, LSVector2 point)
    {
        // Points on a side's line count as outside, so a corner's own neighbours are refused. A
        // reflex corner shuts out only the wedge where both tests hold; a convex one demands that
        // neither does.
        var outsideBefore = Area(corners[i], At(corners, i - 1), point) >= FP.Zero;
        var outsideAfter = Area(corners[i], At(corners, i + 1), point) <= FP.Zero;
        return IsReflex(corners, i) ? !(outsideBefore && outsideAfter) : !outsideBefore && !outsideAfter;
    }

    // A side that only rounding bends inwards is straight: its two ends give no line of sight to cut along.
    private static bool IsReflex(LSVector2[] corners, int i) => Area(At(corners, i - 1), corners[i], At(corners, i + 1)) < -Settings.TouchTolerance;

    /// <summary>
    /// The added length turns -1 into the last index, as % keeps the minus sign in C#.
    /// </summary>
    private static LSVector2 At(LSVector2[] corners, int i) => corners[(i + corners.Length) % corners.Length];

    /// <summary>Positive when c lies to the left of the line from a to b.</summary>
    private static FP Area(LSVector2 a, LSVector2 b, LSVector2 c) => PolygonTools.Cross(b - a, c - a);

    /// <summary>
    /// Works on endless lines, not segments. Nearly parallel ones would divide by almost zero, so
    /// b1 stands in for the crossing.
    /// </summary>
    private static LSVector2 Crossing(LSVector2 a1, LSVector2 a2, LSVector2 b1, LSVector2 b2)
    {
        var determinant = PolygonTools.Cross(a2 - a1, b2 - b1);
        return FP.Abs(determinant) <= Settings.Epsilon ? b1 : a1 + (a2 - a1) * (PolygonTools.Cross(b1 - a1, b2 - b1) / determinant);
    }

    /// <summary>The corners from one index round to another, both included.</summary>
    private static LSVector2[] Part(LSVector2[] corners, int from, int to)
    {
        // An end at or before the start wraps round: from 3 to 0 among 6 corners gives 0 + 6 - 3 +
        // 1 = 4.
        var part = new LSVector2[(to <= from ? to + corners.Length : to) - from + 1];
        for (var i = 0; i < part.Length; i++)
        {
            part[i] = corners[(from + i) % corners.Length];
        }

        return part;
    }
}
