using System;
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Gravenmoor.Engine;

/// <summary>
/// Whenever it is asked, the window tells how the mouse stands, and nothing of a click or notch that was over before. On Linux all
/// of them are overheard here, on their way from the X server to the window.
/// </summary>
internal static unsafe partial class XClicks
{
    private const int KeyPress = 2;
    private const int ButtonPress = 4;
    private const int ButtonRelease = 5;
    private const int FocusIn = 9;
    private const int FocusOut = 10;

    /// <summary>To the server notches are clicks of further buttons: up, down, left and right.</summary>
    private const int LastNotch = 7;

    /// <summary>Seconds. Whoever turns the sound up holds a key that the desktop takes for itself, and plays on.</summary>
    private const double LongestKey = 3;

    private static readonly ConcurrentQueue<(int Button, bool Down, float Notches, Vector2 Place)> heard = [];
    private static delegate* unmanaged[Cdecl]<nint, nint, byte*, int> toWindow;

    /// <summary>0 while they come here, or to another window.</summary>
    private static long keysTakenAt;

    public static bool AreHeard => toWindow != null;

    /// <summary>The last key was pressed with Alt, as far as is told. The window does not hear it let go while the desktop shows its list of windows.</summary>
    public static bool KeyHadAlt { get; private set; } = true;

    /// <summary>The screen is locked: the keys are taken from all windows, which changes nothing for the window library.</summary>
    public static bool KeysAreTaken => keysTakenAt != 0 && Stopwatch.GetElapsedTime(keysTakenAt).TotalSeconds > LongestKey;

    /// <summary>The next one: a button, or notches.</summary>
    public static bool TryTake(out (int Button, bool Down, float Notches, Vector2 Place) click) => heard.TryDequeue(out click);

    public static void Open()
    {
        try
        {
            if (OperatingSystem.IsLinux() && glXGetCurrentDisplay() is var display and not 0)
            {
                toWindow = XESetWireToEvent(display, ButtonPress, &Hear);
                XESetWireToEvent(display, ButtonRelease, &Hear);
                XESetWireToEvent(display, KeyPress, &HearKey);
                XESetWireToEvent(display, FocusIn, &HearFocus);
                XESetWireToEvent(display, FocusOut, &HearFocus);
            }
        }
        catch (DllNotFoundException)
        {
            // The window draws by other means, and short clicks may be lost.
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Hear(nint display, nint told, byte* sent)
    {
        const int placeX = 24;
        const int placeY = 26;
        var (button, down, place) = (sent[1], (sent[0] & sbyte.MaxValue) == ButtonPress, new Vector2(*(short*)(sent + placeX), *(short*)(sent + placeY)));
        if (button <= Input.MouseButtons)
        {
            // The middle one comes before the right one.
            heard.Enqueue((button == 1 ? 0 : 4 - button, down, 0, place));
        }
        else if (button <= LastNotch && down)
        {
            heard.Enqueue((0, false, button % 2 == 0 ? 1 : -1, place));
        }

        return toWindow(display, told, sent);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int HearKey(nint display, nint told, byte* sent)
    {
        const int heldKeys = 28;
        const int alt = 1 << 3;
        KeyHadAlt = (*(ushort*)(sent + heldKeys) & alt) != 0;
        return toWindow(display, told, sent);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int HearFocus(nint display, nint told, byte* sent)
    {
        const int mode = 8;
        const int taken = 1;
        const int stillTaken = 3;
        if (sent[mode] != stillTaken)
        {
            keysTakenAt = sent[mode] == taken && (sent[0] & sbyte.MaxValue) == FocusOut ? Stopwatch.GetTimestamp() : 0;
        }

        return toWindow(display, told, sent);
    }

    [LibraryImport("libGLX.so.0")]
    private static partial nint glXGetCurrentDisplay();

    [LibraryImport("libX11.so.6")]
    private static partial delegate* unmanaged[Cdecl]<nint, nint, byte*, int> XESetWireToEvent(nint display, int kind, delegate* unmanaged[Cdecl]<nint, nint, byte*, int> hear);
}
