/*
 * Sends friend requests, answers, removals and unblockings through friendService and, once the
 * answer comes back, brings the manager's own lists in line with it. Each callback changes
 * friendsStaminaStatus, the request lists or the blacklist first and calls cb last, so that cb
 * finds them already up to date. Single and bulk answers both run through Answer, and ResultOf
 * turns the service's codes into what the caller is told.
 */
using System;
using System.Collections.Generic;
using Common;
using pbs;

namespace Brindlex;

// Making friends, and parting from them.
public sealed partial class KMBFriendsManager
{
    /// <summary>Asks a player to be friends. He is asked once.</summary>
    public void ApplyAddFriend(string friendID, Action<FriendActionResult> cb)
    {
        // Somebody already asked counts as success at once, without a call to the service.
        if (IsSendApply(friendID))
        {
            cb?.Invoke(FriendActionResult.Success);
            return;
        }

        friendService.ApplyAddFriendAsync(friendID, answer =>
        {
            Log.Info($"ApplyAddFriend:{Outcome(answer)} {answer.Code}");
            if (Succeeded(answer) && !friendsStaminaStatus.ContainsKey(friendID))
            {
                // Who had asked as well is a friend by now.
                sendApplysPlayerID.Add(friendID);
            }

            // ResultOf has no case for a refused request, so it is picked out here.
            cb?.Invoke(answer.Code == (int)ErrFriend.RejectApply ? FriendActionResult.RejectApply : ResultOf(answer));
        });
    }

    public void AnswerAddFriendAsync(string friendID, bool accept, Action<FriendActionResult> cb) => Answer(friendID, accept, result =>
    {
        applysPlayerID.Remove(friendID);
        cb?.Invoke(result);
    });

    /// <param name="friendsID">Each once.</param>
    /// <param name="cb">Told when all are answered: whether somebody's list was full, or the service did not answer.</param>
    public void AnswerAllAddFriendAsync(List<string> friendsID, bool accept, Action<FriendActionResult> cb)
    {
        var (left, last) = (friendsID.Count, FriendActionResult.Success);
        foreach (var id in friendsID)
        {
            Answer(id, accept, result =>
            {
                // Other failures are not kept, and of several kept results the latest to arrive
                // wins: LocalFriendFull, Fail, Success gives LocalFriendFull.
                last = result is FriendActionResult.LocalFriendFull or FriendActionResult.RemoteFriendFull or FriendActionResult.NoAnswer ? result : last;
                if (--left == 0)
                {
                    cb?.Invoke(last);
                }
            });
        }
    }

    /// <param name="addBlock">He may not ask again.</param>
    public void DeleteFriend(string friendID, bool addBlock, Action<FriendActionResult> cb) => friendService.DeleteFriendAsync(friendID, addBlock, answer =>
    {
        Log.Info("DeleteFriend:" + Outcome(answer));
        if (Succeeded(answer))
        {
            friendsStaminaStatus.Remove(friendID);
            // Otherwise a later ApplyAddFriend could take him for already asked and send nothing.
            sendApplysPlayerID.Remove(friendID);
            CurrFriendCount--;
        }

        cb?.Invoke(ResultOf(answer));
    });

    public void RemoveBlacklist(string friendID, Action<FriendActionResult> cb) => friendService.RemoveBlacklistAsync(friendID, answer =>
    {
        Log.Info("RemoveBlacklist:" + Outcome(answer));
        if (Succeeded(answer))
        {
            blackPlayersID.Remove(friendID);
        }

        cb?.Invoke(ResultOf(answer));
    });

    private void Answer(string friendID, bool accept, Action<FriendActionResult> cb) => friendService.AnswerAddFriendAsync(friendID, accept, false, answer =>
    {
        Log.Info($"AnswerAddFriendAsync:{friendID} {Outcome(answer)}");
        if (accept && Succeeded(answer))
        {
            // An entry that is there keeps its stamina times. A new one starts at the minimum, so
            // stamina can be sent to him the same day.
            friendsStaminaStatus.TryAdd(friendID, new FriendStaminaStatus());
            CurrFriendCount++;
        }

        cb(ResultOf(answer));
    });

    /// <summary>
    /// A full list is looked at first, and IsFullFriend then tells whether it is the player's own
    /// or the other's.
    /// </summary>
    private FriendActionResult ResultOf<T>(Response<T> answer) =>
        answer.Code == (int)ErrFriend.FriendCapFull ? IsFullFriend ? FriendActionResult.LocalFriendFull : FriendActionResult.RemoteFriendFull
        : Succeeded(answer) ? FriendActionResult.Success
        : Unanswered.Is(answer.Code) ? FriendActionResult.NoAnswer
        : FriendActionResult.Fail;
}
