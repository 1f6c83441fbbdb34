using System;
using System.Numerics;
using Lockstead;
using Lockstead.Physics2D;

namespace Brindlex.UI;

/// <summary>Where the way from the middle of the screen to something unseen leaves the screen.</summary>
public static class ScreenEdge
{
    private static readonly LSVector2 center = new(FP.Half, FP.Half);
    private static readonly AABB screenBox = new(LSVector2.zero, new LSVector2(FP.One, FP.One));

    public static bool IsSeen(Vector2 viewport) => viewport.X is >= 0 and <= 1 && viewport.Y is >= 0 and <= 1;

    /// <param name="viewport">Of a point outside.</param>
    /// <param name="edge">In the viewport too.</param>
    /// <param name="angle">From upwards to there, against the clock.</param>
    public static bool TryFind(Vector2 viewport, out Vector2 edge, out float angle)
    {
        (edge, angle) = (default, 0);
        if (!LineTools.FirstCrossing(center, new LSVector2(viewport.X, viewport.Y), screenBox, out var crossing))
        {
            return false;
        }

        edge = crossing.ToVector2();
        angle = MathF.Atan2(0.5f - edge.X, edge.Y - 0.5f) * 180 / MathF.PI;
        return true;
    }
}
