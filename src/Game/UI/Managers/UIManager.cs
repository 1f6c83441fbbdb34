using System.Collections.Generic;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using Quillon.General.UI;
using Quillon.Kitbag.Dialogs;

namespace Brindlex;

/// <summary>The window manager of the whole program: loading screens, dialogs and hints that stay from scene to scene.</summary>
/// <remarks>Panels opened on demand stand in UIManager.Panels, what is awaited in UIManager.Loading, what a battle needs in UIManager.Battle.</remarks>
public sealed partial class UIManager : Component
{
    /// <summary>Above the windows of every scene.</summary>
    private const int CanvasOrder = 100;

    /// <summary>Seconds after the back key in which another key was pressed together with it.</summary>
    private const float BackPause = 0.1f;

    private static UIManager living;

    public UIMobileNotice notice;
    public ConfirmationDialog confirmationDialog;

    /// <summary>One of its own: what is asked beneath it is still to be answered.</summary>
    public ConfirmationDialog closingQuestion;
    public UICommonHint commonHint;
    public UICommonTip commonTip;
    public UIAchievementHint achievementHint;
    public UIAdvertBreak advertBreak;
    public UIMobileCustomControl customControl;
    public ControlRemapping_Brindlex controlRemapping;
    public UILoadingPanel loadingPanel;
    public UILoadingScreen loadingScreen;
    public UIChangeRoomFlashScreen changeRoomFlashScreen;
    public PortraitUIMobileDisconnect disconnectPanel;

    /// <summary>The fixed screens in the order in which they are drawn.</summary>
    private IUIManagerPanel[] fixedPanels;

    public static UIManager Instance => living.IsAlive() ? living : living = Create();

    /// <summary>Answers the back key of the keyboard, the gamepad or the device. Whoever has written something leaves only his line.</summary>
    public void OnSystemBackBtnClick()
    {
        if (UIEvents.Selected?.GetComponent<InputField>() is { IsEditing: true, Text.Length: > 0 } line)
        {
            line.StopEditing();
        }
        else
        {
            // Two keys at once: the other one is not meant for what lies beneath.
            UIEvents.HoldBack(BackPause);
            Back(true);
        }
    }

    /// <summary>A window's own button does the same, and closes even what the key leaves open.</summary>
    public void OnWindowBackBtnClick() => Back(false);

    private void Back(bool fromSystemBack)
    {
        for (var i = fixedPanels.Length - 1; i >= 0; i--)
        {
            // An answer closes its window, also while another one is still awaited.
            if (fixedPanels[i].IsPanelActive() && (fromSystemBack || fixedPanels[i] is not UILoadingPanel))
            {
                fixedPanels[i].OnSystemBackBtnClick();
                return;
            }
        }

        // They lie above the windows of every scene.
        if (OpenPanel is { } panel)
        {
            panel.OnBack();
        }
        else if (PageNote.Top is { } note)
        {
            note.Close();
        }
        else if (PortailtHallUIManager.instance is { } hall && (UIMainMenu.instance == null || hall.SubPageCount > 0))
        {
            hall.Back(fromSystemBack);
        }
        else if (UIMainMenu.instance is { } menu)
        {
            menu.Back();
        }
        else if (InGameUIManager.instance is { } battle)
        {
            battle.Back();
        }
        else if (StoryBoardManager.Instance is { } story)
        {
            story.JumpAll();
        }
        else if (UICutSceneTitlePanel.Instance is { } cutScene)
        {
            cutScene.skip.OnTap();
        }
        else
        {
            AskToQuit();
        }
    }

    public void AskToQuit() =>
        confirmationDialog.AskBeforeLoss(Texts.Get("Dialog_Sure_Quit_Game"), static () => App.Quit());

    protected override void OnEnable()
    {
        UIWindow.BackPressed = OnWindowBackBtnClick;
        App.AsksBeforeClosing = AsksBeforeClosing;
        pump = StartRoutine(PumpLoads());
        PlayerSaveData.BagFull += TellOfFullBag;
    }

    protected override void OnDisable()
    {
        UIWindow.BackPressed = null;
        App.AsksBeforeClosing = null;
        StopRoutine(pump);
        PlayerSaveData.BagFull -= TellOfFullBag;
        ClearLoadingTask();
        lastFrameIsInvokeRequest = false;
    }

    /// <summary>The hall tells it when its awards have been looked at.</summary>
    private void TellOfFullBag()
    {
        if (PortailtHallUIManager.instance == null)
        {
            StartRoutine(TellAfterStory());
        }
    }

    /// <summary>The answer comes before a run shows how it ended, and that may be the end of the whole game.</summary>
    private IEnumerator<Wait> TellAfterStory()
    {
        do
        {
            yield return Wait.RealSeconds(1);
        }
        while (!EnableShow || (InGameUIManager.instance != null && !GameManager.Instance.ShowsResult));
        ShowFullBag();
    }

    public void ShowFullBag() => confirmationDialog.ShowDialog(null, Texts.Get("Hall_Bag"), Texts.Get("Dialog_Have_Full_Items"), null, null);

    protected override void Update()
    {
        FollowRequests();
        AskWhoCloses();
        if (IsPausing())
        {
            UIEvents.ShowFocus();
            OnSystemBackBtnClick();
        }
        else if (IsCancelled())
        {
            // A frame later: the same button rolls the hero.
            UIEvents.ShowFocus();
            Timers.inst.Add(0, 1, OnSystemBackBtnClick);
        }

        if (!UIEvents.CanNavigate && IsPressed("Interact") && RewiredInput?.LastActiveController?.Type != ControllerType.Custom)
        {
            // What stands there may open a window. The drawn button is no key.
            UIEvents.ShowFocus();
        }

        // Players may give it the buttons that choose and leave: in the map and in all other windows these do so.
        if (InGameUIManager.instance is { } battle && IsPressed("ShowMiniMap") && (!UIEvents.CanNavigate || !(IsHeard("UISubmit") || IsHeard("UICancel"))))
        {
            UIEvents.ShowFocus();
            battle.ShowMiniMap(!battle.IsShowing<UIMobileMiniMap>());
        }
    }

    private static bool TakesSeats => UIMainMenu.instance is { TakesSeats: true };

    /// <summary>Gamepads have a button for it. Where there is no run it is one of any: it leads in from the title, and takes a seat.</summary>
    private static bool IsPausing() => InGameUIManager.instance != null && !TakesSeats && IsHeard("Pause");

    /// <summary>Gamepads have a button that leaves windows. Where seats are taken it frees one.</summary>
    private static bool IsCancelled() => UIEvents.CanNavigate && !TakesSeats && IsHeard("UICancel");

    /// <summary>By whoever works the windows: a friend who rolls meanwhile takes nobody's away.</summary>
    internal static bool IsHeard(string action) => UIEvents.OnlyPlayer is { } only ? only.GetButtonDown(action) : IsPressed(action);

    /// <summary>By any of those who share the screen.</summary>
    internal static bool IsPressed(string action)
    {
        var players = InputMap.Players;
        for (var i = 0; i < players.Count; i++)
        {
            if (players[i].GetButtonDown(action))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Out of focus the game stays silent after loading; the player who comes back hears it again.</summary>
    protected override void OnApplicationFocus(bool focused)
    {
        loadingScreen.HasFocus = focused;
        if (focused && !IsShowingLoading)
        {
            UILoadingScreen.RestoreSound();
        }
    }

    private static UIManager Create()
    {
        var canvas = Canvas.Create("windows", CanvasOrder);
        canvas.Design = GameBuild.IsKeyboard ? GameBuild.Landscape : canvas.Design;
        var obj = GameObject.Instantiate(Templates.Load((GameBuild.IsKeyboard ? BroadFolder : Folder) + "ui_manager"), canvas.Transform);
        obj.SetActive(true);
        var manager = obj.GetComponent<UIManager>();
        manager.EnableShow = true;
        var panels = new List<IUIManagerPanel>();
        obj.GetComponentsInChildren(panels, true);
        manager.fixedPanels = [.. panels];
        foreach (var panel in panels)
        {
            // A question begins on its own buttons, and keys reach nothing else until it is answered.
            if ((panel as Component)?.GetComponent<UIWindow>() is { } window)
            {
                window.takesKeys = true;
                window.OnShow += manager.GiveKeysToTop;
            }
        }

        return manager;
    }

    /// <summary>Of several that are open the one drawn last is read, whichever came first.</summary>
    private void GiveKeysToTop()
    {
        foreach (var panel in fixedPanels)
        {
            (panel as Component)?.GetComponent<UIWindow>()?.KeepKeys();
        }
    }
}
