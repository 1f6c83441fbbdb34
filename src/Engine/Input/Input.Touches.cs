using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Gravenmoor.Engine;

public readonly record struct Touch(int Id, Vector2 Position);

/// <summary>Here comes together what the system tells of fingers. One frame sees each where it came down, the next one where it is now, however soon it leaves.</summary>
public static partial class Input
{
    private static readonly List<Finger> fingers = [];
    private static readonly List<Touch> touches = [];
    private static int touchesBefore;

    /// <summary>Fingers on the screen; the mouse is not among them.</summary>
    public static ReadOnlySpan<Touch> Touches => CollectionsMarshal.AsSpan(touches);

    /// <summary>The left button or a finger is down.</summary>
    public static bool IsPressing => GetMouseButton(0) || touches.Count > 0;

    public static bool PressBegins => GetMouseButtonDown(0) || touches.Count > touchesBefore;

    public static bool PressEnds => GetMouseButtonUp(0) || touches.Count < touchesBefore;

    // Also for tests and scripts. Places are in window pixels, and a finger that comes again has another number.
    public static void BeginTouch(int id, Vector2 place) => fingers.Add(new Finger(id) { Place = place, Seen = place });

    public static void MoveTouch(int id, Vector2 place)
    {
        if (FindFinger(id) is { } finger)
        {
            finger.Place = place;
        }
    }

    public static void EndTouch(int id)
    {
        if (FindFinger(id) is { } finger)
        {
            finger.IsLifted = true;
        }
    }

    /// <summary>What becomes of them is no longer told.</summary>
    internal static void EndTouches() => fingers.ForEach(static finger => finger.IsLifted = true);

    private static void ShowTouches()
    {
        touchesBefore = touches.Count;
        touches.Clear();
        fingers.RemoveAll(static finger => finger is { IsLifted: true, IsSeen: true } && finger.Seen == finger.Place);
        foreach (var finger in fingers)
        {
            (finger.Seen, finger.IsSeen) = (finger.IsSeen ? finger.Place : finger.Seen, true);
            touches.Add(new Touch(finger.Id, finger.Seen));
        }
    }

    private static Finger FindFinger(int id)
    {
        foreach (var finger in fingers)
        {
            if (finger.Id == id && !finger.IsLifted)
            {
                return finger;
            }
        }

        return null;
    }

    private sealed class Finger(int id)
    {
        public int Id => id;

        public Vector2 Place { get; set; }

        /// <summary>Where the last frame has shown it.</summary>
        public Vector2 Seen { get; set; }

        public bool IsSeen { get; set; }

        public bool IsLifted { get; set; }
    }
}
