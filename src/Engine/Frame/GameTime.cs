using System;

namespace Gravenmoor.Engine;

/// <summary>The frame's clock. Game time follows <see cref="Scale"/> and stands still while paused; real time never does.</summary>
public static class GameTime
{
    // A stall (a dragged window, a breakpoint) must not fling everything across the room.
    private const float LongestFrame = 0.25f;

    /// <summary>Seconds of game time of this frame; 0 while paused.</summary>
    public static float Delta { get; private set; }

    public static float UnscaledDelta { get; private set; }

    public static double Now { get; private set; }

    public static double UnscaledNow { get; private set; }

    public static float Scale { get; set; } = 1;

    /// <summary>How fast everything runs for somebody who only watches.</summary>
    public static float Speed { get; set; } = 1;

    public static int Frame { get; private set; }

    internal static void Advance(float seconds)
    {
        UnscaledDelta = Math.Clamp(seconds, 0, LongestFrame);
        Delta = Math.Min(UnscaledDelta * Math.Max(0, Scale) * Speed, LongestFrame);
        UnscaledNow += UnscaledDelta;
        Now += Delta;
        Frame++;
    }

    internal static void Reset()
    {
        Delta = UnscaledDelta = 0;
        Now = UnscaledNow = 0;
        Scale = Speed = 1;
        Frame = 0;
    }
}

/// <summary>Chance for what is only seen or heard; the simulation has its own source.</summary>
public static class GameRandom
{
    private static Random random = new();

    public static float Value => random.NextSingle();

    public static float Range(float from, float to) => from + (to - from) * random.NextSingle();

    /// <summary>From the first up to, but not including, the second.</summary>
    public static int Range(int from, int to) => to <= from ? from : random.Next(from, to);

    /// <summary>For pictures that must come out the same each time.</summary>
    public static void Seed(int seed) => random = new Random(seed);
}
