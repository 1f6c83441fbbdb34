using System;
using System.Collections.Generic;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>
/// Hands out display objects by the path of their template, new or used before. Holds the templates of one floor.
/// </summary>
public sealed partial class ResourceCacheManager : Component
{
    private const string PoolName = "ResourceCache";
    private const long LowMemory = 1024L * 1024 * 1024;

    private static ResourceCacheManager instance;

    private readonly Dictionary<string, GameObject> cachedPrefab = [];
    private readonly Queue<(string Path, PreLoadType Type)> asyncQueue = new();
    private ObjectPool objPool;

    // Counts up with every clearing, so that a load under way then finds its result unwanted.
    private int generation;
    private bool loading;

    public static ResourceCacheManager Instance
    {
        get
        {
            if (!instance.IsAlive())
            {
                instance = new GameObject("resource_cache_manager").AddComponent<ResourceCacheManager>();
            }

            return instance;
        }
    }

    /// <summary>Such a device keeps nothing for later use.</summary>
    public bool IsLowMemoryDevice { get; set; } = GC.GetGCMemoryInfo().TotalAvailableMemoryBytes < LowMemory;

    public GameObject SpawnGameoObjectByResourcePath(string path, bool isRecyle) => SpawnGameoObjectByResourcePath(path, isRecyle, true, out _);

    /// <summary>An active instance of the template at the path, or null when there is none.</summary>
    public GameObject SpawnGameoObjectByResourcePath(string path, bool isRecyle, bool sendInvoke, out bool isNewInstance)
    {
        isNewInstance = false;
        if (string.IsNullOrEmpty(path))
        {
            Log.Error(path + " is not exist!");
            return null;
        }

        if (!cachedPrefab.TryGetValue(path, out var template))
        {
            var request = new AssetRequestInfo(path, false);
            template = Templates.Load(path);
            request.RecordObject(template);
            if (template == null)
            {
                ReportMissing(path);
                return null;
            }

            cachedPrefab.Add(path, template);
        }

        var obj = SpawnGameoObjectByPrefab(template, isRecyle, sendInvoke, out isNewInstance);
        obj?.SetActive(true);
        return obj;
    }

    public GameObject SpawnGameoObjectByPrefab(GameObject template, bool isRecyle, bool sendInvoke, out bool isNewInstance)
    {
        if (IsLowMemoryDevice || !isRecyle)
        {
            isNewInstance = true;
            return GameObject.Instantiate(template);
        }

        var obj = objPool.Spawn(template, out isNewInstance);
        if (sendInvoke && !isNewInstance)
        {
            obj.Send<IDisplaySpawned>(static receiver => receiver.OnDisplaySpawned());
        }

        return obj;
    }

    /// <summary>Back to the pool it came from, or destroyed. Harmless a second time.</summary>
    public void DeSpawnOrDestroyGameObject(GameObject obj)
    {
        if (!obj.IsAlive())
        {
            return;
        }

        obj.Send<IDisplayDeSpawned>(static receiver => receiver.OnDisplayDeSpawned());
        if (objPool.IsSpawned(obj))
        {
            if (!IsGameObjectDeSpawned(obj))
            {
                objPool.Despawn(obj);
            }
        }
        else if (!objPool.IsReturned(obj))
        {
            GameObject.Destroy(obj);
        }
    }

    public bool IsGameObjectDeSpawned(GameObject obj) => !obj.ActiveSelf;

    /// <summary>Forgets templates and instances; a load under way is not kept.</summary>
    public void ClearAll()
    {
        StopAllRoutines();
        generation++;
        loading = false;
        cachedPrefab.Clear();
        asyncQueue.Clear();
        objPool.Destroy();
        objPool = new ObjectPool(PoolName);
    }

    protected override void Awake() => objPool = new ObjectPool(PoolName);

    protected override void Update()
    {
        if (!loading)
        {
            FindNextAsyncTaskAndExcute();
        }
    }

    private static void ReportMissing(string path) => Log.Error($"Want to load obj {path} but not exist!!");
}
