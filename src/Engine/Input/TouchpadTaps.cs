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

    /// <summary>Whether the button went down over the window and up again since this was last asked.</summary>
    public static bool Take(int button) =>
        isTold && (GetAsyncKeyState(keys[button]) & (IsDown | 1)) == 1 && Raylib.IsWindowFocused() && Raylib.IsCursorOnScreen();

    [LibraryImport("user32")]
    private static partial short GetAsyncKeyState(int key);

    [LibraryImport("user32")]
    private static partial int GetSystemMetrics(int index);
}
