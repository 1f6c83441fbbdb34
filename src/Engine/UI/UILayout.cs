using System.Collections.Generic;

namespace Gravenmoor.Engine;

/// <summary>Works out places and sizes of the widgets that have changed, once a frame. Where nothing changed nothing runs.</summary>
internal static class UILayout
{
    private static readonly List<UIRect> queue = [];
    private static readonly List<UIRect> batch = [];
    private static bool running;

    public static void Add(UIRect rect)
    {
        if (!rect.Queued)
        {
            rect.Queued = true;
            queue.Add(rect);
        }
    }

    /// <summary>Children came, went or changed places: their row, column or grid arranges them anew.</summary>
    public static void ChildrenChanged(Transform parent)
    {
        if (parent?.GameObject.GetComponent<UIRect>() is { } rect)
        {
            rect.MarkDirty();
        }
    }

    public static void Run()
    {
        if (queue.Count == 0 || running)
        {
            return;
        }

        running = true;

        // What is placed may grow and ask again; a few rounds settle it.
        for (var round = 0; round < 4 && queue.Count > 0; round++)
        {
            batch.Clear();
            batch.AddRange(queue);
            queue.Clear();
            batch.Sort(static (a, b) => Depth(a) - Depth(b));
            foreach (var rect in batch)
            {
                // An outer one may have placed it already.
                if (rect.Queued && rect.Alive && rect.GameObject.ActiveInHierarchy)
                {
                    rect.Arrange(rect.Parent);
                }

                rect.Queued = false;
            }
        }

        running = false;
    }

    public static void Clear()
    {
        queue.Clear();
        running = false;
    }

    private static int Depth(UIRect rect)
    {
        var depth = 0;
        for (var at = rect.Transform.Parent; at != null; at = at.Parent)
        {
            depth++;
        }

        return depth;
    }
}
