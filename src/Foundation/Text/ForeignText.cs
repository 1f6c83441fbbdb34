using System.Globalization;
using System.Text;

namespace Common;

/// <summary>Words of other players, as they can be shown: of their length and letters nothing is sure.</summary>
public static class ForeignText
{
    private const int longestName = 32;

    public static string Name(string? text) => Plain(text, longestName);

    /// <summary>Without what would change how a label draws it: tags, letters that cannot be seen or turn the text round, halves of letters.</summary>
    public static string Plain(string? text, int longest)
    {
        var plain = new StringBuilder();
        foreach (var letter in (text ?? "").EnumerateRunes())
        {
            if (plain.Length >= longest)
            {
                break;
            }

            var isSeen = letter != Rune.ReplacementChar && (letter.Value == '\n' || Rune.GetUnicodeCategory(letter) is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.PrivateUse or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator));
            plain.Append(!isSeen ? "" : letter.Value == '<' ? "‹" : letter.ToString());
        }

        return plain.ToString();
    }
}
