using System;
using System.Collections;
using System.Collections.Generic;

namespace Common;

/// <summary>Walks two parallel lists as pairs; entries added during the walk are visited too.</summary>
public struct ListPairEnumerator<TKey, TValue>(List<TKey> keys, List<TValue> values) : IEnumerator<KeyValuePair<TKey, TValue>>
{
    private int index = -1;

    public readonly KeyValuePair<TKey, TValue> Current => new(keys[index], values[index]);

    readonly object IEnumerator.Current => Current;

    public bool MoveNext() => ++index < keys.Count;

    public readonly void Reset() => throw new NotSupportedException();

    public readonly void Dispose()
    {
    }
}
