/*
 * Searches canvases and children from last to first; since UIPainter draws children first to last,
 * the first hit in a canvas is its uppermost. The outer Find turns the window point into each
 * canvas's units, and the inner one calls itself down the tree. Children are asked before their
 * parent because they are drawn over it.
 */
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>Finds what lies under a point.</summary>
internal static class UIHits
{
    /// <summary>The uppermost widget that takes the pointer; null when there is none or another window has the input.</summary>
    public static GameObject Find(Vector2 pixels, out Canvas canvas)
    {
        for (var i = Canvas.All.Count - 1; i >= 0; i--)
        {
            canvas = Canvas.All[i];
            if (Find(canvas.GameObject, canvas.ToCanvas(pixels)) is { } hit)
            {
                // A refused hit ends the search, so nothing beneath it gets the touch; canvas
                // still tells where the hit lay.
                return InputLimits.CanReceiveUI(hit) ? hit : null;
            }
        }

        canvas = null;
        return null;
    }

    private static GameObject Find(GameObject obj, Vector2 point)
    {
        if (!obj.ActiveSelf)
        {
            return null;
        }

        UIRect rect = null;
        var masked = false;
        var takes = false;
        var components = obj.Components;
        for (var i = 0; i < components.Count; i++)
        {
            switch (components[i])
            {
                case UIRect found:
                    rect = found;
                    break;
                case UIGroup { Enabled: true } group when !group.Hits || group.Alpha < 0.01f:
                    return null;
                case Mask { Enabled: true }:
                    masked = true;
                    break;
                case Graphic { Enabled: true, Hits: true }:
                    takes = true;
                    break;
            }
        }

        if (rect == null)
        {
            return null;
        }

        // Without a mask, children are searched even where they stick out of this widget; with
        // one, a point outside rules them all out.
        var inside = (masked || takes) && rect.Area.Contains(obj.Transform.InverseTransformPoint(point));
        for (var i = obj.Transform.ChildCount - 1; i >= 0 && (!masked || inside); i--)
        {
            if (Find(obj.Transform.GetChild(i).GameObject, point) is { } hit)
            {
                return hit;
            }
        }

        return takes && inside ? obj : null;
    }
}
