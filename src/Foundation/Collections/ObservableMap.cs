using System;
using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Common;

public enum MapChange
{
    Add,
    Replace,
    Remove,

    /// <summary>All entries are gone at once; the key and value say nothing.</summary>
    Clear,
}

/// <summary>A map that screens watch; an entry set to the value that it has tells nobody.</summary>
public sealed class ObservableMap<TKey, TValue> : ObservableBase, IReadOnlyDictionary<TKey, TValue> where TKey : notnull
{
    private readonly Dictionary<TKey, TValue> entries = [];

    /// <summary>Told of every entry that changes, for who shows them one by one.</summary>
    public event Action<MapChange, TKey, TValue>? EntryChanged;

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

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => entries.TryGetValue(key, out value);

    public bool Remove(TKey key)
    {
        var removed = Take(key);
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
            EntryChanged?.Invoke(MapChange.Clear, default!, default!);
            Notify();
        }
    }

    /// <summary>Becomes equal to <paramref name="all"/>, of which nothing is an empty map; only what differs is touched, and old entries go last.</summary>
    public void CopyFrom(IReadOnlyDictionary<TKey, TValue>? all)
    {
        if (all == null)
        {
            Clear();
            return;
        }

        var changed = false;
        foreach (var (key, value) in all)
        {
            changed |= Put(key, value);
        }

        foreach (var key in new List<TKey>(entries.Keys))
        {
            changed |= !all.ContainsKey(key) && Take(key);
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
        var isThere = entries.TryGetValue(key, out var old);
        if (isThere && EqualityComparer<TValue>.Default.Equals(old, value))
        {
            return false;
        }

        entries[key] = value;
        EntryChanged?.Invoke(isThere ? MapChange.Replace : MapChange.Add, key, value);
        return true;
    }

    private bool Take(TKey key)
    {
        if (!entries.Remove(key, out var old))
        {
            return false;
        }

        EntryChanged?.Invoke(MapChange.Remove, key, old);
        return true;
    }
}
