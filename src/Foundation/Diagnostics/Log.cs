using System;
using System.Threading;

namespace Common;

public enum LogType
{
    Error = 0,
    Assert = 1,
    Warning = 2,
    Log = 3,
    Exception = 4,
}

/// <summary>Gets every message on the thread that logged it; the stack text is empty for infos and warnings.</summary>
public delegate void LogMessageHandler(string condition, string stackTrace, LogType type);

/// <summary>Where all code reports to. A host listens with <see cref="MessageReceived"/>; until one does, errors go to the terminal.</summary>
public static class Log
{
    private static int errorCount;

    public static event LogMessageHandler? MessageReceived;

    /// <summary>Errors, failed assertions and exceptions so far.</summary>
    public static int ErrorCount => Volatile.Read(ref errorCount);

    public static void Info(string message) => Send(message, "", LogType.Log);

    public static void Warning(string message) => Send(message, "", LogType.Warning);

    public static void Error(string message) => Send(message, Environment.StackTrace, LogType.Error);

    public static void Exception(Exception exception) =>
        Send($"{exception.GetType().Name}: {exception.Message}", exception.ToString(), LogType.Exception);

    public static void Assert(bool condition, string message)
    {
        if (!condition)
        {
            Send(message, Environment.StackTrace, LogType.Assert);
        }
    }

    private static void Send(string message, string stackTrace, LogType type)
    {
        var isError = type is LogType.Error or LogType.Assert or LogType.Exception;
        if (isError)
        {
            Interlocked.Increment(ref errorCount);
        }

        if (MessageReceived is { } handlers)
        {
            handlers(message, stackTrace, type);
        }
        else if (isError)
        {
            Terminal.Error.WriteLine(type == LogType.Exception ? stackTrace : message);
        }
    }
}
