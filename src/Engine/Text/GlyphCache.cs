using System;
using System.Collections.Generic;
using SkiaSharp;

namespace Gravenmoor.Engine;

/// <summary>A drawn letter: its picture, and its upper left corner and size in pixels from the pen, y down.</summary>
internal readonly record struct GlyphPicture(Picture Picture, int X, int Y, int Width, int Height);

/// <summary>Draws letters when they are first needed, for exactly the size at which they are seen.</summary>
internal static class GlyphCache
{
    /// <summary>Places between two pixels at which small letters are drawn, so that their distances stay even.</summary>
    public const int Shifts = 4;

    private readonly record struct Key(int Face, ushort Glyph, int Size, int Rim, int Shift);

    private static readonly Dictionary<Key, GlyphPicture> glyphs = [];
    private static readonly SKPaint paint = new() { IsAntialias = true, Color = SKColors.White, StrokeJoin = SKStrokeJoin.Round };
    private static int version;

    /// <param name="size">In pixels.</param>
    /// <param name="rim">How far the outline reaches beyond the letter, in pixels; 0 for the letter itself.</param>
    public static GlyphPicture Get(FontFace face, ushort glyph, float size, float rim, int shift)
    {
        if (version != PicturePages.Version)
        {
            version = PicturePages.Version;
            glyphs.Clear();
        }

        var key = new Key(face.Id, glyph, (int)(size * 8 + 0.5f), (int)(rim * 4 + 0.5f), shift);
        if (!glyphs.TryGetValue(key, out var found))
        {
            found = Draw(face, glyph, key.Size / 8f, key.Rim / 4f, (float)shift / Shifts);
            glyphs.Add(key, found);
        }

        return found;
    }

    private static GlyphPicture Draw(FontFace face, ushort glyph, float size, float rim, float shift)
    {
        using var outline = face.Outline(glyph, size);
        if (outline == null)
        {
            return default;
        }

        var bounds = outline.Bounds;
        var left = (int)MathF.Floor(bounds.Left + shift - rim) - 1;
        var top = (int)MathF.Floor(bounds.Top - rim) - 1;
        var width = (int)MathF.Ceiling(bounds.Right + shift + rim) + 1 - left;
        var height = (int)MathF.Ceiling(bounds.Bottom + rim) + 1 - top;
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Translate(shift - left, -top);
            paint.Style = rim > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
            paint.StrokeWidth = rim * 2;
            canvas.DrawPath(outline, paint);
        }

        return new GlyphPicture(PicturePages.Add(width, height, bitmap.GetPixelSpan()), left, top, width, height);
    }
}
