/*
 * Gathers small helpers that turn facings into vectors, rotate points in the plane, test layer
 * masks, compare numbers and pick from lists. The quaternion rotations lift a point into three
 * dimensions, turn it and drop z again through Flat, while RotateDirection works out the same kind
 * of turn from sine and cosine. GetRandom takes its index from LSRandom.
 */
namespace GameLogic;

/// <summary>How two values are compared.</summary>
public enum CompareType
{
    Less = 0,
    LessEqual = 1,
    Equal = 2,
    Greater = 3,
    GreaterEqual = 4,
}

public static partial class MethodExtension
{
    private static readonly LSVector axisZ = LSVector.forward;

    /// <summary>A facing as a direction; diagonals are not of unit length.</summary>
    public static LSVector2 ToVector(this FaceDirection face) => face switch
    {
        FaceDirection.Right => LSVector2.right,
        FaceDirection.RightUp => new LSVector2(1, 1),
        FaceDirection.Up => LSVector2.up,
        FaceDirection.LeftUp => new LSVector2(-1, 1),
        FaceDirection.Left => LSVector2.left,
        FaceDirection.LeftDown => new LSVector2(-1, -1),
        FaceDirection.Down => LSVector2.down,
        FaceDirection.RightDown => new LSVector2(1, -1),
        _ => LSVector2.zero,
    };

    /// <summary>
    /// Right and undefined values share the last arm, so the result is never zero here, whereas the
    /// FaceDirection overload gives zero for an undefined value.
    /// </summary>
    public static LSVector2 ToVector(this Direction direction) => direction switch
    {
        Direction.Up => LSVector2.up,
        Direction.Left => LSVector2.left,
        Direction.Down => LSVector2.down,
        _ => LSVector2.right,
    };

    /// <summary>Turns a vector counter-clockwise by degrees.</summary>
    public static LSVector2 RotateDirection(LSVector2 v, FP degree)
    {
        // Plain rotation matrix, which keeps the length: (1, 0) by 90 degrees has cosine 0 and
        // sine 1 and becomes (0, 1), up to the precision of Sin and Cos.
        var radians = degree * LSMath.Deg2Rad;
        var sin = LSMath.Sin(radians);
        var cos = LSMath.Cos(radians);
        return new LSVector2(cos * v.x - sin * v.y, sin * v.x + cos * v.y);
    }

    public static LSVector2 RotatePoint(LSVector2 point, FP degree) => Flat(LSQuaternion.AngleAxis(degree, axisZ) * point.ToLSVector());

    /// <summary>Turns a point by the rotation that takes one direction into another.</summary>
    public static LSVector2 RotatePoint(LSVector2 point, LSVector2 fromDir, LSVector2 toDir) =>
        Flat(LSQuaternion.FromToRotation(fromDir.ToLSVector(), toDir.ToLSVector()) * point.ToLSVector());

    public static LSVector2 AdjustDir(DirAdjustType type, LSVector2 originDir) => FireMode.AdjustDirection(originDir, type);

    /// <summary>
    /// The layer is wrapped into 0 to 31, so 33 tests the same bit as 1. Layer 3 against mask 12
    /// gives 1 &lt;&lt; 3 = 8, and 12 &amp; 8 is not zero, so it is in the mask.
    /// </summary>
    public static bool LayerInMask(int layer, int mask) => (mask & (1 << (layer & 31))) != 0;

    /// <summary>
    /// A type outside the enum answers false instead of throwing.
    /// </summary>
    public static bool Compare(CompareType type, FP leftValue, FP rightValue) => type switch
    {
        CompareType.Less => leftValue < rightValue,
        CompareType.LessEqual => leftValue <= rightValue,
        CompareType.Equal => leftValue == rightValue,
        CompareType.Greater => leftValue > rightValue,
        CompareType.GreaterEqual => leftValue >= rightValue,
        _ => false,
    };

    /// <summary>One draw, unless the list is empty.</summary>
    public static T GetRandom<T>(this IReadOnlyList<T> list) => list is { Count: > 0 } ? list[LSRandom.Range(0, list.Count)] : default;

    /// <summary>The first of the nearest places; none when there are no places.</summary>
    public static LSVector2? Nearest(this LSVector2 from, IReadOnlyList<LSVector2> places)
    {
        LSVector2? best = null;
        foreach (var place in places)
        {
            // The <= keeps the earlier place on a tie: distances of 3, 2 and 2 yield the second
            // place. While best is still null the pattern fails, so the first place is taken
            // without measuring.
            best = best is { } other && LSVector2.Distance(other, from) <= LSVector2.Distance(place, from) ? best : place;
        }

        return best;
    }

    public static int RandomIntdexByWeight(FP[] fWeigths) => WeightedPick.ByWeight(fWeigths);

    public static FinalActionData ToFinalAction(this string name) => ActionDatabase.Instance.GetFinalAction(name);

    private static LSVector2 Flat(LSVector v) => new(v.x, v.y);
}
