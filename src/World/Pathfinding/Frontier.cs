using System;

namespace OvPathfinding;

/// <summary>
/// The nodes a search has yet to expand, cheapest first. How equal priorities leave it decides between equally good
/// paths, so the order of these comparisons is part of the game.
/// </summary>
internal sealed class Frontier(int capacity)
{
    private Entry[] heap = new Entry[capacity + 1];
    private int count;

    /// <summary>The bits of positive floats sort like the floats, and compare without a branch.</summary>
    private record struct Entry(int Priority, int Node);

    public void Clear() => count = 0;

    public void Enqueue(int node, float cost)
    {
        var priority = BitConverter.SingleToInt32Bits(cost);
        if (++count == heap.Length)
        {
            Array.Resize(ref heap, heap.Length * 2);
        }

        var entries = heap;
        var slot = count;
        while (slot > 1 && !(entries[slot >> 1].Priority < priority))
        {
            entries[slot] = entries[slot >> 1];
            slot >>= 1;
        }

        entries[slot] = new Entry(priority, node);
    }

    public bool TryDequeue(out int node)
    {
        if (count == 0)
        {
            node = -1;
            return false;
        }

        var entries = heap;
        node = entries[1].Node;
        var last = entries[count--];
        var slot = 1;
        for (var child = 2; child <= count; child *= 2)
        {
            // Which child is smaller is anyone's guess: added up, not branched on. The entry behind the last one is `last`.
            child += entries[child + 1].Priority < entries[child].Priority ? 1 : 0;
            if (entries[child].Priority >= last.Priority)
            {
                break;
            }

            entries[slot] = entries[child];
            slot = child;
        }

        entries[slot] = last;
        return true;
    }
}
