using System;
using System.Runtime.InteropServices;

namespace Gravenmoor.Engine;

/// <summary>Memory that pictures and the graphics driver take beside the managed one.</summary>
internal static partial class NativeHeap
{
    private const int MapThreshold = -3;
    private const int LargePiece = 1 << 18;

    /// <summary>
    /// Linux gives back what was a large piece of its own, but after the first of many megabytes it no longer makes any:
    /// opened pictures then leave holes of their size for good.
    /// </summary>
    public static void GiveBackLargePieces()
    {
        if (OperatingSystem.IsLinux())
        {
            try
            {
                SetOption(MapThreshold, LargePiece);
            }
            catch (EntryPointNotFoundException)
            {
                // Another C library, with other habits.
            }
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
