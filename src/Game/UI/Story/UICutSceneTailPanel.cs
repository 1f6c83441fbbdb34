using System;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The last world is mended: how it ends, and who made it.</summary>
public sealed class UICutSceneTailPanel : UIPanelBase, IAnimationListener
{
    private const string CreditsLayout = "Landscape/Credits";

    public CutSceneSkip skip;

    /// <summary>What makes room for the credits.</summary>
    public GameObject agents;
    public GameObject words;

    /// <summary>They roll over the picture.</summary>
    private UICreditsPanel credits;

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
        SetFront(true);
        UIManager.Instance.EnableShow = false;
        FmodPlayer.PlayBGM(GameLogic.GameConfig.Instance.cutSceneTailBGM);
    }

    public override void Close()
    {
        UIManager.Instance.EnableShow = true;
        if (credits.IsAlive())
        {
            credits.window.Hide();
            GameObject.Destroy(credits.GameObject);
            credits = null;
        }

        base.Close();
    }

    /// <summary>The key does what a tap does, and then leaves the credits.</summary>
    public override void OnBack()
    {
        if (credits.IsAlive())
        {
            credits.Back();
        }
        else
        {
            skip.OnTap();
        }
    }

    public void OnAnimationEvent(string name) => OnSkip();

    private void OnSkip()
    {
        if (!GameObject.ActiveSelf || credits.IsAlive())
        {
            return;
        }

        SetFront(false);
        var rolling = Layouts.Create(CreditsLayout, UIManager.Instance.rootObj.Transform);
        rolling.SetActive(true);
        credits = rolling.GetComponent<UICreditsPanel>();
        credits.Init();
        credits.window.takesKeys = true;
        credits.Closed = Finish;
        FmodPlayer.PlayBGM(GameLogic.GameConfig.Instance.mainMenuBGM);
        credits.window.Show();
        UIEvents.SelectFirst(rolling);
    }

    private void SetFront(bool active)
    {
        agents.SetActive(active);
        words.SetActive(active);
        skip.GameObject.SetActive(active);
    }

    private void Finish()
    {
        Close();
        Ended?.Invoke();
        Ended = null;
    }
}
