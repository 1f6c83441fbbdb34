using System;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A countdown with a bar; it changes once a second.</summary>
public sealed class UITimerCounter : Component
{
    public ValueBar countDownBar;
    public Label countDownText;

    private int lastUpdate = int.MaxValue;

    /// <summary>For a choice that others wait for. Whoever plays alone has all the time he wants.</summary>
    public void ShowChoice(float left)
    {
        GameObject.SetActive(GameLogic.GameManager.Instance.IsOnlineMultiPlayer && left > 0);
        if (GameObject.ActiveSelf)
        {
            UpdateTime(left, ChoiceProcessManager.countTimeTotal);
        }
    }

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
