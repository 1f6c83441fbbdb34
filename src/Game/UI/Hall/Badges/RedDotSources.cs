using System;
using Common;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Calls back whenever a count may have changed, until it is disposed.</summary>
public delegate IDisposable RedDotSource(Action changed);

/// <summary>What makes a badge count anew.</summary>
public static class RedDotSources
{
    /// <summary>For counts that depend on the clock.</summary>
    public static RedDotSource Every(float seconds) => changed =>
    {
        Timers.inst.Add(seconds, 0, changed);
        return new Ended(() => Timers.inst.Remove(changed));
    };

    /// <summary>Values of the player's save.</summary>
    public static RedDotSource When(params ObservableBase[] values) => changed =>
    {
        var all = Array.ConvertAll(values, value => value.Subscribe(changed));
        return new Ended(() => Array.ForEach(all, static one => one.Dispose()));
    };

    private sealed class Ended(Action end) : IDisposable
    {
        public void Dispose() => end();
    }
}
