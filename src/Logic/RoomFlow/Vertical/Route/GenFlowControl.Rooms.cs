/*
 * Draws the rooms that each step of a floor offers, with scene, battle group, drop type and texts.
 * GenerateSteps calls GetCandidates for one step after another; this goes through GetCandidate to
 * DrawScene and DrawBattleGroup, and a failure in any of them ends the floor's generation. The
 * pools and the use counts last for the whole floor and are cleared before its first step. Draws
 * come from Rnd, seeded in GenerateFlow, so a changed order of draws gives other rooms for the
 * same seed. BeginIn works on the finished route and needs at least one step in it.
 */
using System.Linq;
using Brindlex.Table;
using GameLogic;

namespace DungeonCookEx;

/// <summary>The candidate rooms of a step.</summary>
public partial class GenFlowControl
{
    /// <summary>
    /// Longest room for which GroupsFor has a list; a higher limit needs another case there.
    /// </summary>
    private const int maxRoomLength = 3;

    /// <summary>Scene names of each collection that the floor has not used yet.</summary>
    private readonly Dictionary<int, List<string>> pools = [];

    /// <summary>
    /// How often each scene key was drawn on this floor, over all collections, since two of them
    /// may name the same scene.
    /// </summary>
    private readonly Dictionary<string, int> usedKeys = [];

    /// <summary>Puts another room in place of the first, with the fight that the floor has for it, or else one such as the floor begins with. A room without a way on is the whole floor.</summary>
    public void BeginIn(string room)
    {
        var key = RoomFlowCommon.ScenePrefix + room;
        var data = SceneManager.Instance.GetSceneData(key);
        var group = 0;
        // A room with fights of its own keeps group 0, which leaves the choice to the room's data.
        if (data.spawnBattleZoneData?.spanwDifficultys.Count is not > 0)
        {
            var length = RoomFlowCommon.GetRoomLength(key);
            // Zip pairs each room collection with the battle collection at the same index; a step
            // without battle collections gives no pairs.
            var fights = currFlows.SelectMany(static flow => flow.RoomCollection.Zip(flow.BatllegroupCollection ?? [])).Where(pair => HasGroups(pair.Second, length)).ToList();
            var own = fights.Find(pair => RoomCollectionManager.Instance.GetItem(pair.First)?.RoomCollectionName?.Contains(room) == true);
            // Find answers the pair (0, 0) when no fight belongs to this room, and then the first
            // fight of the floor that has groups for this length stands in.
            DrawBattleGroup((own == default ? fights.FirstOrDefault() : own).Second, length, out group);
        }

        // Copies that the floor has itself count from 1.
        var first = new RoomSimpleData { sceneKeyName = key + "|0", extra = new RoomSimpleExtra { battleGroupID = group } };
        var hasWayOn = RoomFlowCommon.GetRoomFlowDoorFromScene(key, data).Exists(static door => door.direction == Direction.Down);
        // Without a Down door the next rooms are dropped, and the line below removes the later
        // steps: of 5 steps, 4 go.
        allRoomData[0] = new RoomRelationData { curr = first, prev = first, nextList = hasWayOn ? allRoomData[0].nextList : [] };
        allRoomData.RemoveRange(1, hasWayOn ? 0 : allRoomData.Count - 1);
    }

    /// <summary>The battle groups that floors may give a room on the chosen difficulty; 0 where it has its own.</summary>
    public static List<int> GetFights(string room) =>
    [
        .. FlowManager.Instance.GetAllItem()
            .SelectMany(static flow => flow.RoomCollection.Zip(flow.BatllegroupCollection is { Count: > 0 } groups ? groups : Enumerable.Repeat(0, flow.RoomCollection.Count)))
            .Where(pair => RoomCollectionManager.Instance.GetItem(pair.First)?.RoomCollectionName?.Contains(room) == true)
            .SelectMany(pair => pair.Second == 0 ? [0] : GroupsFor(BattlegroupCollectionManager.Instance.GetItem(pair.Second), RoomFlowCommon.GetRoomLength(RoomFlowCommon.ScenePrefix + room))?.FindAll(SuitsDifficulty) ?? [])
            .Distinct(),
    ];

    /// <summary>One room for each collection of the step, or nothing when the tables are wrong.</summary>
    private List<RoomSimpleData> GetCandidates(Flow flow)
    {
        // An empty list means that the step has no fights; a filled one is read by the index of
        // the room collection, so the counts must match.
        if (flow.BatllegroupCollection is { Count: > 0 } groups && groups.Count != flow.RoomCollection.Count)
        {
            Log.Error($"RoomCollection.Count != BatllegroupCollection.Count {flow.ID} {flow.Step}");
            return null;
        }

        if (flow.DropType is { Count: > 0 } drops && drops.Count != flow.RoomCollection.Count)
        {
            Log.Error($"DropType.Count != RoomCollection.Count {flow.ID} {flow.Step}");
            return null;
        }

        var rooms = new List<RoomSimpleData>();
        for (var i = 0; i < flow.RoomCollection.Count; i++)
        {
            // One failed room rejects the whole step, and with it the floor; scenes drawn before
            // stay out of their pools until the next GenerateSteps.
            if (GetCandidate(flow, i) is not { } room)
            {
                return null;
            }

            rooms.Add(room);
        }

        if (rooms.Count == 0)
        {
            Log.Error($"flow RoomCollection zero error {flow.ID} {flow.Step}");
            return null;
        }

        return rooms;
    }

    private RoomSimpleData GetCandidate(Flow flow, int index)
    {
        var id = flow.RoomCollection[index];
        if (GetCollection(id) is not { } collection || DrawScene(id, collection) is not { } key)
        {
            return null;
        }

        var length = RoomFlowCommon.GetRoomLength(key);
        // Length 0 passes but gets no group, as GroupsFor has lists for 1 to 3.
        if (length is < 0 or > maxRoomLength)
        {
            Log.Error("roomLength error " + key);
            return null;
        }

        // Stays 0 when the step has no battle collections or a 0 at this index, as the draw is
        // then skipped.
        var group = 0;
        if (flow.BatllegroupCollection is { Count: > 0 } groups && groups[index] != 0 && !DrawBattleGroup(groups[index], length, out group))
        {
            return null;
        }

        return new RoomSimpleData
        {
            sceneKeyName = key,
            extra = new RoomSimpleExtra
            {
                battleGroupID = group,
                dropType = flow.DropType is { Count: > 0 } drops ? drops[index] : SceneDropType.SceneDropTypeNone,
                roomIconPath = collection.RoomIconPath,
                roomName = collection.RoomName,
                roomDesc = collection.RoomDesc,
            },
        };
    }

    /// <summary>
    /// Answers only collections with at least one name, so callers may read the first name or draw
    /// from the list without a check.
    /// </summary>
    private static RoomCollection GetCollection(int id)
    {
        var collection = RoomCollectionManager.Instance.GetItem(id);
        if (collection?.RoomCollectionName is { Count: > 0 })
        {
            return collection;
        }

        Log.Error("can not find RoomCollection ID " + id);
        return null;
    }

    /// <summary>Takes a scene out of its pool and answers its key on this floor.</summary>
    private string DrawScene(int id, RoomCollection collection)
    {
        if (!pools.TryGetValue(id, out var pool))
        {
            // The names are copied, as drawing removes them and the table row must stay whole for
            // the next floor.
            pools.Add(id, pool = [.. collection.RoomCollectionName]);
        }

        // A collection can serve as many draws on a floor as it has names.
        if (pool.Count == 0)
        {
            Log.Error("roomCollection count not enougth " + id);
            return null;
        }

        var index = Rnd.Next(0, pool.Count);
        var key = RoomFlowCommon.ScenePrefix + pool[index];
        pool.RemoveAt(index);
        var used = usedKeys.GetValueOrDefault(key);
        usedKeys[key] = used + 1;
        // The first draw gets the plain key, the second ends in |1, the third in |2, so that two
        // rooms of one scene differ.
        return used == 0 ? key : $"{key}|{used}";
    }

    /// <summary>
    /// False means a missing table row. Where the row exists but no group fits, the answer is true
    /// with group 0, and the room goes without a chosen fight.
    /// </summary>
    private static bool DrawBattleGroup(int id, int length, out int group)
    {
        group = 0;
        if (BattlegroupCollectionManager.Instance.GetItem(id) is not { } collection)
        {
            Log.Error("can not find BattlegroupCollection ID " + id);
            return false;
        }

        if (GroupsFor(collection, length)?.FindAll(SuitsDifficulty) is { Count: > 0 } suitable)
        {
            group = suitable[Rnd.Next(0, suitable.Count)];
        }
        else if (length > 0)
        {
            Log.Error($"BattlegroupCollection {id} has no group for rooms of length {length}");
        }

        return true;
    }

    /// <summary>
    /// Looks at the length alone; the difficulty is tested later, in DrawBattleGroup.
    /// </summary>
    private static bool HasGroups(int id, int length) => GroupsFor(BattlegroupCollectionManager.Instance.GetItem(id), length) is { Count: > 0 };

    private static List<int> GroupsFor(BattlegroupCollection collection, int length) => length switch
    {
        1 => collection?.BattlegroupCollectionS01,
        2 => collection?.BattlegroupCollectionS02,
        3 => collection?.BattlegroupCollectionS03,
        _ => null,
    };

    /// <summary>
    /// A group is turned down only if it is drawn by difficulty, a difficulty is chosen and the
    /// group does not contain it. An id without data passes.
    /// </summary>
    private static bool SuitsDifficulty(int id) =>
        BattleGroupDatabase.Instance.Get(id) is not { drawnByDifficulty: true } group
        || GameManager.Instance.CurrGameDifficulty == GameDifficulty.DifficultyNone
        || group.ContainGameDifficulty(GameManager.Instance.CurrGameDifficulty);
}
