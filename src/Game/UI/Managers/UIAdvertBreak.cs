using System;
using System.Collections.Generic;
using Gravenmoor.Engine;
using Quillon.General.UI;

namespace Brindlex.UI;

/// <summary>A short pause with a picture of the game, where others would show an advert.</summary>
public sealed class UIAdvertBreak : Component, IUIManagerPanel
{
    public int seconds = 3;
    public Label secondsLeft;

    private UIWindow Window => GetComponent<UIWindow>();

    public void Play(Action ended)
    {
        Window.Show();
        StartRoutine(CountDown(ended));
    }

    public bool IsPanelActive() => Window.isVisible;

    /// <summary>It ends by itself soon enough.</summary>
    public void OnSystemBackBtnClick()
    {
    }

    private IEnumerator<Wait> CountDown(Action ended)
    {
        for (var left = seconds; left > 0; left--)
        {
            secondsLeft.Text = StringPool.GetCachedString(left);
            yield return Wait.RealSeconds(1);
        }

        Window.Hide();
        ended();

        // Some of what it brings comes by an answer.
        HoldBack();
        while (UIManager.Instance.NowFrameShouldShowLoading)
        {
            yield return Wait.NextFrame;
        }

        HoldBack();
    }

    /// <summary>Whoever taps on the clip has not seen yet what comes up after it. A fight goes on at once.</summary>
    private static void HoldBack()
    {
        if (UIEvents.CanNavigate)
        {
            UIEvents.HoldBack(BrindlexConfig.Instance.delayTime);
        }
    }
}
