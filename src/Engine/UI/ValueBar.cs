/*
 * Draws a horizontal bar as stacked pictures: one part beneath, a pale strip for what was just
 * lost, the liquid, and one part on top. Each Draw first lets Follow move shown and lag towards
 * the clamped Share, then paints the layers from back to front through Part. Part crops a picture
 * to its share and gets it from Get, which draws it once per key and keeps it in a static cache
 * used by all bars. Negative shown means that nothing has been shown yet, so the next Draw jumps
 * to the target.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>A tube that fills with its value. What is lost stays pale for a moment.</summary>
public sealed class ValueBar : Graphic
{
    private readonly record struct Key(int Part, Color Color, int Width, int Height, int Scale);

    private static readonly Dictionary<Key, Picture> pictures = [];
    private static int version;

    private float shown = -1;
    private float lag = -1;
    private double shownAt;

    public float Value { get; set; }

    public float Max { get; set; } = 100;

    public Color Liquid { get; set; } = Palette.Celadon;

    public Color Shade { get; set; } = Palette.CeladonShade;

    /// <summary>Glides to a new value instead of jumping.</summary>
    public bool Smooth { get; set; } = true;

    /// <summary>The value as a share of the whole.</summary>
    public float ValueF
    {
        get => Share;
        // Multiplies by the Max of this moment, so set Max first; a later change of Max leaves
        // Value as it is.
        set => Value = value * Max;
    }

    public float Share => Max > 0 ? Math.Clamp(Value / Max, 0, 1) : 0;

    /// <summary>Takes the colours by the name of what the bar tells: life, stamina, boss, experience.</summary>
    public string Kind
    {
        set => (Liquid, Shade) = value switch
        {
            "stamina" or "marigold" => (Palette.Marigold, Palette.MarigoldShade),
            "boss" or "persimmon" => (Palette.Persimmon, Palette.PersimmonShade),
            "experience" or "orchid" => (Palette.Orchid, Palette.OrchidShade),
            "cobalt" => (Palette.Cobalt, Palette.CobaltShade),
            _ => (Palette.Celadon, Palette.CeladonShade),
        };
    }

    public override void Draw(UIPainter painter, Rect area)
    {
        Follow();
        // Whole 64ths keep tiny scale differences from making new cache keys; Get divides by 64
        // again, so 1.5 travels as 96.
        var scale = Math.Max(8, (int)MathF.Round(painter.RasterScale * 64));
        Part(painter, area, 0, default, default, 1, scale);
        if (lag > shown + 0.002f)
        {
            Part(painter, area, 1, Palette.Bisque, Palette.Bisque, lag, scale);
        }

        Part(painter, area, 1, Liquid, Shade, shown, scale);
        Part(painter, area, 2, default, default, 1, scale);
    }

    /// <summary>It tells of something else now: the next value stands there at once.</summary>
    public void Restart() => shown = lag = -1;

    protected internal override void OnDisable() => Restart();

    private void Follow()
    {
        var target = Share;
        // The cap of 0.1 seconds keeps a bar that was not drawn for long from finishing its pale
        // strip in one step.
        var passed = (float)Math.Min(0.1, GameTime.UnscaledNow - shownAt);
        shownAt = GameTime.UnscaledNow;
        if (shown < 0 || !Smooth)
        {
            (shown, lag) = (target, target);
            return;
        }

        // From 1 towards 0.5 with 0.05 seconds passed, shown covers 70 percent of the way and
        // lands on 0.65, while lag sinks by only 0.03 to 0.97.
        shown += (target - shown) * Math.Min(1, passed * 14);
        shown = MathF.Abs(target - shown) < 0.002f ? target : shown;
        lag = lag < shown ? shown : lag - Math.Min(lag - shown, passed * 0.6f);
    }

    private void Part(UIPainter painter, Rect area, int part, Color liquid, Color shade, float share, int scale)
    {
        if (share <= 0 || area.Width < 8 || area.Height < 6)
        {
            return;
        }

        var picture = Get(new Key(part, liquid, (int)area.Width, (int)area.Height, scale), shade);
        var uv = picture.Uv;
        var end = area.Height / 2;
        var width = area.Width * share;
        // A plain crop does for the full-width parts, a nearly full bar, and a fill too short to
        // hold a separate end.
        if (part != 1 || share > 0.995f || width < area.Height)
        {
            painter.Quad(picture.Texture, uv with { Width = uv.Width * share }, area with { Width = width }, Painted);
            return;
        }

        // A little below the end, or a seam would show.
        var body = width - end + 2;
        painter.Quad(picture.Texture, uv with { Width = uv.Width * body / area.Width }, area with { Width = body }, Painted);
        // Half as wide as the bar is high. With 200 by 20 at share 0.5, the body covers 0 to 92
        // and the end 90 to 100. Width 0 in the key lets bars of any width use the same end.
        var last = Get(new Key(3, liquid, 0, (int)area.Height, scale), shade);
        painter.Quad(last.Texture, last.Uv, new Rect(area.X + width - end, area.Y, end, area.Height), Painted);
    }

    private static Picture Get(Key key, Color shade)
    {
        // Another version means the cached pictures no longer hold, so they must go before the
        // look-up.
        if (version != PicturePages.Version)
        {
            version = PicturePages.Version;
            pictures.Clear();
        }

        if (!pictures.TryGetValue(key, out var picture))
        {
            picture = key.Part == 3
                ? ClayDrawing.BarEnd(key.Color, shade, key.Height, key.Scale / 64f)
                : ClayDrawing.Bar(key.Part == 1 ? key.Color : null, shade, new Vector2(key.Width, key.Height), key.Scale / 64f, key.Part == 2);
            pictures.Add(key, picture);
        }

        return picture;
    }
}
