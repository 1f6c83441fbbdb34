using System;
using System.Collections.Generic;
using Common;
using GameLogic;
using pbs;

namespace Brindlex;

/// <summary>An invitation into a friend's lobby.</summary>
public sealed class InviteDataWrap
{
    public string friendID = "";
    public LobbySimpleData lobbySimpleData;
}

/// <summary>Friends call each other into their lobbies. The last invitation of each friend waits until it is answered.</summary>
public sealed class MatchmakingInviteManager
{
    private readonly List<InviteDataWrap> reveiveInviteList = [];

    public static MatchmakingInviteManager Instance { get; } = new();

    /// <summary>The oldest first.</summary>
    public IReadOnlyList<InviteDataWrap> ReveiveInviteList => reveiveInviteList;

    /// <summary>An invitation has come.</summary>
    public event Action ReceiveInvite;

    /// <summary>From now on invitations are kept.</summary>
    public void Init()
    {
        reveiveInviteList.Clear();
        KMBFriendsManager.Instance.RegisterUpdateFriendEvent(OnFriendEvent);
    }

    /// <summary>Calls a friend into the player's lobby.</summary>
    /// <param name="done">Told whether it has gone.</param>
    public void SendInvite(string friendID, Action<bool> done)
    {
        var lobbies = MatchmakingManager.Instance;
        Log.Info("SendInvite friendID " + friendID);
        KMBFriendsManager.Instance.ForwardMsg(friendID, SaveText.Write(new InviteDataWrap { friendID = lobbies.GetSelfID(), lobbySimpleData = lobbies.GetLobbySimpleData() }), done);
    }

    /// <summary>The player has tried to go there. It waits on when only his stamina was short.</summary>
    /// <param name="error">A <see cref="MatchmakingError"/>, or 0.</param>
    public void OnTried(InviteDataWrap invitation, int error)
    {
        if (error != (int)MatchmakingError.StaminaNotEnough)
        {
            SetInviteWrap(invitation);
        }
    }

    /// <summary>It was answered. An impatient friend may have called there again meanwhile.</summary>
    public void SetInviteWrap(InviteDataWrap inviteDataWrap) => reveiveInviteList.RemoveAll(
        known => known.friendID == inviteDataWrap.friendID && known.lobbySimpleData.lobbyID == inviteDataWrap.lobbySimpleData.lobbyID);

    private void OnFriendEvent(OnFriendEvent friendEvent)
    {
        if (friendEvent.FriendEvent != FriendEventType.FE_Message || KMBFriendsManager.IsStaminaSendMsg(friendEvent.Message))
        {
            return;
        }

        Log.Info("ReveiveInvite friendID " + friendEvent.Friendid);
        // Whoever is in the lobby already needs no call.
        if (SaveText.Read<InviteDataWrap>(friendEvent.Message ?? "") is { lobbySimpleData.lobbyID: { } called } invitation && called != MatchmakingManager.Instance?.GetCurrLobbyID())
        {
            // The service knows who has sent it; the message could name anybody.
            invitation.friendID = friendEvent.Friendid;
            var lobby = invitation.lobbySimpleData;
            (lobby.lobbyName, lobby.ownerName) = (ForeignText.Name(lobby.lobbyName), ForeignText.Name(lobby.ownerName));
            reveiveInviteList.RemoveAll(known => known.friendID == invitation.friendID);
            reveiveInviteList.Add(invitation);
            ReceiveInvite?.Invoke();
        }
    }
}
