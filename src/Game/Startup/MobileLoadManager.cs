using System;
using System.Collections.Generic;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using MarlowNet;
using Raylib_cs;

namespace Brindlex;

/// <summary>The title: loads the content while it is looked at, then lets the player in at a tap.</summary>
public sealed class MobileLoadManager : Component
{
    private const int CanvasOrder = 10;

    /// <summary>Seconds in which further taps do not count.</summary>
    private const double TapInterval = 1;

    /// <summary>Lines of a screen on which the upright game is hard to read.</summary>
    private const int LowScreen = 900;

    /// <summary>The title is seen before anything else takes the time.</summary>
    private const float LookTime = 1;

    public UILoadingProgressBar progressBar;
    public Label startHint;
    public Button startGameButton;

    private static MobileLoadManager living;

    private double lastTimeClickLogin = double.MinValue;
    private bool canStart;
    private bool wasCovered;

    /// <summary>The title, while it is open.</summary>
    public static MobileLoadManager Instance => living.IsAlive() ? living : null;

    private static UIMobileNotice Notice => UIManager.Instance.notice;

    /// <summary>The player has something else to answer first.</summary>
    private static bool IsCovered => InputLimits.Keys != null || DeveloperKeys.StaysAtTitle;

    public static void Create()
    {
        ClientEvents.Send(ClientEvents.TitleOpens);
        GameLogic.GameManager.Instance.gameMode = GameLogic.GameManager.GameMode.TitleMenu;
        var canvas = Canvas.Create("title", CanvasOrder);
        canvas.Design = GameBuild.IsKeyboard ? GameBuild.Landscape : canvas.Design;
        living = Layouts.Create(GameBuild.IsKeyboard ? "Landscape/Title_Screen" : "MobileUI/TitleScreen_Mobile", canvas.Transform).GetComponent<MobileLoadManager>();
        UIButtonSound.AttachButtonSound(living.GameObject, false);
    }

    /// <summary>Waits for a tap, or no longer.</summary>
    public void SetStartButtonEnable(bool enable)
    {
        startGameButton.Interactable = enable;
        if (enable)
        {
            startHint.Text = Hands.Tell("UI_Tap_To_Enter_Game");
        }
    }

    /// <summary>The content is here.</summary>
    public void SetCanStart()
    {
        ClientEvents.Send(ClientEvents.TitleIsReady);
        canStart = true;
    }

    /// <summary>Servers of this computer are reached without one.</summary>
    private static bool NeedsNetwork =>
        !ServerSession.HasOwnServers && !(Uri.TryCreate(ServiceNetworkManager.AuthURL, UriKind.Absolute, out var server) && server.IsLoopback);

    /// <summary>The player wants to go in.</summary>
    public void btnStartGame()
    {
        if (!canStart)
        {
            return;
        }

        if (ServerSession.Instance == null)
        {
            // Who tries out a battle has no account to ask for.
            Preparation.Enter();
        }
        else if (NeedsNetwork && !Hosts.HasNetwork)
        {
            UIManager.Instance.confirmationDialog.ShowDialog(null, Texts.Get("Dialog_Title_Error"), Texts.Get("Dialog_NetWork_Error"), null, null);
        }
        else if (startGameButton.Interactable && GameTime.UnscaledNow - lastTimeClickLogin > TapInterval)
        {
            lastTimeClickLogin = GameTime.UnscaledNow;
            SetStartButtonEnable(false);
            Tell("Dialog_Common_Logging_Account");
            ServerSession.Instance.Login(OnLoginEnd);
        }
    }

    /// <summary>What the player waits for.</summary>
    public void Tell(string key) => startHint.Text = Texts.Get(key);

    public void ShowStartHint()
    {
        progressBar.GameObject.SetActive(false);
        startHint.GameObject.SetActive(true);
    }

    protected override void Start()
    {
        startHint.GameObject.SetActive(false);
        startGameButton.OnClick += btnStartGame;
        ServiceNetworkManager.Instance.GetGameNotice(OnNotice, Notice.GetNoticeInfoFailureCallback);
        UIEvents.Select(startGameButton.GameObject);
        if (GameManager.StaticDataInited)
        {
            SetCanStart();
            SetStartButtonEnable(true);
            ShowStartHint();
        }
        else
        {
            progressBar.Setup(Texts.Get("UI_Loading"), "");
            progressBar.Reset();
            StartRoutine(LoadContent());
        }
    }

    /// <summary>Whoever holds keys or a gamepad goes in with any of them.</summary>
    protected override void Update()
    {
        // The key that closes a window means no more than that.
        var leadsIn = !IsCovered && !wasCovered;
        wasCovered = IsCovered;
        if (!leadsIn || !startHint.GameObject.ActiveInHierarchy)
        {
            return;
        }

        foreach (var controller in InputMap.Controllers)
        {
            // What leaves a window does not lead in; both have a B.
            var leaves = controller.Type == ControllerType.Keyboard ? "Escape" : "B";
            if (controller.Type is ControllerType.Keyboard or ControllerType.Joystick && GameInput.PollAnyButton(controller) is { Id: >= 0 } pressed && pressed.Name != leaves)
            {
                btnStartGame();
            }
        }
    }

    /// <summary>While the title waits for the player it says at once what there is to say.</summary>
    private void OnNotice(OutNotionInfo info)
    {
        Notice.GetNoticeInfoSuccessCallback(info);
        if (this.IsAlive() && canStart && startGameButton.Interactable && Notice.HasInfo)
        {
            Notice.window.Show();
        }
    }

    private IEnumerator<Wait> LoadContent()
    {
        yield return Wait.RealSeconds(LookTime);
        yield return Wait.For(StartRoutine(ReadContent()));
        if (!canStart)
        {
            // The log says which file it was.
            UIManager.Instance.confirmationDialog.ShowDialog(null, Texts.Get("Dialog_Title_Error"), Texts.Get("Start_Damaged"), static _ => App.Quit(), null);
            yield break;
        }

        SetStartButtonEnable(true);
        ShowStartHint();
        if (Notice.HasInfo)
        {
            Notice.window.Show();
        }
        else if (!GameBuild.IsKeyboard && GameBuild.HasKeyboardProgram && !ConfigSaveData.Current.knowsBroadGame && Raylib.GetMonitorHeight(Raylib.GetCurrentMonitor()) < LowScreen)
        {
            ConfigSaveData.Current.knowsBroadGame = true;
            ConfigSaveData.Current.Save(sendToServer: false);
            UIManager.Instance.confirmationDialog.ShowDialog(null, Texts.Get("Dialog_Title_Tip"), Texts.Get("Start_Low_Screen"), _ => Timers.inst.Add(0, 1, btnStartGame), null);
        }
        else if (!GameBuild.IsKeyboard && !IsCovered)
        {
            // On broad screens the first press tells what the player holds.
            btnStartGame();
        }
    }

    /// <summary>Ends early where a file is damaged.</summary>
    private IEnumerator<Wait> ReadContent()
    {
        foreach (var done in ContentDatabases.LoadStepwise(App.CountsFrames))
        {
            progressBar.CurrentValuePercent = done;
            yield return Wait.NextFrame;
        }

        GameManager.StaticDataInited = true;
        GameManager.Instance.Awake();
        SetCanStart();
    }

    private void OnLoginEnd()
    {
        if (!this.IsAlive())
        {
            return;
        }

        if (ServiceNetworkManager.Instance.CanSendInfo && ServerSession.Instance.KnowsPlayer)
        {
            Preparation.Enter();
        }
        else
        {
            SetStartButtonEnable(true);
        }
    }
}
