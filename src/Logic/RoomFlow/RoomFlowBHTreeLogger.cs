using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace GameLogic;

/// <summary>The trace of how floors are laid out; off unless someone looks for a fault.</summary>
public static class RoomFlowBHTreeLogger
{
    public static bool debugLog;

    /// <summary>Messages wait and are written one at a time.</summary>
    public static bool delayLog;

    /// <summary>Writes the indented lines of <see cref="logStart"/> and <see cref="logEnd"/>.</summary>
    public static bool stackLog;

    private static readonly ConcurrentQueue<string> delayLogQueue = new();
    private static int stackDepth;

    public static void logd(string msg, string tag = null)
    {
        if (!debugLog)
        {
            return;
        }

        var line = tag == null ? msg : tag + ":" + msg;
        if (delayLog)
        {
            delayLogQueue.Enqueue(line);
        }
        else
        {
            Log.Info(line);
        }
    }

    public static void logdDelay_update()
    {
        if (delayLogQueue.TryDequeue(out var line))
        {
            Log.Info(line);
        }
    }

    public static void logStart(string addon, [CallerMemberName] string caller = null)
    {
        if (stackLog)
        {
            Log.Info($"{Indent()}Start {caller} {addon}");
            stackDepth++;
        }
    }

    public static void logEnd(string addon, [CallerMemberName] string caller = null)
    {
        if (stackLog)
        {
            stackDepth--;
            Log.Info($"{Indent()}End {caller} {addon}");
        }
    }

    private static string Indent() => new('\t', Math.Max(stackDepth, 0));
}
