using System.Globalization;
using System.Text;

namespace Common;

/// <summary>Words of other players, as they can be shown: of their length and letters nothing is sure.</summary>
public static class ForeignText
{
    private const int longestName = 32;

    /// <summary>Makes one emoji of two, such as a family.</summary>
    private const int joiner = 0x200d;

    public static string Name(string? text) => Plain(text, longestName);

    /// <summary>Whether anything of it leaves a mark. Accents need a letter below them, and some letters are blank.</summary>
    public static bool CanBeSeen(string text)
    {
        foreach (var letter in text.EnumerateRunes())
        {
            if ((Rune.IsLetterOrDigit(letter) || Rune.IsPunctuation(letter) || Rune.IsSymbol(letter)) && letter.Value is not (0x115f or 0x1160 or 0x2800 or 0x3164 or 0xffa0 or 0xfffd))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Without what would change how a label draws it: tags, letters that cannot be seen or turn the text round, halves of letters.</summary>
    public static string Plain(string? text, int longest)
    {
        var plain = new StringBuilder();
        var before = default(Rune);
        foreach (var letter in (text ?? "").EnumerateRunes())
        {
            if (plain.Length >= longest)
            {
                break;
            }

            var isSeen = letter != Rune.ReplacementChar && (letter.Value == '\n' || (letter.Value == joiner && IsEmoji(before)) || Rune.GetUnicodeCategory(letter) is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.PrivateUse or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator));
            plain.Append(!isSeen ? "" : letter.Value == '<' ? "‹" : letter.ToString());
            before = letter;
        }

        return plain.ToString();
    }

    /// <summary>Its last character: a picture, its colour, or the wish for one.</summary>
    private static bool IsEmoji(Rune letter) => letter.Value == 0xfe0f || (!letter.IsBmp && Rune.IsSymbol(letter));
}
