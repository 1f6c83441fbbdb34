using System;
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
        Enter((done, changed) => Lobby.CreateLobby(done, changed, [.. LobbyValues.OfNewLobby(false, RoomPassword.Seal(password)), new(LobbyKeys.SessionType, KMBMatchmakingManager.SessionType)], LobbyValues.OfPlayer(), KMBMatchmakingManager.RoomName(name)));
    }

    public static void Join(string lobbyID) => Enter((done, changed) => Lobby.JoinLobby(lobbyID, done, changed, LobbyValues.OfPlayer()));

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
            Windows.commonHint.ShowErrorHint(Texts.Get(UIMobileMultiplayerUI.ErrorOf(code)));
        }
    }

    /// <summary>The room is lost: back to where the others are.</summary>
    private static void OnLeave(bool disconnect)
    {
        if (UIMainMenu.instance is { } menu)
        {
            menu.LeaveRoom();
            Windows.commonHint.ShowErrorHint(Texts.Get("Room_Lost"));
        }
    }
}
