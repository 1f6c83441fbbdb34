using System;
using System.Collections.Generic;

namespace Common;

/// <summary>Handlers and waiting payloads of one payload type on one bus.</summary>
internal abstract class PayloadChannel
{
    public abstract void DispatchNext();

    public abstract void DropNext();

    public abstract void DisConnect(object? owner);

    public abstract void DisConnectAll();
}

internal sealed class PayloadChannel<T> : PayloadChannel where T : struct
{
    private readonly List<Action<T>?> handlers = [];
    private int dispatching;
    private bool hasGaps;

    public Queue<T> Pending { get; } = new();

    public void Connect(Action<T> handler) => handlers.Add(handler);

    public override void DispatchNext() => Dispatch(Pending.Dequeue());

    public override void DropNext() => Pending.Dequeue();

    public void Dispatch(T payload)
    {
        // Handlers connected from here on are first called for the next payload.
        var count = handlers.Count;
        dispatching++;
        for (var i = 0; i < count; i++)
        {
            try
            {
                handlers[i]?.Invoke(payload);
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }

        if (--dispatching == 0 && hasGaps)
        {
            handlers.RemoveAll(static handler => handler == null);
            hasGaps = false;
        }
    }

    public override void DisConnect(object? owner)
    {
        for (var i = handlers.Count - 1; i >= 0; i--)
        {
            if (handlers[i] is { } handler && handler.Target == owner)
            {
                RemoveAt(i);
            }
        }
    }

    public override void DisConnectAll()
    {
        for (var i = handlers.Count - 1; i >= 0; i--)
        {
            RemoveAt(i);
        }
    }

    // While a payload is on its way the list keeps its length, so that no other handler is skipped or called twice.
    private void RemoveAt(int index)
    {
        if (dispatching == 0)
        {
            handlers.RemoveAt(index);
            return;
        }

        handlers[index] = null;
        hasGaps = true;
    }
}
