/*
 * Looks up animation actions by a key such as "3/run" and turns them into the FinalActionData that
 * is played. Init builds the shared instance and registers the keys that the collection lists;
 * GetAction then reads a skeleton's own resource the first time one of its actions is asked for.
 * GetFinalAction and CopyAction go through GetAction, so they may load too. ClearSample drops the
 * records but keeps the keys, and the next look-up loads them again.
 */
using System.Collections.Concurrent;

namespace GameLogic;

/// <summary>The actions of one skeleton; their records are loaded with its sample.</summary>
public struct SkeletonActionData
{
    /// <summary>1 or more.</summary>
    public int id;

    public string name;
    public SkeletonActionDataItem[] actions;
}

public struct SkeletonActionDataItem
{
    public string name;
    public ActionData data;
}

public class ActionDataCollection
{
    public SkeletonActionData[] skeletonDatas = [];
}

public class ActionDataSample
{
    public string skeletonName;
    public SkeletonActionDataItem[] actions;
}

/// <summary>The actions of every skeleton, under "{skeleton id}/{name}"; a skeleton's records load on first use.</summary>
public class ActionDatabase
{
    public const string resPath = "all_actions";

    private readonly ConcurrentDictionary<int, bool> sampleLoaded = [];
    /// <summary>
    /// Tells which skeleton's sample holds a key. Its keys outlive ClearSample, so HasAction
    /// answers without loading anything.
    /// </summary>
    private readonly ConcurrentDictionary<string, int> actionsFromSkeletonID = [];
    private SkeletonActionData[] skeletonDatas = [];

    public static ActionDatabase Instance { get; private set; }

    public ConcurrentDictionary<string, ActionData> AllActions { get; } = [];

    public static void Init(ActionDataCollection collection)
    {
        Instance = new ActionDatabase { skeletonDatas = collection?.skeletonDatas ?? [] };
        foreach (var skeleton in Instance.skeletonDatas)
        {
            Instance.LoadActions(skeleton.id, skeleton.actions);
        }
    }

    public void LoadActions(int id, SkeletonActionDataItem[] actions)
    {
        foreach (var item in actions ?? [])
        {
            var key = $"{id}/{item.name}";
            AllActions[key] = item.data;
            actionsFromSkeletonID[key] = id;
        }
    }

    public bool HasAction(string name) => actionsFromSkeletonID.ContainsKey(name);

    public ActionData GetAction(string name)
    {
        if (!actionsFromSkeletonID.TryGetValue(name, out var skeleton))
        {
            Log.Warning($"action not exist : {name}");
            return null;
        }

        if (!sampleLoaded.ContainsKey(skeleton))
        {
            lock (sampleLoaded)
            {
                if (!sampleLoaded.ContainsKey(skeleton))
                {
                    LoadActions(skeleton, ContentSerializer.ReadResource<ActionDataSample>($"{Database.ResourceRoot}{resPath}/{skeleton}")?.actions);
                    // Set only after the records are in, since other threads read this flag
                    // without the lock and go straight on to AllActions. A missing sample is
                    // flagged too, so it is not read again at every look-up.
                    sampleLoaded[skeleton] = true;
                }
            }
        }

        return AllActions[name];
    }

    /// <summary>The action as it is played; all zero when there is none.</summary>
    public FinalActionData GetFinalAction(string name)
    {
        var action = string.IsNullOrEmpty(name) ? null : GetAction(name);
        if (action == null)
        {
            return default;
        }

        var result = action.ToFinalData();
        result.ActionID = name;
        return result;
    }

    /// <summary>Completes an attack with the animation and timings of its catalogue action.</summary>
    public void CopyAction(ref FinalActionData target, string name, FP recoil)
    {
        if (!string.IsNullOrEmpty(name) && GetAction(name) is { } action)
        {
            target.Copy(action.ToFinalData());
        }

        // The caller's recoil wins over the catalogue's and begins with the shot: with recoil 2
        // and a fireDelay of 0.3, recoilDelay becomes 0.3. This must follow the copy, which brings
        // the timings. Zero changes nothing.
        if (recoil != FP.Zero)
        {
            target.recoil = recoil;
            target.recoilDelay = target.fireDelay;
        }
    }

    /// <summary>
    /// An unknown name gives a default struct, recognisable by id 0, as real ids start at 1.
    /// </summary>
    public SkeletonActionData GetSkeleton(string skeletonName) => Array.Find(skeletonDatas, skeleton => skeleton.name == skeletonName);

    public void ClearSample()
    {
        foreach (var name in AllActions.Keys)
        {
            AllActions[name] = null;
        }

        sampleLoaded.Clear();
    }
}
