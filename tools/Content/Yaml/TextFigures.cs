/*
 * Replaces placeholders in texts with numbers from the YAML record that the text's key names. Fill
 * finds the category's database, RecordsOf loads its records once and keeps them by identifyName,
 * and Find searches the raw nodes for the field. Because the nodes are read directly, a figure is
 * what the YAML says, not a default of the class.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;
using YamlDotNet.RepresentationModel;

namespace Gravenmoor.Content.Yaml;

/// <summary>
/// Figures that a text takes from the record that it describes: {maxHP} is what the first field of that name says there, without
/// its sign, {extrDamageRatio%} the same in percent, "10%", and {extrDamageRatio.2%} the second one. So one text serves all levels and cannot tell yesterday's figure.
/// </summary>
public sealed partial class TextFigures(ContentContext context)
{
    /// <summary>Of the records that texts of a category describe.</summary>
    private static readonly Dictionary<string, string> databases = new()
    {
        [Chip.Texts] = Chip.Records,
    };

    /// <summary>
    /// By database, then by identifyName. It is filled on first use and not refreshed, so files
    /// changed later are not seen.
    /// </summary>
    private readonly Dictionary<string, Dictionary<string, YamlMappingNode>> records = [];

    public string[] Fill(string category, string key, string[] texts, string file, long line)
    {
        if (!databases.TryGetValue(category, out var database) || !Array.Exists(texts, static text => text.Contains('{')))
        {
            return texts;
        }

        // The key "Spark.Description" belongs to the record "Spark".
        var record = RecordsOf(database).GetValueOrDefault(key.Split('.')[0]);
        return Array.ConvertAll(texts, text => Figure().Replace(text, match =>
        {
            // With the values 0.1 and -0.15 in the record, {extrDamageRatio.2%} takes place 1 and
            // gives "15%". A place of .0 becomes -1, finds nothing and is reported like a missing
            // field; the placeholder then stays in the text.
            var place = match.Groups[2].Success ? int.Parse(match.Groups[2].Value, CultureInfo.InvariantCulture) - 1 : 0;
            if (record != null && Find(record, match.Groups[1].Value).ElementAtOrDefault(place) is { } value && decimal.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number))
            {
                return (Math.Abs(number) * (match.Groups[3].Length > 0 ? 100 : 1)).ToString("0.##", CultureInfo.InvariantCulture) + match.Groups[3].Value;
            }

            context.Error(file, line, $"{key}: its record has no figure {match.Groups[1].Value}");
            return match.Value;
        }));
    }

    private Dictionary<string, YamlMappingNode> RecordsOf(string database)
    {
        if (!records.TryGetValue(database, out var named))
        {
            records[database] = named = [];
            foreach (var record in context.Files(database, "*.yaml").Select(file => YamlFile.Load(context, file)).OfType<YamlMappingNode>().SelectMany(static root => root.Children.Values).OfType<YamlMappingNode>())
            {
                if (record.Children.TryGetValue("identifyName", out var name))
                {
                    // The first record of a name is kept.
                    named.TryAdd(name.ToString(), record);
                }
            }
        }

        return named;
    }

    /// <summary>
    /// A map's own scalars come before those nested deeper, which follow in written order. This
    /// order decides what .2 means.
    /// </summary>
    private static IEnumerable<string> Find(YamlNode node, string field) => node switch
    {
        YamlMappingNode map => map.Children.Where(entry => entry.Key.ToString() == field).Select(static entry => entry.Value).OfType<YamlScalarNode>().Select(static found => found.Value)
            .Concat(map.Children.Values.SelectMany(value => Find(value, field))),
        YamlSequenceNode list => list.Children.SelectMany(item => Find(item, field)),
        _ => [],
    };

    [GeneratedRegex(@"\{(\w+)(?:\.(\d))?(%?)\}")]
    private static partial Regex Figure();
}
