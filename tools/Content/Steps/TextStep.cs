using System.Collections.Generic;
using System.IO;
using System.Linq;
using Gravenmoor.Engine;
using YamlDotNet.Core;
using YamlDotNet.RepresentationModel;

namespace Gravenmoor.Content.Steps;

/// <summary>
/// Visible texts. text/terms/ANY.yaml holds labels and messages of the screens, text/NAME.yaml the category NAME. A line is
/// "KEY: [English, simplified Chinese, traditional Chinese, Japanese]"; languages left out take the English text.
/// </summary>
public sealed class TextStep : ContentStep
{
    private static readonly string[] languages = ["english", "schinese", "tchinese", "japanese"];

    public override string[] Inputs => ["text"];

    public override void Run(ContentContext context)
    {
        var table = new TextTable();
        table.Languages.AddRange(languages);
        table.Categories.Add(TextTable.Terms, []);
        var known = new HashSet<(string, string)>();
        foreach (var file in context.Files("text", "*.yaml"))
        {
            var isTerms = Path.GetFileName(Path.GetDirectoryName(file)) == "terms";
            var category = isTerms ? TextTable.Terms : Path.GetFileNameWithoutExtension(file);
            table.Categories.TryAdd(category, []);
            try
            {
                Read(context, file, category, table.Categories[category], known);
            }
            catch (YamlException e)
            {
                context.Error(file, e.Start.Line, e.Message);
            }
        }

        context.Write(TextTable.Path, table.Write());
    }

    private static void Read(ContentContext context, string file, string category, List<(string, string[])> entries, HashSet<(string, string)> known)
    {
        var yaml = new YamlStream();
        using var reader = new StreamReader(file);
        yaml.Load(reader);
        if (yaml.Documents.Count == 0 || yaml.Documents[0].RootNode is not YamlMappingNode root)
        {
            return;
        }

        foreach (var (keyNode, value) in root.Children)
        {
            var key = keyNode.ToString();
            var texts = value is YamlSequenceNode list ? list.Children.Select(static item => ((YamlScalarNode)item).Value ?? "").ToArray() : [((YamlScalarNode)value).Value ?? ""];
            if (texts.Length is 0 or > 4)
            {
                context.Error(file, keyNode.Start.Line, $"{key}: one text for each of {string.Join(", ", languages)}");
            }
            else if (!known.Add((category, key)))
            {
                context.Error(file, keyNode.Start.Line, $"{key} stands twice in {category}");
            }
            else
            {
                entries.Add((key, languages.Select((_, i) => i < texts.Length ? texts[i] : texts[0]).ToArray()));
            }
        }
    }
}
