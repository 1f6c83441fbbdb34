using System;
using System.Collections.Generic;
using System.Numerics;
using Brindlex;
using Gravenmoor.Engine;

namespace Quillon.General.UI;

// Screens are as high as the window, so that in a wide one their letters are small. What stands alone in the middle has room to grow.
public partial class UIWindow
{
    private const float MostGrowth = 1.4f;
    private const float Rim = 40;

    private void Grow()
    {
        if (windowType == WindowType.SubPage && !GameBuild.IsKeyboard)
        {
            Transform.LocalScale = new Vector2(App.Width > App.Height ? Math.Clamp(RoomToGrow(Transform) ?? 1, 1, MostGrowth) : 1);

            // What lies behind the window fills the screen at any size of it.
            GetComponent<UIRect>()?.MarkDirty();
        }
    }

    /// <summary>The game may have been full screen, or not, until now, or the window may show other parts.</summary>
    public void FitWindow()
    {
        if (isVisible)
        {
            Grow();
        }
    }

    /// <summary>Once it is filled.</summary>
    private IEnumerator<Wait> GrowLater()
    {
        yield return Wait.NextFrame;
        Grow();
    }

    /// <summary>Nothing while there is nothing to see: what comes later may stand at an edge.</summary>
    private static float? RoomToGrow(Transform around)
    {
        float? most = null;
        foreach (var child in around)
        {
            if (!child.GameObject.ActiveSelf || child.GameObject.GetComponent<UIRect>() is not { Bleed: false } part)
            {
                continue;
            }

            if ((part.AnchorMin, part.AnchorMax) == (Vector2.Zero, Vector2.One) && child.ChildCount > 0)
            {
                most = Least(most, RoomToGrow(child));
                continue;
            }

            if (part.AnchorMin != new Vector2(0.5f) || part.AnchorMax != part.AnchorMin)
            {
                return 1;
            }

            most = Least(most, (Canvas.DesignHeight / 2 - Rim) / Math.Max(1, Math.Abs(part.Position.Y) + part.Rect.Height / 2));
        }

        return most;

        static float? Least(float? one, float? other) => one < other ? one : other ?? one;
    }
}
