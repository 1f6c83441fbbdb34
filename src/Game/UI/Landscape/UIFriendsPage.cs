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

    private FriendTab shown;

    private static KMBFriendsManager Friends => KMBFriendsManager.Instance;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        Friends.RegisterUpdateFriendEvent(OnReceiveFriendEvent);
        if (shown == null)
        {
            friendsTab.IsOn = true;
            Switch(friendList);
        }
        else
        {
            shown.Refresh();
        }
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        Friends.UnRegisterUpdateFriendEvent(OnReceiveFriendEvent);
    }

    protected override void OnDestroy() => Friends.UnRegisterUpdateFriendEvent(OnReceiveFriendEvent);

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

        // What the player searches for stays.
        if (shown != friendAdd && friendEvent.FriendEvent != FriendEventType.FE_StatusChange)
        {
            shown.Refresh();
        }
    }
}
