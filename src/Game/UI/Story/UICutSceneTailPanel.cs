using System;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The last world is mended: how it ends, and who made it.</summary>
public sealed class UICutSceneTailPanel : UIPanelBase, IAnimationListener
{
    private const string CreditsLayout = "Landscape/Credits";

    public CutSceneSkip skip;

    /// <summary>All has been seen.</summary>
    public event Action Ended;

    public override void Init()
    {
        base.Init();
        skip.Skipped += OnSkip;
    }

    public override void Show()
    {
        // Nothing else may lie over it.
        UIManager.Instance.CloseAll(this);
        base.Show();
        UIManager.Instance.EnableShow = false;
        FmodPlayer.PlayBGM(GameLogic.GameConfig.Instance.cutSceneTailBGM);
    }

    public override void Close()
    {
        UIManager.Instance.EnableShow = true;
        base.Close();
    }

    public void OnAnimationEvent(string name) => OnSkip();

    private void OnSkip()
    {
        if (!GameObject.ActiveSelf)
        {
            return;
        }

        Close();
        var credits = Layouts.Create(CreditsLayout, UIManager.Instance.rootObj.Transform);
        credits.SetActive(true);
        var panel = credits.GetComponent<UICreditsPanel>();
        panel.Init();
        panel.Closed = () =>
        {
            GameObject.Destroy(credits);
            Ended?.Invoke();
            Ended = null;
        };
        panel.window.Show();
    }
}
