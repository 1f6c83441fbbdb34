using System;
using System.Collections.Generic;
using Gravenmoor.Engine;
using pbs;

namespace Brindlex.UI;

public sealed class UIMobileFriendList : FriendRows
{
    public ScrollRect rect;

    /// <param name="done">Gets how many there are.</param>
    public void UpdateFriends(Action<int> done)
    {
        FriendTexts.Wait("Loading the friend list...");
        KMBFriendsManager.Instance.GetFriendList(KMBFriendsManager.FriendListType.Friends, players =>
        {
            UIManager.Instance.commonTip.Hide();
            if (this.IsAlive())
            {
                ShowFriends(players);
                done(players.Count);
            }
        });
    }

    public void ShowFriends(List<FriendSimpleData> players) => Show(players, UpdateDataType.FriendList);

    /// <summary>Stamina has gone from one to the other.</summary>
    public void RefreshFriendItem()
    {
        foreach (var row in Rows)
        {
            row.UpdateButtonState();
        }
    }

    public void ShowSample() => ShowFriends(FriendSamples.Friends);
}
