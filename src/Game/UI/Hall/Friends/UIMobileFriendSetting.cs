using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Who wants to be a friend, whom the player looks for, and whom he has blocked.</summary>
public sealed class UIMobileFriendSetting : UIWindowBase, ISampled
{
    public UIMobileFriendRequest friendRequest;
    public UIMobileFriendBlock friendBlock;
    public UIMobileFriendAdd friendAdd;
    public Toggle requestTab;
    public Label friendCount;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        requestTab.IsOn = true;
        SwitchToFriendRequest();
    }

    /// <summary>Back from somebody who may have been asked there.</summary>
    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        friendAdd.RefreshRows();
    }

    /// <summary>The list below may have grown.</summary>
    public override void WindowOnHide()
    {
        base.WindowOnHide();
        if (UIMobileFriends.Instance is { } friends && friends.window.isVisible)
        {
            friends.UpdateFriends();
        }
    }

    /// <summary>Somebody has applied or answered meanwhile.</summary>
    public void RefreshRequests()
    {
        RefreshFriendCount();
        friendAdd.RefreshRows();
        if (window.isVisible && friendRequest.GameObject.ActiveSelf)
        {
            friendRequest.Refresh();
        }
    }

    public void RefreshFriendCount() => friendCount.Text = FriendTexts.Count("UI_Friend_Friends_Count", System.Math.Max(0, KMBFriendsManager.Instance.CurrFriendCount));

    public void ShowSample() => friendRequest.ShowSample();

    private void SwitchToFriendRequest() => Switch(friendRequest);

    private void SwitchToFriendBlock() => Switch(friendBlock);

    private void SwitchToFriendAdd() => Switch(friendAdd);

    private void Switch(FriendTab shown)
    {
        foreach (var tab in (FriendTab[])[friendRequest, friendBlock, friendAdd])
        {
            tab.EnableUI(tab == shown);
        }

        RefreshFriendCount();
    }

    private void Close() => window.OnBtnBack();
}
