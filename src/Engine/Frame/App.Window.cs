using System;
using System.Numerics;
using System.Threading;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>The window's size, and what the system does with it.</summary>
public static partial class App
{
    /// <summary>A window smaller than that cannot be read.</summary>
    public const int SmallestHeight = 640;
    private const int SmallestWidth = 360;

    /// <summary>Seconds that a desktop takes to cover the screen with a window.</summary>
    private const double CoverTime = 0.5;

    /// <summary>Milliseconds in which it gives a window another size.</summary>
    private const int LongestChange = 100;

    private static bool away;

    private static double movesUntil;

    /// <summary>The place and size of the screen that the window covers, and when it is looked at again: that asks the system.</summary>
    private static (Vector2 Corner, int Width, int Height) covered;
    private static double looksAt;

    /// <summary>It is not the screen that the window lay on.</summary>
    private static bool coversOther;

    /// <summary>The player is at this window.</summary>
    public static bool HasFocus { get; private set; } = true;

    public static int Width { get; private set; } = 720;

    public static int Height { get; private set; } = 1280;

    /// <summary>The window is on its way over the screen, or back: the mouse lies elsewhere in it, though nobody moves it.</summary>
    internal static bool WindowMoves => GameTime.UnscaledNow < movesUntil;

    /// <summary>
    /// As <see cref="SetSize"/> takes it: on fine screens of a Mac the window has more pixels than that. While it covers the screen, the size that it goes back to.
    /// </summary>
    public static (int Width, int Height) WindowSize { get; private set; }

    /// <summary>The screen, the graphics card and its driver, for the log.</summary>
    public static string Graphics => GraphicsDriver.Description;

    public static event Action Resized;

    public static bool IsFullScreen => !IsHeadless && Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);

    /// <summary>For the player to paste elsewhere.</summary>
    public static void CopyText(string text)
    {
        if (!IsHeadless)
        {
            Raylib.SetClipboardText(text);
        }
    }

    /// <summary>The largest window of this shape that its screen holds.</summary>
    public static (int Width, int Height) LargestSize(int width, int height)
    {
        if (IsHeadless)
        {
            return (Width, Height);
        }

        var room = DesktopRoom.Find();
        return room.Width * height < room.Height * width ? (room.Width, room.Width * height / width) : (room.Height * width / height, room.Height);
    }

    /// <summary>Makes the window as large as that, or as its screen allows.</summary>
    public static void SetSize(int width, int height)
    {
        if (IsHeadless)
        {
            return;
        }

        var room = DesktopRoom.Find();
        if (width > room.Width || height > room.Height)
        {
            (width, height) = LargestSize(width, height);
        }

        var old = Raylib.GetRenderHeight();
        var changes = height != Raylib.GetScreenHeight();
        Raylib.SetWindowSize(width, height);
        WindowSize = (width, height);
        Raylib.SetWindowPosition(room.X + (room.Width - width) / 2, room.Y + (room.Height - height) / 2);
        if (changes)
        {
            AwaitSize(old);
        }
    }

    /// <summary>Some systems come to a new size later: what is read and laid out meanwhile would be for another window. The picture that is begun still has the old size, and would be seen beside its place.</summary>
    private static void AwaitSize(int old)
    {
        for (var left = LongestChange; left > 0 && Raylib.GetRenderHeight() == old; left--)
        {
            Thread.Sleep(1);
            HearWindow();
        }

        for (var buffer = 0; buffer < 2; buffer++)
        {
            Raylib.ClearBackground(Raylib_cs.Color.Black);
            Raylib.SwapScreenBuffer();
        }
    }

    /// <summary>Covers the screen, or is a window again.</summary>
    public static void ToggleFullScreen()
    {
        if (!IsHeadless)
        {
            var old = Raylib.GetRenderHeight();
            if (IsFullScreen)
            {
                // Its screen may have gone a moment ago.
                CoverScreen();
                XWindow.CoverScreen(false);
            }

            Raylib.ToggleBorderlessWindowed();
            if (IsFullScreen)
            {
                // Else it would hide all windows that the player changes to.
                Raylib.ClearWindowState(ConfigFlags.TopmostWindow);
                XWindow.CoverScreen(true);
            }

            AwaitSize(old);
            if (coversOther)
            {
                // Where it lay and how large it was may not fit here.
                SetSize(WindowSize.Width, WindowSize.Height);
            }

            (covered, coversOther) = (default, false);
            movesUntil = GameTime.UnscaledNow + CoverTime;
        }
    }

    /// <summary>A laptop is taken from its desk, or put there: the window would reach beyond its new screen, or leave some of it free.</summary>
    private static void CoverScreen()
    {
        var screen = Raylib.GetCurrentMonitor();
        var now = (Corner: Raylib.GetMonitorPosition(screen), Width: Raylib.GetMonitorWidth(screen), Height: Raylib.GetMonitorHeight(screen));
        if (now.Width == 0)
        {
            // It is switched off.
            return;
        }

        if (covered != default && covered != now)
        {
            Raylib.SetWindowPosition((int)now.Corner.X, (int)now.Corner.Y);
            Raylib.SetWindowSize(now.Width, now.Height);
            coversOther = true;
        }

        covered = now;
    }

    /// <summary>The window has another size; a headless run has only what it is told.</summary>
    public static void Resize(int width, int height)
    {
        (Width, Height) = (width, height);
        Sprites.FitWindow();
        Resized?.Invoke();
    }

    private static void FollowWindow()
    {
        if (IsHeadless)
        {
            return;
        }

        if (GameTime.UnscaledNow >= looksAt && IsFullScreen)
        {
            looksAt = GameTime.UnscaledNow + 1;
            CoverScreen();
        }

        var (width, height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        if (width > 0 && height > 0)
        {
            WindowSize = IsFullScreen ? WindowSize : (Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
            if ((width, height) != (Width, Height))
            {
                Resize(width, height);
            }
        }

        // What is played from a file is played to its end, wherever the keys go.
        if ((Raylib.IsWindowFocused() && !XClicks.KeysAreTaken) != HasFocus && !CountsFrames && !options.DrawsShotsOnly)
        {
            HasFocus = !HasFocus;
            if (HasFocus)
            {
                // The click that fetches the window is not meant for what lies under it.
                UIEvents.HoldBackPointer();
            }
            else
            {
                Input.EndTouches();
            }

            Lifecycle.Focuses.Run(HasFocus);
        }

        // Frames stand still as long as the window is put away.
        if ((Raylib.IsWindowMinimized() || Raylib.IsWindowHidden()) != away)
        {
            away = !away;
            Lifecycle.Pauses.Run(away);
        }

        ScreenSleep.Allow(away);
    }

    /// <summary>Nobody sees a question in a window that is put away.</summary>
    private static bool IsClosed => Raylib.WindowShouldClose() && (Raylib.IsWindowMinimized() || !AsksFirst());

    private static bool AsksFirst()
    {
        var asks = AsksBeforeClosing?.Invoke() == true;
        if (asks && !Raylib.IsWindowFocused())
        {
            // Task bars also close what lies behind other windows, and leave it there.
            Raylib.SetWindowFocused();
        }

        return asks;
    }

    private static void HearWindow()
    {
        if (!IsHeadless)
        {
            Raylib.PollInputEvents();

            // It says only once that it is to close.
            quitting |= IsClosed;
            Input.Listen();
        }
    }
}
