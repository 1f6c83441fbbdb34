/*
 * Draws panels, buttons and the focus ring as textured quads from a cache of finished pictures.
 * Draw and DrawFocus round size and scale into a Key, and Get returns the picture for it or has
 * ClayDrawing paint one. High panels that are not raised share a short picture, cut into three
 * strips. The cache lives as long as PicturePages.Version stays the same.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>Keeps the pictures of panels and buttons, each drawn for its own width so that no drip is ever stretched.</summary>
public static class Clay
{
    /// <summary>How far the ring reaches beyond what is chosen.</summary>
    internal const float Ring = 7;

    /// <summary>
    /// Width and Height are in half units and Scale in 64ths, so that nearly equal sizes meet in
    /// one entry.
    /// </summary>
    private readonly record struct Key(ClayStyle Style, int Width, int Height, int Scale, bool Pressed);

    private static readonly Dictionary<Key, Picture> pictures = [];
    /// <summary>
    /// Serves as a marker in the key: Get compares with it to choose the ring, whose drawing takes
    /// its colour from the palette itself.
    /// </summary>
    private static readonly ClayStyle focus = new(Palette.Flash, 0, 0);
    private static int version;

    /// <summary>Fills the area with a tile of that style.</summary>
    public static void Draw(UIPainter painter, Rect area, in ClayStyle style, bool pressed, in Look look)
    {
        if (area.Width < 4 || area.Height < 4)
        {
            return;
        }

        // Only the plain middle of a high panel is stretched.
        var top = style.Radius + style.Rim + 8;
        var bottom = style.Radius + style.Foot + style.Rim + 6;
        // Raised styles give Radius and Foot as shares of the height, so these sums do not fit
        // them. With Radius 30, Rim 4 and Foot 10, top is 42 and bottom 50: panels higher than 100
        // use a picture 96 high, with 4 units of middle to stretch.
        var split = !style.Raised && area.Height > top + bottom + 8;
        var height = split ? top + bottom + 4 : area.Height;
        var picture = Get(new Key(style, Units(area.Width), Units(height), Scale(painter), pressed));
        if (!split)
        {
            painter.Quad(picture.Texture, picture.Uv, area, look);
            return;
        }

        var uv = picture.Uv;
        var (first, last) = (uv.Height * top / height, uv.Height * bottom / height);
        // Y grows upwards in the area but downwards in the picture, so the first strip of the
        // picture goes to the area's upper end.
        painter.Quad(picture.Texture, uv with { Height = first }, new Rect(area.X, area.Y + area.Height - top, area.Width, top), look);
        painter.Quad(picture.Texture, new Rect(uv.X, uv.Y + first, uv.Width, uv.Height - first - last), new Rect(area.X, area.Y + bottom, area.Width, area.Height - top - bottom), look);
        painter.Quad(picture.Texture, new Rect(uv.X, uv.Y + uv.Height - last, uv.Width, last), area with { Height = bottom }, look);
    }

    /// <summary>The bright ring round what keyboard or gamepad have chosen.</summary>
    internal static void DrawFocus(UIPainter painter, Rect area)
    {
        var ring = area.Grow(Ring);
        var picture = Get(new Key(focus, Units(ring.Width), Units(ring.Height), Scale(painter), false));
        // Swings between 0.8 and 1, on unscaled time.
        var pulse = 0.9f + 0.1f * MathF.Sin((float)GameTime.UnscaledNow * 5);
        painter.Quad(picture.Texture, picture.Uv, ring, new Look(Color.White.WithAlpha(pulse)));
    }

    /// <summary>
    /// 100.3 becomes 201, which Get halves to 100.5.
    /// </summary>
    private static int Units(float length) => (int)MathF.Round(length * 2);

    private static int Scale(UIPainter painter) => Math.Max(8, (int)MathF.Round(painter.RasterScale * 64));

    private static Picture Get(Key key)
    {
        // Pictures made under another version are dropped and painted again when next asked for.
        if (version != PicturePages.Version)
        {
            version = PicturePages.Version;
            pictures.Clear();
        }

        if (!pictures.TryGetValue(key, out var picture))
        {
            var size = new Vector2(key.Width, key.Height) / 2;
            picture = key.Style == focus
                ? ClayDrawing.Ring(size, key.Scale / 64f)
                : ClayDrawing.Tile(key.Style, size, key.Scale / 64f, key.Pressed);
            pictures.Add(key, picture);
        }

        return picture;
    }
}
