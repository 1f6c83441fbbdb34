using System.Collections.Generic;
using System.Linq;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Calls friends who are there into the player's lobby.</summary>
public sealed class UIInviteFriends : UIWindowBase, ISampled
{
    public UIInvitedFriend template;
    public GameObject emptyView;

    private CellPool<UIInvitedFriend> rows;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        Show([]);
        emptyView.SetActive(false);
        KMBFriendsManager.Instance.GetFriendList(KMBFriendsManager.FriendListType.Friends, friends =>
        {
            if (this.IsAlive() && window.isVisible)
            {
                var here = MatchmakingManager.Instance?.GetLobbyMembers() ?? [];
                Show(friends.FindAll(friend => friend.friendItem.Online && !here.Any(member => member.playerID == friend.id)));
                UIEvents.SelectFirst(GameObject);
            }
        });
    }

    public void ShowSample() => Show(FriendSamples.Friends);

    private void Show(List<FriendSimpleData> online)
    {
        var cells = (rows ??= new(template)).Show(online.Count);
        for (var i = 0; i < cells.Length; i++)
        {
            cells[i].Show(online[i]);
        }

        emptyView.SetActive(online.Count == 0);
    }

    private void Close() => window.OnBtnBack();
}

/// <summary>A friend who can be called, once while the list is open.</summary>
public sealed class UIInvitedFriend : Component
{
    public Image face;
    public Label nameLabel;
    public GameObject invite;
    public GameObject invited;

    private FriendSimpleData player;

    /// <summary>The portrait hall opens play with others at an account level.</summary>
    private bool IsBeforeLevel => !GameBuild.IsKeyboard && PortailtHallUIManager.OnlineLevel is { } row && player.accountLevel < row.Level;

    public void Show(FriendSimpleData friend)
    {
        player = friend;
        face.Sprite = FriendTexts.Face(friend);
        nameLabel.Text = friend.nickname;
        ShowInvited(false);
    }

    private void Invite()
    {
        if (IsBeforeLevel)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_This_Friend_Has_Not_Arrive_Match_Level"));
            return;
        }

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
