/*
 * Loads data collections and route tables through a ContentContext while it is being built, and
 * answers questions about rooms from them. Collections come through ReadDatabase and Read, table
 * rows through ReadTable, which finds a table by its row type. BattleGroupsOf follows a room's
 * name through room collections and flows to the battle groups.
 */
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;

namespace Gravenmoor.Content.Rooms;

/// <summary>What rooms refer to, and the tables that use them.</summary>
public sealed class RoomReferences(ContentContext context)
{
    public AllPrefabData Templates { get; } = Read<AllPrefabData>(context, PrefabDataManager.ResourcePath);

    public DataCollection<GroundMaterial> Grounds { get; } = ReadDatabase<GroundMaterial>(context, GroundMaterialDatabase.resPath);

    public DataCollection<MonsterData> Monsters { get; } = ReadDatabase<MonsterData>(context, MonsterDatabase.resPath);

    public DataCollection<ChestData> Chests { get; } = ReadDatabase<ChestData>(context, ChestDatabase.resPath);

    public DataCollection<AssetData> Assets { get; } = ReadDatabase<AssetData>(context, AssetDatabase.resPath);

    public DataCollection<AssetDropListData> DropLists { get; } = ReadDatabase<AssetDropListData>(context, AssetDropListDatabase.resPath);

    public DataCollection<UpgradeCardData> Chips { get; } = ReadDatabase<UpgradeCardData>(context, UpgradeCardDatabase.resPath);

    public DataCollection<BattleGroupData> BattleGroups { get; } = ReadDatabase<BattleGroupData>(context, BattleGroupDatabase.resPath);

    /// <summary>The drawn sprites, or nothing while none are compiled.</summary>
    private readonly HashSet<string> pictures = context.Has(AtlasIndex.Path) ? [.. AtlasIndex.Read(context.Read(AtlasIndex.Path)).Entries.Select(entry => entry.Name)] : null;

    private readonly Flow[] flows = ReadTable<Flow>(context);
    private readonly RoomCollection[] rooms = ReadTable<RoomCollection>(context);
    private readonly BattlegroupCollection[] groups = ReadTable<BattlegroupCollection>(context);

    /// <summary>The battle groups that a route may give to a room.</summary>
    public IEnumerable<(int Id, BattleGroupData Group)> BattleGroupsOf(string room)
    {
        // The length picks one of the three group lists below; any length but 1, 2 or 3 yields
        // nothing. An id that BattleGroups lacks still comes out, with null as its group, so
        // callers have to check for that.
        var length = RoomFlowCommon.GetRoomLength(RoomFlowCommon.ScenePrefix + room);
        // A room may belong to several collections. Its name must equal a whole entry, not a part
        // of one.
        var collections = rooms.Where(collection => collection.RoomCollectionName.Contains(room)).Select(collection => collection.RoomCollectionID).ToHashSet();
        // Room and group collections belong together by position. A flow without group
        // collections, or with a different number of them, is left out, as Zip would silently drop
        // the surplus.
        return flows.Where(flow => flow.BatllegroupCollection?.Count == flow.RoomCollection.Count)
            .SelectMany(flow => flow.RoomCollection.Zip(flow.BatllegroupCollection))
            .Where(pair => collections.Contains(pair.First))
            .SelectMany(pair => groups.Where(group => group.BattlegroupCollectionID == pair.Second))
            .SelectMany(group => length switch
            {
                1 => group.BattlegroupCollectionS01,
                2 => group.BattlegroupCollectionS02,
                3 => group.BattlegroupCollectionS03,
                _ => [],
            })
            .Distinct()
            .Select(id => (id, BattleGroups.objects.TryGetValue(id, out var group) ? group : null));
    }

    /// <summary>
    /// While no sprites are compiled, null is compared with false and the answer is true, so every
    /// name passes.
    /// </summary>
    public bool HasPicture(string name) => pictures?.Contains(name) != false;

    /// <summary>Names that the route tables give to rooms.</summary>
    public IEnumerable<string> UsedRooms => rooms.SelectMany(collection => collection.RoomCollectionName).Distinct();

    /// <summary>
    /// Database names are relative to ResourceRoot, while the path of Templates goes to Read as it
    /// is.
    /// </summary>
    private static DataCollection<T> ReadDatabase<T>(ContentContext context, string name) => Read<DataCollection<T>>(context, Database.ResourceRoot + name);

    private static T Read<T>(ContentContext context, string resource) => ContentSerializer.Read<T>(context.Read(resource), resource);

    private static T[] ReadTable<T>(ContentContext context)
    {
        // Throws if no table in the catalog has this row type.
        var table = TableCatalog.All.First(table => table.RowType == typeof(T));
        return [.. table.Read(context.Read("TableData/" + table.Name)).Cast<T>()];
    }
}
