using System;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>Where no window can be opened, the window library goes on and breaks; it is stopped at its own word of it.</summary>
internal static unsafe class NoDisplay
{
    public static void Watch() => Raylib.SetTraceLogCallback(&OnTrace);

    public static void Forget() => Raylib.SetTraceLogCallback(null);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void OnTrace(int level, sbyte* text, sbyte* arguments)
    {
        var message = Logging.GetLogMessage((IntPtr)text, (IntPtr)arguments);
        Console.Error.WriteLine(message);
        if (message.Contains("Failed to initialize", StringComparison.Ordinal))
        {
            Console.Error.WriteLine("There is no display to open a window on.");
            Environment.Exit(1);
        }
    }
}
