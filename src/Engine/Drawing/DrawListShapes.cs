/*
 * Builds sliced and tiled sprites out of plain quads queued on a DrawList. Sliced cuts area and
 * texture into a grid of three by three, so corners keep their proportions while edges and middle
 * stretch. Tiled steps whole sprites from the area's lowest corner and trims the last row and
 * column. Both work with y pointing up in the area and v pointing down in the texture, so vertical
 * texture ranges are turned over.
 */
using System;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>Shapes made of several quads.</summary>
public static class DrawListShapes
{
    /// <summary>Fills an area with the sprite, its border unstretched. A unit of the list's space is <paramref name="unitsPerPixel"/> design pixels' size.</summary>
    public static void Sliced(this DrawList list, Sprite sprite, Rect area, float unitsPerPixel, in Matrix3x2 matrix, in Look look, Material material = null)
    {
        var border = sprite.Border;
        if (border == Vector4.Zero)
        {
            list.Quad(sprite.Texture, sprite.Uv, Corner(area, 0, 0), Corner(area, 1, 1), matrix, look, material);
            return;
        }

        // An area smaller than the borders shrinks them together.
        var width = border.X + border.Z;
        var height = border.Y + border.W;
        // Borders 10 and 10 at 0.01 want 0.2 units; an area 0.1 wide gives 0.1 / 20 = 0.005, so
        // each side takes 0.05 and no middle is left.
        var scale = Math.Min(unitsPerPixel, Math.Min(width > 0 ? area.Width / width : unitsPerPixel, height > 0 ? area.Height / height : unitsPerPixel));
        Span<float> across = [0, border.X * scale, area.Width - border.Z * scale, area.Width];
        Span<float> upward = [0, border.W * scale, area.Height - border.Y * scale, area.Height];
        var uv = sprite.Uv;
        var perPixel = uv.Size / sprite.Size;
        Span<float> us = [uv.X, uv.X + border.X * perPixel.X, uv.X + uv.Width - border.Z * perPixel.X, uv.X + uv.Width];
        // Runs from the bottom edge of the picture to its top, to match upward; hence border.W,
        // the lower border, comes first.
        Span<float> vs = [uv.Y + uv.Height, uv.Y + uv.Height - border.W * perPixel.Y, uv.Y + border.Y * perPixel.Y, uv.Y];
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                // Empty cells are skipped, which also keeps the divisions below from meeting an
                // area of zero width or height.
                if (across[column + 1] > across[column] && upward[row + 1] > upward[row])
                {
                    var part = Rect.FromCorners(new Vector2(us[column], vs[row + 1]), new Vector2(us[column + 1], vs[row]));
                    list.Quad(
                        sprite.Texture,
                        part,
                        Corner(area, across[column] / area.Width, upward[row] / area.Height),
                        Corner(area, across[column + 1] / area.Width, upward[row + 1] / area.Height),
                        matrix,
                        look,
                        material);
                }
            }
        }
    }

    /// <summary>Repeats the sprite over an area, cutting it at the far edges.</summary>
    public static void Tiled(this DrawList list, Sprite sprite, Rect area, in Matrix3x2 matrix, in Look look, Material material = null)
    {
        var size = sprite.Max - sprite.Min;
        // The loops advance by this size, so a step near zero would hardly move them or never end
        // them.
        if (size.X <= 0.001f || size.Y <= 0.001f)
        {
            return;
        }

        for (var y = 0f; y < area.Height; y += size.Y)
        {
            for (var x = 0f; x < area.Width; x += size.X)
            {
                var part = Vector2.Min(size, new Vector2(area.Width - x, area.Height - y));
                var share = part / size;
                // A cut tile keeps its lower left part: with share.Y 0.25 the range starts at 75%
                // of the uv height.
                var uv = new Rect(sprite.Uv.X, sprite.Uv.Y + sprite.Uv.Height * (1 - share.Y), sprite.Uv.Width * share.X, sprite.Uv.Height * share.Y);
                var min = area.Min + new Vector2(x, y);
                list.Quad(sprite.Texture, uv, min, min + part, matrix, look, material);
            }
        }
    }

    private static Vector2 Corner(Rect area, float across, float upward) =>
        area.Min + area.Size * new Vector2(across, upward);
}
