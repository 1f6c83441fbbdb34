/*
 * A circle with an offset from its body's origin; Place hands the moved center and the radius to
 * one PlacedShape, as turning cannot change a circle.
 */
namespace Lockstead.Physics2D;

public sealed class CircleShape(FP radius) : Shape
{
    private const int outlinePoints = 10;

    public CircleShape(FP radius, LSVector2 position)
        : this(radius) => Position = position;

    public FP Radius { get; set; } = radius;

    public LSVector2 Position { get; set; }

    public override ShapeType ShapeType => ShapeType.Circle;

    /// <summary>
    /// Stretch with a ratio of -1 would turn the radius negative and flip y too, so only the center
    /// is mirrored.
    /// </summary>
    public override void FlipX() => Position = new LSVector2(-Position.x, Position.y);

    public override void Place(in Transform transform, int child, PlacedShape placed) => placed.SetCircle(transform.Apply(Position), Radius);

    public override LSVector2[] GetPoints()
    {
        var points = new LSVector2[outlinePoints];
        for (var i = 0; i < outlinePoints; i++)
        {
            // Steps of 36 degrees, counter-clockwise from the right; i = 3 gives 108.
            var angle = (FP)(i * 360 / outlinePoints) * FP.Deg2Rad;
            points[i] = Position + new LSVector2(FP.Cos(angle), FP.Sin(angle)) * Radius;
        }

        return points;
    }

    protected override void Stretch(LSVector2 ratio)
    {
        // Only ratio.x counts, which keeps the circle round: (2, 3) doubles radius and offset.
        Radius *= ratio.x;
        Position *= ratio.x;
    }
}
