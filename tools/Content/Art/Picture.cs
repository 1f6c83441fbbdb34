/*
 * Renders an SVG drawing into an array of 32-bit pixels. The constructor does all the work: it
 * reads the viewBox, derives the canvas size from it and the drawing's scale, lets Draw paint the
 * canvas, and then uses Visible to find the rectangle worth keeping. Drawings marked Whole skip
 * the last step and keep the full canvas, with CutX and CutY left at 0.
 */
using System;
using System.Globalization;
using System.IO;
using System.Text;
using System.Text.RegularExpressions;
using SkiaSharp;
using Svg.Skia;

namespace Gravenmoor.Content.Art;

/// <summary>A drawing turned into pixels with premultiplied alpha, its empty rim cut off.</summary>
public sealed partial class Picture
{
    public readonly Drawing Drawing;
    public readonly uint[] Pixels;
    public readonly int Width, Height;

    /// <summary>The viewBox in design pixels.</summary>
    public readonly float ViewX, ViewY, ViewWidth, ViewHeight;

    /// <summary>The top left pixel that was kept.</summary>
    public readonly int CutX, CutY;

    public Picture(Drawing drawing)
    {
        Drawing = drawing;
        var text = Encoding.UTF8.GetString(drawing.Svg);
        var box = ViewBox().Match(text);
        if (!box.Success)
        {
            throw new InvalidDataException($"{drawing.Name}: no viewBox");
        }

        var numbers = Array.ConvertAll(box.Groups[1].Value.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries),
            x => float.Parse(x, CultureInfo.InvariantCulture));
        (ViewX, ViewY, ViewWidth, ViewHeight) = (numbers[0], numbers[1], numbers[2], numbers[3]);

        // Taking off 0.01 keeps a rounding error from adding a pixel: 20.005 becomes 20 and not
        // 21, while 20.6 still becomes 21.
        var width = (int)MathF.Ceiling(ViewWidth * drawing.Scale - 0.01f);
        var height = (int)MathF.Ceiling(ViewHeight * drawing.Scale - 0.01f);
        var pixels = Draw(text, width, height);
        if (drawing.Whole)
        {
            (Pixels, Width, Height) = (pixels, width, height);
            return;
        }

        var (left, top, right, bottom) = Visible(pixels, width, height);
        (CutX, CutY, Width, Height) = (left, top, right - left, bottom - top);
        Pixels = new uint[Width * Height];
        for (var y = 0; y < Height; y++)
        {
            Array.Copy(pixels, (top + y) * width + left, Pixels, y * Width, Width);
        }
    }

    /// <summary>
    /// Reads Drawing, ViewWidth and ViewHeight, so the constructor must set them before it calls
    /// this.
    /// </summary>
    private uint[] Draw(string text, int width, int height)
    {
        // With its size stated the drawing fills exactly that size, whatever surface it is drawn on.
        var sized = text.Insert(text.IndexOf("<svg", StringComparison.Ordinal) + 4,
            string.Create(CultureInfo.InvariantCulture, $" width=\"{ViewWidth}\" height=\"{ViewHeight}\""));
        using var svg = new SKSvg();
        using var stream = new MemoryStream(Encoding.UTF8.GetBytes(sized));
        var picture = svg.Load(stream) ?? throw new InvalidDataException($"{Drawing.Name}: cannot be drawn");

        var pixels = new uint[width * height];
        unsafe
        {
            fixed (uint* at = pixels)
            {
                var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
                // The surface paints straight into the pinned array, so the flush has to come
                // before the pin ends.
                using var surface = SKSurface.Create(info, (nint)at, width * 4);
                surface.Canvas.Scale(Drawing.Scale);
                surface.Canvas.DrawPicture(picture);
                surface.Flush();
            }
        }

        return pixels;
    }

    /// <summary>
    /// Right and bottom are exclusive: a single visible pixel at 3, 5 gives (3, 5, 4, 6), which is
    /// one pixel wide and high.
    /// </summary>
    private static (int Left, int Top, int Right, int Bottom) Visible(uint[] pixels, int width, int height)
    {
        var (left, top, right, bottom) = (width, height, 0, 0);
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
            {
                // Alpha is the last of the four bytes and so the top one of a little-endian uint.
                // Even an alpha of 1 counts as visible.
                if (pixels[y * width + x] >> 24 != 0)
                {
                    (left, top) = (Math.Min(left, x), Math.Min(top, y));
                    (right, bottom) = (Math.Max(right, x + 1), Math.Max(bottom, y + 1));
                }
            }
        }

        // Right stays 0 only when no pixel is visible. One empty pixel is kept then, so that the
        // picture never has a size of zero.
        return right == 0 ? (0, 0, 1, 1) : (left, top, right, bottom);
    }

    [GeneratedRegex("viewBox=\"([^\"]+)\"")]
    private static partial Regex ViewBox();
}
