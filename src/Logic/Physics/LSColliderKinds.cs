/*
 * Gives each kind of collider its shapes, unscaled and without the Center. The base class asks
 * CreateShapes for them on first use, after the constructors have run, then keeps, stretches and
 * puts them on a body. Box and circle hand their offset to Center, which shifts the body; chain
 * and polygon carry any offset in their points.
 */
using Lockstead.Physics2D;

namespace GameLogic;

public class LSBoxCollider2D : LSCollider2D
{
    private readonly LSVector2 _size = LSVector2.one;

    public LSBoxCollider2D(LSGameObject unitObject)
        : base(unitObject) { }

    public LSBoxCollider2D(LSGameObject unitObject, BoxCollider2DData data)
        : base(unitObject, data)
    {
        Center = data.offset;
        _size = data.size;
    }

    public LSVector2 size
    {
        get => LSVector2.Scale(_size, lossyScale);
        // Resizing replaces the collider's scale, so it stretches Center too, and a later SetScale
        // can override it. A base size of (2, 4) set to (3, 2) gives the scale (1.5, 0.5); neither
        // base side may be zero.
        set => Stretch(new LSVector2(value.x / _size.x, value.y / _size.y));
    }

    protected override Shape[] CreateShapes() => [new PolygonShape(PolygonTools.CreateRectangle(_size.x * FP.Half, _size.y * FP.Half))];
}

public class LSCircleCollider2D : LSCollider2D
{
    private readonly FP _radius = FP.Half;

    public LSCircleCollider2D(LSGameObject unitObject)
        : base(unitObject) { }

    public LSCircleCollider2D(LSGameObject unitObject, CircleCollider2DData data)
        : base(unitObject, data)
    {
        Center = data.offset;
        _radius = data.radius;
    }

    public FP radius
    {
        get => ((CircleShape)Shape).Radius;
        set
        {
            ((CircleShape)Shape).Radius = value;
            if (IsBodyInitialized)
            {
                Body.RefreshShapes();
            }
        }
    }

    protected override Shape[] CreateShapes() => [new CircleShape(_radius)];
}

/// <summary>An open line, such as the walls of a room.</summary>
public class LSChainCollider2D(LSGameObject unitObject, EdgeCollider2DData data) : LSCollider2D(unitObject, data)
{
    public LSVector2[] points { get; } = (LSVector2[])data.vertices?.Clone() ?? [];

    protected override Shape[] CreateShapes() => points.Length == 0 ? [] : [new ChainShape(points)];
}

/// <summary>Any outline; inward corners are cut into convex shapes.</summary>
public class LSPolygonCollider2D(LSGameObject unitObject, PolygonCollider2DData data) : LSCollider2D(unitObject, data)
{
    public LSVector2[] points { get; } = (LSVector2[])data.vertices?.Clone() ?? [];

    public override AABB GetBound()
    {
        // The base method measures the first shape only, which may be one piece of a cut outline.
        // This one takes the whole outline, but needs a body.
        var corners = GetWorldPoints();
        return AABB.Around(corners, corners.Length);
    }

    protected override LSVector2[] GetPoints() => Array.ConvertAll(points, point => LSVector2.Scale(point, lossyScale));

    protected override Shape[] CreateShapes() =>
        points.Length == 0 ? [] : BayazitDecomposer.ConvexPartition(points).ConvertAll(piece => (Shape)new PolygonShape(piece)).ToArray();
}
