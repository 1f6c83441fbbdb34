/*
 * Collects presses, releases and wheel turns whenever Listen runs, which may be several times a
 * frame, and hands them out through ShowClick, once in each Poll that has a window. Clicks wait in
 * a queue with their places in pixels. Turns are summed up and come out only when no click waits.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>What the mouse does between two frames is shown by those that follow: one press or release each, with the pointer where it was then.</summary>
public static partial class Input
{
    private static readonly Queue<(int Button, bool Down, Vector2 Place)> clicks = [];
    /// <summary>
    /// The state after the last click queued, which may be ahead of what buttons shows.
    /// </summary>
    private static readonly bool[] held = new bool[MouseButtons];
    private static (float Notches, Vector2 Place) turned;

    /// <summary>The window may count in points while we draw in pixels.</summary>
    private static Vector2 PixelSize => new Vector2(App.Width, App.Height) / new Vector2(Math.Max(1, Raylib.GetScreenWidth()), Math.Max(1, Raylib.GetScreenHeight()));

    private static void ListenToMouse()
    {
        var (place, isTold) = (Raylib.GetMousePosition(), false);
        while (XClicks.TryTake(out var told))
        {
            isTold = true;
            Turn(told.Notches, told.Place);
            if (told.Notches == 0)
            {
                NoteClick(told.Button, told.Down, told.Place);
            }
        }

        for (var i = 0; i < MouseButtons && !isTold; i++)
        {
            // A tap is noted as a press; if the button itself then reads as up, the call below
            // queues the release.
            if (TouchpadTaps.Take(i))
            {
                NoteClick(i, true, place);
            }

            NoteClick(i, Raylib.IsMouseButtonDown((MouseButton)i), place);
        }

        Turn(XClicks.AreHeard ? 0 : Raylib.GetMouseWheelMove(), place);
    }

    private static void Turn(float notches, Vector2 place) => turned = notches == 0 ? turned : (turned.Notches + notches, place * PixelSize);

    private static void NoteClick(int button, bool down, Vector2 place)
    {
        // With the queue full, held keeps its old value, so a later poll can still find the
        // change.
        if (held[button] != down && clicks.Count < Switches.MostWaiting)
        {
            held[button] = down;
            clicks.Enqueue((button, down, place * PixelSize));
        }
    }

    /// <summary>What comes next, if something waits.</summary>
    private static void ShowClick()
    {
        if (clicks.TryDequeue(out var click))
        {
            buttons.Note(click.Button, click.Down);
            Mouse = click.Place;
            Switches.BehindIn = clicks.Count > 0 ? GameTime.Frame : Switches.BehindIn;
        }
        else if (turned.Notches != 0)
        {
            (Wheel, Mouse) = turned;
            turned = default;
        }
    }
}
