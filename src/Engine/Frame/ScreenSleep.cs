/*
 * Keeps the screen from going dark while that is not allowed, and takes this back afterwards.
 * Allow passes on changes alone and picks the system's way: a thread state on Windows, a power
 * assertion on a Mac, SDL elsewhere. The Mac's assertion is kept in claim between the two calls,
 * as its release needs the number.
 */
using System;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Gravenmoor.Engine;

/// <summary>Whoever plays with a gamepad touches neither keys nor mouse: the screen stays awake all the same.</summary>
internal static partial class ScreenSleep
{
    /// <summary>
    /// Native libraries are loaded at the first call into them, so these paths do no harm on other
    /// systems.
    /// </summary>
    private const string MacFoundation = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";
    private const string MacDevices = "/System/Library/Frameworks/IOKit.framework/IOKit";

    private static bool isAllowed = true;

    /// <summary>On a Mac, what is to be taken back.</summary>
    private static uint claim;

    public static void Allow(bool allow)
    {
        // Without this check a second refusal on a Mac would overwrite claim, and the first
        // assertion could no longer be released. Since the screen may sleep at the start, a first
        // call with true does nothing.
        if (allow == isAllowed)
        {
            return;
        }

        isAllowed = allow;
        if (OperatingSystem.IsWindows())
        {
            const uint fromNowOn = 0x80000000;
            const uint system = 1;
            const uint display = 2;
            // The first flag alone drops the earlier demands; with the other two they hold until
            // the next such call. Windows keeps this state per thread, so both calls belong on the
            // same one.
            _ = SetThreadExecutionState(allow ? fromNowOn : fromNowOn | system | display);
        }
        else if (OperatingSystem.IsMacOS())
        {
            AllowOnMac(allow);
        }
        else if (Sdl.Start(SDL_InitFlags.SDL_INIT_VIDEO, "The screen may go dark"))
        {
            // It knows each desktop's way. On the other two systems it would take events of Raylib's window for that.
            _ = allow ? SDL_EnableScreenSaver() : SDL_DisableScreenSaver();
        }
    }

    private static void AllowOnMac(bool allow)
    {
        const uint utf8 = 0x08000100;
        const uint on = 255;
        if (allow)
        {
            _ = IOPMAssertionRelease(claim);
        }
        else
        {
            var kind = CFStringCreateWithCString(0, "PreventUserIdleDisplaySleep", utf8);
            var name = CFStringCreateWithCString(0, "Gravenmoor", utf8);
            _ = IOPMAssertionCreateWithName(kind, on, name, out claim);
            // Strings from a Create function belong to the caller; the assertion does not need
            // them released later.
            CFRelease(kind);
            CFRelease(name);
        }
    }

    [LibraryImport("kernel32")]
    private static partial uint SetThreadExecutionState(uint state);

    [LibraryImport(MacFoundation, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint CFStringCreateWithCString(nint allocator, string text, uint encoding);

    [LibraryImport(MacFoundation)]
    private static partial void CFRelease(nint item);

    [LibraryImport(MacDevices)]
    private static partial int IOPMAssertionCreateWithName(nint kind, uint level, nint name, out uint claim);

    [LibraryImport(MacDevices)]
    private static partial int IOPMAssertionRelease(uint claim);
}
