using System;
using System.IO;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using MarlowNet;
using purchase;
using wend_core;

namespace Brindlex;

/// <summary>The program's session with the servers: it runs servers of its own when no others are named, keeps the session going and shows what becomes of it.</summary>
/// <remarks>Told in parts: the servers of its own in ServerSession.OwnServers, what cannot be saved in ServerSession.Disk.</remarks>
public sealed partial class ServerSession : Component, IAccountView
{
    private const string area = "here";
    private const int faces = 5;

    /// <summary>Milliseconds that an answer may take where frames are counted.</summary>
    private const int LongestWait = 10_000;

    /// <summary>The first picture is there: until then nothing else takes the time.</summary>
    private readonly TaskCompletionSource seen = new();

    private Action ended;

    public static ServerSession Instance { get; private set; }

    /// <summary>What the server knows of the player has come. Without it he would begin anew.</summary>
    public bool KnowsPlayer { get; private set; }

    private static ServiceNetworkManager Network => ServiceNetworkManager.Instance;

    /// <summary>The servers are asked. Before that the player may still be choosing his account.</summary>
    private bool IsLoggingIn => ended != null && PlatformManager.Instance.uid != null;

    private static bool NeedsOwnServers => GameServerConfig.Instance is { CurrentConfig.IsEmpty: true, HasDownloadServerConfigID: false, Mistake: null };

    /// <param name="address">Of the login server; none for the configured one.</param>
    public static void Begin(string address)
    {
        var session = Instance = new GameObject("server session").AddComponent<ServerSession>();
        var reminders = new NotificationService();
        reminders.Delivered += static reminder => UIManager.Instance.achievementHint.Tell("icons/bell", reminder.Title, reminder.Body);
        GameNotificationController.Instance = new GameNotificationController(reminders);
        Network.View = session;
        session.SetUpPlatform();
        ClientEvents.Send(ClientEvents.Launch);
        if (address != null)
        {
            UseServer(address.TrimEnd('/') + "/");
        }

        if (NeedsOwnServers)
        {
            session.starting = session.seen.Task.ContinueWith(_ => session.StartServers(), TaskScheduler.Default);
        }
    }

    /// <summary>By the channel that the build is for, or that a developer has chosen.</summary>
    public void SetUpPlatform()
    {
        if (BuildVersionConfig.Instance.channelType != ChannelType.UserPwd)
        {
            QVSDKHelper.Engine ??= new PublisherStandIn(new LocalStore());
        }

        var platform = PlatformManagerCreator.Create();
        platform.succeedLoginCallback = OnLogin;
        platform.succeedLogoutCallback = OnLogout;
        if (platform is CommonPlatformManager device)
        {
            device.ReturnToTitle = GameManager.Instance.ReturnToTitleScreen;
            device.Store = new LocalStore();
        }

        if (!platform.Setup())
        {
            Log.Error("Failed to setup platform!");
            App.Quit();
        }
    }

    /// <summary>Logs the player in and takes over what the server knows of him.</summary>
    /// <param name="ended">Told when that is done, or cannot be.</param>
    public void Login(Action ended)
    {
        this.ended = ended;
        if (GameServerConfig.Instance is { CurrentConfig.IsEmpty: true, Mistake: { } mistake })
        {
            ((IAccountView)this).ShowDialog(Texts.Format("Start_Server_File", mistake), null, false);
            End();
            return;
        }

        if (own == null && starting == null && (isGuest || NeedsOwnServers))
        {
            // They could not start before, or the other window has taken its own along.
            starting = Task.Run(StartServers);
        }

        if (starting == null)
        {
            Login();
        }
    }

    protected override void Start() => GameNotificationController.Instance.Start();

    protected override void Update()
    {
        if (GameTime.Frame > 1 || App.CountsFrames)
        {
            seen.TrySetResult();
        }

        // Before the server is asked for the time: a sleep shows by it.
        AccountWatch.Instance.Update(GameTime.UnscaledDelta);
        Step(GameTime.UnscaledDelta);
        StaminaManager.Instance.Update(GameTime.Delta);
        GameNotificationController.Instance.Update(GameTime.UnscaledDelta);
        for (var tries = 0; App.CountsFrames && (starting != null || IsLoggingIn || Network.Service.IsWaiting || AppsManager.Instance.Invoker?.IsWaiting == true) && tries < LongestWait; tries++)
        {
            Thread.Sleep(1);
            Step(0.001f);
        }
    }

    private void Step(float passed)
    {
        GlobalActionManager.Instance.Update();
        Network.Update(passed);
        SaveManager.Update();
        KMBMobileManager.Instance.Update(passed);
        WatchDisk(passed);
        WatchServers();
    }

    protected override void OnApplicationQuit() => OnDestroy();

    protected override void OnDestroy()
    {
        KMBMobileManager.Instance.DeInit();
        Network.DeInit();
        own?.Dispose();
        own = null;
        Instance = null;
    }

    private static void UseServer(string address)
    {
        GameServerConfig.Instance.areaId = area;
        GameServerConfig.Instance.serverConfig[area] = new ConfigData { loginBaseURL = address };
        Reports.Send(address);
    }

    private void Login()
    {
        var platform = PlatformManager.Instance;
        if (platform.NeedSignIn)
        {
            Log.Info("PlatformManager SignIn");
            platform.uid = null;
            platform.SignIn();
            return;
        }

        string secret;
        try
        {
            (platform.uid, secret) = (BuildVersionConfig.Instance.DebugAccountId, AccountKey.Secret);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Something else has filled the disk since the game has begun.
            Log.Error(e.Message);
            UIManager.Instance.confirmationDialog.ShowDialog(null, "", Texts.Format("Start_Cannot_Write", GameDevConfig.DataFolder), _ => Timers.inst.Add(0, 1, Login), _ => End());
            return;
        }

        Network.LogicFullLogin(true, platform.uid, "LoginType_Common", secret, "", platform.succeedLoginCallback, Fail);
    }

    private void Fail()
    {
        ((IAccountView)this).ShowDialog(Texts.Get("Dialog_Game_Account_Login_Failed"), null, false);
        End();
    }

    private void OnLogout()
    {
        End();
        GameManager.Instance.ReturnToTitleScreen();
    }

    private void OnLogin()
    {
        Log.Info("Login Sucessful and to load to main menu");
        ClientEvents.Send(ClientEvents.LoggedIn);
        if (!Network.CanSendInfo)
        {
            Log.Info("sdk login but service not connect");
            End();
            return;
        }

        ServerTimeManager.Instance.SyncServerTime();
        Reports.Send(GameServerConfig.Instance.CurrentConfig.loginBaseURL);
        if (Network.IsNewPlayer)
        {
            ClientEvents.SendNewPlayer();
        }

        AskForPlayer();
    }

    private void AskForPlayer()
    {
        MobileLoadManager.Instance?.Tell("UI_Getting_Player_Data");
        Network.Service.GetPlayerFullInfoAsync(new PlayerRequestGetPlayerFullInfo(), OnPlayer);
    }

    private void OnPlayer(NetHead head, CallbackGetPlayerFullInfo info)
    {
        KnowsPlayer = head.Errno == 0;
        if (!KnowsPlayer)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("Notice_Get_PlayerInfo_Fail"));
            End();
            return;
        }

        if (string.IsNullOrEmpty(info.nickname))
        {
            // He is new, or his first game ended before it could ask for this.
            info.nickname = $"{Texts.Get("Player_Agent")} {PlatformManager.Instance.playerid}";
            info.headIndex = GameRandom.Range(0, faces);
            Network.Service.SetNicknameAsync(new PlayerRequestSetNickname { nickname = info.nickname });
            Network.Service.ChangeHeadIndexAsync(new PlayerRequestChangeHeadIndex { headIndex = info.headIndex }, (head, _) => Log.Info($"ChangeHeadIndexAsync Errno {head.Errno} headIndex {info.headIndex}"));
        }

        TellOfDamage();
        StaminaManager.Instance.InitData(info);
        PlatformManager.Instance.uname = info.nickname;
        PlatformManager.Instance.createTime = (long)info.createtime;
        Log.Info($"LoadToMainMenu. curr chapter {info.chapter} curr episode {info.episode}");
        KMBMobileManager.Instance.Init(info.battleRegionInfo?.Values.ToArray() ?? [], GameBuild.IsKeyboard);
        GameManager.Instance.InstallPlayer((ulong)PlatformManager.Instance.playerid, info, TakeUpErrands);
    }

    /// <summary>What the last game was not answered may have changed the account.</summary>
    private void TakeUpErrands()
    {
        if (Network.Service.Errands.TakeUp())
        {
            AskForPlayer();
        }
        else
        {
            LoadSettings();
        }
    }

    private void LoadSettings() => Network.Service.GetConfigDataAsync(new PlayerRequestGetConfigData(), (head, reply) =>
    {
        if (head.Errno == 0)
        {
            GameManager.InstallSettings(reply.data);
        }

        AnalyticsManager.Instance.OnLogin(PlatformManager.Instance.GetUserId(), PlatformManager.Instance.GetUserName());
        GameNotificationController.Instance.SendFirstDays(DateTimeOffset.FromUnixTimeSeconds(PlatformManager.Instance.createTime).LocalDateTime);

        End();
    });

    private void End()
    {
        ended?.Invoke();
        ended = null;
    }

    void IAccountView.EnableStartButton() => End();

    void IAccountView.HideDisconnectPanel() => GameManager.Instance.ForgetLoss();

    void IAccountView.ShowDialog(string text, Action confirmed, bool staysThroughScenes) =>
        UIManager.Instance.confirmationDialog.ShowDialog(null, Texts.Get("Dialog_Title_Tip"), text, confirmed == null ? null : _ => confirmed(), null);

    void IAccountView.Ask(string text, Action<bool> answered) =>
        UIManager.Instance.confirmationDialog.ShowDialog(null, Texts.Get("Dialog_Title_Tip"), text, _ => answered(true), _ => answered(false), false);

    void IAccountView.Quit() => App.Quit();

    void IAccountView.ShowHint(string text) => UIManager.Instance.commonHint.ShowHint(text);

    /// <summary>Who lacks something is offered it where he can get it.</summary>
    void IAccountView.ShowErrorHint(int errorNumber)
    {
        switch ((E_Code)errorNumber, PortailtHallUIManager.instance)
        {
            case (E_Code.E_PlayerRequestNotEnoughStamina, { } hall):
                hall.Jump2BuyStaminnaLogic();
                break;
            case (E_Code.E_PlayerRequestFailNotEnoughDiamond or E_Code.E_PlayerRequestNotDiamond, { } hall):
                hall.ShowConfirmJump2Diamond();
                break;
            default:
                UIManager.Instance.commonHint.ShowErrorHint(ServiceNetworkManager.ErrorText(errorNumber));
                break;
        }
    }

    /// <summary>Most runs raise it a little, and so do the last day's tasks at a login: whoever is not in the hall is told when he comes there.</summary>
    void IAccountView.ShowAccountLevel(int before, int now, GetItemInfo items) => PortailtHallUIManager.instance?.ShowAccountLevelUp(before, now, items);
}
