using System;
using System.Collections.Concurrent;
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

    /// <summary>Once per frame.</summary>
    public void Update()
    {
        while (ready.TryDequeue(out var next))
        {
            Within(next.Go, next.State);
        }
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
