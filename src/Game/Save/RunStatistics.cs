/*
 * Keeps a run's counters in two sets of the current save, the local player's and everyone else's,
 * and passes events on to the network statistics and the unlock rules. Continue has to come before
 * OnFloorStart, which uses up the saved run; OnFloorEnd closes a finished floor, and OnGameOver
 * closes the run. Two further sets hold the counts as they stood when the current floor began, for
 * Keep and OfFinishedFloors. IsNew holds back lifelong counts while an online battle repeats
 * frames that were counted already.
 */
using System;
using System.Collections.Generic;
using GameLogic;

namespace Brindlex;

/// <summary>Counts into the player's save. What others do in a run is counted apart, and a replay counts nothing.</summary>
public sealed class RunStatistics : IRunStatistics
{
    /// <summary>
    /// The run's counts without the current floor. OnFloorEnd renews both sets, and OnFloorStart
    /// fills them from a saved run.
    /// </summary>
    private readonly StatSaveData ownBefore = new();
    private readonly StatSaveData othersBefore = new();
    /// <summary>
    /// Set by Continue and taken by the next OnFloorStart, which sets it back to null; GoesOn is
    /// true only in between.
    /// </summary>
    private ContinueGameData continued;

    /// <summary>What the floor took before the run was left, as far as the battle no longer knows.</summary>
    private int secondsBefore;

    /// <summary>
    /// Rooms of this floor explored before the run was left and not listed by the game now. Zero
    /// unless the floor itself is resumed.
    /// </summary>
    private int roomsBefore;

    /// <summary>The last frame that was counted before the player lost the battle and came back.</summary>
    private uint? repeatsUntil;

    /// <summary>The run goes on at the door of a room that counts already.</summary>
    private bool knowsNextRoom;

    /// <summary>The floor began from a saved run.</summary>
    public bool IsContinued { get; private set; }

    /// <summary>The floor that is about to begin belongs to a saved run.</summary>
    public bool GoesOn => continued != null;

    /// <summary>The player was in this battle with others before.</summary>
    public static bool IsKnownBattle => GameLogic.GameManager.Instance.IsOnline && Save.countedBattle == Services.BattleLink.BattleID;

    /// <summary>The next floor takes over what a saved run had counted. None for a run that was left.</summary>
    public void Continue(ContinueGameData run)
    {
        continued = run;
        // With an account, RunProfile adds found cassettes here and not to the balance, so a
        // resumed run has to start from its saved number. A null run sets it to 0.
        Save.FoundCassettes = run != null && Network.HasAccount ? run.selfStatData.stat_OneGameGetCassette.intValue : 0;
    }

    /// <summary>Writes down what the run has counted so far.</summary>
    public void Keep(ContinueGameData run)
    {
        var game = GameLogic.GameManager.Instance;
        run.selfStatData.RestoreOneGameStat(Save.statData);
        run.teamStatData.RestoreOneGameStat(Save.teammateStatData);
        // The counts from the floor's start are kept beside the current ones. Without them, a run
        // resumed in mid-floor could no longer tell what its finished floors had brought.
        run.selfStatBefore.RestoreOneGameStat(ownBefore);
        run.teamStatBefore.RestoreOneGameStat(othersBefore);
        run.selfStatData.RestoreOneFloorStat(Save.statData);
        run.teamStatData.RestoreOneFloorStat(Save.teammateStatData);
        // On the way to the next floor the old one is closed, so its seconds and rooms are written
        // as 0 and the next floor starts from nothing.
        run.isOnFloor = !game.IsGoingNextFloor;
        // Includes earlier visits: with 40 seconds from before and 25 on the timer, 65 are kept.
        run.floorSeconds = run.isOnFloor ? secondsBefore + (int)LogicTimer.Get().CurTime : 0;
        run.floorRooms = run.isOnFloor ? roomsBefore + game.allExploredScenes.Count : 0;
    }

    private static ServiceNetworkManager Network => ServiceNetworkManager.Instance;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    private static bool IsReplay => GameLogic.BattleData.Instance.isReplay;

    public void Count(Player player, string name, int amount)
    {
        // Names that begin with "stat_One" belong to the run or floor and count in repeated frames
        // too, since the run is counted anew. Others need IsNew, which is not even called for the
        // first kind. A name that Find does not know changes nothing.
        var isOfRun = name.StartsWith("stat_One", StringComparison.Ordinal);
        if (!IsReplay && (isOfRun || IsNew()) && Of(player).Find<StatData>(name) is { } counter)
        {
            counter.intValue += amount;
        }
    }

    public void CountById(Player player, string name, int id, int amount)
    {
        // An id without an entry starts from 0. There is no exception for counts of the run here:
        // repeated frames are left out whatever the name.
        if (!IsReplay && IsNew() && Of(player).Find<Dictionary<int, int>>(name) is { } counts)
        {
            counts[id] = counts.GetValueOrDefault(id) + amount;
        }
    }

    /// <summary>
    /// Reads the local player's set only; an unknown name gives 0.
    /// </summary>
    public int Get(string name) => Save.statData.Find<StatData>(name)?.intValue ?? 0;

    public bool IsInList(Player player, string name, int id) => Of(player).Find<ICollection<int>>(name)?.Contains(id) == true;

    public void AddToList(Player player, string name, int id)
    {
        // The list is found by name, and an unknown name is passed over. AddOnce leaves it alone
        // during a replay.
        if (Of(player).Find<ICollection<int>>(name) is { } ids)
        {
            AddOnce(ids, id);
        }
    }

    public void OnUseRelic(Player player, string relic) => AddOnce(Of(player).interactedRelic, relic);

    public void OnFloorStart(int episode, int rifts)
    {
        if (IsReplay)
        {
            return;
        }

        Network.StatisticLevelStart();
        // True only for a run left in the middle of a floor. One saved between floors brings its
        // counts along but starts this floor like any other.
        var goesOn = continued is { isOnFloor: true };
        // Takes off what the timer shows already, so that it is not counted twice: with 90 seconds
        // saved and 30 on the timer, 60 remain, and 60 + 30 is 90 again. The rooms are treated the
        // same way.
        secondsBefore = goesOn ? Math.Max(0, continued.floorSeconds - (int)LogicTimer.Get().CurTime) : 0;
        roomsBefore = goesOn ? Math.Max(0, continued.floorRooms - GameLogic.GameManager.Instance.allExploredScenes.Count) : 0;
        if (continued != null)
        {
            // In mid-floor the saved counts include part of this floor, so the sets from its start
            // are used. Between floors the saved counts are themselves the state at the start.
            ownBefore.RestoreOneGameStat(goesOn ? continued.selfStatBefore : continued.selfStatData);
            othersBefore.RestoreOneGameStat(goesOn ? continued.teamStatBefore : continued.teamStatData);
        }

        // Has to run before continued is cleared, as both the arguments and IsContinued are read
        // from it.
        StartFloor(Save.statData, continued?.selfStatData);
        StartFloor(Save.teammateStatData, continued?.teamStatData);
        IsContinued = continued != null;
        continued = null;
        // If the game lists no explored room yet, the first one reported is the room the player
        // stood at, and OnExploreRoom skips it once.
        knowsNextRoom = goesOn && GameLogic.GameManager.Instance.allExploredScenes.Count == 0;

        // A saved run replaces the run's counts, episode 1 without one clears them, and a later
        // episode goes on with what is there.
        void StartFloor(StatSaveData statistics, StatSaveData before)
        {
            if (before != null)
            {
                statistics.RestoreOneGameStat(before);
            }
            else if (episode == 1)
            {
                statistics.ResetOneGameStat();
            }

            statistics.ResetOneRoomStat();
            if (goesOn)
            {
                // Its rifts are counted already, and nobody makes a wound undone by leaving.
                statistics.RestoreOneFloorStat(before);
                return;
            }

            // Rifts left over from earlier floors stay in the sum: 1 left and 2 new ones make 3.
            // The counters of the floor itself start again.
            statistics.stat_OneGameRiftLeftCount.intValue += rifts;
            statistics.stat_OneFloorFinishRiftCount.intValue = 0;
            statistics.ResetOneFloorStat();
        }
    }

    /// <summary>What the run had counted when its last floor ended.</summary>
    public ContinueGameData OfFinishedFloors()
    {
        // Built from the sets of the floor's start, so whatever the unfinished floor has counted
        // is missing from it.
        var run = new ContinueGameData { route = LogicSceneChangeManager.Instance.RouteCollectionData };
        run.selfStatData.RestoreOneGameStat(ownBefore);
        run.teamStatData.RestoreOneGameStat(othersBefore);
        return run;
    }

    public void OnFloorEnd(int seconds, int exploredRooms)
    {
        if (!IsReplay)
        {
            // Must come before the copies below, or the finished floor's time and rooms would be
            // missing from the state at the start of the next one.
            CountFloor(seconds, seconds, exploredRooms);
            Save.statData.stat_OneGameRiftLeftCount_LastFloor.intValue = Save.statData.stat_OneGameRiftLeftCount.intValue;
            ownBefore.RestoreOneGameStat(Save.statData);
            othersBefore.RestoreOneGameStat(Save.teammateStatData);
            Network.OnGoToNextLevel();
        }
    }

    /// <summary>
    /// Closes a floor in the player's own set. The first number goes into the run's total and the
    /// second into the list of floors; they may differ at the end of a run. With 60 seconds and 2
    /// rooms from before, 30 seconds in both and 3 rooms, the total grows by 90 and the lists get
    /// 90 and 5.
    /// </summary>
    private void CountFloor(int seconds, int floorSeconds, int exploredRooms)
    {
        exploredRooms += roomsBefore;
        var own = Save.statData;
        own.stat_OneGamePlaytime.intValue += secondsBefore + seconds;
        own.stat_OneGameRoomExploredEveryLevel.Add(exploredRooms);
        own.stat_OneGamePlaytimeEveryLevel.Add(secondsBefore + floorSeconds);
    }

    public void OnExploreRoom(Player player, Scene room)
    {
        // The counter's name ends in the episode, such as stat_exploreRoomCount3. An episode
        // without a counter is passed over.
        if (!IsReplay && !knowsNextRoom && IsNew() && Of(player).stat_DicForStat.TryGetValue("stat_exploreRoomCount" + LogicSceneChangeManager.Instance.Episode, out var count))
        {
            count.intValue++;
        }

        // Cleared after the first room, so that no more than one is skipped.
        knowsNextRoom = false;
        if (player == GameLogic.GameManager.Instance.GetLocalPlayer())
        {
            // Group 0 is reported when there is no room flow.
            Network.StatisticRoomStart(GameLogic.GameManager.Instance.RoomFlow?.GetCurrBattleGroupID() ?? 0, room.SpawnerDataType == ESpawnerDataType.Boss);
        }

        UnlockManager.Instance.OnExploreRoom(room, player);
    }

    public void OnEnterRoom() => Network.OnGoToNextRoom();

    public void OnRoomStart()
    {
        Save.statData.ResetOneRoomStat();
        Save.teammateStatData.ResetOneRoomStat();
    }

    public void OnRoomClean(Player player, Scene room) => UnlockManager.Instance.OnRoomClean(player, room);

    public void OnMeetSceneExtension(Player player, int id)
    {
        // Kept in the local player's set, whichever player is passed in.
        AddOnce(Save.statData.meetAllSceneExtension, id);
        UnlockManager.Instance.GetSceneExtension(player, id);
    }

    public void OnBuyItem(Player player, Scene room) => UnlockManager.Instance.OnBuyItem(player, room);

    public void OnHpReduce(Player player, int amount)
    {
        if (amount > 0)
        {
            // Run and floor have separate counters because the second starts again with each new
            // floor. Both names begin with "stat_One", so repeated frames count.
            Count(player, nameof(StatSaveData.stat_OneGameHpReduce), amount);
            Count(player, nameof(StatSaveData.stat_OneFloorHpReduce), amount);
        }

        UnlockManager.Instance.OnHpReduce(player);
    }

    public void OnHoldWeapon(Player player, int rootAsset, int level, int seconds) => Network.StatisticHoldWeapon(rootAsset, level, seconds);

    public void OnHoldItem(Player player, int rootAsset, int level, int seconds) => Network.StatisticHoldItem(rootAsset, level, seconds);

    /// <summary>
    /// Forwards only what the local player does. Chips and appearing weapons pass on all values,
    /// while the other events read values[0], so the caller has to give at least one. An event
    /// without a case does nothing.
    /// </summary>
    public void Report(Player player, RunEvent what, string from, string detail, params ReadOnlySpan<int> values)
    {
        if (IsReplay || player != GameLogic.GameManager.Instance.GetLocalPlayer())
        {
            return;
        }

        switch (what)
        {
            case RunEvent.ChipAppear:
                Network.StatisticChipAppear(values, from, detail);
                break;
            case RunEvent.ChipTaken:
                Network.StatisticPickBuyChip(values, from, detail);
                break;
            case RunEvent.WeaponAppear:
                Network.StatisticWeaponAppear(values, from, detail);
                break;
            case RunEvent.WeaponTaken:
                Network.StatisticWeaponPickup(values[0], from, detail);
                break;
            case RunEvent.AssetUsed:
                Network.StatAssetUsed(values[0]);
                break;
            case RunEvent.HeartTaken:
                Network.StatisticPickHeart(values[0]);
                break;
            case RunEvent.CoinSpent:
                Network.StatisticUseCoin(values[0], from, detail);
                break;
            case RunEvent.CoinPicked:
                Network.StatisticCoinPickup(values[0], from, detail);
                break;
            case RunEvent.Dead:
                Network.StatisticDead(values[0]);
                break;
        }
    }

    public void OnLevelPassed(int level)
    {
        var passed = Save.statData.stat_MaxPassedLevel;
        // The mark only rises: after level 5, passing level 3 leaves it at 5. In a replay the old
        // value is written back.
        passed.intValue = IsReplay ? passed.intValue : Math.Max(passed.intValue, level);
    }

    public void OnGameOver(GameOverType type, int seconds, int floorSeconds, int exploredRooms)
    {
        if (IsReplay)
        {
            return;
        }

        var own = Save.statData;
        var game = GameLogic.GameManager.Instance;
        var passed = type == GameOverType.MissionComplete;
        // Stands before the tutorial check, so a tutorial still gets its time and rooms, but no
        // play count, unlocks or reward.
        CountFloor(seconds, floorSeconds, exploredRooms);
        if (game.gameMode == GameLogic.GameManager.GameMode.Tutorial)
        {
            return;
        }

        Network.OnGameOver(type);
        own.stat_PlayCount.intValue++;
        if (passed)
        {
            own.stat_MissionComplete.intValue++;
            // Keeps the highest difficulty ever completed, so an easier run later does not lower
            // it.
            own.stat_maxPassedDifficulty.intValue = Math.Max(own.stat_maxPassedDifficulty.intValue, (int)game.CurrGameDifficulty);
            UnlockManager.Instance.OnGameComplete(game.GetLocalPlayer());
            UnlockManager.Instance.OnToNextLevel(game.GetLocalPlayer(), LogicSceneChangeManager.Instance.Episode);
        }
        else
        {
            UnlockManager.Instance.OnGameFail(game.GetLocalPlayer());
        }

        if (GameLogic.BattleData.Instance.CurrentPlayerIndex == 0)
        {
            Save.initialObelisk.generated = "";
        }

        // Comes last because RunReport and RunAward read the counts written above; earlier, they
        // would miss the last floor.
        PlatformSaveDataManager.Instance.GameOver(game, passed);
    }

    /// <summary>Whoever comes back to a battle with others has its floor played once more. The run is counted anew by that, but not his life.</summary>
    private bool IsNew()
    {
        // Offline no frame is played twice for the save, so everything is new.
        var game = GameLogic.GameManager.Instance;
        if (!game.IsOnline)
        {
            return true;
        }

        var frame = game.GetFrameNum();
        // A battle seen for the first time starts its marks at the current frame. They stand in
        // the save, so another instance of this class finds them too.
        if (!IsKnownBattle)
        {
            (Save.countedBattle, Save.countedFrame, repeatsUntil) = (Services.BattleLink.BattleID, frame, null);
        }

        // A frame below the highest counted one shows that the battle is being repeated. If 500
        // was counted and play resumes at 200, frames up to 500 give false and 501 is the first
        // new one. The highest frame never sinks within a battle, so leaving again during the
        // repeat does not shorten it.
        repeatsUntil = frame < Save.countedFrame ? Save.countedFrame : repeatsUntil;
        Save.countedFrame = Math.Max(frame, Save.countedFrame);
        return repeatsUntil == null || frame > repeatsUntil;
    }

    /// <summary>What no player did counts with the others.</summary>
    private static StatSaveData Of(Player player) => player is { IsLocalPlayer: true } ? Save.statData : Save.teammateStatData;

    /// <summary>What is only watched again is no news.</summary>
    private static void AddOnce<T>(ICollection<T> known, T entry)
    {
        if (!IsReplay)
        {
            StatSaveData.AddOnce(known, entry);
        }
    }
}
