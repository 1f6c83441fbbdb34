using System;
using System.Collections.Generic;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>Friends send each other stamina, once a day; it costs the giver nothing.</summary>
public static class FriendRules
{
    private const int giftStamina = 5;
    private const int mostADay = 30;

    public static void Register(RequestTable table)
    {
        table.NewDay += static account =>
        {
            account.Info.staminaSendCount = account.Info.staminaReceiveCount = 0;
            account.StaminaSentTo.Clear();
        };
        table.On<PlayerRequestSendFriendStamina, CallbackSendFriendStamina>(Send);
        table.On<PlayerRequestReceiveFriendStamina, CallbackReceiveFriendStamina>(Receive);
    }

    private static CallbackSendFriendStamina Send(Account account, PlayerRequestSendFriendStamina request)
    {
        var reply = new CallbackSendFriendStamina { friends = [] };
        foreach (var id in request.friends ?? [])
        {
            if (account.Info.staminaSendCount < mostADay && ulong.TryParse(id, out var player) && player != account.PlayerId
                && account.Others.Find(player) is { } friend && account.StaminaSentTo.Add(player))
            {
                friend.StaminaGifts.Add(account.PlayerId);
                account.Info.staminaSendCount++;
                reply.friends.Add(id);
            }
        }

        account.Count(Brindlex.Table.TaskIdentify.SendStamina, reply.friends.Count);
        return reply;
    }

    private static CallbackReceiveFriendStamina Receive(Account account, PlayerRequestReceiveFriendStamina request)
    {
        var taken = new List<string>();
        foreach (var id in request.friends ?? [])
        {
            if (account.Info.staminaReceiveCount < mostADay && ulong.TryParse(id, out var player) && account.StaminaGifts.Remove(player))
            {
                account.Info.stamina += giftStamina;
                account.Info.staminaReceiveCount++;
                taken.Add(id);
            }
        }

        return new CallbackReceiveFriendStamina
        {
            friends = taken,
            stamina = account.Info.stamina,
            staminaReceiveCount = account.Info.staminaReceiveCount,
            staminaSendCount = account.Info.staminaSendCount,
        };
    }
}
