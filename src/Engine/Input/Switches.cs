using System;
using System.Collections.Generic;

namespace Gravenmoor.Engine;

/// <summary>Keys or buttons as the frames see them. What changes several times between two frames does so in as many frames.</summary>
internal sealed class Switches(int count)
{
    /// <summary>Three presses. Whoever hammers on a key has not counted, and the hero is not to go on for a second after him.</summary>
    public const int MostWaiting = 6;

    private readonly int[] waiting = new int[count];

    /// <summary>What is to change, in the order in which it came.</summary>
    private readonly List<int> changes = [];

    /// <summary>The last frame that has left something for the next one.</summary>
    public static int BehindIn { get; set; } = -2;

    public bool[] Down { get; } = new bool[count];

    public bool[] Before { get; } = new bool[count];

    /// <summary>A later frame will see it change.</summary>
    public bool Waits(int index) => waiting[index] > 0;

    public void Note(int index, bool down)
    {
        var last = Down[index] ^ (waiting[index] % 2 == 1);
        if (down != last && waiting[index] < MostWaiting)
        {
            waiting[index]++;
            changes.Add(index);
        }
    }

    /// <summary>It was pressed, and let go before, even if nobody has seen that.</summary>
    public void Press(int index)
    {
        Note(index, false);
        Note(index, true);
    }

    /// <param name="goesAlone">After a press of these the frame sees none behind it. Without it all count at once.</param>
    public void Step(Func<int, bool> goesAlone = null)
    {
        Down.CopyTo(Before, 0);
        var (next, isTaken) = (0, false);
        while (next < changes.Count)
        {
            var index = changes[next];
            var isPress = !Down[index];
            if (Down[index] == Before[index] && !(isPress && isTaken))
            {
                Down[index] = isPress;
                waiting[index]--;
                changes.RemoveAt(next);
                isTaken |= isPress && goesAlone?.Invoke(index) == true;
            }
            else if (goesAlone == null)
            {
                next++;
            }
            else
            {
                break;
            }
        }

        BehindIn = changes.Count > 0 ? GameTime.Frame : BehindIn;
    }

    public void Clear()
    {
        Array.Clear(Down);
        Array.Clear(Before);
        Array.Clear(waiting);
        changes.Clear();
        BehindIn = -2;
    }
}
