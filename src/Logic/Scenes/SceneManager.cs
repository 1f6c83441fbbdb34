using OvPathfinding;

namespace GameLogic;

/// <summary>The rooms of the current floor, in the order they are stepped.</summary>
/// <remarks>How rooms are loaded and furnished stands in SceneManager.Load, the way to secret rooms in SceneManager.SecretRooms, rooms that are only planned in SceneManager.Simple.</remarks>
public partial class SceneManager
{
    private const string dataRoot = "BuildScenesData/";

    private readonly List<Scene> scenes = [];
    private readonly Dictionary<string, Scene> scenesMap = [];

    /// <summary>Rooms made from one authored room share its data.</summary>
    private readonly Dictionary<string, SceneData> sceneDataMap = [];

    public static SceneManager Instance => Battle.Current.scenes;

    public List<Scene> Scenes => scenes;

    /// <summary>Rooms by their number among those of the camera; the view fills it.</summary>
    public Dictionary<int, Scene> roomIDScenes { get; } = [];

    /// <summary>Whether there is an authored room of the name.</summary>
    public static bool HasScene(string originName) => Resources.Exists(dataRoot + originName);

    public Scene GetScene(string nameKey) => nameKey != null && scenesMap.TryGetValue(nameKey, out var scene) ? scene : null;

    public Scene GetScene(int index) => index >= 0 && index < scenes.Count ? scenes[index] : null;

    /// <summary>The room that one can walk about in at a point.</summary>
    public Scene FindOpenScene(LSVector2 point)
    {
        foreach (var scene in scenes)
        {
            if (scene.isInit && scene.RoomBoxEnabled && scene.ContainPoint(point))
            {
                return scene;
            }
        }

        return null;
    }

    /// <summary>A room made from the authored one that has no view yet.</summary>
    public Scene FindUnusedScene(string originName) => scenes.Find(scene => scene.name == originName && !scene.isUsed);

    public bool AddScene(Scene scene)
    {
        if (!scenesMap.TryAdd(scene.nameKey, scene))
        {
            Log.Error($"Add scene error {scene.nameKey}");
            return false;
        }

        scenes.Add(scene);
        return true;
    }

    /// <summary>Makes a room from each; its key is its name.</summary>
    public void Init(SceneData[] rooms) => Array.ForEach(rooms, data => AddScene(new Scene(data.scenename, data)));

    /// <summary>Makes a room of the floor; its key may name a copy of an authored room.</summary>
    public Scene AddNewScene(string keyName)
    {
        var scene = MakeScene(RoomFlowCommon.GetSceneOrginName(keyName), keyName);
        AddScene(scene);
        return scene;
    }

    /// <summary>The cell below a point. A hair below a border counts as beyond it.</summary>
    public static Coordinate WorldToCoordinate(LSVector position, FP gridSize)
    {
        return new Coordinate(Cell(position.x), Cell(position.y));

        int Cell(FP value) => (int)Math.Floor(Math.Round((double)(value.AsFloat() / gridSize.AsFloat()), 4));
    }

    public void Update()
    {
        for (var i = 0; i < scenes.Count; i++)
        {
            if (scenes[i].pathfindingMap is { } map)
            {
                map.Step();
                scenes[i].Update();
            }
        }
    }

    /// <summary>The end of a battle.</summary>
    public void Reset()
    {
        scenes.ForEach(scene => scene.Reset());
        isUseRandomScene = false;
    }

    public void DeInit()
    {
        sceneDataMap.Clear();
        scenes.Clear();
        scenesMap.Clear();
        SceneSimples.Clear();
        roomIDScenes.Clear();
    }

    private Scene MakeScene(string originName, string nameKey, params List<int> extensions)
    {
        var scene = new Scene(originName, GetSceneData(originName)) { nameKey = nameKey };
        scene.AddSceneExtensions(extensions);
        return scene;
    }

    public SceneData GetSceneData(string originName)
    {
        if (!sceneDataMap.TryGetValue(originName, out var data))
        {
            data = ContentSerializer.ReadResource<SceneData>(dataRoot + originName);
            if (data == null)
            {
                Log.Error("make scene " + originName);
                throw new InvalidOperationException($"The battle cannot start: there is no room {originName}.");
            }

            sceneDataMap.Add(originName, data);
        }

        return data;
    }
}
