using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using Common;
using GameLogic;
using pbs;

namespace Brindlex;

// Into a lobby: a new one or somebody else's. The way ends with (true, 0), or with (false, a MatchmakingError) outside any lobby.
public abstract partial class MatchmakingManager
{
    private const int score = 100;

    /// <summary>Seconds in which the player must have told what belongs to him, and every other member too.</summary>
    private const double longestEntry = 30;

    /// <summary>Game sessions are the lobby's own; others read the key all the same.</summary>
    private const string sessionID = "0";

    /// <summary>What came while the service was still asked for the lobby.</summary>
    private readonly List<OnLobbyEvent> early = [];
    private bool isJoining;

    /// <summary>Waits to hear how the way ends; null when the player is not on any.</summary>
    private Action<bool, int> told;

    /// <summary>Goes on with the way once the push stream is open: without it nobody hears that he is in.</summary>
    private Action onStream;

    /// <summary>The player no longer wants to where he is on the way to.</summary>
    private bool turnsBack;

    /// <summary>The player is in, but not all members have told what belongs to them.</summary>
    private bool isEntering;
    private long enteringSince;

    /// <summary>Whether the player has enough for a run with others.</summary>
    public Action<Action<MatchmakingError>> CheckStamina { get; set; } = static told => StaminaManager.Instance.RequestCheckStamina(told, true, 0);

    /// <summary>He has asked for a lobby and does not know yet whether he is in.</summary>
    public bool IsOnTheWay => told != null;

    /// <param name="done">Called once the player is in, or cannot be; not when he has turned back.</param>
    /// <param name="changed">See <see cref="SetLobbyUpdateCallback"/>.</param>
    public void CreateLobby(
        Action<bool, int> done, Action changed, IReadOnlyList<KeyValuePair<string, string>> lobbyData, IReadOnlyList<KeyValuePair<string, string>> memberData, string name = null) =>
        Begin(done, changed, "CreateLobby: ", () => Service.CreateLobbyAsync(score, maxPlayerCount, name, reply =>
        {
            if (!EndJoining("CreateLobbyAsync: ", reply.Error, reply.Code, reply.Data?.Lobby))
            {
                return;
            }

            // A lobby is found by its number, so that is its name for the players.
            Write(MetaTarget.Lobby, [.. lobbyData, new(LobbyKeys.Session, sessionID), new(LobbyKeys.Name, name ?? GetCurrLobbyID())], written =>
            {
                Log.Info($"SetMetadataAsync (Lobby): {Outcome(written.Error)}");
                if (written.Code != 0)
                {
                    Fail(written.Code);
                    return;
                }

                Enter(memberData);
            });
        }));

    /// <param name="password">Of a closed lobby: as it was typed, or as an invitation has it.</param>
    public void JoinLobby(string lobbyID, Action<bool, int> done, Action changed, IReadOnlyList<KeyValuePair<string, string>> memberData, string password = null)
    {
        Log.Info($"JoinLobby, CurrLobbyID {GetCurrLobbyID()}");
        if (!long.TryParse(lobbyID, out var id) || id <= 0)
        {
            Log.Error("JoinLobbyImpl error " + lobbyID);
            done(false, (int)MatchmakingError.NotFoundLobby);
            return;
        }

        Begin(done, changed, $"JoinLobby: {id}, ", () => Service.JoinLobbyAsync(id, score, password, reply =>
        {
            if (!EndJoining($"JoinLobbyAsync: {id} ", reply.Error, reply.Code, reply.Data?.Lobby))
            {
                return;
            }

            if (WhyNotHere() is { } error)
            {
                Log.Info(error switch
                {
                    MatchmakingError.GameVersionNotMatch => "Game version is different",
                    MatchmakingError.GameBeginAlready => "JoinLobbyAsync: game is started",
                    _ => $"join lobby fail : session id error [{GetCurrLobbyData(LobbyKeys.Session)}]",
                });
                Fail((int)error);
                return;
            }

            Enter(memberData);
        }));
    }

    /// <summary>From the player's lobby to another one, just as he is: with the agent that he has chosen there, and ready if he was.</summary>
    protected void MoveTo(string lobbyID)
    {
        var (ofLobby, ofPlayer, changed) = (Copy(MetaTarget.Lobby, lobbyValues), Copy(MetaTarget.Player, playerDataList[0].MetaData), lobbyDataUpdateCallback);
        JoinLobby(lobbyID, (success, _) =>
        {
            if (success || IsCurrentLobbyVaild)
            {
                changed?.Invoke();
                return;
            }

            // It was full or gone by then: another one like the old.
            var now = Text(ServerTimeManager.Instance.CurrentServerTime.ToBinary());
            CreateLobby((made, _) =>
            {
                if (made)
                {
                    changed?.Invoke();
                }
                else
                {
                    leaveCallback?.Invoke(true);
                }
            }, changed, [.. ofLobby, new(LobbyKeys.CreateTime, now)], ofPlayer);
        }, changed, ofPlayer);

        // What has not arrived yet comes last and counts.
        List<KeyValuePair<string, string>> Copy(MetaTarget of, Dictionary<string, MetaValue> values) =>
            [.. values.Select(static pair => new KeyValuePair<string, string>(pair.Key, pair.Value.Value)), .. ToCome(of).Select(static action => new KeyValuePair<string, string>(action.Key, action.Value.Value))];
    }

    /// <summary>What in the joined lobby stands against staying there.</summary>
    private MatchmakingError? WhyNotHere() =>
        GetCurrLobbyData(LobbyKeys.GameVersion) != LogicMain.gameVersion ? MatchmakingError.GameVersionNotMatch
        : IsBattleStart || !string.IsNullOrEmpty(GetStartBattleData()) ? MatchmakingError.GameBeginAlready
        : string.IsNullOrEmpty(GetCurrLobbyData(LobbyKeys.Session)) ? MatchmakingError.JoinSessionFail
        : null;

    /// <summary>Nobody can be in two lobbies: the last one is left first, whoever still knows of it.</summary>
    /// <param name="what">Is begun, for the log.</param>
    private void Begin(Action<bool, int> done, Action changed, string what, Action ask)
    {
        if (IsOnTheWay)
        {
            // Pressed twice: the first press leads there.
            Log.Info($"{what}on the way already, turns back {turnsBack}");
            if (turnsBack)
            {
                done(false, (int)MatchmakingError.UnKnow);
            }

            return;
        }

        (told, turnsBack) = (done, false);
        if (Apps.Pusher.Hurry())
        {
            Go();
        }
        else
        {
            onStream = Go;
        }

        void Go() => CheckStamina(answer =>
        {
            if (answer != MatchmakingError.Success || turnsBack)
            {
                Tell(false, (int)answer);
                return;
            }

            Leave();
            leftBehind = null;
            onLeft = () =>
            {
                Log.Info($"{what}In lobby {IsCurrentLobbyVaild}");
                lobbyDataUpdateCallback = changed;
                isJoining = true;
                ask();
            };
            AskToLeave(0, static left => Log.Info($"Force LeaveLobby:{Outcome(left.Error)}"));
        });
    }

    /// <summary>The way ends here.</summary>
    private void Tell(bool success, int code)
    {
        var done = told;
        told = null;
        if (!turnsBack)
        {
            done?.Invoke(success, code);
        }
        else if (success)
        {
            Leave();
        }
    }

    /// <param name="what">Was asked for, for the log.</param>
    /// <returns>Whether the player is in the lobby now.</returns>
    private bool EndJoining(string what, string error, int code, LobbyData lobby)
    {
        isJoining = false;
        OnLobbyEvent[] meanwhile = [.. early];
        early.Clear();
        if (!string.IsNullOrEmpty(error) || lobby == null)
        {
            Log.Info($"{what}{error} {code}");
            if (Unanswered.Is(code) || code == (int)ErrMatchmaker.AlreadyInLobby)
            {
                // He may be there, or in the last one: his leaving was not heard.
                Leave(true);
            }

            Tell(false, code);
            return false;
        }

        Log.Info($"{what}{lobby.LobbyId}, In lobby {IsCurrentLobbyVaild}");
        currLobbyId = lobby.LobbyId;
        lobbyValues = lobby.MetaData ?? [];
        playerDataList.Clear();
        playerDataList.AddRange(lobby.Users ?? []);
        ListMembers();
        Array.ForEach(meanwhile, OnLobbyEvent);
        if (!IsCurrentLobbyVaild)
        {
            // Sent away in the same moment.
            Tell(false, (int)MatchmakingError.NotFoundInLobby);
            return false;
        }

        isEntering = true;
        enteringSince = Stopwatch.GetTimestamp();
        return true;
    }

    private void Enter(IReadOnlyList<KeyValuePair<string, string>> memberData)
    {
        Log.Info($"OnEnterLobby: {currLobbyId}, In lobby {IsCurrentLobbyVaild}");
        Write(MetaTarget.Player, [new(LobbyKeys.PlayerName, GetPlayerName()), .. memberData], reply =>
        {
            Log.Info($"SetMetadataAsync (Player):{Outcome(reply.Error)}");
            if (reply.Code != 0)
            {
                Fail(reply.Code);
                return;
            }

            Log.Info("wait for player data ready ...");
        });
    }

    private void Fail(int code)
    {
        isEntering = false;
        Leave();
        Tell(false, code);
    }

    private void UpdateEntering()
    {
        if (!isEntering)
        {
            return;
        }

        if (members.Count > 0 && members.TrueForAll(static member => member.dataReady))
        {
            EndWait(true);
            isReady = IsMarkedReady;
            Tell(true, 0);

            // The others may have set out meanwhile.
            CheckStartBattle();
        }
        else if (Stopwatch.GetElapsedTime(enteringSince).TotalSeconds >= longestEntry)
        {
            EndWait(false);
            Fail((int)MatchmakingError.EnterLobbyOutTime);
        }
    }

    private void EndWait(bool isReady)
    {
        Log.Info($"wait for player data ready done, player count {members.Count}, charactorDataReady {isReady}");
        isEntering = false;
    }

    private void GiveUpEntering()
    {
        if (isEntering)
        {
            isEntering = false;
            Tell(false, (int)MatchmakingError.UnKnow);
        }
    }
}
