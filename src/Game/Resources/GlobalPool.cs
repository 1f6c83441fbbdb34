using System.Collections.Generic;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Numbers, flying sparks and other small things that come and go all the time, by the name of their template.</summary>
public sealed class GlobalPool : Component
{
    private const string Folder = "Displays/pool/";

    private static GlobalPool instance;

    private readonly Dictionary<string, GameObject> templates = [];
    private ObjectPool pool;

    private static GlobalPool Instance => instance.IsAlive() ? instance : instance = new GameObject("global_pool").AddComponent<GlobalPool>();

    /// <summary>Null for a name without a template.</summary>
    public static GameObject Spawn(string name) => Instance.SpawnOf(name);

    public static void Despawn(GameObject obj) => Instance.pool.Despawn(obj);

    protected override void Awake() => pool = new ObjectPool("Global");

    private GameObject SpawnOf(string name)
    {
        if (!templates.TryGetValue(name, out var template))
        {
            template = Templates.Load(Folder + name);
            templates.Add(name, template);
            if (template == null)
            {
                Log.Error($"there is no {name} in the global pool");
            }
        }

        return template == null ? null : pool.Spawn(template, out _);
    }
}
