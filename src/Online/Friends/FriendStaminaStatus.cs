using System;
using pbs;

namespace Brindlex;

/// <summary>When stamina last went between the player and a friend, in local time; the minimum for never.</summary>
public sealed class FriendStaminaStatus
{
    /// <summary>The player sent some.</summary>
    public DateTime sendMarkTime;

    /// <summary>The friend sent some.</summary>
    public DateTime sendTime;

    /// <summary>The player took the friend's.</summary>
    public DateTime recvTime;

    public bool online;

    public FriendStaminaStatus()
    {
    }

    public FriendStaminaStatus(FriendItem friend)
    {
        online = friend.Online;
        foreach (var note in friend.Values ?? [])
        {
            var time = ServerTimeManager.ConvertJavaLongtimeToDatetime(note.Value?.VInt64 ?? 0);
            switch (note.Name)
            {
                case "stamina_sendmark":
                    sendMarkTime = time;
                    break;
                case "stamina_send":
                    sendTime = time;
                    break;
                case "stamina_recv":
                    recvTime = time;
                    break;
            }
        }
    }

    /// <summary>Once a day.</summary>
    /// <param name="today">When it began.</param>
    public bool CanSend(DateTime today) => sendMarkTime < today;

    /// <summary>Only on the day on which it was sent.</summary>
    public bool CanReceive(DateTime today) => sendTime >= today && sendTime < today.AddDays(1) && recvTime < today;
}
