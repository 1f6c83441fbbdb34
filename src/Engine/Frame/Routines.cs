/*
 * Runs iterators in steps spread over frames, each pausing for the Wait it yields. Start takes the
 * first step at once and keeps the routine if it has not ended; Run then steps those whose wait is
 * over. Stopping merely sets Ended, and the end of Run removes such routines from the shared list.
 * Run needs calls with both values of endOfFrame, as each serves different waits.
 */
using System;
using System.Collections.Generic;
using Common;

namespace Gravenmoor.Engine;

public readonly struct RoutineHandle
{
    internal readonly Routine Routine;

    internal RoutineHandle(Routine routine) => Routine = routine;
}

internal sealed class Routine
{
    public Component Owner;
    public IEnumerator<Wait> Steps;
    public bool Ended;

    private Wait wait;
    private int since;
    private double due;

    public bool Ready(bool endOfFrame)
    {
        // The two passes exclude each other: an end-of-frame wait is over only in that pass, the
        // other kinds only outside it.
        if (endOfFrame || wait.Kind == WaitKind.EndOfFrame)
        {
            return endOfFrame && wait.Kind == WaitKind.EndOfFrame;
        }

        // At most one ordinary step per frame, so a wait of 0 seconds still lasts until the next
        // one.
        if (GameTime.Frame <= since)
        {
            return false;
        }

        return wait.Kind switch
        {
            WaitKind.Seconds => GameTime.Now >= due,
            WaitKind.RealSeconds => GameTime.UnscaledNow >= due,
            WaitKind.Routine => wait.Other is not { Ended: false },
            _ => true,
        };
    }

    public void Step()
    {
        try
        {
            if (!Steps.MoveNext())
            {
                Ended = true;
                return;
            }
        }
        catch (Exception e)
        {
            Log.Exception(e);
            Ended = true;
            return;
        }

        wait = Steps.Current;
        since = GameTime.Frame;
        // Measured from the step just taken: 0.5 seconds yielded at 10.0 are due at 10.5, on the
        // clock that Ready compares.
        due = wait.Time + (wait.Kind == WaitKind.RealSeconds ? GameTime.UnscaledNow : GameTime.Now);
    }
}

/// <summary>Everything that runs step by step over frames.</summary>
internal static class Routines
{
    private static readonly List<Routine> running = [];

    public static RoutineHandle Start(Component owner, IEnumerator<Wait> steps)
    {
        var routine = new Routine { Owner = owner, Steps = steps };
        routine.Step();
        if (!routine.Ended)
        {
            running.Add(routine);
        }

        return new RoutineHandle(routine);
    }

    public static void Stop(RoutineHandle handle)
    {
        if (handle.Routine != null)
        {
            handle.Routine.Ended = true;
        }
    }

    public static void StopAll(Component owner)
    {
        foreach (var routine in running)
        {
            if (routine.Owner == owner)
            {
                routine.Ended = true;
            }
        }
    }

    public static void Run(bool endOfFrame)
    {
        // A step may start further routines, which would break a foreach; by index, the loop
        // reaches them too.
        for (var i = 0; i < running.Count; i++)
        {
            var routine = running[i];
            // Ended for good, not suspended: activating the object again does not resume it. A
            // routine without an owner is not affected.
            if (!routine.Ended && routine.Owner is { GameObject.ActiveInHierarchy: false })
            {
                routine.Ended = true;
            }

            if (!routine.Ended && routine.Ready(endOfFrame))
            {
                routine.Step();
            }
        }

        running.RemoveAll(static routine => routine.Ended);
    }

    public static void Clear() => running.Clear();
}
