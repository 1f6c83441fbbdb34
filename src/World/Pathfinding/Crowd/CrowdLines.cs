/*
 * Solves a small linear program in two dimensions for one agent at a time: the caller clears, adds
 * a line per neighbour, then asks Solve. The lines are taken in order, and the result moves only
 * when a line rejects it. If one cannot be kept, LeastOffence goes on from that line and makes the
 * deepest violation as small as it can. Directions must have length 1, since determinants with
 * them are read as distances.
 */
using System;

namespace OvPathfinding;

/// <summary>A border in the plane of velocities: allowed is what lies to the left of its direction.</summary>
public readonly record struct Line(Vector2 Point, Vector2 Direction);

/// <summary>
/// The borders that others in the way set to an agent's velocity, and the allowed velocity nearest to the one it wants.
/// Where nothing is allowed, the one that offends least.
/// </summary>
public sealed class CrowdLines
{
    /// <summary>
    /// Directions whose determinant is no larger count as parallel; dividing by it would throw the
    /// crossing far away.
    /// </summary>
    private const float epsilon = 0.00001f;

    private Line[] lines = new Line[16];
    /// <summary>
    /// Scratch for LeastOffence, which makes at most one line out of each earlier one, so it has to
    /// grow together with lines.
    /// </summary>
    private Line[] projected = new Line[16];
    private int count;

    public void Clear() => count = 0;

    public void Add(Vector2 point, Vector2 direction)
    {
        if (count == lines.Length)
        {
            Array.Resize(ref lines, count * 2);
            Array.Resize(ref projected, count * 2);
        }

        lines[count++] = new Line(point, direction);
    }

    public Vector2 Solve(Vector2 wanted, float maxSpeed)
    {
        var failed = SolveInPlane(lines, count, maxSpeed, wanted, false, out var result);
        return failed < count ? LeastOffence(failed, maxSpeed, result) : result;
    }

    /// <summary>Answers the first line that cannot be kept, or the number of lines.</summary>
    private static int SolveInPlane(Line[] lines, int count, float maxSpeed, Vector2 wanted, bool isDirection, out Vector2 result)
    {
        // As a direction, wanted has length 1 and the start is the farthest point of the speed
        // circle that way. As a velocity it is only shortened when too fast.
        result = isDirection ? wanted * maxSpeed
            : wanted.LengthSquared > maxSpeed * maxSpeed ? wanted.Normalized() * maxSpeed
            : wanted;
        for (var i = 0; i < count; i++)
        {
            // Positive means that result lies to the right: for a line through (0, 0) along (1,
            // 0), the velocity (0, -1) gives 1. The best allowed velocity then lies on this very
            // line.
            if (Det(lines[i].Direction, lines[i].Point - result) > 0)
            {
                var before = result;
                if (!SolveOnLine(lines, i, maxSpeed, wanted, isDirection, out result))
                {
                    // SolveOnLine has overwritten result with zero; LeastOffence needs the last
                    // one that kept the earlier lines.
                    result = before;
                    return i;
                }
            }
        }

        return count;
    }

    /// <summary>The best velocity on a line that keeps all lines before it.</summary>
    private static bool SolveOnLine(Line[] lines, int at, float maxSpeed, Vector2 wanted, bool isDirection, out Vector2 result)
    {
        var line = lines[at];
        var along = line.Point * line.Direction;
        // Cuts the line with the speed circle. Point (0, 3), direction (1, 0) and maxSpeed 5 give
        // 25 - 9 = 16, so left is -4 and right is 4. Below zero the line misses the circle.
        var discriminant = (along * along) + (maxSpeed * maxSpeed) - line.Point.LengthSquared;
        result = Vector2.ZERO;
        if (discriminant < 0)
        {
            return false;
        }

        var root = MathF.Sqrt(discriminant);
        var (left, right) = (-along - root, -along + root);
        for (var i = 0; i < at; i++)
        {
            var denominator = Det(line.Direction, lines[i].Direction);
            var numerator = Det(lines[i].Direction, line.Point - lines[i].Point);
            if (MathF.Abs(denominator) <= epsilon)
            {
                // Parallel lines never cross: this one lies wholly on the forbidden side of the
                // other, or wholly on the allowed one.
                if (numerator < 0)
                {
                    return false;
                }

                continue;
            }

            // Each earlier line cuts off one end of the stretch. In the example above, a line
            // through (1, 0) along (0, 1) allows x up to 1: numerator and denominator are 1, and
            // right drops from 4 to 1.
            var crossing = numerator / denominator;
            if (denominator >= 0)
            {
                right = MathF.Min(right, crossing);
            }
            else
            {
                left = MathF.Max(left, crossing);
            }

            if (left > right)
            {
                return false;
            }
        }

        // A direction is served best at an end of the stretch, a velocity at its projection onto
        // the line, clamped to the stretch.
        var best = isDirection
            ? (wanted * line.Direction > 0 ? right : left)
            : MathF.Min(MathF.Max(line.Direction * (wanted - line.Point), left), right);
        result = line.Point + (line.Direction * best);
        return true;
    }

    private Vector2 LeastOffence(int from, float maxSpeed, Vector2 result)
    {
        var offence = 0f;
        for (var i = from; i < count; i++)
        {
            // Lines broken no deeper than the one last handled cannot make the worst case worse.
            if (Det(lines[i].Direction, lines[i].Point - result) <= offence)
            {
                continue;
            }

            var kept = 0;
            for (var j = 0; j < i; j++)
            {
                var determinant = Det(lines[i].Direction, lines[j].Direction);
                if (MathF.Abs(determinant) > epsilon)
                {
                    // On the projected line, lines i and j are broken equally deep; to its left, j
                    // is broken no deeper than i. It runs through their crossing, or midway
                    // between them when they are opposed. Parallel lines of the same direction add
                    // none, as the difference between them is the same everywhere.
                    var point = lines[i].Point + (lines[i].Direction * (Det(lines[j].Direction, lines[i].Point - lines[j].Point) / determinant));
                    projected[kept++] = new Line(point, (lines[j].Direction - lines[i].Direction).Normalized());
                }
                else if (lines[i].Direction * lines[j].Direction < 0)
                {
                    projected[kept++] = new Line((lines[i].Point + lines[j].Point) * 0.5f, (lines[j].Direction - lines[i].Direction).Normalized());
                }
            }

            var inward = new Vector2(-lines[i].Direction.Y, lines[i].Direction.X);
            // Goes as far as possible towards the allowed side of line i. If the projected lines
            // cannot all be kept, the former result stays.
            if (SolveInPlane(projected, kept, maxSpeed, inward, true, out var better) == kept)
            {
                result = better;
            }

            offence = Det(lines[i].Direction, lines[i].Point - result);
        }

        return result;
    }

    /// <summary>
    /// Positive when b points to the left of a.
    /// </summary>
    private static float Det(Vector2 a, Vector2 b) => (a.X * b.Y) - (a.Y * b.X);
}
