using System;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>The window as an X server and the desktop know it.</summary>
internal static unsafe partial class XWindow
{
    private const int PropertyNotify = 28;
    private const int ClientMessage = 33;

    /// <summary>The server tells in so many numbers of anything that happens.</summary>
    private const int EventSize = 24;

    private static readonly Lazy<nint> display = new(FindDisplay);

    /// <summary>Nothing where there is none. What happens to the window names it: it is given what it has already.</summary>
    public static nint Find()
    {
        if (display.Value == 0)
        {
            return 0;
        }

        var told = stackalloc nint[EventSize];
        Raylib.SetWindowOpacity(1);
        _ = XSync(display.Value, 0);
        if (XCheckTypedEvent(display.Value, PropertyNotify, told) == 0)
        {
            return 0;
        }

        _ = XPutBackEvent(display.Value, told);
        return told[4];
    }

    /// <summary>A desktop that knows of it keeps its bars below the window, and lets others above that the player changes to.</summary>
    public static void CoverScreen(bool covers)
    {
        const int format = 32;
        const int toDesktop = 1 << 19 | 1 << 20;
        if (Find() is var window and not 0)
        {
            var message = stackalloc nint[EventSize];
            (message[0], message[4], message[5], message[6]) = (ClientMessage, window, XInternAtom(display.Value, "_NET_WM_STATE", 0), format);
            (message[7], message[8], message[10]) = (covers ? 1 : 0, XInternAtom(display.Value, "_NET_WM_STATE_FULLSCREEN", 0), 1);
            _ = XSendEvent(display.Value, XDefaultRootWindow(display.Value), 0, toDesktop, message);
        }
    }

    private static nint FindDisplay()
    {
        try
        {
            return OperatingSystem.IsLinux() ? glXGetCurrentDisplay() : 0;
        }
        catch (DllNotFoundException)
        {
            // The window draws by other means.
            return 0;
        }
    }

    [LibraryImport("libGLX.so.0")]
    private static partial nint glXGetCurrentDisplay();

    [LibraryImport("libX11.so.6")]
    private static partial int XSync(nint display, int discard);

    [LibraryImport("libX11.so.6")]
    private static partial int XCheckTypedEvent(nint display, int kind, nint* told);

    [LibraryImport("libX11.so.6")]
    private static partial int XPutBackEvent(nint display, nint* told);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfThere);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XSendEvent(nint display, nint window, int passesOn, nint kinds, nint* message);
}
