using System;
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
        GameManager.Instance.GameStartPresetDataInstance.KeepChapterOpen();
        Enter(done => CreateLobbyNoShowUI(KMBMatchmakingManager.RoomName(name), RoomPassword.Seal(password), done));
    }

    /// <param name="seal">Of the password.</param>
    /// <param name="again">After a run, for all who were in it.</param>
    public static void CreateLobbyNoShowUI(string name, string seal, Action<bool, int> done, bool again = false) =>
        Lobby.CreateLobby(done, null, [.. LobbyValues.OfNewLobby(false, seal, again), new(LobbyKeys.SessionType, KMBMatchmakingManager.SessionType)], LobbyValues.OfPlayer(), name);

    /// <param name="tried">Told how it went: 0, or a <see cref="MatchmakingError"/>.</param>
    public static void Join(string lobbyID, string password = null, Action<int> tried = null) => Enter(done => Lobby.JoinLobby(lobbyID, (success, code) =>
    {
        tried?.Invoke(code);
        done(success, code);
    }, null, LobbyValues.OfPlayer(), password));

    /// <summary>Follows a friend's call.</summary>
    public static void Accept(InviteDataWrap invitation) => Enter(done => Lobby.JoinLobby(invitation.lobbySimpleData.lobbyID, (success, code) =>
    {
        MatchmakingInviteManager.Instance.OnTried(invitation, code);
        if (success || !Lobby.IsCurrentLobbyVaild)
        {
            // Else he is still in his own room: the other one is gone, or full.
            UIMainMenu.instance?.LeaveRoom();
        }

        done(success, code);
    }, null, LobbyValues.OfPlayer(), invitation.lobbySimpleData.password));

    /// <summary>The player is in a room already.</summary>
    public static void Open()
    {
        Lobby.SetLeaveCallback(OnLeave);
        OnEntered(true, 0);
    }

    private static void Enter(Action<Action<bool, int>> way)
    {
        if (Windows.ShowWaitPanel(true, GoBack) is { } panel)
        {
            panel.waitJoinLobbyErrorText.Text = Texts.Get("Joining");
        }

        Lobby.SetLeaveCallback(OnLeave);
        way(OnEntered);
    }

    private static void OnEntered(bool success, int code)
    {
        if (UIMainMenu.instance is not { } menu)
        {
            Windows.ShowWaitPanel(false);
            Lobby.LeaveLobby();
        }
        else if (success)
        {
            Windows.ShowWaitPanel(false);

            // A friend's call may have come over any window.
            PortailtHallUIManager.instance?.CloseAll();
            menu.Open<UILobbyPanel>("Local_Players", static room => room.SwitchMode(true));
        }
        else
        {
            Tell(UIMobileMultiplayerUI.WhyNot(code));
        }
    }

    /// <summary>Why the player is in no room.</summary>
    private static void Tell(string why) => Windows.ShowWaitPanel(true, GoBack)?.Refuse(why);

    private static void GoBack()
    {
        Windows.ShowWaitPanel(false);
        if (Lobby is { IsCurrentLobbyVaild: false })
        {
            // In his own room he stays ready.
            Lobby.ResetBattle();
        }
    }

    /// <summary>The room is lost: back to where the others are, or to the menu when there is no connection to them.</summary>
    private static void OnLeave(bool disconnect)
    {
        if (UIMainMenu.instance is { } menu)
        {
            menu.LeaveRoom(disconnect);
            Tell(Texts.Get(disconnect ? "Room_Lost" : "Room_Sent_Away"));
        }
    }
}
