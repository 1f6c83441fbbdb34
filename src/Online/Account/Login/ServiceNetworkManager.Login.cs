using System;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Text.Json;
using System.Threading;
using System.Threading.Tasks;
using Common;
using GameLogic;
using MarlowNet;
using purchase;

namespace Brindlex;

// The login: a login server is chosen and asked who the player is, names a logic server, and that one lets him in.
public sealed partial class ServiceNetworkManager
{
    private const string listPlatform = "Android";
    private const int parseError = 1008;

    private FullLoginData startTimeFullLoginData;
    private CancellationTokenSource verifyTask;
    private ServerData[] serverDataList;

    /// <summary>Where a login server has its notices.</summary>
    public const string NoticePath = "arpg/1_0.json";

    /// <summary>Where the notices for the title lie: as configured, else at the login server.</summary>
    public static string NoticeURL => !string.IsNullOrEmpty(Config.noticeURL) ? Config.noticeURL : string.IsNullOrEmpty(Config.CurrentConfig.loginBaseURL) ? "" : Config.CurrentConfig.loginBaseURL + NoticePath;

    public static string AuthURL => Config.CurrentConfig.loginBaseURL + "LoginService.Login";

    public static string SelectServerURL => Config.CurrentConfig.loginBaseURL + "LoginService.Select";

    /// <summary>Logs in from the beginning. A login that still runs is given up for this one.</summary>
    /// <param name="recordData">Later logins, after the session was lost, use the same account.</param>
    public void LogicFullLogin(bool recordData, string accountid, string logintype, string token, string sign, Action succeedCallback, Action failCallback)
    {
        Log.Info("LOGIC FULL LOGIN");
        Stop(ref verifyTask);
        verifyTask = new CancellationTokenSource();
        var stop = verifyTask.Token;
        frames.Start(() => FullLogin(accountid, token, succeedCallback, failCallback, stop));
        if (recordData)
        {
            startTimeFullLoginData = new FullLoginData(accountid, logintype, token, sign);
        }
    }

    /// <summary>What the title tells its players; it goes on without.</summary>
    public void GetGameNotice(Action<OutNotionInfo> succeedCallback, Action failCallback) => frames.Start(async () =>
    {
        try
        {
            using var timeout = new CancellationTokenSource(TimeSpan.FromSeconds(10), clock);
            if (string.IsNullOrEmpty(Config.noticeURL))
            {
                // A list may know another server than the config.
                await ChooseLoginServer(timeout.Token);
            }

            var notice = NoticeURL.Length > 0 ? await JsonClient.Get<OutNotionInfo>(NoticeURL, timeout.Token) : null;
            if (notice != null)
            {
                succeedCallback?.Invoke(notice);
                return;
            }
        }
        catch (Exception e) when (e is HttpRequestException or JsonException or OperationCanceledException)
        {
            Log.Warning(e.Message);
        }

        failCallback?.Invoke();
    });

    private async Task FullLogin(string accountid, string token, Action succeed, Action fail, CancellationToken stop)
    {
        if (!await ChooseLoginServer(stop))
        {
            fail?.Invoke();
            return;
        }

        AuthResult answer;
        try
        {
            Log.Info("LOGIN TO LOGIN SERVER");
            answer = await ShowKeys(accountid, token, stop);
        }
        catch (HttpRequestException e)
        {
            Log.Error(e.Message);
            fail?.Invoke();
            if (e.StatusCode == HttpStatusCode.Forbidden)
            {
                ShowCommonConnectErrorDialogue(Localization.Get("Login_Not_In_Region"));
            }
            else if (IsInTitle)
            {
                View.ShowDialog(Unanswered.Login(e));
            }

            return;
        }
        catch (JsonException e)
        {
            Log.Error("Deserialize AuthResult error. " + e.Message);
            answer = null;
        }

        if (answer is not { code: 0, data: not null })
        {
            ProcessLoginServerError(answer is { code: not 0 } ? answer.code : parseError, answer == null ? Localization.Get("LoginServerParseError") : "");
            return;
        }

        Log.Info($"login player id:{answer.data.id}");
        SetPlayerID(answer.data.id.ToString());
        PlatformManager.Instance.playerid = answer.data.id;
        await SelectServer(answer.data.token, succeed, fail, stop);
    }

    private Task<AuthResult> ShowKeys(string account, string secret, CancellationToken stop)
    {
        return AccountKey.Open(AuthURL, secret, Ask, Confirms);

        Task<bool> Confirms(string former)
        {
            var isSo = new TaskCompletionSource<bool>();
            View.Ask(
                former == null ? Localization.Get("Login_Old_Account") : string.Format(Localization.Get("Login_Server_Moved"), former.Length > 0 ? former : IPAddress.Loopback),
                yes => isSo.TrySetResult(yes));
            return isSo.Task.WaitAsync(stop);
        }

        Task<AuthResult> Ask(string key)
        {
            var platform = PlatformManager.Instance;
            return JsonClient.Post<AuthResult>(AuthURL, new LoginArgs
            {
                channel = BuildVersionConfig.Instance.channelType,
                uid = account,
                token = key,
                extends = new LoginExtends
                {
                    chanId = platform.GetFromCH(),
                    osVer = platform.GetDevOS(),
                    deviceId = platform.GetDevUuid(),
                    fromAD = platform.GetAdChannel(),
                    fromSubAD = platform.GetAdSubchannel(),
                },
            }, stop);
        }
    }

    /// <summary>From the server list, if one is named: the newest entry that this client is not too old for.</summary>
    private async Task<bool> ChooseLoginServer(CancellationToken stop)
    {
        Config.SpecifyConfig = default;
        Config.SpecifyAreaID = null;
        if (serverDataList == null && Config.HasDownloadServerConfigID
            && Config.downloadServerConfigURL.TryGetValue(Config.downloadServerConfigID, out var url) && url.Length > 0)
        {
            try
            {
                var list = await JsonClient.GetText(url, stop);
                Log.Info("serverDataList deserialize str :" + list);
                serverDataList = JsonClient.Read<ServerData[]>(list);
            }
            catch (HttpRequestException e)
            {
                Log.Error("serverDataList network error :" + e.Message);
            }
            catch (JsonException e)
            {
                Log.Error("serverDataList deserialize fail error:" + e.Message);
            }

            if (serverDataList == null)
            {
                return false;
            }
        }

        if (serverDataList == null)
        {
            return true;
        }

        var version = BuildVersionConfig.Instance.version;
        var configs = Array.Find(serverDataList, static data => data.platform == listPlatform).configs ?? [];
        var chosen = configs.OrderBy(static item => item.version, StringComparer.Ordinal).LastOrDefault(item => string.CompareOrdinal(item.version, version) <= 0);
        if (chosen.version == null)
        {
            return false;
        }

        Config.SpecifyConfig = chosen.data;
        Config.SpecifyAreaID = chosen.areaID;
        Log.Info($"client version {version},server data final choose version {chosen.version}");
        return true;
    }

    private async Task SelectServer(string token, Action succeed, Action fail, CancellationToken stop)
    {
        SelectResult answer;
        try
        {
            answer = await JsonClient.Post<SelectResult>(
                SelectServerURL, new SelectArgs { token = token, zone = Config.CurrentConfig.zone, server = Config.CurrentConfig.servername }, stop);
        }
        catch (HttpRequestException e)
        {
            ShowCommonConnectErrorDialogue(string.Format(Localization.Get("Login_No_Token"), e.Message));
            return;
        }
        catch (JsonException e)
        {
            Log.Error("Deserialize SelectResult error. " + e.Message);
            answer = null;
        }

        if (answer is not { code: 0, data.server: { } server })
        {
            ProcessLoginServerError(answer is { code: not 0 } ? answer.code : parseError, answer?.data?.shutdownTips);
            return;
        }

        (CurrentLogicToken, GameServerIP, GameServerPort) = (server.token, server.host, server.port);
        ConnectToGameServer(succeed, fail);
    }

    private void ConnectToGameServer(Action succeed, Action fail)
    {
        CloseQuietly();
        mNetwork.Connect(GameServerIP, GameServerPort, error =>
        {
            Log.Info("Connect To Game Server Callback!");
            if (error == null)
            {
                OnConnected(succeed, fail);
                View.SetCanStart();
                return;
            }

            Log.Info("Service Connection fail!");
            OnConnectFailed(error);
            View.EnableStartButton();
            View.ShowHint(Localization.Get("Notice_Connot_Connect2Server"));
        }, connectTimeout);
    }

    private void OnConnected(Action succeed, Action fail)
    {
        mNetwork.OnConnLoss = OnConnectLost;
        Log.Info("Service Connection succeed!");
        reconnectCount = 0;
        Service.ClearInvokingMethods();
        firstConnectSuccess = true;
        enableReconnecting = false;
        Login(succeed, fail);
    }

    /// <summary>While a cycle of attempts runs, only its last failure is shown.</summary>
    private void OnConnectFailed(Exception error)
    {
        Log.Warning(error.ToString());
        if (enableReconnecting && reconnectCount < Config.maxReconnectCount)
        {
            return;
        }

        enableReconnecting = false;
        reconnectCount = 0;
        ShowCommonConnectErrorDialogue(Unanswered.Server($"{(IPAddress.TryParse(GameServerIP, out var address) ? Hosts.Write(address) : GameServerIP)}:{GameServerPort}"));
    }

    private void Login(Action succeedAction, Action failAction)
    {
        Log.Info("try logic login");
        if (string.IsNullOrEmpty(CurrentLogicToken))
        {
            IsLogin = false;
            failAction?.Invoke();
            Log.Warning("logic login fail");
            ShowCommonConnectErrorDialogue();
            return;
        }

        var platform = PlatformManager.Instance;

        // The session's name goes with every request; who knows it may go on in it after a loss.
        mNetwork.SetValue("session", Guid.NewGuid().ToString());
        Service.LoginAsync(new PlayerRequestLogin
        {
            token = CurrentLogicToken,
            serverVersion = Config.serverVersion,
            pullGiftInfoMode = true,
            devOS = platform.GetDevOS(),
            fromCH = platform.GetFromCH(),
            adChannel = platform.GetAdChannel(),
            adSubchannel = platform.GetAdSubchannel(),
            devUuid = platform.GetDevUuid(),
        }, (head, reply) => OnLogin(head, reply, succeedAction, failAction));
    }

    private void OnLogin(NetHead head, CallbackLogin reply, Action succeed, Action fail)
    {
        IsLogin = head.Errno == 0;
        IsNewPlayer = IsLogin && reply.newPlayer;
        if (!IsLogin)
        {
            fail?.Invoke();
            Log.Warning("logic login fail");
            if ((E_Code)head.Errno is E_Code.E_Update_Client || (IsInTitle && (E_Code)head.Errno is E_Code.E_ServerIsBusy or E_Code.E_ServerInMaintenance))
            {
                ShowRefusal(ErrorText(head.Errno));
            }

            return;
        }

        HasAccount = true;
        (ServiceToken, ServiceAppid, serviceURL) = (reply.token, reply.appid, new Uri(reply.url));
        KMBMobileManager.Instance.UpdateToken(ServiceToken);
        KMBMobileManager.Instance.FollowServer(ServiceURL);
        Connector.OnConnect();
        OVEvent.ViewLayerEvent.Invoke(new OnLoginSuccess());
        Service.Errands.AskAgain();
        succeed?.Invoke();
        Log.Info("login succeed");
    }

    private readonly record struct FullLoginData(string accountid, string logintype, string token, string sign);
}

/// <summary>The logic server has let the player in.</summary>
public struct OnLoginSuccess;
