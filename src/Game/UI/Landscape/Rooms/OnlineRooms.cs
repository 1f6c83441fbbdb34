using System;
using System.Collections.Generic;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Into an online room of the broad screens, and out of it when it is lost.</summary>
public static class OnlineRooms
{
    private static MatchmakingManager Lobby => MatchmakingManager.Instance;

    private static UIManager Windows => UIManager.Instance;

    /// <summary>Nobody is logged in: there is nobody to play with.</summary>
    public static bool IsOffline => Lobby == null;

    /// <param name="password">None leaves the room open.</param>
    public static void Create(string name, string password)
    {
        var preset = GameManager.Instance.GameStartPresetDataInstance;
        preset.PresetChapter = ChapterDataManager.Instance.GetCurrentChapter();
        Enter((done, changed) => Lobby.CreateLobby(done, changed, RoomData(password, preset.PresetChapter), MemberData(), KMBMatchmakingManager.RoomName(name)));
    }

    public static void Join(string lobbyID) => Enter((done, changed) => Lobby.JoinLobby(lobbyID, done, changed, MemberData()));

    private static void Enter(Action<Action<bool, int>, Action> way)
    {
        Windows.commonTip.ShowTip("", Texts.Get("Joining"));
        Lobby.SetLeaveCallback(OnLeave);
        way(OnEntered, static () => { });
    }

    private static void OnEntered(bool success, int code)
    {
        Windows.commonTip.Hide();
        if (UIMainMenu.instance is not { } menu)
        {
            Lobby.LeaveLobby();
        }
        else if (success)
        {
            menu.Open<UILobbyPanel>("Local_Players", static room => room.SwitchMode(true));
        }
        else
        {
            Windows.commonHint.ShowErrorHint(Texts.Get((MatchmakingError)code switch
            {
                MatchmakingError.InvalidLobbyName => "Erro_InvalidLobbyName",
                MatchmakingError.DuplicateLobbyNname => "Error_DuplicateLobbyNname",
                MatchmakingError.StaminaNotEnough => "Notice_No_Enough_Staminna",
                _ => "FailToJoinRoom",
            }));
        }
    }

    /// <summary>The room is lost: back to where the others are.</summary>
    private static void OnLeave(bool disconnect)
    {
        if (UIMainMenu.instance is { } menu)
        {
            menu.LeaveRoom();
            Windows.commonHint.ShowErrorHint(Texts.Get("RoomDisconnect"));
        }
    }

    private static KeyValuePair<string, string>[] RoomData(string password, int chapter) =>
    [
        new(LobbyKeys.Password, RoomPassword.Seal(password)),
        new(LobbyKeys.Zone, Lobby.GetSelectZoneName()),
        new(LobbyKeys.GameVersion, LogicMain.gameVersion),
        new(LobbyKeys.Owner, Lobby.GetSelfID()),
        new(LobbyKeys.StartBattle, ""),
        new(LobbyKeys.PrepareStartBattle, "false"),
        new(LobbyKeys.Difficulty, StringPool.GetCachedString(Math.Max(1, (int)GameLogic.GameManager.Instance.CurrGameDifficulty))),
        new(LobbyKeys.VoteType, StringPool.GetCachedString((int)VoteManager.Instance.PreVoteType)),
        new(LobbyKeys.Chapter, StringPool.GetCachedString(chapter)),
        new(LobbyKeys.SessionType, KMBMatchmakingManager.SessionType),
    ];

    /// <summary>The player's agent, and all that belongs to him.</summary>
    private static KeyValuePair<string, string>[] MemberData()
    {
        var (save, preset) = (PlayerSaveData.Current, GameManager.Instance.GameStartPresetDataInstance);
        var hero = preset.SelectedHeroIndex = save.lastSelectIndex;
        var locked = !save.unlockHeroIndex.Contains(hero);
        Lobby.SetFirstCanReady(locked);
        return
        [
            new(LobbyKeys.Hero, StringPool.GetCachedString(hero)),
            new(LobbyKeys.Talents, save.GetTalentUpgradeData()),
            new(LobbyKeys.Mods, save.GetCommonUpgradeModData(hero)),
            new(LobbyKeys.HeroLocked, locked ? "True" : "False"),
            new(LobbyKeys.HeroLevel, StringPool.GetCachedString(save.heroLevel.GetValueOrDefault(hero)?.level ?? 0)),
            new(LobbyKeys.Ready, "0"),
            new(LobbyKeys.StartData, SaveText.Write(preset.ToStartData())),
            new(LobbyKeys.DataReady, "true"),
        ];
    }
}
