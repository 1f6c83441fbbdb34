/*
 * Handles stamina gifts between friends and daily upvotes. Send puts the giver's id into the
 * friend's StaminaGifts, and Receive removes it from there in exchange for stamina, so that
 * collection links the two requests. The daily counters and the lists of who was served today sit
 * on the account and are emptied at NewDay. Send and Receive finish by writing timestamps through
 * Note to the friend service.
 */
using System.Collections.Generic;
using System.Linq;
using pbs;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>Friends send each other stamina, once a day; it costs the giver nothing. Both sides find in their notes about each other when that was.</summary>
public static class FriendRules
{
    private const int giftStamina = 5;
    private const int mostADay = 30;

    /// <summary>The score that counts how often others were glad of the player.</summary>
    public const int Thanks = 10002;

    public static void Register(RequestTable table)
    {
        // StaminaGifts is not emptied here, so a gift left untaken can still be received on a
        // later day.
        table.NewDay += static account =>
        {
            account.Info.staminaSendCount = account.Info.staminaReceiveCount = 0;
            account.StaminaSentTo.Clear();
            account.UpvotedToday.Clear();
        };
        table.On<PlayerRequestUpvote, CallbackUpvote>(Upvote);
        table.On<PlayerRequestSendFriendStamina, CallbackSendFriendStamina>(Send);
        table.On<PlayerRequestReceiveFriendStamina, CallbackReceiveFriendStamina>(Receive);
    }

    private static CallbackSendFriendStamina Send(Account account, PlayerRequestSendFriendStamina request)
    {
        // The friend list comes from the platform service, and requested ids that are not in it
        // are dropped without an error.
        var known = new FriendService(account.Services).GetFriendList(ServiceKey.AppId, account.UserId).Data.Friends.Friends.ConvertAll(static friend => friend.Friendid);
        var reply = new CallbackSendFriendStamina { friends = [] };
        var waiting = new List<string>();
        // Remembered so that the task at the end counts new gifts alone, not the friends who are
        // merely noted again.
        var before = account.Info.staminaSendCount;
        foreach (var id in (request.friends ?? []).Where(known.Contains))
        {
            // An id that is no number, or has no account here, is skipped and the rest of the
            // request goes on.
            if (!ulong.TryParse(id, out var player) || account.Others.Find(player) is not { } friend)
            {
                continue;
            }

            // Two who have parted and met again know nothing of today's gift: it is noted anew, not given again.
            if (!account.StaminaSentTo.Contains(player))
            {
                // The limit applies to new gifts only. A friend already served today passes around
                // it and still reaches the reply and the notes.
                if (account.Info.staminaSendCount >= mostADay)
                {
                    continue;
                }

                account.StaminaSentTo.Add(player);
                friend.StaminaGifts.Add(account.PlayerId);
                account.Info.staminaSendCount++;
            }

            reply.friends.Add(id);
            // The gift is gone from the friend's collection once he has received it. He then gets
            // no new mark of a waiting gift, though the sender's own mark is still written.
            if (friend.StaminaGifts.Contains(account.PlayerId))
            {
                waiting.Add(id);
            }
        }

        Note(account, reply.friends, (StorageTarget.Private, "stamina_sendmark"));
        Note(account, waiting, (StorageTarget.FriendPrivate, "stamina_send"));
        account.Count(Brindlex.Table.TaskIdentify.SendStamina, account.Info.staminaSendCount - before);
        return reply;
    }

    /// <summary>Once a day for each player, whoever he is.</summary>
    private static CallbackUpvote Upvote(Account account, PlayerRequestUpvote request)
    {
        // Checked before UpvotedToday is touched, so a request for oneself or for an unknown
        // player does not use up a vote.
        if (!ulong.TryParse(request.userID, out var player) || player == account.PlayerId || account.Others.Find(player) is not { } praised)
        {
            throw new RefusedException(E_Code.E_BadRequest, $"no player {request.userID}");
        }

        // Add answers false when the player is already in the collection, which makes this both
        // the check and the record.
        if (!account.UpvotedToday.Add(player))
        {
            throw new RefusedException(E_Code.E_PlayerRequestThankedToday, "praised today");
        }

        (praised.Info.scores ??= []).Increase(Thanks, 1);
        return new CallbackUpvote();
    }

    private static CallbackReceiveFriendStamina Receive(Account account, PlayerRequestReceiveFriendStamina request)
    {
        var taken = new List<string>();
        foreach (var id in request.friends ?? [])
        {
            // Remove stands last on purpose: once the limit is reached it is not called, and the
            // gift stays. With 29 received and two gifts named, the first brings 5 stamina and the
            // second waits.
            if (account.Info.staminaReceiveCount < mostADay && ulong.TryParse(id, out var player) && account.StaminaGifts.Remove(player))
            {
                account.Info.stamina += giftStamina;
                account.Info.staminaReceiveCount++;
                taken.Add(id);
            }
        }

        Note(account, taken, (StorageTarget.Private, "stamina_recv"));
        return new CallbackReceiveFriendStamina
        {
            friends = taken,
            stamina = account.Info.stamina,
            staminaReceiveCount = account.Info.staminaReceiveCount,
            staminaSendCount = account.Info.staminaSendCount,
        };
    }

    /// <summary>Writes the time under a name into the notes about each friend. Who is a friend no more needs none.</summary>
    private static void Note(Account account, List<string> friends, (StorageTarget Target, string Name) note)
    {
        // One value is shared by the whole batch, so the friends noted in one call carry the same
        // millisecond.
        var now = new Value { Type = ValueType.Integer, VInt64 = account.Now.ToUnixTimeMilliseconds() };
        foreach (var friend in friends)
        {
            new FriendService(account.Services).UpdateStorageV2(ServiceKey.AppId, account.UserId, [new StorageRequest
            {
                Target = note.Target,
                Friendid = friend,
                Operators = [new ValueOperator { Pair = new ValuePair { Name = note.Name, Value = now } }],
            }]);
        }
    }
}
