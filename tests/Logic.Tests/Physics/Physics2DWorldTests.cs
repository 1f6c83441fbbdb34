/*
 * Checks the fixed-point physics world on its own, without a battle: trigger messages, queries by
 * layer, colliders that follow their transform, and the outline of sectors. Add places a named
 * Listener with one collider in the world, and Listeners write what they are told into the shared
 * list heard, which thereby also keeps the order between them. The quadtree has to be built before
 * queries or contacts are looked for. Expected values are small enough to be worked out by hand
 * from positions and radii.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Lockstead;
using Xunit;

namespace Logic.Tests.Physics;

public class Physics2DWorldTests
{
    private static readonly int trigger = PhysicsLayers.NameToLayer("Trigger");
    private static readonly int hurtBox = PhysicsLayers.NameToLayer("HurtBox");

    private readonly Physics2DWorld world = new();
    private readonly List<string> heard = [];

    [Fact]
    public void BothObjectsHearOfATrigger()
    {
        var zone = Add("zone", trigger, new BoxCollider2DData { size = new LSVector2(2, 2), isTrigger = true }, 0, 0);
        var unit = Add("unit", hurtBox, new CircleCollider2DData { radius = 1 }, 9, 0);
        world.BuildQuadtree();
        world.UpdateStep();
        Assert.Empty(heard);
        // From 9 units away it comes to x = 1, where its circle overlaps the zone. The first step
        // then reports the entry, the second the stay, and removing the zone reports the exit
        // without a further step.
        unit.Transform.position = LSVector2.right;
        world.UpdateStep();
        world.UpdateStep();
        world.RemoveBody(zone.Transform.lsColliders[0]);
        Assert.Equal(["zone enter unit", "unit enter zone", "zone stay unit", "unit stay zone", "zone exit unit", "unit exit zone"], heard);
    }

    [Fact]
    public void QueriesFindCollidersByLayerInTheOrderTheyWereAdded()
    {
        for (var i = 0; i < 5; i++)
        {
            // Five circles in a row on x = 0 to 4, each touching the next; only number 3 is on
            // another layer, so that a mask can leave it out.
            Add(i.ToString(), i == 3 ? trigger : hurtBox, new CircleCollider2DData { radius = FP.Half }, i, 0);
        }

        // Before the quadtree is built even a circle of radius 10 on all layers finds nothing.
        Assert.Empty(world.OverlapCircleAll(LSVector2.zero, 10, -1));
        world.BuildQuadtree();
        var mask = 1 << hurtBox;
        // The circle spans x from 1.9 to 4.1 and so meets 2, 3 and 4, of which the mask drops 3.
        Assert.Equal(["2", "4"], Names(world.OverlapCircleAll(new LSVector2(3, 0), 1.1f, mask)));
        Assert.Equal("2", Names([world.OverlapCircle(new LSVector2(3, 0), 1.1f, mask)]).Single());
        Assert.Null(world.OverlapPoint(new LSVector2(3, 0), mask));
        // Turned by 90 degrees the box is 0.2 wide and reaches from y = 0 to 2 at x = 2.5, where 2
        // and 3 touch. Unturned it would lie at y = 0.9 to 1.1, above all the circles.
        Assert.Equal(["2", "3"], Names(world.OverlapBoxAll(new LSVector2(2.5f, 1), new LSVector2(2, 0.2f), 90, -1)));
        Assert.Equal(["0", "1"], Names(world.OverlapAreaAll(new LSVector2(0.9f, 1), new LSVector2(0.1f, -1), -1)));
        // The offset of 2 adds to the position 3, so a circle of radius 1 around x = 5 just
        // reaches number 4.
        Assert.Equal(["4"], Names(world.OverlapShapeAll(new CircleCollider2DData { offset = new LSVector2(2, 0), radius = FP.One }.ToHitShape(LSVector2.right), new LSVector2(3, 0), mask)));
        // The small circle stops at x = 2 and reaches 2.1, while number 3 begins at 2.5.
        Assert.Equal(["0", "1", "2"], Names(world.CircleCastAll(new LSVector2(-4, 0), FP.EN1, LSVector2.right, 6, -1).Select(hit => hit.collider)));
        Assert.Equal(["2"], Names(world.CircleCastAll(new LSVector2(2, 5), FP.EN1, LSVector2.down, 5, -1).Select(hit => hit.collider)));
        // A cast of no length still finds what lies at its start.
        Assert.Equal(["2"], Names(world.CircleCastAll(new LSVector2(2, 0), FP.EN1, LSVector2.down, 0, -1).Select(hit => hit.collider)));

        // The ray ends at x = 1. It enters circle 0 at -0.5 and circle 1 at 0.5, and both normals
        // point back to where it came from.
        var hits = world.RaycastAll(new LSVector2(-4, 0), LSVector2.right, 5);
        Assert.Equal(["(-0.5, 0) (-1, 0)", "(0.5, 0) (-1, 0)"], hits.Select(hit => $"{hit.point} {hit.normal}"));
    }

    [Fact]
    public void BodiesFollowTheirTransform()
    {
        var unit = Add("unit", trigger, new CircleCollider2DData { radius = FP.Half, offset = LSVector2.right }, 3, 4);
        var collider = (LSCircleCollider2D)unit.Transform.lsColliders[0];
        unit.Transform.rotation = 90;
        // The offset (1, 0) turns to (0, 1), which puts the body at (3, 5).
        Assert.True(LSVector2.Distance(new LSVector2(3, 5), collider.Body.Position) < FP.EN4);
        unit.Transform.scale = new LSVector(2, 2, 1);
        // Setting the same scale again must not double the radius once more: it stays 1, twice the
        // half it began with.
        unit.Transform.scale = new LSVector(2, 2, 1);
        Assert.Equal(FP.One, collider.radius);
        unit.Transform.position = new LSVector2(3, 4);
        // The offset is scaled as well, from 1 to 2, so the body now lies at y = 6.
        Assert.True(LSVector2.Distance(new LSVector2(3, 6), collider.Body.Position) < FP.EN4);
        Assert.True(collider.TestOverlapPoint(new LSVector2(3, 6.9f)));

        // Another room gives the collider a new body of the same size.
        world.RemoveBody(collider);
        collider.ResetBody();
        new Physics2DWorld().AddBody(collider, true);
        Assert.Equal(FP.One, collider.radius);
    }

    [Fact]
    public void SectorsFollowTheirDegree()
    {
        // The first vertex, the tip, is skipped. The others stand 10 degrees apart from one edge
        // on, and the last lies on the far edge, so the gap from 8 to 13 is only 5.
        var arc = new SectorCollider2DData { degree = 25 }.GetVertices(LSVector2.right).Skip(1).Select(point => Math.Round(LSVector2.AngleWithAxis(LSVector2.right, point).AsDouble()));
        Assert.Equal([-12, -2, 8, 13], arc);
        Assert.Equal(5, new SectorCollider2DData().GetVertices(LSVector2.up).Length);
        Assert.Equal(3, new SectorCollider2DData { degree = 0 }.GetVertices(LSVector2.up).Length);
        // A sector cannot be made as a box collider; asked for one, it gives null.
        Assert.Null(new SectorCollider2DData().CreateEntity<LSBoxCollider2D>(new Listener("", heard)));
    }

    /// <summary>
    /// The transform is set before the collider is created from it, and the collider is entered in
    /// lsColliders, through which the tests reach it again. The given data is changed too: it takes
    /// the layer.
    /// </summary>
    private Listener Add(string name, int layer, Collider2DData data, FP x, FP y)
    {
        var unit = new Listener(name, heard) { Transform = new LSTransform2D { position = new LSVector2(x, y), scale = LSVector.one } };
        data.layer = layer;
        var collider = data.CreateEntity(unit);
        collider.lsRigidBody = new LSRigidBody2D { isKinematic = true };
        unit.Transform.lsColliders.Add(collider);
        world.AddBody(collider, true);
        return unit;
    }

    private static IEnumerable<string> Names(IEnumerable<LSCollider2D> colliders) => colliders.Select(collider => collider.unitObject.ToString());

    private sealed class Listener(string name, List<string> heard) : LSGameObject
    {
        public override void OnTriggerEnter(LSCollision2D collision) => heard.Add($"{name} enter {collision.gameObject}");

        public override void OnTriggerStay(LSCollision2D collision) => heard.Add($"{name} stay {collision.gameObject}");

        public override void OnTriggerExit(LSCollision2D collision) => heard.Add($"{name} exit {collision.gameObject}");

        public override string ToString() => name;
    }
}
