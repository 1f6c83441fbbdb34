namespace Lockstead.Physics2D;

/// <summary>An axis-aligned box.</summary>
public struct AABB
{
    public LSVector2 LowerBound;
    public LSVector2 UpperBound;

    public AABB(LSVector2 lower, LSVector2 upper)
    {
        LowerBound = lower;
        UpperBound = upper;
    }

    public readonly LSVector2 Center => (LowerBound + UpperBound) * FP.Half;

    public readonly LSVector2 Extents => (UpperBound - LowerBound) * FP.Half;
}
