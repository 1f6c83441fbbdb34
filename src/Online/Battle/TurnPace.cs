using System;
using pto;

namespace Brindlex;

/// <summary>
/// Lets turns of the stick and the pointer out no more often than a usual screen shows pictures. A battle takes the last of
/// each frame: a fast screen would fill the player's line with the others, and his share of what a server takes.
/// </summary>
public sealed class TurnPace(Action<FrameSycCommand> send, TimeProvider clock)
{
    /// <summary>A little less than a picture's time at 60 a second, whose pictures do not come evenly.</summary>
    private static readonly TimeSpan pause = TimeSpan.FromMilliseconds(12);

    private (FrameSycCommand Waiting, long Sent) aim;
    private (FrameSycCommand Waiting, long Sent) move;

    public void Send(FrameSycCommand command)
    {
        if (command is CAimDir)
        {
            aim.Waiting = command;
        }
        else if (command is CMove)
        {
            move.Waiting = command;
        }
        else
        {
            // Whoever presses does it where he points.
            LetOut(ref aim, TimeSpan.Zero);
            LetOut(ref move, TimeSpan.Zero);
            send(command);
            return;
        }

        Update();
    }

    /// <summary>Once per rendered frame.</summary>
    public void Update()
    {
        LetOut(ref aim, pause);
        LetOut(ref move, pause);
    }

    public void Forget() => aim.Waiting = move.Waiting = null;

    private void LetOut(ref (FrameSycCommand Waiting, long Sent) turn, TimeSpan after)
    {
        if (turn.Waiting != null && clock.GetElapsedTime(turn.Sent) >= after)
        {
            send(turn.Waiting);
            turn = (null, clock.GetTimestamp());
        }
    }
}
