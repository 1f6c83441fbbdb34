/*
 * Opens a second connection to the X server and asks there, through XInput 2.2, for the touches of
 * the window. Listen then empties that connection's queue and Hear hands each touch to Input. Open
 * has to come first: until it has set server, Listen does nothing. The structs at the end mirror
 * the native layouts and are read straight from the library's memory.
 */
using System;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Gravenmoor.Engine;

/// <summary>The window tells of no fingers. On Linux the X server does, on a connection of our own, and then makes no mouse of them.</summary>
internal static unsafe partial class XTouches
{
    private const int GenericEvent = 35;
    private const int TouchBegin = 18;
    private const int TouchUpdate = 19;
    private const int TouchEnd = 20;

    /// <summary>The server tells in so many numbers of anything that happens.</summary>
    private const int EventSize = 24;

    /// <summary>
    /// The connection, or 0 while there is none. Window numbers hold for the whole server, so this
    /// connection can ask about a window that another one made.
    /// </summary>
    private static nint server;

    public static void Open()
    {
        try
        {
            if (XWindow.Find() is var window and not 0)
            {
                Open(window);
            }
        }
        catch (DllNotFoundException)
        {
            // A finger comes as a mouse.
        }
    }

    public static void Listen()
    {
        var told = stackalloc nint[EventSize];
        // XNextEvent would block on an empty queue, so XPending is asked before each one.
        while (server != 0 && XPending(server) > 0)
        {
            _ = XNextEvent(server, told);
            if (*(int*)told == GenericEvent && XGetEventData(server, told) != 0)
            {
                // The seventh number, at byte 48, points to the data that XGetEventData fetched.
                // Hear reads it in place, so it is freed only afterwards.
                Hear(*(TouchEvent*)told[6]);
                XFreeEventData(server, told);
            }
        }
    }

    private static void Open(nint window)
    {
        const int allDevices = 1;
        var (major, minor) = (2, 2);
        // One bit for each kind, 18 to 20, which makes 0x1C0000. The server reads it as bytes:
        // kind 18 is bit 2 of byte 2. Length therefore counts bytes, not kinds.
        var kinds = 1 << TouchBegin | 1 << TouchUpdate | 1 << TouchEnd;
        var wanted = new Wanted { Device = allDevices, Length = sizeof(int), Kinds = &kinds };
        server = XOpenDisplay(0);
        // XIQueryVersion returns 0 on success and writes back the version to be used. The tuples
        // compare major before minor: (2, 1) fails, (2, 2) and (3, 0) pass.
        if (server != 0 && XIQueryVersion(server, ref major, ref minor) == 0 && (major, minor).CompareTo((2, 2)) >= 0)
        {
            _ = XISelectEvents(server, window, &wanted, 1);
            _ = XFlush(server);
        }
    }

    /// <summary>
    /// The place is already counted from the window's corner. Only the beginning is checked, which
    /// spares a query for each move. Moves and ends of a touchpad's fingers still reach Input,
    /// which must put up with fingers it was never told of.
    /// </summary>
    private static void Hear(in TouchEvent touch)
    {
        var place = new Vector2((float)touch.X, (float)touch.Y);
        switch (touch.Kind)
        {
            case TouchBegin when IsScreen(touch.Source):
                Input.BeginTouch(touch.Finger, place);
                break;
            case TouchUpdate:
                Input.MoveTouch(touch.Finger, place);
                break;
            case TouchEnd:
                Input.EndTouch(touch.Finger);
                break;
        }
    }

    /// <summary>Fingers on some touchpads are told, too.</summary>
    private static bool IsScreen(int source)
    {
        const int ofTouches = 8;
        const int direct = 1;
        // 0 asks for all devices, since the source is the physical one behind the pointer that the
        // touches were selected for.
        var devices = XIQueryDevice(server, 0, out var count);
        var isScreen = false;
        for (var device = devices; device < devices + count; device++)
        {
            for (var i = 0; device->Id == source && i < device->Parts; i++)
            {
                // Each part begins with its kind; for touches the third number is the mode. A
                // touchpad has another mode than direct, so it gives false, as does a source that
                // is not found.
                isScreen |= *device->Part[i] == ofTouches && device->Part[i][2] == direct;
            }
        }

        XIFreeDeviceInfo(devices);
        return isScreen;
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XPending(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XNextEvent(nint display, nint* told);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetEventData(nint display, nint* told);

    [LibraryImport("libX11.so.6")]
    private static partial void XFreeEventData(nint display, nint* told);

    [LibraryImport("libXi.so.6")]
    private static partial int XIQueryVersion(nint display, ref int major, ref int minor);

    [LibraryImport("libXi.so.6")]
    private static partial int XISelectEvents(nint display, nint window, Wanted* wanted, int count);

    [LibraryImport("libXi.so.6")]
    private static partial Device* XIQueryDevice(nint display, int device, out int count);

    [LibraryImport("libXi.so.6")]
    private static partial void XIFreeDeviceInfo(Device* devices);

    /// <summary>
    /// The order of the fields is the library's. Kinds points to a local of Open, which lives as
    /// long as the call that reads it.
    /// </summary>
    private struct Wanted
    {
        public int Device, Length;
        public int* Kinds;
    }

    /// <summary>
    /// These offsets, and those of Device, hold where pointers take 8 bytes.
    /// </summary>
    [StructLayout(LayoutKind.Explicit)]
    private struct TouchEvent
    {
        [FieldOffset(36)]
        public int Kind;

        [FieldOffset(52)]
        public int Source;

        [FieldOffset(56)]
        public int Finger;

        [FieldOffset(104)]
        public double X;

        [FieldOffset(112)]
        public double Y;
    }

    /// <summary>
    /// Its size must match the native one, 40 bytes, as IsScreen steps from device to device by it.
    /// </summary>
    [StructLayout(LayoutKind.Explicit)]
    private struct Device
    {
        [FieldOffset(0)]
        public int Id;

        [FieldOffset(28)]
        public int Parts;

        [FieldOffset(32)]
        public int** Part;
    }
}
