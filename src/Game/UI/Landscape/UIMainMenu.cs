using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Where players with a keyboard or gamepads meet between two runs: pages one above the other, of which the last is seen.</summary>
public sealed class UIMainMenu : ManagerBase<UIMainMenu>
{
    private const string Folder = "Landscape/";
    private const int CanvasOrder = 10;

    private static bool isLobbyConnected;

    /// <summary>Where the files of the player lie for whom a chapter was chosen; each account has its own.</summary>
    private static string chapterFiles;

    private readonly Stack<UIWindowBase> menuStack = [];
    private readonly Dictionary<string, UIWindowBase> pages = [];

    /// <summary>What led from each page to the one above it.</summary>
    private readonly Stack<GameObject> doors = [];
    private bool isLeaving;
    private bool wasFree;

    private FriendCalls calls;

    /// <summary>A run is over, and what was won in it is spent in the hall.</summary>
    public static bool LeadsToHall { get; set; }

    /// <summary>Several have given up a run at this device, and may want another.</summary>
    public static bool LeadsToSeats { get; set; }

    /// <summary>Several have played the last run at this device.</summary>
    public static bool IsCompany { get; set; }

    /// <summary>Whatever is pressed now is for the seats of those who share this device.</summary>
    public bool TakesSeats => menuStack.TryPeek(out var page) && page is UILobbyPanel { TakesSeats: true };

    public static UIMainMenu Create()
    {
        var canvas = AddCanvas();
        Layouts.Create(Folder + "Backdrop", canvas.Transform);
        var menu = canvas.GameObject.AddComponent<UIMainMenu>();
        menu.Begin();
        return menu;
    }

    /// <summary>The pages of what stands in the hall, over the player who walks there.</summary>
    public static UIMainMenu CreateInHall()
    {
        var menu = AddCanvas().GameObject.AddComponent<UIMainMenu>();
        menu.GameObject.AddComponent<UIHallManager>();
        PortailtHallUIManager.CreateBroad();
        menu.Open("Hall");
        menu.TellOfCalls();
        return menu;
    }

    public void Open(string name) => Open<UIWindowBase>(name);

    /// <param name="before">Fills the page while it is still hidden.</param>
    public void Open<T>(string name, Action<T> before = null) where T : UIWindowBase
    {
        if (!pages.TryGetValue(name, out var page))
        {
            var made = Layouts.Create(Folder + name, Transform);
            made.SetActive(true);
            pages.Add(name, page = made.GetComponent<UIWindowBase>());
            page.Init();
            page.window.blockPlayerInput = page is not UIMobileHallHUD;
        }

        if (menuStack.TryPeek(out var top))
        {
            // A window above may have led on from there.
            doors.Push(UIEvents.SelectedIn(top.GameObject));
            top.window.Hide();
        }

        menuStack.Push(page);
        try
        {
            before?.Invoke(page as T);
            ShowTop();
        }
        catch (Exception e) when (top != null)
        {
            // What cannot be filled goes away again, and the page that led there comes back.
            Log.Exception(e);
            menuStack.Pop();
            (page as UILobbyPanel)?.SelectCharacter?.Leave();
            page.window.TakeAway();
            ShowTop(doors.Pop());
        }
    }

    /// <summary>What the player has may have changed in a window above.</summary>
    public void Refresh()
    {
        if (menuStack.TryPeek(out var page))
        {
            page.OnWindowRefresh();
        }
    }

    /// <summary>A page that was opened before.</summary>
    public T Find<T>() where T : UIWindowBase => pages.Values.OfType<T>().FirstOrDefault();

    /// <summary>From the first page the only way leads out of the game.</summary>
    public void Back()
    {
        if (menuStack.Count == 0 || menuStack.Peek() is MenuPage page && !page.Leave())
        {
            return;
        }

        if (menuStack.Count == 1)
        {
            UIManager.Instance.AskToQuit();
            return;
        }

        menuStack.Pop().window.Hide();
        ShowTop(doors.Pop());
    }

    /// <summary>The room, and what lies over it, is no more.</summary>
    public void LeaveRoom(bool leavesOthers = false)
    {
        var door = menuStack.TryPeek(out var top) ? UIEvents.SelectedIn(top.GameObject) : null;
        while (menuStack.Any(page => page is UILobbyPanel || (leavesOthers && page is UIMultiPlayPanel)))
        {
            var page = menuStack.Pop();
            (page as UILobbyPanel)?.FreeSeats();
            page.window.Hide();
            door = doors.Pop();
        }

        ShowTop(door);
    }

    public void OpenLocalRoom() => Open<UILobbyPanel>("Local_Players", static room => room.SwitchMode(false));

    public void OpenOnlineRooms()
    {
        if (OnlineRooms.IsOffline)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("Lost Connection To Server"));
        }
        else
        {
            Open("Multiplay");
        }
    }

    /// <summary>Starts the run that was chosen, if the server allows it.</summary>
    public static void StartRun(Action enter) => UIManager.Instance.StartSinglePlayerPrepare(
        _ =>
        {
            PlayerSaveData.Current.ResetTodayGain();
            FmodPlayer.PlayEventOneShot(default, GameConfig.Instance.commonAudio.enterGame);
            enter();
        },
        null);

    protected override void Awake()
    {
        base.Awake();
        RewiredInputManager.Instance.SetWorkMode(RewiredWorkMode.Single, false);
        calls = new(OnlineRooms.Accept, invitation =>
        {
            // Another friend may have called meanwhile. The question closes after its answer.
            MatchmakingInviteManager.Instance.SetInviteWrap(invitation);
            Timers.inst.Add(0, 1, TellOfCalls);
        });
        MatchmakingInviteManager.Instance.ReceiveInvite += calls.Hear;
        GameManager.Instance.GameStartPresetDataInstance.LocalHeroIndexs = [];
    }

    /// <summary>While all seats for several players are free nobody steers the menu, and the key still leads back.</summary>
    protected override void Update()
    {
        calls.Follow();
        var isFree = TakesSeats && RewiredInputManager.Instance.GetPlayerCount() == 0;
        var anyone = InputMap.Player(GameInput.LocalMulti);
        if (isFree && isLeaving && anyone.GetButtonUp("UICancel"))
        {
            Back();
        }

        // Only when it is let go: whoever steers the next page would find it pressed. What has just closed a window above was meant for that.
        isLeaving = isFree && ((wasFree && anyone.GetButtonDown("UICancel")) || (isLeaving && anyone.GetButton("UICancel")));
        wasFree = isFree;
    }

    private static Canvas AddCanvas()
    {
        var canvas = Canvas.Create("main menu", CanvasOrder);
        canvas.Design = GameBuild.Landscape;
        return canvas;
    }

    private void Begin()
    {
        UIEvents.ShowFocus();
        SceneChangeManager.Instance.ChangeSceneState(SceneState.InMainMenuScene);
        GameLogic.GameManager.Instance.gameMode = GameLogic.GameManager.GameMode.Hall;
        FmodPlayer.PlayBGM(GameConfig.Instance.mainMenuBGM);
        PortailtHallUIManager.RefreshPlayer(Enter);
    }

    protected override void OnDestroy()
    {
        MatchmakingInviteManager.Instance.ReceiveInvite -= calls.Hear;
        ReleaseInstance();
    }

    /// <summary>A friend has called during a run.</summary>
    private void TellOfCalls()
    {
        if (MatchmakingManager.Instance is { IsCurrentLobbyVaild: false })
        {
            calls.Ask();
        }
    }

    /// <summary>What became of the player's file, and the first time into the room that the program was started for.</summary>
    private static void JoinConnectLobby()
    {
        var lobby = MatchmakingCommandHelper.GetConnectLobby(Environment.GetCommandLineArgs());
        if (!PortailtHallUIManager.TellOfDamage() && !isLobbyConnected && lobby != "0" && !OnlineRooms.IsOffline)
        {
            OnlineRooms.Join(lobby);
        }

        isLobbyConnected = true;
    }

    private void ShowTop(GameObject door = null)
    {
        // A room can be lost before the account is there, and the first page with it.
        if (!menuStack.TryPeek(out var page))
        {
            return;
        }

        page.window.Show();
        var first = (page as MenuPage)?.FirstControl ?? page.GameObject;
        UIEvents.SelectFirst(page is UIMobileHallHUD ? null : door is { Alive: true, ActiveInHierarchy: true } ? door : first);
    }

    private void Enter()
    {
        if (this.IsAlive() && menuStack.Count == 0)
        {
            UIManager.Instance.ShowNormalLoading(false, null);
            Difficulties.KeepOpen();

            // Here he is asked for a battle with others that still waits for him.
            var walks = LeadsToHall && !NetConnectorManager.Instance.NetConnectorBattle.ReconnectData.isOnlinePlaying;
            LeadsToHall = false;
            if (walks)
            {
                GameManager.Instance.WalkHall();
                return;
            }

            if (chapterFiles != SaveManager.StoragePlatform.path)
            {
                // Until he chooses otherwise, he goes on where he has come to.
                chapterFiles = SaveManager.StoragePlatform.path;
                GameManager.Instance.GameStartPresetDataInstance.GoOn();
            }

            PortailtHallUIManager.CreateBroad();
            Open("Main_Menu");
            HIDelayEventCtrl.Instance.OpenLobby();
            PortailtHallUIManager.CheckReconnect(JoinConnectLobby);
            TellOfCalls();
            if (LeadsToSeats)
            {
                LeadsToSeats = false;
                OpenLocalRoom();
            }
        }
    }
}
