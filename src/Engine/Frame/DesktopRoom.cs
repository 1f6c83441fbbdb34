/*
 * Finds the rectangle of the screen that the window's drawable area may fill. On Windows the
 * system tells the work area and the height of the title; if one of those calls fails, or on
 * another system, Find estimates from the size of the monitor alone. The window must already be
 * open, since both ways ask about it.
 */
using System;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>Where on its screen the window's picture may lie, with the window's title above it, and clear of the desktop's bars.</summary>
internal static partial class DesktopRoom
{
    /// <summary>Of the screen's height, where nobody tells what the title and the bars take; they take so many pixels at least.</summary>
    private const float LargestShare = 0.92f;
    private const int DesktopHeight = 84;

    private const int NearestScreen = 2;

    public static (int X, int Y, int Width, int Height) Find()
    {
        if (OperatingSystem.IsWindows() && FindOnWindows() is { } told)
        {
            return told;
        }

        var screen = Raylib.GetCurrentMonitor();
        var (corner, whole) = (Raylib.GetMonitorPosition(screen), Raylib.GetMonitorHeight(screen));
        // The smaller one wins: of 1080 pixels 993 remain, by the share, and of 768 only 684, by
        // the fixed loss. The two meet at a height of 1050.
        var height = Math.Min((int)(LargestShare * whole), whole - DesktopHeight);
        return ((int)corner.X, (int)corner.Y + (whole - height) / 2, Raylib.GetMonitorWidth(screen), height);
    }

    private static unsafe (int X, int Y, int Width, int Height)? FindOnWindows()
    {
        var window = (nint)Raylib.GetWindowHandle();
        // The system reads Size to know which structure it is given, so it must be set before the
        // call.
        var screen = new ScreenInfo { Size = sizeof(ScreenInfo) };
        var picture = default(Corner);
        if (GetMonitorInfoW(MonitorFromWindow(window, NearestScreen), ref screen) == 0 || GetWindowRect(window, out var frame) == 0 || ClientToScreen(window, ref picture) == 0)
        {
            return null;
        }

        // The client area's origin, turned into screen coordinates, lies below the window's top
        // edge by the height of title and border.
        var (free, title) = (screen.Work, picture.Y - frame.Top);
        return (free.Left, free.Top + title, free.Right - free.Left, free.Bottom - free.Top - title);
    }

    [LibraryImport("user32")]
    private static partial nint MonitorFromWindow(nint window, int otherwise);

    [LibraryImport("user32")]
    private static partial int GetMonitorInfoW(nint screen, ref ScreenInfo info);

    [LibraryImport("user32")]
    private static partial int GetWindowRect(nint window, out Sides sides);

    [LibraryImport("user32")]
    private static partial int ClientToScreen(nint window, ref Corner corner);

    private struct Corner
    {
        public int X, Y;
    }

    private struct Sides
    {
        public int Left, Top, Right, Bottom;
    }

    /// <summary>
    /// Order and types of the fields must match the system's own structure, which is filled in by
    /// position.
    /// </summary>
    private struct ScreenInfo
    {
        public int Size;
        public Sides Whole, Work;
        public int Flags;
    }
}
