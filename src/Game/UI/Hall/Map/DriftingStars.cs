/*
 * Draws a field of twinkling diamonds behind other things. The constructor fixes each star's
 * place, size, colour and phase, and Draw works out the rest from the clock, so no position is
 * carried from frame to frame. Places are fractions of the area, so the field fits any size.
 */
using System;
using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Small diamonds that glimmer and drift slowly by, the larger ones faster.</summary>
public sealed class DriftingStars : Graphic
{
    private static readonly Color[] colors = [Palette.Fog, Palette.Bisque, Color.Hex("#8FA4E8"), Palette.Marigold];

    private readonly (Vector2 Place, float Size, Color Color, float Phase)[] stars = new (Vector2, float, Color, float)[70];

    /// <summary>Units a second that the nearest of them drift.</summary>
    public float speed = 14;

    public DriftingStars()
    {
        // The same sky on every visit.
        var chance = new Random(5);
        // The order of the draws from chance matters: moving one changes the whole sky.
        // Multiplying two of them keeps most stars small, within 2 to 7.
        for (var i = 0; i < stars.Length; i++)
        {
            var size = 2 + 5 * chance.NextSingle() * chance.NextSingle();
            stars[i] = (new Vector2(chance.NextSingle(), chance.NextSingle()), size, colors[chance.Next(colors.Length)], chance.NextSingle() * MathF.Tau);
        }
    }

    public override void Draw(UIPainter painter, Rect area)
    {
        var now = (float)GameTime.UnscaledNow;
        var drift = new Vector2(-speed, -speed * 0.4f) * now;
        foreach (var (place, size, color, phase) in stars)
        {
            // A star of size 7 would drift at full speed, one of size 3.5 at half.
            var at = place * area.Size + drift * (size / 7);
            at = area.Min + new Vector2(Wrap(at.X, area.Width), Wrap(at.Y, area.Height));
            var alpha = 0.55f + 0.4f * MathF.Sin(now * (0.8f + phase / 6) + phase);
            // Turned before it is stretched; the other way round, the square would become a
            // slanted shape instead of an upright diamond.
            var matrix = Matrix3x2.CreateRotation(MathF.PI / 4) * Matrix3x2.CreateScale(size, size * 1.3f) * Matrix3x2.CreateTranslation(at) * painter.Matrix;
            painter.List.Quad(Texture.White, Rect.Unit, new Vector2(-0.7f), new Vector2(0.7f), matrix, Look.Tinted(color.WithAlpha(alpha * painter.Alpha)));
        }
    }

    /// <summary>
    /// Floor keeps negative values in range too: -3 on a length of 100 gives 97, where % would
    /// leave -3.
    /// </summary>
    private static float Wrap(float value, float length) => value - MathF.Floor(value / length) * length;
}
