/*
 * Reads the compiled resources back through the context, all in the constructor, and keeps them in
 * dictionaries for checks to look through. Databases, actions, templates, config, rooms and tables
 * are loaded one after the other, each by the path it was written under. The static methods need
 * no instance: they tell by reflection which types are records and what is stored in them.
 * TableRows wraps the rows of one config table and finds them by the first key column.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Reflection;
using Brindlex.Table;
using GameLogic;
using OvPathfinding;
using Item = Brindlex.Table.Item;

namespace Gravenmoor.Content.Unmet;

/// <summary>The compiled content, with every record at hand.</summary>
public sealed class Library
{
    private readonly Dictionary<Type, string> names = [];

    public Library(ContentContext context)
    {
        foreach (var database in typeof(Database).Assembly.GetTypes().Where(type => typeof(Database).IsAssignableFrom(type) && !type.IsAbstract))
        {
            // The record type is known only at run time, so Load is closed over it by reflection.
            // It is taken from the base class, so a concrete database must derive directly from
            // the generic one.
            typeof(Library).GetMethod(nameof(Load), BindingFlags.NonPublic | BindingFlags.Instance)
                .MakeGenericMethod(database.BaseType.GetGenericArguments()[0]).Invoke(this, [context, Activator.CreateInstance(database)]);
        }

        foreach (var skeleton in Read<ActionDataCollection>(context, Database.ResourceRoot + ActionDatabase.resPath).skeletonDatas)
        {
            foreach (var action in Read<ActionDataSample>(context, $"{Database.ResourceRoot}{ActionDatabase.resPath}/{skeleton.id}").actions)
            {
                // The key joins skeleton and action, "skeleton/action", since different skeletons
                // may have actions of the same name. Add throws if one skeleton has a name twice.
                Actions.Add($"{skeleton.id}/{action.name}", action.data);
            }
        }

        Templates = Read<AllPrefabData>(context, PrefabDataManager.ResourcePath).prefabs.ToDictionary(pair => pair.Key, pair => (object)pair.Value);
        Config = Read<GameConfig>(context, GameConfig.RES_PATH);
        foreach (var scene in Read<string[]>(context, SceneManager.SceneListPath))
        {
            var room = Read<SceneData>(context, "BuildScenesData/" + scene);
            // Rooms drops the scene prefix from its keys, while Grounds below keeps the full scene
            // name; a lookup in both must convert the name.
            Rooms.Add(scene[RoomFlowCommon.ScenePrefix.Length..], room);
            // Collision data is read just for scenes with a room, so the others have no entry in
            // Grounds.
            if (room.hasRoom)
            {
                var map = new Map();
                map.Load(new MemoryStream(context.Read("BuildScenesCollisionData/" + scene)));
                Grounds.Add(scene, [.. map.CostGroups.Keys.Select(static ground => (int)ground)]);
            }
        }

        foreach (var table in TableCatalog.All)
        {
            Tables.Add(table.RowType, new TableRows(table, [.. table.Read(context.Read("TableData/" + table.Name))]));
        }
    }

    /// <summary>Records by database and id.</summary>
    public Dictionary<string, Dictionary<int, object>> Databases { get; } = [];

    /// <summary>Actions of skeletons, by the names that records give them.</summary>
    public Dictionary<string, object> Actions { get; } = [];

    /// <summary>Unit templates by path.</summary>
    public Dictionary<string, object> Templates { get; }

    /// <summary>Rooms by name.</summary>
    public Dictionary<string, object> Rooms { get; } = [];

    /// <summary>What the floor of each room is made of.</summary>
    public Dictionary<string, int[]> Grounds { get; } = [];

    public Dictionary<Type, TableRows> Tables { get; } = [];

    public GameConfig Config { get; }

    /// <summary>
    /// Takes the class of the database, not of its records, and gives the name that is also its key
    /// in Databases, or null for an unknown class.
    /// </summary>
    public string DatabaseOf(Type database) => names.GetValueOrDefault(database);

    /// <summary>Classes of the game's own records, as against numbers and texts.</summary>
    public static bool IsRecord(Type type) =>
        !type.IsPrimitive && !type.IsEnum && (type.Assembly == typeof(Scene).Assembly || type.Assembly == typeof(Item).Assembly);

    /// <summary>What a record holds: all that is stored of it.</summary>
    public static IEnumerable<(MemberInfo Member, object Value)> Members(object record) => MembersOf(record.GetType())
        .Select(member => (member, member is FieldInfo field ? field.GetValue(record) : ((PropertyInfo)member).GetValue(record)));

    /// <summary>
    /// Indexers are left out because their value cannot be read without an argument, as Members
    /// does for the rest.
    /// </summary>
    public static IEnumerable<MemberInfo> MembersOf(Type type) => type.GetMembers(BindingFlags.Public | BindingFlags.Instance)
        .Where(member => ContentMembers.IsStored(member) && (member is not PropertyInfo property || property.GetIndexParameters().Length == 0));

    /// <summary>
    /// Called by reflection from the constructor, which finds it by name as a private instance
    /// method.
    /// </summary>
    private void Load<T>(ContentContext context, Database<T> database) where T : class, IDatabaseItem
    {
        var records = new Dictionary<int, object>();
        foreach (var (id, light) in Read<DataCollection<T>>(context, Database.ResourceRoot + database.FileName).objects)
        {
            // Where samples load at init, the collection already holds the full record; otherwise
            // its entry is just a light one and the record is read from a resource of its own,
            // named by id.
            var record = database.LoadSampleAtInit ? light : Read<T>(context, $"{Database.ResourceRoot}{database.FileName}/{id}");
            // The id comes from the key of the collection, so that a record read from its own
            // resource carries it as well.
            record.DataId = id;
            records.Add(id, record);
        }

        names.Add(database.GetType(), database.FileName);
        Databases.Add(database.FileName, records);
    }

    private static T Read<T>(ContentContext context, string resource) => ContentSerializer.Read<T>(context.Read(resource), resource);
}

/// <summary>A config table. Others name its rows by its first key.</summary>
public sealed class TableRows(TableInfo table, List<object> rows)
{
    /// <summary>
    /// A lookup and not a dictionary, because rows of a table with several key columns can share
    /// the first. Find then returns them all, and an empty list for a key that no row has.
    /// </summary>
    private readonly ILookup<long, object> byKey = rows.ToLookup(row => KeyIn(table, row));

    public IReadOnlyList<object> Rows => rows;

    public string Key => table.KeyColumns[0];

    public long KeyOf(object row) => KeyIn(table, row);

    public List<object> Find(int key) => [.. byKey[key]];

    /// <summary>
    /// Key columns may differ in their number type; all become long, so an int 7 given to Find
    /// meets a stored 7 of another width.
    /// </summary>
    private static long KeyIn(TableInfo table, object row) => Convert.ToInt64(table.RowType.GetProperty(table.KeyColumns[0]).GetValue(row), CultureInfo.InvariantCulture);
}
