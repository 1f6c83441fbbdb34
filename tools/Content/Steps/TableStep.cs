/*
 * Builds the rows of each table in the catalog from YAML, adds the items and names that chips
 * supply, and writes the result under TableData/. The text table is made last, because part of its
 * rows are the texts that rows of the other tables name by key. One ChipTables serves the whole
 * run: it sees the nodes of the rows first and is asked for items and names later. A shared map
 * from row to file and line lets the closing check of references report a problem where the row
 * was written.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Brindlex.Table;
using Gravenmoor.Content.Yaml;
using YamlDotNet.RepresentationModel;

namespace Gravenmoor.Content.Steps;

/// <summary>
/// Config tables: content/tables/NAME.yaml or NAME/*.yaml, each a list of rows. Their texts stand in content/text/tables; a key
/// such as "Mod/Whetstone.Name" takes the text Whetstone.Name of text/Mod.yaml.
/// </summary>
public sealed class TableStep : ContentStep
{
    /// <summary>Where the texts lie that tables name by key.</summary>
    public const string Texts = "text/tables";

    private ChipTables chips;

    public override string[] Inputs => ["tables", "text", Chip.Records];

    public override void Run(ContentContext context)
    {
        chips = new ChipTables(context);
        var places = new Dictionary<object, (string file, long line)>();
        var tables = new Dictionary<Type, IReadOnlyList<object>>();
        // False sorts before true, so LocalizeTable comes last and the others keep their catalog
        // order. ReadTexts collects the keys it needs from the tables built so far; in an earlier
        // place it would miss those of later tables.
        foreach (var table in TableCatalog.All.OrderBy(static table => table.RowType == typeof(LocalizeTable)))
        {
            var rows = table.RowType == typeof(LocalizeTable)
                ? ReadTexts(context, places, tables.Values.SelectMany(static rows => rows).SelectMany(TableReferences.TextKeys))
                : ReadRows(context, table, places);
            tables.Add(table.RowType, rows);
            context.Write("TableData/" + table.Name, table.Write(rows));
        }

        // A file that belongs to no table is read by none of the calls above, so a misspelt name
        // would pass unnoticed without this check.
        foreach (var file in context.Files("tables", "*.yaml"))
        {
            if (TableCatalog.All.All(table => !IsOf(context, table, file)))
            {
                context.Error(file, 1, "there is no such table");
            }
        }

        // Needs the finished rows of all tables, as a row may refer to a table that is built after
        // its own. The lookup in places relies on both readers having recorded each row they
        // return.
        foreach (var (row, problem) in TableReferences.FindDangling(tables))
        {
            var (file, line) = places[row];
            context.Error(file, line, problem);
        }
    }

    private static bool IsOf(ContentContext context, TableInfo table, string file)
    {
        var name = Path.GetRelativePath(Path.Combine(context.Source, "tables"), file);
        // The separator keeps apart tables whose names begin alike: for a table Mod, "Mod.yaml"
        // and "Mod/a.yaml" match, but "ModSet/a.yaml" does not.
        return name == table.Name + ".yaml" || name.StartsWith(table.Name + Path.DirectorySeparatorChar, StringComparison.Ordinal);
    }

    private List<object> ReadRows(ContentContext context, TableInfo table, Dictionary<object, (string, long)> places)
    {
        var rows = new List<object>();
        // One set for all files of the table, so a key repeated in another file of its folder is
        // found too.
        var keys = new HashSet<long>();
        foreach (var file in context.Files("tables", "*.yaml").Where(file => IsOf(context, table, file)))
        {
            var reader = new RecordReader(context, file);
            if (YamlFile.Load(context, file) is not { } root)
            {
                continue;
            }

            if (root is not YamlSequenceNode list)
            {
                context.Error(file, root.Start.Line, "a table is a list of rows, each \"- { ... }\"");
                continue;
            }

            foreach (var node in list.Children)
            {
                chips.Fill(node, reader, file);
                if (reader.Read(node, table.RowType) is not { } row)
                {
                    continue;
                }

                // A row with a repeated key is reported but still kept, so its place is known to
                // the later check of references.
                if (!keys.Add(table.KeyOf(row)))
                {
                    context.Error(file, node.Start.Line, $"{table.Name} has another row with this key");
                }

                places.Add(row, (file, node.Start.Line));
                rows.Add(row);
            }
        }

        // Items made from chips join after the written ones and share their set of keys, so a
        // clash of the two is reported at the chip.
        if (table.RowType == typeof(Item))
        {
            foreach (var (item, chip) in chips.Items())
            {
                if (!keys.Add(table.KeyOf(item)))
                {
                    context.Error(chip.File, chip.Line, $"another item has the id {item.ID}");
                }

                places.Add(item, (chip.File, chip.Line));
                rows.Add(item);
            }
        }

        return rows;
    }

    private List<object> ReadTexts(ContentContext context, Dictionary<object, (string, long)> places, IEnumerable<string> wanted)
    {
        var rows = new List<object>();
        var ids = new HashSet<long>();
        foreach (var file in context.Files(Texts, "*.yaml"))
        {
            foreach (var (key, texts, line) in TextFile.Read(context, file))
            {
                // The entry under this key is a pattern and not a row: chips turn it into one
                // named text each, placed at the chip's own file and line.
                if (key != ChipTables.NameText)
                {
                    Add(key, texts, file, line);
                    continue;
                }

                foreach (var (name, named, chip) in chips.Names(texts))
                {
                    Add(name, named, chip.File, chip.Line);
                }
            }
        }

        // "Mod/Whetstone.Name" falls into the group Mod, so text/Mod.yaml is searched for
        // Whetstone.Name and the row gets the full key again. The set makes a text that several
        // rows name come in once. Keys without a slash are left out, and one whose text is not
        // found adds no row here.
        foreach (var category in wanted.Where(static key => key.Contains('/')).ToHashSet().GroupBy(static key => key[..key.IndexOf('/')]))
        {
            foreach (var file in context.Files("text", category.Key + ".yaml"))
            {
                foreach (var (key, texts, line) in TextFile.Read(context, file).Where(text => category.Contains($"{category.Key}/{text.Key}")))
                {
                    Add($"{category.Key}/{key}", texts, file, line);
                }
            }
        }

        return rows;

        void Add(string key, string[] texts, string file, long line)
        {
            // The id is computed from the key, so a repeated key shows as a repeated id. The texts
            // must come as English, simplified Chinese, traditional Chinese, Japanese.
            var row = new LocalizeTable { ID = CommonUtility.Crc32.Compute(key), Key = key, english = texts[0], schinese = texts[1], tchinese = texts[2], japanese = texts[3] };
            if (!ids.Add(row.ID))
            {
                context.Error(file, line, $"{key} stands twice");
            }

            places.Add(row, (file, line));
            rows.Add(row);
        }
    }
}
