using System.Collections.Generic;
using System.Threading;

namespace MarlowNet;

/// <summary>Hands items from one thread to another. The reader takes all that has gathered at once and then goes through it without a lock.</summary>
public sealed class SwitchQueue<T>(int capacity = 16)
{
    private readonly Lock gate = new();
    private Queue<T> mConsumeQueue = new(capacity);
    private Queue<T> mProduceQueue = new(capacity);

    /// <summary>The reader has gone through what it took.</summary>
    public bool Empty => mConsumeQueue.Count == 0;

    public void Push(T item)
    {
        lock (gate)
        {
            mProduceQueue.Enqueue(item);
        }
    }

    public void Switch()
    {
        lock (gate)
        {
            (mConsumeQueue, mProduceQueue) = (mProduceQueue, mConsumeQueue);
        }
    }

    public T Pop() => mConsumeQueue.Dequeue();

    public void Clear()
    {
        lock (gate)
        {
            mConsumeQueue.Clear();
            mProduceQueue.Clear();
        }
    }
}
