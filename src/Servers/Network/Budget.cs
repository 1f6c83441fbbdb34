using System;
using System.Diagnostics;
using System.Runtime;
using System.Threading;
using System.Threading.Tasks;

namespace Gravenmoor.Servers;

/// <summary>What one caller may have of the servers' time. What he asks is measured while it is done, whatever it is; who has had more than his share waits until it is made up for, and others go before him.</summary>
/// <param name="share">Of each second, in the long run.</param>
/// <param name="saved">How much time's share he may have at once.</param>
/// <param name="calm">Who has less of each second stands with those who have had nothing.</param>
public sealed class Budget(double share, TimeSpan saved, double calm)
{
    /// <summary>Calls of one caller that are looked at together. The next ones come after them.</summary>
    private const int mostTogether = 64;

    /// <summary>Texts that are on their way from him. The next one is not read before one of them has come.</summary>
    private const int mostOnTheirWay = 4;

    /// <summary>Who would have to wait longer is refused.</summary>
    private static readonly TimeSpan longestWait = TimeSpan.FromSeconds(5);

    /// <summary>Bytes that come cost their time, as do those that are kept for good, and those that are sent: a server at home has a thin line for them.</summary>
    private const double bytesASecond = 200e6;
    private const double sentASecond = 5e6;
    private const double keptASecond = 250e3;

    /// <summary>What a call costs before anybody looks at it.</summary>
    private static readonly TimeSpan leastCost = TimeSpan.FromMilliseconds(0.05);

    /// <summary>What a call counts for at most. On a busy computer most of the time that one takes is not its own.</summary>
    private static readonly TimeSpan mostCost = TimeSpan.FromMilliseconds(100);

    private static readonly long start = Stopwatch.GetTimestamp();

    private readonly double saved = saved.TotalSeconds;
    private readonly SemaphoreSlim together = new(mostTogether);

    // In seconds since the start: when what he has had is made up for, by his share and as a calm caller.
    private double due;
    private double place;

    public SemaphoreSlim Texts { get; } = new(mostOnTheirWay);

    /// <summary>He and others together: when they have had their share, those of them wait who have asked for more than a little.</summary>
    public Budget All { get; set; }

    /// <summary>Pays for new accounts, which are all that strangers keep for good: then who makes them holds up those alone who do the same.</summary>
    public Budget ForNew { get; init; }

    /// <summary>His place among those who wait: who has had little stands where he comes.</summary>
    public double Place => Now + Behind + (All?.Behind ?? 0);

    private double Behind => Math.Max(0, Volatile.Read(ref place) - Now);

    /// <summary>All that he has ever had, in seconds.</summary>
    public double Spent { get; private set; }

    /// <summary>Until he is served again, in whole milliseconds; none for who has something left.</summary>
    public TimeSpan Wait => TimeSpan.FromMilliseconds(Math.Ceiling(Math.Max(0, WaitAt(Now)) * 1000));

    public bool IsUnused => due <= Now && together.CurrentCount == mostTogether && ForNew?.IsUnused != false;

    private static double Now => Stopwatch.GetElapsedTime(start).TotalSeconds;

    public void Spend(TimeSpan time)
    {
        lock (this)
        {
            due = Math.Max(due, Now) + (time.TotalSeconds / share);
            place = Math.Max(place, Now) + (time.TotalSeconds / calm);
            Spent += time.TotalSeconds;
        }

        All?.Spend(time);
    }

    public void SpendBytes(long count) => Spend(TimeSpan.FromSeconds(count / bytesASecond));

    public void SpendSent(long count) => Spend(TimeSpan.FromSeconds(count / sentASecond));

    /// <summary>Waits until he may ask.</summary>
    /// <returns>False when he would have to wait for too long. That costs nothing: others may share his budget, and would be kept out for as long again as he has knocked.</returns>
    public async Task<bool> Enter()
    {
        if (Wait > longestWait || !await together.WaitAsync(longestWait))
        {
            return false;
        }

        Spend(leastCost);
        while (Wait is { Ticks: > 0 } wait)
        {
            await Task.Delay(wait);
        }

        return true;
    }

    /// <summary>His call has ended.</summary>
    public void Leave() => together.Release();

    /// <summary>Measures what this thread does for him until it is disposed.</summary>
    public Work Begin() => new(this);

    private double WaitAt(double now) => Math.Max(due - now - saved, All == null ? 0 : Math.Min(All.WaitAt(now), due - now - (saved / 4)));

    /// <summary>What is done for a caller on one thread.</summary>
    public readonly ref struct Work
    {
        /// <summary>Bytes of records that one call may have read.</summary>
        private const long mostRead = 8 << 20;

        /// <summary>Bytes that a new one counts for besides its own: it is never forgotten.</summary>
        private const int newRecord = 2 << 10;

        /// <summary>Somebody is served on this thread.</summary>
        [ThreadStatic]
        private static bool counts;

        [ThreadStatic]
        private static long read;

        [ThreadStatic]
        private static long kept;

        [ThreadStatic]
        private static long told;

        private readonly Budget caller;
        private readonly long begun = Stopwatch.GetTimestamp();
        private readonly TimeSpan compiled = JitInfo.GetCompilationTime(currentThread: true);

        public Work(Budget caller)
        {
            this.caller = caller;
            counts = true;
            read = kept = told = 0;
        }

        /// <summary>A record was read.</summary>
        /// <exception cref="ServiceException">It was one too many.</exception>
        public static void Read(int bytes)
        {
            read += bytes;
            if (counts && read > mostRead)
            {
                throw new ServiceException(413, "too much at once");
            }
        }

        /// <summary>A record has grown, or begins.</summary>
        public static void Keep(int bytes, bool isNew) => kept += Math.Max(0, bytes) + (isNew ? newRecord : 0);

        /// <summary>Somebody else is sent something for him.</summary>
        public static void Tell(int letters) => told += letters;

        public void Dispose()
        {
            counts = false;
            // Whoever comes first after a start has the code compiled for all who follow.
            var compiling = JitInfo.GetCompilationTime(currentThread: true) - compiled;
            var time = Stopwatch.GetElapsedTime(begun) - compiling;
            caller.Spend(time < mostCost ? time : mostCost);
            caller.SpendSent(told);
            if (caller.ForNew == null)
            {
                caller.Spend(TimeSpan.FromSeconds(kept / keptASecond));
            }
        }
    }
}
