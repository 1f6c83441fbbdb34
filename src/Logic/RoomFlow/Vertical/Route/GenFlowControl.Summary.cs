using Brindlex.Table;
using GameLogic;

namespace DungeonCookEx;

/// <summary>The whole chapter in short.</summary>
public partial class GenFlowControl
{
    private readonly RouteCollectionData routeCollectionData = new();

    public RouteCollectionData GetRouteCollectionData() => routeCollectionData;

    /// <summary>Rooms of an episode, by its row for one player.</summary>
    public static int GetRoomCount(int chapter, int episode) =>
        ChapterCollectionManager.Instance.GetAllItem().Find(row => row.Chapter == chapter && row.Episode == episode && row.PlayerNum == 1) is { } found
            ? GetRoomCount(found)
            : 0;

    /// <summary>A floor that is written by hand has those that it names, one with a generator of its own as many as that lays out; the others have their steps.</summary>
    public static int GetRoomCount(ChapterCollection episode)
    {
        var main = SceneManager.Instance.GetSceneData(GameManager.FindMainScene(episode.Chapter, episode.Episode));
        if (WrittenFloor.IsWritten(main))
        {
            return main.subScenes?.Length ?? 1;
        }

        foreach (var unit in main.units)
        {
            if (PrefabDataManager.Instance.GetPrefaData(unit.prefabHash) is IFloorData floor)
            {
                return floor.RoomCount;
            }
        }

        return GetSteps(episode).Count;
    }

    public void GenerateChapterRoute(int chapter, int playerNum)
    {
        routeCollectionData.Clear();
        foreach (var row in ChapterCollectionManager.Instance.GetAllItem())
        {
            if (row.Chapter == chapter && row.PlayerNum == playerNum)
            {
                _GenerateChapterRoute(row);
            }
        }
    }

    private static List<Flow> GetSteps(ChapterCollection episode) =>
        FlowManager.Instance.GetAllItem().FindAll(flow => flow.ID == episode.FlowID && flow.Step < firstSecretID);

    private bool _GenerateChapterRoute(ChapterCollection episode)
    {
        var steps = GetSteps(episode);
        if (steps.Count == 0)
        {
            Log.Error("flow zero error " + episode.FlowID);
            return false;
        }

        // The steps of a floor that lays out more rooms than them stand evenly among these, all but the way in.
        var (before, rooms) = (routeCollectionData.maxRoom, GetRoomCount(episode));
        routeCollectionData.maxRoomOneEpisode.Add(rooms);
        for (var i = 0; i < steps.Count; i++)
        {
            if (steps[i].RoomCollection is not { Count: > 0 } collections)
            {
                Log.Error($"flow RoomCollection zero error {episode.FlowID} {steps[i].Step}");
                return false;
            }

            var type = GetSpawnerDataType(collections);
            if (type == ESpawnerDataType.Invalid)
            {
                return false;
            }

            routeCollectionData.maxRoom = before + (i == 0 && steps.Count > 1 ? 1 : Math.Max(1, (i + 1) * rooms / steps.Count));
            AddNote(i == 0 && type != ESpawnerDataType.Boss ? ESpawnerDataType.Portal : type);
        }

        return true;
    }

    private void AddNote(ESpawnerDataType type)
    {
        var route = routeCollectionData;
        route.maxBoss += type == ESpawnerDataType.Boss ? 1 : 0;
        route.maxRift += type == ESpawnerDataType.Rift ? 1 : 0;
        if (type is ESpawnerDataType.Rift or ESpawnerDataType.Boss or ESpawnerDataType.Portal)
        {
            route.routeNoteInfos.Add(new RouteNoteInfo { spawnerDataType = type, step = route.maxRoom });
        }
    }

    /// <summary>The kind of a step: a rift or a boss if one of its collections is of that kind.</summary>
    private static ESpawnerDataType GetSpawnerDataType(List<int> collections)
    {
        var type = ESpawnerDataType.Invalid;
        foreach (var id in collections)
        {
            if (GetCollection(id) is not { } collection)
            {
                return ESpawnerDataType.Invalid;
            }

            type = RoomFlowCommon.GetSpawnerDataType(collection.RoomCollectionName[0]);
            if (type is ESpawnerDataType.Rift or ESpawnerDataType.Boss)
            {
                break;
            }
        }

        return type;
    }
}
