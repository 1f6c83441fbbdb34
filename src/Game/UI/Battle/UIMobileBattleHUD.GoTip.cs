using System;
using System.Numerics;
using CustomEvents;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The arrow towards doors and chests. A chest goes before a door, and needs no arrow while it can be seen.</summary>
public sealed partial class UIMobileBattleHUD
{
    /// <summary>So high are the panels at the upper edge.</summary>
    private static float UpperPanels => GameBuild.IsKeyboard ? 110 : 320;

    private static readonly Vector2 origin = new(0.5f, 0.1f);

    public GameObject goHintObj;

    /// <summary>World positions by what lies there.</summary>
    private readonly Vector2?[] goHintPriority = new Vector2?[2];

    private void OnShowGoTip(ShowGoTip e)
    {
        goHintPriority[(int)e.type] = e.show ? new Vector2(e.targetPosition.x.AsFloat(), e.targetPosition.y.AsFloat()) : null;
        if (Array.TrueForAll(goHintPriority, static target => target == null))
        {
            goHintObj.SetActive(false);
            return;
        }

        ShowAndPlay(goHintObj);
        PlaceArrow();
    }

    private void PlaceArrow()
    {
        var isChest = goHintPriority[(int)GoTipType.Chest] != null;
        if ((goHintPriority[(int)GoTipType.Chest] ?? goHintPriority[(int)GoTipType.Door]) is not { } target || Camera.Main is not { } camera)
        {
            return;
        }

        var seen = camera.WorldToViewport(target);
        var place = ClipToView(seen, out var isOutside);
        goHintObj.SetActive(!isChest || isOutside);
        var direction = place - origin;
        goHintObj.Transform.LocalRotation = MathF.Atan2(-direction.X, direction.Y) * 180 / MathF.PI;
        goHintObj.GetComponent<UIRect>().Position = PlaceOfMark(place, GetComponentInParent<Canvas>().GetComponent<UIRect>().Rect.Size);
    }

    /// <summary>From the middle of the canvas. What points to something outside does not lie under the panels at the upper edge.</summary>
    internal static Vector2 PlaceOfMark(Vector2 viewport, Vector2 canvas)
    {
        var place = (viewport - new Vector2(0.5f)) * canvas;
        return place with { Y = Math.Min(place.Y, canvas.Y / 2 - UpperPanels) };
    }

    /// <summary>Where the line from the origin to the point leaves the view.</summary>
    internal static Vector2 ClipToView(Vector2 point, out bool isOutside)
    {
        var way = point - origin;
        var share = Math.Min(Reach(origin.X, way.X), Reach(origin.Y, way.Y));
        isOutside = share < 1;
        return isOutside ? origin + way * share : point;

        static float Reach(float from, float way) => way > 0 ? (1 - from) / way : way < 0 ? -from / way : float.PositiveInfinity;
    }
}
