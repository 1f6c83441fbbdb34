/*
 * Holds one SVG with the settings for its place in the atlas, and derives variants of it by
 * editing the SVG's text. AtlasPlan fills the fields and calls WithCopies, which yields the
 * drawing itself and then the rim, large, ghost and elite copies that are asked for and possible.
 * The edits rest on exact spellings of outline widths and colours, so a drawing that writes them
 * otherwise is passed over or left partly unchanged.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text;
using System.Text.RegularExpressions;
using Gravenmoor.Engine;

namespace Gravenmoor.Content.Art;

/// <summary>One SVG file on its way into a page.</summary>
public sealed partial class Drawing
{
    private const string Outline = "stroke-width=\"2.6\"";

    /// <summary>Kings are larger, and so is their line.</summary>
    private const string KingsOutline = "stroke-width=\"3.4\"";

    /// <summary>
    /// Against a line of 2.6 this reaches 2.7 further out on each side, which the 3 units added to
    /// the view box in WithRim have to hold.
    /// </summary>
    private const int RimWidth = 8;
    private const string Ink = "#1B1033", Dusk = "#43306F", Flash = "#FFF9EA", Shadow = "#0C0620";

    /// <summary>What an elite monster shares with its common one.</summary>
    private static readonly string[] Kept = [Ink, Shadow, "#2B0F55", "#2A0E2E", "#FFE7A0", "#FF8A3A", Flash];

    public string Name;
    public byte[] Svg;
    public string Group;
    /// <summary>
    /// Pixels for each unit of the drawing.
    /// </summary>
    public float Scale;
    public bool Whole;
    public bool Apart;
    public bool Rim;
    public bool Ghost;
    public bool Elite;
    public float Large;
    /// <summary>
    /// Four numbers, all 0 without a border. Copies share the array, so it must not be changed in
    /// place.
    /// </summary>
    public float[] Border;

    /// <summary>The drawing and the copies its folder asks for.</summary>
    public IEnumerable<Drawing> WithCopies()
    {
        yield return this;
        var text = Encoding.UTF8.GetString(Svg);
        // Both a switch and a position: -1 rules out rim and ghost, anything else is where WithRim
        // cuts the text.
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

        // A drawing with only the kings' line has no outline position, so it can get an elite copy
        // but neither rim nor ghost.
        if (Elite && (outline >= 0 || text.Contains(KingsOutline, StringComparison.Ordinal)))
        {
            yield return Copy(AtlasIndex.Elite, Colour().Replace(text, colour => Gilded(colour.Value)));
        }
    }

    /// <summary>
    /// Flags not listed stay false and Large stays 0, so a copy asks for no copies and is packed
    /// with the narrow gap and no repeated edge.
    /// </summary>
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
        // Every outline is thinned here, while WithRim widens only the first.
        var copy = Copy(AtlasIndex.Large, Encoding.UTF8.GetString(Svg).Replace(Outline, "stroke-width=\"2\"", StringComparison.Ordinal));
        (copy.Group, copy.Scale) = ("figures", Large);
        return copy;
    }

    /// <summary>The outline's width stands once, in the first group; all dark ink turns pale.</summary>
    private static string WithRim(string text, int outline)
    {
        // This comes first because the position holds only for the text as it was; a new view box
        // may change the length before it.
        text = string.Concat(text.AsSpan(0, outline), $"stroke-width=\"{RimWidth}\"", text.AsSpan(outline + Outline.Length));
        text = ViewBox().Replace(text, box =>
        {
            // Expects four numbers parted by single spaces: "0 0 100 200" becomes "-3 -3 106 206".
            var sides = Array.ConvertAll(box.Groups[1].Value.Split(' '), x => float.Parse(x, CultureInfo.InvariantCulture));
            return string.Create(CultureInfo.InvariantCulture, $"viewBox=\"{sides[0] - 3} {sides[1] - 3} {sides[2] + 6} {sides[3] + 6}\"");
        });
        return text.Replace(Ink, Flash, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>
    /// Mixes three parts of the colour with seven of a pale blue, dropping fractions: #FF0000
    /// becomes #D897AA. Ink is set apart so that the outline stays darker than the rest.
    /// </summary>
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

    /// <summary>Glaze turns to gold, everything else to dark clay. Eyes, hollows, shade and outline stay.</summary>
    private static string Gilded(string colour)
    {
        if (Kept.Contains(colour, StringComparer.OrdinalIgnoreCase))
        {
            return colour;
        }

        var value = int.Parse(colour.AsSpan(1), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        var (red, green, blue) = (value >> 16 & 255, value >> 8 & 255, value & 255);
        var (high, low) = (Math.Max(red, Math.Max(green, blue)), Math.Min(red, Math.Min(green, blue)));
        // Brown clay is strongly coloured too and would turn to gold by the next test. #C07A40 has
        // green at 63 percent of red, so it counts as clay and, with a high of 192, becomes Dusk.
        var isClay = red == high && blue == low && green * 100 / high is > 55 and < 72;
        // Glaze is what loses over half its brightness from the highest channel to the lowest.
        // #3070C0 gives 75 percent and, with a high of 192, the darker gold.
        if (!isClay && (high - low) * 100 / high > 50)
        {
            return high > 200 ? "#FFC233" : "#E5801F";
        }

        return high > 225 ? "#67509A" : high > 140 ? Dusk : "#2A1B4A";
    }

    [GeneratedRegex("viewBox=\"([^\"]+)\"")]
    private static partial Regex ViewBox();

    /// <summary>
    /// Matches six digits only, as the parsing in Pale and Gilded needs; named and three-digit
    /// colours stay as they are.
    /// </summary>
    [GeneratedRegex("#[0-9A-Fa-f]{6}")]
    private static partial Regex Colour();
}
