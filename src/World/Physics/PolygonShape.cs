/*
 * Holds a convex outline in body coordinates and writes it into world pieces. The Vertices setter
 * is the one way in: it copies, turns the order counter-clockwise and renews the normals, so both
 * arrays match. Place then moves the two together.
 */
using System;

namespace Lockstead.Physics2D;

/// <summary>A convex outline, kept counter-clockwise.</summary>
public sealed class PolygonShape : Shape
{
    private LSVector2[] vertices = [];
    private LSVector2[] normals = [];

    public PolygonShape(LSVector2[] vertices) => Vertices = vertices;

    public override ShapeType ShapeType => ShapeType.Polygon;

    public LSVector2[] Vertices
    {
        get => vertices;
        set
        {
            vertices = (LSVector2[])value.Clone();
            if (PolygonTools.SignedArea(vertices) < FP.Zero)
            {
                Array.Reverse(vertices);
            }

            normals = new LSVector2[vertices.Length];
            PolygonTools.Normals(vertices, normals, vertices.Length);
        }
    }

    public override void FlipX() => Stretch(new LSVector2(-FP.One, FP.One));

    /// <summary>
    /// This is the inner array; writing into it would leave the normals out of date.
    /// </summary>
    public override LSVector2[] GetPoints() => vertices;

    public override void Place(in Transform transform, int child, PlacedShape placed)
    {
        placed.BeginPolygon(vertices.Length);
        // Without a turn, normals stay as they are and corners only shift, which saves the
        // rotation.
        if (transform.IsUpright)
        {
            for (var i = 0; i < vertices.Length; i++)
            {
                placed.Corners[i] = vertices[i] + transform.Position;
                placed.Normals[i] = normals[i];
            }
        }
        else
        {
            for (var i = 0; i < vertices.Length; i++)
            {
                placed.Corners[i] = transform.Apply(vertices[i]);
                placed.Normals[i] = transform.Turn(normals[i]);
            }
        }

        // The flag lets Collision settle two such pieces by their boxes; once the body turns, the
        // next Place clears it.
        placed.EndPolygon(Settings.PolygonRadius, vertices.Length == 4 && transform.IsUpright);
    }

    protected override void Stretch(LSVector2 ratio)
    {
        var stretched = new LSVector2[vertices.Length];
        for (var i = 0; i < stretched.Length; i++)
        {
            stretched[i] = LSVector2.Scale(vertices[i], ratio);
        }

        // Goes through the setter because mirroring reverses the order: (0,0) (1,0) (0,1) becomes
        // (0,0) (-1,0) (0,1), which is clockwise.
        Vertices = stretched;
    }
}
