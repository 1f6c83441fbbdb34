/*
 * Lets code react to changed data through one parameterless callback, so listeners read the new
 * state from the source themselves. Subscribe returns a handle whose Dispose takes the callback
 * off again. Observable and ObservableList both change their data first and then call Notify,
 * which runs the listeners on the calling thread.
 */
using System;
using System.Collections;
using System.Collections.Generic;

namespace Common;

/// <summary>Tells its listeners after each change, before the changing call returns.</summary>
public abstract class ObservableBase
{
    private event Action? Changed;

    /// <summary>Calls back after each change until the returned listener is disposed.</summary>
    public IDisposable Subscribe(Action changed)
    {
        Changed += changed;
        return new Subscription(this, changed);
    }

    protected void Notify() => Changed?.Invoke();

    private sealed class Subscription(ObservableBase source, Action changed) : IDisposable
    {
        public void Dispose() => source.Changed -= changed;
    }
}

/// <summary>A value that screens watch.</summary>
public sealed class Observable<T>(T value = default!) : ObservableBase
{
    private T current = value;

    public T Value
    {
        get => current;
        set
        {
            // An equal value is neither stored nor told. Changing the inside of the object held
            // here therefore goes unnoticed.
            if (!EqualityComparer<T>.Default.Equals(current, value))
            {
                current = value;
                Notify();
            }
        }
    }

    public override string ToString() => $"{current}";
}

/// <summary>A list that screens watch.</summary>
public sealed class ObservableList<T> : ObservableBase, IReadOnlyList<T>
{
    private readonly List<T> items = [];

    public int Count => items.Count;

    public T this[int index]
    {
        get => items[index];
        set
        {
            // Unlike Observable, this tells the listeners even when the item equals the old one.
            items[index] = value;
            Notify();
        }
    }

    public void Add(T item)
    {
        items.Add(item);
        Notify();
    }

    public void Reset(IEnumerable<T> all)
    {
        items.Clear();
        items.AddRange(all);
        // One call for the whole exchange, so listeners don't see the list half filled.
        Notify();
    }

    public IEnumerator<T> GetEnumerator() => items.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
