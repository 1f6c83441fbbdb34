using System;

namespace Lockstead.Physics2D;

/// <summary>One convex piece in world coordinates: a circle, or corners with outward normals (two corners make an edge).</summary>
public class PlacedShape
{
    /// <summary>The piece's own box, without the search tree's margin.</summary>
    public AABB Box;

    /// <summary>0 for a circle.</summary>
    public int CornerCount;

    public LSVector2 Center;

    /// <summary>The circle's radius, or the skin around corners.</summary>
    public FP Radius;

    public LSVector2[] Corners = [];
    public LSVector2[] Normals = [];

    /// <summary>Four corners on a body that is not turned: two of these meet when their boxes do.</summary>
    public bool IsUprightQuad;

    public void SetCircle(LSVector2 center, FP radius)
    {
        CornerCount = 0;
        IsUprightQuad = false;
        Center = center;
        Radius = radius;
        Box = new AABB(center, center).Grown(radius);
    }

    public void BeginPolygon(int count)
    {
        CornerCount = count;
        if (Corners.Length < count)
        {
            Array.Resize(ref Corners, count);
            Array.Resize(ref Normals, count);
        }
    }

    public void EndPolygon(FP boxMargin, bool isUprightQuad)
    {
        Radius = Settings.PolygonRadius;
        IsUprightQuad = isUprightQuad;
        Box = AABB.Around(Corners, CornerCount).Grown(boxMargin);
    }

    /// <summary>A polygon through corners in either direction, for queries that need no shape object.</summary>
    public void SetPolygon(ReadOnlySpan<LSVector2> corners, LSVector2 position)
    {
        BeginPolygon(corners.Length);
        var clockwise = PolygonTools.SignedArea(corners) < FP.Zero;
        for (var i = 0; i < corners.Length; i++)
        {
            Corners[i] = corners[clockwise ? corners.Length - 1 - i : i] + position;
        }

        PolygonTools.Normals(Corners, Normals, corners.Length);
        EndPolygon(Settings.PolygonRadius, corners.Length == 4);
    }

    public bool Contains(LSVector2 point)
    {
        if (CornerCount == 0)
        {
            return LSVector2.DistanceSquared(Center, point) <= Radius * Radius;
        }

        for (var i = 0; i < CornerCount; i++)
        {
            if (Normals[i] * (point - Corners[i]) > FP.Zero)
            {
                return false;
            }
        }

        return CornerCount > 2;
    }
}
