using System;
using System.Collections.Generic;
using System.Diagnostics;
using Common;
using GameLogic;
using pbs;

namespace Brindlex;

// Into a lobby: a new one or somebody else's. The way ends with (true, 0), or with (false, a MatchmakingError) outside any lobby.
public abstract partial class MatchmakingManager
{
    private const int score = 100;

    /// <summary>Seconds in which every member must have told what belongs to him.</summary>
    private const double longestEntry = 30;

    /// <summary>Game sessions are the lobby's own; others read the key all the same.</summary>
    private const string sessionID = "0";

    /// <summary>What came while the service was still asked for the lobby.</summary>
    private readonly List<OnLobbyEvent> early = [];
    private bool isJoining;
    private Action<bool, int> entering;
    private long enteringSince;

    /// <summary>Whether the player has enough for a run with others.</summary>
    public Action<Action<MatchmakingError>> CheckStamina { get; set; } = static told => StaminaManager.Instance.RequestCheckStamina(told, true, 0);

    /// <param name="done">Called once the player is in, or cannot be.</param>
    /// <param name="changed">See <see cref="SetLobbyUpdateCallback"/>.</param>
    public void CreateLobby(
        Action<bool, int> done, Action changed, IReadOnlyList<KeyValuePair<string, string>> lobbyData, IReadOnlyList<KeyValuePair<string, string>> memberData, string name = null) =>
        Begin(done, changed, "CreateLobby: ", () => Service.CreateLobbyAsync(score, maxPlayerCount, name, reply =>
        {
            if (!EndJoining("CreateLobbyAsync: ", reply.Error, reply.Code, reply.Data?.Lobby, done))
            {
                return;
            }

            // A lobby is found by its number, so that is its name for the players.
            Write(MetaTarget.Lobby, [.. lobbyData, new(LobbyKeys.Session, sessionID), new(LobbyKeys.Name, name ?? GetCurrLobbyID())], written =>
            {
                Log.Info($"SetMetadataAsync (Lobby): {Outcome(written.Error)}");
                Enter(memberData, done);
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
            if (!EndJoining($"JoinLobbyAsync: {id} ", reply.Error, reply.Code, reply.Data?.Lobby, done))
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
                Fail((int)error, done);
                return;
            }

            Enter(memberData, done);
        }));
    }

    /// <summary>What in the joined lobby stands against staying there.</summary>
    private MatchmakingError? WhyNotHere() =>
        GetCurrLobbyData(LobbyKeys.GameVersion) != LogicMain.gameVersion ? MatchmakingError.GameVersionNotMatch
        : IsBattleStart || !string.IsNullOrEmpty(GetStartBattleData()) ? MatchmakingError.GameBeginAlready
        : string.IsNullOrEmpty(GetCurrLobbyData(LobbyKeys.Session)) ? MatchmakingError.JoinSessionFail
        : null;

    /// <summary>Nobody can be in two lobbies: the last one is left first, whoever still knows of it.</summary>
    /// <param name="what">Is begun, for the log.</param>
    private void Begin(Action<bool, int> done, Action changed, string what, Action ask) => CheckStamina(answer =>
    {
        if (answer != MatchmakingError.Success)
        {
            done(false, (int)answer);
            return;
        }

        LeaveLobby();
        isLeftBehind = false;
        Service.LeaveLobbyAsync(0, left =>
        {
            Log.Info($"Force LeaveLobby:{Outcome(left.Error)}");
            Log.Info($"{what}In lobby {IsCurrentLobbyVaild}");
            lobbyDataUpdateCallback = changed;
            isJoining = true;
            ask();
        });
    });

    /// <param name="what">Was asked for, for the log.</param>
    /// <returns>Whether the player is in the lobby now.</returns>
    private bool EndJoining(string what, string error, int code, LobbyData lobby, Action<bool, int> done)
    {
        isJoining = false;
        OnLobbyEvent[] meanwhile = [.. early];
        early.Clear();
        if (!string.IsNullOrEmpty(error) || lobby == null)
        {
            Log.Info($"{what}{error} {code}");
            if (code == noAnswer)
            {
                LeaveLobby(true);
            }

            done(false, code);
            return false;
        }

        Log.Info($"{what}{lobby.LobbyId}, In lobby {IsCurrentLobbyVaild}");
        currLobbyId = lobby.LobbyId;
        lobbyValues = lobby.MetaData ?? [];
        playerDataList.Clear();
        playerDataList.AddRange(lobby.Users ?? []);
        ListMembers();
        Array.ForEach(meanwhile, OnLobbyEvent);
        return IsCurrentLobbyVaild;
    }

    private void Enter(IReadOnlyList<KeyValuePair<string, string>> memberData, Action<bool, int> done)
    {
        var lobby = currLobbyId;
        Log.Info($"OnEnterLobby: {lobby}, In lobby {IsCurrentLobbyVaild}");
        Write(MetaTarget.Player, [new(LobbyKeys.PlayerName, GetPlayerName()), .. memberData], reply =>
        {
            Log.Info($"SetMetadataAsync (Player):{Outcome(reply.Error)}");
            if (!string.IsNullOrEmpty(reply.Error) || lobby != currLobbyId)
            {
                Fail(reply.Code, done);
                return;
            }

            Log.Info("wait for player data ready ...");
            entering = done;
            enteringSince = Stopwatch.GetTimestamp();
        });
    }

    private void Fail(int code, Action<bool, int> done)
    {
        LeaveLobby();
        done(false, code);
    }

    private void UpdateEntering()
    {
        if (entering == null)
        {
            return;
        }

        if (members.Count > 0 && members.TrueForAll(static member => member.dataReady))
        {
            EndWait(true)(true, 0);

            // The others may have set out meanwhile.
            CheckStartBattle();
        }
        else if (Stopwatch.GetElapsedTime(enteringSince).TotalSeconds >= longestEntry)
        {
            Fail((int)MatchmakingError.EnterLobbyOutTime, EndWait(false));
        }
    }

    private Action<bool, int> EndWait(bool isReady)
    {
        Log.Info($"wait for player data ready done, player count {members.Count}, charactorDataReady {isReady}");
        var done = entering;
        entering = null;
        return done;
    }

    private void GiveUpEntering()
    {
        var done = entering;
        entering = null;
        done?.Invoke(false, (int)MatchmakingError.UnKnow);
    }
}
