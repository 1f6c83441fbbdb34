/*
 * Paints tiles, focus rings and the parts of bars with Skia and stores them through PicturePages.
 * Tile, Ring, Bar and BarEnd each hand Paint a drawing routine that works in design units, y down;
 * Paint makes the bitmap, sets the scale, runs the routine and passes on the pixels. Plate is the
 * shared body of raised and flat tiles, and Pour and Drips shape the lower edge of its glaze. No
 * state is kept between calls.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using SkiaSharp;

namespace Gravenmoor.Engine;

/// <summary>The hand that draws tiles: clay, glaze with uneven drips, a short gloss, an ink outline.</summary>
internal static class ClayDrawing
{
    public static Picture Tile(in ClayStyle style, Vector2 size, float scale, bool pressed)
    {
        // A lambda cannot capture an in parameter, hence the copy.
        var drawn = style;
        return Paint(size, scale, canvas =>
        {
            if (!drawn.Raised)
            {
                Plate(canvas, drawn, size);
                return;
            }

            // The face leaves Press units free below it; a pressed tile moves down into that room,
            // so both pictures have the same size.
            var face = size.Y - ClayStyle.Press;
            // Radius and Foot are shares of the face's height here and become units for Plate.
            // Pressed, the foot is gone and glaze covers the whole face.
            var plate = drawn with { Radius = face * drawn.Radius, Foot = pressed ? 0 : face * drawn.Foot };
            if (pressed)
            {
                canvas.Translate(0, ClayStyle.Press);
            }
            else
            {
                // Ends 2 units above the picture's lower edge, so it shows beneath the face drawn
                // over it.
                using var ground = Box(0, ClayStyle.Press + 2, size.X, face - 4, size.Y * 0.3f);
                Fill(canvas, ground, Palette.Shadow.WithAlpha(0.35f));
            }

            Plate(canvas, plate, new Vector2(size.X, face));
        });
    }

    public static Picture Ring(Vector2 size, float scale) => Paint(size, scale, canvas =>
    {
        var radius = Math.Min(40, size.Y * 0.3f);
        // Inset by 3, so that the stroke of 5, half of it outside the path, stays within the
        // picture.
        using var box = Box(3, 3, size.X - 6, size.Y - 6, radius);
        Stroke(canvas, box, Palette.Flash, 5);
    });

    /// <summary>A bar's parts, as wide as the whole bar.</summary>
    public static Picture Bar(Color? liquid, Color shade, Vector2 size, float scale, bool rim) => Paint(size, scale, canvas =>
    {
        using var outline = Box(2, 2, size.X - 4, size.Y - 4, size.Y * 0.4f);
        // The rim is a picture of its own with an empty middle; liquid and shade play no part in
        // it.
        if (rim)
        {
            Stroke(canvas, outline, Palette.Ink, 4);
            return;
        }

        // Clear respects the clip, so from here on it fills just the rounded shape.
        canvas.ClipPath(outline, SKClipOperation.Intersect, true);
        if (liquid is not { } color)
        {
            canvas.Clear(Convert(Palette.Deep));
            return;
        }

        canvas.Clear(Convert(color));
        using var lower = Box(0, size.Y * 0.66f, size.X, size.Y, 0);
        Fill(canvas, lower, shade.WithAlpha(0.75f));
        using var gloss = Line(size.Y * 0.5f, size.Y * 0.27f, size.X - size.Y * 0.6f);
        Stroke(canvas, gloss, Color.White.WithAlpha(0.55f), Math.Max(2, size.Y * 0.1f));
    });

    /// <summary>The swaying right end of a liquid, half as wide as it is high.</summary>
    public static Picture BarEnd(Color liquid, Color shade, float height, float scale) => Paint(new Vector2(height / 2, height), scale, canvas =>
    {
        using var builder = new SKPathBuilder();
        var end = height * 0.36f;
        builder.MoveTo(0, 2);
        builder.LineTo(end, 2);
        // The first control point pulls the edge out to the right, the second back to the left. At
        // height 40 the edge starts at 14.4 and bulges to just under 19, within the picture's 20.
        builder.CubicTo(end + height * 0.35f, height * 0.35f, end - height * 0.3f, height * 0.6f, end, height - 2);
        builder.LineTo(0, height - 2);
        builder.Close();
        using var path = builder.Detach();
        canvas.ClipPath(path, SKClipOperation.Intersect, true);
        canvas.Clear(Convert(liquid));
        using var lower = Box(0, height * 0.66f, height, height, 0);
        Fill(canvas, lower, shade.WithAlpha(0.75f));
    });

    private static void Plate(SKCanvas canvas, in ClayStyle style, Vector2 size)
    {
        var rim = style.Rim;
        // Inset by half the rim, since a stroke lies half on each side of its path.
        using var outline = Box(rim / 2, rim / 2, size.X - rim, size.Y - rim, style.Radius);
        if (style.Foot <= 0)
        {
            Fill(canvas, outline, style.Glaze);
        }
        else
        {
            Fill(canvas, outline, style.Body ?? Palette.Clay);
            canvas.Save();
            canvas.ClipPath(outline, SKClipOperation.Intersect, true);
            // The drips stay above the outline's lower edge: with height 100, Rim 4 and Foot 20
            // the level is 76 and the longest drip ends at 92.4, the outline at 98.
            using var glaze = Pour(size.X, size.Y - rim - style.Foot, style.Foot * 0.82f);
            // The same shape, first 4 units lower and dark, leaves a thin shadow under the glaze.
            canvas.Translate(0, 4);
            Fill(canvas, glaze, Palette.Shade.WithAlpha(0.35f));
            canvas.Translate(0, -4);
            Fill(canvas, glaze, style.Glaze);
            // Lifts the clip, which would otherwise cut off the outer half of the rim's stroke.
            canvas.Restore();
        }

        if (style.Shine)
        {
            var start = style.Radius * 0.9f + 2;
            // A long dash and a short one. With width 300 and Radius 30 the first runs from 29 to
            // 108, the second from 120 to 126; the outer Max keeps the first at least 4 long on
            // narrow tiles.
            var end = Math.Max(start + 4, Math.Min(size.X * 0.42f - 18, style.Radius + 90));
            using var first = Line(start, rim * 1.5f + 5, end);
            using var second = Line(end + 12, rim * 1.5f + 5, end + 18);
            Stroke(canvas, first, Color.White.WithAlpha(0.34f), 4);
            Stroke(canvas, second, Color.White.WithAlpha(0.34f), 4);
        }

        // Comes last, to cover the edges of body, glaze and gloss.
        Stroke(canvas, outline, Palette.Ink, rim);
    }

    /// <summary>Glaze down to the level, with two to six uneven drips; every width drips in its own way.</summary>
    private static SKPath Pour(float width, float level, float depth)
    {
        // The seed comes from width and level, so a tile painted again gets the same drips. The
        // edge overshoots by 2 on either side, where Plate's clip hides its ends.
        var edge = Drips(-2, width + 4, level, depth, new Random((int)(width * 7 + level)));
        using var path = new SKPathBuilder();
        path.MoveTo(edge[0].X, 0);
        path.LineTo(edge[0].X, edge[0].Y);
        for (var i = 1; i < edge.Count; i++)
        {
            var (from, to) = (edge[i - 1], edge[i]);
            var pull = (to.X - from.X) * 0.52f;
            // Both control points lie level with their ends, so neighbouring pieces join without a
            // kink.
            path.CubicTo(from.X + pull, from.Y, to.X - pull, to.Y, to.X, to.Y);
        }

        path.LineTo(edge[^1].X, 0);
        path.Close();
        return path.Detach();
    }

    /// <summary>
    /// Returns the points of the edge from left to right. Their X must keep rising, or the curve in
    /// Pour would fold back on itself.
    /// </summary>
    private static List<Vector2> Drips(float x, float width, float y, float depth, Random chance)
    {
        var thickness = depth * 2.1f;
        // With depth 16.4 and width 604, thickness is about 34.4 and a drip wants about 145 units,
        // which gives 4.
        var count = Math.Clamp((int)(width / (thickness * 4.2f)), 2, 6);
        var slot = width / count;
        var edge = new List<Vector2> { new(x, y) };
        for (var i = 0; i < count; i++)
        {
            var half = thickness * Between(0.8f, 1.35f);
            var middle = x + slot * (i + 0.5f) + Between(-0.28f, 0.28f) * (slot - half * 1.6f);
            var length = depth * Between(0.6f, 1);
            // A drip that would touch the one before it is left out, so there can be fewer than
            // count.
            if (middle - half <= edge[^1].X + 2)
            {
                continue;
            }

            edge.Add(new Vector2(middle - half * 0.95f, y));
            edge.Add(new Vector2(middle - half * 0.12f, y + length));
            edge.Add(new Vector2(middle + half * 0.12f, y + length));
            edge.Add(new Vector2(middle + half * 0.95f, y));
            // About half of the drips try for a smaller neighbour, 0.45 as long, which must fit
            // into the rest of the slot.
            if (chance.NextSingle() < 0.5f && middle + half * 2.3f < x + slot * (i + 1))
            {
                edge.Add(new Vector2(middle + half * 1.5f, y + length * 0.45f));
                edge.Add(new Vector2(middle + half * 2.1f, y));
            }
        }

        // Makes way for the closing point, which has to be the rightmost.
        edge.RemoveAll(point => point.X >= x + width - 2);
        edge.Add(new Vector2(x + width, y));
        return edge;

        float Between(float low, float high) => low + (high - low) * chance.NextSingle();
    }

    private static Picture Paint(Vector2 size, float scale, Action<SKCanvas> draw)
    {
        var (width, height) = (Math.Max(1, (int)MathF.Round(size.X * scale)), Math.Max(1, (int)MathF.Round(size.Y * scale)));
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            // Uses the rounded pixel size, not scale itself, so the drawing fills the bitmap
            // exactly: 100.5 units at 1.3 make 131 pixels, a factor of about 1.303.
            canvas.Scale(width / size.X, height / size.Y);
            draw(canvas);
        }

        // The span points into the bitmap, which is disposed on return.
        return PicturePages.Add(width, height, bitmap.GetPixelSpan());
    }

    private static SKPath Box(float x, float y, float width, float height, float radius)
    {
        using var path = new SKPathBuilder();
        // At most half the shorter side, so a large radius ends in a pill shape.
        radius = Math.Min(radius, Math.Min(width, height) / 2);
        path.AddRoundRect(new SKRect(x, y, x + width, y + height), radius, radius);
        return path.Detach();
    }

    /// <summary>
    /// An open, level path for Stroke, whose round caps reach half the stroke's width beyond both
    /// ends.
    /// </summary>
    private static SKPath Line(float x, float y, float end)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(x, y);
        path.LineTo(end, y);
        return path.Detach();
    }

    private static void Fill(SKCanvas canvas, SKPath path, Color color)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Convert(color) };
        canvas.DrawPath(path, paint);
    }

    private static void Stroke(SKCanvas canvas, SKPath path, Color color, float width)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true, Color = Convert(color), Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round,
        };
        canvas.DrawPath(path, paint);
    }

    private static SKColor Convert(Color color) => (SKColor)new SKColorF(color.R, color.G, color.B, color.A);
}
