/*
 * Turns a direction into one of the facings a unit can show. FaceToPoint and FaceToDirection end
 * in the FaceDir setter, which reports a change, while GetFaceDirection and CalculateFaceDir only
 * work out an answer. The config's faceType picks the rule: left or right by x, four quarters, or
 * eight facings found from rounded angle steps.
 */
namespace GameLogic;

public partial class DungeonUnit
{
    private static readonly FP halfQuarter = 45;
    private static readonly FP starStep = 22.5f;

    public FaceDirection FaceDir
    {
        get => faceDir;
        set
        {
            // Listeners hear of real changes only; setting the same facing again is silent.
            if (faceDir != value)
            {
                faceDir = value;
                OnFaceDirChanged(value);
            }
        }
    }

    public virtual void OnFaceDirChanged(FaceDirection newDir) => onFaceChanged?.Invoke(newDir);

    public void FaceToPoint(LSVector2 point) => FaceToDirection(point - BodyPosition);

    public void FaceToDirection(LSVector2 direction)
    {
        // A zero vector would turn a TwoSide unit to the right, so it is stopped here.
        if (direction.magnitude != FP.Zero)
        {
            FaceDir = GetFaceDirection(direction);
        }
    }

    public FaceDirection GetFaceDirection(LSVector2 direction)
    {
        // Starts from the present facing, which is what comes back when no case sets another.
        var face = FaceDir;
        GetFaceDirection(direction, Data.faceType, ref face);
        return face;
    }

    /// <summary>Leaves the facing as it is where the direction gives none.</summary>
    public static void GetFaceDirection(LSVector2 direction, UnitFaceType faceType, ref FaceDirection newFace)
    {
        switch (faceType)
        {
            case UnitFaceType.TwoSide:
                newFace = direction.x >= FP.Zero ? FaceDirection.Right : FaceDirection.Left;
                break;
            case UnitFaceType.Cross when direction != LSVector2.zero:
                // At 45 degrees up and down win over the sides, because they are tested first and
                // include the limit: (1, 1) gives Up.
                if (LSVector2.Angle(direction, LSVector2.up) <= halfQuarter)
                {
                    newFace = FaceDirection.Up;
                }
                else if (LSVector2.Angle(direction, LSVector2.down) <= halfQuarter)
                {
                    newFace = FaceDirection.Down;
                }
                else if (LSVector2.Angle(direction, LSVector2.right) < halfQuarter)
                {
                    newFace = FaceDirection.Right;
                }
                else if (LSVector2.Angle(direction, LSVector2.left) < halfQuarter)
                {
                    newFace = FaceDirection.Left;
                }

                break;
            case UnitFaceType.Star:
                // The angle is counted in steps of 22.5 degrees: 50 / 22.5 is about 2.2, rounds to
                // 2 and gives RightUp.
                newFace = StarFace(FP.Round(LSVector2.AngleWithAxis(LSVector2.right, direction) / starStep).AsInt(), newFace);
                break;
        }
    }

    /// <summary>The unit vector of the facing that a direction selects.</summary>
    public LSVector2 CalculateFaceDir(LSVector2 direction)
    {
        // A Star unit keeps its present facing here, whatever the direction.
        if (direction.magnitude == FP.Zero || Data.faceType == UnitFaceType.Star)
        {
            return FaceDir.ToVector();
        }

        return GetFaceDirection(direction).ToVector();
    }

    private static FaceDirection StarFace(int step, FaceDirection current) => step switch
    {
        0 => FaceDirection.Right,
        1 or 2 => FaceDirection.RightUp,
        3 or 4 => FaceDirection.Up,
        5 or 6 => FaceDirection.LeftUp,
        7 or 8 or -7 or -8 => FaceDirection.Left,
        -5 or -6 => FaceDirection.LeftDown,
        -3 or -4 => FaceDirection.Down,
        -1 or -2 => FaceDirection.RightDown,
        _ => current,
    };
}
