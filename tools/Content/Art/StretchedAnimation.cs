/*
 * Makes a copy of an animation's text in which each key time is multiplied by new length over old,
 * leaving the source dictionary as it was.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Gravenmoor.Content.Art;

/// <summary>The text of an animation with all its keys moved to a new length.</summary>
internal static class StretchedAnimation
{
    public static Dictionary<string, object> Of(Dictionary<string, object> source, string time)
    {
        // The source needs a "time" of its own; going from "1" to "2" gives a factor of 2.
        var factor = Number(time) / Number((string)source["time"]);
        var result = new Dictionary<string, object>();
        foreach (var (key, value) in source)
        {
            // The mix stays as it is, events have their times as dictionary keys, and the rest are
            // channels with times inside their text.
            result[key] = key switch
            {
                "time" => time,
                "mix" => value,
                "events" => ((Dictionary<object, object>)value).ToDictionary(item => (object)Moved((string)item.Key, factor), static item => item.Value),
                _ => ((Dictionary<object, object>)value).ToDictionary(static item => item.Key, item => (object)MovedKeys((string)item.Value, factor)),
            };
        }

        return result;
    }

    private static string MovedKeys(string keys, float factor) => string.Join(';', keys.Split(';').Select(key =>
    {
        // Only the first word is a time: at factor 2, "0.25 10 5;0.5 20" becomes "0.5 10 5;1 20".
        // A key of a single word is kept unchanged.
        var words = key.Trim().Split(' ', 2);
        return words.Length < 2 ? key : $"{Moved(words[0], factor)} {words[1]}";
    }));

    private static string Moved(string time, float factor) => (Number(time) * factor).ToString(CultureInfo.InvariantCulture);

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
