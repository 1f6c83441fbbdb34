using System.Collections.Generic;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>What a player tells a lobby of himself on coming in, and what a new lobby begins with.</summary>
public static class LobbyValues
{
    private static GameStartPresetData Preset => GameManager.Instance.GameStartPresetDataInstance;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    private static MatchmakingManager Lobby => MatchmakingManager.Instance;

    /// <param name="match">Strangers may be sent there.</param>
    /// <param name="again">As hard as the run that has just ended, and led like it: the owner may have chosen otherwise for himself, or taken the last room over.</param>
    public static List<KeyValuePair<string, string>> OfNewLobby(bool match, string password = "", bool again = false) =>
    [
        new(LobbyKeys.Password, password),
        new(LobbyKeys.Zone, Lobby.GetSelectZoneName()),
        new(LobbyKeys.GameVersion, LogicMain.gameVersion),
        new(LobbyKeys.Owner, Lobby.GetSelfID()),
        new(LobbyKeys.StartBattle, ""),
        new(LobbyKeys.PrepareStartBattle, "false"),
        new(LobbyKeys.Difficulty, $"{(int)(again ? Difficulties.Open(GameLogic.GameManager.Instance.CurrGameDifficulty) : GameManager.ChosenDifficulty)}"),
        new(LobbyKeys.UpgradeLevel, $"{BluePrintLevel}"),
        new(LobbyKeys.VoteType, $"{(int)(again ? LogicVoteManager.Instance.VoteType : VoteManager.Instance.RoomVoteType)}"),
        new(LobbyKeys.Match, match ? "true" : "false"),
        new(LobbyKeys.CreateTime, $"{ServerTimeManager.Instance.CurrentServerTime.ToBinary()}"),
        new(LobbyKeys.Chapter, $"{Preset.PresetChapter}"),
        new(LobbyKeys.OwnerPlayerLevel, $"{AccountLevel}"),
        new(LobbyKeys.OwnerHeadIndex, $"{Save.headIndex}"),
        new(LobbyKeys.OwnerChapter, $"{Progress.chapter}"),
        new(LobbyKeys.OwnerEpisode, $"{Progress.episode}"),
        new(LobbyKeys.OwnerName, Lobby.GetPlayerName()),
    ];

    /// <summary>With the agent of the run that has just ended, else with that of the hall.</summary>
    public static List<KeyValuePair<string, string>> OfPlayer()
    {
        var hero = Preset.SelectedHeroIndex = GameLogic.GameManager.Instance.GetLocalPlayer()?.Data.heroIndex ?? Save.lastSelectIndex;
        var locked = !Save.unlockHeroIndex.Contains(hero);
        var weapons = PrefabDataPlayer.GetPlayerData(hero).defaultWeapons;
        Lobby.SetFirstCanReady(locked);
        return
        [
            new(LobbyKeys.Hero, $"{hero}"),
            new(LobbyKeys.Weapon, $"{weapons[GameRandom.Range(0, weapons.Length)]}"),
            new(LobbyKeys.Talents, Save.GetTalentUpgradeData()),
            new(LobbyKeys.Mods, Save.GetCommonUpgradeModData(hero)),
            new(LobbyKeys.HeroLocked, $"{locked}"),
            new(LobbyKeys.UpgradeLevel, $"{BluePrintLevel}"),
            new(LobbyKeys.Ready, "0"),
            new(LobbyKeys.StartData, SaveText.Write(Preset.ToStartData())),
            new(LobbyKeys.PlayerLevel, $"{AccountLevel}"),
            new(LobbyKeys.HeroLevel, $"{Save.heroLevel.GetValueOrDefault(hero)?.level ?? 0}"),
            new(LobbyKeys.HeadIndex, $"{Save.headIndex}"),
            new(LobbyKeys.Chapter, $"{Progress.chapter}"),
            new(LobbyKeys.Episode, $"{Progress.episode}"),
            new(LobbyKeys.DataReady, "true"),
        ];
    }

    /// <summary>How far the upgrades have come that he has bought, also before his first battle of the day.</summary>
    private static int BluePrintLevel => Player.s_BluePrintLevel(Save.commonUpgradeLevelMap);

    private static (int chapter, int episode) Progress => ChapterDataManager.Instance.GetPlace(Save.currPassedChapter.Value, Save.currPassedEpisode.Value);

    private static int AccountLevel => Save.accountLevel.Value?.level ?? 1;
}
