/*
 * Carries the view through a run by answering events of the game logic, and holds which scene the
 * game is in. The only instance connects its handlers when it is made, so Instance has to be read
 * before the first of those events is raised. A change of floor clears what the view holds of the
 * old one. The start of loading only queues the preload, which runs at the next
 * UpdateLoadAllRoomsEnd. Once all players have loaded, the idle check, the music and the entry
 * effects begin, and a new run is reported as started.
 */
using System;
using System.Linq;
using Brindlex.Table;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using PewterTools.Audio;

namespace Brindlex;

public enum SceneState
{
    /// <summary>
    /// Being 0, this is also the state before anything has set one, so a first change to it calls
    /// nobody.
    /// </summary>
    InLoadingScene = 0,
    InMainMenuScene = 1,
    InTutorial = 2,
    InHallScene = 3,
    InGameScene = 4,
}

/// <summary>Follows the run from floor to floor: loading screens, preloading, music, and the frames in which the view waits.</summary>
public sealed class SceneChangeManager
{
    private static SceneChangeManager instance;

    /// <summary>
    /// The one step waiting for UpdateLoadAllRoomsEnd, or null. A newer one replaces it, so two
    /// starts of loading before that call preload once.
    /// </summary>
    private Action actionLoadRoomsEnd;

    private SceneChangeManager()
    {
        var run = LogicSceneChangeManager.Instance.EventSystem;
        run.Connect<GoNextFloor>(OnGoNextFloor);
        run.Connect<ShowLevelLoading>(OnShowLevelLoading);
        var load = LogicSceneChangeManager.Instance.EventSystemLoadScene;
        load.Connect<StartLoadBattleScenes>(OnStartLoadBattleScenes);
        load.Connect<AllPlayersLoadGameDone>(OnAllPlayersLoadGameDone);
        load.Connect<ChaseFrameDone>(OnChaseFrameDone);
        // Handed to a timer without delay, instead of beginning the floor again from within the
        // event that reports the loss.
        load.Connect<WayLost>(static _ => Timers.inst.Add(0, 1, GameManager.Instance.BeginFloorAgain));
        load.Connect<WaitLoadingTooLong>(OnWaitLoadingTooLong);
    }

    public static SceneChangeManager Instance => instance ??= new SceneChangeManager();

    public SceneState sceneState { get; private set; }

    /// <summary>
    /// A plain delegate, not an event: assigning it drops whoever listened before, so add with +=
    /// to keep them.
    /// </summary>
    public Action<SceneState> onChangeSceneState { get; set; }

    /// <summary>Rendered frames in which the view still waits after a floor's rooms began to load.</summary>
    public int DelayStartLoadBattleSceneEventCount { get; set; }

    /// <summary>The same after a change of floor.</summary>
    public int DelayViewLayerEventCount { get; set; }

    /// <summary>
    /// The new state is stored before the listeners are called, so they already read it from
    /// sceneState. Setting the same state again calls nobody.
    /// </summary>
    public void ChangeSceneState(SceneState newSceneState)
    {
        if (newSceneState != sceneState)
        {
            sceneState = newSceneState;
            onChangeSceneState?.Invoke(newSceneState);
        }
    }

    public void UpdateLoadAllRoomsEnd()
    {
        var step = actionLoadRoomsEnd;
        // Cleared before the call, so that a step which queues another does not have it wiped
        // afterwards, and none runs twice.
        actionLoadRoomsEnd = null;
        step?.Invoke();
    }

    private void OnStartLoadBattleScenes(StartLoadBattleScenes e)
    {
        actionLoadRoomsEnd = PreLoadFloor;
        DelayStartLoadBattleSceneEventCount = 2;
    }

    private static void PreLoadFloor()
    {
        if (GameLogic.GameManager.Instance.gameMode == GameLogic.GameManager.GameMode.Hall)
        {
            return;
        }

        // Without a room flow the monsters are skipped, but the common effects and templates below
        // are still loaded.
        if (GameLogic.GameManager.Instance.RoomFlow != null)
        {
            ResourceCacheManager.Instance.PreLoadAssetByLevelMonsters();
        }

        var assets = new PreLoadAssetData();
        var common = GameConfig.Instance.commonPreloadData;
        foreach (var effect in common.effects ?? [])
        {
            assets.PreLoadEffect(effect);
        }

        foreach (var template in common.templates ?? [])
        {
            assets.PreLoadOriginPath(template);
        }

        assets.PreLoadTemplate(GameConfig.CurrentRelicGeneration?.RiftChestPrefabPath);

        ResourceCacheManager.Instance.PreLoadByPreLoadAssetData(assets);
    }

    private void OnGoNextFloor(GoNextFloor e)
    {
        TimePointRecordManager.Instance.ClearTimePoint();
        TimePointRecordManager.Instance.AddTimePoint("[DoGoNextFloorBegin]");
        ResourceCacheManager.Instance.ClearAll();
        UIManager.Instance.DoBattleUIEnd(false);
        BrindlexTouchManager.Instance?.Hide();
        DungeonUnitDisplayManager.Instance.DeInit();
        Shards.Clear();
        // The displays are taken down and the shards cleared before this sets them up anew for the
        // next floor.
        DungeonUnitDisplayManager.Instance.Init();
        GameManager.Instance.ResetData();
        DelayViewLayerEventCount = 1;
        TimePointRecordManager.Instance.AddTimePoint("[DoGoNextFloorEnd]");
    }

    private static void OnShowLevelLoading(ShowLevelLoading e)
    {
        if (GameLogic.GameManager.Instance.IsOnlineMultiPlayer || BattleData.Instance.isReplay)
        {
            // A guest goes where the owner of the room does, and who watches a record where its players went, wherever his own hall stands.
            GameManager.Instance.GameStartPresetDataInstance.Follow(LogicSceneChangeManager.Instance.Chapter);
        }

        UIManager.Instance.ShowLevelLoading(true, e.nextLevel, null);
    }

    private static void OnAllPlayersLoadGameDone(AllPlayersLoadGameDone e)
    {
        TimePointRecordManager.Instance.AddTimePoint("[OnAllPlayersLoadGameDone]");
        // This also restarts the idle clock, so time spent loading is not held against the player.
        OperationHeartbeat.Instance.StartCheck();
        InGameUIManager.instance?.BattleHUDShowEnterNewLevelHint();
        FmodPlayer.PlayBGMByCurrentLevel();
        if (!Scenes.IsHall)
        {
            ChapterDataManager.Instance.GetPlanetByChapter(LogicSceneChangeManager.Instance.Chapter, out var planet, out _);
            AudioManager.Instance.PlayBGSoundByArea($"planet_{planet}");
        }

        // While the loading screen still covers it.
        GameManager.GatherAll();
        var game = GameLogic.GameManager.Instance;
        // While frames are still being caught up the loading screen stays, and OnChaseFrameDone
        // takes it away.
        if (!game.IsChaseFrame)
        {
            UIManager.Instance.ShowNormalLoading(false, null);
            GameManager.Instance.RestAtStart();
        }

        if (game.gameMode is GameLogic.GameManager.GameMode.SinglePlayer or GameLogic.GameManager.GameMode.MultiPlayer or GameLogic.GameManager.GameMode.Tutorial)
        {
            foreach (var player in game.allPlayers)
            {
                GameLogic.GameManager.ShowFX(player.Position, player.Scene, GameConfig.Instance.spawnPlayerFX, Lockstead.LSVector2.down, 0);
            }
        }

        var players = Array.FindAll(game.allPrePlayerData, static player => player.isPreDataInit);
        // Keeps the order of players, on which the log line below relies to pair them by index. A
        // slot without start data counts as level 0.
        var levels = Array.ConvertAll(players, static player => player.startBattleData?.heroLevel ?? 0);
        // Max and Min throw on an empty array, hence the check of the length. Levels 3, 12 and 30
        // make a gap of 27, which counts if the configured difference is 27 or less; a single
        // player has a gap of 0.
        var levelGap = levels.Length > 0 && levels.Max() - levels.Min() >= StaminaConfigManager.Instance.GetItem(0).RookiesBringerLvDiffer;
        // Reported only on episode 1 of a real run: a replay, a continued game, the tutorial and
        // the hall would otherwise count as new starts and tear a weapon ticket.
        if (game.gameMode is not (GameLogic.GameManager.GameMode.Tutorial or GameLogic.GameManager.GameMode.Hall) && !BattleData.Instance.isReplay && !GameManager.Instance.IsContinueGame
            && LogicSceneChangeManager.Instance.Episode == 1)
        {
            // The first floor stands: the run is paid for.
            PlatformSaveDataManager.Instance.GameStart(LogicSceneChangeManager.Instance.Chapter, game.allPlayers.Count, levelGap);
            UI.WeaponTickets.Tear(game.allPrePlayerData[(int)BattleData.Instance.CurrentPlayerIndex].startBattleData?.selectedWeapon ?? 0);
        }

        TimePointRecordManager.Instance.AddTimePoint("[EndLoadGame]");
        TimePointRecordManager.Instance.OuputTimeDelay();
        var heroes = string.Concat(players.Select((player, i) => $" {player.playerName} selectedHero {player.selectedHeroIndex} heroLevel {levels[i]}"));
        Log.Info($"~~~~~~~~~EndLoadGame~~~~~~~,time {TimePointRecordManager.Instance.lastOutPutTime}  hero level detail {heroes} levelGap {levelGap}");
    }

    private static void OnChaseFrameDone(ChaseFrameDone e)
    {
        var loaded = GameLogic.GameManager.Instance.IsGameLoaded;
        Log.Info($"SceneChangeManager.OnChaseFrameDone IsGameLoaded {loaded}");
        OperationHeartbeat.Instance.StartCheck();
        // If the floor is not loaded yet, the loading screen stays up for OnAllPlayersLoadGameDone
        // to remove.
        if (loaded)
        {
            UIManager.Instance.ShowNormalLoading(false, null);
            InGameUIManager.instance?.TellOfPlaces();
        }
    }

    /// <summary>
    /// Marks the battle connection as no longer playing before the panel goes up; a preload still
    /// queued is not dropped here.
    /// </summary>
    private static void OnWaitLoadingTooLong(WaitLoadingTooLong e)
    {
        Log.Info($"OnWaitLoadingTooLong {e.isAllPreDataReady} {e.isAllPlayersLoadDone}");
        NetConnectorManager.Instance.NetConnectorBattle.SetGamePlayingState(false);
        UIManager.Instance.ShowDisconnectPanel(true, Localization.Get("Lost Connection To Server"));
    }
}
