using System;
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Threading;
using System.Threading.Tasks;
using Common;

namespace Brindlex;

/// <summary>Work that waits for the network goes on in the frame loop, on the thread of the game.</summary>
public sealed class FrameContext : SynchronizationContext
{
    private readonly ConcurrentQueue<(SendOrPostCallback Go, object State)> ready = [];

    public override void Post(SendOrPostCallback d, object state) => ready.Enqueue((d, state));

    public void Start(Func<Task> work) => Within(async _ =>
    {
        try
        {
            await work();
        }
        catch (OperationCanceledException)
        {
            // Another attempt has taken its place.
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }
    }, null);

    /// <summary>Once per frame. What is added meanwhile waits for the next one.</summary>
    public void Update()
    {
        for (var left = ready.Count; left > 0 && ready.TryDequeue(out var next); left--)
        {
            Within(next.Go, next.State);
        }
    }

    /// <summary>Work that was started here looks once per frame whether it may go on.</summary>
    /// <param name="longest">Seconds after which it goes on all the same.</param>
    public static async Task Until(Func<bool> happened, double longest = double.PositiveInfinity)
    {
        var since = Stopwatch.GetTimestamp();
        while (!happened() && Stopwatch.GetElapsedTime(since).TotalSeconds < longest)
        {
            await Task.Yield();
        }
    }

    /// <summary>Waits for what would be told to a callback.</summary>
    public static Task<T> Answer<T>(Action<Action<T>> ask)
    {
        var answer = new TaskCompletionSource<T>();
        ask(told => answer.TrySetResult(told));
        return answer.Task;
    }

    private void Within(SendOrPostCallback work, object state)
    {
        var before = Current;
        SetSynchronizationContext(this);
        try
        {
            work(state);
        }
        finally
        {
            SetSynchronizationContext(before);
        }
    }
}
