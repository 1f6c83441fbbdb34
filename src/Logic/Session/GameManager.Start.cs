/*
 * Brings a battle from reset to a running floor in two separately latched steps. PreStartBattle
 * clears the load state, seeds the random source and applies each slot's start data. Once every
 * slot's record is in, CheckAllPreDataReady runs StartBattle, which builds scenes, room flow and
 * players in a fixed order. CheckLoadGameDone waits for every slot to report its loading and then
 * announces it, while CheckWaitLoadingTooLong counts frames since the reset and steps in at set
 * limits. Slots tie it together: allPrePlayerData and allPlayers are read by the same index.
 */
using CustomEvents;

namespace GameLogic;

/// <summary>The start of a floor: every player's record must be in, then the floor is built, then everyone must have loaded it.</summary>
public partial class GameManager
{
    /// <summary>Holds the floor generator. A floor that has its own adds chapter and episode: "..._4_2".</summary>
    public const string mainSceneName = "Build_RandomScene";

    /// <summary>
    /// Indexed by slot, so there must be an entry for each possible player, now four as in
    /// MAX_PLAYER_COUNT. On the way only the distances from the first entry count.
    /// </summary>
    private static readonly LSVector2[] startPositions = [new(1, 2), new(3, 2), new(2, 2), new(3, 3)];

    /// <summary>
    /// Lets AllPlayersLoadGameDone go out once per reset.
    /// </summary>
    private bool isTriggerLoadDone;
    private bool isTriggerAllPreDataReady;
    /// <summary>
    /// The frame of the last reset, from which the loading limits are counted.
    /// </summary>
    private uint resetFrameNum;

    /// <summary>Logic time in whole seconds at which the battle began.</summary>
    public int StartBattleTime { get; set; }

    /// <summary>The floor does not begin in its start room: a run goes on there, or the room is tried out.</summary>
    private bool BeginsOnTheWay => RoomFlow?.GetCurrentScene() is { SpawnerDataType: not ESpawnerDataType.Starter };

    /// <summary>
    /// Both latches are needed because they are set by separate checks, neither of which looks at
    /// the other.
    /// </summary>
    public bool IsGameLoaded => isTriggerLoadDone && isTriggerAllPreDataReady;

    /// <summary>
    /// Chapter 4, episode 2 gives "Build_RandomScene_4_2" if such a scene exists, otherwise the
    /// shared "Build_RandomScene".
    /// </summary>
    public static string FindMainScene(int chapter, int episode)
    {
        var own = $"{mainSceneName}_{chapter}_{episode}";
        return SceneManager.HasScene(own) ? own : mainSceneName;
    }

    public void PreStartBattle()
    {
        ResetLoadState();
        LocalMultiPlayManager.ResetView();

        // The upgrades of its players are carried out anew on every floor.
        commonUnlockData = new CommonUnlockData();
        var changes = LogicSceneChangeManager.Instance;
        var seed = changes.GetRandSeed(gameSeed);
        Log.Info($"pre start battle rand seed {gameSeed},{seed}");
        // Must come before the start data is applied, so that whatever is drawn there comes from
        // this floor's seed.
        LSRandom.instance = LSRandom.New(seed);
        for (var i = 0; i < allPrePlayerData.Length; i++)
        {
            if (allPrePlayerData[i].startBattleData is { } data)
            {
                changes.DoStartBattleData(i, data);
            }
        }
    }

    public void ResetLoadState()
    {
        isTriggerLoadDone = false;
        isTriggerAllPreDataReady = false;
        isArmed = false;
        resetFrameNum = mFrameNum;
        ResetAllPrePlayerLoadState();
    }

    public void ResetAllPrePlayerLoadState()
    {
        foreach (var data in allPrePlayerData)
        {
            data.ResetLoadState();
        }
    }

    /// <summary>
    /// TrueForAll is true for an empty array, so without the length check a battle with no slots
    /// would count as ready.
    /// </summary>
    public bool IsAllPreDataReady() => allPrePlayerData.Length > 0 && Array.TrueForAll(allPrePlayerData, data => data.isPreDataInit);

    /// <summary>
    /// Offers the first choice of chip or weapon, only at the very start of a run: a room index
    /// other than 0 or a second explored room ends it. A missing room flow or save data counts as
    /// index 0.
    /// </summary>
    public void DoEnterFirstScene()
    {
        var changes = LogicSceneChangeManager.Instance;
        if (gameMode is not (GameMode.SinglePlayer or GameMode.MultiPlayer) || changes.IsEndLevel || (RoomFlow?.GetRoomFlowSaveData()?.roomIndex ?? 0) != 0
            || allExploredScenes.Count > 1)
        {
            return;
        }

        foreach (var player in allPlayers)
        {
            // Chips take precedence: when both settings are on, no weapon is offered here. The
            // maximum follows the raised count, so 0 left becomes 1 of 1.
            if (changes.IsDoSelectChipFirst)
            {
                player.LeftChooseChipCount++;
                player.CurrMaxChooseChipCount = player.LeftChooseChipCount;
                ChoiceProcessManager.Instance.AddChipSelectCountDown(player);
            }
            else if (changes.IsDoSelectWeaponFirst && allPrePlayerData[player.PlayerIndex].selectedWeaponIndex <= 0 && !BeginsOnTheWay)
            {
                // Who has not brought one; where there is a fight at once he has his own.
                player.startWeaponChoiceData.DoGenerateWeaponList(player);
                ChoiceProcessManager.Instance.AddWeaponSelectCountDown(player);
            }
        }
    }

    /// <summary>
    /// Moves the start time to the entry of room 1 in a single player run, replacing the one taken
    /// when loading ended.
    /// </summary>
    public void DoEnterBattleScene()
    {
        if (gameMode == GameMode.SinglePlayer && RoomFlow?.GetRoomFlowSaveData()?.roomIndex == 1)
        {
            StartBattleTime = (int)LogicTimer.Get().CurTime;
        }
    }

    private void CheckAllPreDataReady()
    {
        if (!isTriggerAllPreDataReady && IsAllPreDataReady())
        {
            Log.Info("AllPreDataReady");
            // Set before StartBattle, so that a later check cannot start the floor a second time,
            // even if StartBattle throws.
            isTriggerAllPreDataReady = true;
            StartBattle();
        }
    }

    private void StartBattle()
    {
        var scenes = SceneManager.Instance;
        var changes = LogicSceneChangeManager.Instance;
        var level = BattleData.Instance.GetGameLevelDataInfo();
        Log.Info($"curr battle scene info, battleFloor {level.battleFloor} gameDifficulty {level.gameDifficulty} playCount {level.playCount} chapter {level.chapter} episode {level.episode} gameMode {gameMode}");
        changes.EventSystemLoadScene.Invoke(default(StartLoadBattleScenes));
        var floor = scenes.GetSceneData(FindMainScene(changes.Chapter, changes.Episode));
        scenes.isUseRandomScene = !WrittenFloor.IsWritten(floor);
        scenes.Init(Array.ConvertAll(floor.subScenes ?? [], scenes.GetSceneData));
        var main = scenes.LoadMainScene(floor.scenename)
            ?? throw new InvalidOperationException($"The battle cannot start: there is no scene {mainSceneName}.");
        GameConfig.Instance.SetupCurrAssetDrop();
        GameConfig.Instance.SetupCurrRelicGeneration();
        ChipSelectManager.Instance.SetupData(level);
        main.Init();
        // A generator in the main scene wins. Without one, only a written floor can go on; a
        // random floor stops here.
        RoomFlow = RoomFlowCommon.CreateFrom(main) ?? (!scenes.isUseRandomScene ? new WrittenFloor() : null) ?? throw new InvalidOperationException($"The battle cannot start: {mainSceneName} has no floor generator.");
        RoomFlow.InitData(main);
        RoomFlow.RestoreRoomFlowSaveData(changes.RoomFlowSaveData);
        // The map's seed is itself a draw from LSRandom, so an added or removed draw before this
        // line changes the floor that a given game seed yields.
        RoomFlow.StartGenerateMap(LSRandom.Range(0, int.MaxValue));
        for (var i = 0; i < allPrePlayerData.Length; i++)
        {
            // Hero indices start at 0 and templates at 1: index 0 loads "prefab_player1".
            var template = $"prefab_player{allPrePlayerData[i].selectedHeroIndex + 1}";
            allPlayers.Add(DungeonUnitManager.CreatePlayer(startPositions[i], main, template, allPlayers.Count)
                ?? throw new InvalidOperationException($"The battle cannot start: there is no template {template}."));
        }

        // Needs the players created above, and takes the rate of the first one for the whole
        // battle.
        additionVitalityMap.GenerateProbabilityMap(allPlayers[0].Attr.additionVitalityRate);
        SetupMonsterAttrRate();
        UpgradeCardManager.Instance.Start();
        TraceStart();
        scenes.LoadScenes();
        if (BeginsOnTheWay)
        {
            for (var i = 0; i < allPlayers.Count; i++)
            {
                // Players stand around the door at half their usual spacing. Slot 1 is (3, 2) -
                // (1, 2) = (2, 0), halved to (1, 0); slot 0 stands on the door position itself.
                allPlayers[i].Position = RoomFlow.GetCurrSceneDoorPosition() + (startPositions[i] - startPositions[0]) / 2;
            }
        }

        if (RoomFlow.GetRoomFlowSaveData() != null)
        {
            changes.ForgetFloorStart();
        }

        scenes.ConnectSecretRoom();
        RoomFlow.EndGenerateMap();
        changes.CacheData();
        // Hands over the rift count before the next line clears it; the other way round it would
        // report 0.
        Services.Statistics.OnFloorStart(changes.Episode, Rift.riftCountOnFloor);
        Rift.riftCountOnFloor = 0;
        IsGoingNextFloor = false;
        // Set last, so an exception in any step above leaves the battle unmarked as started.
        IsStartBattle = true;
    }

    private void TraceStart()
    {
        // Spares saving and serializing every player when no trace is being written.
        if (!SyncBinFile.isOpen)
        {
            return;
        }

        SyncBinFile.WriteBin(TraceTags.VitalityAdditionRate, allPlayers[0].Attr.additionVitalityRate.RawValue);
        foreach (var player in allPlayers)
        {
            SyncBinFile.WriteBin(TraceTags.PlayerState, System.Text.Encoding.UTF8.GetString(ContentSerializer.Write(player.Save())));
            SyncBinFile.WriteBin(TraceTags.PlayerStateEnd);
        }
    }

    /// <summary>
    /// Needs allPlayers filled in slot order, since kicked slots are looked up by the same index.
    /// Each remaining player adds shield times 1.2, health and 10 per level above the first: at
    /// level 3, 50 shield and 100 health give 60 + 100 + 20 = 180.
    /// </summary>
    public void SetupMonsterAttrRate()
    {
        var level = LogicSceneChangeManager.Instance.Episode;
        MonsterToughnessRate = GetCurrentLevelMonsterAttr(level, OpposedPlayerCount, GameConfig.Instance.monsterToughnessRate);
        var sum = FP.Zero;
        var count = 0;
        for (var i = 0; i < allPlayers.Count; i++)
        {
            if (!allPrePlayerData[i].isKicked)
            {
                var attr = allPlayers[i].Attr;
                sum += attr.ClampMaxShield * 1.2f + attr.ClampMaxHp + (level * 10 - 10);
                count++;
            }
        }

        // With everyone kicked the former average stays, which also avoids dividing by zero.
        PlayerAverageOriginHP = count == 0 ? PlayerAverageOriginHP : LSMath.WholeUp(sum / count);
    }

    /// <summary>
    /// Player count, level and difficulty must all match exactly, and the first matching row wins.
    /// A missing table or row gives a rate of 1.
    /// </summary>
    public FP GetCurrentLevelMonsterAttr(int level, int playerCount, MonsterAttrRate[] attrs)
    {
        foreach (var attr in attrs ?? [])
        {
            if (attr.playerNum == playerCount && attr.level == level && attr.difficulty == CurrGameDifficulty)
            {
                return attr.rate;
            }
        }

        return FP.One;
    }

    private void CheckLoadGameDone()
    {
        if (isTriggerLoadDone || !IsAllPlayersLoadDone())
        {
            return;
        }

        isTriggerLoadDone = true;
        LogicSceneChangeManager.Instance.EventSystemLoadScene.Invoke(default(AllPlayersLoadGameDone));
        // Taken after the event's handlers have run.
        StartBattleTime = (int)LogicTimer.Get().CurTime;
    }

    /// <summary>
    /// Not a pure query: it stops at the first unfinished slot and, if that player is offline,
    /// reports the loading done for him. It still returns false then, so the result shows in a
    /// later call. An offline slot 1 waits until slot 0 has finished.
    /// </summary>
    private bool IsAllPlayersLoadDone()
    {
        for (var i = 0; i < allPrePlayerData.Length; i++)
        {
            if (!allPrePlayerData[i].IsGameLoadDone)
            {
                if (allPrePlayerData[i].isOffline)
                {
                    Log.Info($"player offline send load done {i}");
                    allPrePlayerData[i].SendLoadDone(i);
                }

                return false;
            }
        }

        return allPrePlayerData.Length > 0;
    }

    private void CheckWaitLoadingTooLong()
    {
        var elapsed = mFrameNum - resetFrameNum;
        // Compares for equality, so the check has to run on every frame; a skipped frame would
        // miss the limit. All slots are reported done, and CheckLoadGameDone then ends the wait as
        // usual.
        if (elapsed == Config.OutOfLoadingFrame)
        {
            for (var i = 0; i < allPrePlayerData.Length; i++)
            {
                allPrePlayerData[i].SendLoadDone(i);
            }
        }

        // Only announces the delay, with both latches to tell which step is still open; nothing is
        // started or ended here.
        if (elapsed == Config.OutOfPreData && !IsAllPreDataReady())
        {
            LogicSceneChangeManager.Instance.EventSystemLoadScene.Invoke(
                new WaitLoadingTooLong { isAllPreDataReady = isTriggerAllPreDataReady, isAllPlayersLoadDone = isTriggerLoadDone });
        }
    }
}
