using System;
using System.Collections.Generic;
using System.Linq;
using Common;
using pbs;
using purchase;

namespace Brindlex;

// Friends send each other stamina, once a day. The logic server books it; the list of friends tells when it was.
public sealed partial class KMBFriendsManager
{
    private const string staminaMessage = "stamina_send";

    /// <summary>What the player wants sent and taken while an earlier gift is under way.</summary>
    private readonly Queue<Action> gifts = [];

    private int staminaSendCount;
    private bool giving;

    /// <summary>Gifts taken today.</summary>
    public int StaminaReceiveCount { get; private set; }

    private static TaskService LogicService => ServiceNetworkManager.Instance.Service;

    /// <summary>Today's gifts as the server has counted them.</summary>
    public void InitData(int inStaminaSendCount, int inStaminaReceiveCount)
    {
        (staminaSendCount, StaminaReceiveCount) = (inStaminaSendCount, inStaminaReceiveCount);
        Log.Info($"KMBFriendsManager InitData staminaSendCount {staminaSendCount} staminaReceiveCount {StaminaReceiveCount}");
    }

    public bool IsCanSendStamina(string friendID) =>
        staminaSendCount < maxFriendCount && friendsStaminaStatus.TryGetValue(friendID, out var status) && status.CanSend(ServerTimeManager.Instance.Today);

    public bool IsCanReveiveStamina(string friendID) =>
        StaminaReceiveCount < maxFriendCount && friendsStaminaStatus.TryGetValue(friendID, out var status) && status.CanReceive(ServerTimeManager.Instance.Today);

    public List<string> GetCanSendFriendsStamina() => [.. friendsStaminaStatus.Keys.Where(IsCanSendStamina)];

    public List<string> GetCanReveiveFriendsStamina() => [.. friendsStaminaStatus.Keys.Where(IsCanReveiveStamina)];

    /// <summary>The message tells that stamina was sent.</summary>
    public static bool IsStaminaSendMsg(string str) => str?.StartsWith(staminaMessage, StringComparison.Ordinal) == true;

    /// <summary>Logs when stamina went between the player and each friend, if the friends' service has it under these names. Our servers call it <c>stamina_send</c> and the like, so no time is found there.</summary>
    /// <param name="cb">Told false when there are no friends.</param>
    public void GetFriendStorage(Action<bool> cb)
    {
        if (friendsStaminaStatus.Count == 0)
        {
            cb?.Invoke(false);
            return;
        }

        string[] keys = ["stamina.send", "stamina.recv", "stamina.sendmark"];
        friendService.GetStorageAsync([.. friendsStaminaStatus.Keys.Select(id => new StorageFetch { Target = StorageTarget.Private, Friendid = id, Keys = [.. keys] })], answer =>
        {
            foreach (var friend in answer.Data?.Responses ?? [])
            {
                Log.Info(friend.Friendid + (friend.Values == null ? " response.Values is null" : string.Concat(friend.Values.Select(static value =>
                    $" {value.Name} {ServerTimeManager.ConvertJavaLongtimeToDatetime(value.Value?.VInt64 ?? 0):yyyy-MM-dd HH:mm:ss}"))));
            }

            cb?.Invoke(true);
        });
    }

    /// <summary>Sends and takes all that can be.</summary>
    /// <returns>False when there is nothing.</returns>
    public bool OneKeyRequset(Action<bool> cb)
    {
        var (send, receive) = (GetCanSendFriendsStamina(), GetCanReveiveFriendsStamina());
        if (send.Count == 0 && receive.Count == 0)
        {
            return false;
        }

        Give(cb, send, receive);
        return true;
    }

    /// <param name="cb">Told whether it went.</param>
    public void SendFriendStamina(string friendID, Action<bool> cb) => Give(cb, [friendID], []);

    public void ReceiveFriendStamina(string friendID, Action<bool> cb) => Give(cb, [], [friendID]);

    /// <summary>First what is sent, then what is taken, then the friends are told. Another one that comes meanwhile waits, and does what is still possible.</summary>
    private void Give(Action<bool> cb, List<string> send, List<string> receive)
    {
        if (giving)
        {
            gifts.Enqueue(() => Give(cb, send.FindAll(IsCanSendStamina), receive.FindAll(IsCanReveiveStamina)));
            return;
        }

        giving = true;
        Send(send, sent => Receive(receive, received =>
        {
            if (sent.Count == 0 && received.Count == 0)
            {
                End(0, 0);
                return;
            }

            GetFriendList(FriendListType.Friends, _ => Tell(sent, () => End(sent.Count, received.Count)));
        }));

        void End(int sent, int received)
        {
            Log.Info($"last resultSendFriends {sent} resultReceiveFriends {received}");
            giving = false;
            cb?.Invoke(sent + received > 0);
            if (!giving && gifts.TryDequeue(out var next))
            {
                next();
            }
        }
    }

    private void Send(List<string> friends, Action<List<string>> done)
    {
        if (friends.Count == 0)
        {
            done([]);
            return;
        }

        LogicService.SendFriendStaminaAsync(new PlayerRequestSendFriendStamina { friends = friends }, (head, reply) =>
        {
            var sent = head.Errno == 0 ? reply.friends ?? [] : [];
            Log.Info(head.Errno != 0 ? $"SendFriendStamina error {head.Errno}" : reply.friends == null ? "SendFriendStamina null " : $"SendFriendStamina count {sent.Count}");
            done(sent);
        });
    }

    private void Receive(List<string> friends, Action<List<string>> done)
    {
        if (friends.Count == 0)
        {
            done([]);
            return;
        }

        LogicService.ReceiveFriendStaminaAsync(new PlayerRequestReceiveFriendStamina { friends = friends }, (head, reply) =>
        {
            var received = head.Errno == 0 ? reply.friends ?? [] : [];
            if (received.Count > 0)
            {
                StaminaReceiveCount = reply.staminaReceiveCount;
                StaminaManager.Instance.SetStamina(reply.stamina);
            }

            Log.Info(head.Errno != 0 ? $"ReceiveFriendStamina error {head.Errno}"
                : reply.friends == null ? "ReceiveFriendStamina null "
                : $"ReceiveFriendStamina count {received.Count} staminaReceiveCount {StaminaReceiveCount} stamina {StaminaManager.Instance.Stamina}");
            done(received);
        });
    }

    /// <summary>Those who are there hear of it at once.</summary>
    private void Tell(List<string> sent, Action done)
    {
        var there = sent.FindAll(id => friendsStaminaStatus.TryGetValue(id, out var status) && status.online);
        if (there.Count == 0)
        {
            done();
            return;
        }

        ForwardMsg(there, $"{staminaMessage}|{invoker.UserId}|{DateTime.Now.Ticks}", _ => done());
    }
}
