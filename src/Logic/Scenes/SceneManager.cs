namespace GameLogic;

/// <summary>The rooms of the current floor, in the order they are stepped.</summary>
public partial class SceneManager
{
    private readonly List<Scene> scenes = [];
    private readonly Dictionary<string, Scene> scenesMap = [];

    public static SceneManager Instance { get; } = new();

    public List<Scene> Scenes => scenes;

    public Scene GetScene(string nameKey) => nameKey != null && scenesMap.TryGetValue(nameKey, out var scene) ? scene : null;

    public Scene LoadMainScene(string originName) => null;

    /// <summary>Loads every room of the floor.</summary>
    public void LoadScenes() { }

    public void ConnectSecretRoom() { }

    public void Reset() => scenes.ForEach(scene => scene.Reset());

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

    public void Update()
    {
        for (var i = 0; i < scenes.Count; i++)
        {
            scenes[i].Update(Config.FrameIntervalSingle);
        }
    }

    public void DeInit()
    {
        scenes.Clear();
        scenesMap.Clear();
    }
}
