using System;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A countdown with a bar; it changes once a second.</summary>
public sealed class UITimerCounter : Component
{
    public ValueBar countDownBar;
    public Label countDownText;

    private int lastUpdate = int.MaxValue;

    public void UpdateTime(float curr, float max)
    {
        var secs = (int)MathF.Ceiling(Math.Max(curr, 0));
        if (secs == lastUpdate)
        {
            return;
        }

        lastUpdate = secs;
        var minutes = secs / 60 < 60 ? secs / 60 : secs / 60 % 60;
        countDownText.Text = $"{minutes:D2}:{secs % 60:D2}";
        countDownBar.Value = max > 0 ? MathF.Floor(lastUpdate / max * 100) : 0;
    }
}
