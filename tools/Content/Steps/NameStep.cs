using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Content.Yaml;
using Gravenmoor.Engine;
using YamlDotNet.RepresentationModel;

namespace Gravenmoor.Content.Steps;

/// <summary>
/// Words that look like names are names, whether or not a mark in code says of what: "icons/flame" a picture, "machines/jar" a
/// template or a picture, "11/bite" an action, "Hero/Hob.Name" or "Shop_201" a text, "FernhollowFL01_s01_Yard_Challenge" a room.
/// What nothing is called by is a slip of the pen. Runs last, when all of them are there.
/// </summary>
public sealed partial class NameStep : ContentStep
{
    private static readonly string[] sources =
        ["databases", "templates", "tables", "effects", "scene_trees", "game_config.yaml", "surround_data.yaml", "placed_sounds.yaml", "audio.yaml", "art/atlas.yaml", "art/borders.yaml"];

    /// <summary>Attributes of displays that name something by a single word.</summary>
    private static readonly string[] naming = ["Data", "Effect", "SortingLayer", "AnimationName", "animation"];

    public override string[] Inputs => [.. sources, "art", "displays", "skeletons", "sounds", "text", "rooms", "ui"];

    public override void Run(ContentContext context)
    {
        var names = Names(context).ToHashSet();
        var told = context.Problems.ToArray();
        foreach (var file in sources.SelectMany(source => source.EndsWith(".yaml", StringComparison.Ordinal) ? [Path.Combine(context.Source, source)] : context.Files(source, "*.yaml")).Where(File.Exists))
        {
            foreach (var node in YamlFile.Load(context, file)?.AllNodes.OfType<YamlScalarNode>() ?? [])
            {
                foreach (var word in node.Value?.Split(' ').Where(static word => Name().IsMatch(word)) ?? [])
                {
                    Check(file, node.Start.Line, word);
                }
            }
        }

        foreach (var (file, line, word) in WordsOfDisplays(context))
        {
            Check(file, line, word);
        }

        // A mark in code may have said better what there is none of.
        void Check(string file, long line, string word)
        {
            if (!names.Contains(word) && !Array.Exists(told, problem => problem.EndsWith(" " + word, StringComparison.Ordinal)))
            {
                context.Error(file, line, $"nothing is called {word}");
            }
        }
    }

    private static IEnumerable<(string File, int Line, string Word)> WordsOfDisplays(ContentContext context)
    {
        var displays = context.Files("displays", "*.xml").Select(static file => (File: file, Root: XDocument.Load(file, LoadOptions.SetLineInfo).Root)).ToArray();

        // The way to a part of a display is written with "/" too.
        var parts = displays.SelectMany(static display => display.Root.Descendants("object").Attributes("name")).Select(static name => name.Value).ToHashSet();
        return from display in displays
               from attribute in display.Root.DescendantsAndSelf().Attributes()
               from word in attribute.Value.Replace("event:/", "").Split(' ')
               where naming.Contains(attribute.Name.LocalName) || (Name().IsMatch(word) && !parts.Contains(word.Split('/')[0]))
               select (display.File, ((IXmlLineInfo)attribute).LineNumber, word);
    }

    private static IEnumerable<string> Names(ContentContext context)
    {
        var pictures = NamesBelow("art").ToArray();
        var skeletons = context.Files("skeletons", "*.yaml").Select(Path.GetFileNameWithoutExtension).ToArray();
        var texts = TextTable.Read(context.Read(TextTable.Path)).Categories;
        var tables = TableCatalog.All.First(static table => table.RowType == typeof(LocalizeTable));
        var actions = ContentSerializer.Read<ActionDataCollection>(context.Read(Database.ResourceRoot + ActionDatabase.resPath), "").skeletonDatas;
        return
        [
            // Some take a whole folder of pictures.
            .. pictures, .. pictures.Select(static name => name[..Math.Max(0, name.LastIndexOf('/'))]),
            .. NamesBelow("sounds"),
            .. NamesBelow("displays").Select(static name => "Displays/" + name),

            // Monsters need no display of their own.
            .. skeletons.SelectMany(static name => new[] { $"Displays/monsters/{name}", $"Displays/monsters/{name}_elite" }),
            .. actions.SelectMany(static skeleton => skeleton.actions.Select(action => $"{skeleton.id}/{action.name}")),
            .. ContentSerializer.Read<AllPrefabData>(context.Read(PrefabDataManager.ResourcePath), "").prefabs.Keys,
            .. texts.SelectMany(static category => category.Value.Select(text => category.Key == TextTable.Terms ? text.Key : $"{category.Key}/{text.Key}")),
            .. tables.Read(context.Read("TableData/" + tables.Name)).Select(static row => ((LocalizeTable)row).Key),
            .. NamesBelow("rooms"), .. NamesBelow("effects"), .. NamesBelow("ui"), .. skeletons, .. SkeletonStep.Animations(context), .. SortingLayers.Names,
            .. new[] { typeof(Scene), typeof(TableCatalog) }.SelectMany(static type => type.Assembly.GetTypes()).Where(static type => type.IsEnum).SelectMany(Enum.GetNames),
        ];

        IEnumerable<string> NamesBelow(string folder) =>
            context.Files(folder, "*").Select(file => Path.ChangeExtension(Path.GetRelativePath(Path.Combine(context.Source, folder), file), null).Replace('\\', '/'));
    }

    /// <summary>Parts with a "/" between them, or a capital and a "_".</summary>
    [GeneratedRegex(@"^(\w+(/\w+)+(\.\w+)?|[A-Z]\w*_\w+)$")]
    private static partial Regex Name();
}
