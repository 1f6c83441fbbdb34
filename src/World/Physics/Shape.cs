namespace Lockstead.Physics2D;

public enum ShapeType
{
    Unknown = -1,
    Circle = 0,
    Edge = 1,
    Polygon = 2,
    Chain = 3,
}

/// <summary>A shape in the frame of its body.</summary>
public abstract class Shape
{
    private readonly PlacedShape measured = new();
    private LSVector2 scale = LSVector2.one;

    public abstract ShapeType ShapeType { get; }

    /// <summary>Convex pieces that are tested one by one.</summary>
    public virtual int ChildCount => 1;

    /// <summary>Mirrors the shape about the vertical axis through its origin.</summary>
    public abstract void FlipX();

    /// <summary>Brings the shape to a scale, whatever scale it had before.</summary>
    public void SetScale(LSVector2 newScale)
    {
        if (newScale != scale)
        {
            Stretch(new LSVector2(newScale.x / scale.x, newScale.y / scale.y));
            scale = newScale;
        }
    }

    /// <summary>Outline in the body's frame.</summary>
    public abstract LSVector2[] GetPoints();

    public AABB GetBound(LSVector2 position) => ComputeAABB(Transform.At(position), 0);

    public AABB ComputeAABB(in Transform transform, int child)
    {
        Place(transform, child, measured);
        return measured.Box;
    }

    /// <summary>Writes one piece in world coordinates.</summary>
    public abstract void Place(in Transform transform, int child, PlacedShape placed);

    protected abstract void Stretch(LSVector2 ratio);
}
