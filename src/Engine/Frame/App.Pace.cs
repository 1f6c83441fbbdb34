using System;
using System.Linq;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>How many pictures a second.</summary>
public static partial class App
{
    /// <summary>Pictures a second of a game that rests, and the seconds without a press until it does.</summary>
    private const int RestingRate = 30;
    private const double RestAfter = 1;

    private static int pace;
    private static bool rests;
    private static double movedAt;
    private static long activity;

    /// <param name="rate">Frames a second; 0 for as many as the screen shows.</param>
    public static void SetFrameRate(int rate)
    {
        if (!IsHeadless)
        {
            // The window may be moved to the fastest screen.
            var screen = rate > 0 ? Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor()) : Enumerable.Range(0, Raylib.GetMonitorCount()).Select(Raylib.GetMonitorRefreshRate).DefaultIfEmpty().Max();
            pace = PaceFor(rate, screen);
            Raylib.SetTargetFPS(CountsFrames ? 0 : pace);
            rests = false;
        }
    }

    /// <summary>The rate by which a frame waits, once the screen has taken its picture. A wait as long as the screen's own would miss one now and then.</summary>
    public static int PaceFor(int rate, int screen) =>
        rate <= 0 ? Math.Max(60, screen) + 10
        : rate == screen ? rate + 10
        : rate;

    /// <summary>While time stands still, or another window is in front, fewer pictures are enough until the player does something.</summary>
    private static void Rest()
    {
        if ((HasFocus && GameTime.Scale > 0) || activity != InputMap.Activity)
        {
            (movedAt, activity) = (GameTime.UnscaledNow, InputMap.Activity);
        }

        if (!CountsFrames && rests != GameTime.UnscaledNow - movedAt > RestAfter)
        {
            rests = !rests;
            Raylib.SetTargetFPS(rests ? Math.Min(pace, RestingRate) : pace);
        }
    }
}
