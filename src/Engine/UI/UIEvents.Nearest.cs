using System;
using System.Collections.Generic;
using System.Numerics;

namespace Gravenmoor.Engine;

public static partial class UIEvents
{
    /// <summary>Farther than any control of the same grid.</summary>
    private const float OutsideGrid = 100_000;

    private static readonly List<Selectable> selectables = [];

    internal static void Add(Selectable control) => selectables.Add(control);

    internal static void Remove(Selectable control) => selectables.Remove(control);

    /// <summary>The closest control in that direction; what lies aside counts as further away.</summary>
    private static Selectable Nearest(Selectable from, Vector2 direction)
    {
        Selectable best = null;
        var least = float.MaxValue;
        var start = Area(from);
        var grid = from.GetComponentInParent<GridGroup>()?.Transform;
        foreach (var control in selectables)
        {
            if (control == from || !control.IsInteractable || !control.AutoNavigation || !InputLimits.CanReceiveKeys(control.GameObject))
            {
                continue;
            }

            var area = Area(control);
            var way = area.Center - start.Center;
            if (Vector2.Dot(way, direction) < 4)
            {
                continue;
            }

            // From edge to edge, so that a wide control is as near as a narrow one below it.
            var between = Vector2.Abs(way) - (area.Size + start.Size) / 2;
            var apart = Vector2.Max(between, Vector2.Zero);
            var (along, aside, askew) = direction.X != 0 ? (apart.X, apart.Y, MathF.Abs(way.Y)) : (apart.Y, apart.X, MathF.Abs(way.X));

            // What lies above is not to the left, though its middle is a little; nor is what lies higher within a control.
            var shared = -Vector2.Dot(between, Vector2.Abs(direction));
            if ((aside > 0 || askew > Vector2.Dot(way, direction)) && shared > Vector2.Dot(Vector2.Min(area.Size, start.Size), Vector2.Abs(direction)) / 2)
            {
                continue;
            }

            // The last row of a grid may end early: down still leads to it before it leads out, and sideways never to another row.
            var isInGrid = grid != null && control.Transform.IsChildOf(grid);
            if (isInGrid && direction.X != 0 && aside > 0)
            {
                continue;
            }

            var distance = along + aside * 3 + askew * 0.1f + (grid != null && !isInGrid && direction.Y != 0 ? OutsideGrid : 0);
            if (distance < least)
            {
                (least, best) = (distance, control);
            }
        }

        return best;
    }

    /// <summary>What was chosen has gone, such as a button that was pressed for good, but not its window. Without a window on top, what held it must still be seen.</summary>
    private static bool HasGoneAlone => focus.Gone is { Alive: true } gone
        && (InputLimits.Keys is { } window ? gone.Transform.IsChildOf(window.Transform) : gone.Transform.Parent?.GameObject.ActiveInHierarchy == true);

    /// <summary>The control that is closest to one that has gone.</summary>
    private static Selectable NearestTo(GameObject gone)
    {
        if (gone.GetComponent<Selectable>() is not { } from)
        {
            return null;
        }

        var (start, least, best) = (Area(from), float.MaxValue, (Selectable)null);
        foreach (var control in selectables)
        {
            if (control.IsInteractable && control.AutoNavigation && InputLimits.CanReceiveKeys(control.GameObject))
            {
                var distance = Vector2.Distance(Area(control).Center, start.Center);
                (least, best) = distance < least ? (distance, control) : (least, best);
            }
        }

        return best;
    }

    private static Rect Area(Selectable control) => (control.GetComponent<UIRect>()?.Area ?? default).Transform(control.Transform.WorldMatrix);
}
