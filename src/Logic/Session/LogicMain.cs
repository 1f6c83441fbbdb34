using System.Text;
using Brindlex.Net;
using pto;

namespace GameLogic;

/// <summary>Opens the files in which battles are recorded; a host without them plays unrecorded.</summary>
public interface IReplayFiles
{
    /// <summary>A new record for a battle that starts on a floor, or nothing.</summary>
    System.IO.Stream Create(GameManager.GameMode gameMode, int floor);

    /// <summary>Where the call trace of the battle that was opened last goes if its players' devices part.</summary>
    string TracePath { get; }

    /// <summary>Keeps the state in which a floor was left beside the record, which can then be watched from the next one on.</summary>
    void KeepCheckPoint(int floor, byte[] checkPoint) { }

    /// <summary>For what many layouts of a floor come to.</summary>
    System.IO.TextWriter CreateStatistics(string mainScene) => System.IO.TextWriter.Null;
}

/// <summary>Starts battles: single, continued, online and replayed.</summary>
public class LogicMain
{
    public static LogicMain Instance => Battle.Current.main;

    /// <summary>Calls without a frame after which a record is over.</summary>
    private const int mostEmptyCalls = 15;

    public const string VersionPath = "version";

    /// <summary>Of the code and content that decide battles. Records are kept with it, and battles with others need the same one.</summary>
    public static readonly string gameVersion = Encoding.UTF8.GetString(Resources.ReadBytes(VersionPath) ?? []);

    public IReplayFiles ReplayFiles { get; set; }

    private static GameManager Game => GameManager.Instance;

    private static BattleData battle => BattleData.Instance;

    /// <summary>A fresh run on this device; each start record is one local player's.</summary>
    public void StartSingle(uint seed, params CStartBattleData[] players)
    {
        // Nothing of a run that was left before.
        LogicSceneChangeManager.Instance.weaponIdCache = -1;
        LogicSceneChangeManager.Instance.SupplyCache.Clear();
        InitBattleCommandSystem(FrameReceiverWorkMode.E_OFFLINE, LogicSceneChangeManager.Instance.ChangeTimes);
        SetupStartGameInfo(seed, BattleMode.E_OFFLINE, Game.gameMode);
        battle.SetPlayerCount(Game, players.Length);
        SetStartData(players);
        WriteRecordHead(0, null);
        ResetToFrame(0);
        if (battle.CurrentPlayerIndex != 0)
        {
            Log.Error($"player index error {battle.CurrentPlayerIndex}");
        }
    }

    /// <summary>Goes on with a saved run where it was saved.</summary>
    public void StartContinueGame(LogicChaseCheckPoint checkPoint)
    {
        InitBattleCommandSystem(FrameReceiverWorkMode.E_OFFLINE, checkPoint.floor);
        if (checkPoint.soFar is { } floor && TryReturnTo(checkPoint, floor))
        {
            return;
        }

        checkPoint.BeginFloorAgain();
        LogicSceneChangeManager.Instance.KeepFloorStart(checkPoint);
        battle.frameReceiver.BeginNotes();
        RestoreCheckPoint(checkPoint);
        SetupStartGameInfo(checkPoint.randSeed, BattleMode.E_OFFLINE, Game.gameMode);
        Game.allPrePlayerData = [.. checkPoint.allPrePlayerData];
        battle.RearrangePlayerIndex(Game);
        Game.ResetAllPrePlayerLoadState();
        WriteRecordHead(0, checkPoint);
        ResetToFrame(0);
    }

    /// <summary>Begins where the notes do, mostly at the end of the floor before, as if the battle had been watched from there.</summary>
    private static bool TryReturnTo(LogicChaseCheckPoint checkPoint, FloorSoFar floor)
    {
        if (!battle.frameReceiver.TryRetell(floor.frames, floor.lastFrame, out var before))
        {
            Log.Warning("What was played on the floor cannot be read: it begins anew.");
            return false;
        }

        LogicSceneChangeManager.Instance.KeepFloorStart(checkPoint);
        SetupStartGameInfo(checkPoint.randSeed, BattleMode.E_OFFLINE, Game.gameMode);
        if (before == 0)
        {
            battle.frameReceiver.BeginNotes();
            RestoreCheckPoint(checkPoint);
            Game.Chances = floor.chances;
            Game.allPrePlayerData = [.. checkPoint.allPrePlayerData];
            battle.RearrangePlayerIndex(Game);
        }
        else
        {
            ChaseTo(checkPoint);
        }

        Game.ResetAllPrePlayerLoadState();

        // The record gets them frame by frame.
        (floor.frames, floor.players) = ([], []);
        WriteRecordHead(before, checkPoint);
        Game.ResetFrameNum(before);
        Game.ReturnTo(floor);
        return true;
    }

    /// <summary>A battle whose frames come from the battle server; at a frame above 0 it is joined again.</summary>
    public void StartOnline(uint seed, uint firstFrame, LogicChaseCheckPoint checkPoint, params CStartBattleData[] players)
    {
        Log.Info($"StartOnline randSeed {seed}");
        InitBattleCommandSystem(FrameReceiverWorkMode.E_ONLINE, checkPoint?.floor ?? 0);
        SetupStartGameInfo(seed, BattleMode.E_ONLINE, GameManager.GameMode.MultiPlayer);
        if (firstFrame != 0 && checkPoint?.allPrePlayerData is not { Count: > 0 })
        {
            Log.Error($"localChaseCheckPoint is {checkPoint}");
            if (checkPoint != null)
            {
                Log.Error($"allPrePlayerData is {checkPoint.allPrePlayerData}");
            }
        }

        if (checkPoint != null)
        {
            ChaseTo(checkPoint);
        }

        SetStartData(players);
        WriteRecordHead(firstFrame, checkPoint);
        ResetToFrame(firstFrame);
    }

    /// <summary>Plays a record again; false, with a message in the log, when it is none. One of other code or content may end otherwise.</summary>
    /// <param name="tracePath">Where its call trace goes if it runs unlike the battle that was recorded.</param>
    /// <param name="from">The state in which a floor was left: it begins at the next one.</param>
    public bool StartReplay(System.IO.Stream stream, uint playerIndex = uint.MaxValue, string tracePath = null, LogicChaseCheckPoint from = null)
    {
        var receiver = new FrameReceiver(FrameReceiverWorkMode.E_REPLAY, stream, Config.FrameRate);
        if (!ReplayHead.TryRead(receiver.ReadRecordFileHead(), out var head))
        {
            receiver.Dispose();
            Log.Warning("This file is no replay, or it is damaged.");
            return false;
        }

        if (head.GameVersion != gameVersion)
        {
            Log.Error($"replay file game version is not match, current game version is {gameVersion} replay file game version is {head.GameVersion}");
        }

        if (tracePath != null)
        {
            SyncBinFile.OpenSyncBinFile(tracePath);
        }

        SetUpCommands(receiver, head.Developer);
        var isFromStart = head is { CheckPoint: not null, FirstFrame: 0 };
        if (isFromStart)
        {
            RestoreCheckPoint(head.CheckPoint);
            Game.Chances = head.CheckPoint.soFar?.chances ?? [];
        }

        battle.isReplay = true;
        Log.Info($"StartReplay firstFrameNum {head.FirstFrame}");

        // Things fixed for the run are offered in it by this number.
        Services.BattleLink.BattleID = head.BattleMode == BattleMode.E_OFFLINE ? head.StartData[0]?.fixedReward?.battleID ?? 0 : 0;
        battle.SetPlayerCount(Game, head.StartData.Length);
        SetupStartGameInfo(head.Seed, head.BattleMode, head.GameMode);
        SetStartData(head.StartData);
        from ??= isFromStart ? null : head.CheckPoint;
        if (from != null)
        {
            ChaseTo(from);
            Game.ResetAllPrePlayerLoadState();
        }

        ResetToFrame(head.FirstFrame);

        // Who went home before this floor has left his seat to those behind him.
        var own = from is { currentPlayerIndex: >= 0 } ? (uint)from.currentPlayerIndex : head.CurrentPlayerIndex;
        battle.CurrentPlayerIndex = playerIndex < BattleData.playCount ? playerIndex : own;
        Log.Info("StartReplay done");
        return from == null || PassOver();
    }

    /// <summary>Ends the battle and closes its record.</summary>
    public void DeInitBattleCommandSystem()
    {
        Game.CommandInvoker = null;
        battle.battleMode = BattleMode.E_NONE;
        battle.battleState = BattleState.E_BATTLE_INIT;
        battle.isReplay = false;
        battle.frameReceiver?.Dispose();
        battle.frameReceiver = null;
    }

    /// <summary>Tears the whole battle down, back to where another can start.</summary>
    public void EndBattle()
    {
        Game.DeInit();
        SceneManager.Instance.DeInit();
        LogicSceneChangeManager.Instance.DeInit();
        DeInitBattleCommandSystem();
        battle.CurrentPlayerIndex = 0;
        battle.SetPlayerCount(Game, 1);
        Game.ResetFrameNumToZero();
        Damage.ForgetUnits();
        OVEvent.ViewLayerEvent.ClearPendingInvoke();
    }

    /// <summary>Runs the battle on; once per rendered frame.</summary>
    public void Update(float deltaTime) => Game.Update(deltaTime);

    /// <summary>Reads the record up to the change to the checkpoint's floor; false when it ends before.</summary>
    private static bool PassOver()
    {
        Game.SetWaitForGoNextFloorProtocol(true);
        for (var calls = 0; Game.WaitForGoNextFloorProtocol; calls++)
        {
            var frame = Game.GetFrameNum();
            Game.Update(Config.FrameIntervalSingle);
            if (Game.WaitForGoNextFloorProtocol)
            {
                // Nobody sees what is passed over.
                LogicSceneChangeManager.Instance.ClearPendingInvoke();
                OVEvent.ViewLayerEvent.ClearPendingInvoke();
            }

            if (Game.GetFrameNum() != frame)
            {
                calls = 0;
            }
            else if (calls > mostEmptyCalls)
            {
                Log.Warning("~~~~~~~~~~~~~~~~~~~~Repaly is over~~~~~~~~~~~~~~~~~~~~");
                return false;
            }
        }

        return true;
    }

    /// <summary>The frames are passed over until the battle comes to the checkpoint's floor.</summary>
    private static void ChaseTo(LogicChaseCheckPoint checkPoint)
    {
        LogicSceneChangeManager.Instance.ChangeTimes = checkPoint.floor;
        LogicSceneChangeManager.Instance.localChaseCheckPoint = checkPoint;
        Game.Chances = checkPoint.soFar?.chances ?? [];
        if (checkPoint.allPrePlayerData is { Count: > 0 } slots)
        {
            Game.allPrePlayerData = [.. slots];
            BattleData.playCount = slots.Count;
            battle.RearrangePlayerIndex(Game);
        }

        RestoreControls(checkPoint);

        // The player sees where he goes before the floor begins.
        if (Game.allPrePlayerData is [{ startBattleData: { } start }, ..] && StartBattleText.TryParse(start.commonUpgradeData, out var text))
        {
            LogicSceneChangeManager.Instance.Chapter = text.Chapter;
        }
    }

    private void InitBattleCommandSystem(FrameReceiverWorkMode mode, int floor)
    {
        // With others the first player's record tells, in the same frame on every device.
        SetUpCommands(new FrameReceiver(mode, ReplayFiles?.Create(Game.gameMode, floor), Config.FrameRate), mode == FrameReceiverWorkMode.E_ONLINE ? new DeveloperSwitches() : null);
        if (ReplayFiles != null)
        {
            SyncBinFile.CloseBin(false);
            if (mode == FrameReceiverWorkMode.E_ONLINE)
            {
                SyncBinFile.OpenSyncBinFile(ReplayFiles.TracePath);
                SyncBinFile.Pause(true);
            }
        }
    }

    /// <param name="host">The switches of a fight that began elsewhere.</param>
    private static void SetUpCommands(FrameReceiver receiver, IDeveloperSwitches host = null)
    {
        DebugOptions.Instance.Begin(host);
        Battle.Current.lastEffectKey = 0;
        battle.frameReceiver?.Dispose();
        battle.frameReceiver = receiver;
        Game.CommandInvoker = new ProtocolInvoker();
        _ = new BattleCommandSystem(Game.CommandInvoker);
    }

    private static void RestoreCheckPoint(LogicChaseCheckPoint checkPoint)
    {
        var changes = LogicSceneChangeManager.Instance;
        changes.ChangeTimes = checkPoint.floor;
        changes.IsChangeFloor = true;
        changes.AllPlayerData = checkPoint.allPlayerData;
        changes.RoomFlowSaveData = checkPoint.roomFlowSaveData;
        changes.OfferSeed = checkPoint.offerSeed;
        Game.Counts = checkPoint.counts;
        changes.CurrSecretRoomTypes.Clear();
        changes.CurrSecretRoomTypes.AddRange(checkPoint.secretRoomTypes);
        RestoreControls(checkPoint);

        // Saved before its first room the run begins anew, with the weapon that was chosen.
        if (checkPoint is { floor: 0, roomFlowSaveData: null or { roomIndex: 0 }, allPlayerData: [{ } first, ..] })
        {
            changes.AllPlayerData = null;
            changes.weaponIdCache = first.weapon.id;
        }
    }

    /// <summary>Start records tell of them only on the first floor.</summary>
    private static void RestoreControls(LogicChaseCheckPoint checkPoint)
    {
        if (DebugOptions.Instance.IsDeveloperBattle || battle.battleMode == BattleMode.E_ONLINE)
        {
            DebugOptions.Instance.Switches = checkPoint.cheatSwitches;
        }

        for (var i = 0; i < Math.Min(GameManager.MAX_PLAYER_COUNT, Math.Min(checkPoint.aimAssistTypes.Length, checkPoint.autoAttackTypes.Length)); i++)
        {
            Game.aimAssistTypes[i] = checkPoint.aimAssistTypes[i];
            Game.autoAttackType[i] = checkPoint.autoAttackTypes[i];
        }
    }

    private static void SetupStartGameInfo(uint seed, BattleMode battleMode, GameManager.GameMode gameMode)
    {
        battle.battleMode = battleMode;
        Game.gameMode = gameMode;
        battle.battleState = BattleState.E_BATTLE;
        Game.gameSeed = seed;
    }

    private static void SetStartData(CStartBattleData[] players)
    {
        for (var i = 0; i < players.Length; i++)
        {
            Game.allPrePlayerData[i].startBattleData = players[i];
        }

        Game.ResetAllPrePlayerLoadState();
    }

    private static void ResetToFrame(uint first)
    {
        if (first != 0)
        {
            battle.frameReceiver.ResetTo(first);
        }

        Game.ResetFrameNum(first);
    }

    private static void WriteRecordHead(uint firstFrame, LogicChaseCheckPoint checkPoint) => battle.frameReceiver.WriteRecordFileHead(new ReplayHead
    {
        GameVersion = gameVersion,
        Seed = Game.gameSeed,
        BattleMode = battle.battleMode,
        GameMode = Game.gameMode,
        CurrentPlayerIndex = battle.CurrentPlayerIndex,
        FirstFrame = firstFrame,
        CheckPoint = checkPoint,
        Developer = DeveloperSwitches.Of(DebugOptions.Instance.Host),
        StartData = Array.ConvertAll(Game.allPrePlayerData, data => data.startBattleData),
    }.ToBytes());
}
