/*
 * Finds every record, room, template and table row that can be reached from a set of beginnings.
 * The constructor does the whole walk: it queues the beginnings with Meet, then takes records off
 * the stack and gives them to Follow, which queues what their members lead to. MeetAll resolves
 * ids, MeetText paths, and MeetValue whatever bears no mark. As Meet only queues what is new,
 * circles end and the depth of the content does not deepen the calls. Types, Met and HasMet are
 * complete once the constructor returns.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Reflection;
using Brindlex.Table;
using GameLogic;
using Item = Brindlex.Table.Item;

namespace Gravenmoor.Content.Unmet;

/// <summary>
/// Goes through the compiled content as a player does: from the floors, offers, shops and rewards along every id and path
/// to whatever can be met. Ids count where a mark names their database: [Ref] in records, [RefersTo] and [NamesRecord] in tables.
/// </summary>
public sealed class Walk
{
    /// <summary>Kinds of which the game takes any record by itself, without an id in another one.</summary>
    private static readonly string[] alwaysMet =
        [AchievementUnlockDatabase.resPath, UnlockEventDatabase.resPath, CommonUpgradeDatabase.resPath, BrandDatabase.resPath, WeaponAffixDatabase.resPath];

    /// <summary>
    /// Also the beginning of the names of special main scenes: chapter 2, episode 3 asks for
    /// RandomScene_2_3 and takes this one if there is no such room.
    /// </summary>
    private const string mainScene = "RandomScene";

    private readonly Library library;
    /// <summary>
    /// Compares by reference, so that two records with equal values stay two. HasMet therefore
    /// needs the very objects of the library that was walked.
    /// </summary>
    private readonly HashSet<object> seen = new(ReferenceEqualityComparer.Instance);
    private readonly Stack<object> left = [];

    public Walk(Library library)
    {
        this.library = library;
        foreach (var database in alwaysMet)
        {
            foreach (var record in library.Databases[database].Values)
            {
                Meet(record);
            }
        }

        // Curses come by themselves, and so do the waves that no room asks for.
        foreach (var record in library.Databases[UpgradeCardDatabase.resPath].Values.Where(static chip => ((UpgradeCardData)chip).IsCurseCard)
            .Concat(library.Databases[BattleGroupDatabase.resPath].Values.Where(static group => !((BattleGroupData)group).inSpecificScene)))
        {
            Meet(record);
        }

        Meet(library.Config);
        foreach (var hero in library.Templates.Values.OfType<PrefabDataPlayer>())
        {
            Meet(hero);
        }

        // Tables that some column refers to wait until an id leads to their rows; the rows of all
        // others are beginnings. Columns without the mark put a null in the set, which matches no
        // table.
        var named = TableCatalog.All.SelectMany(table => table.RowType.GetProperties()).Select(column => column.GetCustomAttribute<RefersToAttribute>()?.Row).ToHashSet();
        foreach (var row in library.Tables.Where(table => !named.Contains(table.Key)).SelectMany(table => table.Value.Rows))
        {
            Meet(row);
        }

        while (left.TryPop(out var record))
        {
            Follow(record);
        }
    }

    /// <summary>Classes of all records that can be met.</summary>
    public HashSet<Type> Types { get; } = [];

    /// <summary>
    /// Holds more than the records of databases: table rows, nested records and the changed copies
    /// of templates are in it too.
    /// </summary>
    public IEnumerable<object> Met => seen;

    public bool HasMet(object record) => seen.Contains(record);

    /// <summary>
    /// Takes null, so that callers can hand over a lookup that found nothing.
    /// </summary>
    private void Meet(object record)
    {
        if (record != null && seen.Add(record))
        {
            left.Push(record);
        }
    }

    /// <summary>
    /// The cases by class add what no mark can tell. None of them returns, so the members of every
    /// record are gone through afterwards as well.
    /// </summary>
    private void Follow(object record)
    {
        Types.Add(record.GetType());
        if (record is Item item)
        {
            MeetItem(item);
        }
        else if (record is ChapterCollection floor)
        {
            // A floor with a main scene of its own is laid out by what stands there.
            var own = $"{mainScene}_{floor.Chapter}_{floor.Episode}";
            MeetText(library.Rooms.ContainsKey(own) ? own : mainScene);
        }

        else if (record is PrefabDataRoomFlow { sceneNamePrefix.Length: > 0 } tiles)
        {
            // An empty prefix would fit every room, which is why the pattern above asks for a
            // length.
            foreach (var room in library.Rooms.Where(room => room.Key.StartsWith(tiles.sceneNamePrefix, StringComparison.Ordinal)))
            {
                Meet(room.Value);
            }
        }
        else if (record is SceneSpawnpointData { dataID: > 0 } point)
        {
            // The id alone does not tell its database, the type of the point does. For other types
            // DatabaseOf gives null, and MeetAll then passes over the number.
            MeetAll(DatabaseOf(point.type), point.dataID, point);
        }
        else if (record is SceneData room)
        {
            MeetAll(GroundMaterialDatabase.resPath, library.Grounds.GetValueOrDefault(room.scenename), room);
            // Rooms are kept without the prefix that sub-scenes bear, so its length is cut off. A
            // name shorter than the prefix would throw here.
            Array.ForEach(room.subScenes ?? [], scene => Meet(library.Rooms.GetValueOrDefault(scene[RoomFlowCommon.ScenePrefix.Length..])));
        }
        else if (record is SceneUnitData { data.Length: > 0 } unit && library.Templates.GetValueOrDefault(unit.prefabHash) is PrefabData template)
        {
            // A room may change fields of what it places: an altar names its boss there.
            var placed = template.Clone();
            Array.ForEach(unit.data, change => DataOverride.Apply(placed, change));
            Meet(placed);
        }

        foreach (var (member, value) in Library.Members(record))
        {
            // The first mark that fits decides, and a marked value does not reach MeetValue. [Ref]
            // names a database by its class, which the library turns into a key; [NamesRecord]
            // holds the key itself.
            if (member.GetCustomAttribute<RefAttribute>()?.database is { } target)
            {
                MeetAll(library.DatabaseOf(target), value, record);
            }
            else if (member.IsDefined(typeof(ActionRefAttribute)))
            {
                // A string is no IEnumerable<string>, so a single name becomes a list of one. Null
                // is replaced because a dictionary throws on a null key.
                foreach (var action in value as IEnumerable<string> ?? [value as string ?? ""])
                {
                    Meet(library.Actions.GetValueOrDefault(action));
                }
            }
            else if (member.GetCustomAttribute<NamesRecordAttribute>()?.Database is { } database)
            {
                // A row that belongs to a record leads nowhere: the strength of a monster brings no monster.
                if (library.Tables.GetValueOrDefault(record.GetType())?.Key != member.Name)
                {
                    // Records that are no table rows have no Key to compare, so their ids are
                    // always followed.
                    MeetAll(database, value, record);
                }
            }
            else if (member.GetCustomAttribute<RefersToAttribute>()?.Row is { } row)
            {
                foreach (var id in TableReferences.Ids(value))
                {
                    library.Tables[row].Find(id).ForEach(Meet);
                }
            }
            else
            {
                MeetValue(value);
            }
        }
    }

    private static string DatabaseOf(ESpawnPointType type) => type switch
    {
        ESpawnPointType.Asset => AssetDatabase.resPath,
        ESpawnPointType.DropListAsset => AssetDropListDatabase.resPath,
        ESpawnPointType.Chest => ChestDatabase.resPath,
        ESpawnPointType.UpgradeCard => UpgradeCardDatabase.resPath,
        ESpawnPointType.MonsterByID => MonsterDatabase.resPath,
        _ => null,
    };

    private void MeetValue(object value)
    {
        // Text has to come before IEnumerable, or it would be taken apart into characters.
        switch (value)
        {
            case null:
                break;
            case string text:
                MeetText(text);
                break;
            case IEnumerable list:
                foreach (var item in list)
                {
                    MeetValue(item);
                }

                break;
            default:
                var type = value.GetType();
                // A dictionary gone through as a plain IEnumerable yields pairs whose types are
                // known only at run time, hence the reflection. Either half may be a path or a
                // record.
                if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(KeyValuePair<,>))
                {
                    MeetValue(type.GetProperty("Key").GetValue(value));
                    MeetValue(type.GetProperty("Value").GetValue(value));
                }
                else if (Library.IsRecord(type))
                {
                    Meet(value);
                }

                break;
        }
    }

    /// <summary>Rooms and unit templates are named by texts.</summary>
    private void MeetText(string text)
    {
        // Any unmarked text is tried as both names; one that fits neither does nothing.
        Meet(library.Rooms.GetValueOrDefault(text));
        Meet(library.Templates.GetValueOrDefault(text));
    }

    /// <summary>
    /// Takes one id, a list of them, or paths, which need no database. Ids that are null or unknown
    /// are passed over.
    /// </summary>
    private void MeetAll(string database, object ids, object owner)
    {
        foreach (var id in ids is IEnumerable list and not string ? list : new[] { ids })
        {
            if (id is string path)
            {
                MeetText(path);
            }
            else if (id != null && database != null && library.Databases[database].GetValueOrDefault(Convert.ToInt32(id, CultureInfo.InvariantCulture)) is { } record)
            {
                Meet(record);
                /// <summary>
                /// Assets and chips name the marks they carry themselves. If that counted, one chip
                /// with mark 7 would bring all others with it. This stands outside the check in
                /// Meet, because a mark first met through a carrier must still open its carriers
                /// when a drop list names it later.
                /// </summary>
                if (record is AssetTagData tag && owner is not (AssetData or UpgradeCardData))
                {
                    MeetCarriers(tag.DataId);
                }
            }
        }
    }

    /// <summary>Drop lists choose by marks: whatever carries one can drop.</summary>
    private void MeetCarriers(int tag)
    {
        foreach (var asset in library.Databases[AssetDatabase.resPath].Values.Where(asset => ((AssetData)asset).ContainTag(tag)))
        {
            Meet(asset);
        }

        foreach (var chip in library.Databases[UpgradeCardDatabase.resPath].Values.Where(chip => ((UpgradeCardData)chip).ContainTag(tag)))
        {
            Meet(chip);
        }
    }

    /// <summary>
    /// What TargetID points to depends on the type of the item; types not named here lead nowhere
    /// by it.
    /// </summary>
    private void MeetItem(Item item)
    {
        var database = item.Type switch
        {
            ItemType.WeaponTrial or ItemType.WeaponUnlock or ItemType.WeaponUpgrade => AssetDatabase.resPath,
            ItemType.ChipUpgrade => UpgradeCardDatabase.resPath,
            ItemType.ItemTypeMod => ModDatabase.resPath,
            ItemType.VA => VoidArtifactDatabase.resPath,
            _ => null,
        };
        if (database != null)
        {
            MeetAll(database, item.TargetID, item);
        }
        else if (item.Type is ItemType.Package)
        {
            library.Tables[typeof(ItemPackage)].Find(item.TargetID).ForEach(Meet);
        }
        else if (item.Type is ItemType.ItemTypeModExChange or ItemType.VAExChange or ItemType.VAFragment)
        {
            // These lead to other items, which come back through Follow and are resolved in their
            // turn until one names a record.
            library.Tables[typeof(Item)].Find(item.TargetID).ForEach(Meet);
        }
    }
}
