/*
 * Keeps static tables of WeakReferences beside plain text names, so a name can still be logged
 * without holding the object. AddScene and AddUnit fill them during developer battles, and
 * DebugOutAllSceneReference forces a collection and logs the names whose targets survived it.
 * Apart from those tables, an instance wraps one Scene through a strong field or a WeakReference,
 * as chosen once in the constructor.
 */
namespace GameLogic;

/// <summary>Finds rooms and units that live on after their battle. It notes them only for developers, and keeps none alive.</summary>
/// <remarks>An instance is a handle on one room, and can tell whether that is gone.</remarks>
public class SceneReference : IDisposable
{
    private static readonly HashSet<WeakReference> sceneReferenceSet = [];
    private static readonly Dictionary<string, WeakReference> sceneSet = [];
    /// <summary>
    /// Filled only together with sceneSet and under the same key, so a world can be matched to its
    /// room by name.
    /// </summary>
    private static readonly Dictionary<string, WeakReference> physics2DWorldSet = [];
    private static readonly List<(string Key, WeakReference Unit)> allUnit = [];

    private readonly bool useWeak;
    private Scene scene;
    private WeakReference weakScene;

    /// <param name="useWeak">The handle does not keep the room alive.</param>
    public SceneReference(Scene scene, string tag, bool useWeak)
    {
        (tagName, this.useWeak) = (tag, useWeak);
        Scene = scene;
    }

    ~SceneReference() => Dispose(false);

    public string tagName { get; }

    public bool IsDisposed { get; private set; }

    public Scene Scene
    {
        // A weak handle gives null once the room is collected, so callers must check each time
        // they read it.
        get => useWeak ? weakScene?.Target as Scene : scene;
        set
        {
            if (useWeak)
            {
                weakScene = value == null ? null : new WeakReference(value);
            }
            else
            {
                scene = value;
            }
        }
    }

    /// <summary>A handle that never keeps its room alive.</summary>
    public static SceneReference CreateSceneReference(Scene scene, string tag)
    {
        var reference = new SceneReference(scene, tag, true);
        sceneReferenceSet.Add(new WeakReference(reference));
        return reference;
    }

    public static Scene GetHoldScene(SceneReference reference) => reference?.Scene;

    /// <summary>
    /// True for a missing handle, a handle without a room, and a weak handle whose room was
    /// collected.
    /// </summary>
    public static bool IsNullSceneReference(SceneReference reference) => GetHoldScene(reference) == null;

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing) => IsDisposed = true;

    /// <summary>The first room of a name counts.</summary>
    public static void AddScene(Scene scene)
    {
        // A repeated name makes TryAdd return false, which also skips the Add below that would
        // throw on a duplicate key.
        if (Services.Developer.IsDeveloperBattle && sceneSet.TryAdd(scene.nameKey, new WeakReference(scene)))
        {
            physics2DWorldSet.Add(scene.nameKey, new WeakReference(scene.PhysicsWorld));
        }
    }

    public static void AddUnit(DungeonUnit unit, Scene scene)
    {
        if (Services.Developer.IsDeveloperBattle)
        {
            // Dead entries are dropped only when the list is about to grow: with 4 of 4 slots
            // taken and one unit dead, 3 remain and the new one fits without growing.
            if (allUnit.Count == allUnit.Capacity)
            {
                allUnit.RemoveAll(static entry => !entry.Unit.IsAlive);
            }

            allUnit.Add(($"{scene?.nameKey}-{unit}", new WeakReference(unit)));
        }
    }

    /// <summary>Writes to the log what is still reachable once everything else was collected.</summary>
    public static void DebugOutAllSceneReference()
    {
        // Objects with finalizers outlast the first collection; once those have run, the second
        // can take them and what they held.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Write("-----------sceneSet--------", sceneSet);
        Write("-----------physics2DWorldSet--------", physics2DWorldSet);
        Log.Info("-----------SceneMananger Scenes--------");
        SceneManager.Instance?.Scenes.ForEach(static scene => Log.Info(scene.nameKey));
        Log.Info("-----------SceneMananger secretSceneConnectDict--------");
        SceneManager.Instance?.Scenes.FindAll(static scene => scene.ConnectedSecretName != null).ForEach(static scene => Log.Info(scene.ConnectedSecretName));
        Log.Info("-----------All scene Unit--------");
        allUnit.RemoveAll(static entry => !entry.Unit.IsAlive);
        allUnit.ForEach(static entry => Log.Info(entry.Key));
    }

    private static void Write(string title, Dictionary<string, WeakReference> set)
    {
        // The count includes rooms already collected: 5 noted and 2 alive gives a title ending in
        // 5, followed by two names.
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
