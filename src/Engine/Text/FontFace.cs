using System;
using System.Collections.Generic;
using System.IO;
using System.Threading.Tasks;
using SkiaSharp;

namespace Gravenmoor.Engine;

/// <summary>The cuts of the game's typeface.</summary>
public enum FontCut
{
    Regular,
    SemiBold,
    Bold,
    ExtraBold,

    /// <summary>Narrow and heavy, for numbers.</summary>
    Condensed,
}

/// <summary>One font file: which characters it has and how wide they are.</summary>
internal sealed class FontFace
{
    private static readonly FontFace[] cuts = new FontFace[5];
    private static readonly string[] files = ["OpenSans-Regular", "OpenSans-SemiBold", "OpenSans-Bold", "OpenSans-ExtraBold", "OpenSans_Condensed-ExtraBold"];
    private static FontFace emoji;
    private static int count;

    private readonly Dictionary<int, (ushort Glyph, float Advance)> known = [];
    private readonly SKFont font;
    private readonly SKTypeface typeface;
    private readonly Kerning kerning;
    private FontFace heavy;

    public FontFace(SKTypeface typeface, Kerning kerning = null)
    {
        Id = count++;
        this.typeface = typeface;
        this.kerning = kerning;
        font = new SKFont(typeface, 1000) { Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true };
    }

    /// <summary>The emoji that come with the game: those of machines are often coloured and have no outlines.</summary>
    public static FontFace Emoji => emoji ??= Load("NotoEmoji-Bold");

    public int Id { get; }

    public bool IsEmoji => this == emoji;

    /// <summary>For titles in a font of the machine that has no bold cut: its letters are thickened.</summary>
    public FontFace Heavy
    {
        get
        {
            if (heavy == null)
            {
                heavy = typeface.FontWeight >= (int)SKFontStyleWeight.SemiBold ? this : new FontFace(typeface);
                heavy.font.Embolden = heavy != this;
            }

            return heavy;
        }
    }

    public static FontFace Get(FontCut cut) => cuts[(int)cut] ??= Load(files[(int)cut]);

    /// <summary>Lets the font library look round the machine, which takes a while, before the first text needs it.</summary>
    public static void Prepare() => Task.Run(static () => SKFontManager.Default);

    /// <summary>The glyph of a character and its width at size 1; glyph 0 when the font lacks it.</summary>
    public (ushort Glyph, float Advance) Find(int character)
    {
        if (!known.TryGetValue(character, out var found))
        {
            var glyph = font.GetGlyph(character);
            found = (glyph, Width(glyph));
            known.Add(character, found);
        }

        return found;
    }

    /// <summary>The same of an emoji that is written as several characters, such as a flag, a family or a hand of some colour.</summary>
    public (ushort Glyph, float Advance) Find(ReadOnlySpan<char> sign)
    {
        var glyph = kerning.FirstGlyph(sign);
        return (glyph, Width(glyph));
    }

    /// <summary>What the distance to the next character adds to the width, at size 1.</summary>
    public float Kern(int character, int next) => kerning == null || character <= ' ' || next <= ' ' ? 0 : kerning.Between(character, next);

    /// <summary>The outline in pixels of that size, or null for blanks.</summary>
    public SKPath Outline(ushort glyph, float size)
    {
        if (glyph == 0)
        {
            return MissingBox(size);
        }

        font.Size = size;
        var path = font.GetGlyphPath(glyph);
        font.Size = 1000;
        return path is { IsEmpty: false } ? path : null;
    }

    /// <summary>Shown for characters that no font has.</summary>
    private SKPath MissingBox(float size)
    {
        var width = Math.Max(Width(0), 0.3f) * size;
        var line = size * 0.07f;
        var outer = new SKRect(line, -size * 0.72f, width - line, 0);
        using var box = new SKPathBuilder();
        box.AddRect(outer);
        box.AddRect(new SKRect(outer.Left + line, outer.Top + line, outer.Right - line, outer.Bottom - line), SKPathDirection.CounterClockwise);
        return box.Detach();
    }

    private float Width(ushort glyph)
    {
        Span<float> widths = stackalloc float[1];
        font.GetGlyphWidths([glyph], widths, default);
        return widths[0] / 1000;
    }

    private static FontFace Load(string file)
    {
        using var stream = typeof(FontFace).Assembly.GetManifestResourceStream("Fonts/" + file)
            ?? throw new FileNotFoundException($"the font {file} is not part of the program");
        var kerning = new Kerning(stream);
        stream.Position = 0;
        return new FontFace(SKTypeface.FromStream(stream), kerning);
    }
}
