/*
 * Showing the window empties the list, subscribes to friend events and asks for the friends; the
 * answer and later status changes redraw the rows. The friends field keeps everybody, and
 * ShowWhoIsThere picks those who are online and not yet in the lobby. A row checks the friend's
 * level and hands him to Call, which closes the window and sends the invitation. The subscription
 * ends when the window hides or is destroyed.
 */
using System.Collections.Generic;
using Gravenmoor.Engine;
using pbs;

namespace Brindlex.UI;

/// <summary>Calls a friend who is there into the player's lobby.</summary>
public sealed class UIInviteFriends : UIWindowBase, ISampled
{
    public UIInvitedFriend template;
    public GameObject emptyView;

    private CellPool<UIInvitedFriend> rows;

    /// <summary>Also those who are not there now.</summary>
    private List<FriendSimpleData> friends = [];

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        friends = [];
        Show(friends);
        // Show was just given an empty list, which counts as nobody being there. Until the answer
        // comes that is not known, so the empty view is hidden again.
        emptyView.SetActive(false);
        KMBFriendsManager.Instance.RegisterUpdateFriendEvent(OnFriendEvent);
        KMBFriendsManager.Instance.GetFriendList(KMBFriendsManager.FriendListType.Friends, found =>
        {
            // The answer may come after the window was closed or destroyed, and must not fill it
            // then.
            if (this.IsAlive() && window.isVisible)
            {
                friends = found;
                ShowWhoIsThere(KMBFriendsManager.Instance.MissesList);
                UIEvents.SelectFirst(GameObject);
            }
        });
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        KMBFriendsManager.Instance.UnRegisterUpdateFriendEvent(OnFriendEvent);
    }

    public void ShowSample() => Show(FriendSamples.Friends);

    public void Call(FriendSimpleData friend)
    {
        // The window closes before the answer is known; the callback is static and uses nothing of
        // it.
        Close();
        MatchmakingInviteManager.Instance.SendInvite(friend.id, static sent =>
            UIManager.Instance.commonHint.ShowHint(sent ? Texts.Get("Notice_Friend_Invite_Sended") : Unanswered.Services));
    }

    /// <summary>
    /// Covers a window that is destroyed without being hidden first, which would otherwise still be
    /// called for friend events.
    /// </summary>
    protected override void OnDestroy() => KMBFriendsManager.Instance.UnRegisterUpdateFriendEvent(OnFriendEvent);

    /// <summary>Somebody comes or goes: whoever is away would not hear the call.</summary>
    private void OnFriendEvent(OnFriendEvent friendEvent)
    {
        // Only a real change counts: an event that repeats the known status would reorder the list
        // and hold back input for nothing.
        if (friendEvent.FriendEvent == FriendEventType.FE_StatusChange && friends.Find(friend => friend.id == friendEvent.Friendid) is { } friend && friend.friendItem.Online != friendEvent.Online)
        {
            friend.friendItem.Online = friendEvent.Online;

            // Who comes stands below all others; who goes has them move up, beneath a press that is meant for somebody else.
            friends.Remove(friend);
            // With A, B, C in the list and B coming online, the order becomes A, C, B, so the rows
            // of A and C stay where they were.
            friends.Add(friend);
            UIEvents.HoldBack();
            ShowWhoIsThere();
        }
    }

    private void ShowWhoIsThere(bool isMissing = false) => Show(friends.FindAll(static friend => friend.friendItem.Online && !IsHere(friend)), isMissing);

    /// <summary>Who has come needs no call any more.</summary>
    private static bool IsHere(FriendSimpleData friend)
    {
        // Without a matchmaking manager the lobby counts as empty, and nobody is left out.
        foreach (var member in MatchmakingManager.Instance?.GetLobbyMembers() ?? [])
        {
            if (member.playerID == friend.id)
            {
                return true;
            }
        }

        return false;
    }

    private void Show(List<FriendSimpleData> online, bool isMissing = false)
    {
        var cells = (rows ??= new(template)).Show(online.Count);
        for (var i = 0; i < cells.Length; i++)
        {
            cells[i].Show(online[i]);
        }

        EmptyView.Show(emptyView, online.Count == 0, isMissing ? Unanswered.Services : null);
    }

    private void Close() => window.OnBtnBack();
}

/// <summary>A friend who can be called.</summary>
public sealed class UIInvitedFriend : Component
{
    public Image face;
    public Label nameLabel;
    public PortraitUIMobileGrayButton invite;

    private FriendSimpleData player;

    /// <summary>The portrait hall opens play with others at an account level.</summary>
    private bool IsBeforeLevel => !GameBuild.IsKeyboard && !player.HasBroadScreens && PortailtHallUIManager.OnlineLevel is { } row && player.accountLevel < row.Level;

    public void Show(FriendSimpleData friend)
    {
        player = friend;
        face.Sprite = FriendTexts.Face(friend.headIndex);
        nameLabel.Text = friend.nickname;
        // With a required level of 10, a friend at 9 is gray and one at 10 is not. Keyboard
        // builds, friends with HasBroadScreens and a missing OnlineLevel row skip the test.
        invite.SetGray(IsBeforeLevel);
    }

    private void Invite()
    {
        if (IsBeforeLevel)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_This_Friend_Has_Not_Arrive_Match_Level"));
            return;
        }

        // The row finds its window through its parents, so the template's copies must stand
        // beneath a UIInviteFriends.
        GetComponentInParent<UIInviteFriends>().Call(player);
    }
}
