/*
 * Runs answers one after another: Take claims the free turn or queues in the WaitingLine, and
 * whoever finishes hands the turn to the next waiter.
 */
using System;
using System.Threading;
using System.Threading.Tasks;

namespace Gravenmoor.Servers;

/// <summary>One call is answered at a time, and what it takes is measured.</summary>
public sealed class Turns
{
    private readonly WaitingLine<TaskCompletionSource> waiting = new();
    private readonly Lock gate = new();
    private bool isTaken;

    public async Task<T> Take<T>(Budget caller, Func<T> answer)
    {
        TaskCompletionSource turn = null;
        lock (gate)
        {
            if (isTaken)
            {
                // Otherwise SetResult could run the waiter's answer inside the finisher's lock.
                turn = new(TaskCreationOptions.RunContinuationsAsynchronously);
                waiting.Add(turn, caller);
            }

            isTaken = true;
        }

        if (turn != null)
        {
            await turn.Task;
        }

        try
        {
            using var work = caller.Begin();
            return answer();
        }
        finally
        {
            lock (gate)
            {
                // Stays true while somebody takes over, so no newcomer slips in between.
                isTaken = waiting.TryTake(out var next);
                next?.SetResult();
            }
        }
    }
}
