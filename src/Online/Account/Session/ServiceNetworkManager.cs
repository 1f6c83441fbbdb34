using System;
using System.Net;
using System.Threading;
using Common;
using MarlowNet;
using purchase;

namespace Brindlex;

/// <summary>
/// The player's session with the servers, from the login on: keeps it alive, finds it again after a loss and knows what
/// a failed request means. All of it happens in <see cref="Update"/>, on the thread of the game.
/// </summary>
public sealed partial class ServiceNetworkManager
{
    private const int connectTimeout = 3000;

    private readonly ServiceNetwork mNetwork;
    private readonly FrameContext frames = new();
    private readonly TimeProvider clock;
    private readonly long start;

    /// <summary>Attempts in the running cycle, and the time of the last one.</summary>
    private int reconnectCount;

    private Uri serviceURL;

    private double reconnectDelay;
    private bool enableReconnecting;
    private bool firstConnectSuccess;
    private float heartBeatTimeCount;

    public ServiceNetworkManager(TimeProvider clock = null)
    {
        this.clock = clock ?? TimeProvider.System;
        start = this.clock.GetTimestamp();
        mNetwork = new ServiceNetwork { Clock = this.clock };
        reconnectCount = Config.maxReconnectCount;
        Connector.Reconnect = static () => Instance.Reconnect();
        RegisterPushes();
        Service = new TaskService(mNetwork, number => mNetwork.SetValue(RequestNumber.Meta, number));
        Service.errorLogger += ErrorLog;
    }

    public static ServiceNetworkManager Instance { get; set; } = new();

    public TaskService Service { get; }

    public IAccountView View { get; set; } = new NoView();

    /// <summary>The last login has made the account.</summary>
    public bool IsNewPlayer { get; private set; }

    /// <summary>Stays true when only the connection is lost.</summary>
    public bool IsLogin { get; private set; }

    /// <summary>The server keeps this player's progress, even while the connection is down.</summary>
    public bool HasAccount { get; private set; }

    /// <summary>Whoever sends anything that needs the session asks this first.</summary>
    public bool CanSendInfo => mNetwork.IsConnected && IsLogin;

    public bool CanLogin => mNetwork.IsConnected && firstConnectSuccess;

    public string CurrentLogicToken { get; private set; }

    public string GameServerIP { get; private set; }

    public int GameServerPort { get; private set; }

    // Where the platform's services are, and the right to use them.
    public string ServiceToken { get; private set; }

    public string ServiceAppid { get; private set; }

    public string ServiceURL => serviceURL == null ? null : new UriBuilder(serviceURL) { Host = Reach(serviceURL.Host) }.ToString();

    /// <summary>Hears of losses and recoveries, and has lost sessions looked for outside the title.</summary>
    private static NetConnectorLogic Connector => NetConnectorManager.Instance.NetConnectorLogic;

    private static GameServerConfig Config => GameServerConfig.Instance;

    /// <summary>Seconds since the program began.</summary>
    private double Now => clock.GetElapsedTime(start).TotalSeconds;

    /// <summary>Where the game finds a host that its server has named. A server does not know by which address its players come: by that of its own computer it means the one that they have found.</summary>
    public string Reach(string host) => IPAddress.TryParse(host, out var named) && IPAddress.IsLoopback(named) && mNetwork.RemoteAddress?.Address is { } found
        ? Hosts.Write(found)
        : host;

    public void SetPlayerID(string id) => mNetwork.SetValue("player", id);

    /// <summary>Once per rendered frame.</summary>
    /// <param name="deltaTime">Real seconds since the last one; pauses of the game do not count.</param>
    public void Update(float deltaTime)
    {
        WatchFolder();
        frames.Update();
        mNetwork.Update(deltaTime);
        if (enableReconnecting && !mNetwork.IsConnected && !mNetwork.IsConnecting && (reconnectCount == 0 || Now - reconnectDelay > Config.reconnectDelay))
        {
            TryAgain();
        }

        WatchLine();
        Service.Errands.Update();
        UpdateStatistics(deltaTime);
        if (CanSendInfo && ServerTimeManager.Instance.HasSlept)
        {
            ServerTimeManager.Instance.SyncServerTime();
        }

        heartBeatTimeCount = CanSendInfo ? heartBeatTimeCount + deltaTime : 0;
        if (heartBeatTimeCount >= Config.heartBeatInterval)
        {
            heartBeatTimeCount = 0;
            Service.HeartBeatAsync(new PlayerRequestHeartBeat());
        }
    }

    /// <summary>Begins a cycle of attempts; the next frames make them.</summary>
    public void Reconnect()
    {
        CloseAllConnection();
        enableReconnecting = true;
    }

    /// <summary>Stops all login work and closes the connection; the login itself is remembered.</summary>
    public void CloseAllConnection()
    {
        Service.ClearInvokingMethods();
        Stop(ref verifyTask);
        CloseQuietly();
        Service.AskAgain();
        enableReconnecting = false;
        reconnectCount = 0;
        serverDataList = null;
    }

    /// <summary>Forgets the login.</summary>
    public void DeInit()
    {
        firstConnectSuccess = enableReconnecting = IsLogin = HasAccount = false;
        CloseQuietly();
        Service.AskAgain();
        Service.Errands.Leave(mNetwork.ErrNetwork);
        serverDataList = null;
    }

    private void TryAgain()
    {
        if (reconnectCount >= Config.maxReconnectCount)
        {
            // Not even a login server answers: nothing else would end the cycle.
            Log.Info("reconnect reach max");
            ShowCommonConnectErrorDialogue();
            return;
        }

        reconnectDelay = Now;
        reconnectCount++;
        Log.Info($"Start reconnect service,try count : {reconnectCount}");
        ReconnectToGameServer();
    }

    private static void Stop(ref CancellationTokenSource work)
    {
        work?.Cancel();
        work = null;
    }

    private void CloseQuietly()
    {
        mNetwork.OnConnLoss = null;
        mNetwork.Close();
    }

    /// <summary>A player who is still logged in only needs the connection; a request shows whether the server knows him.</summary>
    private void ReconnectToGameServer()
    {
        if (!IsLogin)
        {
            LogicFullLogin(false, startTimeFullLoginData.accountid, startTimeFullLoginData.logintype, startTimeFullLoginData.token, startTimeFullLoginData.sign, null, null);
            return;
        }

        mNetwork.Connect(GameServerIP, GameServerPort, error =>
        {
            Log.Info($"Reconnect To Game Server Callback! {error}");
            if (error != null)
            {
                ShowCommonConnectErrorDialogue();
                return;
            }

            mNetwork.OnConnLoss = OnConnectLost;
            KMBMobileManager.Instance.FollowServer(ServiceURL);
            Service.ClearInvokingMethods();
            Service.AskAgain();
            Service.GetServerTimeAsync(new PlayerRequestGetServerTime(), (head, reply) =>
            {
                Log.Info($"Reconnect To Game Server GetServerTimeAsync! {head.Errno}");
                if (head.Errno == 0)
                {
                    ServerTimeManager.Instance.SetServerTime(reply.serverTime);
                    Connector.OnConnect();
                    Service.Errands.AskAgain();
                }
            });
        }, connectTimeout);
    }

    private void OnConnectLost()
    {
        Log.Warning("Service Connection loss!");
        Service.ClearInvokingMethods();
        reconnectCount = 0;
        ShowCommonConnectErrorDialogue();
    }

    private sealed class NoView : IAccountView;
}
