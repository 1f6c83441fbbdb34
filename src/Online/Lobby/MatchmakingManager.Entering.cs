using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Common;
using GameLogic;
using pbs;
using wend_core;

namespace Brindlex;

// Into a lobby: a new one or somebody else's. The way ends with (true, 0), or with (false, a MatchmakingError) outside any lobby.
public abstract partial class MatchmakingManager
{
    private const int score = 100;

    /// <summary>Seconds in which the player must have told what belongs to him, and every other member too.</summary>
    private const double longestEntry = 30;

    /// <summary>Game sessions are the lobby's own; others read the key all the same.</summary>
    private const string sessionID = "0";

    /// <summary>What comes while the service is still asked for the lobby; null at all other times.</summary>
    private List<OnLobbyEvent> early;

    /// <summary>Whether the player has enough for a run with others.</summary>
    public Action<Action<MatchmakingError>> CheckStamina { get; set; } = static told => StaminaManager.Instance.RequestCheckStamina(told, true, 0);

    /// <summary>He has asked for a lobby and does not know yet whether he is in.</summary>
    public bool IsOnTheWay { get; private set; }

    /// <summary>He no longer wants to go there.</summary>
    protected bool TurnsBack { get; private set; }

    /// <param name="done">Called once the player is in, or cannot be; not when he has turned back.</param>
    /// <param name="changed">See <see cref="SetLobbyUpdateCallback"/>.</param>
    public void CreateLobby(
        Action<bool, int> done, Action changed, IReadOnlyList<KeyValuePair<string, string>> lobbyData, IReadOnlyList<KeyValuePair<string, string>> memberData, string name = null) =>
        Begin(() => Enter(0, name, lobbyData, memberData, changed), done);

    /// <param name="password">Of a closed lobby: as it was typed, or as an invitation has it.</param>
    public void JoinLobby(string lobbyID, Action<bool, int> done, Action changed, IReadOnlyList<KeyValuePair<string, string>> memberData, string password = null)
    {
        Log.Info($"JoinLobby, CurrLobbyID {GetCurrLobbyID()}");
        if (long.TryParse(lobbyID, out var id) && id > 0)
        {
            Begin(() => Enter(id, password, null, memberData, changed), done);
        }
        else
        {
            Log.Error("JoinLobbyImpl error " + lobbyID);
            done(false, (int)MatchmakingError.NotFoundLobby);
        }
    }

    /// <summary>From the player's lobby to another one, just as he is: with the agent that he has chosen there, and ready if he was and it is as hard.</summary>
    protected void MoveTo(LobbySimpleData lobby)
    {
        var (ofLobby, ofPlayer, changed) = (Copy(MetaTarget.Lobby, lobbyValues), Copy(MetaTarget.Player, playerDataList[0].MetaData), lobbyDataUpdateCallback);
        ofPlayer.Add(new(LobbyKeys.Ready, isReady ? "1" : "0"));
        var there = lobby.gameDifficulty == GetCurrLobbyData(LobbyKeys.Difficulty) ? ofPlayer : [.. ofPlayer, new(LobbyKeys.Ready, "0")];
        Begin(async () =>
        {
            var error = await Enter(long.Parse(lobby.lobbyID), null, null, there, changed);
            if (IsCurrentLobbyVaild || error == MatchmakingError.UnKnow)
            {
                return error;
            }

            // It was full or gone by then: another one like the old.
            var now = Text(ServerTimeManager.Instance.CurrentServerTime.ToBinary());
            return await Enter(0, null, [.. ofLobby, new(LobbyKeys.CreateTime, now)], ofPlayer, changed);
        }, Arrive(changed));
    }

    /// <summary>The service has given the player's seat away while his computer slept. He takes another one there, just as he was.</summary>
    private void ComeBack()
    {
        var (id, password, changed) = (currLobbyId, GetCurrLobbyData(LobbyKeys.Password), lobbyDataUpdateCallback);
        var ofPlayer = Copy(MetaTarget.Player, playerDataList.Find(user => user.Userid == GetSelfID())?.MetaData ?? []);
        Begin(async () =>
        {
            var error = await Enter(id, password, null, ofPlayer, changed);
            if (error is not (null or MatchmakingError.UnKnow))
            {
                Leave();
            }

            // Without the line to his account he cannot come in yet. When it is back he looks again.
            return error;
        }, Arrive(changed));
    }

    /// <summary>Who was in a lobby before sees the next one, or hears that he is in none.</summary>
    private Action<bool, int> Arrive(Action changed) => (_, error) =>
    {
        if (IsCurrentLobbyVaild)
        {
            changed?.Invoke();
        }
        else if (error != (int)MatchmakingError.UnKnow)
        {
            leaveCallback?.Invoke(true);
        }
    };

    /// <summary>What has not arrived yet comes last and counts.</summary>
    private List<KeyValuePair<string, string>> Copy(MetaTarget of, Dictionary<string, MetaValue> values) =>
        [.. values.Select(static pair => new KeyValuePair<string, string>(pair.Key, pair.Value.Value)), .. ToCome(of).Select(static action => new KeyValuePair<string, string>(action.Key, action.Value.Value))];

    /// <summary>Every way begins and ends here.</summary>
    protected void Begin(Func<Task<MatchmakingError?>> way, Action<bool, int> done)
    {
        if (IsOnTheWay)
        {
            // Pressed twice: the first press leads there.
            Log.Info($"on the way already, turns back {TurnsBack}");
            if (TurnsBack)
            {
                done(false, (int)MatchmakingError.UnKnow);
            }

            return;
        }

        (IsOnTheWay, TurnsBack) = (true, false);
        frames.Start(async () =>
        {
            var error = await way();
            IsOnTheWay = false;
            if (!TurnsBack)
            {
                done(error == null && IsCurrentLobbyVaild, (int)(error ?? 0));

                // The others may have set out meanwhile.
                CheckStartBattle();
            }
        });
    }

    /// <summary>Without the push stream nobody hears that he is in.</summary>
    protected async Task<bool> HasStream()
    {
        Apps.Pusher.Hurry();
        await FrameContext.Until(() => TurnsBack || Apps.Pusher.State != CometState.CONNECTING, longestEntry);
        return Apps.Pusher.State == CometState.OPEN;
    }

    /// <param name="id">0 for a new lobby.</param>
    /// <param name="key">The name of a new lobby, or the password of a closed one.</param>
    /// <param name="lobbyData">Of a new lobby; null for somebody else's.</param>
    /// <returns>None when he is in.</returns>
    protected async Task<MatchmakingError?> Enter(long id, string key, IReadOnlyList<KeyValuePair<string, string>> lobbyData, IReadOnlyList<KeyValuePair<string, string>> memberData, Action changed)
    {
        if (!await HasStream())
        {
            return MatchmakingError.NoAnswer;
        }

        var stamina = await FrameContext.Answer(CheckStamina);
        if (stamina != MatchmakingError.Success)
        {
            return stamina;
        }

        if (id != 0 && IsCurrentLobbyVaild && id != currLobbyId && await WhyNotThere(id) is { } refusal)
        {
            return refusal;
        }

        lobbyDataUpdateCallback = changed;

        // Nobody can be in two lobbies: the last one is left first.
        Leave();
        for (var isAgain = false; ; isAgain = true)
        {
            await FrameContext.Until(() => TurnsBack || HasLeft, longestEntry);
            if (TurnsBack || !HasLeft)
            {
                return TurnsBack ? MatchmakingError.UnKnow : MatchmakingError.NoAnswer;
            }

            early = [];
            var (code, lobby) = await Ask(id, key);
            var meanwhile = early;
            early = null;
            if (lobby != null)
            {
                Take(lobby, meanwhile);
                var error = await Settle(key, lobbyData, memberData);
                if (error != null)
                {
                    Leave();
                }

                return error;
            }

            if (!Unanswered.Is(code) && code != (int)ErrMatchmaker.AlreadyInLobby)
            {
                return (MatchmakingError)code;
            }

            // His line was gone just then, and he may be there.
            Leave(true);
            if (isAgain)
            {
                return MatchmakingError.NoAnswer;
            }
        }
    }

    /// <returns>The lobby, or why there is none.</returns>
    private Task<(int Code, LobbyData Lobby)> Ask(long id, string key) => FrameContext.Answer<(int, LobbyData)>(told =>
    {
        if (id == 0)
        {
            Log.Info($"CreateLobby: In lobby {IsCurrentLobbyVaild}");
            Service.CreateLobbyAsync(score, maxPlayerCount, key, reply => Tell("CreateLobbyAsync: ", reply.Error, reply.Code, reply.Data?.Lobby));
        }
        else
        {
            Log.Info($"JoinLobby: {id}, In lobby {IsCurrentLobbyVaild}");
            Service.JoinLobbyAsync(id, score, key, reply => Tell($"JoinLobbyAsync: {id} ", reply.Error, reply.Code, reply.Data?.Lobby));
        }

        void Tell(string what, string error, int code, LobbyData lobby)
        {
            Log.Info(what + (string.IsNullOrEmpty(error) ? $"{lobby?.LobbyId}, In lobby {IsCurrentLobbyVaild}" : $"{error} {code}"));
            told((code, string.IsNullOrEmpty(error) ? lobby : null));
        }
    });

    /// <summary>In the lobby the player tells what belongs to him, and waits until every member has.</summary>
    private async Task<MatchmakingError?> Settle(string name, IReadOnlyList<KeyValuePair<string, string>> lobbyData, IReadOnlyList<KeyValuePair<string, string>> memberData)
    {
        if (TurnsBack || !IsCurrentLobbyVaild)
        {
            // Sent away in the same moment.
            return MatchmakingError.NotFoundInLobby;
        }

        if (lobbyData == null && WhyNotIn(lobbyValues) is { } error)
        {
            return error;
        }

        Log.Info($"OnEnterLobby: {currLobbyId}, In lobby {IsCurrentLobbyVaild}");
        MatchmakingError? refusal = null;
        if (lobbyData != null)
        {
            // A lobby is found by its number, so that is its name for the players.
            Write(MetaTarget.Lobby, [.. lobbyData, new(LobbyKeys.Session, sessionID), new(LobbyKeys.Name, name ?? GetCurrLobbyID())], reply => Hear("(Lobby): ", reply));
        }

        Write(MetaTarget.Player, [new(LobbyKeys.PlayerName, GetPlayerName()), .. memberData], reply => Hear("(Player):", reply));

        // From here on he may press the button himself.
        isReady = memberData.LastOrDefault(static value => value.Key == LobbyKeys.Ready).Value == "1";
        Log.Info("wait for player data ready ...");

        // A stream that breaks meanwhile may come again; then he looks for what he has missed.
        Apps.Pusher.Hurry();
        await FrameContext.Until(() => !IsCurrentLobbyVaild || Apps.Pusher.State == CometState.CLOSED || AllHaveTold(), longestEntry);
        Log.Info($"wait for player data ready done, player count {members.Count}, charactorDataReady {AllHaveTold()}");
        return AllHaveTold() ? null
            : refusal != null ? refusal
            : !IsCurrentLobbyVaild ? MatchmakingError.UnKnow
            : Apps.Pusher.State == CometState.OPEN ? MatchmakingError.EnterLobbyOutTime
            : MatchmakingError.NoAnswer;

        bool AllHaveTold() => members.Count > 0 && members.TrueForAll(static member => member.dataReady);

        void Hear(string what, Response<SetMetadataReply> reply)
        {
            Log.Info($"SetMetadataAsync {what}{Outcome(reply.Error)}");
            if (reply.Code != 0)
            {
                refusal = (MatchmakingError)reply.Code;
                Leave();
            }
        }
    }

    /// <summary>Asked before the player gives up his own lobby for another one.</summary>
    private async Task<MatchmakingError?> WhyNotThere(long id)
    {
        var reply = await FrameContext.Answer<Response<GetLobbyReply>>(told => Service.GetLobbyAsync(id, told));
        return Unanswered.Is(reply.Code) ? MatchmakingError.NoAnswer
            : reply.Data?.Lobby is not { } lobby ? MatchmakingError.NotFoundLobby
            : lobby.Users?.Count >= maxPlayerCount ? MatchmakingError.UserMaximum
            : WhyNotIn(lobby.MetaData ?? []);
    }

    /// <summary>What in a lobby stands against staying there.</summary>
    private static MatchmakingError? WhyNotIn(Dictionary<string, MetaValue> values)
    {
        var session = ValueOf(values, LobbyKeys.Session);
        (MatchmakingError? Error, string Text) why = ValueOf(values, LobbyKeys.GameVersion) != LogicMain.gameVersion ? (MatchmakingError.GameVersionNotMatch, "Game version is different")
            : ValueOf(values, LobbyKeys.PrepareStartBattle) == "true" || !string.IsNullOrEmpty(ValueOf(values, LobbyKeys.StartBattle)) ? (MatchmakingError.GameBeginAlready, "JoinLobbyAsync: game is started")
            : string.IsNullOrEmpty(session) ? (MatchmakingError.JoinSessionFail, $"join lobby fail : session id error [{session}]")
            : (null, null);
        if (why.Text != null)
        {
            Log.Info(why.Text);
        }

        return why.Error;
    }
}
