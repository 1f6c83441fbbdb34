using System.Collections.Generic;

namespace Gravenmoor.Servers;

/// <summary>Those who wait to be served: who has had least comes next, and of equals who came first.</summary>
internal sealed class WaitingLine<T>
{
    private readonly PriorityQueue<T, double> waiting = new();

    public int Count
    {
        get
        {
            lock (waiting)
            {
                return waiting.Count;
            }
        }
    }

    public void Add(T who, Budget caller)
    {
        lock (waiting)
        {
            waiting.Enqueue(who, caller.Place);
        }
    }

    public bool TryTake(out T next)
    {
        lock (waiting)
        {
            return waiting.TryDequeue(out next, out _);
        }
    }
}
