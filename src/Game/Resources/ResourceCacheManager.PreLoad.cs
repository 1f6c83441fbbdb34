/*
 * Loads templates into cachedPrefab ahead of their first display. The PreLoad methods gather paths
 * and put them in asyncQueue, which by itself starts no load. FindNextAsyncTaskAndExcute starts
 * one load, and Finish stores its result and calls it again, so the queue empties one by one. The
 * loading flag marks a load under way, and generation tells whether its result is still wanted.
 */
using System.Collections.Generic;
using System.Numerics;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

// Templates loaded ahead, one at a time, before their first display is due.
public sealed partial class ResourceCacheManager
{
    // Out of every camera's sight.
    private static readonly Vector3 storage = new(0, 5000, 0);

    /// <summary>Copies of effects by their template, for all floors to come.</summary>
    private readonly Dictionary<GameObject, GameObject> effects = [];

    /// <summary>
    /// A path can be queued twice before it is loaded; the second is skipped on leaving the queue
    /// if the first has been cached by then.
    /// </summary>
    public void PreLoadPrefabByResourcePath(string path, PreLoadType type)
    {
        if (!string.IsNullOrEmpty(path) && !cachedPrefab.ContainsKey(path))
        {
            asyncQueue.Enqueue((path, type));
        }
    }

    public void PreLoadByPreLoadAssetData(PreLoadAssetData preLoad)
    {
        // These are asset paths and must first become resource paths, the form in which
        // cachedPrefab knows them; those of FinalPath are used as they are.
        foreach (var (path, type) in preLoad.OriginPath)
        {
            PreLoadPrefabByResourcePath(GameLogic.MethodExtension.AssetsPathToBuildResourcePath(path), type);
        }

        foreach (var (path, type) in preLoad.FinalPath)
        {
            PreLoadPrefabByResourcePath(path, type);
        }
    }

    /// <summary>What an equipment shows when it is carried and used.</summary>
    public void PreLoadAssetByEquip(EquipData data)
    {
        var preLoad = new PreLoadAssetData();
        preLoad.PreLoad(data);
        PreLoadByPreLoadAssetData(preLoad);
    }

    /// <summary>The monsters that wait on this floor, its boss included.</summary>
    public void PreLoadAssetByLevelMonsters()
    {
        var preLoad = new PreLoadAssetData();
        foreach (var group in GameLogic.GameManager.Instance.RoomFlow.GetAllBattleGroupID())
        {
            // Group 0 stands for no battle and is passed over silently; any other group without
            // batches is logged and then treated as empty.
            var batches = group == 0 ? [] : BattleGroupDatabase.Instance.Get(group)?.batches;
            if (group != 0 && batches == null)
            {
                Log.Error($"can not find battle group {group}");
            }

            foreach (var batch in batches ?? [])
            {
                foreach (var item in batch.items ?? [])
                {
                    preLoad.PreLoadMonster(item.monsterID);
                }
            }
        }

        if (LogicSceneChangeManager.Instance.IsEndLevel)
        {
            preLoad.PreLoadMonster(BossTrigger.CurrentLevelBossID);
        }

        PreLoadByPreLoadAssetData(preLoad);
    }

    private void FindNextAsyncTaskAndExcute()
    {
        // Cleared first, or the loop would not run. It passes over cached paths until a load
        // begins, and the flag then stays set until Finish comes back here.
        loading = false;
        while (!loading && asyncQueue.TryDequeue(out var task))
        {
            // A display may have needed it meanwhile.
            if (!cachedPrefab.ContainsKey(task.Path))
            {
                loading = true;
                LoadLater(task.Path, task.Type, generation);
            }
        }
    }

    private void LoadLater(string path, PreLoadType type, int wanted)
    {
        // Made before the request, because it notes the starting time.
        var request = new AssetRequestInfo(path, true);
        Templates.LoadAsync(path, template =>
        {
            request.RecordObject(template);
            // If generation has changed since the start, the template is dropped: it is neither
            // cached, nor does it move the queue on.
            if (wanted == generation)
            {
                Finish(path, type, template);
            }
        });
    }

    private void Finish(string path, PreLoadType type, GameObject template)
    {
        if (template == null)
        {
            ReportMissing(path);
        }
        else
        {
            // Effects are cached as prepared copies, except on devices with little memory, which
            // keep the plain template and save the copy.
            cachedPrefab[path] = type == PreLoadType.Effect && !IsLowMemoryDevice ? PrepareEffect(template) : template;
        }

        // Runs after a missing template too, so that one bad path does not hold up the rest.
        FindNextAsyncTaskAndExcute();
    }

    /// <summary>A copy whose instances go back to the pool by themselves.</summary>
    private GameObject PrepareEffect(GameObject template)
    {
        // One copy serves each template, so loading it again on a later floor adds no second one.
        if (effects.TryGetValue(template, out var copy))
        {
            return copy;
        }

        copy = Templates.Build(() => GameObject.Instantiate(template));
        // The copy is itself a template and not meant to be seen, so it is switched off and put
        // far away.
        copy.SetActive(false);
        copy.GetOrAddComponent<AutoDestroy>();
        copy.Transform.LocalPosition = storage;
        effects.Add(template, copy);
        return copy;
    }
}
