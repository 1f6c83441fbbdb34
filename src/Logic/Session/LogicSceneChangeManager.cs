using System.Linq;
using Brindlex.Table;
using pto;

namespace GameLogic;

/// <summary>Takes the players from floor to floor and keeps what a run carries along.</summary>
public partial class LogicSceneChangeManager
{
    /// <summary>Logic frames between the decision and the change, so that every device changes in the same frame.</summary>
    private const int changeDelay = 10;

    private Action fnDelayDoGoNextFloor;
    private int delayGoNextFloorFrameNum;

    /// <summary>The players still see the floor that they are leaving.</summary>
    private Action leaveFloor;
    private int leaveFloorFrameNum;

    /// <summary>The floor whose exit has been opened by the battle itself; -1 for none.</summary>
    private int openFloor = -1;

    /// <summary>The state in which the players came to a floor that has to be played again from there.</summary>
    private LogicChaseCheckPoint floorStart;

    /// <summary>Of a run that was gone on with; 0 for others.</summary>
    private uint firstSeed;

    public static LogicSceneChangeManager Instance => Battle.Current.sceneChanges;

    /// <summary>Floor events for the view.</summary>
    public OVEvent EventSystem { get; } = new(true);

    /// <summary>Loading events for the view.</summary>
    public OVEvent EventSystemLoadScene { get; } = new(true);

    public LogicChaseCheckPoint localChaseCheckPoint;

    /// <summary>Weapon with which a continued run begins, -1 for none.</summary>
    public int weaponIdCache = -1;

    /// <summary>The run's weapons are drawn from this, however often it is left before it has begun.</summary>
    public uint OfferSeed { get => firstSeed == 0 ? GameManager.Instance.gameSeed : firstSeed; set => firstSeed = value; }

    /// <summary>Chance of its own for what a run begins with: who leaves it there and comes back finds the same.</summary>
    /// <param name="number">Another one for each thing that is drawn.</param>
    public void DrawForStart(int number, Action draw)
    {
        var random = LSRandom.instance;
        LSRandom.instance = LSRandom.New(~OfferSeed + (uint)number);
        draw();
        LSRandom.instance = random;
    }

    /// <summary>What supplies rolled, so that a continued run finds the same.</summary>
    public PlayerSupplyCacheData SupplyCache { get; set; } = new();

    /// <summary>The next tear-down keeps the cached weapon and supplies.</summary>
    public bool protectFromDeInit;

    /// <summary>Floors left behind in this run.</summary>
    public int ChangeTimes { get; set; }

    /// <summary>Floor of the run, from 1.</summary>
    public int Episode => ChangeTimes + 1;

    public bool IsChangeFloor { get; set; }

    public uint CacheRandSeed { get; private set; }

    public int Chapter { get; set; } = 1;

    /// <summary>The chapter's number among those of its kind of battle.</summary>
    public int ChapterIndex => ChapterDataManager.Instance.GetChapterIndex(Chapter);

    /// <summary>Stays 1: what differs from floor to floor asks for <see cref="Episode"/>, what differs between planets for the chapter.</summary>
    public int CurrentLevel { get; set; } = 1;

    public int ProcessedGoNextFloorIndex { get; private set; } = -1;

    /// <summary>What each player carries to the next floor, by slot.</summary>
    public List<PlayerLevelSaveData> AllPlayerData { get; set; }

    public RoomFlowSaveData RoomFlowSaveData { get; set; }

    public List<ESecretRoomType> CurrSecretRoomTypes { get; } = [];

    public RouteCollectionData RouteCollectionData { get; private set; }

    public ChapterConfig ChapterConfig { get; private set; }

    public bool IsDoSelectChipFirst => Episode > 1;

    public bool IsDoSelectWeaponFirst => Episode == 1;

    /// <summary>Number of floors of the chapter.</summary>
    public int GetCurrMaxLevel => ChapterDataManager.Instance.GetMaxEpisode();

    /// <summary>Rooms of the current floor's route.</summary>
    public int GetCurrEpisodeMaxRoom => RouteCollectionData?.maxRoomOneEpisode is { } rooms && rooms.Count >= Episode ? rooms[Episode - 1] : 1;

    /// <summary>Rooms of the whole chapter; floors of a single room do not count.</summary>
    public int GetCurrChapterMaxRoom => RouteCollectionData?.maxRoomOneEpisode is { } rooms ? rooms.FindAll(static count => count > 1).Sum() : 1;

    public int GetRoomCountInPassedEpisode => RouteCollectionData?.maxRoomOneEpisode is { } rooms ? rooms.Take(Episode - 1).Sum() : 0;

    /// <summary>Counted through all floors, from 1.</summary>
    /// <param name="index">The room's own on this floor, from 0; see <see cref="RoomFlowCommon.RoomIndex"/>.</param>
    public int GetRoomNumber(int index) => GetRoomCountInPassedEpisode + index + 1;

    /// <summary>Here the run ends: the chapter's last floor, and any other whose altar has a boss to call.</summary>
    public bool IsEndLevel => Episode == GetCurrMaxLevel || BossTrigger.CurrentLevelBossID > 0;

    /// <summary>Time limit of an endless battle; 0 for none.</summary>
    public int EndlessSeconds => EndLessBattleData?.TimeStar1 ?? 0;

    /// <summary>The level that is played; none outside the endless mode.</summary>
    public Brindlex.Table.EndLessBattleData EndLessBattleData =>
        ChapterDataManager.Instance.GetBattleType(Chapter) == BattleType.Endless ? ChapterDataManager.Instance.GetEndLessBattleData(Chapter) : null;

    /// <summary>The floor's own seed: every floor has its own stream of chance.</summary>
    public uint GetRandSeed(uint seed)
    {
        CacheRandSeed = seed;
        return seed + (uint)ChangeTimes;
    }

    public void CacheData()
    {
        var rows = ChapterConfigManager.Instance.GetAllItem();
        ChapterConfig = rows.FindLast(row => row.Chapter == Chapter && row.PlayerNum == BattleData.playCount);
        if (ChapterConfig == null)
        {
            Log.Info($"can not find chapter config. chapter is {Chapter}");
            ChapterConfig = rows.Count > 0 ? rows[0] : null;
        }

        RouteCollectionData = GameManager.Instance.RoomFlow?.GetRouteCollectionData();
    }

    /// <summary>Asks for the next floor; every device of the battle does, and the first copy counts.</summary>
    public void GoNextFloor(bool isTriggerStartGame)
    {
        openFloor = ChangeTimes;

        // Also while this device catches up: where nobody else was there to ask, the exit would stay shut for ever.
        Services.BattleLink.Send(new CGoNextFloor { floor = ChangeTimes, firstGame = isTriggerStartGame }, force: true);
    }

    /// <summary>Runs a floor change whose delay is over; called in every logic frame.</summary>
    public void Update()
    {
        if (fnDelayDoGoNextFloor == null)
        {
            if (leaveFloor is { } leave && --leaveFloorFrameNum <= 0)
            {
                leaveFloor = null;
                leave();
            }

            return;
        }

        if (delayGoNextFloorFrameNum >= 1)
        {
            delayGoNextFloorFrameNum--;
            return;
        }

        var change = fnDelayDoGoNextFloor;
        fnDelayDoGoNextFloor = null;
        change();
    }

    /// <summary>Hands the floor and loading events out; called once per rendered frame.</summary>
    public void UpdateEventSystem()
    {
        EventSystem.Update();
        EventSystemLoadScene.Update();
    }

    public void ClearPendingInvoke()
    {
        EventSystem.ClearPendingInvoke();
        EventSystemLoadScene.ClearPendingInvoke();
    }

    /// <summary>Forgets the run.</summary>
    public void DeInit()
    {
        delayGoNextFloorFrameNum = 0;
        fnDelayDoGoNextFloor = leaveFloor = null;
        IsChangeFloor = false;
        CacheRandSeed = firstSeed = 0;
        ChangeTimes = 0;
        ProcessedGoNextFloorIndex = openFloor = -1;
        AllPlayerData = null;
        localChaseCheckPoint = floorStart = null;
        GameManager.Instance.Chances = [];
        CurrSecretRoomTypes.Clear();
        RoomFlowSaveData = null;
        if (!protectFromDeInit)
        {
            weaponIdCache = -1;
            SupplyCache.Clear();
        }

        protectFromDeInit = false;
    }
}
