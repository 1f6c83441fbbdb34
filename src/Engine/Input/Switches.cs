using System;

namespace Gravenmoor.Engine;

/// <summary>Keys or buttons as the frames see them. One that goes down and up again between two frames is down in the first and up in the next.</summary>
internal sealed class Switches(int count)
{
    private readonly bool[] changed = new bool[count];

    public bool[] Down { get; } = new bool[count];

    public bool[] Before { get; } = new bool[count];

    public void Note(int index, bool down) => changed[index] |= down != Down[index];

    public void Step()
    {
        Down.CopyTo(Before, 0);
        for (var i = 0; i < count; i++)
        {
            Down[i] ^= changed[i];
        }

        Array.Clear(changed);
    }

    public void Clear()
    {
        Array.Clear(Down);
        Array.Clear(Before);
        Array.Clear(changed);
    }
}
