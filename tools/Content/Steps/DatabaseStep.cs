/*
 * Turns authored YAML into the serialized resources of the game and finds out whether the names in
 * it lead anywhere. Run goes through actions, databases, templates and single files; each passes
 * its nodes to Read, which makes the object and adds the names it holds to references. The writers
 * enter what exists in ids and known, and the checks at the end of Run compare the two sides.
 * soundsByKind notes actions and database records first and only then fills templates and the
 * sound collection. What is gathered stays in fields that are not emptied, so an instance serves a
 * single run.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Reflection;
using Common;
using GameLogic;
using Gravenmoor.Content.Art;
using Gravenmoor.Content.Yaml;
using Gravenmoor.Engine;
using Lockstead;
using YamlDotNet.RepresentationModel;

namespace Gravenmoor.Content.Steps;

/// <summary>
/// Content records: content/databases/NAME.yaml or NAME/*.yaml, each a map from id to record; the actions of skeletons;
/// unit templates; the global config. Runs after all whose resources the records name.
/// </summary>
public sealed partial class DatabaseStep : ContentStep
{
    /// <summary>
    /// Looked up only when all is written, so a record may name one from a database that comes
    /// later.
    /// </summary>
    private readonly List<Reference> references = [];
    /// <summary>
    /// What can be named, as text, by the type that references give as their target. These two sets
    /// exist from the start because they grow record by record; the others are set whole or made by
    /// their writer.
    /// </summary>
    private readonly Dictionary<Type, HashSet<string>> known = new() { [typeof(StateMachineData)] = [], [typeof(PrefabData)] = [] };
    private readonly SoundsByKind soundsByKind = new();

    /// <summary>Actions that do not heed the "strike" of their animation.</summary>
    private readonly HashSet<string> plainStrikes = [];

    /// <summary>Names of the records that each category of texts tells of.</summary>
    private readonly Dictionary<string, HashSet<string>> told = [];

    /// <summary>Keys of texts by category.</summary>
    private Dictionary<string, HashSet<string>> texts;

    /// <summary>The ids in each database, by its name.</summary>
    private readonly Dictionary<string, HashSet<int>> ids = new() { [ActionDatabase.resPath] = [] };

    public override string[] Inputs => ["databases", "templates", "game_config.yaml", "save_file.yaml", "audio.yaml", "placed_sounds.yaml", "surround_data.yaml", "skeletons", "sounds", "tables", "text", "art"];

    public override void Run(ContentContext context)
    {
        WriteActions(context);
        // A database must derive directly from the generic class, whose argument is taken as the
        // record's type, and needs a constructor without parameters.
        foreach (var database in typeof(Database).Assembly.GetTypes().Where(type => typeof(Database).IsAssignableFrom(type) && !type.IsAbstract))
        {
            var record = database.BaseType.GetGenericArguments()[0];
            // The record's type is known only at run time, hence the call by reflection. What
            // WriteDatabase throws arrives wrapped in a TargetInvocationException.
            GetType().GetMethod(nameof(WriteDatabase), BindingFlags.NonPublic | BindingFlags.Instance)
                .MakeGenericMethod(record).Invoke(this, [context, Activator.CreateInstance(database)]);
        }

        foreach (var file in context.Files("databases", "*.yaml"))
        {
            // Both weapon.yaml and weapon/bow.yaml give "weapon".
            var name = Path.GetRelativePath(Path.Combine(context.Source, "databases"), file).Split('.', Path.DirectorySeparatorChar)[0];
            // The loop above has entered each database it wrote. The actions' folder has had an
            // empty entry since ids was made, which keeps it from being reported here.
            if (!ids.ContainsKey(name))
            {
                context.Error(file, 1, "there is no such database");
            }
        }

        // Read before the templates, which need its kinds, but written only after them.
        var audio = ReadSounds(context);
        WriteTemplates(context, audio.kinds);
        WriteSingle<GameConfig>(context, "game_config.yaml", GameConfig.RES_PATH);
        WriteSingle<SaveFileConfig>(context, "save_file.yaml", SaveFileConfig.resPath);
        WriteSounds(context, audio);
        WriteSingle<AudioDataAsset>(context, "placed_sounds.yaml", AudioDataAsset.resPath);
        WriteSingle<SurroundDataConfig>(context, "surround_data.yaml", SurroundDataConfig.resPath);
        if (context.Has(AtlasIndex.Path) && context.Has(TextTable.Path))
        {
            // Only the whole game has all that its rules name; a tree without art is a piece of it.
            AddIdsInCode();
            CheckStrengths(context);
            CheckSounds(context, audio);
        }

        CheckTold(context);
        // All references are in by now. The keys of tables and the names of animations have to be
        // in known before CheckReferences, or each reference to them would be an error.
        AddTableKeys(context);
        known[typeof(SkeletalAnimation)] = [.. SkeletonStep.Animations(context)];
        CheckReferences(context);
        CheckTables(context);
    }

    /// <summary>A file that is one record.</summary>
    private void WriteSingle<T>(ContentContext context, string name, string resource) where T : class, new()
    {
        var file = Path.Combine(context.Source, name);
        var record = File.Exists(file) ? Read(context, file, YamlFile.Load(context, file), typeof(T)) : null;
        // A missing or empty file still gives a resource, with the defaults of the type.
        context.Write(resource, ContentSerializer.Write((T)record ?? new T()));
    }

    private AudioText ReadSounds(ContentContext context)
    {
        var file = Path.Combine(context.Source, "audio.yaml");
        // Never null: without a file the callers get an empty AudioText and need not ask.
        return (File.Exists(file) ? (AudioText)Read(context, file, YamlFile.Load(context, file), typeof(AudioText)) : null) ?? new AudioText();
    }

    private void WriteSounds(ContentContext context, AudioText text)
    {
        // Stands before the collection is made, so that what it puts into the text is written
        // along.
        soundsByKind.Fill(text);
        context.Write(AllAudioCollection.resPath, ContentSerializer.Write(new AllAudioCollection
        {
            action = text.action, projectile = text.projectile, effect = text.effect, laser = text.laser, dynamicUnit = text.dynamicUnit, monster = text.monster,
        }));
    }

    private void WriteDatabase<T>(ContentContext context, Database<T> database) where T : class, IDatabaseItem
    {
        // Sorted, so that the collection's order depends on the ids and not on the files they come
        // from.
        var records = new SortedDictionary<int, T>();
        foreach (var (file, key, node) in Entries(context, "databases/" + database.FileName))
        {
            // Only digits pass: "-5", "+5" and " 5" are no ids, and neither is 0. "007" is read as
            // 7 and clashes with "7".
            if (!int.TryParse(key.Value, NumberStyles.None, CultureInfo.InvariantCulture, out var id) || id == 0)
            {
                context.Error(file, key.Start.Line, $"\"{key.Value}\" is no id");
            }
            else if (Read(context, file, node, typeof(T)) is T record && !records.TryAdd(id, record))
            {
                // The first record keeps the id; the second is dropped, though the names it holds
                // are already among the references.
                context.Error(file, key.Start.Line, $"{id} is there already");
            }
            else
            {
                // If Read gave nothing for a new id, this looks up null, which Check ignores.
                Check(context, file, key.Start.Line, records.GetValueOrDefault(id));
            }
        }

        // True only in the run for upgrades. It comes before the ids are taken, so that those of
        // the mods count as upgrades too.
        if (records is SortedDictionary<int, CommonUpgradeData> upgrades)
        {
            AddAmplifiers(context, upgrades);
        }

        // The same ids twice: as numbers for tables and sounds, as text for references.
        ids[database.FileName] = [.. records.Keys];
        known[database.GetType()] = [.. records.Keys.Select(id => id.ToString(CultureInfo.InvariantCulture))];
        var collection = new DataCollection<T>();
        foreach (var (id, record) in records)
        {
            // The collection holds what LightRecord returns. The record itself gets a resource of
            // its own, unless the database loads its samples at the start.
            collection.objects.Add(id, database.LightRecord(record));
            soundsByKind.Note(id, record);
            if (!database.LoadSampleAtInit)
            {
                context.Write($"{Database.ResourceRoot}{database.FileName}/{id}", ContentSerializer.Write(record));
            }
        }

        context.Write(Database.ResourceRoot + database.FileName, ContentSerializer.Write(collection));
    }

    /// <summary>Each mod is an upgrade of the same id too, which nobody can buy.</summary>
    private void AddAmplifiers(ContentContext context, SortedDictionary<int, CommonUpgradeData> upgrades)
    {
        foreach (var (file, key, node) in Entries(context, "databases/" + new ModDatabase().FileName))
        {
            // Keys that are no number and mods that cannot be read are passed over here without an
            // error. Where an upgrade already has the id, it stays and the mod is reported.
            if (int.TryParse(key.Value, NumberStyles.None, CultureInfo.InvariantCulture, out var id) && Read(context, file, node, typeof(ModData)) is ModData mod
                && !upgrades.TryAdd(id, new CommonUpgradeData { identifyName = mod.identifyName, icon = mod.icon, locked = true, isAmplifier = true }))
            {
                context.Error(file, key.Start.Line, $"an upgrade has the id {id}");
            }
        }
    }

    /// <summary>content/databases/all_actions/SKELETON.yaml: its id, and its actions by name.</summary>
    private void WriteActions(ContentContext context)
    {
        var skeletons = new List<SkeletonActionData>();
        // The same set under two names: what goes into names below is known at once.
        var names = known[typeof(ActionDatabase)] = [];
        foreach (var file in context.Files("databases/" + ActionDatabase.resPath, "*.yaml"))
        {
            if (YamlFile.Load(context, file) is not YamlMappingNode root)
            {
                continue;
            }

            var source = (SkeletonActions)Read(context, file, root, typeof(SkeletonActions));
            // The items share their action objects with source, so what FollowAnimations fills in
            // afterwards is written with them.
            var items = source.actions.Keys.Select(name => new SkeletonActionDataItem { name = name, data = source.actions[name] }).ToArray();
            var skeleton = Path.GetFileNameWithoutExtension(file);
            // Find gives a default value if no skeleton has the id yet; its name is null, which
            // means that the id is free.
            var taken = skeletons.Find(other => other.id == source.id).name;
            if (source.id < 1 || taken != null)
            {
                context.Error(file, 1, $"{skeleton} needs an id of its own, from 1{(taken == null ? "" : $"; {taken} has {source.id}")}");
            }

            FollowAnimations(context, file, skeleton, source);
            soundsByKind.Note(source);
            // References name an action by this form, "3/attack" for the attack of skeleton 3;
            // plainStrikes uses the same.
            names.UnionWith(items.Select(item => $"{source.id}/{item.name}"));
            // The full actions go into a resource for each skeleton, while the collection written
            // at the end holds only their names.
            context.Write($"{Database.ResourceRoot}{ActionDatabase.resPath}/{source.id}", ContentSerializer.Write(new ActionDataSample { skeletonName = skeleton, actions = items }));
            skeletons.Add(new SkeletonActionData { id = source.id, name = skeleton, actions = [.. items.Select(item => new SkeletonActionDataItem { name = item.name })] });
        }

        context.Write(Database.ResourceRoot + ActionDatabase.resPath, ContentSerializer.Write(new ActionDataCollection { skeletonDatas = [.. skeletons] }));
    }

    /// <summary>What an action leaves out is that of its animations: the one of its name, how long they take, when they strike.</summary>
    private void FollowAnimations(ContentContext context, string file, string skeleton, SkeletonActions source)
    {
        var resource = "Skeletons/" + skeleton;
        // Without the skeleton there is nothing to follow, and the actions are written as they
        // were authored.
        if (!context.Has(resource))
        {
            context.Error(file, 1, $"there is no skeleton {skeleton}");
            return;
        }

        var data = SkeletonFile.Read(context.Read(resource));
        if (data.Id != source.id)
        {
            context.Error(file, 1, $"the skeleton {skeleton} has the id {data.Id}");
        }

        foreach (var (name, action) in source.actions)
        {
            // An action without a list plays the animation of its own name.
            action.actionNames = action.actionNames is { Length: > 0 } ? action.actionNames : [name];
            foreach (var missing in action.actionNames.Except(data.aniCollectionNames))
            {
                context.ErrorAt(file, $@"^\s+{name}:", $"{name}: {skeleton} has no animation {missing}");
            }

            var time = 0m;
            var strikes = new List<decimal>();
            // Only the "up" direction is measured and stands for the others. OfType also drops
            // nulls, so an animation that is not found adds no time.
            foreach (var animation in action.actionNames.Select(played => data.FindAnimation(data.GetAnimation8DirByName(played).up.aniName)).OfType<SkeletalAnimation>())
            {
                // Strikes count from the action's start: after an animation of 0.4 seconds, a
                // strike at 0.1 in the next is at 0.5. AddRange reads time at once, before the
                // next line moves it on.
                strikes.AddRange(animation.Events.Where(static key => key.Name == AnimationSource.Strike).Select(key => time + (decimal)key.Time));
                time += (decimal)animation.Duration;
            }

            // Zero means left out; an authored duration stays.
            action.duration = action.duration == FP.Zero ? RecordReader.Stored(time) : action.duration;
            // Only a WeaponActionData has a delay to carry the strike. Others are remembered, and
            // CheckReferences reports them if a weapon names them.
            if (strikes.Count > 0 && action is not WeaponActionData)
            {
                plainStrikes.Add($"{source.id}/{name}");
            }
            else if (action is WeaponActionData weapon && weapon.fireDelay == FP.Zero && strikes.Count > 0)
            {
                // Only the first strike counts, and an authored delay other than zero is kept.
                weapon.fireDelay = RecordReader.Stored(strikes[0]);
            }
        }
    }

    /// <summary>content/templates/FOLDER/FILE.yaml: templates by name; each has the path "FOLDER/FILE/NAME".</summary>
    private void WriteTemplates(ContentContext context, AudioKinds kinds)
    {
        var all = new AllPrefabData();
        var paths = known[typeof(PrefabDataManager)] = [];
        foreach (var (file, key, node) in Entries(context, "templates"))
        {
            if (Read(context, file, node, typeof(PrefabData)) is not PrefabData template)
            {
                continue;
            }

            // templates/units/wolf.yaml gives "units/wolf", with forward slashes on all systems,
            // so that the paths are the same everywhere.
            var folder = Path.GetRelativePath(Path.Combine(context.Source, "templates"), file)[..^".yaml".Length].Replace('\\', '/');
            soundsByKind.Fill(template, kinds);
            // Split at the first slash only: "Unit/Wolf/Name" asks category "Unit" for the key
            // "Wolf/Name". A name without a slash is not checked.
            if (template.identifyName?.Split('/', 2) is [var category, var name])
            {
                CheckTexts(context, file, key.Start.Line, category, name);
            }

            template.prefabName = key.Value;
            template.originalObjPath = $"{PrefabDataManager.AuthoringRoot}{folder}/{key.Value}";
            var hash = $"{folder}/{key.Value}";
            // Paths may differ while the names are equal, but references to PrefabData go by the
            // bare name, which therefore has to be unique across folders.
            if (all.prefabs.Values.Exists(other => other.prefabName == key.Value))
            {
                context.Error(file, key.Start.Line, $"there is another template {key.Value}");
            }

            all.prefabs[hash] = template;
            // Templates can be named in two ways: by full path through PrefabDataManager and by
            // bare name through PrefabData.
            paths.Add(hash);
            known[typeof(PrefabData)].Add(key.Value);
        }

        context.Write(PrefabDataManager.ResourcePath, ContentSerializer.Write(all));
    }

    /// <summary>
    /// Each call has a reader of its own, so its references are added once. They are added even if
    /// no record comes of the node; a null node gives a null record.
    /// </summary>
    private object Read(ContentContext context, string file, YamlNode node, Type type)
    {
        var reader = new RecordReader(context, file);
        var record = node == null ? null : reader.Read(node, type);
        references.AddRange(reader.References);
        return record;
    }

    /// <summary>All entries of PLACE.yaml and of the files below PLACE/.</summary>
    internal static IEnumerable<(string file, YamlScalarNode key, YamlNode value)> Entries(ContentContext context, string place)
    {
        var single = Path.Combine(context.Source, place + ".yaml");
        // The single file comes first and the folder after it; both may exist together. Files are
        // loaded one at a time as the caller asks for more.
        foreach (var file in (File.Exists(single) ? [single] : Array.Empty<string>()).Concat(context.Files(place, "*.yaml")))
        {
            // An empty file, or one that is no map, has no entries.
            if (YamlFile.Load(context, file) is not YamlMappingNode root)
            {
                continue;
            }

            foreach (var (key, value) in root.Children)
            {
                // Keys that start with a dot only hold anchors for others.
                if (key is YamlScalarNode name && !name.Value.StartsWith('.'))
                {
                    yield return (file, name, value);
                }
            }
        }
    }
}

/// <summary>How the actions of a skeleton are authored.</summary>
public sealed class SkeletonActions
{
    /// <summary>
    /// From 1 and different for each skeleton; it has to equal the id in the compiled skeleton.
    /// </summary>
    public int id;
    /// <summary>
    /// The key names the action and, where that lists no animations, its animation too.
    /// </summary>
    public OptimizedSortedDictionary<string, ActionData> actions = new();
}
