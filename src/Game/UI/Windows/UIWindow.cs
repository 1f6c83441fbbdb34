using System;
using System.Collections.Generic;
using System.Numerics;
using Brindlex;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Quillon.General.UI;

/// <summary>How the hall treats a window.</summary>
public enum WindowType
{
    BottomPage = 0,
    Mainpage = 1,
    SubPage = 2,
}

/// <summary>What the back key does while this is the topmost window of a run.</summary>
public enum IGWindowSystemBackResponseType
{
    Close = 0,
    ShowSetting = 1,
    DoNothing = 2,
}

/// <summary>Shows and hides a screen; the screen's own script stands beside it.</summary>
public partial class UIWindow : Component
{
    public WindowType windowType = WindowType.SubPage;
    public int sortLevel = 1;
    public bool hideOnStart = true;
    public bool playShowAudioOnRefresh;

    /// <summary>Fades the whole window in place of switching its children.</summary>
    public bool activeUseAlpha;
    public bool resetPositionOnStart = true;

    /// <summary>The hall's back key does not close it.</summary>
    public bool blockSystemBack;

    /// <summary>While it is visible the player's character cannot be steered: the keys belong to the window.</summary>
    public bool blockPlayerInput;

    /// <summary>While it is visible no key reaches what lies beneath.</summary>
    public bool takesKeys;
    public IGWindowSystemBackResponseType responseTypeInGame = IGWindowSystemBackResponseType.Close;

    /// <summary>States of the animation controller on the window, and ids of tweens on it.</summary>
    public string showAnimationState = "show";
    public string hideAnimationState = "hide";

    /// <summary>Main pages are silent: the tab that opens them clicks already.</summary>
    public PlayFmodSoundParam showAudioParam = new() { name = "event:/ui/window" };
    public PlayFmodSoundParam hideAudioParam = new() { name = "event:/ui/back" };
    [Optional] public BlurBackgroundImage BlurBgImg;

    private protected readonly List<UIWindowPage> _pages = [];
    private AnimationController animator;
    private UIWindow _parentWindow;
    private Action shownWithParent;
    private bool childrenShown;

    /// <summary>What a window's own back button does; the window manager answers it.</summary>
    public static Action BackPressed { get; set; }

    public event Action OnHide;

    public event Action OnShow;

    public bool isVisible { get; private set; }

    public UIWindowPage currentPage { get; private set; }

    /// <summary>Short for layouts.</summary>
    public IGWindowSystemBackResponseType back
    {
        set => responseTypeInGame = value;
    }

    public virtual UIWindowPage defaultPage => _pages.Find(static page => page.isDefaultPage);

    protected override void Awake()
    {
        if (resetPositionOnStart && GetComponent<UIRect>() is { } rect)
        {
            rect.Position = Vector2.Zero;
        }

        animator = GetComponent<AnimationController>();
        App.Resized += FitWindow;
        LevelStart();
    }

    /// <summary>Answers and clocks may fill a closed window, and switch on parts of it.</summary>
    protected override void LateUpdate()
    {
        if (!isVisible && !childrenShown && !activeUseAlpha)
        {
            SetChildrenActive(false);
        }
    }

    protected override void OnDestroy()
    {
        App.Resized -= FitWindow;
        if (_parentWindow != null)
        {
            _parentWindow.OnShow -= shownWithParent;
            _parentWindow.OnHide -= Hide;
        }

        if (isVisible && blockPlayerInput)
        {
            InputLimits.ReleasePlayer(GameObject);
        }

        isVisible = false;
    }

    protected virtual void LevelStart()
    {
        if (hideOnStart)
        {
            HideFirst();
        }
        else
        {
            isVisible = true;
        }

        _parentWindow = Transform.Parent?.GameObject.GetComponentInParent<UIWindow>();
        if (_parentWindow != null)
        {
            // Only those who listen by now hear of the parent.
            shownWithParent = OnShow;
            _parentWindow.OnShow += shownWithParent;
            _parentWindow.OnHide += Hide;
        }
    }

    public virtual void SetChildrenActive(bool active)
    {
        if (activeUseAlpha)
        {
            var group = GameObject.GetOrAddComponent<UIGroup>();
            group.Interactable = group.Hits = active;
            group.Alpha = active ? 1 : 0;
            return;
        }

        for (var i = 0; i < Transform.ChildCount; i++)
        {
            Transform.GetChild(i).GameObject.SetActive(active);
        }
    }

    /// <summary>Before a window is filled: what the filling hides then stays hidden.</summary>
    public void ShowChildren()
    {
        if (!isVisible && !childrenShown)
        {
            childrenShown = true;
            SetChildrenActive(true);
        }
    }

    public void Show() => DoShow(true);

    public void Show(float waitTime)
    {
        if (waitTime > 0)
        {
            StartRoutine(ShowLater(waitTime));
        }
        else
        {
            DoShow(true);
        }
    }

    public void Hide() => DoHide();

    public void Hide(float waitTime)
    {
        if (waitTime > 0)
        {
            StartRoutine(HideLater(waitTime));
        }
        else
        {
            DoHide();
        }
    }

    /// <summary>Takes away what could not be filled, also if it never came up. Whoever waits for its end hears of it.</summary>
    public void TakeAway()
    {
        (isVisible, childrenShown) = (true, false);
        try
        {
            DoHide();
        }
        catch (Exception e)
        {
            // What it lacks may be missed here, too.
            Log.Exception(e);
            UnBlockPlayerInput();
        }
    }

    public void Toggle()
    {
        if (isVisible)
        {
            DoHide();
        }
        else
        {
            DoShow(true);
        }
    }

    public virtual void DoShow(bool resetCurrentPage)
    {
        if (isVisible)
        {
            return;
        }

        ShowChildren();
        (isVisible, childrenShown) = (true, false);
        if (resetCurrentPage)
        {
            currentPage = defaultPage;
            currentPage?.DoShow(true);
        }

        Grow();
        StartRoutine(GrowLater());
        PlayShowAnimation();
        PlayShowAudio();
        NotifyWindowShown();
    }

    /// <summary>Without any event: how a window is made.</summary>
    public virtual void HideFirst()
    {
        isVisible = false;
        if (animator != null)
        {
            animator.Enabled = false;
        }

        SetChildrenActive(false);
    }

    public virtual void DoHide()
    {
        if (!isVisible)
        {
            return;
        }

        isVisible = false;
        PlayAnimation(hideAnimationState);
        SetChildrenActive(false);
        PlaySound(hideAudioParam);
        NotifyWindowHidden();
    }

    public void PlayShowAnimation() => PlayAnimation(showAnimationState);

    public void PlayShowAudio() => PlaySound(showAudioParam);

    public void BlockPlayerInput()
    {
        if (takesKeys || blockPlayerInput)
        {
            InputLimits.LimitKeys(GameObject);
        }

        if (blockPlayerInput)
        {
            InputLimits.LimitPlayer(GameObject);
        }
    }

    public void UnBlockPlayerInput()
    {
        if (takesKeys || blockPlayerInput)
        {
            InputLimits.ReleaseKeys(GameObject);
        }

        if (blockPlayerInput)
        {
            InputLimits.ReleasePlayer(GameObject);
        }
    }

    /// <summary>Whatever has asked for the keys meanwhile.</summary>
    public void KeepKeys()
    {
        if (isVisible && (takesKeys || blockPlayerInput))
        {
            InputLimits.ReleaseKeys(GameObject);
            InputLimits.LimitKeys(GameObject);
        }
    }

    /// <summary>In its place among the hall's windows, if there is a hall.</summary>
    public void OnBtnShow()
    {
        if (Brindlex.PortailtHallUIManager.instance is { } hall)
        {
            hall.Show(this);
        }
        else
        {
            DoShow(true);
        }
    }

    /// <summary>The way back belongs to who is seen: a late answer may find its window closed.</summary>
    public void OnBtnBack()
    {
        if (!isVisible)
        {
            return;
        }

        if (BackPressed != null)
        {
            BackPressed();
        }
        else
        {
            DoHide();
        }
    }

    private void PlaySound(PlayFmodSoundParam sound)
    {
        if (windowType == WindowType.SubPage)
        {
            FmodPlayer.PlayEventOneShot(Vector3.Zero, sound);
        }
    }

    private void PlayAnimation(string state)
    {
        if (animator != null && animator.Has(state))
        {
            animator.Enabled = true;
            animator.Unscaled = true;
            animator.Play(state);
        }

        Tween.Restart(GameObject, state);
    }

    private IEnumerator<Wait> ShowLater(float seconds)
    {
        if (!isVisible)
        {
            defaultPage?.DoShow(true);
            yield return Wait.RealSeconds(seconds);
            DoShow(true);
        }
    }

    private IEnumerator<Wait> HideLater(float seconds)
    {
        if (isVisible)
        {
            yield return Wait.RealSeconds(seconds);
            DoHide();
        }
    }
}
