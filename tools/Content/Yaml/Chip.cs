using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Content.Steps;

namespace Gravenmoor.Content.Yaml;

/// <summary>A chip by its first level. Its item, its weight in pools and the texts of its higher levels follow from it.</summary>
public sealed record Chip(int Id, string Name, Rarity Rarity, string[] HigherLevels, string File, long Line)
{
    public const string Records = "databases/all_upgrade_card";

    /// <summary>The category of their texts.</summary>
    public const string Texts = "UpgradeCards";

    /// <summary>By their ids. What is wrong with a record is told with its place.</summary>
    public static List<Chip> ReadAll(ContentContext context)
    {
        var names = new Dictionary<int, string>();
        var roots = new List<(int Id, UpgradeCardData Record, string File, long Line)>();
        foreach (var (file, key, node) in DatabaseStep.Entries(context, Records))
        {
            if (int.TryParse(key.Value, NumberStyles.None, CultureInfo.InvariantCulture, out var id) && new RecordReader(context, file).Read(node, typeof(UpgradeCardData)) is UpgradeCardData record)
            {
                names[id] = record.identifyName;
                if (record.HasUpgrade)
                {
                    roots.Add((id, record, file, key.Start.Line));
                }
            }
        }

        return [.. roots.OrderBy(static root => root.Id).Select(root =>
            new Chip(root.Id, root.Record.identifyName, root.Record.rarity, [.. root.Record.upgrade.Select(id => names.GetValueOrDefault(id)).OfType<string>()], root.File, root.Line))];
    }
}
