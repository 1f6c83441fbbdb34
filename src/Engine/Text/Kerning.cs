using System;
using System.Collections.Generic;
using System.IO;
using System.Runtime.InteropServices;
using HarfBuzzSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Gravenmoor.Engine;

/// <summary>How much nearer than usual two letters of a font stand, such as A and V.</summary>
internal sealed class Kerning
{
    private static readonly Feature[] lettersStaySingle = [new(Tag.Parse("liga"), 0)];

    private readonly Dictionary<(int, int), float> known = [];
    private readonly Buffer buffer = new();
    private readonly Face face;
    private readonly Font font;
    private readonly float unitsPerEm;

    public unsafe Kerning(Stream file)
    {
        // The font reads its file for as long as it lives, so it keeps a copy that the collector cannot move.
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        fixed (byte* start = bytes)
        {
            using var blob = new Blob((IntPtr)start, bytes.Length, MemoryMode.Duplicate);
            face = new Face(blob, 0);
        }

        unitsPerEm = face.UnitsPerEm;
        font = new Font(face);
        font.SetFunctionsOpenType();
    }

    /// <summary>Added to the first letter's width at size 1.</summary>
    public float Between(int first, int second)
    {
        if (!known.TryGetValue((first, second), out var found))
        {
            known.Add((first, second), found = Measure(first, second));
        }

        return found;
    }

    /// <summary>Of characters that are one sign together: its glyph, or that of the first one where the font has no such sign.</summary>
    public ushort FirstGlyph(ReadOnlySpan<char> sign)
    {
        buffer.ClearContents();
        buffer.AddUtf16(sign);
        buffer.GuessSegmentProperties();
        font.Shape(buffer);
        return (ushort)buffer.GlyphInfos[0].Codepoint;
    }

    private float Measure(int first, int second)
    {
        Span<int> pair = [first, second];
        buffer.ClearContents();
        buffer.AddUtf32(MemoryMarshal.AsBytes(pair));
        buffer.GuessSegmentProperties();
        font.Shape(buffer, lettersStaySingle);
        return (buffer.GlyphPositions[0].XAdvance - font.GetHorizontalGlyphAdvance(buffer.GlyphInfos[0].Codepoint)) / unitsPerEm;
    }
}
