using System;
using System.Collections.Generic;

namespace Brindlex;

// Outside the title a lost session is looked for again by itself, and what needs it waits.
public sealed partial class ServiceNetworkManager
{
    private readonly Queue<Action> postponed = [];

    private void OnLost() => Reconnect();

    private void OnFound()
    {
        while (postponed.TryDequeue(out var task))
        {
            task();
        }
    }

    private void Postpone(Action task) => postponed.Enqueue(task);
}
