namespace GameLogic;

public static partial class MethodExtension
{
    /// <summary>A facing as a direction; diagonals are not of unit length.</summary>
    public static LSVector2 ToVector(this FaceDirection face) => face switch
    {
        FaceDirection.Right => LSVector2.right,
        FaceDirection.RightUp => LSVector2.right + LSVector2.up,
        FaceDirection.Up => LSVector2.up,
        FaceDirection.LeftUp => LSVector2.left + LSVector2.up,
        FaceDirection.Left => LSVector2.left,
        FaceDirection.LeftDown => LSVector2.left + LSVector2.down,
        FaceDirection.Down => LSVector2.down,
        _ => LSVector2.right + LSVector2.down,
    };
}
