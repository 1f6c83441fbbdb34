using System;
using System.Collections.Concurrent;
using System.Linq;
using Common;
using Xunit;

namespace Logic.Tests.Support;

/// <summary>The errors that are logged from now on, so that a failed test says them.</summary>
public sealed class HeardErrors : IDisposable
{
    private readonly ConcurrentQueue<string> messages = new();

    public HeardErrors() => Log.MessageReceived += Listen;

    public bool Any => !messages.IsEmpty;

    public override string ToString() => string.Join('\n', messages.Distinct());

    public void AssertNone() => Assert.True(!Any, ToString());

    /// <summary>Those so far belong to what is tried.</summary>
    public void Forget() => messages.Clear();

    public void Dispose() => Log.MessageReceived -= Listen;

    private void Listen(string message, string stack, LogType type)
    {
        if (type is not (LogType.Log or LogType.Warning))
        {
            messages.Enqueue(type == LogType.Exception ? stack : message);
        }
    }
}
