using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Brindlex.Table;
using Gravenmoor.Content.Yaml;
using YamlDotNet.RepresentationModel;

namespace Gravenmoor.Content.Steps;

/// <summary>What config tables hold of the chips without saying it again: the item that raises each, and lists of all of a rarity.</summary>
internal sealed class ChipTables(ContentContext context)
{
    /// <summary>Text of each item's name; {0} is the chip.</summary>
    public const string NameText = "Item_Chip_Name";

    private const string descriptionText = "Item_Chip_Desc";

    /// <summary>"!Chips { D: 3, C: 1, 2011: 0 }" holds each chip of these rarities so often; an id speaks for itself.</summary>
    private const string list = "!Chips";

    private const int itemIds = 230000;

    /// <summary>In lists they stand between relics and whatever came later.</summary>
    private const int firstInOrder = 101;

    private readonly List<Chip> chips = Chip.ReadAll(context);

    public IEnumerable<(Item Row, Chip Chip)> Items() => chips.Select(static (chip, place) => (new Item
    {
        ID = itemIds + chip.Id, NameKey = NameKey(chip), DescKey = descriptionText, Type = ItemType.ChipUpgrade,
        DisplayRarity = chip.Rarity, DisplayOrder = firstInOrder + place, TargetID = chip.Id,
    }, chip));

    /// <summary>The items' names in all languages.</summary>
    public IEnumerable<(string Key, string[] Texts, Chip Chip)> Names(string[] pattern)
    {
        var file = Path.Combine(context.Source, "text", Chip.Texts + ".yaml");
        var names = File.Exists(file) ? TextFile.Read(context, file).ToDictionary(static text => text.Key, static text => text.Texts) : [];
        foreach (var chip in chips)
        {
            var key = chip.Name + ".Name";
            if (!names.TryGetValue(key, out var name))
            {
                context.Error(chip.File, chip.Line, $"there is no text {key} in text/{Chip.Texts}.yaml");
            }

            yield return (NameKey(chip), name == null ? pattern : [.. pattern.Zip(name, static (whole, name) => whole.Replace("{0}", name))], chip);
        }
    }

    /// <summary>Writes out the lists of a row, those of items with the chips' items.</summary>
    public void Fill(YamlNode row, RecordReader reader, string file)
    {
        foreach (var (column, value) in (row as YamlMappingNode)?.Children.ToArray() ?? [])
        {
            if (value is not YamlMappingNode { Tag.IsEmpty: false } node || node.Tag != list || reader.Read(node, typeof(Dictionary<string, int>)) is not Dictionary<string, int> often)
            {
                continue;
            }

            foreach (var unknown in often.Keys.Except(chips.SelectMany(static chip => new[] { Id(chip.Id), chip.Rarity.ToString() })))
            {
                context.Error(file, node.Start.Line, $"there are no chips {unknown}");
            }

            var ids = chips.SelectMany(chip => Enumerable.Repeat(
                Id(column.ToString() == nameof(Award.ItemID) ? itemIds + chip.Id : chip.Id),
                often.GetValueOrDefault(Id(chip.Id), often.GetValueOrDefault(chip.Rarity.ToString()))));
            ((YamlMappingNode)row).Children[column] = new YamlSequenceNode(ids.Select(static id => new YamlScalarNode(id)));
        }
    }

    private static string Id(int id) => id.ToString(CultureInfo.InvariantCulture);

    private static string NameKey(Chip chip) => $"Item_{chip.Name}_Name";
}
