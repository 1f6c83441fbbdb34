using System.Globalization;
using Common;
using pbs;
using wend_core;

namespace Brindlex;

/// <summary>
/// The player's lobby: who is in it and what its members tell each other, until they begin a battle together. Members share
/// texts under <see cref="LobbyKeys"/>; a change goes to the lobby service and counts here once it comes back as a push.
/// Screens ask <see cref="Instance"/>. Everything happens on the thread of the game.
/// </summary>
public abstract partial class MatchmakingManager(AppsManager apps)
{
    public const int maxPlayerCount = 4;

    /// <summary>Null as long as the player is not logged in.</summary>
    public static MatchmakingManager Instance { get; set; }

    protected AppsManager Apps { get; } = apps;

    protected MatchmakerService Service { get; private set; }

    public bool IsInit => Service != null;

    public string GetSelfID() => Apps.Invoker.UserId;

    public string GetPlayerName() => PlatformManager.Instance?.GetUserName() ?? "";

    /// <summary>Needs the way to the platform services.</summary>
    public virtual void Init()
    {
        Service = Apps.Service<MatchmakerService>();
        Apps.Register<OnLobbyEvent>(OnLobbyEvent);
        Apps.StateChanged += OnPusherServiceStateChanged;

        LeaveLast();
    }

    public void DeInit()
    {
        Log.Info($"MatchmakingManager DeInit {isStartBattle}");
        if (IsBattleStart && !IsOwner)
        {
            // His seat in the battle is taken already: by the lobby he finds it the next time.
            ResetBattle();
        }
        else
        {
            LeaveLobby();
        }

        Apps.Unregister<OnLobbyEvent>(OnLobbyEvent);
        Apps.StateChanged -= OnPusherServiceStateChanged;
        SetLeaveCallback(null);
        lastUpdateLobbySimpleData = lastSpecificUpdateLobbySimpleData = new LastUpdateLobbySimpleData();
        Service = null;
    }

    /// <summary>Once per rendered frame.</summary>
    public virtual void Update()
    {
        frames.Update();
        UpdateWriting();
        UpdateStart();
        if (zoneSwitched is { } told)
        {
            zoneSwitched = null;
            told();
        }
    }

    protected static int Number(string text, int otherwise = 0) =>
        int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : otherwise;

    protected static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);
}
