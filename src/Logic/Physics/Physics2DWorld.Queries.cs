using Lockstead.Physics2D;

namespace GameLogic;

/// <remarks>
/// Queries see every collider on the layers of their mask, triggers included, in the order the colliders were added.
/// What runs in every step hands in a list of its own, which is cleared first; others get a new one.
/// </remarks>
public partial class Physics2DWorld
{
    private const int capsuleEdges = 8;
    private const int capsuleCorners = 2 * capsuleEdges + 2;

    private static readonly FP pointRadius = 0.001f;
    private static readonly LSVector2[] capsule = PolygonTools.CreateCapsule(4, FP.One, capsuleEdges, FP.One, capsuleEdges);

    private readonly PlacedShape query = new();
    private readonly List<LSRaycastHit2D> rayHits = [];
    private readonly List<LSCollider2D> sweepOverlaps = [];
    private readonly RayCastCallback rayCastCallback;

    public LSCollider2D OverlapCircle(LSVector2 point, FP radius, int mask)
    {
        query.SetCircle(point, radius);
        return First(mask);
    }

    public List<LSCollider2D> OverlapCircleAll(LSVector2 point, FP radius, int mask, List<LSCollider2D> results = null)
    {
        query.SetCircle(point, radius);
        return All(mask, results);
    }

    public LSCollider2D OverlapPoint(LSVector2 point, int mask) => OverlapCircle(point, pointRadius, mask);

    public List<LSCollider2D> OverlapPointAll(LSVector2 point, int mask, List<LSCollider2D> results = null) =>
        OverlapCircleAll(point, pointRadius, mask, results);

    /// <summary>A rectangle turned clockwise by degrees.</summary>
    public List<LSCollider2D> OverlapBoxAll(LSVector2 point, LSVector2 size, FP angle, int mask, List<LSCollider2D> results = null)
    {
        var half = size * FP.Half;
        Span<LSVector2> corners = [new(-half.x, -half.y), new(half.x, -half.y), half, new(-half.x, half.y)];
        PolygonTools.Turn(corners, -angle * FP.Deg2Rad);
        query.SetPolygon(corners, point);
        return All(mask, results);
    }

    /// <summary>An upright rectangle between two opposite corners.</summary>
    public List<LSCollider2D> OverlapAreaAll(LSVector2 pointA, LSVector2 pointB, int mask, List<LSCollider2D> results = null)
    {
        query.SetPolygon([pointA, new(pointB.x, pointA.y), pointB, new(pointA.x, pointB.y)], LSVector2.zero);
        return All(mask, results);
    }

    /// <summary>A convex outline moved by an offset.</summary>
    public List<LSCollider2D> OverlapPolygonAll(LSVector2 offset, LSVector2[] verts, int mask, List<LSCollider2D> results = null)
    {
        query.SetPolygon(verts, offset);
        return All(mask, results);
    }

    public List<LSCollider2D> OverlapShapeAll(Shape shape, LSVector2 position, int mask, List<LSCollider2D> results = null)
    {
        results ??= [];
        results.Clear();
        for (var child = 0; child < shape.ChildCount; child++)
        {
            shape.Place(Transform.At(position), child, query);
            world.Overlap(query, mask, results);
        }

        return results;
    }

    /// <summary>Everything that a circle touches on its way; each hit holds only its collider, in no order of distance.</summary>
    public List<LSRaycastHit2D> CircleCastAll(LSVector2 origin, FP radius, LSVector2 direction, FP distance, int mask, List<LSRaycastHit2D> results = null)
    {
        SetSweep(origin, radius, direction, distance);
        results ??= [];
        results.Clear();
        foreach (var collider in All(mask, sweepOverlaps))
        {
            results.Add(new LSRaycastHit2D { collider = collider });
        }

        return results;
    }

    /// <summary>The first collider added of all that a circle touches on its way, or null.</summary>
    public LSCollider2D CircleCast(LSVector2 origin, FP radius, LSVector2 direction, FP distance, int mask)
    {
        SetSweep(origin, radius, direction, distance);
        return First(mask);
    }

    /// <summary>Every collider that the segment enters, on all layers, in no order of distance; the next ray overwrites the list.</summary>
    public List<LSRaycastHit2D> RaycastAll(LSVector2 origin, LSVector2 direction, FP distance)
    {
        rayHits.Clear();
        world.RayCast(rayCastCallback, origin, origin + direction * distance);
        return rayHits;
    }

    /// <summary>A capsule around the way of the circle.</summary>
    private void SetSweep(LSVector2 origin, FP radius, LSVector2 direction, FP distance)
    {
        direction = direction.normalized;
        if (distance == FP.Zero || direction == LSVector2.zero)
        {
            query.SetCircle(origin, radius);
            return;
        }

        var half = distance * FP.Half;
        Span<LSVector2> corners = stackalloc LSVector2[capsuleCorners];
        for (var i = 0; i < capsuleCorners; i++)
        {
            // The template stands upright, with arcs of radius 1 about (0, 1) and (0, -1).
            var top = i <= capsuleEdges ? FP.One : -FP.One;
            var across = capsule[i].x * radius;
            var along = (capsule[i].y - top) * radius + top * half;
            corners[i] = new LSVector2(direction.x * along + direction.y * across, direction.y * along - direction.x * across);
        }

        query.SetPolygon(corners, origin + direction * half);
    }

    private LSCollider2D First(int mask) => (LSCollider2D)world.OverlapFirst(query, mask)?.UserData;

    private List<LSCollider2D> All(int mask, List<LSCollider2D> results)
    {
        results ??= [];
        results.Clear();
        world.Overlap(query, mask, results);
        return results;
    }

    private FP RayCastCallback(Fixture fixture, LSVector2 point, LSVector2 normal, FP fraction)
    {
        rayHits.Add(new LSRaycastHit2D { collider = (LSCollider2D)fixture.Body.UserData, point = point, normal = normal });
        return -FP.One;
    }
}
