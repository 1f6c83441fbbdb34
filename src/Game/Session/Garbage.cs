using System;
using System.Runtime;
using Common;
using CustomEvents;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>While memory that nobody needs any more is gathered, all stands still. So most of it is gathered when nobody fights, and little is left for the fights.</summary>
internal static class Garbage
{
    /// <summary>Seconds after the doors have begun to open: they take time themselves.</summary>
    private const float AfterDoors = 0.2f;

    public static void BeginBattle()
    {
        // What is old is gathered beside the battle. "LowLatency" would leave it, and stop the battle for what is new ten times as often.
        GCSettings.LatencyMode = GCLatencyMode.SustainedLowLatency;
        OVEvent.ViewLayerEvent.Connect<WaysOutChanged>(OnWaysOutChanged);
    }

    public static void EndBattle()
    {
        GCSettings.LatencyMode = GCLatencyMode.Interactive;
        OVEvent.ViewLayerEvent.DisConnect<WaysOutChanged>(OnWaysOutChanged);
    }

    /// <summary>What the last floor and the making of this one have left. Else the first room's turn would come to what is old, and what is new would wait for a fight.</summary>
    public static void GatherAll() => GC.Collect();

    /// <summary>To the computer. The next scene is only just being made, so that nobody sees how long it takes.</summary>
    public static void GiveBackMemory() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, true, true);

    private static void OnWaysOutChanged(WaysOutChanged e)
    {
        if (e.open)
        {
            Timers.inst.Add(AfterDoors, 1, GatherNew);
        }
    }

    private static void GatherNew() => GC.Collect(1);
}
