/*
 * Fills one row of a friend list and carries out what its buttons ask. FriendRows calls UpdateData
 * with the kind of list and the player; both are kept, so that Refresh can draw the row again and
 * the buttons know whom they act on. Requests go to KMBFriendsManager and return in callbacks.
 * Asking and stamina renew the buttons, while accepting, rejecting and unblocking hide the row and
 * tell the FriendTab above it.
 */
using System;
using System.Linq;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The list in which a player is shown.</summary>
public enum UpdateDataType
{
    AddFriend = 0,
    FriendList = 1,
    FriendRequest = 2,
    BlockList = 3,
}

/// <summary>A player in a list, with what can be done there. A touch shows more of him.</summary>
public sealed class UIMobileFriendItem : Component
{
    public GameObject btnCancel;
    public GameObject btnConfirm;
    public GameObject btnRequest;

    /// <summary>He was asked already.</summary>
    public GameObject btnRequsetMask;
    public GameObject btnMoveOut;
    public GameObject btnSendStamina;
    public GameObject btnReceiveStamina;
    public Image spritePlayerHead;
    public Label textPlayerName;
    public Label missionProgress;
    public Label lastOnlineTime;

    private UpdateDataType holdUpdateDataType;

    /// <summary>
    /// FriendRows.Show finds a player's existing row by this id, so UpdateData may be called many
    /// times on one row.
    /// </summary>
    public FriendSimpleData holdSimpleData { get; private set; }

    private static KMBFriendsManager Friends => KMBFriendsManager.Instance;

    public void UpdateData(UpdateDataType type, FriendSimpleData player)
    {
        (holdUpdateDataType, holdSimpleData) = (type, player);
        textPlayerName.Text = player.nickname;
        missionProgress.Text = FriendTexts.Progress(player);
        spritePlayerHead.Sprite = FriendTexts.Face(player.headIndex);
        UpdateButtonState();
    }

    /// <summary>What can be done may have changed, or the language.</summary>
    public void Refresh() => UpdateData(holdUpdateDataType, holdSimpleData);

    private void UpdateButtonState()
    {
        // The friend is null for a player without a FriendItem; his row then offers no stamina and
        // says nothing of being online.
        var (type, friend) = (holdUpdateDataType, holdSimpleData.friendItem);
        var isFound = type == UpdateDataType.AddFriend;
        // Looked up only among search results: a friend found there gets neither request button
        // nor mask, but the text "Friend_Already".
        var isFriend = isFound && Friends.FriendIDs.Contains(holdSimpleData.id);
        var asked = Friends.IsSendApply(holdSimpleData.id);
        btnRequest.SetActive(isFound && !isFriend && !asked);
        btnRequsetMask.SetActive(isFound && !isFriend && asked);
        btnCancel.SetActive(type == UpdateDataType.FriendRequest);
        btnConfirm.SetActive(type == UpdateDataType.FriendRequest);
        btnMoveOut.SetActive(type == UpdateDataType.BlockList);
        btnSendStamina.SetActive(type == UpdateDataType.FriendList && friend != null && Friends.IsCanSendStamina(friend.Friendid));
        btnReceiveStamina.SetActive(type == UpdateDataType.FriendList && friend != null && Friends.IsCanReveiveStamina(friend.Friendid));
        // Three cases in order: a friend among search results, then an empty text outside the
        // friend list or without a FriendItem, then online or offline.
        lastOnlineTime.Text = isFriend ? Texts.Get("Friend_Already") : type != UpdateDataType.FriendList || friend == null ? "" : Texts.Get(friend.Online ? "Online" : "Offline");
        // Comparing with true makes a missing FriendItem count as not online, so it gets Fog.
        lastOnlineTime.Color = isFriend || friend?.Online == true ? Palette.Celadon : Palette.Fog;
    }

    /// <summary>Over the list, which on broad screens stands among the menu's pages.</summary>
    private void OnClickItem()
    {
        if (GameBuild.IsKeyboard)
        {
            // The kind of list goes along on both ways, because the detail window chooses its
            // buttons by it.
            UIMainMenu.instance.Open<UIMobileFriendDetail>("Friend_Detail", window => window.UpdateData(holdUpdateDataType, holdSimpleData));
        }
        else
        {
            PortailtHallUIManager.instance?.ShowFriendDetail(holdUpdateDataType, holdSimpleData);
        }
    }

    private void TryApply()
    {
        FriendTexts.Wait("Apply add friend ...");
        Friends.ApplyAddFriend(holdSimpleData.id, result =>
        {
            FriendTexts.Answer(result);
            // Asks IsSendApply again, which decides between the request button and its mask.
            UpdateButtonState();
        });
    }

    private void TryAccept()
    {
        FriendTexts.Wait("Accept add friend ...");
        Friends.AnswerAddFriendAsync(holdSimpleData.id, true, HideWhenDone);
    }

    private void TryReject()
    {
        FriendTexts.Wait("Reject add friend ...");
        Friends.AnswerAddFriendAsync(holdSimpleData.id, false, HideWhenDone);
    }

    private void TryRemoveBlock()
    {
        FriendTexts.Wait("Remove block friend ...");
        Friends.RemoveBlacklist(holdSimpleData.id, HideWhenDone);
    }

    private void SendFriendStamina() => Friends.SendFriendStamina(holdSimpleData.id, Given("Notice_SentStaminna_Success"));

    private void ReceiveFriendStamina() => Friends.ReceiveFriendStamina(holdSimpleData.id, Given("Notice_GetStaminna_Success"));

    /// <summary>He is dealt with.</summary>
    private void HideWhenDone(FriendActionResult result)
    {
        FriendTexts.Answer(result);
        // With any other result the row stays, so the player can try again.
        if (result == FriendActionResult.Success)
        {
            // Must come before OnRowDone, which looks for rows still active and loads the list
            // again when there are none. The row is only hidden here; the next Show destroys it if
            // its player is no longer listed.
            GameObject.SetActive(false);
            GetComponentInParent<FriendTab>()?.OnRowDone();
        }
    }

    /// <summary>
    /// Makes the callback for both ways of stamina. Only true shows the text, and then the row's
    /// buttons and the window's count of gifts are renewed, as both depend on what was just given
    /// or taken.
    /// </summary>
    private Action<bool> Given(string text) => done =>
    {
        if (done)
        {
            UIManager.Instance.commonHint.ShowHint(Texts.Get(text));
            UpdateButtonState();
            UIMobileFriends.Instance?.RefreshAllHint();
        }
    };
}
