using System;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>How the numbers of a run are written.</summary>
public static class RunNumbers
{
    /// <summary>Counts up before the player's eyes.</summary>
    public static void CountUp(this Label label, int from, int to, float duration) =>
        Tween.Value(from, to, duration, value => label.Text = StringPool.GetCachedString((int)MathF.Round(value)), Ease.OutQuad, label.GameObject);

    /// <summary>Hours, minutes and seconds.</summary>
    public static string ToClock(int seconds)
    {
        var time = TimeSpan.FromSeconds(seconds);
        return time.ToString(time.Days > 0 ? @"d\.hh\:mm\:ss" : @"hh\:mm\:ss");
    }
}
