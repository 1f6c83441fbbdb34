/*
 * Holds a line segment and finds where it enters a placed shape. Hits picks a test by the number
 * of corners; the tests work with distances along the unit Direction, and Hits divides by Length
 * to get a fraction of the line. MaxFraction bounds both Box and the tests, so lowering it, as the
 * tree's ray cast does, makes farther shapes miss.
 */
namespace Lockstead.Physics2D;

/// <summary>A line from one point to another; only the share up to <see cref="MaxFraction"/> still counts.</summary>
public struct Ray
{
    public readonly LSVector2 Start;
    public readonly LSVector2 End;
    public readonly LSVector2 Direction;
    public readonly FP Length;
    public FP MaxFraction = FP.One;

    public Ray(LSVector2 start, LSVector2 end)
    {
        Start = start;
        End = end;
        Length = (end - start).magnitude;
        Direction = (end - start).normalized;
    }

    public readonly AABB Box
    {
        get
        {
            var end = Start + (End - Start) * MaxFraction;
            return new AABB(LSVector2.Min(Start, end), LSVector2.Max(Start, end));
        }
    }

    public readonly LSVector2 At(FP fraction) => (FP.One - fraction) * Start + fraction * End;

    /// <summary>Where the line enters a piece; a line that starts inside a piece does not enter it.</summary>
    public readonly bool Hits(PlacedShape shape, out FP fraction, out LSVector2 normal)
    {
        fraction = FP.Zero;
        normal = LSVector2.zero;
        // A line without length has no direction, and the division by Length below needs it
        // nonzero.
        if (Length == FP.Zero)
        {
            return false;
        }

        var hit = shape.CornerCount switch
        {
            0 => HitsCircle(shape, out fraction, out normal),
            2 => HitsEdge(shape, out fraction, out normal),
            _ => HitsPolygon(shape, out fraction, out normal),
        };
        fraction /= Length;
        return hit;
    }

    private readonly bool HitsCircle(PlacedShape circle, out FP distance, out LSVector2 normal)
    {
        var offset = Start - circle.Center;
        var along = offset * Direction;
        // Square of half the chord that the line cuts from the circle; negative when it passes by.
        // From (0, 0) along (1, 0), a circle at (5, 0) of radius 2 gives 25 - 25 + 4 = 4, so the
        // line enters at 5 - 2 = 3.
        var inside = along * along - offset * offset + circle.Radius * circle.Radius;
        distance = FP.Zero;
        normal = LSVector2.zero;
        if (inside < FP.Zero)
        {
            return false;
        }

        distance = -along - FP.Sqrt(inside);
        normal = (offset + Direction * distance).normalized;
        // A start inside the circle puts the entry behind it, at a negative distance, and counts
        // as a miss.
        return distance >= FP.Zero && distance <= Length * MaxFraction;
    }

    private readonly bool HitsEdge(PlacedShape edge, out FP distance, out LSVector2 normal)
    {
        distance = FP.Zero;
        normal = edge.Normals[0];
        var gap = normal * (edge.Corners[0] - Start);
        var speed = normal * Direction;
        if (speed == FP.Zero)
        {
            return false;
        }

        distance = gap / speed;
        if (distance < FP.Zero || distance > Length * MaxFraction)
        {
            return false;
        }

        var point = Start + Direction * distance;
        var side = edge.Corners[1] - edge.Corners[0];
        // A positive gap means that the normal points away from the start, so it is turned round
        // to face it.
        normal = gap > FP.Zero ? -normal : normal;
        return (point - edge.Corners[0]) * side >= FP.Zero && (point - edge.Corners[1]) * side <= FP.Zero;
    }

    private readonly bool HitsPolygon(PlacedShape polygon, out FP distance, out LSVector2 normal)
    {
        // The line is clipped side by side to the stretch from distance to leave. For a square of
        // half extent 1 and a long line from (-3, 0) along (1, 0), the left side sets distance to
        // 2 and the right side sets leave to 4.
        var leave = Length * MaxFraction;
        distance = FP.Zero;
        normal = LSVector2.zero;
        var entered = false;
        for (var i = 0; i < polygon.CornerCount; i++)
        {
            var gap = polygon.Normals[i] * (polygon.Corners[i] - Start);
            var speed = polygon.Normals[i] * Direction;
            if (speed == FP.Zero)
            {
                if (gap < FP.Zero)
                {
                    return false;
                }
            }
            else if (speed < FP.Zero && gap < distance * speed)
            {
                // Because speed is negative, the condition holds just when gap / speed exceeds
                // distance, so the latest entry wins.
                distance = gap / speed;
                normal = polygon.Normals[i];
                entered = true;
            }
            else if (speed > FP.Zero && gap < leave * speed)
            {
                leave = gap / speed;
            }

            if (leave < distance)
            {
                return false;
            }
        }

        // Still false when the line starts inside, where no side is entered.
        return entered;
    }
}
