using System;
using System.Collections.Concurrent;

namespace Brindlex;

/// <summary>The way from any thread to that of the game: one action a frame, in the order in which they came.</summary>
public sealed class GlobalActionManager
{
    private readonly ConcurrentQueue<Action> actionQueue = [];

    public static GlobalActionManager Instance { get; } = new();

    /// <param name="action">None takes a frame, too.</param>
    public void AddAction(Action action) => actionQueue.Enqueue(action);

    /// <summary>Once per rendered frame.</summary>
    public void Update()
    {
        if (actionQueue.TryDequeue(out var action))
        {
            action?.Invoke();
        }
    }
}
