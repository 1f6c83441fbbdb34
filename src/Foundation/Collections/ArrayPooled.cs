using System;

namespace Common;

/// <summary>
/// A growable array of reusable objects: <see cref="Clear"/> keeps them, and the next <see cref="GetObjectPooled"/>
/// calls hand the same ones out again as their last user left them.
/// </summary>
public sealed class ArrayPooled<T> where T : class, new()
{
    private const int _defaultCapacity = 4;
    private const int MaxArrayLength = 2146435071;

    private static readonly T[] _emptyArray = [];

    private T[] _items;
    private int _size;

    public ArrayPooled() => _items = _emptyArray;

    public ArrayPooled(int capacity)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(capacity);
        _items = capacity == 0 ? _emptyArray : new T[capacity];
    }

    public int Length => _size;

    public int Capacity
    {
        get => _items.Length;
        set
        {
            ArgumentOutOfRangeException.ThrowIfLessThan(value, _size);
            if (value == _items.Length)
            {
                return;
            }

            var items = value == 0 ? _emptyArray : new T[value];
            Array.Copy(_items, items, _size);
            _items = items;
        }
    }

    public T this[int index]
    {
        get
        {
            ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)index, (uint)_size, nameof(index));
            return _items[index];
        }
    }

    public T GetObjectPooled()
    {
        EnsureCapacity(_size + 1);
        return _items[_size++] ??= new T();
    }

    public void Clear() => _size = 0;

    /// <summary>The slots themselves, more of them than <see cref="Length"/>.</summary>
    public T[] GetArray() => _items;

    public void EnsureCapacity(int min)
    {
        if (_items.Length >= min)
        {
            return;
        }

        var capacity = _items.Length == 0 ? _defaultCapacity : (uint)_items.Length * 2;
        Capacity = Math.Max((int)Math.Min(capacity, MaxArrayLength), min);
    }
}
