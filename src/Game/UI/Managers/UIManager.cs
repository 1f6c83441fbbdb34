using System;
using System.Collections.Generic;
using Brindlex.UI;
using Common;
using CustomEvents;
using Gravenmoor.Engine;
using Quillon.Kitbag.Dialogs;

namespace Brindlex;

/// <summary>The window manager of the whole program: loading screens, dialogs and hints that stay from scene to scene.</summary>
public sealed partial class UIManager : Component
{
    private const int CanvasOrder = 100;

    private static UIManager living;

    public ConfirmationDialog confirmationDialog;
    public UICommonHint commonHint;
    public UILoadingPanel loadingPanel;
    public UILoadingScreen loadingScreen;
    public UIChangeRoomFlashScreen changeRoomFlashScreen;

    /// <summary>What is opened on demand hangs here.</summary>
    public GameObject rootObj;

    public static UIManager Instance => living.IsAlive() ? living : living = Create();

    /// <summary>Screens open only while it is set.</summary>
    public bool EnableShow { get; set; }

    /// <summary>The loading screen covers the game.</summary>
    public bool IsShowingLoading => loadingScreen.IsPanelActive();

    public UILoadingScreen ShowNormalLoading(bool show, Action loadingAction)
    {
        Log.Info($"ShowNormalLoading {show}");
        if (show)
        {
            loadingScreen.Show();
            loadingScreen.ShowNormal(loadingAction);
        }
        else
        {
            loadingScreen.Close();
        }

        return loadingScreen;
    }

    public UILoadingScreen ShowLevelLoading(bool show, int nextLevel, Action loadingAction)
    {
        if (show)
        {
            loadingScreen.Show();
            loadingScreen.ShowLevelLoading(nextLevel, loadingAction);
        }
        else
        {
            loadingScreen.Close();
        }

        return loadingScreen;
    }

    public UIChangeRoomFlashScreen ShowChangeRoomFlashScreen(bool show)
    {
        if (show)
        {
            changeRoomFlashScreen.Show();
        }
        else
        {
            changeRoomFlashScreen.Close();
        }

        return changeRoomFlashScreen;
    }

    public void DoBattleUIStart()
    {
    }

    /// <param name="bClearViewEvent">The run is over; otherwise the next floor follows.</param>
    public void DoBattleUIEnd(bool bClearViewEvent)
    {
    }

    public void CloseAll()
    {
        InGameUIManager.instance?.CloseAll();
    }

    /// <summary>The connection was lost for good.</summary>
    public void ShowDisconnectPanel(bool show, string text) => Log.Info($"ShowDisconnectPanel, show {show} text {text}");

    public void ShowAchievementHint(bool show)
    {
    }

    public void ShowHint(ErrorReason reason)
    {
    }

    /// <summary>The back key of the keyboard, the gamepad or the device.</summary>
    public void OnSystemBackBtnClick()
    {
        InGameUIManager.instance?.Back();
    }

    private static UIManager Create()
    {
        var canvas = Canvas.Create("windows", CanvasOrder);
        var obj = GameObject.Instantiate(Templates.Load("MobileUI/ui_manager"), canvas.Transform);
        obj.SetActive(true);
        var manager = obj.GetComponent<UIManager>();
        manager.EnableShow = true;
        return manager;
    }
}
