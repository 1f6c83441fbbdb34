/*
 * Turns authored hit shapes into physics shapes for the direction of a blow. ToHitShape builds the
 * shape, and GetColliderData gives the authored data behind it, from which LaneWidth is measured
 * facing right. The single variant turns or mirrors one shape, whereas the other first chooses one
 * of four by facing and then turns it by what remains. Both may return null, so callers have to
 * check.
 */
using Lockstead.Physics2D;

namespace GameLogic;

/// <summary>How an authored hit shape follows the direction of the blow.</summary>
public enum RotateType
{
    /// <summary>
    /// Built facing right, whatever the direction.
    /// </summary>
    None = 0,
    FlipX = 1,
    Rotate360 = 2,
}

/// <summary>Shape of a melee hit.</summary>
public abstract class HitColliderData : IDatabaseItem
{
    public string name;

    public virtual int DataId { get; set; }

    public abstract Shape ToHitShape(LSVector2 dir);

    public abstract Collider2DData GetColliderData(LSVector2 dir);

    /// <summary>Width of the lane that it sweeps when it moves; 0 when it has no round shape.</summary>
    public FP LaneWidth => GetColliderData(LSVector2.right) switch
    {
        SectorCollider2DData sector => sector.length,
        CircleCollider2DData circle => 2 * circle.radius,
        _ => FP.Zero,
    };
}

/// <summary>One shape for every direction.</summary>
public class HitColliderSingleData : HitColliderData
{
    public RotateType rotateType = RotateType.FlipX;
    public Collider2DData collider;

    public override Collider2DData GetColliderData(LSVector2 dir) => collider;

    public override Shape ToHitShape(LSVector2 dir)
    {
        if (collider == null)
        {
            return null;
        }

        if (rotateType == RotateType.None)
        {
            return collider.ToHitShape(LSVector2.right);
        }

        // Rotate360 uses each direction as it is; FlipX does so only for the right half, straight
        // up and down included.
        if (rotateType != RotateType.FlipX || dir.x >= FP.Zero)
        {
            return collider.ToHitShape(dir);
        }

        // Builds the mirrored direction, then flips the result: for (-1, 1) the shape is made for
        // (1, 1) and mirrored to the left. Turning it there directly would put it upside down.
        var shape = collider.ToHitShape(new LSVector2(-dir.x, dir.y));
        shape.FlipX();
        return shape;
    }
}

/// <summary>One shape for each facing, each drawn as if it faced right.</summary>
public class HitColliderMultiDirData : HitColliderData
{
    private static readonly FP halfQuarter = 45;

    public Collider2DData up;
    public Collider2DData down;
    public Collider2DData left;
    public Collider2DData right;

    public override Collider2DData GetColliderData(LSVector2 dir) => Choose(dir, out _);

    public override Shape ToHitShape(LSVector2 dir)
    {
        var chosen = Choose(dir, out var axis);
        // Happens for a zero direction or a facing without a shape.
        if (chosen == null)
        {
            return null;
        }

        // Only the turn from the facing's axis to dir is applied, because each shape is already
        // drawn for its facing. Straight up needs no turn and gives right; 10 degrees past up
        // gives 10 degrees past right.
        return chosen.ToHitShape(axis == LSVector2.right ? dir : MethodExtension.RotatePoint(LSVector2.right, axis, dir));
    }

    private Collider2DData Choose(LSVector2 dir, out LSVector2 axis)
    {
        axis = LSVector2.right;
        if (dir == LSVector2.zero)
        {
            return null;
        }

        // Up and down are asked first and include 45 degrees, so a diagonal such as (1, 1) goes to
        // up and (1, -1) to down.
        if (LSVector2.Angle(dir, LSVector2.up) <= halfQuarter)
        {
            axis = LSVector2.up;
            return up;
        }

        if (LSVector2.Angle(dir, LSVector2.down) <= halfQuarter)
        {
            axis = LSVector2.down;
            return down;
        }

        if (LSVector2.Angle(dir, LSVector2.right) < halfQuarter)
        {
            return right;
        }

        // What is left over after the other three faces left.
        axis = LSVector2.left;
        return left;
    }
}
