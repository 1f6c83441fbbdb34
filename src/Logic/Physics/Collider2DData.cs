/*
 * Describes collider shapes as plain data and turns them into two kinds of runtime object.
 * CreateEntity makes a collider that belongs to a logic object and is placed by it. ToHitShape
 * makes a loose shape with offset and direction already worked into it. The sector has no collider
 * kind of its own: it computes an outline and becomes a polygon on both paths.
 */
using Lockstead.Physics2D;

namespace GameLogic;

/// <summary>Authored shape of a collider or a hit; (1, 0) is the way it faces.</summary>
public abstract class Collider2DData
{
    /// <summary>
    /// Copied into a collider together with the layer when it is constructed, so later changes here
    /// do not reach colliders already made.
    /// </summary>
    public bool isTrigger;
    [Layer] public int layer;

    public LSCollider2D CreateEntity(LSGameObject unitObject) => CreateEntity<LSCollider2D>(unitObject);

    /// <summary>The runtime collider, or null when it is no T.</summary>
    public abstract T CreateEntity<T>(LSGameObject unitObject) where T : LSCollider2D;

    /// <summary>A free-standing shape turned toward a direction.</summary>
    public abstract Shape ToHitShape(LSVector2 face);

    protected static LSVector2 Turned(LSVector2 point, LSVector2 face)
    {
        // With face (0, 1), the point (2, 1) becomes (-1, 2).
        var turned = LSQuaternion.FromToRotation(LSVector.right, face.ToLSVector()) * point.ToLSVector();
        return new LSVector2(turned.x, turned.y);
    }

    protected static LSVector2[] Turned(LSVector2[] points, LSVector2 face) => Array.ConvertAll(points, point => Turned(point, face));
}

/// <summary>A rectangle.</summary>
public class BoxCollider2DData : Collider2DData
{
    public LSVector2 offset;
    public LSVector2 size;

    public override T CreateEntity<T>(LSGameObject unitObject) => new LSBoxCollider2D(unitObject, this) as T;

    public override Shape ToHitShape(LSVector2 face)
    {
        // The angle turns the rectangle about its own middle only, so the offset is turned
        // separately: offset (2, 0) with face (0, 1) puts the middle at (0, 2).
        var angle = LSQuaternion.FromToRotation(LSVector.right, face.ToLSVector()).eulerAngles.z * FP.Deg2Rad;
        return new PolygonShape(PolygonTools.CreateRectangle(size.x / 2, size.y / 2, Turned(offset, face), angle));
    }
}

/// <summary>A circle.</summary>
public class CircleCollider2DData : Collider2DData
{
    public LSVector2 offset;
    public FP radius;

    public override T CreateEntity<T>(LSGameObject unitObject) => new LSCircleCollider2D(unitObject, this) as T;

    public override Shape ToHitShape(LSVector2 face) => new CircleShape(radius, Turned(offset, face));
}

/// <summary>A line through some points.</summary>
public class EdgeCollider2DData : Collider2DData
{
    public LSVector2[] vertices;

    public override T CreateEntity<T>(LSGameObject unitObject) => new LSChainCollider2D(unitObject, this) as T;

    public override Shape ToHitShape(LSVector2 face) => new ChainShape(Turned(vertices, face));
}

/// <summary>An outline.</summary>
public class PolygonCollider2DData : Collider2DData
{
    public LSVector2[] vertices;

    public override T CreateEntity<T>(LSGameObject unitObject) => new LSPolygonCollider2D(unitObject, this) as T;

    /// <summary>The outline must be convex: a hit shape is not cut.</summary>
    public override Shape ToHitShape(LSVector2 face) => new PolygonShape(Turned(vertices, face));
}

/// <summary>A slice of a circle.</summary>
public class SectorCollider2DData : Collider2DData
{
    private const int degreePerPoint = 10;

    public LSVector2 offset;
    public int degree = 30;
    public FP length = FP.One;

    public override T CreateEntity<T>(LSGameObject unitObject) => CreateEntity(unitObject, LSVector2.right) as T;

    /// <summary>
    /// Face and offset are baked into the vertices, so Center is left alone and the object's
    /// rotation comes on top.
    /// </summary>
    public LSPolygonCollider2D CreateEntity(LSGameObject unitObject, LSVector2 face) =>
        new(unitObject, new PolygonCollider2DData { isTrigger = isTrigger, layer = layer, vertices = GetVertices(face) });

    public override Shape ToHitShape(LSVector2 face) => new PolygonShape(GetVertices(face));

    /// <summary>The apex, then the arc in steps of 10 degrees, the last one shortened to fit.</summary>
    public LSVector2[] GetVertices(LSVector2 face)
    {
        // The apex, the first arc point and one more for each started step: 25 degrees give 34 /
        // 10 + 2 = 5. Fewer than 3 points would make no polygon.
        var count = Math.Max(3, (degree + degreePerPoint - 1) / degreePerPoint + 2);
        var vertices = new LSVector2[count];
        vertices[0] = Turned(offset, face);
        var angle = -degree / 2;
        for (var i = 1; i < count; i++)
        {
            var radians = angle * FP.Deg2Rad;
            vertices[i] = vertices[0] + Turned(new LSVector2(length * FP.Cos(radians), length * FP.Sin(radians)), face);
            // Only the step to the last point is shortened: 25 degrees start at -12 by integer
            // division, pass -2 and 8, then add 5 and end at 13, still 25 wide.
            angle += i + 2 == count && degree % degreePerPoint != 0 ? degree % degreePerPoint : degreePerPoint;
        }

        return vertices;
    }
}
