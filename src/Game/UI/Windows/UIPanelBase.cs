/*
 * Opens and closes a screen together with the sub-panels stacked on it. Show clears the stack and
 * pushes the screen's own object as its first entry; PushPanel switches off the entry below and
 * PopPanel brings it back, so the last entry is the one in use. Each switch also takes or gives
 * back the input limits through the UIPanelBase on the object concerned. A static table, shared by
 * all panels, notes which mutex level is taken: Show sets it, Close frees it, and CanShow reads it
 * for callers who ask before showing.
 */
using System;
using System.Collections.Generic;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

public enum PanelMutexLevel
{
    PanelMutexNone = 0,

    /// <summary>Only one such panel is open at a time.</summary>
    PanelMutexInteractive = 1,
    PanelMutexCount = 2,
}

/// <summary>A fixed panel that the device's back key reaches first.</summary>
public interface IUIManagerPanel
{
    bool IsPanelActive();

    void OnSystemBackBtnClick();
}

/// <summary>A screen with sub-panels, of which only the last opened is active.</summary>
public abstract class UIPanelBase : Component
{
    /// <summary>
    /// Indexed by level, and static, so an entry outlives the panel that set it until Close or
    /// ClearPanelMutexLevelStatus resets it. The entry for PanelMutexNone is never set.
    /// </summary>
    private static readonly bool[] panelMutexLevelStatus = new bool[(int)PanelMutexLevel.PanelMutexCount];

    public bool BlockInput = true;
    public bool blockUIInput;
    public PanelMutexLevel panelMutexLevel;

    /// <summary>
    /// The last entry is the active one, those below wait switched off. With the screen S open,
    /// pushing A gives [S, A] and hides S; popping gives [S] and shows S again.
    /// </summary>
    private readonly List<GameObject> panelStack = [];
    private bool init;
    /// <summary>
    /// True while this panel holds its limits. It pairs each taking with one release, however often
    /// either is asked for.
    /// </summary>
    private bool enableBlockInput;

    /// <summary>The seat whose controllers drive the panel when several play at one device.</summary>
    public int BindPlayerInputIndex { get; set; }

    /// <summary>Destroyed with the screens of the battle.</summary>
    public virtual bool RemovedOnUIEnd => true;

    /// <summary>The back key belongs to it.</summary>
    public virtual bool AnswersBack => BlockInput;

    private string StatusText => $"{GameObject.Name} {panelMutexLevel} {GameObject.ActiveSelf} {panelMutexLevelStatus[(int)panelMutexLevel]}";

    /// <summary>
    /// An override has to call this one: the flag is private, and without it Show would run Init
    /// again each time.
    /// </summary>
    public virtual void Init() => init = true;

    public virtual void Show()
    {
        if (panelMutexLevel != PanelMutexLevel.PanelMutexNone)
        {
            panelMutexLevelStatus[(int)panelMutexLevel] = true;
        }

        Log.Info("Show " + StatusText);

        // Sub-panels that were still open must not keep the input, nor stay on the screen.
        foreach (var panel in panelStack)
        {
            if (panel != GameObject && panel.Alive)
            {
                RemoveBlockInputObj(panel);
                panel.SetActive(false);
            }
        }

        // Emptied before the push below, since PushPanel returns at once for an object it still
        // finds on the stack.
        panelStack.Clear();
        if (!init)
        {
            Init();
        }

        PushPanel(GameObject, false);
    }

    public virtual void Close()
    {
        if (panelMutexLevel != PanelMutexLevel.PanelMutexNone)
        {
            panelMutexLevelStatus[(int)panelMutexLevel] = false;
        }

        // From the top down, the screen's own object last, as it was pushed first.
        for (var i = panelStack.Count - 1; i >= 0; i--)
        {
            Drop(panelStack[i]);
        }

        panelStack.Clear();
        Log.Info("Close " + StatusText);
    }

    /// <summary>What the back key does with it. A panel that leads on does that.</summary>
    public virtual void OnBack()
    {
        Close();
        UIEvents.Select(null);
    }

    /// <summary>
    /// Only answers. Show takes the level without asking here, so the caller has to check first.
    /// </summary>
    public bool CanShow()
    {
        Log.Info("CanShow " + StatusText);
        return panelMutexLevel == PanelMutexLevel.PanelMutexNone || !panelMutexLevelStatus[(int)panelMutexLevel];
    }

    /// <summary>
    /// A panel anywhere on the stack is not pushed again, nor moved to the top.
    /// </summary>
    public void PushPanel(GameObject panel, bool selectFirstButton)
    {
        if (IsPushed(panel))
        {
            return;
        }

        if (panelStack.Count > 0)
        {
            // Switched off but left on the stack, so that PopPanel can return to it.
            Drop(panelStack[^1]);
        }

        panel.SetActive(true);
        panelStack.Add(panel);
        LimitBlockInputObj(panel);
        if (selectFirstButton)
        {
            UIEvents.SelectFirst(panel);
        }
    }

    /// <summary>
    /// Popping the last entry leaves the stack empty and nothing active; the mutex level stays
    /// taken until Close.
    /// </summary>
    public void PopPanel()
    {
        if (panelStack.Count == 0)
        {
            return;
        }

        TakeTop();
        if (panelStack.Count > 0)
        {
            var top = panelStack[^1];
            top.SetActive(true);
            LimitBlockInputObj(top);
            UIEvents.SelectFirst(top);
        }
    }

    public bool IsPushed(GameObject panel) => panelStack.Contains(panel);

    public static void ClearPanelMutexLevelStatus() => Array.Clear(panelMutexLevelStatus);

    /// <summary>
    /// An object without a UIPanelBase is passed over: it can be a sub-panel, but limits nothing.
    /// </summary>
    public static void LimitBlockInputObj(GameObject obj) => obj.GetComponent<UIPanelBase>()?.LimitBlockInput();

    public static void RemoveBlockInputObj(GameObject obj) => obj.GetComponent<UIPanelBase>()?.RemoveBlockInput();

    public void LimitBlockInput()
    {
        Log.Info($"LimitBlockInput {GameObject.Name} blockUIInput {blockUIInput} BlockInput {BlockInput} enableBlockInput{enableBlockInput}");
        if (enableBlockInput)
        {
            return;
        }

        // Set before the limits are taken. BlockInput and blockUIInput should keep their values
        // until the release, which reads them again to decide what to give back.
        enableBlockInput = true;
        if (blockUIInput)
        {
            InputLimits.LimitUI(GameObject);
        }

        if (BlockInput)
        {
            // A machine works for one player; a story is told to all.
            if (IsLocalMultiPlay && panelMutexLevel == PanelMutexLevel.PanelMutexInteractive)
            {
                RewiredInputManager.Instance.BindRewiredInputUI(BindPlayerInputIndex, GameObject);
            }

            InputLimits.LimitPlayer(GameObject);
            InputLimits.LimitKeys(GameObject);
        }
    }

    public void RemoveBlockInput()
    {
        Log.Info($"RemoveBlockInput {GameObject.Name} blockUIInput {blockUIInput} BlockInput {BlockInput} enableBlockInput{enableBlockInput}");
        if (!enableBlockInput)
        {
            return;
        }

        enableBlockInput = false;
        if (blockUIInput)
        {
            InputLimits.ReleaseUI(GameObject);
        }

        if (BlockInput)
        {
            InputLimits.ReleasePlayer(GameObject);
            InputLimits.ReleaseKeys(GameObject);
            if (IsLocalMultiPlay)
            {
                RewiredInputManager.Instance.ResetBindRewiredInputUI();
            }
        }
    }

    private static bool IsLocalMultiPlay => GameLogic.GameManager.Instance is { IsLocalMultiPlay: true };

    private static void Drop(GameObject panel)
    {
        // A panel may have been destroyed while it lay on the stack; it is skipped.
        if (panel.Alive)
        {
            RemoveBlockInputObj(panel);
            panel.SetActive(false);
        }
    }

    /// <summary>
    /// The stack must not be empty: PopPanel checks that first.
    /// </summary>
    private void TakeTop()
    {
        var top = panelStack[^1];
        panelStack.RemoveAt(panelStack.Count - 1);
        Drop(top);
    }
}
