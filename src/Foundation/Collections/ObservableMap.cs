using System;
using System.Collections;
using System.Collections.Generic;

namespace Common;

/// <summary>A map that screens watch; an entry set to the value that it has tells nobody.</summary>
public sealed class ObservableMap<TKey, TValue> : ObservableBase, IReadOnlyDictionary<TKey, TValue>
{
    private readonly Dictionary<TKey, TValue> entries = [];

    public int Count => entries.Count;

    public IEnumerable<TKey> Keys => entries.Keys;

    public IEnumerable<TValue> Values => entries.Values;

    public TValue this[TKey key]
    {
        get => entries[key];
        set
        {
            if (Put(key, value))
            {
                Notify();
            }
        }
    }

    public bool ContainsKey(TKey key) => entries.ContainsKey(key);

    public bool TryGetValue(TKey key, out TValue value) => entries.TryGetValue(key, out value);

    public bool Remove(TKey key)
    {
        var removed = entries.Remove(key);
        if (removed)
        {
            Notify();
        }

        return removed;
    }

    public void Clear()
    {
        if (entries.Count > 0)
        {
            entries.Clear();
            Notify();
        }
    }

    /// <summary>Becomes equal to <paramref name="all"/>, of which nothing is an empty map, and tells of it once if anything differed.</summary>
    public void CopyFrom(IReadOnlyDictionary<TKey, TValue> all)
    {
        var changed = false;
        foreach (var key in new List<TKey>(entries.Keys))
        {
            if (all?.ContainsKey(key) != true)
            {
                changed |= entries.Remove(key);
            }
        }

        foreach (var (key, value) in all ?? new Dictionary<TKey, TValue>())
        {
            changed |= Put(key, value);
        }

        if (changed)
        {
            Notify();
        }
    }

    public Dictionary<TKey, TValue>.Enumerator GetEnumerator() => entries.GetEnumerator();

    IEnumerator<KeyValuePair<TKey, TValue>> IEnumerable<KeyValuePair<TKey, TValue>>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private bool Put(TKey key, TValue value)
    {
        if (entries.TryGetValue(key, out var old) && EqualityComparer<TValue>.Default.Equals(old, value))
        {
            return false;
        }

        entries[key] = value;
        return true;
    }
}
