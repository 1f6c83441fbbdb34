/*
 * Turns collections and amounts into text, and cuts tags, direction prefixes and clone suffixes
 * off strings. Lists and arrays end in one join that formats items through Texts. Numbers are
 * written in the invariant culture, whatever the machine's settings. Shortened amounts are cut,
 * not rounded: 1,999,999 gives 1999K.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Common;

public static partial class MethodExtension
{
    /// <summary>
    /// A "&lt;" with no "&gt;" after it matches nothing, so "a &lt; b" stays whole while
    /// "&lt;b&gt;Hi&lt;/b&gt;" becomes "Hi".
    /// </summary>
    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tag { get; }

    public static string RemoveHTMLTag(this string text) => string.IsNullOrEmpty(text) ? text : Tag.Replace(text, "");

    /// <summary>The items' texts with a separator between them; null for an absent or empty array.</summary>
    public static string? MergeStringWithSeparate<T>(this T[]? items, string separator) =>
        items is { Length: > 0 } ? MergeStringWithSeparate((IEnumerable<T>)items, separator) : null;

    /// <summary>
    /// An empty sequence gives empty text here, but null in the array overload, whose cast keeps it
    /// from calling itself.
    /// </summary>
    public static string? MergeStringWithSeparate<T>(this IEnumerable<T>? items, string separator) =>
        items == null ? null : string.Join(separator, Texts(items));

    /// <summary>Drops one prefix that tells a sprite's direction.</summary>
    public static string RemoveDirectionalPrefix(this string text)
    {
        // The first match returns, so "b0_r90_x" becomes "r90_x".
        foreach (var prefix in (ReadOnlySpan<string>)["b0_", "r90_", "f0_"])
        {
            if (text.StartsWith(prefix, StringComparison.Ordinal))
            {
                return text[prefix.Length..];
            }
        }

        return text;
    }

    /// <summary>The name of what an object was copied from.</summary>
    public static string ToKey(this string text) =>
        text.EndsWith("(Clone)", StringComparison.Ordinal) ? text[..^"(Clone)".Length] : text;

    public static string GetListString(this List<int>? list) => list is { Count: > 0 } ? MergeStringWithSeparate(list, ",")! : "[empty]";

    public static string GetDictString(this Dictionary<int, int>? dict)
    {
        if (dict is not { Count: > 0 })
        {
            return "[empty]";
        }

        var text = "";
        foreach (var (key, value) in dict)
        {
            // The last pair ends in a space too: "1 2 3 4 ".
            text += string.Create(CultureInfo.InvariantCulture, $"{key} {value} ");
        }

        return text;
    }

    /// <summary>An amount in at most five digits: 99999, 100K, 10M.</summary>
    public static string ToCurrencyFormat(this int amount) => amount switch
    {
        < 100_000 => amount.ToString(CultureInfo.InvariantCulture),
        < 10_000_000 => string.Create(CultureInfo.InvariantCulture, $"{amount / 1000}K"),
        _ => string.Create(CultureInfo.InvariantCulture, $"{amount / 1_000_000}M"),
    };

    private static IEnumerable<string?> Texts<T>(IEnumerable<T> items)
    {
        foreach (var item in items)
        {
            // A null item becomes empty text but keeps its separator: 1, null and 3 give "1,,3".
            yield return Convert.ToString(item, CultureInfo.InvariantCulture);
        }
    }
}
