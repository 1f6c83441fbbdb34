using System.Collections.Generic;
using Common;
using purchase;
using wend_core;

namespace Brindlex;

/// <summary>What the player has with others, from his login to the title: the way to the platform services, with his friends and the lobby on top of it.</summary>
public sealed class KMBMobileManager
{
    private const int timeout = 12_000;

    private bool initalized;

    public static KMBMobileManager Instance { get; } = new();

    private static AppsManager Apps => AppsManager.Instance;

    /// <summary>The player is logged in, and the server has told of him.</summary>
    /// <param name="regions">Where battles can run.</param>
    /// <param name="broad">With the rooms of the broad screens.</param>
    public void Init(IEnumerable<BattleRegion> regions, bool broad = false)
    {
        DeInit();
        var session = ServiceNetworkManager.Instance;
        var user = PlatformManager.Instance.GetUserId();
        Log.Info($"LobbyServer URL : {session.ServiceURL} AppID: {session.ServiceAppid} Invoker.UserId {user}");
        Apps.Init(new DefaultHttpServiceInvoker { URL = session.ServiceURL, AppId = session.ServiceAppid, UserId = user, Token = session.ServiceToken, TokenRefused = RenewToken, TimeoutMS = timeout });
        KMBFriendsManager.Instance.Init(broad);
        MatchmakingInviteManager.Instance.Init();
        MatchmakingManager.Instance = broad ? new KMBMatchmakingManager(Apps) : new KMBMobileMatchmakingManager(Apps);
        MatchmakingManager.Instance.Init();
        Log.Info(" player name is " + MatchmakingManager.Instance.GetPlayerName());
        MatchmakingManager.Instance.SetZones(regions);
        ReportManager.Instance.Player = static () => MatchmakingManager.Instance is { } lobby ? (lobby.GetSelfID(), $"{lobby.GetType().FullName},null") : ("", "null");
        initalized = true;
    }

    public void UpdateToken(string token)
    {
        if (initalized)
        {
            Apps.Invoker.Token = token;
        }
    }

    /// <summary>The player has found the servers again after a loss, perhaps by another address.</summary>
    public void FollowServer(string url)
    {
        if (initalized)
        {
            Apps.Invoker.URL = url;
        }
    }

    /// <summary>Nobody waits for it.</summary>
    public void RenewToken() => ServiceNetworkManager.Instance.Service.ServiceTokenAsync(
        new PlayerRequestServiceToken(),
        (head, reply) =>
        {
            if (head.Errno == 0)
            {
                UpdateToken(reply.serviceToken);
            }
        },
        false);

    /// <summary>Once per rendered frame.</summary>
    public void Update(float deltaTime)
    {
        if (initalized)
        {
            Apps.Update(deltaTime);
            if (string.IsNullOrEmpty(Apps.Invoker.Token))
            {
                // Who waits for an answer hears that there is none, and the refused push stream asks for a token.
                Apps.Invoker.Update(deltaTime);
            }

            MatchmakingManager.Instance.Update();
        }
    }

    /// <summary>Back to the title.</summary>
    public void DeInit()
    {
        if (initalized)
        {
            initalized = false;
            MatchmakingManager.Instance.DeInit();
            MatchmakingManager.Instance = null;
            KMBFriendsManager.Instance.DeInit();
            Apps.Destroy();
        }
    }
}
