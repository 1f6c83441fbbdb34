/*
 * Shows one player and lets the user ask him to be a friend, or delete or block him after a
 * question. UpdateData has to come first, since the buttons act on the player it keeps. Each
 * action puts up the waiting tip and hands End to KMBFriendsManager, which gets the result.
 */
using System;
using System.Linq;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>One player: to make friends with him, or to part from him.</summary>
public sealed class UIMobileFriendDetail : UIWindowBase, ISampled
{
    public GameObject btnAddFriend;
    public GameObject btnAddFriendMask;
    public GameObject btnDeleteFriend;
    public GameObject btnBlockFriend;
    public Image spritePlayerHead;
    public Label textPlayerName;
    public Label textPlayerID;

    private FriendSimpleData holdSimpleData;

    private static KMBFriendsManager Friends => KMBFriendsManager.Instance;

    public void UpdateData(UpdateDataType type, FriendSimpleData player)
    {
        holdSimpleData = player;
        textPlayerName.Text = player.nickname;
        textPlayerID.Text = player.id;
        spritePlayerHead.Sprite = FriendTexts.Face(player.headIndex);
        // Somebody found who is no friend but was asked gives (true, true), so only the mask
        // shows. A friend found by search gives stranger false and gets neither; nor does a
        // blocked player, who has none of the four.
        var (stranger, asked) = (type is (UpdateDataType.AddFriend or UpdateDataType.FriendRequest) && !Friends.FriendIDs.Contains(player.id), Friends.IsSendApply(player.id));
        btnAddFriend.SetActive(stranger && !asked);
        btnAddFriendMask.SetActive(stranger && asked);
        btnDeleteFriend.SetActive(type == UpdateDataType.FriendList);
        btnBlockFriend.SetActive(type == UpdateDataType.FriendList);
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        // Loads the list again, as the player shown here may just have been deleted or blocked.
        if (UIMobileFriends.Instance is { } friends && friends.window.isVisible)
        {
            friends.UpdateFriends();
        }
    }

    public void ShowSample() => UpdateData(UpdateDataType.FriendList, FriendSamples.Friends[0]);

    private void TryApply()
    {
        FriendTexts.Wait("Apply add friend ...");
        Friends.ApplyAddFriend(holdSimpleData.id, End);
    }

    private void TryDelete() => Ask("Friend_Part", "Dialog_Sure_Delete_This_Friend", "Delete friend ...", () => Friends.DeleteFriend(holdSimpleData.id, false, End));

    /// <summary>
    /// Goes through DeleteFriend as well; only the flag differs from TryDelete.
    /// </summary>
    private void TryBlock() => Ask("Friend_Block", "Dialog_Block_This_Friend", "Block friend ...", () => Friends.DeleteFriend(holdSimpleData.id, true, End));

    private static void Ask(string title, string question, string waiting, Action yes) => UIManager.Instance.confirmationDialog.AskBeforeLoss(
        Texts.Get(question),
        () =>
        {
            // Put up only after a yes, since nothing would take the tip down after a no.
            FriendTexts.Wait(waiting);
            yes();
        },
        Texts.Get(title));

    private void End(FriendActionResult result)
    {
        FriendTexts.Answer(result);
        // The user may have left before the answer came, and then there is nothing to close.
        // Otherwise it closes on a failure too.
        if (window.isVisible)
        {
            Close();
        }
    }

    private void Close() => window.OnBtnBack();
}
