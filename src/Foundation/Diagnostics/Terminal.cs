/*
 * Hands lines to a background thread through a bounded queue, so that a slow or blocked writer
 * doesn't hold up the caller. WriteLine enqueues and wakes the thread, Run takes lines through
 * Next and writes them outside the lock. Lines that are dropped or fail are counted, and the count
 * is printed before a later line. When the process ends, End lets the thread empty the queue for a
 * limited time.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Threading;

namespace Common;

/// <summary>Tells something to whoever started the program. Nobody waits for that or fails by it: a terminal may be closed or held, and the disk full that its lines go to.</summary>
public sealed class Terminal
{
    private const int MostWaiting = 1000;

    /// <summary>For the last lines of a program that ends.</summary>
    private static readonly TimeSpan goodbye = TimeSpan.FromSeconds(1);

    /// <summary>
    /// Also the lock that guards hasEnded and carries the wake-up signal.
    /// </summary>
    private readonly Queue<string> waiting = [];
    private readonly TextWriter writer;
    /// <summary>
    /// Changed by writers under the lock and by the thread outside it, hence the Interlocked calls.
    /// </summary>
    private int missing;
    private bool hasEnded;

    public Terminal(TextWriter writer)
    {
        this.writer = writer;
        // A background thread doesn't keep the process alive if its write hangs.
        var thread = new Thread(Run) { IsBackground = true, Name = nameof(Terminal) };
        thread.Start();
        AppDomain.CurrentDomain.ProcessExit += (_, _) => End(thread);
        AppDomain.CurrentDomain.UnhandledException += (_, _) => End(thread);
    }

    public static Terminal Out { get; } = new(Console.Out);

    public static Terminal Error { get; } = new(Console.Error);

    public void WriteLine(string line)
    {
        lock (waiting)
        {
            // When full, the oldest line gives way to the newest.
            if (waiting.Count == MostWaiting)
            {
                waiting.Dequeue();
                Interlocked.Increment(ref missing);
            }

            waiting.Enqueue(line);
            Monitor.Pulse(waiting);
        }
    }

    private void End(Thread thread)
    {
        lock (waiting)
        {
            hasEnded = true;
            Monitor.Pulse(waiting);
        }

        thread.Join(goodbye);
    }

    private void Run()
    {
        while (Next() is { } line)
        {
            var before = Volatile.Read(ref missing);
            try
            {
                if (before > 0)
                {
                    writer.WriteLine($"\n(Lines that are missing here: {before})");
                    // Subtracts only what was reported: if 3 were printed and 2 more got lost
                    // meanwhile, 2 remain. A failed write skips this, so the count is kept.
                    Interlocked.Add(ref missing, -before);
                }

                writer.WriteLine(line);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Interlocked.Increment(ref missing);
            }
        }
    }

    /// <returns>Null once all is said.</returns>
    private string? Next()
    {
        lock (waiting)
        {
            while (waiting.Count == 0 && !hasEnded)
            {
                Monitor.Wait(waiting);
            }

            // After the end, lines still queued are handed out first; null comes only from an
            // empty queue.
            return waiting.TryDequeue(out var line) ? line : null;
        }
    }
}
