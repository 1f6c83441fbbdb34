using System;
using System.Collections.Generic;
using System.Linq;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>When a badge is seen, and what a look at its place does to it.</summary>
public enum RedDotRule
{
    Never = 0,

    /// <summary>As long as there is a reason.</summary>
    StillExist = 1,

    /// <summary>Until it is clicked; it comes back after the next run.</summary>
    ClearButRefreshByLoad = 2,

    /// <summary>Until it is clicked; it comes back with the next start of the program.</summary>
    ClearButRefreshByRestart = 3,

    /// <summary>Until it is clicked, for good.</summary>
    ClearAndWouldNotShow = 4,
}

/// <summary>Something that wears a badge.</summary>
public interface IRedDotEntity
{
    GameObject GetHint();

    RedDotRule GetRule();
}

/// <summary>Something that wears several badges, which are seen together.</summary>
public interface IRedDotEntities
{
    GameObject[] GetHints();
}

/// <summary>A place of the hall that may want the player's attention. It counts its own reasons and those of all places below it.</summary>
public sealed class RedDotNode(string path, Func<int> getCalculateRedDotNum) : IComparable<RedDotNode>
{
    private int lastSelfDotNum = -1;

    public IRedDotEntity Entity { get; private set; }

    public RedDotNode ParentNode { get; private set; }

    public string Path => path;

    /// <summary>It has reasons of its own.</summary>
    public bool Counts => getCalculateRedDotNum != null;

    public bool Clicked { get; set; }

    /// <summary>Its own reasons are to be counted anew.</summary>
    public bool Dirty { get; set; } = true;

    /// <summary>Of such siblings only the first one with a reason wears its badge.</summary>
    public bool Grouped { get; set; }

    public int Priority { get; set; }

    public OrderedDictionary<string, RedDotNode> ChildNode { get; } = [];

    public int LastShowDotNum { get; private set; } = -1;

    internal IDisposable Subscribe { get; set; }

    public void BindEntity(IRedDotEntity entity) => Entity = entity;

    public void UnBindEntity() => Entity = null;

    public void RegistParentNode(RedDotNode parent)
    {
        ParentNode = parent;
        if (parent != null)
        {
            parent.ChildNode[path] = this;
        }
    }

    /// <summary>Counts what has changed and brings the badges up to date.</summary>
    public int RefreshRedDotNumInChild()
    {
        if (Dirty)
        {
            lastSelfDotNum = getCalculateRedDotNum?.Invoke() ?? 0;
            Dirty = false;
        }

        var total = lastSelfDotNum;
        SortedDictionary<RedDotNode, int> group = null;
        foreach (var child in ChildNode.Values)
        {
            var num = child.RefreshRedDotNumInChild();
            total += num;
            if (child.Grouped)
            {
                group ??= [];
                group[child] = num;
            }
        }

        ShowFirstOf(group);
        if (total != LastShowDotNum)
        {
            RefreshRedDotIcon(Entity, total);
            LastShowDotNum = total;
        }

        return total;
    }

    public void RefreshUI() => RefreshRedDotIcon(Entity, LastShowDotNum);

    public void Hide(bool justSelf)
    {
        foreach (var hint in HintsOf(Entity))
        {
            hint.SetActive(false);
        }

        if (!justSelf)
        {
            foreach (var child in ChildNode.Values)
            {
                child.Hide(false);
            }
        }
    }

    public void DoDestroy()
    {
        Subscribe?.Dispose();
        ParentNode?.ChildNode.Remove(path);
    }

    /// <summary>The highest priority comes first.</summary>
    public int CompareTo(RedDotNode other) => other == null ? -1 : other.Priority - Priority;

    private static IEnumerable<GameObject> HintsOf(IRedDotEntity entity)
    {
        var hints = entity is IRedDotEntities several ? several.GetHints() ?? [] : [entity?.GetHint()];
        return hints.Where(static hint => hint.IsAlive());
    }

    private static void ShowFirstOf(SortedDictionary<RedDotNode, int> group)
    {
        var found = false;
        foreach (var (child, num) in group ?? [])
        {
            if (num > 0 && !found)
            {
                found = true;
            }
            else
            {
                child.Hide(false);
                child.LastShowDotNum = 0;
            }
        }
    }

    private void RefreshRedDotIcon(IRedDotEntity entity, int num)
    {
        foreach (var hint in HintsOf(entity))
        {
            hint.SetActive(entity.GetRule() switch
            {
                RedDotRule.Never => false,
                RedDotRule.StillExist => num > 0,
                RedDotRule.ClearButRefreshByLoad => num > 0 && !Clicked,
                RedDotRule.ClearButRefreshByRestart => num > 0 && !RedDotManager.ClickedThisStart(path),
                RedDotRule.ClearAndWouldNotShow => num > 0 && !RedDotManager.ClickedInHistory(path),
                _ => hint.ActiveSelf,
            });
        }
    }
}
