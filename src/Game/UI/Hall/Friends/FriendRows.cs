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

    private List<UIMobileFriendItem> friendItems = [];
    private RoutineHandle refresh;
    private IDisposable renewed;

    /// <summary>Also those who are hidden because the player has dealt with them.</summary>
    protected IEnumerable<UIMobileFriendItem> Rows => friendItems;

    /// <summary>Whoever is shown next comes in anew.</summary>
    public void HideRows()
    {
        StopRoutine(refresh);
        friendItems.ForEach(static row => row.GameObject.SetActive(false));
        emptyView.SetActive(false);
    }

    public void RefreshRows() => friendItems.ForEach(static row => row.Refresh());

    protected override void Awake()
    {
        friendItemTemplate.GameObject.SetActive(false);
        emptyView.SetActive(false);
    }

    /// <summary>Each day stamina can be given anew.</summary>
    protected override void OnEnable() => renewed = AccountWatch.Instance.Renewed.Subscribe(RefreshRows);

    protected override void OnDisable() => renewed.Dispose();

    /// <summary>Who is there already keeps his row, and keys stay on it.</summary>
    protected void Show(List<FriendSimpleData> players, UpdateDataType type, bool isMissing = false)
    {
        StopRoutine(refresh);
        var before = friendItems;
        friendItems = players.ConvertAll(player =>
        {
            var row = before.Find(known => known.holdSimpleData.id == player.id)
                ?? GameObject.Instantiate(friendItemTemplate.GameObject, friendItemTemplate.Transform.Parent).GetComponent<UIMobileFriendItem>();
            row.Transform.SetAsLastSibling();
            row.UpdateData(type, player);
            return row;
        });
        before.Except(friendItems).ToList().ForEach(static row => GameObject.Destroy(row.GameObject));
        EmptyView.Show(emptyView, players.Count == 0, isMissing ? Unanswered.Services : null);
        refresh = StartRoutine(ComeIn());
    }

    private IEnumerator<Wait> ComeIn()
    {
        foreach (var row in friendItems.Where(static row => !row.GameObject.ActiveSelf).ToArray())
        {
            row.GameObject.SetActive(true);
            yield return Wait.RealSeconds(aniDelay);
        }
    }
}

/// <summary>One of several lists in a window: asks for its players anew whenever it is shown.</summary>
public abstract class FriendTab : FriendRows
{
    private const double AskAgainAfter = 3;

    /// <summary>The list could not be had, and is asked for again when there is a line.</summary>
    private Action again;
    private double nextAsk;

    public void EnableUI(bool enable)
    {
        HideRows();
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
        Ask(list, type, done, UIManager.Instance.commonTip.Hide);
    }

    protected override void Update()
    {
        if (again != null && GameTime.UnscaledNow > nextAsk && ServiceNetworkManager.Instance.CanSendInfo)
        {
            var ask = again;
            again = null;
            ask();
        }
    }

    private void Ask(KMBFriendsManager.FriendListType list, UpdateDataType type, Action<int> done, Action answered)
    {
        again = null;
        KMBFriendsManager.Instance.GetFriendList(list, players =>
        {
            answered?.Invoke();
            if (this.IsAlive())
            {
                again = KMBFriendsManager.Instance.MissesList ? () => Ask(list, type, done, null) : null;
                nextAsk = GameTime.UnscaledNow + AskAgainAfter;
                Show(players, type, again != null);
                GetComponentInParent<UIMobileFriendSetting>()?.RefreshFriendCount();
                done?.Invoke(players.Count);
            }
        });
    }
}
