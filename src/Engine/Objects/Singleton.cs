using System.Collections.Generic;
using System.Threading;
using Common;
using Gravenmoor.Engine;

namespace PewterTools;

/// <summary>
/// A component with one shared instance: the one in the scene, or one made on first use. Once an instance was destroyed
/// there is none any more, so that code running at the end does not bring it back.
/// </summary>
public abstract class Singleton<T> : Component where T : Singleton<T>, new()
{
    private static readonly Lock _lock = new();
    private static readonly List<T> live = [];
    private static T _instance;
    private static bool applicationIsQuitting;

    public static T Instance
    {
        get
        {
            if (applicationIsQuitting)
            {
                Log.Warning($"[Singleton] Instance '{typeof(T).FullName}' already destroyed on application quit. Won't create again - returning null.");
                return null;
            }

            lock (_lock)
            {
                return _instance ??= FindOrCreate();
            }
        }
    }

    protected internal override void Awake() => live.Add((T)this);

    protected internal override void OnDestroy()
    {
        live.Remove((T)this);
        applicationIsQuitting = true;
    }

    private static T FindOrCreate()
    {
        if (live.Count > 1)
        {
            Log.Error("[Singleton] Something went really wrong  - there should never be more than 1 singleton! Reopenning the scene might fix it.");
            return live[0];
        }

        if (live.Count == 1)
        {
            Log.Info("[Singleton] Using instance already created: " + live[0].GameObject.Name);
            return live[0];
        }

        var created = new GameObject("(singleton) " + typeof(T).FullName).AddComponent<T>();
        Log.Info($"[Singleton] An instance of {typeof(T).FullName} was created.");
        return created;
    }
}
