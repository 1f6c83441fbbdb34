/*
 * Lists the friends who are online and sends a room invitation to the one picked. Opening the page
 * empties the rows and asks KMBFriendsManager for friends; the answer is filtered and fills one
 * pooled row per friend. Each row keeps its own friend for the later press.
 */
using System.Collections.Generic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Calls friends who are there into the player's room.</summary>
public sealed class UIInviteFriends : MenuPage
{
    public UIInvitedFriend template;
    public GameObject emptyView;

    private CellPool<UIInvitedFriend> rows;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        Show([]);
        // Showing no rows has just switched this on; until the answer comes, nobody can say the
        // list is empty.
        emptyView.SetActive(false);
        KMBFriendsManager.Instance.GetFriendList(KMBFriendsManager.FriendListType.Friends, friends =>
        {
            // The answer may come after the page is gone.
            if (this.IsAlive())
            {
                Show(friends.FindAll(static friend => friend.friendItem.Online));
                UIEvents.SelectFirst(GameObject);
            }
        });
    }

    private void Show(List<FriendSimpleData> online)
    {
        var cells = (rows ??= new(template)).Show(online.Count);
        for (var i = 0; i < cells.Length; i++)
        {
            cells[i].Show(online[i]);
        }

        emptyView.SetActive(online.Count == 0);
    }
}

/// <summary>A friend who can be called.</summary>
public sealed class UIInvitedFriend : Component
{
    public Image face;
    public Label nameLabel;
    public GameObject invite;
    public GameObject invited;

    private FriendSimpleData player;

    public void Show(FriendSimpleData friend)
    {
        player = friend;
        face.Sprite = FriendTexts.Face(friend);
        nameLabel.Text = friend.nickname;
        // Rows are filled anew on each opening, so a friend already invited can be invited again.
        ShowInvited(false);
    }

    private void Invite()
    {
        MatchmakingInviteManager.Instance.SendInvite(player.id);
        UIManager.Instance.commonHint.ShowHint(Texts.Get("Notice_Friend_Invite_Sended"));
        ShowInvited(true);
    }

    private void ShowInvited(bool done)
    {
        invite.SetActive(!done);
        invited.SetActive(done);
    }
}
