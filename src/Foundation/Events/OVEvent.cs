using System;
using System.Collections.Generic;

namespace Common;

/// <summary>
/// Event bus keyed by payload type. An immediate bus calls the handlers inside <see cref="Invoke{T}"/>; a deferred
/// one keeps the payloads until its owner drains it with <see cref="Update"/>, in the order they were raised.
/// </summary>
public sealed class OVEvent
{
    private static readonly OVEvent commonViewLayerEvent = new(true);

    [ThreadStatic] private static OVEvent? ownViewLayerEvent;

    private readonly bool delayInvoke;
    private readonly Dictionary<Type, PayloadChannel> mInvokMaps = [];

    // One entry a payload, naming the channel that holds it: payloads stay unboxed and keep their order across types.
    private readonly Queue<PayloadChannel> mPendingInvokeObject = new();

    // Payloads the running drain still has to deliver; what is raised meanwhile waits for the next one.
    private int toDrain;

    public OVEvent(bool delayInvoke = false) => this.delayInvoke = delayInvoke;

    /// <summary>What the simulation and the screens tell the view; drained once per rendered frame.</summary>
    public static OVEvent ViewLayerEvent => ownViewLayerEvent ?? commonViewLayerEvent;

    /// <summary>From now on the simulation on this thread tells it to this bus; to the one that all threads share when it is nothing.</summary>
    public static void UseForView(OVEvent? bus) => ownViewLayerEvent = bus;

    /// <summary>Payloads waiting for the next drain.</summary>
    public int PendingCount => mPendingInvokeObject.Count;

    public void Connect<T>(Action<T> handler) where T : struct => Channel<T>().Connect(handler);

    /// <summary>Removes every handler of this payload type that belongs to the same object as <paramref name="handler"/>.</summary>
    public void DisConnect<T>(Action<T> handler) where T : struct
    {
        if (mInvokMaps.TryGetValue(typeof(T), out var channel))
        {
            channel.DisConnect(handler.Target);
        }
    }

    /// <summary>Removes every handler that belongs to the object.</summary>
    public void DisConnect(object? owner)
    {
        // Not over Values: that would be an object for every unit that goes.
        foreach (var (_, channel) in mInvokMaps)
        {
            channel.DisConnect(owner);
        }
    }

    public void Invoke<T>(T payload) where T : struct
    {
        if (!delayInvoke)
        {
            InvokeInternal(payload);
            return;
        }

        var channel = Channel<T>();
        channel.Pending.Enqueue(payload);
        mPendingInvokeObject.Enqueue(channel);
    }

    /// <summary>Calls the handlers now, on either kind of bus.</summary>
    public void InvokeInternal<T>(T payload) where T : struct
    {
        if (mInvokMaps.TryGetValue(typeof(T), out var channel))
        {
            ((PayloadChannel<T>)channel).Dispatch(payload);
        }
    }

    public void Update()
    {
        for (toDrain = mPendingInvokeObject.Count; toDrain > 0;)
        {
            toDrain--;
            mPendingInvokeObject.Dequeue().DispatchNext();
        }
    }

    public void Clear()
    {
        ClearPendingInvoke();
        foreach (var channel in mInvokMaps.Values)
        {
            channel.DisConnectAll();
        }
    }

    public void ClearPendingInvoke()
    {
        toDrain = 0;
        while (mPendingInvokeObject.TryDequeue(out var channel))
        {
            channel.DropNext();
        }
    }

    private PayloadChannel<T> Channel<T>() where T : struct
    {
        if (mInvokMaps.TryGetValue(typeof(T), out var channel))
        {
            return (PayloadChannel<T>)channel;
        }

        var created = new PayloadChannel<T>();
        mInvokMaps.Add(typeof(T), created);
        return created;
    }
}
