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
    }
}
