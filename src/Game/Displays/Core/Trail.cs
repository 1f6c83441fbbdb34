using System;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Brindlex;

/// <summary>Where something was in the last frames of the battle, and how it was turned; a picture shows it between two of them.</summary>
public struct Trail
{
    /// <summary>Nothing flies so far in a frame: it has been put there, and would flash half-way.</summary>
    private const float FarthestStep = 4;

    private Points points;
    private int count;

    /// <summary>It is there, wherever it was before.</summary>
    public void Begin(Vector2 place, float turn = 0)
    {
        count = 1;
        points[0] = new Point(ShownMoment.Frame, new Vector3(place, turn));
    }

    /// <summary>It is there in the battle's newest frame.</summary>
    public void Follow(Vector2 place, float turn = 0)
    {
        var (frame, last) = (ShownMoment.Frame, points[0]);
        if (count == 0 || frame < last.Frame || Vector2.Distance(place, last.Place.AsVector2()) > FarthestStep * Math.Max(1, frame - last.Frame))
        {
            Begin(place, turn);
            return;
        }

        if (frame > last.Frame)
        {
            count = Math.Min(count + 1, Points.Length);
            for (var i = count - 1; i > 0; i--)
            {
                points[i] = points[i - 1];
            }
        }

        points[0] = new Point(frame, new Vector3(place, last.Place.Z + MathF.IEEERemainder(turn - last.Place.Z, 360)));
    }

    /// <summary>Place and turn at the moment that the picture shows.</summary>
    public readonly Vector3 Shown
    {
        get
        {
            for (var i = 1; i < count; i++)
            {
                var (from, to) = (points[i], points[i - 1]);
                if (ShownMoment.Now >= from.Frame)
                {
                    var share = (float)((ShownMoment.Now - from.Frame) / (to.Frame - from.Frame));
                    return Vector3.Lerp(from.Place, to.Place, share > 1 && !IsSteady ? 1 : share);
                }
            }

            return points[count - 1].Place;
        }
    }

    /// <summary>As if it had always been so much farther.</summary>
    public void Shift(Vector2 way)
    {
        for (var i = 0; i < count; i++)
        {
            points[i] = points[i] with { Place = points[i].Place + new Vector3(way, 0) };
        }
    }

    /// <summary>While a frame is late, whatever went on like this still does; what has jumped or turned waits.</summary>
    private readonly bool IsSteady => count > 2 && Vector3.DistanceSquared(StepTo(0), StepTo(1)) < 0.01f;

    private readonly Vector3 StepTo(int point) => (points[point].Place - points[point + 1].Place) / (points[point].Frame - points[point + 1].Frame);

    private readonly record struct Point(uint Frame, Vector3 Place);

    [InlineArray(Length)]
    private struct Points
    {
        public const int Length = ShownMoment.Longest + 2;

        private Point first;
    }
}
