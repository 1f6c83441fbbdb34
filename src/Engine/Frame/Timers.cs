using System;
using System.Collections.Generic;
using Common;

namespace Gravenmoor.Engine;

/// <summary>Calls that repeat every so many seconds of game time.</summary>
public sealed class Timers
{
    public static readonly Timers inst = new();

    private readonly List<Entry> entries = [];

    private sealed class Entry
    {
        public Action Call;
        public double Due;
        public float Interval;
        public int Left;
    }

    /// <summary>Repeats as often as told, or for ever with 0.</summary>
    public void Add(float interval, int repeat, Action call) =>
        entries.Add(new Entry { Call = call, Interval = interval, Left = repeat == 0 ? -1 : repeat, Due = GameTime.Now + interval });

    public void Remove(Action call)
    {
        foreach (var entry in entries)
        {
            if (entry.Call == call)
            {
                entry.Left = 0;
            }
        }
    }

    internal static void Run()
    {
        var entries = inst.entries;

        // What is added meanwhile waits a frame: a call that adds itself again would never end.
        var begun = entries.Count;
        for (var i = 0; i < Math.Min(begun, entries.Count); i++)
        {
            var entry = entries[i];
            if (entry.Left != 0 && GameTime.Now >= entry.Due)
            {
                entry.Due = Math.Max(entry.Due + entry.Interval, GameTime.Now);
                entry.Left -= entry.Left > 0 ? 1 : 0;
                try
                {
                    entry.Call();
                }
                catch (Exception e)
                {
                    Log.Exception(e);
                }
            }
        }

        entries.RemoveAll(static entry => entry.Left == 0);
    }

    internal static void Clear() => inst.entries.Clear();
}
