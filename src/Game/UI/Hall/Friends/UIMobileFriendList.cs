/*
 * Lists the player's friends, sends and takes stamina for all of them at once, and keeps their
 * online state current. UpdateFriends loads the list behind a waiting tip and passes on the count,
 * while ShowFriends takes players already fetched. While enabled it also listens to friend events
 * and changes the row concerned without loading anything.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Gravenmoor.Engine;
using pbs;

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
        // False comes back at once when there is nothing to send or take; the callback tells later
        // whether it went through.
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

    protected override void OnEnable()
    {
        base.OnEnable();
        // Paired with OnDisable, so a hidden list hears no events.
        KMBFriendsManager.Instance.RegisterUpdateFriendEvent(OnFriendEvent);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        KMBFriendsManager.Instance.UnRegisterUpdateFriendEvent(OnFriendEvent);
    }

    /// <summary>Somebody comes or goes.</summary>
    private void OnFriendEvent(OnFriendEvent friendEvent)
    {
        if (friendEvent.FriendEvent == FriendEventType.FE_StatusChange
            && Rows.FirstOrDefault(row => row.holdSimpleData.id == friendEvent.Friendid) is { holdSimpleData.friendItem: { } friend } row)
        {
            // Has to be set before Refresh, which reads the state from this same object.
            friend.Online = friendEvent.Online;
            row.Refresh();
        }
    }
}
