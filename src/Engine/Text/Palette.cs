/*
 * Holds the fixed colours as fields for code and, through a table of names, for layouts and rich
 * text. TryRead takes text down one of two paths: a leading # is read as hex digits, anything else
 * is looked up as a name with an optional opacity after a blank. LetterReader calls it for color
 * tags and shows the tag as plain text when it returns false.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Gravenmoor.Engine;

/// <summary>The colours of the game; screens use no others. Layouts and texts name them in lower case.</summary>
public static class Palette
{
    public static readonly Color Ink = Color.Hex("#1B1033");
    public static readonly Color Night = Color.Hex("#2A1B4A");
    public static readonly Color Dusk = Color.Hex("#43306F");
    public static readonly Color Haze = Color.Hex("#7A68AE");
    public static readonly Color Fog = Color.Hex("#B9ACDB");
    public static readonly Color Bisque = Color.Hex("#FFE8CC");
    public static readonly Color Clay = Color.Hex("#E39A63");
    public static readonly Color Brick = Color.Hex("#A3503F");
    public static readonly Color Celadon = Color.Hex("#3FD9AE");
    public static readonly Color CeladonShade = Color.Hex("#17877C");
    public static readonly Color Cobalt = Color.Hex("#4C8DFF");
    public static readonly Color CobaltShade = Color.Hex("#2A4BC4");
    public static readonly Color Persimmon = Color.Hex("#FF5F45");
    public static readonly Color PersimmonShade = Color.Hex("#B52B45");
    public static readonly Color Marigold = Color.Hex("#FFC233");
    public static readonly Color MarigoldShade = Color.Hex("#E5801F");
    public static readonly Color Orchid = Color.Hex("#B96BFF");
    public static readonly Color OrchidShade = Color.Hex("#6C35B5");
    public static readonly Color Ember = Color.Hex("#FFE7A0");
    public static readonly Color Flash = Color.Hex("#FFF9EA");
    public static readonly Color Deep = Color.Hex("#140A2B");
    public static readonly Color Shade = Color.Hex("#2B0F55");
    public static readonly Color Shadow = Color.Hex("#0C0620");

    /// <summary>
    /// Must stay below the colours: static fields are initialised from top to bottom, so a colour
    /// declared further down would enter the table as its default value. Lookup is case-sensitive,
    /// so "Ink" is not found. The last row gives everyday names to existing colours, for instance
    /// "orange" to MarigoldShade.
    /// </summary>
    private static readonly Dictionary<string, Color> names = new()
    {
        ["ink"] = Ink, ["night"] = Night, ["dusk"] = Dusk, ["haze"] = Haze, ["fog"] = Fog, ["bisque"] = Bisque, ["clay"] = Clay, ["brick"] = Brick,
        ["celadon"] = Celadon, ["cobalt"] = Cobalt, ["persimmon"] = Persimmon, ["marigold"] = Marigold, ["orchid"] = Orchid,
        ["celadon-shade"] = CeladonShade, ["cobalt-shade"] = CobaltShade, ["persimmon-shade"] = PersimmonShade,
        ["marigold-shade"] = MarigoldShade, ["orchid-shade"] = OrchidShade,
        ["ember"] = Ember, ["flash"] = Flash, ["deep"] = Deep, ["shade"] = Shade, ["shadow"] = Shadow,
        ["white"] = Color.White, ["clear"] = Color.Clear,
        ["red"] = Persimmon, ["green"] = Celadon, ["blue"] = Cobalt, ["yellow"] = Marigold, ["orange"] = MarigoldShade, ["purple"] = Orchid, ["grey"] = Fog, ["gray"] = Fog,
    };

    /// <summary>A name, "#RGB", "#RGBA", "#RRGGBB" or "#RRGGBBAA"; a name may carry an opacity: "ink 0.6".</summary>
    public static bool TryRead(string text, out Color color)
    {
        // Callers must go by the result, not the colour, on failure: blank text leaves white here,
        // but a failed name lookup overwrites it with the default value.
        color = Color.White;
        if (string.IsNullOrWhiteSpace(text))
        {
            return false;
        }

        text = text.Trim();
        if (text[0] == '#')
        {
            // The length counts the #, so these are the short forms with three or four digits.
            // Each digit is doubled: "#F80" becomes "#FF8800".
            if (text.Length is 4 or 5)
            {
                text = "#" + string.Concat(text.Skip(1).Select(static digit => new string(digit, 2)));
            }

            color = Color.Hex(text);
            // Checked after the doubling, so 3, 4, 6 or 8 digits pass, provided that all of them
            // are hex digits.
            return text.Length is 7 or 9 && !text.AsSpan(1).ContainsAnyExcept("0123456789abcdefABCDEF");
        }

        var blank = text.IndexOf(' ');
        var alpha = 1f;
        // For "ink 0.6" the blank is at 3 and the rest parses to 0.6. The invariant culture keeps
        // the point as decimal sign whatever the player's language. Without a blank, parsing is
        // skipped and the whole text is the name.
        if (blank > 0 && !float.TryParse(text.AsSpan(blank + 1), NumberStyles.Float, CultureInfo.InvariantCulture, out alpha))
        {
            return false;
        }

        if (!names.TryGetValue(blank > 0 ? text[..blank] : text, out color))
        {
            return false;
        }

        // Without an opacity the colour keeps the alpha it has in the table, which matters for
        // "clear".
        color = blank > 0 ? color.WithAlpha(alpha) : color;
        return true;
    }
}
