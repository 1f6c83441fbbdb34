using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Common;

/// <summary>
/// Keeps its entries in the order they were added and looks keys up by hash. Walking by index
/// (<see cref="GetValue"/> while below <see cref="Count"/>) allocates nothing and also visits what is added meanwhile.
/// </summary>
public sealed class OptimizedSortedDictionary<TKey, TValue> : IDictionary<TKey, TValue> where TKey : notnull
{
    private readonly List<TKey> keys = [];
    private readonly List<TValue> values = [];
    private readonly Dictionary<TKey, TValue> dic = [];

    public int Count => dic.Count;

    public bool IsReadOnly => false;

    public List<TKey> Keys => keys;

    public List<TValue> Values => values;

    ICollection<TKey> IDictionary<TKey, TValue>.Keys => keys;

    ICollection<TValue> IDictionary<TKey, TValue>.Values => values;

    public TValue this[TKey key]
    {
        get => dic[key];
        set => Add(key, value);
    }

    public List<TKey> GetKeys() => keys;

    public List<TValue> GetValues() => values;

    public TValue GetValue(int index) => values[index];

    /// <summary>Adds at the end, or replaces the value of a key that is there and leaves its place.</summary>
    public void Add(TKey key, TValue value)
    {
        if (dic.TryAdd(key, value))
        {
            keys.Add(key);
            values.Add(value);
            return;
        }

        dic[key] = value;
        values[keys.IndexOf(key)] = value;
    }

    public void Add(KeyValuePair<TKey, TValue> item) => Add(item.Key, item.Value);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => dic.TryGetValue(key, out value);

    public bool ContainsKey(TKey key) => dic.ContainsKey(key);

    public bool Contains(KeyValuePair<TKey, TValue> item) => dic.ContainsKey(item.Key);

    public bool Remove(TKey key)
    {
        if (!dic.Remove(key))
        {
            return false;
        }

        var index = keys.IndexOf(key);
        keys.RemoveAt(index);
        values.RemoveAt(index);
        return true;
    }

    public bool Remove(KeyValuePair<TKey, TValue> item) => Remove(item.Key);

    public void Clear()
    {
        keys.Clear();
        values.Clear();
        dic.Clear();
    }

    public void CopyTo(KeyValuePair<TKey, TValue>[] array, int arrayIndex)
    {
        foreach (var entry in this)
        {
            array[arrayIndex++] = entry;
        }
    }

    public ListPairEnumerator<TKey, TValue> GetEnumerator() => new(keys, values);

    IEnumerator<KeyValuePair<TKey, TValue>> IEnumerable<KeyValuePair<TKey, TValue>>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
