using System;
using System.Collections.Generic;
using Common;
using GameLogic;
using purchase;

namespace Brindlex.UI;

/// <summary>
/// The badges of the hall: a tree of places by their dotted paths. A screen binds what wears a badge to a path, and says
/// when the player has been there; what wants his attention stands in RedDotManager.Tree.
/// </summary>
public static partial class RedDotManager
{
    private static readonly OrderedDictionary<string, RedDotNode> pathNodeDic = [];
    private static readonly HashSet<string> forceRefreshUI = [];

    /// <summary>Kept as long as the program runs.</summary>
    private static readonly HashSet<string> clickedNodesThisStart = [];
    private static readonly Dictionary<string, IRedDotEntity> delayBindRedDotButtons = [];
    private static bool shouldRefreshDirtyNodes;

    public static bool TreeBuilded { get; private set; }

    /// <summary>Clicks on places are told in the log.</summary>
    public static bool enableLog { get; set; }

    /// <summary>Changes whenever a run or a day begins.</summary>
    public static Observable<bool> onLoadNotification { get; } = new();

    private static HashSet<string> History => PlayerSaveData.Current.nodeClicked;

    /// <summary>All places.</summary>
    public static IEnumerable<RedDotNode> All => pathNodeDic.Values;

    public static void ReBuildNodeTree()
    {
        ClearAll();
        AddTree();
        TreeBuilded = true;
    }

    public static void ClearAll()
    {
        foreach (var node in pathNodeDic.Values)
        {
            node.Subscribe?.Dispose();
        }

        pathNodeDic.Clear();
        forceRefreshUI.Clear();
        delayBindRedDotButtons.Clear();
        shouldRefreshDirtyNodes = TreeBuilded = false;
    }

    /// <summary>Once per rendered frame of the hall.</summary>
    public static void Update()
    {
        if (!TreeBuilded)
        {
            return;
        }

        if (delayBindRedDotButtons.Count > 0)
        {
            foreach (var (path, entity) in delayBindRedDotButtons)
            {
                BindEntity(path, entity, false, 0);
            }

            delayBindRedDotButtons.Clear();
        }

        if (shouldRefreshDirtyNodes)
        {
            pathNodeDic[Path_Root].RefreshRedDotNumInChild();
            shouldRefreshDirtyNodes = false;
        }

        if (forceRefreshUI.Count > 0)
        {
            foreach (var path in forceRefreshUI)
            {
                pathNodeDic.GetValueOrDefault(path)?.RefreshUI();
            }

            forceRefreshUI.Clear();
        }
    }

    /// <summary>For screens that gather several places in one badge.</summary>
    public static bool HasReason(string path) => pathNodeDic.GetValueOrDefault(path) is { LastShowDotNum: > 0 };

    /// <param name="getCalculateRedDotNum">Counts the place's own reasons; none for a place that only gathers others.</param>
    /// <param name="getNotification">Says when they may have changed.</param>
    public static void AddNodeByPath(string path, Func<int> getCalculateRedDotNum = null, RedDotSource getNotification = null)
    {
        if (pathNodeDic.ContainsKey(path))
        {
            Log.Error("已经存在路径：" + path);
            return;
        }

        var node = new RedDotNode(path, getCalculateRedDotNum);
        pathNodeDic.Add(path, node);
        node.RegistParentNode(ParentOf(path));
        node.Subscribe = getNotification?.Invoke(() => MarkNodeDirty(path));
        shouldRefreshDirtyNodes = true;
    }

    public static void RemoveNodeByPath(string path)
    {
        if (pathNodeDic.Remove(path, out var node))
        {
            node.DoDestroy();
        }
        else
        {
            Log.Error("删除的路径不存在：" + path);
        }
    }

    public static void BindEntity(string path, IRedDotEntity entity, bool grouped, int priority)
    {
        if (!string.IsNullOrEmpty(path) && Find(path) is { } node)
        {
            node.BindEntity(entity);
            (node.Grouped, node.Priority) = (grouped, priority);
            forceRefreshUI.Add(path);
        }
    }

    public static void UnBindEntity(string path) => Find(path)?.UnBindEntity();

    /// <summary>For screens that may be there before the tree is.</summary>
    public static void AddDelayBindRedDotButton(string path, IRedDotEntity entity) => delayBindRedDotButtons[path] = entity;

    public static void MarkNodeDirty(string path)
    {
        for (var node = Find(path); node != null; node = node.ParentNode)
        {
            node.Dirty = shouldRefreshDirtyNodes = true;
        }
    }

    public static void RecalculateWithChild(string path)
    {
        if (Find(path) is { } node)
        {
            MarkWithChildren(node);
        }
    }

    /// <summary>The player has opened the place.</summary>
    /// <param name="markClickedInHistory">Its badge never comes back.</param>
    /// <param name="force">Even if there was no reason to.</param>
    public static void MarkNodeClicked(string path, bool markClickedInHistory = false, bool force = false)
    {
        if (enableLog && !pathNodeDic.ContainsKey(path))
        {
            Log.Error($"RedDot:{path} not find");
        }

        if (pathNodeDic.TryGetValue(path, out var node))
        {
            if (node.RefreshRedDotNumInChild() == 0 && !force)
            {
                return;
            }

            if (enableLog)
            {
                Log.Info("RedDot-Clicked:" + path);
            }

            node.Clicked = shouldRefreshDirtyNodes = true;
            forceRefreshUI.Add(path);
            clickedNodesThisStart.Add(path);
        }

        if (markClickedInHistory)
        {
            PlayerSaveData.Current.nodeClicked ??= [];
            History.Add(path);
            if (node != null)
            {
                // Some places count only who has never been there.
                MarkNodeDirty(path);
            }

            ServiceNetworkManager.Instance.Service.NodeClickedAsync(new PlayerRequestNodeClicked { path = path }, keepOneInstance: false);
        }
    }

    public static bool ClickedInHistory(string path) => History?.Contains(path) == true;

    public static bool ClickedThisStart(string path) => clickedNodesThisStart.Contains(path);

    /// <summary>A run begins, or a day.</summary>
    public static void OnLoading()
    {
        if (enableLog)
        {
            Log.Info("Red Dot:" + nameof(OnLoading));
        }

        onLoadNotification.Value = !onLoadNotification.Value;
        foreach (var (path, node) in pathNodeDic)
        {
            if (node.Clicked && node.Entity?.GetRule() == RedDotRule.ClearButRefreshByLoad)
            {
                node.Clicked = false;
                forceRefreshUI.Add(path);
            }
        }
    }

    private static RedDotNode Find(string path)
    {
        if (!pathNodeDic.TryGetValue(path ?? "", out var node))
        {
            Log.Error(path + "树节点不存在！");
        }

        return node;
    }

    private static RedDotNode ParentOf(string path)
    {
        var dot = path.LastIndexOf('.');
        if (dot < 0)
        {
            return null;
        }

        var parent = path[..dot];
        if (!pathNodeDic.ContainsKey(parent))
        {
            AddNodeByPath(parent);
        }

        return pathNodeDic[parent];
    }

    private static void MarkWithChildren(RedDotNode node)
    {
        node.Dirty = shouldRefreshDirtyNodes = true;
        foreach (var child in node.ChildNode.Values)
        {
            MarkWithChildren(child);
        }
    }
}
