/*
 * Runs the friends window: the list, the number of friends, the gifts taken today and the mark for
 * new requests. Init makes it reachable through Instance, by which the detail and settings windows
 * have it load again when they close. Opening loads through friendList with a waiting tip, while
 * friend events load quietly through Reload. Either way a list that arrives ends in
 * ShowFriendCount, which renews the hints too.
 */
using System.Numerics;
using Gravenmoor.Engine;
using pbs;

namespace Brindlex.UI;

/// <summary>The player's friends, and the stamina that goes between them.</summary>
public sealed class UIMobileFriends : UIWindowBase, ISampled
{
    private static UIMobileFriends living;

    public UIMobileFriendList friendList;
    public GameObject newFirendApplyTip;
    public Label friendCount;

    /// <summary>Gifts taken today.</summary>
    public Label maxCountPerDay;

    /// <summary>
    /// A destroyed window gives null, so callers can rely on a plain null check.
    /// </summary>
    public static UIMobileFriends Instance => living.IsAlive() ? living : null;

    private static KMBFriendsManager Friends => KMBFriendsManager.Instance;

    /// <summary>Friends to whom stamina can be sent, and from whom it can be taken.</summary>
    public static int GetRewardRedDotNum() => Friends.GetCanSendFriendsStamina().Count + Friends.GetCanReveiveFriendsStamina().Count;

    /// <summary>
    /// A mark rather than a count: 1 however many have applied.
    /// </summary>
    public static int GetRequestRedDotNum() => Friends.HasApplys ? 1 : 0;

    public override void Init()
    {
        base.Init();
        living = this;
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        friendList.HideRows();
        UpdateFriends();
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        // Puts the scroll position back on closing, so the next opening does not start where this
        // one ended.
        friendList.rect.NormalizedPosition = Vector2.One;
    }

    /// <summary>A new day has begun, or the player has chosen another language.</summary>
    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        friendList.RefreshRows();
        // A negative CurrFriendCount is shown as 0.
        ShowFriendCount(System.Math.Max(0, Friends.CurrFriendCount));
    }

    public void UpdateFriends() => friendList.UpdateFriends(ShowFriendCount);

    public void RefreshAllHint()
    {
        newFirendApplyTip.SetActive(Friends.HasApplys);
        maxCountPerDay.Text = FriendTexts.Count("Notice_GetMaxNum_PerDay", Friends.StaminaReceiveCount);
    }

    public void ShowSample()
    {
        friendList.ShowSample();
        ShowFriendCount(4);
    }

    protected override void Start()
    {
        base.Start();
        // Kept until OnDestroy and not just until hiding, so new requests are announced while the
        // window is closed.
        Friends.RegisterUpdateFriendEvent(OnReceiveFriendEvent);
        RefreshAllHint();
    }

    protected override void OnDestroy() => Friends.UnRegisterUpdateFriendEvent(OnReceiveFriendEvent);

    private void ShowFriendCount(int count)
    {
        friendCount.Text = FriendTexts.Count("Notice_Friend_Count", count);
        RefreshAllHint();
    }

    private void OneKeyRequest() => friendList.GiveAll(RefreshAllHint);

    private void OpenFriendSetting() => PortailtHallUIManager.instance?.ShowFriendSetting();

    private void OnReceiveFriendEvent(OnFriendEvent friendEvent)
    {
        if (friendEvent.FriendEvent == FriendEventType.FE_Apply)
        {
            UIManager.Instance.commonHint.ShowHint(Texts.Get("Notice_Get_New_Friend_Apply"));
            // Lit at once; the reload below sets it again from HasApplys.
            newFirendApplyTip.SetActive(true);
        }

        // A change of online state is not among these, as friendList updates that row by itself.
        if (friendEvent.FriendEvent is FriendEventType.FE_Apply or FriendEventType.FE_Accept or FriendEventType.FE_Deleted or FriendEventType.FE_Blocked
            || KMBFriendsManager.IsStaminaSendMsg(friendEvent.Message))
        {
            Reload();
        }
    }

    /// <summary>Nobody is kept waiting for what he did not ask for.</summary>
    private void Reload() => Friends.GetFriendList(KMBFriendsManager.FriendListType.Friends, players =>
    {
        // When the list could not be had, the rows and the count stay as they were.
        if (this.IsAlive() && !Friends.MissesList)
        {
            // A hidden window needs only the count, because WindowOnShow loads the list anyway.
            if (window.isVisible)
            {
                friendList.ShowFriends(players);
            }

            ShowFriendCount(players.Count);
        }

        // Stands outside the check, so the settings are refreshed even if this window is gone or
        // the list was missed.
        PortailtHallUIManager.instance?.RefreshFriendSetting();
    });
}
