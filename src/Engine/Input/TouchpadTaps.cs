using System;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>
/// A tap on a touchpad may go down and up within a moment. The window then only tells that no button is down; Windows remembers that one was.
/// </summary>
internal static partial class TouchpadTaps
{
    private const int ButtonsAreSwapped = 23;
    private const int IsDown = 0x8000;

    // Left, right and middle, as Windows numbers them among the keys.
    private static readonly int[] keys = [1, 2, 4];

    private static readonly bool isTold = OperatingSystem.IsWindows() && GetSystemMetrics(ButtonsAreSwapped) == 0;

    /// <summary>Windows tells of a press only once: these were still down then.</summary>
    private static readonly bool[] begun = new bool[3];

    /// <summary>Whether a press over the window has ended since this was last asked. The window may have told of it, too.</summary>
    public static bool Take(int button)
    {
        var state = isTold ? GetAsyncKeyState(keys[button]) : 0;
        var isMeant = (begun[button] || (state & 1) != 0) && Raylib.IsWindowFocused() && Raylib.IsCursorOnScreen();
        begun[button] = isMeant && (state & IsDown) != 0;
        return isMeant && !begun[button];
    }

    [LibraryImport("user32")]
    private static partial short GetAsyncKeyState(int key);

    [LibraryImport("user32")]
    private static partial int GetSystemMetrics(int index);
}
