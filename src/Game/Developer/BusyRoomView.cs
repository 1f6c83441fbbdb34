/*
 * Measures frame costs while a scripted pilot plays. Begin installs the pilot's step and adds the
 * component, Update samples each frame once the game is loaded and the warm-up is over, and
 * quitting prints the summary. Memory figures are differences between a baseline taken at the
 * warm-up frame and the latest frame.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The benchmark's fight on screen: "--scenario busy-room --quit-at FRAME" ends with what its frames cost.</summary>
public sealed class BusyRoomView : Component
{
    /// <summary>Frames until code and pools are warm.</summary>
    private const int WarmUp = 600;

    /// <summary>
    /// Room for 100,000 samples up front, since growing the list would add to the allocated bytes
    /// being measured.
    /// </summary>
    private readonly List<double> milliseconds = new(100000);
    private double? secondsToRun;
    private int batches;
    private (int Collections, long Bytes) before;
    private (int Collections, long Bytes) now;

    public static void Begin()
    {
        GameManager.Instance.Pilot = new BusyRoom().Step;
        new GameObject("busy room").AddComponent<BusyRoomView>();
    }

    protected override void Update()
    {
        if (!GameLogic.GameManager.Instance.IsGameLoaded)
        {
            return;
        }

        // Set once, on the first loaded frame, and counted from the start of the process.
        secondsToRun ??= (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;
        now = (GC.CollectionCount(2), GC.GetAllocatedBytesForCurrentThread());
        if (GameTime.Frame == WarmUp)
        {
            before = now;
        }
        else if (GameTime.Frame > WarmUp)
        {
            milliseconds.Add(App.WorkTime.TotalMilliseconds);
            batches = Math.Max(batches, RenderScene.Batches);
        }
    }

    protected override void OnApplicationQuit()
    {
        // Without samples the averages below would divide by zero.
        if (milliseconds.Count > 0)
        {
            // The median and percentile are read by index, so order matters: of 1000 samples,
            // numbers 500 and 990.
            milliseconds.Sort();
            Console.WriteLine($"{milliseconds.Count} frames, {milliseconds.Average():0.00} ms each, half of them {milliseconds[milliseconds.Count / 2]:0.00} ms, 99th percentile {milliseconds[milliseconds.Count * 99 / 100]:0.00} ms, at most {batches} batches, "
                + $"{(now.Bytes - before.Bytes) / milliseconds.Count} bytes a frame, {now.Collections - before.Collections} full collections, {secondsToRun:0.0} s to the first frame of the run");
        }
    }
}
