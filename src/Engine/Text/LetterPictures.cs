/*
 * Build turns a finished layout into two lists of textured rectangles, Rim and Letters, refilling
 * both on each call. Each letter's pen position is snapped to a pixel row and a quarter pixel
 * across, GlyphCache supplies the picture for that spot, and Add converts its pixel box back to
 * layout units. Sprites skip the cache and go straight into Letters.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>The pictures of a text's letters and of their rim, in place; y up.</summary>
internal sealed class LetterPictures
{
    public readonly record struct Part(Texture Texture, Rect Uv, Rect Area, Color Color, bool Colored);

    public List<Part> Rim { get; } = [];

    public List<Part> Letters { get; } = [];

    /// <summary>Letters stand on whole pixels of the scale, so that they are as sharp as they were drawn.</summary>
    public void Build(TextLayout layout, Rect block, float outline, float scale)
    {
        Rim.Clear();
        Letters.Clear();
        foreach (var letter in layout.Letters)
        {
            var pen = new Vector2(block.X + letter.X, block.Y + block.Height - letter.Y);
            if (letter.Sprite is { } sprite)
            {
                var side = letter.Size * 1.2f;
                var place = Image.Fitted(new Rect(pen.X, pen.Y + letter.Size * 0.357f - side / 2, letter.Advance, side), sprite.Size);
                Letters.Add(new Part(sprite.Texture, sprite.Uv, place, Color.White, true));
                continue;
            }

            // Line breaks have no face and draw nothing.
            if (letter.Face == null)
            {
                continue;
            }

            // Floor rather than a cast keeps the shift within 0 to 3 left of zero too: pixel 10.3
            // gives steps 41, x 10, shift 1, and -0.3 gives steps -1, x -1, shift 3.
            var steps = (int)MathF.Floor(pen.X * scale * GlyphCache.Shifts + 0.5f);
            var x = (int)MathF.Floor((float)steps / GlyphCache.Shifts);
            var y = (int)MathF.Round(-pen.Y * scale);
            var shift = steps - x * GlyphCache.Shifts;
            if (outline > 0)
            {
                Add(Rim, GlyphCache.Get(letter.Face, letter.Glyph, letter.Size * scale, outline * scale, shift), x, y, scale, letter);
            }

            Add(Letters, GlyphCache.Get(letter.Face, letter.Glyph, letter.Size * scale, 0, shift), x, y, scale, letter);
        }
    }

    private static void Add(List<Part> parts, in GlyphPicture glyph, int x, int y, float scale, in Letter letter)
    {
        // Blanks have no outline and come back with width 0.
        if (glyph.Width > 0)
        {
            var area = new Rect((x + glyph.X) / scale, -(y + glyph.Y + glyph.Height) / scale, glyph.Width / scale, glyph.Height / scale);
            parts.Add(new Part(glyph.Picture.Texture, glyph.Picture.Uv, area, letter.Color, letter.Colored));
        }
    }
}
