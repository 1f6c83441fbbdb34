/*
 * Checks the geometry below the physics world: overlap, scaling, mirroring, rays, the outline
 * helpers and the cutting of outlines into convex pieces. Placed turns a shape and a position into
 * the PlacedShape that collision and ray tests work on. Meet and AssertHit build on it, so the
 * tests give just shapes, positions and expected results. Numbers are compared exactly where
 * fixed-point arithmetic allows it, and the random outlines get a tolerance.
 */
using System;
using System.Linq;
using CsCheck;
using Lockstead;
using Lockstead.Physics2D;
using Xunit;

namespace World.Tests.Physics;

public class ShapeTests
{
    [Fact]
    public void ShapesOverlapWithinTheirSkins()
    {
        var triangle = new PolygonShape([new(0, 0), new(1, 0), new(0, 1)]);
        // The gap is 0.015 here and 0.025 in the next line. Only the first lies within the skins
        // of both triangles together.
        Assert.True(Meet(triangle, 0, 0, triangle, 1.015f, 0));
        Assert.False(Meet(triangle, 0, 0, triangle, 1.025f, 0));
        // The bounding boxes overlap, but the corner at (0.8, 0.8) lies well past the slanted side
        // x + y = 1.
        Assert.False(Meet(triangle, 0, 0, triangle, 0.8f, 0.8f));

        var box = new PolygonShape(PolygonTools.CreateRectangle(1, 1));
        Assert.True(Meet(box, 0, 0, box, 2, 2));
        // From the box corner (1, 1) to the centre it is about 1.13 here and 0.99 in the next
        // line, against a radius of 1.
        Assert.False(Meet(box, 0, 0, new CircleShape(1), 1.8f, 1.8f));
        Assert.True(Meet(box, 0, 0, new CircleShape(1), 1.7f, 1.7f));

        // Of two unturned rectangles only the boxes are looked at, even when one is drawn at an angle.
        var diamond = new PolygonShape(PolygonTools.CreateRectangle(1, 1, LSVector2.zero, FP.Pi / 4));
        // The bounds of the diamond begin at 2.2 - 1.41 = 0.79, inside the edge of the square at
        // 1, although the outlines themselves are apart.
        Assert.True(Meet(box, 0, 0, diamond, 2.2f, 2.2f));

        var line = new ChainShape([new(-5, 0), new(5, 0)]);
        Assert.True(Meet(line, 0, 0, new CircleShape(1), 0, 1));
        Assert.False(Meet(line, 0, 0, new CircleShape(1), 0, 1.1f));
        // The line ends at x = 5, so the centre is 1.1 away from its end point, more than the
        // radius.
        Assert.False(Meet(line, 0, 0, new CircleShape(1), 6.1f, 0));
        Assert.True(Meet(line, 0, 0, triangle, 0, -0.5f));
    }

    [Fact]
    public void ScalesAndMirrorsApplyInPlace()
    {
        var circle = new CircleShape(FP.Half, LSVector2.right);
        circle.SetScale(new LSVector2(2, 2));
        // A scale counts from the unscaled shape: 2 given twice still means radius 1 and centre x
        // 2, not 2 and 4.
        circle.SetScale(new LSVector2(2, 2));
        Assert.Equal((FP.One, new LSVector2(2, 0)), (circle.Radius, circle.Position));
        var triangle = new PolygonShape([new(0, 0), new(0, 1), new(1, 0)]);
        triangle.FlipX();
        // A mirror turns the winding around, yet the vertices must come out counter-clockwise,
        // which is a positive area.
        Assert.True(PolygonTools.SignedArea(triangle.Vertices) > FP.Zero);
        Assert.Equal(new LSVector2(-1 - Settings.PolygonRadius, -Settings.PolygonRadius), triangle.GetBound(LSVector2.zero).LowerBound);
    }

    [Fact]
    public void RaysReportWhereTheyEnter()
    {
        // The ray is 8 long and its fraction runs from x = -4: the circle begins at -1, so 3 / 8 =
        // 0.375. The normal points back to where the ray came from.
        var ray = new Ray(new LSVector2(-4, 0), new LSVector2(4, 0));
        AssertHit(ray, new CircleShape(1), 0.375f, LSVector2.left);
        AssertHit(ray, new PolygonShape(PolygonTools.CreateRectangle(2, 1)), 0.25f, LSVector2.left);
        AssertHit(ray, new ChainShape([new(1, -1), new(1, 1)]), 0.625f, LSVector2.left);
        // The ray starts inside this circle and so never enters it.
        Assert.False(ray.Hits(Placed(new CircleShape(10), 0, 0), out _, out _));
        Assert.False(ray.Hits(Placed(new ChainShape([new(1, 1), new(1, 2)]), 0, 0), out _, out _));
    }

    [Fact]
    public void CapsulesRefuseRoundOnes()
    {
        var capsule = PolygonTools.CreateCapsule(3, FP.Half, 8, FP.Half, 8);
        // Two arcs of eight steps have nine points each, 18 together. The straight sides reach 3 /
        // 2 - 0.5 = 1 from the middle.
        Assert.Equal((18, new LSVector2(FP.Half, 1), new LSVector2(FP.Half, -1)), (capsule.Length, capsule[0], capsule[^1]));
        // Two radii of a half use up the whole height of 1, which leaves no straight side.
        Assert.Throws<ArgumentException>(() => PolygonTools.CreateCapsule(1, FP.Half, 8, FP.Half, 8));
    }

    /// <summary>
    /// The far crossing at x = 1 comes before the near one, so callers must not take the result as
    /// sorted along the segment.
    /// </summary>
    [Fact]
    public void SegmentsCrossBoxesSideBySide() => Assert.Equal(
        [new LSVector2(1, 0), new LSVector2(-1, 0)],
        LineTools.LineSegmentAABBIntersect(new LSVector2(-2, 0), new LSVector2(2, 0), new AABB(-LSVector2.one, LSVector2.one)));

    /// <summary>Star outlines with many inward corners fall apart into convex pieces that cover the same area.</summary>
    [Fact]
    public void OutlinesAreCutIntoConvexPieces() => Gen.Int[1, 8].Array[3, 20].Sample(radii =>
    {
        // Each corner has its own angle around the origin, so the outline cannot cross itself.
        // Reverse makes it clockwise, which is why its area is negated below while the pieces
        // count as positive.
        var outline = radii.Select((radius, i) =>
        {
            var angle = 2 * Math.PI * i / radii.Length;
            return new LSVector2((FP)(radius * Math.Cos(angle)), (FP)(radius * Math.Sin(angle)));
        }).Reverse().ToArray();
        var pieces = BayazitDecomposer.ConvexPartition(outline);
        var area = pieces.Sum(piece => PolygonTools.SignedArea(piece).AsDouble());
        Assert.Equal(-PolygonTools.SignedArea(outline).AsDouble(), area, 1e-3);
        Assert.All(pieces, piece =>
        {
            for (var i = 0; i < piece.Length; i++)
            {
                var (a, b, c) = (piece[i], piece[(i + 1) % piece.Length], piece[(i + 2) % piece.Length]);
                // Neighbouring edges may not turn right. The small allowance lets straight corners
                // and rounding pass.
                Assert.True(PolygonTools.Cross(b - a, c - b) > -FP.EN4);
            }
        });
    });

    private static void AssertHit(Ray ray, Shape shape, FP fraction, LSVector2 normal)
    {
        Assert.True(ray.Hits(Placed(shape, 0, 0), out var hitFraction, out var hitNormal));
        Assert.Equal((fraction, normal), (hitFraction, hitNormal));
    }

    private static bool Meet(Shape a, FP ax, FP ay, Shape b, FP bx, FP by)
    {
        var (first, second) = (Placed(a, ax, ay), Placed(b, bx, by));
        // The answer must not depend on which shape comes first.
        Assert.Equal(Collision.TestOverlap(first, second), Collision.TestOverlap(second, first));
        return Collision.TestOverlap(first, second);
    }

    private static PlacedShape Placed(Shape shape, FP x, FP y)
    {
        // Each call fills a new object, because one comparison may place the same shape twice.
        var placed = new PlacedShape();
        shape.Place(Transform.At(new LSVector2(x, y)), 0, placed);
        return placed;
    }
}
