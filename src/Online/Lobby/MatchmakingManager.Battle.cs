using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Net.Http;
using System.Text.Json;
using System.Threading.Tasks;
using Common;
using GameLogic;
using pbs;
using pto;
using purchase;

namespace Brindlex;

// From the lobby into a battle: the owner has the zone make one and tells the lobby, upon which every member goes there.
public abstract partial class MatchmakingManager
{
    /// <summary>Seconds that anybody waits behind the loading screen for a battle that does not come.</summary>
    private const double longestStart = 60;

    private readonly FrameContext frames = new();
    private bool isStartBattle;

    /// <summary>The player looks at the loading screen until he is on his way into the battle, or is not.</summary>
    private bool isCovered;
    private long coveredSince;

    /// <summary>From there the player's friends have set out while his game was closed. He leaves it when the hall has asked for it.</summary>
    private LobbyData missed;

    private static IOnlineView View => OnlineBattle.Instance.View;

    public string GetStartBattleData() => GetCurrLobbyData(LobbyKeys.StartBattle);

    private void StartCoopGame()
    {
        Cover(true);
        SetCurrLobbyData(LobbyKeys.PrepareStartBattle, "true");
        frames.Start(CreateBattle);
    }

    private async Task CreateBattle()
    {
        var lobby = currLobbyId;
        var address = $"http://{ServiceNetworkManager.Instance.Reach(GetSelectZoneInfo()?.regionItemInfo.battleServerFrontEndIP)}:{GameServerConfig.Instance.battleServicePort}/api/v1/json/BattleService.CreateBattle";
        Log.Info($"StartCoopGame. battle create address . {address}");
        CreateBattleResult result = null;
        Exception error = null;
        var request = new CreateBattleParams { user_id = GetSelfID(), battle_num = maxPlayerCount, region = "China" };
        Log.Info($"REQUEST: {JsonSerializer.Serialize(request, GameServerConfig.Json)}");
        try
        {
            result = await JsonClient.Post<CreateBattleResult>(address, request, token: Apps.Invoker.Token);
            Log.Info($"create battle completed. {result?.code}");
        }
        catch (Exception e) when (e is HttpRequestException or JsonException)
        {
            error = e;
            Log.Error($"create battle error 1. {e.Message}");
        }

        if (lobby != currLobbyId)
        {
            // The lobby was lost meanwhile; whoever put the player out has told him.
            return;
        }

        if (result is { code: 0, data: not null })
        {
            Log.Info($"battle {result.data.battle_id} is made {DateTime.UtcNow:yyyy-MM-dd HH:mm:ss.fff}");
            NotifyStartBattleData(result);
        }
        else if (result == null)
        {
            GiveUpStart(Unanswered.BattleMaker(error, address));
        }
        else
        {
            Log.Error($"有人掉了，创建战斗房间失败了！！ {result.msg}");
            SetCurrLobbyData(LobbyKeys.PrepareStartBattle, "false");
            ForceLeaveLobby();
        }
    }

    /// <summary>The members stay together; the owner may try again.</summary>
    private void GiveUpStart(string why)
    {
        SetCurrLobbyData(LobbyKeys.PrepareStartBattle, "false");
        Cover(false);
        ServiceNetworkManager.Instance.View.ShowHint(why);
    }

    private void Cover(bool show)
    {
        (isCovered, coveredSince) = (show, Stopwatch.GetTimestamp());
        View.ShowLoading(show);
    }

    private void UpdateStart()
    {
        if (isCovered && Stopwatch.GetElapsedTime(coveredSince).TotalSeconds > longestStart)
        {
            ForceLeaveLobby();
        }
    }

    private void NotifyStartBattleData(CreateBattleResult result)
    {
        var infos = members.ConvertAll(member => new CreateBattleMemberInfoWrap { memberID = member.playerID, playerName = member.playerName, contentStartBattleData = StartData(member) });
        var record = new CreateBattleResultWrap { createBattleResult = result, memberInfos = SortMemberInfoWraps(infos, GetOwnerID()), playerCount = (uint)infos.Count };
        Write(MetaTarget.Lobby, [new(LobbyKeys.StartBattle, JsonSerializer.Serialize(record, GameServerConfig.Json))], reply =>
        {
            if (reply.Code != 0)
            {
                GiveUpStart(Localization.Get("Lost Connection To Server"));
            }
        });
    }

    /// <summary>The owner first, the others by their ids: a member's place is his index in the battle.</summary>
    public static List<CreateBattleMemberInfoWrap> SortMemberInfoWraps(IEnumerable<CreateBattleMemberInfoWrap> members, string owner) =>
        [.. InBattleOrder(members, static member => member.memberID, owner)];

    public static IEnumerable<T> InBattleOrder<T>(IEnumerable<T> members, Func<T, string> idOf, string owner) =>
        members.OrderBy(member => idOf(member) != owner).ThenBy(idOf, StringComparer.InvariantCulture);

    /// <summary>What the member has told, with what the lobby has agreed on: the run's own settings are taken from the first player.</summary>
    private string StartData(PlayerSimpleData member)
    {
        var data = SaveText.Read<CStartBattleData>(member.contentStartBattleData ?? "") ?? new CStartBattleData();
        if (StartBattleText.TryParse(data.commonUpgradeData, out var text))
        {
            (text.Chapter, text.Difficulty, text.VoteType, text.PlayerId) = (GetChapter(), GetGameDifficulty(), GeVoteType(), member.playerID);
            data.commonUpgradeData = text.ToString();
        }

        (data.selectedHero, data.heroLevel, data.talentLevel) = (member.charactorIndex, member.heroLevel, member.talentLevel);
        (data.isDeveloperBattle, data.godMode) = (GameLogic.Services.Developer.IsDeveloperBattle, GameLogic.Services.Developer.GodMode);
        return SaveText.Write(data);
    }

    /// <summary>The lobby has changed: perhaps there is a battle now.</summary>
    /// <param name="isLate">It changed while the player could not hear of it.</param>
    private void CheckStartBattle(bool isLate = false)
    {
        if (isStartBattle || IsOnTheWay || GetStartBattleData() is not { Length: > 0 } text)
        {
            return;
        }

        isStartBattle = true;
        Log.Info($"战斗开始啦！！ {DateTime.UtcNow:yyyy-MM-dd HH:mm:ss.fff}");
        var record = ReadStart(text);
        var self = SeatIn(record);
        if (self < 0)
        {
            Log.Error($"do start battle error. code {record?.createBattleResult?.code}, selfLobbyIndex {self}");
            ForceLeaveLobby();
            return;
        }

        Cover(true);
        var (lobby, battle) = (currLobbyId, record.createBattleResult.data);
        AskForReward(battle, GetChapter(), reward =>
        {
            if (lobby != currLobbyId || !isStartBattle)
            {
                return;
            }

            if (reward == null)
            {
                ForceLeaveLobby();
            }
            else
            {
                PlayerSaveData.Current.battleFixedReward = reward;
                DoStartBattle(battle, self, record.memberInfos, isLate);
            }
        });
    }

    /// <summary>The player's friends may have set out after his game was closed, and before it had heard of that: their battle counts as one that he has dropped out of.</summary>
    public void RememberMissedBattle()
    {
        if (missed is not { LobbyId: var lobby, MetaData: var values })
        {
            return;
        }

        missed = null;
        TellOfLeaving(lobby);
        if (ValueOf(values, LobbyKeys.GameVersion) != LogicMain.gameVersion || ReadStart(ValueOf(values, LobbyKeys.StartBattle)) is not { } record || SeatIn(record) is not (>= 0 and var self))
        {
            return;
        }

        var (battle, connector) = (record.createBattleResult.data, NetConnectorManager.Instance.NetConnectorBattle);
        if (!connector.GetGamePlayingState() || connector.BattleID != battle.battle_id)
        {
            Log.Info($"battle {battle.battle_id} has begun without the player");
            connector.Remember(battle, (uint)self, record.memberInfos.Count, record.memberInfos.ConvertAll(static member => member.contentStartBattleData));
            AskForReward(battle, Number(ValueOf(values, LobbyKeys.Chapter)), static reward => PlayerSaveData.Current.battleFixedReward = reward ?? new BattleFixedReward());
        }
    }

    /// <param name="told">What the player finds there; null when he is refused.</param>
    private static void AskForReward(BattleInfo battle, int chapter, Action<BattleFixedReward> told)
    {
        var request = new PlayerRequestGenerateBattleFixedReward { battleID = battle.battle_id, chapter = chapter, maxEpisode = GameConfig.ChapterMaxEpisode.GetValueOrDefault(chapter) };
        ServiceNetworkManager.Instance.Service.GenerateBattleFixedRewardAsync(request, (head, reply) => told(head.Errno == 0 ? reply.fixedReward : null), keepOneInstance: false);
    }

    /// <returns>The player's index in the battle; -1 when there is none for him.</returns>
    private int SeatIn(CreateBattleResultWrap start) =>
        start is { createBattleResult: { code: 0, data: not null }, memberInfos: { } all } && all.Count == start.playerCount ? all.FindIndex(member => member.memberID == GetSelfID()) : -1;

    private static CreateBattleResultWrap ReadStart(string text)
    {
        try
        {
            return JsonClient.Read<CreateBattleResultWrap>(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private void DoStartBattle(BattleInfo battle, int self, List<CreateBattleMemberInfoWrap> infos, bool isLate)
    {
        SaveManager.SaveLocal(SaveManager.matchmakingRootPath, new MatchmakingData
        {
            lastLobbyName = GetCurrLobbyData(LobbyKeys.Name) ?? "",
            lastLobbyPassword = GetCurrLobbyData(LobbyKeys.Password) ?? "",
            lastZoneName = GetSelectZoneName(),
        });
        isCovered = false;
        NetConnectorManager.Instance.NetConnectorBattle.JoinBattle(battle, (uint)self, infos.Count, infos.ConvertAll(static member => member.contentStartBattleData), isLate);
        Leave();
    }
}
