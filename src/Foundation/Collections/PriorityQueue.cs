/*
 * Stores a binary tree in a list, where the children of slot i sit at 2i + 1 and 2i + 2, and no
 * parent is greater than its child. Push lifts a new element from the end, and Pop puts the last
 * one at the root and sinks it. Top and Pop throw on an empty heap.
 */
using System;
using System.Collections.Generic;

namespace Common.Core.DataStructs;

/// <summary>Binary min-heap. Its sift rules decide the order of equal elements, which every client must share.</summary>
public sealed class PriorityQueue<T> where T : IComparable<T>
{
    private readonly List<T> mHeap = [];

    public void Push(T value)
    {
        mHeap.Add(value);
        var at = mHeap.Count - 1;
        // Stops at the root too, since Parent(0) is 0 and the value compares equal to itself.
        // Equal elements don't swap.
        for (var parent = Parent(at); mHeap[parent].CompareTo(value) > 0; parent = Parent(at))
        {
            Swap(at, parent);
            at = parent;
        }
    }

    public void Pop()
    {
        var last = mHeap.Count - 1;
        mHeap[0] = mHeap[last];
        mHeap.RemoveAt(last);

        var at = 0;
        while (true)
        {
            var child = MinIndex(Left(at), Right(at));
            if (child < 0 || mHeap[at].CompareTo(mHeap[child]) <= 0)
            {
                return;
            }

            Swap(at, child);
            at = child;
        }
    }

    public T Top() => mHeap[0];

    public bool Empty() => mHeap.Count == 0;

    public int Size() => mHeap.Count;

    public void Clear() => mHeap.Clear();

    public int Left(int i) => (2 * i) + 1 < mHeap.Count ? (2 * i) + 1 : -1;

    public int Right(int i) => (2 * i) + 2 < mHeap.Count ? (2 * i) + 2 : -1;

    public int Parent(int i) => i == 0 ? 0 : (i - 1) / 2;

    public int MinIndex(int l, int r)
    {
        if (l < 0 || r < 0)
        {
            return l < 0 ? r : l;
        }

        // On a tie the right child wins; changing this changes the order of equal elements.
        return mHeap[l].CompareTo(mHeap[r]) < 0 ? l : r;
    }

    private void Swap(int a, int b) => (mHeap[a], mHeap[b]) = (mHeap[b], mHeap[a]);
}
