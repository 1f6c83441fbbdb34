/*
 * Implements a dictionary over two lists in which the same index holds a key and its value, so
 * each change must touch both alike. Look-ups go through IndexOfKey, whose cost grows with the
 * number of entries. After a load, OnAfterDeserialize has to run before the pairs are used, as it
 * evens out the lengths; subclasses choose the filler with GetDefaultTValue.
 */
using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Common;

namespace PewterTools;

/// <summary>Pairs kept in two parallel lists, the shape in which assets store them. Look-ups search from the front.</summary>
public class SerializableDictionary<TKey, TValue> : IDictionary<TKey, TValue> where TKey : notnull
{
    protected readonly List<TKey> keys = [];
    protected readonly List<TValue> values = [];

    public int Count => keys.Count;

    public bool IsReadOnly => false;

    /// <summary>
    /// The live list: whoever adds or removes here must do the same in Values.
    /// </summary>
    public List<TKey> Keys => keys;

    public List<TValue> Values => values;

    ICollection<TKey> IDictionary<TKey, TValue>.Keys => keys;

    ICollection<TValue> IDictionary<TKey, TValue>.Values => values;

    public TValue this[TKey key]
    {
        get => TryGetIndex(key, out var index) ? values[index] : throw new KeyNotFoundException(key.ToString());
        set => Set(key, value);
    }

    public bool TryGetIndex(TKey key, out int index)
    {
        index = IndexOfKey(key);
        return index >= 0;
    }

    /// <summary>
    /// Where a key stands twice, the first entry is the one found.
    /// </summary>
    public int IndexOfKey(TKey key) => keys.IndexOf(key);

    public TValue GetValue(TKey key) => this[key];

    public void Set(TKey key, TValue value)
    {
        if (TryGetIndex(key, out var index))
        {
            values[index] = value;
            return;
        }

        keys.Add(key);
        values.Add(value);
    }

    /// <summary>
    /// Replaces the value of a key that is there, where the standard Dictionary would throw.
    /// </summary>
    public void Add(TKey key, TValue value) => Set(key, value);

    public void Add(KeyValuePair<TKey, TValue> item) => Set(item.Key, item.Value);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value)
    {
        var found = TryGetIndex(key, out var index);
        value = found ? values[index] : default;
        return found;
    }

    public bool ContainsKey(TKey key) => IndexOfKey(key) >= 0;

    public bool Contains(KeyValuePair<TKey, TValue> item) => ContainsKey(item.Key);

    public bool Remove(TKey key)
    {
        if (!TryGetIndex(key, out var index))
        {
            return false;
        }

        // Later entries move up one index, so the order of the rest stays.
        keys.RemoveAt(index);
        values.RemoveAt(index);
        return true;
    }

    public bool Remove(KeyValuePair<TKey, TValue> item) => Remove(item.Key);

    /// <summary>Gives an entry another key in its place.</summary>
    public void Rename(TKey from, TKey to)
    {
        if (TryGetIndex(from, out var index))
        {
            keys[index] = to;
        }
    }

    public void Clear()
    {
        keys.Clear();
        values.Clear();
    }

    public TKey[] GetKeys() => keys.ToArray();

    public TValue[] GetValues() => values.ToArray();

    /// <summary>
    /// A copy, in which later changes don't show. It throws if a key stands twice in the lists.
    /// </summary>
    public Dictionary<TKey, TValue> AsDictionary() => this.ToDictionary(entry => entry.Key, entry => entry.Value);

    public void CopyTo(KeyValuePair<TKey, TValue>[] array, int arrayIndex)
    {
        foreach (var entry in this)
        {
            array[arrayIndex++] = entry;
        }
    }

    public virtual void OnBeforeSerialize()
    {
    }

    /// <summary>Makes the lists equally long after a load.</summary>
    public virtual void OnAfterDeserialize()
    {
        // Three keys with one value get two default values; two keys with five values lose the
        // last three below.
        while (values.Count < keys.Count)
        {
            values.Add(GetDefaultTValue());
        }

        // The loop above leaves at least as many values as keys, so the count is not negative.
        values.RemoveRange(keys.Count, values.Count - keys.Count);
    }

    public ListPairEnumerator<TKey, TValue> GetEnumerator() => new(keys, values);

    IEnumerator<KeyValuePair<TKey, TValue>> IEnumerable<KeyValuePair<TKey, TValue>>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// Gives null for reference types, so override it where a loaded entry needs a real object.
    /// </summary>
    protected virtual TValue GetDefaultTValue() => default!;
}
