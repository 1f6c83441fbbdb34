using System;
using System.Collections.Generic;

namespace Lockstead.Physics2D;

/// <summary>Answers how the cast goes on: 0 ends it, a positive value shortens the line to that share, a negative one changes nothing.</summary>
public delegate FP RayCastCallback(Fixture fixture, LSVector2 point, LSVector2 normal, FP fraction);

/// <summary>Finds which bodies overlap. It never moves a body itself.</summary>
/// <remarks>Overlaps come in the order of the pieces' ids, contacts in the order they began.</remarks>
public sealed partial class World
{
    private readonly Quadtree tree = new();
    private readonly List<Body> bodies = [];
    private readonly int[] layerMasks;
    private int[] found = new int[64];

    /// <summary>Takes for each of the 32 layers the bits of the layers it meets.</summary>
    public World(int[] layerMasks) => this.layerMasks = layerMasks;

    public IReadOnlyList<Body> Bodies => bodies;

    public Body CreateBody(bool isStatic, int layer, object userData)
    {
        var body = new Body(this, isStatic, layer, userData);
        bodies.Add(body);
        return body;
    }

    /// <summary>Takes in a body that was removed from this world or another, as if it were new.</summary>
    public void AddBody(Body body)
    {
        body.World = this;
        bodies.Add(body);
        if (body.Enabled)
        {
            foreach (var fixture in body.FixtureList)
            {
                AddProxies(fixture);
            }
        }
    }

    /// <summary>Ends the body's contacts, then forgets it. A unit's room may not know that its body went along to another.</summary>
    public bool RemoveBody(Body body)
    {
        if (body.World != null && body.World != this)
        {
            return body.World.RemoveBody(body);
        }

        if (!bodies.Remove(body))
        {
            return false;
        }

        DestroyContacts(body);
        if (body.Enabled)
        {
            foreach (var fixture in body.FixtureList)
            {
                RemoveProxies(fixture);
            }
        }

        body.World = null;
        return true;
    }

    public void Clear()
    {
        for (var i = bodies.Count - 1; i >= 0; i--)
        {
            RemoveBody(bodies[i]);
        }
    }

    /// <summary>Opens the world for contacts and queries; before it, none are found.</summary>
    public void BuildQuadtree()
    {
        tree.Build();
        FindNewContacts();
    }

    public void Step()
    {
        FindNewContacts();
        Collide();
    }

    /// <summary>Adds the user objects of the bodies on the masked layers that a piece overlaps; a body of several pieces may come more than once.</summary>
    public void Overlap<T>(PlacedShape shape, int layerMask, List<T> results) where T : class
    {
        var count = FindOverlaps(shape, layerMask);
        for (var i = 0; i < count; i++)
        {
            results.Add((T)tree.Proxy(found[i]).Body.UserData);
        }
    }

    /// <summary>The first of the bodies that <see cref="Overlap"/> finds, or null.</summary>
    public Body? OverlapFirst(PlacedShape shape, int layerMask) => FindOverlaps(shape, layerMask) == 0 ? null : tree.Proxy(found[0]).Body;

    public void RayCast(RayCastCallback callback, LSVector2 point1, LSVector2 point2) => tree.RayCast(new Ray(point1, point2), callback);

    /// <summary>Whether nothing solid on the masked layers is near the box. Like a ray, it leaves the contacts and their order alone.</summary>
    public bool IsClear(in AABB box, int layerMask)
    {
        for (var i = tree.Query(box, ref found) - 1; i >= 0; i--)
        {
            var proxy = tree.Proxy(found[i]);
            if ((layerMask >> proxy.Body.Layer & 1) != 0 && !proxy.Fixture.IsSensor)
            {
                return false;
            }
        }

        return true;
    }

    private int FindOverlaps(PlacedShape shape, int layerMask)
    {
        // Moves since the last step meet now, so that a query in between gives contacts their place in the order.
        FindNewContacts();
        var candidates = tree.Query(shape.Box, ref found);
        var count = 0;
        for (var i = 0; i < candidates; i++)
        {
            var proxy = tree.Proxy(found[i]);
            if ((layerMask >> proxy.Body.Layer & 1) != 0 && Collision.TestOverlap(shape, proxy))
            {
                found[count++] = found[i];
            }
        }

        Array.Sort(found, 0, count);
        return count;
    }
}
