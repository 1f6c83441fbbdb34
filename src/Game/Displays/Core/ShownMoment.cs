using System;
using GameLogic;

namespace Brindlex;

/// <summary>
/// The moment of the battle that a picture shows. It lies between two frames that have been, and passes as evenly as the pictures come,
/// whenever the battle's frames come: displays are drawn where their units were then.
/// </summary>
public static class ShownMoment
{
    /// <summary>Frames by which it may lag behind; more than that is passed over.</summary>
    public const int Longest = 5;

    /// <summary>While a frame is late it goes on for a part of one.</summary>
    private const double Ahead = 0.5;

    /// <summary>A battle that stood still for so many frames begins anew.</summary>
    private const double LongestRest = 3;

    /// <summary>Frames for which it remembers how late they came.</summary>
    private const double Memory = 45;

    /// <summary>It runs so much faster or slower, by share, for each frame that it is wrong, and no more than that much.</summary>
    private const double Correction = 0.13;
    private const double LargestCorrection = 0.06;

    /// <summary>Counts frames by the pictures' time alone.</summary>
    private static double clock;

    /// <summary>From the clock to what is shown.</summary>
    private static double offset;

    /// <summary>How far behind the clock the battle was at worst, lately and before.</summary>
    private static double worst;
    private static double worstBefore;
    private static double forgets;
    private static double rested;

    /// <summary>In frames.</summary>
    public static double Now { get; private set; }

    /// <summary>The battle's newest.</summary>
    public static uint Frame { get; private set; }

    /// <param name="share">Of the time until the next frame, what has passed; 1 if nobody knows when it comes.</param>
    public static void Advance(float seconds, uint frame, float share)
    {
        var passed = (double)seconds * Config.FrameRate;
        clock += passed;
        var known = frame - 1.0 + share - clock;
        if ((frame != Frame && rested > LongestRest) || known - Math.Min(worst, worstBefore) > Longest)
        {
            // What came late before, or in a heap, says nothing of the frames to come.
            offset = worst = worstBefore = known;
        }

        rested = frame == Frame ? rested + passed : 0;
        Frame = frame;
        worst = Math.Min(worst, known);
        if (clock >= forgets)
        {
            (worstBefore, worst, forgets) = (worst, known, clock + Memory);
        }

        var wrong = Math.Min(worst, worstBefore) - offset;
        offset += passed * Math.Clamp(wrong * Correction, -LargestCorrection, LargestCorrection);
        Now = Math.Clamp(clock + offset, frame - (double)Longest, frame + Ahead);
        offset = Now - clock;
    }
}
