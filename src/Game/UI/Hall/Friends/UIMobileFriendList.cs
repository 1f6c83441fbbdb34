using System;
using System.Collections.Generic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

public sealed class UIMobileFriendList : FriendTab
{
    public ScrollRect rect;

    public override void Refresh() => UpdateFriends(null);

    /// <param name="done">Gets how many there are.</param>
    public void UpdateFriends(Action<int> done) => Load(KMBFriendsManager.FriendListType.Friends, UpdateDataType.FriendList, "Loading the friend list...", done);

    public void ShowFriends(List<FriendSimpleData> players) => Show(players, UpdateDataType.FriendList);

    /// <summary>Sends and takes all stamina that can be.</summary>
    /// <param name="done">Once something has gone.</param>
    public void GiveAll(Action done)
    {
        var hint = UIManager.Instance.commonHint;
        if (!KMBFriendsManager.Instance.OneKeyRequset(given =>
        {
            if (given && this.IsAlive())
            {
                hint.ShowHint(Texts.Get("Notice_ClickSendStamina_Success"));
                RefreshRows();
                done?.Invoke();
            }
        }))
        {
            hint.ShowErrorHint(Texts.Get("NoticeError_NothingCanGetOrSend"));
        }
    }

    public void ShowSample() => ShowFriends(FriendSamples.Friends);
}
