using System;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Gravenmoor.Engine;

/// <summary>
/// The time that a processor has worked for the calling thread, which other programs do not lengthen. Where the system does not
/// tell, the time that has gone by.
/// </summary>
internal static partial class ProcessorClock
{
    private const int ThreadClock = 3;

    private static readonly bool isThere = OperatingSystem.IsLinux();

    public static TimeSpan Now
    {
        get
        {
            if (isThere && clock_gettime(ThreadClock, out var time) == 0)
            {
                return new TimeSpan(time.Seconds * TimeSpan.TicksPerSecond + time.Nanoseconds / TimeSpan.NanosecondsPerTick);
            }

            return Stopwatch.GetElapsedTime(0);
        }
    }

    [LibraryImport("libc")]
    private static partial int clock_gettime(int clock, out Time time);

    private struct Time
    {
        public long Seconds;
        public long Nanoseconds;
    }
}
