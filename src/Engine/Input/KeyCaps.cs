using System;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>
/// What is printed on the keys. They are told apart by their places and named as on an American keyboard: where that has W, a
/// French one has Z.
/// </summary>
public static partial class KeyCaps
{
    /// <summary>Each at the number that keyboards give its place.</summary>
    private const string Places = "  1234567890-=  QWERTYUIOP[]  ASDFGHJKL;'` \\ZXCVBNM,./";

    private const char LastLatin = '\u024f';

    /// <summary>The letter or sign on the key, or 0 where only its American name is known.</summary>
    /// <param name="element">The key's name among those of the keyboard.</param>
    public static char Of(string element)
    {
        var key = Enum.Parse<KeyboardKey>(element);
        var place = App.IsHeadless || key == KeyboardKey.Space ? -1 : Places.IndexOf((char)key);
        try
        {
            return place < 0 ? default : OperatingSystem.IsWindows() ? OnWindows((uint)place) : OperatingSystem.IsLinux() ? OnLinux(place) : default;
        }
        catch (DllNotFoundException)
        {
            return default;
        }
    }

    private static char OnWindows(uint place)
    {
        const uint toKey = 1;
        const uint toSign = 2;

        // Keys that write Russian or Arabic are known by the Latin letters that stand on them too.
        var key = MapVirtualKeyW(place, toKey);
        return char.IsAsciiLetterOrDigit((char)key) ? (char)key : char.ToUpperInvariant(Latin(MapVirtualKeyW(key, toSign) & char.MaxValue));
    }

    private static char OnLinux(int place)
    {
        const int firstCode = 8;
        var screen = XOpenDisplay(0);
        if (screen == 0)
        {
            return default;
        }

        var (plain, shifted) = (Sign(0), Sign(1));
        _ = XCloseDisplay(screen);

        // Of two signs the lower one names the key, but for the digits of a French one and the Latin letters of a Hebrew one.
        return char.IsAsciiLetterOrDigit(shifted) || (char.IsLetter(plain) && char.IsLetter(shifted)) ? shifted : plain;

        char Sign(int level) => Latin(ToUnicode((uint)XkbKeycodeToKeysym(screen, (byte)(place + firstCode), 0, level)));
    }

    private static char Latin(uint sign) => sign is > ' ' and <= LastLatin ? (char)sign : default;

    [LibraryImport("user32")]
    private static partial uint MapVirtualKeyW(uint code, uint kind);

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial nuint XkbKeycodeToKeysym(nint display, byte code, int group, int level);

    [LibraryImport("libxkbcommon.so.0", EntryPoint = "xkb_keysym_to_utf32")]
    private static partial uint ToUnicode(uint sign);
}
