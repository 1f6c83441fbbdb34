/*
 * Turns a row of vertices into separate edge pieces, child i running from vertex i to vertex i +
 * 1. The vertex count is fixed at construction, so ChildCount keeps matching the proxies a Fixture
 * made from it.
 */
using System;

namespace Lockstead.Physics2D;

/// <summary>An open line of edges; it has no inside.</summary>
public sealed class ChainShape(LSVector2[] vertices) : Shape
{
    public LSVector2[] Vertices { get; } = (LSVector2[])vertices.Clone();

    public override ShapeType ShapeType => ShapeType.Chain;

    public override int ChildCount => Vertices.Length - 1;

    public override void FlipX() => Stretch(new LSVector2(-FP.One, FP.One));

    public override LSVector2[] GetPoints() => throw new NotSupportedException("A chain has no outline");

    public override void Place(in Transform transform, int child, PlacedShape placed)
    {
        placed.BeginPolygon(2);
        placed.Corners[0] = transform.Apply(Vertices[child]);
        placed.Corners[1] = transform.Apply(Vertices[child + 1]);
        PolygonTools.Normals(placed.Corners, placed.Normals, 2);
        // The box gets no margin, though EndPolygon still sets the skin radius used by the exact
        // test.
        placed.EndPolygon(FP.Zero, false);
    }

    protected override void Stretch(LSVector2 ratio)
    {
        for (var i = 0; i < Vertices.Length; i++)
        {
            // Changes the array in place; placed pieces follow only when Place runs again, as
            // through Body.RefreshShapes.
            Vertices[i] = LSVector2.Scale(Vertices[i], ratio);
        }
    }
}
