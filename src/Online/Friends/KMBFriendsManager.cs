using System;
using System.Collections.Generic;
using System.Linq;
using Common;
using pbs;
using wend_core;

namespace Brindlex;

public enum FriendActionResult
{
    Success = 0,
    LocalFriendFull = 1,
    RemoteFriendFull = 2,
    RejectApply = 3,

    /// <summary>Refused for another reason, such as that they are friends already.</summary>
    Fail = 4,
    NoAnswer = 5,
}

/// <summary>The player's friends, who wants to be one, and whom he has blocked. What others do comes by itself; everything else is asked for here.</summary>
public sealed partial class KMBFriendsManager
{
    public enum FriendListType
    {
        Friends = 0,
        Applys = 1,
        Blocks = 2,
        SendApplys = 3,
    }

    /// <summary>Friends that a player may have, and gifts that he may send and take in a day.</summary>
    public const int maxFriendCount = 30;

    /// <summary>What friends are told of a player with the broad screens: to him rooms are open at any level.</summary>
    internal const string BroadScreens = "broad";

    private readonly HashSet<string> sendApplysPlayerID = [];
    private readonly HashSet<string> applysPlayerID = [];
    private readonly HashSet<string> blackPlayersID = [];

    /// <summary>By the ids of all friends.</summary>
    private readonly OrderedDictionary<string, FriendStaminaStatus> friendsStaminaStatus = [];
    private readonly List<Action<OnFriendEvent>> handlers = [];

    private FriendService friendService;
    private IHttpServiceInvoker invoker;
    private int currFriendCount = -1;

    public static KMBFriendsManager Instance { get; } = new();

    /// <summary>-1 until the first list has come.</summary>
    public int CurrFriendCount
    {
        get => currFriendCount;
        private set
        {
            if (currFriendCount >= 0 && currFriendCount != value)
            {
                ServiceNetworkManager.Instance.StatisticFriend(value);
            }

            currFriendCount = value;
            Log.Info($"CurrFriendCount {value}");
        }
    }

    public IEnumerable<string> FriendIDs => friendsStaminaStatus.Keys;

    /// <summary>The last list that was asked for could not be had: that it is empty means nothing.</summary>
    public bool MissesList { get; private set; }

    public bool IsFullFriend => currFriendCount >= maxFriendCount;

    /// <summary>Somebody waits for an answer.</summary>
    public bool HasApplys => applysPlayerID.Count > 0;

    /// <summary>The session with the platform services has begun.</summary>
    /// <param name="broad">With the rooms of the broad screens.</param>
    public void Init(bool broad = false)
    {
        invoker = AppsManager.Instance.Invoker;
        AppsManager.Instance.Register<OnFriendEvent>(OnFriendEvent);
        friendService = AppsManager.Instance.Service<FriendService>();
        AppsManager.Instance.Service<AttribService>().UpdateAttribAsync(new BaseAttrib { Channel = broad ? BroadScreens : null }, static _ => { });
        giving = MissesList = false;
        gifts.Clear();

        // Another player may have been here before.
        Array.ForEach([sendApplysPlayerID, applysPlayerID, blackPlayersID], static known => known.Clear());
        friendsStaminaStatus.Clear();
        currFriendCount = -1;
    }

    public void DeInit() => (friendService, invoker) = (null, null);

    public bool IsSendApply(string friendID) => sendApplysPlayerID.Contains(friendID);

    /// <summary>Asks for one of the lists; whatever is asked for, the answer tells of all.</summary>
    /// <param name="cb">Gets the players with their names and faces; none when the list could not be had.</param>
    public void GetFriendList(FriendListType friendType, Action<List<FriendSimpleData>> cb)
    {
        if (friendService == null)
        {
            MissesList = true;
            cb?.Invoke([]);
            return;
        }

        friendService.GetFriendListAsync(answer => Take(answer, friendType, cb));
    }

    public void RegisterUpdateFriendEvent(Action<OnFriendEvent> handler)
    {
        if (!handlers.Contains(handler))
        {
            handlers.Add(handler);
        }
    }

    public void UnRegisterUpdateFriendEvent(Action<OnFriendEvent> handler) => handlers.Remove(handler);

    /// <summary>Tells a friend something; his device knows what to make of it.</summary>
    /// <param name="done">Told whether it has gone.</param>
    public void ForwardMsg(string friendID, string msg, Action<bool> done) => ForwardMsg([friendID], msg, done);

    private void ForwardMsg(List<string> friends, string msg, Action<bool> done) =>
        friendService.ForwardMsgAsync(friends, msg, answer =>
        {
            Log.Info("ForwardMsgAsync:" + Outcome(answer));
            done(Succeeded(answer));
        });

    private void OnFriendEvent(OnFriendEvent friendEvent)
    {
        // What friends write to each other stands in no log.
        Log.Info($"~~~~~OnFriendEvent {friendEvent.FriendEvent} Accept: {friendEvent.Accept} FriendID: {friendEvent.Friendid}");
        switch (friendEvent.FriendEvent)
        {
            case FriendEventType.FE_Apply:
                applysPlayerID.Add(friendEvent.Friendid);
                break;
            case FriendEventType.FE_Deleted:
                friendsStaminaStatus.Remove(friendEvent.Friendid);
                break;
            case FriendEventType.FE_Blocked:
                blackPlayersID.Add(friendEvent.Friendid);
                break;
        }

        foreach (var handler in handlers.ToArray())
        {
            handler(friendEvent);
        }
    }

    private void Take(Response<GetFriendListReply> answer, FriendListType friendType, Action<List<FriendSimpleData>> cb)
    {
        Log.Info("GetFriendList:" + Outcome(answer));
        MissesList = !Succeeded(answer) || answer.Data?.Friends == null;
        if (MissesList)
        {
            cb?.Invoke([]);
            return;
        }

        var lists = answer.Data.Friends;
        CurrFriendCount = lists.Friends?.Count ?? 0;
        if (friendType == FriendListType.Friends)
        {
            friendsStaminaStatus.Clear();
            lists.Friends?.ForEach(friend => friendsStaminaStatus[friend.Friendid] = new FriendStaminaStatus(friend));
        }

        Replace(applysPlayerID, lists.Applys?.Select(static apply => apply.Friendid));
        Replace(blackPlayersID, lists.Blacks?.Select(static black => black.Friendid));
        Replace(sendApplysPlayerID, lists.SendApplys?.Select(static apply => apply.Friendid));
        LookUp(
            friendType switch
            {
                FriendListType.Friends => lists.Friends?.ConvertAll(friend => AddFriendSimpleData(friend.Friendid, friend)),
                FriendListType.Applys => lists.Applys?.ConvertAll(apply => AddFriendSimpleData(apply.Friendid)),
                FriendListType.Blocks => lists.Blacks?.ConvertAll(black => AddFriendSimpleData(black.Friendid)),
                _ => null,
            } ?? [], cb);
    }

    private static void Replace(HashSet<string> known, IEnumerable<string> ids)
    {
        known.Clear();
        known.UnionWith(ids ?? []);
    }

    /// <summary>Whatever stands between the game and the services may refuse a call without a word.</summary>
    private static bool Succeeded<T>(Response<T> answer) => answer.Code == 0 && string.IsNullOrEmpty(answer.Error);

    private static string Outcome<T>(Response<T> answer) => Succeeded(answer) ? "Success" : answer.Error;
}
