using System.Collections.Generic;
using System.IO;
using System.Linq;
using Gravenmoor.Content.Yaml;
using Gravenmoor.Engine;

namespace Gravenmoor.Content.Steps;

/// <summary>
/// Visible texts. text/terms/ANY.yaml holds labels and messages of the screens, text/NAME.yaml the category NAME. Those of
/// text/tables belong to the config tables. Some take their figures from records: <see cref="TextFigures"/>.
/// </summary>
public sealed class TextStep : ContentStep
{
    public override string[] Inputs => ["text", "databases"];

    public override void Run(ContentContext context)
    {
        var table = new TextTable();
        table.Languages.AddRange(TextFile.Languages);
        table.Categories.Add(TextTable.Terms, []);
        var known = new Dictionary<(string Category, string Key), (string[] Texts, string File, long Line)>();
        var figures = new TextFigures(context);
        foreach (var file in context.Files("text", "*.yaml").Except(context.Files(TableStep.Texts, "*.yaml")))
        {
            var isTerms = Path.GetFileName(Path.GetDirectoryName(file)) == "terms";
            var category = isTerms ? TextTable.Terms : Path.GetFileNameWithoutExtension(file);
            table.Categories.TryAdd(category, []);
            foreach (var (key, texts, line) in TextFile.Read(context, file))
            {
                if (known.TryAdd((category, key), (texts, file, line)))
                {
                    table.Categories[category].Add((key, figures.Fill(category, key, texts, file, line)));
                }
                else
                {
                    context.Error(file, line, $"{key} stands twice in {category}");
                }
            }
        }

        AddHigherLevels();
        context.Write(TextTable.Path, table.Write());

        // A chip's higher level is told like its first unless it has words of its own.
        void AddHigherLevels()
        {
            foreach (var chip in Chip.ReadAll(context))
            {
                foreach (var (level, part) in chip.HigherLevels.SelectMany(static level => new[] { (level, ".Name"), (level, ".Description") }))
                {
                    if (known.TryGetValue((Chip.Texts, chip.Name + part), out var first) && !known.ContainsKey((Chip.Texts, level + part)))
                    {
                        table.Categories[Chip.Texts].Add((level + part, figures.Fill(Chip.Texts, level + part, first.Texts, first.File, first.Line)));
                    }
                }
            }
        }
    }
}
