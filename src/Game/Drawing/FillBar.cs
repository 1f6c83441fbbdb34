/*
 * Draws the bar in layers from back to front: backing, recent loss, current fill, rim. Update lets
 * the trailing value shown sink toward Share, and Draw paints the loss only while shown is ahead.
 * Current and Max can be set at any time, as both methods work the share out anew.
 */
using System;
using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A small bar in the world, centred on its object. What was lost stays visible for a moment.</summary>
public sealed class FillBar : Renderer
{
    private const float BlinksPerSecond = 6;
    private const float LossPerSecond = 0.8f;

    private static readonly Sprite back = Sprites.Get("interface/bar_back");
    private static readonly Sprite lost = Sprites.Get("interface/bar_lag_full");
    private static readonly Sprite rim = Sprites.Get("interface/bar_rim");

    /// <summary>
    /// Share covered by the trailing layer; negative means unset, so the next Update takes Share
    /// over without a trail.
    /// </summary>
    private float shown = -1;

    public Vector2 Size { get; set; } = new(0.58f, 0.13f);

    public Sprite Fill { get; set; } = Sprites.Get("interface/bar_boss_full");

    /// <summary>Fills it instead of the picture's own colour.</summary>
    public Color? Liquid { get; set; }

    public float Current { get; set; }

    public float Max { get; set; } = 1;

    /// <summary>Calls attention to what is about to happen.</summary>
    public bool effectBlink { get; set; }

    public override Rect Bounds => Area.Transform(Transform.WorldMatrix);

    private Rect Area => new(-Size.X / 2, -Size.Y / 2, Size.X, Size.Y);

    private float Share => Max > 0 ? Math.Clamp(Current / Max, 0, 1) : 0;

    public override void Draw(DrawList list)
    {
        var look = Look;
        // Twelve half periods a second: at 0.2 s the count is 2, even, so the fill flashes; at
        // 0.25 s it is 3 and does not.
        if (effectBlink && (int)(GameTime.Now * BlinksPerSecond * 2) % 2 == 0)
        {
            look.Flash = Palette.Flash;
        }

        DrawPart(list, back, 1, Look);
        if (shown > Share)
        {
            DrawPart(list, lost, shown, Look);
        }

        DrawPart(list, Liquid == null ? Fill : lost, Share, look.Tinted(Liquid ?? Color.White));
        DrawPart(list, rim, 1, Look);
    }

    protected override void OnDisable() => shown = -1;

    /// <summary>
    /// Gains show at once, losses run off: from 1 to 0.6 takes half a second.
    /// </summary>
    protected override void Update() => shown = shown < 0 ? Share : Math.Max(Share, shown - LossPerSecond * GameTime.Delta);

    private void DrawPart(DrawList list, Sprite sprite, float share, in Look look)
    {
        if (share > 0)
        {
            list.Sliced(sprite, Area with { Width = Size.X * share }, Size.Y / sprite.Size.Y, Transform.WorldMatrix, look);
        }
    }
}
