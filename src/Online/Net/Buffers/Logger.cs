using System;
using System.Globalization;

namespace MarlowNet;

/// <summary>Where the networking library reports to, from any thread; nobody hears it until a host listens.</summary>
public static class Logger
{
    private static Action<string> msLogger;

    public static void SetLogger(Action<string> logger) => msLogger = logger;

    public static void Log(string message) =>
        msLogger?.Invoke("MarlowNet: " + DateTime.Now.ToString("yyyy/MM/dd H:m:s", CultureInfo.InvariantCulture) + ": " + message);

    public static void LogFormat(string format, params object[] args)
    {
        if (msLogger != null)
        {
            Log(string.Format(CultureInfo.InvariantCulture, format, args));
        }
    }
}
