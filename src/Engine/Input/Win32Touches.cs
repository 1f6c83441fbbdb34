/*
 * Puts Hear in place of the window's own procedure and keeps the old one in toWindow. Messages of
 * fingers become calls of Input's touch methods, with places counted from the window's corner. All
 * others are handed on to the old procedure with their answer returned.
 */
using System;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>Windows tells the window of each finger, and makes a mouse of what that passes on. So fingers are taken on their way to it, and all else goes by.</summary>
internal static unsafe partial class Win32Touches
{
    private const int Procedure = -4;
    private const uint Moved = 0x245;
    private const uint Down = 0x246;
    private const uint Up = 0x247;
    private const uint TakenAway = 0x24c;

    private static nint toWindow;

    /// <summary>
    /// Needs the window to exist, and may run only once: a second call would store Hear in
    /// toWindow, and Hear would then call itself without end.
    /// </summary>
    public static void Open()
    {
        if (OperatingSystem.IsWindows())
        {
            delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint> hear = &Hear;
            toWindow = SetWindowLongPtrW((nint)Raylib.GetWindowHandle(), Procedure, (nint)hear);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    private static nint Hear(nint window, uint message, nint about, nint where)
    {
        var finger = (ushort)about;
        if (message is not (Moved or Down or Up or TakenAway) || !IsFinger(finger))
        {
            return CallWindowProcW(toWindow, window, message, about, where);
        }

        // It is told by its place on the screen.
        var at = stackalloc int[] { (short)where, (short)(where >> 16) };
        // Overwrites both numbers in place. They were read as signed 16 bits because screens left
        // of or above the main one have negative places: 0xFFF6 is -10.
        _ = ScreenToClient(window, at);
        var place = new Vector2(at[0], at[1]);
        switch (message)
        {
            case Moved:
                Input.MoveTouch(finger, place);
                break;
            case Down:
                Input.BeginTouch(finger, place);
                break;
            // Up and TakenAway both end the touch, so a finger that the window loses does not stay
            // down.
            default:
                Input.EndTouch(finger);
                break;
        }

        return 0;
    }

    /// <summary>
    /// Where Windows cannot tell the kind, it counts as a finger.
    /// </summary>
    private static bool IsFinger(uint pointer)
    {
        const int pen = 3;
        const int touchpad = 5;
        return GetPointerType(pointer, out var kind) == 0 || kind is not (pen or touchpad);
    }

    [LibraryImport("user32")]
    private static partial nint SetWindowLongPtrW(nint window, int index, nint value);

    [LibraryImport("user32")]
    private static partial nint CallWindowProcW(nint procedure, nint window, uint message, nint about, nint where);

    [LibraryImport("user32")]
    private static partial int ScreenToClient(nint window, int* place);

    [LibraryImport("user32")]
    private static partial int GetPointerType(uint pointer, out int kind);
}
