/*
 * Carries points from a body's frame into the world: Apply turns them by the stored sine and
 * cosine, then adds the position.
 */
namespace Lockstead.Physics2D;

/// <summary>Where a body stands and how far it is turned.</summary>
public struct Transform(LSVector2 position, FP sin, FP cos)
{
    public LSVector2 Position = position;
    public FP Sin = sin;
    public FP Cos = cos;

    public static Transform At(LSVector2 position) => new(position, FP.Zero, FP.One);

    public readonly bool IsUpright => Sin == FP.Zero && Cos == FP.One;

    /// <summary>
    /// Counter-clockwise: sine 1 and cosine 0 take (1, 0) to (0, 1).
    /// </summary>
    public readonly LSVector2 Turn(LSVector2 v) => new(Cos * v.x - Sin * v.y, Sin * v.x + Cos * v.y);

    public readonly LSVector2 Apply(LSVector2 v) => Turn(v) + Position;
}
