using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using pbs;

namespace wend_core;

/// <summary>Answers and events wait for the next step, so that everybody hears of them on the thread of the game.</summary>
public class DefaultHttpServiceInvoker : IHttpServiceInvoker
{
    private readonly ConcurrentQueue<Action> mQueue = [];

    public override void DebugInfo(IDictionary<string, string> info)
    {
        base.DebugInfo(info);
        info["mQueue"] = mQueue.Count.ToString();
    }

    /// <summary>What is added meanwhile waits for the next step, and so does what stands behind a failure.</summary>
    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        for (var left = mQueue.Count; left > 0 && mQueue.TryDequeue(out var action); left--)
        {
            action();
        }
    }

    public override void FireObject(string type, object arg) => mQueue.Enqueue(() => doFire(type, arg));

    public override void Invoke(Action action) => mQueue.Enqueue(action);

    public override HttpRequest CallAsync<T>(string method, IMessage args, Action<Response<T>> cb) =>
        base.CallAsync<T>(method, args, answer => mQueue.Enqueue(() => cb(answer)));
}
