/*
 * Gathers what happens in a run as named events and uploads them one at a time. The Statistic
 * methods mostly go through Send, which turns values into text, and StatisticAsync, which adds the
 * state of the run and puts the event in the queue of its floor, its room or the upload.
 * OnGoToNextRoom, OnGoToNextLevel and OnGameOver move waiting events to the upload queue, from
 * which UpdateStatistics takes them as Update calls it in each frame. Coins are summed apart until
 * the next floor. A failed upload puts its event back.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using GameLogic;
using purchase;
using BattleData = GameLogic.BattleData;

namespace Brindlex;

public enum StatisticSendType
{
    /// <summary>Held until the floor ends.</summary>
    Level = 0,

    /// <summary>Held until the room ends.</summary>
    Room = 1,
    /// <summary>
    /// Joins the upload queue at once, but still waits behind whatever is already there.
    /// </summary>
    Immidiate = 2,
}

// What happens in runs, told to the server as named events, one each half second. Nothing in the game depends on it.
public sealed partial class ServiceNetworkManager
{
    private const string Stat_Topic_Custom_Prefix = "arpg_custom_client";
    /// <summary>
    /// In seconds. A full upload queue of 1000 events thus needs at least 500 seconds to empty.
    /// </summary>
    private const float uploadInterval = 0.5f;

    /// <summary>What a long time without a connection may gather.</summary>
    private const int mostEvents = 1000;

    private readonly Queue<TaskData> currentLevelQueue = [];
    private readonly Queue<TaskData> currentRoomQueue = [];
    /// <summary>
    /// Uploads are taken from this queue alone; the other two empty into it, and failed uploads
    /// return to it.
    /// </summary>
    private readonly Queue<TaskData> currentTaskQueue = [];

    /// <summary>Coins picked up on this floor, by where they came from.</summary>
    private readonly Dictionary<(string From, string Detail), int> pickedCoins = [];

    private float uploadTime;

    private static GameLogic.GameManager Game => GameLogic.GameManager.Instance;

    /// <summary>
    /// Writes the common fields into the caller's own map, which then stays in the queue. A caller
    /// must therefore pass a new map for each event and leave it alone afterwards; a field of the
    /// same name is overwritten.
    /// </summary>
    public void StatisticAsync(string topic, Dictionary<string, string> map, StatisticSendType sendType)
    {
        if (BattleData.Instance.isReplay || Game.gameMode == GameLogic.GameManager.GameMode.Tutorial)
        {
            return;
        }

        var floors = LogicSceneChangeManager.Instance;
        map["app_version"] = BuildVersionConfig.Instance.revision;
        map["debug"] = "0";
        map["battle_id"] = Text(BattleNet.Instance.BattleID);
        map["from_mode"] = Game.gameMode.ToString();
        map["difficult"] = Game.CurrGameDifficulty.ToString();
        map["chapter"] = Text(floors.Chapter);
        map["episode"] = Text(floors.Episode);
        // Without a room flow or its save data the event goes without room_index.
        if (Game.RoomFlow?.GetRoomFlowSaveData() is { } flow)
        {
            map["room_index"] = Text(flow.roomIndex);
        }

        map["frame_number"] = Text(Game.GetFrameNum());
        // -1 means that there is no local player.
        map["hero_id"] = Text(Game.GetLocalPlayer()?.Data.heroIndex ?? -1);
        // Immidiate, and any value that the enum does not name, goes to the upload queue.
        Add(sendType switch { StatisticSendType.Level => currentLevelQueue, StatisticSendType.Room => currentRoomQueue, _ => currentTaskQueue }, new TaskData(topic, map));
    }

    /// <summary>An event of the platform, sent as it is.</summary>
    public void TrackEvent(string topic, Dictionary<string, string> map) => Add(currentTaskQueue, new TaskData(topic, map));

    public void StatisticChipAppear(ReadOnlySpan<int> ids, string location1, string location2) => SendIds("chipappear", ids, RootCard, location1, location2);

    public void StatisticPickBuyChip(ReadOnlySpan<int> ids, string location1, string location2) => SendIds("pickbuychip", ids, RootCard, location1, location2);

    public void StatisticWeaponAppear(ReadOnlySpan<int> ids, string location1, string location2) => SendIds("weaponappear", ids, RootAsset, location1, location2);

    public void StatisticWeaponPickup(int id, string location1, string location2) =>
        Send("weaponpickup", StatisticSendType.Room, ("id", RootAsset(id)), ("location1", location1), ("location2", location2));

    public void StatisticPickHeart(int id) => Send("pickheart", StatisticSendType.Room, ("id", id));

    public void StatisticHoldWeapon(int rootID, int level, int duration) => Send("holdweapon", StatisticSendType.Level, ("id", rootID), ("level", level), ("duration", duration));

    public void StatisticHoldItem(int rootID, int level, int duration) => Send("holditem", StatisticSendType.Level, ("id", rootID), ("level", level), ("duration", duration));

    public void StatisticUseCoin(int cost, string location1, string location2) =>
        Send("usecoin", StatisticSendType.Level, ("cost", cost), ("location1", location1), ("location2", location2));

    /// <summary>Sent in one sum for each place when the floor ends.</summary>
    public void StatisticCoinPickup(int num, string location1, string location2) =>
        pickedCoins[(location1, location2)] = pickedCoins.GetValueOrDefault((location1, location2)) + num;

    /// <summary>
    /// Analytics hears of the start at once, while the event waits in the floor's queue and is
    /// uploaded only after the floor has ended.
    /// </summary>
    public void StatisticLevelStart()
    {
        AnalyticsManager.Instance.OnBattleStart();
        Send("levelstart", StatisticSendType.Level, ("player_num", BattleData.playCount), ("used_cassette", PlayerSaveData.Current.UsedCassette));
    }

    public void StatisticRoomStart(int battleGroup, bool isBossRoom) => Send("roomstart", StatisticSendType.Immidiate, ("is_boss", isBossRoom), ("battle_group", battleGroup));

    public void StatisticClickAd(string adType)
    {
        AnalyticsManager.Instance.OnClickAd(adType);
        Send("clickad", StatisticSendType.Immidiate, ("ad_name", adType));
    }

    public void StatisticRoomSelect(IEnumerable<Table.SceneDropType> types, int selectIndex) =>
        Send("roomselect", StatisticSendType.Level, ("types", string.Join('|', types)), ("select_index", selectIndex));

    public void StatisticDead(int battleGroup) => Send("dead", StatisticSendType.Level, ("battle_group", battleGroup));

    public void StatisticFriend(int friendNum) => Send("friend", StatisticSendType.Level, ("friend_num", friendNum));

    /// <summary>
    /// A request of its own, outside the queues and the check for replays. HasAccount is asked and
    /// not CanSendInfo, because it stays true while only the connection is lost.
    /// </summary>
    public void StatAssetUsed(int id)
    {
        if (HasAccount)
        {
            // Several may come to his hand at once, and many while the line is gone.
            Service.StatAssetUsedAsync(new PlayerRequestStatAssetUsed { assetId = id }, keepOneInstance: false);
        }
    }

    /// <summary>
    /// Without a local player the events stay in the room's queue until a later call finds one.
    /// </summary>
    public void OnGoToNextRoom()
    {
        if (Game.GetLocalPlayer() != null)
        {
            MoveAll(currentRoomQueue);
        }
    }

    /// <summary>
    /// The coin sums go first because EndLevel clears them before anything else; they join the
    /// room's queue, which EndLevel then empties. Picking up 3 and then 4 coins at one place gives
    /// a single event with num 7.
    /// </summary>
    public void OnGoToNextLevel()
    {
        if (Game.GetLocalPlayer() != null)
        {
            foreach (var ((from, detail), coins) in pickedCoins)
            {
                Send("coinpickup", StatisticSendType.Room, ("num", coins), ("location1", from), ("location2", detail));
            }
        }

        EndLevel(true);
    }

    public void OnGameOver(GameOverType type) => EndLevel(type == GameOverType.MissionComplete);

    private void EndLevel(bool passed)
    {
        // Cleared even without a player, so that the next floor counts from zero.
        pickedCoins.Clear();
        if (Game.GetLocalPlayer() is not { } player)
        {
            return;
        }

        // Must come before the queues are moved below, so that whatever events these calls raise
        // for the floor leave together with it.
        player.Weapon?.StatUseDuration();
        Array.ForEach(player.Items, static item => item?.StatUseDuration());
        if (Game.gameMode is GameLogic.GameManager.GameMode.SinglePlayer or GameLogic.GameManager.GameMode.MultiPlayer)
        {
            AnalyticsManager.Instance.OnBattleEnd(passed);
            Send("levelcomplete", StatisticSendType.Level, ("passed", passed), ("used_cassette", PlayerSaveData.Current.UsedCassette));
        }

        // Floor events go ahead of room events, so the order of upload is not the order in which
        // things happened; frame_number still tells that.
        MoveAll(currentLevelQueue);
        MoveAll(currentRoomQueue);
    }

    private void UpdateStatistics(float deltaTime)
    {
        uploadTime += deltaTime;
        if (uploadTime < uploadInterval)
        {
            return;
        }

        // Set to zero, not reduced by the interval: after a frame of 2 seconds one event goes, not
        // four.
        uploadTime = 0;
        // CanSendInfo comes first so that nothing is taken out while the line is down. An event
        // without a topic is taken out and dropped.
        if (CanSendInfo && currentTaskQueue.TryDequeue(out var next) && !string.IsNullOrEmpty(next.topicName))
        {
            Upload(next);
        }
    }

    /// <summary>
    /// The callback holds on to its own event, so a failure returns just that one. It goes to the
    /// back of the queue, and is lost if the queue has filled up meanwhile.
    /// </summary>
    private void Upload(TaskData info) => Service.StatisticAsync(
        new PlayerRequestStatistic { eventName = info.topicName, eventDataStr = info.map },
        (head, _) =>
        {
            if (head.Errno != 0)
            {
                Add(currentTaskQueue, info);
            }
        },
        false);

    /// <summary>
    /// An id that the table does not know is reported as it is.
    /// </summary>
    private static int RootCard(int id) => UpgradeCardDatabase.Instance.Get(id)?.RootCardID ?? id;

    private static int RootAsset(int id) => AssetDatabase.Instance.Get(id)?.RootAssetID ?? id;

    /// <summary>
    /// The invariant culture keeps numbers independent of the device's language. A true becomes
    /// "True", a null an empty text.
    /// </summary>
    private static string Text(object value) => Convert.ToString(value, CultureInfo.InvariantCulture);

    /// <summary>
    /// Reports the root ids in the given order, repeats included: ids 12 and 13 with the roots 10
    /// and 13 give "10|13". An empty list sends nothing.
    /// </summary>
    private void SendIds(string topic, ReadOnlySpan<int> ids, Func<int, int> root, string location1, string location2)
    {
        if (ids.Length > 0)
        {
            Send(topic, StatisticSendType.Room, ("ids", string.Join('|', ids.ToArray().Select(root))), ("location1", location1), ("location2", location2));
        }
    }

    /// <summary>
    /// Keys must differ within one call, since Add throws on a repeat. The topic levelstart leaves
    /// as arpg_custom_client_levelstart.
    /// </summary>
    private void Send(string topic, StatisticSendType sendType, params ReadOnlySpan<(string Key, object Value)> data)
    {
        var map = new Dictionary<string, string>();
        foreach (var (key, value) in data)
        {
            map.Add(key, Text(value) ?? "");
        }

        StatisticAsync($"{Stat_Topic_Custom_Prefix}_{topic}", map, sendType);
    }

    /// <summary>
    /// Keeps the order. A task that finds the upload queue full is dropped, since it has already
    /// left its own queue.
    /// </summary>
    private void MoveAll(Queue<TaskData> queue)
    {
        while (queue.TryDequeue(out var task))
        {
            Add(currentTaskQueue, task);
        }
    }

    /// <summary>
    /// A full queue turns the newcomer away and keeps the older events. The limit holds for each
    /// queue by itself.
    /// </summary>
    private static void Add(Queue<TaskData> queue, TaskData task)
    {
        if (queue.Count < mostEvents)
        {
            queue.Enqueue(task);
        }
    }

    private readonly record struct TaskData(string topicName, Dictionary<string, string> map);
}
