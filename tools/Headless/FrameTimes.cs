using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;

namespace Gravenmoor.Headless;

/// <summary>What the logic frames of a run cost: milliseconds, and bytes of memory.</summary>
/// <param name="expected">How many there will be; the second half counts as later, when all is warm.</param>
internal sealed class FrameTimes(uint expected)
{
    private readonly List<double> times = new((int)expected);
    private long bytes;
    private long laterBytes;
    private uint laterFrames;
    private long bytesBefore;
    private long begun;

    public double Average => times.Count == 0 ? 0 : Math.Round(times.Average(), 4);

    public double LaterAverage => times.Count == 0 ? 0 : Math.Round(times.Skip(times.Count / 2).Average(), 4);

    /// <summary>The frame that lays the first floor out.</summary>
    public double First => times.Count == 0 ? 0 : Math.Round(times[0], 1);

    public long Bytes => bytes / Math.Max(times.Count, 1);

    public long LaterBytes => laterBytes / Math.Max(laterFrames, 1);

    public void Begin()
    {
        bytesBefore = GC.GetAllocatedBytesForCurrentThread();
        begun = Stopwatch.GetTimestamp();
    }

    /// <param name="frame">The first one that was played since <see cref="Begin"/>.</param>
    /// <param name="count">How many were.</param>
    public void End(uint frame, uint count)
    {
        times.Add(Stopwatch.GetElapsedTime(begun).TotalMilliseconds / count);
        var allocated = GC.GetAllocatedBytesForCurrentThread() - bytesBefore;
        bytes += allocated;
        if (frame >= expected / 2)
        {
            laterBytes += allocated;
            laterFrames++;
        }
    }

    public double Percentile(double share)
    {
        var sorted = times.Order().ToArray();
        return sorted.Length == 0 ? 0 : Math.Round(sorted[(int)((sorted.Length - 1) * share)], 4);
    }
}
