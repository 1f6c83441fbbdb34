using System;
using System.Runtime;
using Common;
using CustomEvents;
using Gravenmoor.Engine;

namespace Brindlex;

// While memory that nobody needs any more is gathered, all stands still: it is done when nobody fights.
public sealed partial class GameManager
{
    /// <summary>Seconds after the doors have begun to open: they take time themselves.</summary>
    private const float AfterDoors = 0.2f;

    /// <summary>
    /// What the last floor and the making of this one have left. Without it the runtime would gather only what is old when the first
    /// doors open, and what is new in the first fight.
    /// </summary>
    public static void GatherAll() => GC.Collect();

    private static void GatherNew() => GC.Collect(1);

    /// <summary>To the computer. The next scene is only just being made, so that nobody sees how long it takes.</summary>
    private static void GiveBackMemory() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, true, true);

    private void BeginGathering()
    {
        // What is old is gathered beside the battle. "LowLatency" would leave it, and stop the battle for what is new ten times as often.
        GCSettings.LatencyMode = GCLatencyMode.SustainedLowLatency;
        OVEvent.ViewLayerEvent.Connect<WaysOutChanged>(OnWaysOutChanged);
    }

    private void EndGathering()
    {
        GCSettings.LatencyMode = GCLatencyMode.Interactive;
        OVEvent.ViewLayerEvent.DisConnect<WaysOutChanged>(OnWaysOutChanged);
    }

    /// <summary>The event knows its handlers by their object, so that this one has to have one.</summary>
    private void OnWaysOutChanged(WaysOutChanged e)
    {
        // Whoever is in the next room by then fights already.
        Timers.inst.Remove(GatherNew);
        if (e.open)
        {
            Timers.inst.Add(AfterDoors, 1, GatherNew);
        }
    }
}
