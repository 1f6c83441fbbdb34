/*
 * Builds and measures polygon outlines held as arrays of corners. Rectangles and capsules are
 * written counter-clockwise, the order that Normals relies on to make its normals point outward.
 * CreateCapsule checks its arguments and leaves the corners to WriteCapsule, which can also fill a
 * caller's span. The placed rectangle starts from the one about the origin and changes that array
 * in place.
 */
using System;

namespace Lockstead.Physics2D;

public static class PolygonTools
{
    /// <summary>Twice the area; negative for a clockwise outline.</summary>
    public static FP SignedArea(ReadOnlySpan<LSVector2> corners)
    {
        var area = FP.Zero;
        // An outline without corners gives zero, because corners[0] is read only inside the loop.
        // The corners (0, 0), (2, 0), (2, 1), (0, 1) give 0 + 2 + 2 + 0 = 4, twice the area of 2.
        for (var i = 0; i < corners.Length; i++)
        {
            // Relative to the first corner, so that far-away outlines do not overflow.
            area += Cross(corners[i] - corners[0], corners[i + 1 < corners.Length ? i + 1 : 0] - corners[0]);
        }

        return area;
    }

    public static FP Cross(LSVector2 a, LSVector2 b) => a.x * b.y - a.y * b.x;

    /// <summary>Outward unit normals of a counter-clockwise outline.</summary>
    public static void Normals(LSVector2[] corners, LSVector2[] normals, int count)
    {
        for (var i = 0; i < count; i++)
        {
            var side = corners[i + 1 < count ? i + 1 : 0] - corners[i];
            // A side running right, (1, 0), gives (0, -1): downward, away from an outline that
            // lies to its left.
            normals[i] = new LSVector2(side.y, -side.x).normalized;
        }
    }

    /// <summary>A rectangle of half extents about the origin.</summary>
    public static LSVector2[] CreateRectangle(FP hx, FP hy) => [new(-hx, -hy), new(hx, -hy), new(hx, hy), new(-hx, hy)];

    /// <summary>The same, turned by radians about its own center and moved there.</summary>
    public static LSVector2[] CreateRectangle(FP hx, FP hy, LSVector2 center, FP angle)
    {
        var corners = CreateRectangle(hx, hy);
        // Turn rotates about the origin, so it has to come before the move to the center.
        Turn(corners, angle);
        for (var i = 0; i < corners.Length; i++)
        {
            corners[i] += center;
        }

        return corners;
    }

    public static LSVector2[] CreateCapsule(FP height, FP topRadius, int topEdges, FP bottomRadius, int bottomEdges)
    {
        Require(height > FP.Zero, "Height must be longer than 0", nameof(height));
        Require(topRadius > FP.Zero, "The top radius must be more than 0", nameof(topRadius));
        Require(topEdges > 0, "Top edges must be more than 0", nameof(topEdges));
        Require(bottomRadius > FP.Zero, "The bottom radius must be more than 0", nameof(bottomRadius));
        Require(bottomEdges > 0, "Bottom edges must be more than 0", nameof(bottomEdges));
        // Both radii below half the height keep height - topRadius - bottomRadius above zero, so
        // the arcs' centers stay apart.
        Require(topRadius < height / 2, "The top radius must be lower than height / 2. Higher values of top radius would create a circle, and not a half circle.", nameof(topRadius));
        Require(bottomRadius < height / 2, "The bottom radius must be lower than height / 2. Higher values of bottom radius would create a circle, and not a half circle.", nameof(bottomRadius));
        // An arc of n edges has n + 1 corners, hence the 2: 8 and 4 edges make 14.
        var corners = new LSVector2[topEdges + bottomEdges + 2];
        WriteCapsule(corners, (height - topRadius - bottomRadius) * FP.Half, topRadius, topEdges, bottomRadius, bottomEdges);
        return corners;
    }

    public static void Turn(Span<LSVector2> corners, FP angle)
    {
        var turn = new Transform(LSVector2.zero, FP.Sin(angle), FP.Cos(angle));
        foreach (ref var corner in corners)
        {
            corner = turn.Turn(corner);
        }
    }

    /// <summary>Two arcs, their centers half a straight side above and below the origin.</summary>
    internal static void WriteCapsule(Span<LSVector2> corners, FP halfSide, FP topRadius, int topEdges, FP bottomRadius, int bottomEdges)
    {
        var next = 0;
        corners[next++] = new(topRadius, halfSide);
        // The arc's two ends are written outside the loop without sine or cosine, so they lie
        // exactly at the radius.
        for (var i = 1; i < topEdges; i++)
        {
            var angle = FP.Pi * i / topEdges;
            corners[next++] = new(topRadius * FP.Cos(angle), topRadius * FP.Sin(angle) + halfSide);
        }

        corners[next++] = new(-topRadius, halfSide);
        corners[next++] = new(-bottomRadius, -halfSide);
        for (var i = 1; i < bottomEdges; i++)
        {
            var angle = FP.Pi * i / bottomEdges;
            // Both signs are turned, so the arc runs from left to right through the lowest point,
            // near (0, -bottomRadius - halfSide).
            corners[next++] = new(-bottomRadius * FP.Cos(angle), -bottomRadius * FP.Sin(angle) - halfSide);
        }

        corners[next] = new(bottomRadius, -halfSide);
    }

    private static void Require(bool holds, string message, string argument)
    {
        if (!holds)
        {
            throw new ArgumentException(message, argument);
        }
    }
}
