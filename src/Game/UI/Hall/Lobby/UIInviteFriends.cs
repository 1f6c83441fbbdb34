using System.Collections.Generic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Calls friends who are there into the player's lobby.</summary>
public sealed class UIInviteFriends : UIWindowBase, ISampled
{
    public UIInvitedFriend template;
    public GameObject emptyView;

    /// <summary>Seconds after which a friend who has not come may be called again: he may have said no.</summary>
    private const double Patience = 20;

    /// <summary>Seconds between two looks into the lobby.</summary>
    private const double Rest = 0.5;

    private readonly Dictionary<string, double> called = [];
    private double nextLook;
    private CellPool<UIInvitedFriend> rows;
    private List<FriendSimpleData> friends = [];

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        called.Clear();
        Show([]);
        emptyView.SetActive(false);
        KMBFriendsManager.Instance.GetFriendList(KMBFriendsManager.FriendListType.Friends, friends =>
        {
            if (this.IsAlive() && window.isVisible)
            {
                Show(friends.FindAll(static friend => friend.friendItem.Online && !IsHere(friend)));
                UIEvents.SelectFirst(GameObject);
            }
        });
    }

    public void ShowSample() => Show(FriendSamples.Friends);

    public void Call(FriendSimpleData friend)
    {
        MatchmakingInviteManager.Instance.SendInvite(friend.id);
        UIManager.Instance.commonHint.ShowHint(Texts.Get("Notice_Friend_Invite_Sended"));
        called[friend.id] = GameTime.UnscaledNow;
        Show(friends);
    }

    /// <summary>Who has come needs no call any more.</summary>
    protected override void Update()
    {
        if (GameTime.UnscaledNow < nextLook)
        {
            return;
        }

        nextLook = GameTime.UnscaledNow + Rest;
        if (friends.RemoveAll(IsHere) > 0 || friends.Exists(IsLate))
        {
            Show(friends);
        }
    }

    private static bool IsHere(FriendSimpleData friend)
    {
        foreach (var member in MatchmakingManager.Instance?.GetLobbyMembers() ?? [])
        {
            if (member.playerID == friend.id)
            {
                return true;
            }
        }

        return false;
    }

    private bool IsLate(FriendSimpleData friend) => called.TryGetValue(friend.id, out var since) && GameTime.UnscaledNow > since + Patience && called.Remove(friend.id);

    private void Show(List<FriendSimpleData> online)
    {
        friends = online;
        var cells = (rows ??= new(template)).Show(online.Count);
        for (var i = 0; i < cells.Length; i++)
        {
            cells[i].Show(online[i], called.ContainsKey(online[i].id));
        }

        emptyView.SetActive(online.Count == 0);
    }

    private void Close() => window.OnBtnBack();
}

/// <summary>A friend who can be called.</summary>
public sealed class UIInvitedFriend : Component
{
    public Image face;
    public Label nameLabel;
    public GameObject invite;
    public GameObject invited;

    private FriendSimpleData player;

    /// <summary>The portrait hall opens play with others at an account level.</summary>
    private bool IsBeforeLevel => !GameBuild.IsKeyboard && PortailtHallUIManager.OnlineLevel is { } row && player.accountLevel < row.Level;

    public void Show(FriendSimpleData friend, bool isCalled)
    {
        player = friend;
        face.Sprite = FriendTexts.Face(friend.headIndex);
        nameLabel.Text = friend.nickname;
        invite.SetActive(!isCalled);
        invited.SetActive(isCalled);
    }

    private void Invite()
    {
        if (IsBeforeLevel)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_This_Friend_Has_Not_Arrive_Match_Level"));
            return;
        }

        GetComponentInParent<UIInviteFriends>().Call(player);
    }
}
