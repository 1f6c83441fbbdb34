/*
 * Turns vectors with fixed-point quaternions: AngleAxis, FromToRotation and Euler build one, the
 * product with a vector applies it, and eulerAngles reads angles back. AngleAxis and Euler halve
 * their angles, because a quaternion carries the sine and cosine of the half angle. The product
 * presumes unit length and does not restore it, so FromToRotation normalises its result first.
 */
namespace Lockstead;

/// <summary>A rotation; angles in degrees. The order of operations is part of every result.</summary>
public struct LSQuaternion
{
    public FP x;
    public FP y;
    public FP z;
    public FP w;

    public static readonly LSQuaternion identity = new(FP.Zero, FP.Zero, FP.Zero, FP.One);

    /// <summary>4 as a raw value; an angle term that small counts as none.</summary>
    private const long tinyRaw = 4;

    public LSQuaternion(FP x, FP y, FP z, FP w)
    {
        this.x = x;
        this.y = y;
        this.z = z;
        this.w = w;
    }

    public readonly LSVector eulerAngles
    {
        get
        {
            var yy = y * y;
            var a = (FP)(-2) * (yy + z * z) + FP.One;
            if (a.RawValue == tinyRaw)
            {
                a = FP.Zero;
            }

            FP two = 2;
            var b = two * (x * y - w * z);
            // Rounding can carry this sine a little past 1, where no arc-sine exists.
            var c = LSMath.Clamp((FP)(-2) * (x * z + w * y), -FP.One, FP.One);
            var d = two * (y * z - w * x);
            var e = (FP)(-2) * (x * x + yy) + FP.One;
            // The terms above hold negated sines, so the signs flip here. For (0, 0, 0.707,
            // 0.707), b is about -1 and a about 0: Atan2 gives -90 degrees, and the result is 90.
            return new LSVector(FP.Atan2(d, e) * FP.Rad2Deg, FP.Asin(c) * FP.Rad2Deg, FP.Atan2(b, a) * FP.Rad2Deg) * -FP.One;
        }
    }

    public static LSQuaternion AngleAxis(FP angle, LSVector axis)
    {
        // Scaling the axis before normalising it changes the last bits, so it stays.
        axis = (axis * FP.Deg2Rad).normalized;
        var half = angle * FP.Deg2Rad * FP.Half;
        var sin = FP.Sin(half);
        return new(axis.x * sin, axis.y * sin, axis.z * sin, FP.Cos(half));
    }

    public static LSQuaternion FromToRotation(LSVector from, LSVector to)
    {
        var cross = LSVector.Cross(from, to);
        if (!cross.IsZero)
        {
            // Adding the product of the lengths to the dot product halves the angle: from right to
            // up this is (0, 0, 1, 1), which normalises to 90 degrees about z.
            var result = new LSQuaternion(cross.x, cross.y, cross.z, LSVector.Dot(from, to) + FP.Sqrt(from.sqrMagnitude * to.sqrMagnitude));
            result.Normalize();
            return result;
        }

        // Parallel vectors leave no axis: equal directions need no turn, and opposite ones get a
        // half turn about z, which reverses vectors in the x-y plane.
        return (from.normalized - to.normalized).IsNearlyZero ? Euler(0, 0, 0) : Euler(0, 0, 180);
    }

    public static LSQuaternion Euler(FP x, FP y, FP z)
    {
        // The products below amount to a turn about z first, then x, then y.
        var roll = z * FP.Deg2Rad * FP.Half;
        var pitch = x * FP.Deg2Rad * FP.Half;
        var yaw = y * FP.Deg2Rad * FP.Half;
        var (sr, cr) = (FP.Sin(roll), FP.Cos(roll));
        var (sp, cp) = (FP.Sin(pitch), FP.Cos(pitch));
        var (sy, cy) = (FP.Sin(yaw), FP.Cos(yaw));
        return new(
            cy * sp * cr + sy * cp * sr,
            sy * cp * cr - cy * sp * sr,
            cy * cp * sr - sy * sp * cr,
            cy * cp * cr + sy * sp * sr);
    }

    public void Normalize()
    {
        var factor = FP.One / FP.Sqrt(x * x + y * y + z * z + w * w);
        this = new(x * factor, y * factor, z * factor, w * factor);
    }

    public static LSVector operator *(LSQuaternion q, LSVector v)
    {
        // Expands the rotation matrix, which holds for a unit quaternion only.
        var x2 = q.x * 2;
        var y2 = q.y * 2;
        var z2 = q.z * 2;
        var xx = q.x * x2;
        var yy = q.y * y2;
        var zz = q.z * z2;
        var xy = q.x * y2;
        var xz = q.x * z2;
        var yz = q.y * z2;
        var wx = q.w * x2;
        var wy = q.w * y2;
        var wz = q.w * z2;
        return new(
            (FP.One - (yy + zz)) * v.x + (xy - wz) * v.y + (xz + wy) * v.z,
            (xy + wz) * v.x + (FP.One - (xx + zz)) * v.y + (yz - wx) * v.z,
            (xz - wy) * v.x + (yz + wx) * v.y + (FP.One - (xx + yy)) * v.z);
    }
}
