using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Common;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>What the window library says while it opens the window. Where none can be opened it goes on and breaks; it is stopped at its own word of it.</summary>
internal static unsafe class GraphicsDriver
{
    /// <summary>By its numbers: no OpenGL, none that is new enough, none for this screen.</summary>
    private static readonly string[] missing = ["Error: 65542", "Error: 65543", "Error: 65545", "OpenGL context"];

    private static readonly string[] told = ["Display size:", "Vendor:", "Renderer:", "Version:"];
    private static readonly List<string> lines = [];
    private static Action<string> refuse;

    /// <summary>The screen, the graphics card and its driver.</summary>
    public static string Description => string.Join(", ", lines);

    public static void OpenWindow(AppOptions options)
    {
        refuse = options.Refused;
        lines.Clear();
        Raylib.SetTraceLogLevel(TraceLogLevel.Info);
        Raylib.SetTraceLogCallback(&OnTrace);
        Raylib.InitWindow(options.Width, options.Height, options.Title);
        Raylib.SetTraceLogCallback(null);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void OnTrace(int level, sbyte* text, sbyte* arguments)
    {
        var message = Logging.GetLogMessage((IntPtr)text, (IntPtr)arguments);
        if (level < (int)TraceLogLevel.Warning)
        {
            if (told.Any(message.Contains))
            {
                lines.Add(message.Trim(' ', '>'));
            }

            return;
        }

        Terminal.Error.WriteLine(message);
        Log.Info(message);
        var reason = missing.Any(message.Contains) ? "Start_No_Driver" : message.Contains("Failed to initialize", StringComparison.Ordinal) ? "Start_No_Display" : null;
        if (reason != null)
        {
            refuse?.Invoke(reason);
            Environment.Exit(1);
        }
    }
}
