/*
 * Reads translated texts from a YAML mapping and checks them on the way. Read yields each accepted
 * key with its texts in the order of Languages. It runs only as the caller enumerates it, so
 * errors are reported then, and again with each new enumeration.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using YamlDotNet.RepresentationModel;

namespace Gravenmoor.Content.Yaml;

/// <summary>Visible texts in all languages, a line each: "KEY: [English, simplified Chinese, traditional Chinese, Japanese]".</summary>
public static class TextFile
{
    public static readonly string[] Languages = ["english", "schinese", "tchinese", "japanese"];

    private static readonly Regex figures = new(@"\{[^}]*\}", RegexOptions.Compiled);

    public static IEnumerable<(string Key, string[] Texts, long Line)> Read(ContentContext context, string file)
    {
        if (YamlFile.Load(context, file) is not YamlMappingNode root)
        {
            yield break;
        }

        foreach (var (key, value) in root.Children)
        {
            // Keys that start with a dot only hold anchors for others.
            if (key.ToString().StartsWith('.'))
            {
                continue;
            }

            var texts = value is YamlSequenceNode list ? list.Children.Select(static item => (item as YamlScalarNode)?.Value ?? "").ToArray() : [];
            // An item that is no scalar has become "" and is refused like an empty one.
            if (texts.Length != Languages.Length || texts.Contains(""))
            {
                context.Error(file, key.Start.Line, $"{key}: a text for each of {string.Join(", ", Languages)}{(texts.Length > Languages.Length ? "; these are more: one with a comma in it needs quotes" : "")}");
                continue;
            }

            // Order and repetition do not matter: "{a} {b} {a}" and "{b} {a}" both come down to
            // "{a} {b}". Unlike a missing text, a difference here is reported but the texts are
            // still yielded.
            if (texts.Select(static text => string.Join(' ', figures.Matches(text).Select(static figure => figure.Value).Distinct().Order(StringComparer.Ordinal))).Distinct().Count() > 1)
            {
                context.Error(file, key.Start.Line, $"{key}: its languages tell different {{figures}}");
            }

            yield return (key.ToString(), texts, key.Start.Line);
        }
    }
}
