using System;
using Gravenmoor.Engine;
using pbs;

namespace Brindlex.UI;

/// <summary>Friends on the broad screens: all lists in one page.</summary>
public sealed class UIFriendsPage : MenuPage
{
    public Toggle friendsTab;
    public UIMobileFriendList friendList;
    public UIMobileFriendRequest friendRequest;
    public UIMobileFriendAdd friendAdd;
    public UIMobileFriendBlock friendBlock;

    public Label friendCount;

    /// <summary>Gifts taken today.</summary>
    public Label maxCountPerDay;

    private FriendTab shown;
    private (int Friends, int Gifts)? counted;

    private static KMBFriendsManager Friends => KMBFriendsManager.Instance;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        Friends.RegisterUpdateFriendEvent(OnReceiveFriendEvent);
        counted = null;
        if (shown == null)
        {
            friendsTab.IsOn = true;
            Switch(friendList);
        }
        else if (shown == friendAdd)
        {
            // Back from somebody he has found; the others are still there.
            friendAdd.RefreshRows();
        }
        else
        {
            shown.Refresh();
        }
    }

    /// <summary>The next time begins with the friends.</summary>
    public override bool Leave()
    {
        shown = null;
        return true;
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        Friends.UnRegisterUpdateFriendEvent(OnReceiveFriendEvent);
    }

    protected override void OnDestroy() => Friends.UnRegisterUpdateFriendEvent(OnReceiveFriendEvent);

    protected override void Update()
    {
        var now = (Friends: Math.Max(0, Friends.CurrFriendCount), Gifts: Friends.StaminaReceiveCount);
        if (counted != now)
        {
            counted = now;
            friendCount.Text = FriendTexts.Count("Notice_Friend_Count", now.Friends);
            maxCountPerDay.Text = FriendTexts.Count("Notice_GetMaxNum_PerDay", now.Gifts);
        }
    }

    private void ShowFriends() => Switch(friendList);

    private void SwitchToFriendRequest() => Switch(friendRequest);

    private void SwitchToFriendAdd() => Switch(friendAdd);

    private void SwitchToFriendBlock() => Switch(friendBlock);

    private void Switch(FriendTab tab)
    {
        shown = tab;
        foreach (var page in (FriendTab[])[friendList, friendRequest, friendAdd, friendBlock])
        {
            page.EnableUI(page == tab);
        }
    }

    private void OneKeyRequest() => friendList.GiveAll(null);

    private void OnReceiveFriendEvent(OnFriendEvent friendEvent)
    {
        if (friendEvent.FriendEvent == FriendEventType.FE_Apply)
        {
            UIManager.Instance.commonHint.ShowHint(Texts.Get("Notice_Get_New_Friend_Apply"));
        }

        // Neither who comes and goes changes the lists, nor a friend's call into his room.
        if (friendEvent.FriendEvent == FriendEventType.FE_StatusChange
            || (friendEvent.FriendEvent == FriendEventType.FE_Message && !KMBFriendsManager.IsStaminaSendMsg(friendEvent.Message)))
        {
            return;
        }

        if (shown != friendAdd)
        {
            shown.Refresh();
            return;
        }

        // What the player searches for stays, but whoever he has found there may be a friend by now.
        Friends.GetFriendList(KMBFriendsManager.FriendListType.Friends, _ =>
        {
            if (this.IsAlive())
            {
                friendAdd.RefreshRows();
            }
        });
    }
}
