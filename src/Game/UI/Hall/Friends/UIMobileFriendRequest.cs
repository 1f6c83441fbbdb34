/*
 * Lists those who have asked to be friends; each row answers its own player, and the two buttons
 * here answer all. Refresh loads the list and has ShowAnswers hide those buttons when nobody is
 * there.
 */
using System.Linq;
using Common;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Players who would like to be friends.</summary>
public sealed class UIMobileFriendRequest : FriendTab
{
    public GameObject ignoreAll;
    public GameObject acceptAll;

    public override void Refresh()
    {
        Log.Info("UIMobileFriendRequest.Refresh");
        Load(KMBFriendsManager.FriendListType.Applys, UpdateDataType.FriendRequest, "Loading the friend request list...", ShowAnswers);
    }

    public void ShowSample()
    {
        Show(FriendSamples.Strangers, UpdateDataType.FriendRequest);
        ShowAnswers(1);
    }

    private void ShowAnswers(int count)
    {
        ignoreAll.SetActive(count > 0);
        acceptAll.SetActive(count > 0);
    }

    private void AcceptAllApply() => AnswerAllAddFriend(true);

    private void RejectAllApply() => AnswerAllAddFriend(false);

    private void AnswerAllAddFriend(bool accept)
    {
        // ToList takes the ids now, before a reload can change the rows.
        var ids = Rows.Select(static row => row.holdSimpleData.id).ToList();
        // Without ids no request goes out, so no waiting tip may go up either: only the answer
        // takes it down.
        if (ids.Count > 0)
        {
            FriendTexts.Wait("Answer add friend ...");
            KMBFriendsManager.Instance.AnswerAllAddFriendAsync(ids, accept, result =>
            {
                FriendTexts.Answer(result);
                Log.Info($"AnswerAllAddFriend callback {accept} {result}");
                if (this.IsAlive())
                {
                    // Whatever the result, the list is loaded anew. Answer comes first, as Refresh
                    // puts up its own tip.
                    Refresh();
                }
            });
        }
    }
}
