using System;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>
/// On Linux and macOS the window hears of the keys that make a word, and nobody tells it that they do: the Enter that only ends
/// the word would end the line too. But letters that were pressed and are not written are such a word, and what is pressed
/// until it is written is meant for it.
/// </summary>
public static partial class InputMethod
{
    /// <summary>Seconds after which a key repeats itself.</summary>
    private const double Repeats = 0.5;

    /// <summary>All keys but those that are held with others.</summary>
    private static readonly bool[] taken = new bool[(int)KeyboardKey.LeftShift];

    private static int letters;
    private static double erasesSince;

    /// <summary>A letter comes again that was pressed for something else.</summary>
    public static bool HearsRepeats { get; private set; }

    /// <summary>The key was pressed for a letter or for a word in the making.</summary>
    internal static bool Has(int key) => key < taken.Length && taken[key];

    private static void FollowWord(Switches keyboard, bool hasText, bool isBehind)
    {
        // Whoever types fast presses Enter in the same frame as the last letter: only what comes with Enter alone is a word.
        var endsWord = letters > 0 || (hasText && CountPressed(keyboard, KeyboardKey.Space, KeyboardKey.KpEqual) == 1);
        HearsRepeats = false;
        for (var key = 0; key < taken.Length; key++)
        {
            // Only Enter comes with the word that it ends. With any other key comes what was written before it.
            var isLetter = (KeyboardKey)key is >= KeyboardKey.Apostrophe and <= KeyboardKey.Grave;
            var isForWord = isWanted && ((KeyboardKey)key is KeyboardKey.Enter or KeyboardKey.KpEnter ? endsWord : (isLetter && !Input.HoldsCommand) || (letters > 0 && !hasText));
            var wasTaken = taken[key];
            taken[key] = keyboard.Down[key] && (wasTaken || (isForWord && !keyboard.Before[key]));

            // The picture that sees it let go may have its last letters.
            HearsRepeats |= isLetter && (keyboard.Down[key] ? !taken[key] : keyboard.Before[key] && !wasTaken);
        }

        letters = isWanted ? CountLetters(keyboard, hasText, isBehind) : 0;
    }

    private static int CountLetters(Switches keyboard, bool hasText, bool isBehind)
    {
        if (hasText)
        {
            // The first letter of the next word may have ended this one.
            return letters > 1 ? Math.Min(1, CountPressed(keyboard, KeyboardKey.A, KeyboardKey.Z)) : 0;
        }

        if (IsPressed(KeyboardKey.Enter) || IsPressed(KeyboardKey.KpEnter) || IsPressed(KeyboardKey.Escape))
        {
            return 0;
        }

        if (IsPressed(KeyboardKey.Backspace))
        {
            erasesSince = GameTime.UnscaledNow;
            return Math.Max(0, letters - 1);
        }

        if (Input.GetKeyUp(KeyboardKey.Backspace) && GameTime.UnscaledNow - erasesSince > Repeats)
        {
            return 0;
        }

        return letters + (Input.HoldsCommand || isBehind ? 0 : CountPressed(keyboard, KeyboardKey.Apostrophe, KeyboardKey.Grave));

        bool IsPressed(KeyboardKey key) => CountPressed(keyboard, key, key) > 0;
    }

    private static int CountPressed(Switches keyboard, KeyboardKey first, KeyboardKey last)
    {
        var count = 0;
        for (var key = (int)first; key <= (int)last; key++)
        {
            count += keyboard.Down[key] && !keyboard.Before[key] ? 1 : 0;
        }

        return count;
    }
}
