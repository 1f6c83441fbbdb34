using System;
using System.Collections.Generic;
using System.Linq;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A list of players, who come in one after the other.</summary>
public abstract class FriendRows : Component
{
    public UIMobileFriendItem friendItemTemplate;

    /// <summary>Shown in place of nobody.</summary>
    public GameObject emptyView;

    /// <summary>Seconds from one to the next.</summary>
    public float aniDelay = 0.04f;

    private CellPool<UIMobileFriendItem> friendItems;
    private RoutineHandle refresh;
    private int count;

    /// <summary>Also those who are hidden because the player has dealt with them.</summary>
    protected IEnumerable<UIMobileFriendItem> Rows => Enumerable.Range(0, count).Select(index => friendItems[index]);

    protected override void Awake()
    {
        friendItemTemplate.GameObject.SetActive(false);
        emptyView.SetActive(false);
    }

    protected void Show(List<FriendSimpleData> players, UpdateDataType type)
    {
        StopRoutine(refresh);
        friendItems ??= new CellPool<UIMobileFriendItem>(friendItemTemplate);
        count = players.Count;
        var rows = friendItems.Show(count);
        for (var i = 0; i < count; i++)
        {
            rows[i].UpdateData(type, players[i]);
            rows[i].GameObject.SetActive(false);
        }

        emptyView.SetActive(count == 0);
        refresh = StartRoutine(ComeIn());
    }

    private IEnumerator<Wait> ComeIn()
    {
        foreach (var row in Rows.ToArray())
        {
            row.GameObject.SetActive(true);
            yield return Wait.RealSeconds(aniDelay);
        }
    }
}

/// <summary>One of several lists in a window: asks for its players anew whenever it is shown.</summary>
public abstract class FriendTab : FriendRows
{
    public void EnableUI(bool enable)
    {
        GameObject.SetActive(enable);
        if (enable)
        {
            Refresh();
        }
    }

    public abstract void Refresh();

    /// <summary>Nobody is left to deal with after the last one.</summary>
    public void OnRowDone()
    {
        GetComponentInParent<UIMobileFriendSetting>()?.RefreshFriendCount();
        if (!Rows.Any(static row => row.GameObject.ActiveSelf))
        {
            Refresh();
        }
    }

    protected void Load(KMBFriendsManager.FriendListType list, UpdateDataType type, string waiting, Action<int> done = null)
    {
        FriendTexts.Wait(waiting);
        KMBFriendsManager.Instance.GetFriendList(list, players =>
        {
            UIManager.Instance.commonTip.Hide();
            if (this.IsAlive())
            {
                Show(players, type);
                done?.Invoke(players.Count);
            }
        });
    }
}
