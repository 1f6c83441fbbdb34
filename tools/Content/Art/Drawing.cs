using System;
using System.Collections.Generic;
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Gravenmoor.Engine;

namespace Gravenmoor.Content.Art;

/// <summary>One SVG file on its way into a page.</summary>
public sealed partial class Drawing
{
    private const string Outline = "stroke-width=\"2.6\"";
    private const int RimWidth = 8;
    private const string Ink = "#1B1033", Dusk = "#43306F", Flash = "#FFF9EA", Shadow = "#0C0620";

    public string Name;
    public byte[] Svg;
    public string Group;
    public float Scale;
    public bool Whole;
    public bool Rim;
    public bool Ghost;
    public float Large;
    public float[] Border;

    /// <summary>The drawing and the copies its folder asks for.</summary>
    public IEnumerable<Drawing> WithCopies()
    {
        yield return this;
        var text = Encoding.UTF8.GetString(Svg);
        var outline = text.Contains(Shadow, StringComparison.OrdinalIgnoreCase) ? -1 : text.IndexOf(Outline, StringComparison.Ordinal);

        // A shadow has no outline, and so no rim and no ghost.
        if (Rim && outline >= 0)
        {
            yield return Copy(AtlasIndex.Rim, WithRim(text, outline));
        }

        if (Large > 0 && !Name.EndsWith("_side", StringComparison.Ordinal) && !Name.EndsWith("_back", StringComparison.Ordinal))
        {
            yield return LargeCopy();
        }

        if (Ghost && outline >= 0)
        {
            yield return Copy(AtlasIndex.Ghost, Colour().Replace(text, colour => Pale(colour.Value)));
        }
    }

    private Drawing Copy(string ending, string text) => new()
    {
        Name = Name + ending,
        Svg = Encoding.UTF8.GetBytes(text),
        Group = Group,
        Scale = Scale,
        Border = Border,
    };

    private Drawing LargeCopy()
    {
        var copy = Copy(AtlasIndex.Large, Encoding.UTF8.GetString(Svg).Replace(Outline, "stroke-width=\"2\"", StringComparison.Ordinal));
        (copy.Group, copy.Scale) = ("hall", Large);
        return copy;
    }

    /// <summary>The outline's width stands once, in the first group; all dark ink turns pale.</summary>
    private static string WithRim(string text, int outline)
    {
        text = string.Concat(text.AsSpan(0, outline), $"stroke-width=\"{RimWidth}\"", text.AsSpan(outline + Outline.Length));
        text = ViewBox().Replace(text, box =>
        {
            var sides = Array.ConvertAll(box.Groups[1].Value.Split(' '), x => float.Parse(x, CultureInfo.InvariantCulture));
            return string.Create(CultureInfo.InvariantCulture, $"viewBox=\"{sides[0] - 3} {sides[1] - 3} {sides[2] + 6} {sides[3] + 6}\"");
        });
        return text.Replace(Ink, Flash, StringComparison.OrdinalIgnoreCase);
    }

    private static string Pale(string colour)
    {
        if (colour.Equals(Ink, StringComparison.OrdinalIgnoreCase))
        {
            return Dusk;
        }

        var value = int.Parse(colour.AsSpan(1), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        int Mix(int shift, int fog) => ((value >> shift & 255) * 3 + fog * 7) / 10;
        return $"#{Mix(16, 0xC8):X2}{Mix(8, 0xD8):X2}{Mix(0, 0xF4):X2}";
    }

    [GeneratedRegex("viewBox=\"([^\"]+)\"")]
    private static partial Regex ViewBox();

    [GeneratedRegex("#[0-9A-Fa-f]{6}")]
    private static partial Regex Colour();
}
