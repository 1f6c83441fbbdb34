using System;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using pto;

namespace Brindlex;

// From a wish to play to a running battle, and the view's ears for as long as it runs.
public sealed partial class GameManager
{
    /// <summary>A device that slept longer has to catch up with the others.</summary>
    private const double LongestSleep = 15;

    private double lastPauseTime;

    /// <summary>A run that goes on waits until the player has looked about.</summary>
    private bool restsAtStart;

    /// <summary>The player is at another window, and his fight has not rested yet.</summary>
    private bool looksAway;

    private bool hasFocus = true;

    /// <summary>Commands for the battle from a file, for runs without a hand on the controls.</summary>
    public ScriptedInput ScriptedInput { get; set; }

    /// <summary>Plays in the player's place; asked before the simulation steps.</summary>
    public Action Pilot
    {
        get;
        set
        {
            field = value;
            foreach (var display in playerDisplays.Values)
            {
                // Else the hero would go on as the last pilot left him.
                display.TakeUpInput();
            }
        }
    }

    /// <summary>Starts a run on this device; the rooms follow by and by.</summary>
    public void StartSinglePlayer(uint seed, params CStartBattleData[] players) =>
        StartSinglePlayer(seed, GameLogic.GameManager.GameMode.SinglePlayer, players);

    public void StartSinglePlayer(uint seed, GameLogic.GameManager.GameMode mode, params CStartBattleData[] players)
    {
        Log.Info("~~~~~~~~~StartSinglePlayer~~~~~~~");
        TimePointRecordManager.Instance.ClearTimePoint();
        TimePointRecordManager.Instance.AddTimePoint("[StartSinglePlayer]");
        Logic.gameMode = mode;
        Init();
        LogicMain.StartSingle(seed, players);
        TimePointRecordManager.Instance.AddTimePoint("[EndSinglePlayer]");
    }

    /// <summary>The battle began from a saved run.</summary>
    public bool IsContinueGame => statistics.IsContinued;

    /// <summary>Goes on with the saved run; what chance brings from here on is new.</summary>
    public void StartContinueGame(uint seed)
    {
        Log.Info("~~~~~~~~~StartContinueGame~~~~~~~");
        TimePointRecordManager.Instance.ClearTimePoint();
        TimePointRecordManager.Instance.AddTimePoint("[StartContinueGame]");
        var save = PlayerSaveData.Current;
        var run = SaveText.Copy(save.continueGameData);
        save.battleFixedReward = run.battleFixedReward;
        Chapter1FreeAddChipCount = run.chapter1FreeAddChipCount;
        statistics.Continue(run);
        if (run.levelData.allPrePlayerData is [{ startBattleData: { } start }, ..] && StartBattleText.TryParse(start.commonUpgradeData, out var text))
        {
            // The next run after this one is the same once more.
            (GameStartPresetDataInstance.PresetChapter, GameStartPresetDataInstance.SelectedHeroIndex) = (text.Chapter, start.selectedHero);
            ChangeGameDifficulty(text.Difficulty);
        }

        restsAtStart = true;
        Logic.gameMode = GameLogic.GameManager.GameMode.SinglePlayer;
        Init();
        Log.Info("StartSinglePlayer 2");
        var checkPoint = run.levelData;
        checkPoint.RenewChance(seed);

        // What is played again needs all as it was.
        foreach (var slot in checkPoint.soFar == null ? checkPoint.allPrePlayerData : [])
        {
            slot.startBattleData.initialCardShop = save.initialObelisk.generated;
            slot.startBattleData.lastGameKilledBoss = save.initialObelisk.lastGameKilledBoss;
        }

        Services.BattleLink.BattleID = checkPoint.battleID;
        LogicSceneChangeManager.Instance.SupplyCache = run.supplyCacheData;
        LogicMain.StartContinueGame(checkPoint);
        Log.Info($"continue game : battleID {checkPoint.battleID} roomFlowSaveData {SaveText.Write(checkPoint.roomFlowSaveData)} {SaveText.Write(checkPoint.allPrePlayerData[0].startBattleData)}");
    }

    /// <summary>The room of a run that goes on is there: what the player has is shown to him first, and nothing strikes meanwhile.</summary>
    public void RestAtStart()
    {
        if (!restsAtStart)
        {
            return;
        }

        if (ChoiceProcessManager.Instance.NeedWaitChoiceProcess() || UIManager.Instance.IsShowingLoading)
        {
            // Nothing strikes then either, and what he takes is to stand on his page. A floor that loads would never be there behind it.
            Timers.inst.Add(0.1f, 1, RestAtStart);
            return;
        }

        restsAtStart = false;

        // He may have chosen otherwise in the hall.
        UI.UIMobileControlSetting.ChooseAimAssist(ConfigSaveData.Current.aimAssistType);
        foreach (var display in playerDisplays.Values)
        {
            display.TakeUpInput();
        }

        InGameUIManager.instance?.OnOpenHeroInfoUI(0);
    }

    /// <summary>Plays a record; false when the file is none.</summary>
    /// <param name="from">The state in which a floor was left: it begins at the next one.</param>
    public bool StartReplay(System.IO.Stream file, uint playerIndex, LogicChaseCheckPoint from)
    {
        Init();
        return LogicMain.StartReplay(file, playerIndex, null, from);
    }

    /// <summary>Gets the view ready for a battle.</summary>
    public void Init()
    {
        if (bInit)
        {
            return;
        }

        bInit = true;
        BeginGathering();
        _ = SceneChangeManager.Instance;
        DungeonUnitDisplayManager.Instance.Init();
        VoteManager.Instance.Init();
        LogicSceneChangeManager.Instance.EventSystemLoadScene.Connect<LoadScene>(OnLoadScene);
        OVEvent.ViewLayerEvent.Connect<UpdateSceneDisplay>(OnUpdateSceneDisplay);
        OVEvent.ViewLayerEvent.Connect<SaveGame>(OnSaveGame);
        ConnectEffects();
        ConnectOnline();
        ConnectFinds();
    }

    public void DeInit()
    {
        if (!bInit)
        {
            return;
        }

        bInit = false;
        EndGathering();
        LogicSceneChangeManager.Instance.EventSystemLoadScene.DisConnect<LoadScene>(OnLoadScene);
        OVEvent.ViewLayerEvent.DisConnect<UpdateSceneDisplay>(OnUpdateSceneDisplay);
        OVEvent.ViewLayerEvent.DisConnect<SaveGame>(OnSaveGame);
        DisConnectEffects();
        DisConnectOnline();
        DisConnectFinds();
    }

    /// <summary>Nobody looks at the fight, neither here nor elsewhere.</summary>
    public bool IsUnseen => looksAway && !Logic.IsOnline;

    /// <summary>A fight that no friend elsewhere shares, and in which something may strike.</summary>
    private bool CanRest => ((IOnlineView)this).IsInGame && !Logic.IsOnline && !bPauseGame && !ShowsResult && !ChoiceProcessManager.Instance.NeedWaitChoiceProcess();

    /// <summary>Whoever plays alone may still be typing his password: his fight rests, as one that goes on after a restart.</summary>
    void IOnlineView.WakeUp()
    {
        restsAtStart |= CanRest;
        RestAtStart();
    }

    /// <summary>So does the fight of who has gone to another window, once there is one. His gamepad is not heard from there; who goes on by a click that does not fetch the window is not stopped again.</summary>
    private void RestUnseen()
    {
        if (IsUnseen && CanRest && Pilot == null && !BattleData.Instance.isReplay && !UIManager.Instance.IsShowingLoading && InGameUIManager.instance?.IsShowing<UI.UIMobileRelivePanel>() == false)
        {
            (looksAway, restsAtStart) = (false, true);
            RestAtStart();
        }
    }

    /// <summary>The player has gone to another window, or is back.</summary>
    public void OnApplicationFocus(bool focused) => (hasFocus, looksAway) = (focused, !focused);

    /// <summary>The window was put away or came back.</summary>
    public void OnApplicationPause(bool paused)
    {
        var isConnected = BattleNet.Instance.IsConnected;
        Log.Info($"OnApplicationPause pauseStatus {paused} is connected {isConnected} IsStartBattle {Logic.IsStartBattle} IsChaseFrame {Logic.IsChaseFrame} lastPauseTime {lastPauseTime} realtimeSinceStartup {GameTime.UnscaledNow}");
        if (paused)
        {
            lastPauseTime = GameTime.UnscaledNow;
        }
        else if (isConnected && Logic.IsOnline && Logic.IsStartBattle && !Logic.IsChaseFrame && GameTime.UnscaledNow - lastPauseTime > LongestSleep)
        {
            Logic.IsChaseFrame = true;
            Config.MaxRunFrameCount = Config.ChaseMaxRunFrameCount;
            Services.BattleLink.DisableSendFrame = true;
            UIManager.Instance.ShowNormalLoading(true, null);
        }
    }

    /// <summary>Closes the record of the battle, and all files.</summary>
    public void OnApplicationQuit()
    {
        FinishVictory();
        OnlineBattle.Instance.DeInitNet();
        DeInit();
        SaveManager.SaveAllData(PlayerSaveData.Current, false);
        SaveManager.StoragePlatform.Flush();
        LogicMain.DeInitBattleCommandSystem();
    }

    /// <summary>The engine tells only objects of such things.</summary>
    private sealed class Ears : Component
    {
        protected override void OnApplicationFocus(bool focused) => Instance.OnApplicationFocus(focused);

        protected override void OnApplicationPause(bool paused) => Instance.OnApplicationPause(paused);

        protected override void OnApplicationQuit() => Instance.OnApplicationQuit();
    }
}
