namespace GameLogic;

/// <summary>Finds rooms and units that live on after their battle. It notes them only for developers, and keeps none alive.</summary>
public static class SceneReference
{
    private static readonly Dictionary<string, WeakReference> sceneSet = [];
    private static readonly Dictionary<string, WeakReference> physics2DWorldSet = [];
    private static readonly List<(string Key, WeakReference Unit)> allUnit = [];

    /// <summary>The first room of a name counts.</summary>
    public static void AddScene(Scene scene)
    {
        if (Services.Developer.IsDeveloperBattle && sceneSet.TryAdd(scene.nameKey, new WeakReference(scene)))
        {
            physics2DWorldSet.Add(scene.nameKey, new WeakReference(scene.PhysicsWorld));
        }
    }

    public static void AddUnit(DungeonUnit unit, Scene scene)
    {
        if (Services.Developer.IsDeveloperBattle)
        {
            allUnit.Add(($"{scene?.nameKey}-{unit}", new WeakReference(unit)));
        }
    }

    /// <summary>Writes to the log what is still reachable once everything else was collected.</summary>
    public static void DebugOutAllSceneReference()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Write("-----------sceneSet--------", sceneSet);
        Write("-----------physics2DWorldSet--------", physics2DWorldSet);
        Log.Info("-----------SceneMananger Scenes--------");
        SceneManager.Instance?.Scenes.ForEach(static scene => Log.Info(scene.nameKey));
        Log.Info("-----------All scene Unit--------");
        allUnit.RemoveAll(static entry => !entry.Unit.IsAlive);
        allUnit.ForEach(static entry => Log.Info(entry.Key));
    }

    private static void Write(string title, Dictionary<string, WeakReference> set)
    {
        Log.Info(title + set.Count);
        foreach (var (key, reference) in set)
        {
            if (reference.IsAlive)
            {
                Log.Info(key);
            }
        }
    }
}
