using System;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>
/// What makes Chinese or Japanese signs of several letters. On Windows it takes these keys before the window hears of them, and a
/// hero would not walk: so the window has it only while something is written. Elsewhere the window hears of all keys.
/// </summary>
public static partial class InputMethod
{
    private const uint OfTheWindow = 0x10;
    private const uint Composition = 0x15;
    private const uint Cancel = 4;

    private static bool isWanted;

    /// <summary>Windows gives one to each new window.</summary>
    public static bool IsThere { get; private set; } = true;

    /// <summary>A letter would be written in this frame. Whoever takes letters says so in each.</summary>
    public static void Want() => isWanted = true;

    internal static void Clear()
    {
        (IsThere, isWanted, letters) = (true, false, 0);
        Array.Clear(taken);
    }

    /// <param name="hasText">Something was typed in this frame.</param>
    /// <param name="isBehind">The keys of this frame were pressed before the last one, which had their text.</param>
    internal static void Follow(Switches keyboard, bool hasText, bool isBehind)
    {
        FollowWord(keyboard, hasText, isBehind);
        if (isWanted != IsThere && !App.IsHeadless && OperatingSystem.IsWindows())
        {
            Give(isWanted);
        }

        (IsThere, isWanted) = (isWanted, false);
    }

    private static unsafe void Give(bool on)
    {
        var window = (nint)Raylib.GetWindowHandle();
        var context = on ? 0 : ImmGetContext(window);
        if (context != 0)
        {
            // Half a word would come up again in the next line.
            ImmNotifyIME(context, Composition, Cancel, 0);
            ImmReleaseContext(window, context);
        }

        ImmAssociateContextEx(window, 0, on ? OfTheWindow : 0);
    }

    [LibraryImport("imm32")]
    private static partial int ImmAssociateContextEx(nint window, nint context, uint flags);

    [LibraryImport("imm32")]
    private static partial nint ImmGetContext(nint window);

    [LibraryImport("imm32")]
    private static partial int ImmReleaseContext(nint window, nint context);

    [LibraryImport("imm32")]
    private static partial int ImmNotifyIME(nint context, uint action, uint index, uint value);
}
