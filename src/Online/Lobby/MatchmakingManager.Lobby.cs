using System;
using System.Collections.Generic;
using System.Linq;
using Common;
using GameLogic;
using pbs;

namespace Brindlex;

// The lobby as it stands, and how it changes by what its members do.
public abstract partial class MatchmakingManager
{
    /// <summary>What the lobby tells of its owner, and where he has it from.</summary>
    private static readonly (string Lobby, string Member)[] ownerValues =
    [
        (LobbyKeys.UpgradeLevel, LobbyKeys.UpgradeLevel),
        (LobbyKeys.OwnerPlayerLevel, LobbyKeys.PlayerLevel),
        (LobbyKeys.OwnerHeadIndex, LobbyKeys.HeadIndex),
        (LobbyKeys.OwnerChapter, LobbyKeys.Chapter),
        (LobbyKeys.OwnerEpisode, LobbyKeys.Episode),
        (LobbyKeys.OwnerName, LobbyKeys.PlayerName),
    ];

    private readonly List<LobbyUser> playerDataList = [];
    private readonly List<PlayerSimpleData> members = [];
    private Dictionary<string, MetaValue> lobbyValues = [];
    private long currLobbyId;

    /// <summary>The lobby that the player has left, or 0 for one where he never heard that he was in, as long as the service may not know.</summary>
    private long? leftBehind;
    private Action lobbyDataUpdateCallback;
    private Action<bool> leaveCallback;

    /// <summary>There is a lobby, and the player is in it.</summary>
    public bool IsCurrentLobbyVaild => currLobbyId != 0;

    /// <summary>"0" outside a lobby.</summary>
    public string GetCurrLobbyID() => Text(currLobbyId);

    /// <summary>In the order in which they came; the first is the owner.</summary>
    public IReadOnlyList<PlayerSimpleData> GetLobbyMembers() => members;

    public string GetOwnerID() => playerDataList.Count > 0 ? playerDataList[0].Userid : "0";

    public bool IsOwner => playerDataList.Count > 0 && GetOwnerID() == GetSelfID();

    /// <summary>Null for a key that nobody has written.</summary>
    public string GetCurrLobbyData(string key) => lobbyValues.GetValueOrDefault(key)?.Value;

    public string GetCurrLobbyMemberData(string member, string key) => ValueOf(playerDataList.Find(user => user.Userid == member)?.MetaData, key);

    // The owner's arrows go on from what he has chosen, also before the service has answered.
    public GameDifficulty GetGameDifficulty() => (GameDifficulty)Math.Max(Number(Written(LobbyKeys.Difficulty)), (int)GameDifficulty.DifficultyEasy);

    public int GetChapter() => Number(Written(LobbyKeys.Chapter));

    public VoteType GeVoteType() => (VoteType)Number(GetCurrLobbyData(LobbyKeys.VoteType));

    /// <summary>The current lobby as an invitation shows it; null outside a lobby.</summary>
    public LobbySimpleData GetLobbySimpleData() =>
        IsCurrentLobbyVaild ? Summary(new LobbyData { LobbyId = currLobbyId, Users = playerDataList, MetaData = lobbyValues }) : null;

    /// <summary>Called after every change.</summary>
    public void SetLobbyUpdateCallback(Action changed) => lobbyDataUpdateCallback = changed;

    /// <summary>Called when the player was put out of his lobby. True: a connection was lost; false: the owner has sent him away.</summary>
    public void SetLeaveCallback(Action<bool> left) => leaveCallback = left;

    public void SetCurrLobbyData(string key, string value)
    {
        if (IsCurrentLobbyVaild)
        {
            Write(MetaTarget.Lobby, [new(key, value)]);
        }
    }

    /// <summary>The player's own.</summary>
    public void SetCurrLobbyMemberData(params IReadOnlyList<KeyValuePair<string, string>> values)
    {
        if (IsCurrentLobbyVaild)
        {
            Write(MetaTarget.Player, values);
        }
    }

    public void ChangeGameDifficulty(GameDifficulty difficulty) => SetCurrLobbyData(LobbyKeys.Difficulty, Text((int)difficulty));

    /// <summary>The player wants to be in no lobby, nor in one that he is on the way to.</summary>
    public void LeaveLobby()
    {
        TurnsBack = IsOnTheWay;
        Leave();
    }

    /// <param name="force">Also out of a lobby that only the service knows of.</param>
    private void Leave(bool force = false)
    {
        if (!IsCurrentLobbyVaild && !force)
        {
            return;
        }

        Log.Info($"LeaveLobby, CurrLobbyID{currLobbyId}");
        Log.Info($"LeaveLobby is in lobby {IsCurrentLobbyVaild}");
        TellOfLeaving(currLobbyId);
        ResetBattle();
        changes.Clear();
        currLobbyId = 0;
        lobbyValues = [];
        playerDataList.Clear();
        members.Clear();
    }

    /// <summary>The player is put out, and hears of it.</summary>
    /// <param name="disconnect">Nobody wanted it.</param>
    public void ForceLeaveLobby(bool disconnect = true)
    {
        if (IsCurrentLobbyVaild)
        {
            Leave();

            // Who was still on his way in hears first that it has ended.
            frames.Update();
            leaveCallback?.Invoke(disconnect);
        }
    }

    /// <summary>The owner has a member go, who does not come back at once.</summary>
    public void SendAway(string member) => Service.FirePlayerAsync(currLobbyId, member, static reply =>
    {
        Log.Info($"SendAway: {Outcome(reply.Error)}");
        if (Unanswered.Is(reply.Code))
        {
            ServiceNetworkManager.Instance.View.ShowHint(Unanswered.Services);
        }
    });

    protected static string ValueOf(Dictionary<string, MetaValue> values, string key) => values?.GetValueOrDefault(key)?.Value;

    protected static string Outcome(string error) => string.IsNullOrEmpty(error) ? "Success" : error;

    protected static LobbySimpleData Summary(LobbyData lobby)
    {
        return new LobbySimpleData
        {
            lobbyID = Text(lobby.LobbyId),
            lobbyName = ForeignText.Name(Of(LobbyKeys.Name)),
            numLobbyMembers = lobby.Users?.Count ?? 0,
            lobbyMemberLimit = maxPlayerCount,
            password = Of(LobbyKeys.Password),
            ownerID = lobby.Users is { Count: > 0 } users ? users[0].Userid : "0",
            gameDifficulty = Of(LobbyKeys.Difficulty),
            voteType = Of(LobbyKeys.VoteType),
            chapter = Number(Of(LobbyKeys.Chapter)),
            ownerPlayerLevel = Number(Of(LobbyKeys.OwnerPlayerLevel)),
            ownerHeadIndex = Number(Of(LobbyKeys.OwnerHeadIndex)),
            ownerChapter = Number(Of(LobbyKeys.OwnerChapter)),
            ownerEpisode = Number(Of(LobbyKeys.OwnerEpisode)),
            ownerName = ForeignText.Name(Of(LobbyKeys.OwnerName)),
            bluePrintLevel = Number(Of(LobbyKeys.UpgradeLevel), 1),
        };

        string Of(string key) => ValueOf(lobby.MetaData, key);
    }

    private void OnLobbyEvent(OnLobbyEvent happened)
    {
        // Names only: among the values is what lets a player into the battle.
        Log.Info($"In lobby:{IsCurrentLobbyVaild} CurrLobbyID: {currLobbyId} Event: {happened.LobbyEvent} {happened.Target} {happened.Userid} {string.Join(' ', happened.Actions?.Select(static action => action.Key) ?? [])}");
        early?.Add(happened);
        if (!IsCurrentLobbyVaild || happened.LobbyId != currLobbyId)
        {
            return;
        }

        switch (happened.LobbyEvent)
        {
            case LobbyEvent.LE_LeaveLobby:
                playerDataList.Remove(playerDataList.Find(user => user.Userid == happened.Userid));
                TakeOver();
                break;
            case LobbyEvent.LE_SetMetadata when happened.Target == MetaTarget.Lobby:
                Merge(lobbyValues, happened);
                break;
            case LobbyEvent.LE_SetMetadata:
                // Who has just come is listed with the first that he tells.
                if (playerDataList.Find(user => user.Userid == happened.Userid) is not { } member)
                {
                    playerDataList.Add(member = new LobbyUser { Userid = happened.Userid });
                    Log.Info($"ReplacePlayerData {playerDataList.Count}");
                }

                Merge(member.MetaData ??= [], happened);
                TakeOver();
                break;
            case LobbyEvent.LE_BeFiredPlayer:
                ForceLeaveLobby(false);
                return;
            default:
                return;
        }

        ListMembers();
        if (happened.Target == MetaTarget.Lobby)
        {
            CheckStartBattle();
        }

        lobbyDataUpdateCallback?.Invoke();
    }

    private static void Merge(Dictionary<string, MetaValue> values, OnLobbyEvent happened)
    {
        foreach (var action in happened.Actions ?? [])
        {
            values[action.Key ?? ""] = action.Value;
        }
    }

    /// <summary>The owner has left and the player is the next: the lobby is shown under his name from now on, once he has told it.</summary>
    private void TakeOver()
    {
        if (IsOwner && GetCurrLobbyData(LobbyKeys.Owner) != GetSelfID() && !string.IsNullOrEmpty(GetCurrLobbyMemberData(GetSelfID(), LobbyKeys.DataReady)))
        {
            if (IsBattleStart && string.IsNullOrEmpty(GetStartBattleData()))
            {
                // He was about to begin a battle. It will not come.
                SetCurrLobbyData(LobbyKeys.PrepareStartBattle, "false");
            }

            Write(MetaTarget.Lobby, [new(LobbyKeys.Owner, GetSelfID()), .. ownerValues.Select(pair => new KeyValuePair<string, string>(pair.Lobby, GetCurrLobbyMemberData(GetSelfID(), pair.Member) ?? ""))]);
        }
    }

    private void ListMembers()
    {
        members.Clear();
        members.AddRange(playerDataList.Select(Member));
    }

    private static PlayerSimpleData Member(LobbyUser user)
    {
        return new PlayerSimpleData
        {
            playerID = user.Userid,
            playerName = ForeignText.Name(Of(LobbyKeys.PlayerName)),
            charactorIndex = Math.Clamp(Number(Of(LobbyKeys.Hero)), 0, GameLogic.GameManager.MAX_HERO_COUNT - 1),
            ready = Number(Of(LobbyKeys.Ready)) == 1,
            bluePrintLevel = Number(Of(LobbyKeys.UpgradeLevel)),
            talentLevel = Talents(Of(LobbyKeys.Talents)),
            modIDList = PlayerSaveData.GetCommonUpgradeModInfo(Of(LobbyKeys.Mods)),
            charactorLocked = bool.TryParse(Of(LobbyKeys.HeroLocked), out var locked) && locked,
            contentStartBattleData = Of(LobbyKeys.StartData),
            dataReady = !string.IsNullOrEmpty(Of(LobbyKeys.DataReady)),
            playerLevel = Number(Of(LobbyKeys.PlayerLevel)),
            heroLevel = Number(Of(LobbyKeys.HeroLevel)),
        };

        string Of(string key) => ValueOf(user.MetaData, key);
    }

    /// <summary>Another player may have written anything.</summary>
    private static Dictionary<int, int> Talents(string text)
    {
        try
        {
            return PlayerSaveData.GetTalentUpgradeMap(text);
        }
        catch (FormatException)
        {
            return [];
        }
    }

    /// <summary>The line was gone, and nobody has told the player what the others did meanwhile. The service keeps his seat for a while.</summary>
    public void LookAgain()
    {
        if (!IsCurrentLobbyVaild)
        {
            return;
        }

        var (id, meanwhile) = (currLobbyId, early = []);
        Service.GetLobbyAsync(id, reply =>
        {
            if (early != meanwhile)
            {
                // He has asked again, or for another lobby.
                return;
            }

            early = null;
            if (id != currLobbyId || Unanswered.Is(reply.Code))
            {
                return;
            }

            if (reply.Data?.Lobby is not { } lobby)
            {
                ForceLeaveLobby();
                return;
            }

            if (!lobby.Users.Exists(user => user.Userid == GetSelfID()))
            {
                ComeBack();
                return;
            }

            Take(lobby, meanwhile);
            TakeOver();
            CheckStartBattle(true);
            lobbyDataUpdateCallback?.Invoke();
        });
    }

    /// <param name="meanwhile">What has come since the service was asked for it.</param>
    private void Take(LobbyData lobby, List<OnLobbyEvent> meanwhile)
    {
        (currLobbyId, lobbyValues) = (lobby.LobbyId, lobby.MetaData ?? []);
        playerDataList.Clear();
        playerDataList.AddRange(lobby.Users ?? []);
        ListMembers();
        meanwhile.ForEach(OnLobbyEvent);
    }

    /// <summary>Without the push stream the player does not hear of his lobby.</summary>
    private void OnPusherServiceStateChanged(wend_core.CometState state)
    {
        Log.Info($"PusherService State Changed: {state} isJoining {early != null}");
        if (state == wend_core.CometState.OPEN)
        {
            LookAgain();
        }
    }
}
