/*
 * Parses a line of conditions joined by && into a list of tests, then asks them of values that the
 * caller looks up by key. The constructor does all the parsing and throws on text it can't read,
 * so Fit only runs the finished tests. Empty text leaves no tests and fits everything.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;

namespace Gravenmoor.Servers;

/// <summary>What a caller asks of named values: <c>zone == '1' &amp;&amp; owner != '7' &amp;&amp; chapter in ['1', '2'] &amp;&amp; level >= 3</c>. A value that is not there is empty.</summary>
internal sealed partial class Conditions
{
    private readonly List<(string Key, Func<string, bool> Fits)> conditions = [];

    public Conditions(string text)
    {
        text = (text ?? "").Trim();
        for (var at = 0; at < text.Length;)
        {
            // The pattern is anchored by \G at this position, so stray text between two conditions
            // fails instead of being skipped.
            var found = One().Match(text, at);
            if (!found.Success)
            {
                throw new ServiceException(400, "malformed condition");
            }

            at += found.Length;
            conditions.Add((found.Groups["key"].Value, Read(found)));
        }
    }

    public bool Fit(Func<string, string> value) => conditions.TrueForAll(condition => condition.Fits(value(condition.Key) ?? ""));

    private static Func<string, bool> Read(Match found)
    {
        // A group that repeats keeps all its captures, which yields the whole list after "in". The
        // other operators have exactly one value, so values[0] below exists.
        string[] values = [.. found.Groups["value"].Captures.Select(static value => value.Value)];
        var how = found.Groups["how"].Value;
        return how switch
        {
            "==" or "in" => values.Contains,
            "!=" => value => !values.Contains(value),
            _ => value => Compare(how, Number(value), Number(values[0])),
        };
    }

    private static bool Compare(string how, decimal one, decimal other) => how switch
    {
        "<" => one < other,
        "<=" => one <= other,
        ">" => one > other,
        _ => one >= other,
    };

    /// <summary>
    /// What is no number counts as 0, so a missing level fits level &lt; 3 but not level &gt;= 3.
    /// </summary>
    private static decimal Number(string text) => decimal.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>
    /// Unquoted numbers must be whole; a fraction needs quotes, as in level &gt;= '2.5'.
    /// </summary>
    [GeneratedRegex("""\G\s*(?<key>[\w.]+)\s*(?:(?<how>[=!<>]=|<|>)\s*(?:'(?<value>[^']*)'|(?<value>-?\d+))|(?<how>in)\s*\[\s*(?:'(?<value>[^']*)'\s*(?:,\s*)?)*\])\s*(?:&&|$)""")]
    private static partial Regex One();
}
