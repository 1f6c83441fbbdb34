using System;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A friend calls the player into a room: he is asked whether he comes along.</summary>
/// <param name="come">He does, from wherever he is.</param>
/// <param name="stay">He does not.</param>
public sealed class FriendCalls(Action<InviteDataWrap> come, Action<InviteDataWrap> stay)
{
    private bool isCalled;

    /// <summary>Else a call waits: the player's next key would be taken for the answer, or the question would come along into a run.</summary>
    private static bool AreHeard =>
        MatchmakingManager.Instance is not { IsOnTheWay: true }
        && !UIEvents.KeysWait
        && !UIManager.Instance.confirmationDialog.IsPanelActive()
        && PortraitMainMenuTutorialManager.instance is not { P3Count: > 0 }
        && UIEvents.Selected?.GetComponent<InputField>() is not { IsEditing: true };

    public void Hear() => isCalled = true;

    /// <summary>Once per frame.</summary>
    public void Follow()
    {
        if (isCalled && AreHeard)
        {
            isCalled = false;
            Ask();
        }
    }

    /// <summary>For the friend who has called last.</summary>
    public void Ask()
    {
        // The search may have led him to that friend.
        if (MatchmakingInviteManager.Instance.ReveiveInviteList is not [.., var invitation] || invitation.lobbySimpleData.lobbyID == MatchmakingManager.Instance?.GetCurrLobbyID())
        {
            return;
        }

        // The friend who calls need not own the room.
        var lobby = invitation.lobbySimpleData;
        string[] names = [KMBFriendsManager.Instance.NameOf(invitation.friendID), lobby.ownerName, lobby.lobbyName];
        UIManager.Instance.confirmationDialog.ShowDialog(
            null, Texts.Get("Lobby_Invited_Title"), Texts.Format("Lobby_Invited", Array.Find(names, static name => name.Length > 0)), _ => Come(invitation), _ => stay(invitation));
        UIManager.Instance.AwaitPause();
    }

    private void Come(InviteDataWrap invitation)
    {
        if (MatchmakingManager.Instance is { IsOnTheWay: true })
        {
            // His search has just found others: he is asked once more when he is there.
            Hear();
        }
        else
        {
            come(invitation);
        }
    }
}
