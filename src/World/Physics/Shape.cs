namespace Lockstead.Physics2D;

/// <summary>A convex shape in its own frame.</summary>
public abstract class Shape
{
    public virtual void SetScale(LSVector2 scale) { }

    public virtual void FlipX() { }

    /// <summary>The shape's box when it stands at a position.</summary>
    public virtual AABB GetBound(LSVector2 position) => new(position, position);
}
