using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Enumeration;
using System.Linq;
using GameLogic;
using Gravenmoor.Content.Tags;
using Gravenmoor.Content.Yaml;
using YamlDotNet.RepresentationModel;

namespace Gravenmoor.Content.Unmet;

/// <summary>
/// What players never meet: rules that no record uses which a floor, offer, drop list, battle group, shop or reward leads to,
/// records that nothing leads to, and fields that no such record sets. content/unmet.yaml gives the reasons for those that are
/// meant to be so, for one name or several; a * in a name there stands for anything.
/// </summary>
public sealed class UnmetList
{
    private readonly HashSet<string> reasons = [];

    public UnmetList(ContentContext context)
    {
        var file = Path.Combine(context.Source, "unmet.yaml");
        if (File.Exists(file) && YamlFile.Load(context, file) is YamlMappingNode map)
        {
            reasons.UnionWith(map.Children.Keys.SelectMany(key => key.ToString().Split(' ')));
        }

        var known = reasons.ToList();
        var library = new Library(context);
        var walk = new Walk(library);
        Rules = [.. ContentTags.RulesOf(library.Databases.Values.Select(static records => records.Values.FirstOrDefault()?.GetType()).Where(static type => type != null).Select(Root).Append(typeof(PrefabData)))
            .Where(rule => !walk.Types.Contains(rule.Rule))
            .GroupBy(rule => rule.Kind, rule => rule.Rule.Name)
            .Select(group => new Group(group.Key.Name, Unexplained(group)))];
        Records = [.. library.Databases.Select(database => new Group(database.Key, Unexplained(database.Value.Where(record => !walk.HasMet(record.Value)).Select(record => $"{database.Key}/{record.Key}")))),
            new Group("rooms", Unexplained(library.Rooms.Where(room => !walk.HasMet(room.Value)).Select(room => room.Key))),
            new Group("templates", Unexplained(library.Templates.Where(template => !walk.HasMet(template.Value)).Select(template => template.Key))),
            new Group("rows", Unexplained(library.Tables.SelectMany(table => table.Value.Rows.Where(row => !walk.HasMet(row)).Select(row => $"{table.Key.Name}/{table.Value.KeyOf(row)}"))))];

        // What the code gives a value needs no record that does. Tables only fill their own rows.
        var game = Path.GetFullPath(Path.Combine(context.Source, "../src/Game/bin/Debug/net10.0"));
        if (!File.Exists(Path.Combine(game, "Gravenmoor.dll")))
        {
            context.Error(game, 1, "build src/Game first: its code tells which fields are in use");
            return;
        }

        var use = new MemberUse(Directory.GetFiles(game, "Gravenmoor*.dll").Where(static file => !file.EndsWith("Tables.dll", StringComparison.Ordinal)));
        Fields = [.. IdleFields.Of(walk.Met, use).Select(fields => new Group(fields.Key, Unexplained(fields))),
            new Group("never set", Unexplained(use.NeverSet("Gravenmoor.Logic")))];
        Switches = new Group("always on", Unexplained(IdleFields.AlwaysOn(walk.Met)));
        foreach (var idle in reasons)
        {
            context.Error(file, 1, $"{idle} is met, or is not there: it needs no reason");
        }

        string[] Unexplained(IEnumerable<string> names)
        {
            var all = names.ToArray();
            reasons.RemoveWhere(reason => Array.Exists(all, name => FileSystemName.MatchesSimpleExpression(reason, name)));
            return [.. all.Where(name => !known.Exists(reason => FileSystemName.MatchesSimpleExpression(reason, name))).Order(StringComparer.Ordinal)];
        }
    }

    /// <summary>By the kind of record that says how the rule works.</summary>
    public Group[] Rules { get; }

    /// <summary>By database, with their ids.</summary>
    public Group[] Records { get; }

    /// <summary>Fields that no record sets, by their class.</summary>
    public Group[] Fields { get; } = [];

    /// <summary>That every record turns on.</summary>
    public Group Switches { get; } = new("always on", []);

    public int Count => Rules.Concat(Records).Sum(group => group.Names.Length);

    public void Print(TextWriter output)
    {
        foreach (var group in Rules.Concat(Records).Concat(Fields).Append(Switches).Where(group => group.Names.Length > 0))
        {
            output.WriteLine($"{group.Kind} {group.Names.Length}: {string.Join(' ', group.Names)}");
        }

        output.WriteLine($"{Rules.Sum(group => group.Names.Length)} rules and {Records.Sum(group => group.Names.Length)} records are never met, {Fields.Sum(group => group.Names.Length)} fields never set");
    }

    private static Type Root(Type record)
    {
        while (record.BaseType is { } parent && parent != typeof(object) && parent != typeof(DungeonUnitData))
        {
            record = parent;
        }

        return record;
    }

    public sealed record Group(string Kind, string[] Names);
}
