/*
 * Keeps a plan for each room under its nameKey and turns the chosen ones into scenes.
 * InitSimpleScene comes first and drops all earlier plans, filling the map from the authored names
 * or from given records. SetupScenesFromSceneSimple then builds the plans whose load condition is
 * NeedLoadWithInit, so that condition must be set in between or come with the records.
 */
namespace GameLogic;

/// <summary>Rooms that are only planned: a floor generator lays them out, and those that it uses are built.</summary>
public partial class SceneManager
{
    /// <summary>Names of all authored rooms.</summary>
    public const string SceneListPath = dataRoot + "scenes";

    /// <summary>By their keys.</summary>
    public OptimizedSortedDictionary<string, SceneSimple> SceneSimples { get; } = new();

    /// <summary>Makes a record of every authored room whose name begins so.</summary>
    public void InitSimpleScene(string prefix)
    {
        SceneSimples.Clear();
        foreach (var name in ContentSerializer.ReadResource<string[]>(SceneListPath) ?? [])
        {
            if (!name.StartsWith(prefix, StringComparison.Ordinal))
            {
                continue;
            }

            // A listed name without a scene is logged and skipped; the remaining names are still
            // read.
            if (!HasScene(name))
            {
                Log.Error("sceneSimpleData is null!!! " + name);
            }
            else
            {
                AddSceneSimle(new SceneSimple(name, name, Summarize(name, GetSceneData(name))));
            }
        }
    }

    public void InitSimpleScene(SceneSimple[] records)
    {
        SceneSimples.Clear();
        // The result is ignored: of two records with the same key the first stays, and the second
        // is only logged.
        Array.ForEach(records, record => AddSceneSimle(record));
    }

    public SceneSimple GetSceneSimple(string nameKey) => SceneSimples.TryGetValue(nameKey, out var scene) ? scene : null;

    public bool AddSceneSimle(SceneSimple scene)
    {
        if (SceneSimples.ContainsKey(scene.nameKey))
        {
            Log.Error($"add scene simple error at [{scene.nameKey}]");
            return false;
        }

        SceneSimples.Add(scene.nameKey, scene);
        return true;
    }

    /// <summary>Builds the rooms that the floor uses.</summary>
    public void SetupScenesFromSceneSimple()
    {
        foreach (var plan in SceneSimples.Values)
        {
            // Plans with any other condition stay in SceneSimples and get no scene here.
            if (plan.sceneLoadCondition == SceneLoadCondition.NeedLoadWithInit)
            {
                AddScene(MakeScene(plan));
            }
        }
    }

    private Scene MakeScene(SceneSimple plan)
    {
        // The name finds the authored data, while nameKey tells rooms on the floor apart, so two
        // plans may share a name but not a key.
        var scene = MakeScene(plan.name, plan.nameKey, plan.genSceneExtension);
        scene.sceneLoadCondition = plan.sceneLoadCondition;
        scene.isMainLine = plan.isMainLine;
        scene.isSecret = plan.isSecret;
        scene.bSpawnPortal = plan.bSpawnPortal;
        scene.depth = plan.depth;
        scene.depthTotal = plan.depthTotal;
        scene.parentDepth = plan.parentDepth;
        scene.roomLength = plan.roomLength;
        scene.battleFloor = plan.battleFloor;
        scene.spawnpointIndex = plan.spawnpointIndex;
        scene.spawnpointSubIndex = plan.spawnpointSubIndex;
        // The list is handed over, not copied here.
        scene.connectedScenes = plan.connectedScenes;
        // Both offsets start at the planned place, which must be set before the room is furnished,
        // since its path map, walls and units are laid out from it.
        scene.sceneWorldOffset = scene.cacheInitSceneWorldOffset = plan.sceneWorldOffset;
        return scene;
    }

    /// <summary>
    /// Condenses the authored data to what a plan needs. Without hasRoom the doors are empty. Each
    /// spawner is paired with the number of its points that IsAsset accepts: points of type Asset,
    /// Chest and Slot give 2.
    /// </summary>
    private static SceneSimpleData Summarize(string name, SceneData data) => new()
    {
        doors = data.hasRoom ? [.. RoomFlowCommon.GetRoomFlowDoorFromScene(name, data)] : [],
        useSwitchDoor = data.useSwitchDoor,
        hasRoom = data.hasRoom,
        spawnerSimpleDatas = Array.ConvertAll(data.spawnDatas, static spawner => new SpawnerSimpleData(spawner, Array.FindAll(spawner.spawnPoints, IsAsset).Length)),
        roomBoxData = data.roomBoxData,
    };

    private static bool IsAsset(SceneSpawnpointData point) =>
        point.type is ESpawnPointType.Asset or ESpawnPointType.DropListAsset or ESpawnPointType.InitialAsset or ESpawnPointType.Chest;
}
