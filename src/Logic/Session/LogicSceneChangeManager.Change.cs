using CustomEvents;
using pto;

namespace GameLogic;

/// <summary>What has happened on a floor so far; nothing at its start.</summary>
public class FloorCounts
{
    public int rifts;
    public int awards;
    public int bonfires;
    public bool isMapOpen;

    /// <summary>By kind.</summary>
    public List<RoomCleanTempData> drops = [];
}

/// <summary>The state of a run at a floor's start, from which it can be continued or caught up with.</summary>
public class LogicChaseCheckPoint
{
    public uint randSeed;

    /// <summary>That of the first weapons; chance begins anew each time the run is gone on with, their choice does not.</summary>
    public uint offerSeed;

    public uint frameNum;
    public int floor;
    public int currentPlayerIndex = -1;
    public int currentPlayCount = -1;
    public List<PlayerLevelSaveData> allPlayerData = [];
    public List<ESecretRoomType> secretRoomTypes = [];
    public List<PrePlayerData> allPrePlayerData = [];

    /// <summary>What the players have changed since the run began, by slot.</summary>
    public AimAssistType[] aimAssistTypes = [];
    public AutoAttackType[] autoAttackTypes = [];
    public RoomFlowSaveData roomFlowSaveData;
    public FloorCounts counts = new();

    /// <summary>What was played since, where the floor cannot be begun in the middle; none for its start.</summary>
    public FloorSoFar soFar;

    public ulong battleID;
    public CheatSwitches cheatSwitches;

    /// <summary>What chance brings once the run goes on is drawn from this.</summary>
    public void RenewChance(uint seed)
    {
        if (soFar == null)
        {
            randSeed = seed;
        }
        else
        {
            soFar.chances.Add(new FreshChance { frame = soFar.lastFrame + 1, seed = seed });
        }
    }

    /// <summary>The way back is lost: the floor begins anew, and the players keep what they had in their last room.</summary>
    public void BeginFloorAgain()
    {
        allPlayerData = soFar is { players.Count: > 0 } ? soFar.players : allPlayerData;
        soFar = null;
    }
}

public partial class LogicSceneChangeManager
{
    /// <summary>A player's device asks for the next floor. Each floor change runs once, however many ask.</summary>
    public void ProcessGoNextFloor(int slot, CGoNextFloor command)
    {
        var game = GameManager.Instance;
        Log.Info($"ProcessGoNextFloor playerIndex {slot} IsGoingNextFloor {game.IsGoingNextFloor} ProcessedGoNextFloorIndex {ProcessedGoNextFloorIndex} floor {command.floor}");

        // Whoever comes back to a checkpoint stands on its floor already and awaits the way there.
        var expected = localChaseCheckPoint is { } checkPoint ? checkPoint.floor - 1 : ChangeTimes;
        if (ProcessedGoNextFloorIndex >= command.floor || command.floor != expected)
        {
            return;
        }

        // One device alone cannot send everybody on. On the way to a checkpoint the frames have shown that the battle did.
        if (openFloor != command.floor && localChaseCheckPoint == null && !DebugOptions.Instance.IsDeveloperBattle)
        {
            Log.Warning($"player {slot} asks for the next floor before its exit is open");
            return;
        }

        if (openFloor != command.floor && localChaseCheckPoint == null && !command.firstGame && Episode >= GameConfig.ChapterMaxEpisode.GetValueOrDefault(Chapter, int.MaxValue))
        {
            Log.Warning("there is no next floor");
            return;
        }

        ProcessedGoNextFloorIndex = command.floor;
        if (IsAlone)
        {
            BattleData.Instance.frameReceiver.BeginNotes();
        }

        game.IsGoingNextFloor = true;
        var frameNum = Math.Max(game.GetFrameNum(), 1) - 1;
        EventSystem.Invoke(new ShowLevelLoading { nextLevel = command.floor + 2 });

        // Counted in frames: the clock of a device that has come back shows another time, and rounds differently.
        leaveFloorFrameNum = LSMath.Whole(GameConfig.Instance.loadingDelayTime * (int)Config.FrameRate);
        leaveFloor = () =>
        {
            if (!command.firstGame)
            {
                Services.Statistics.OnFloorEnd((int)LogicTimer.Get().CurTime, game.allExploredScenes.Count);
            }

            var restored = localChaseCheckPoint is { allPlayerData.Count: > 0 };
            var data = restored ? TakeCheckPoint() : SavePlayers();
            DoGoNextFloor(command.floor, command.firstGame, data, !restored, frameNum);
        };
    }

    public void DoGoNextFloor(int floor, bool isTriggerStartGame, List<PlayerLevelSaveData> playerData, bool isCheckPoint, uint frameNum)
    {
        Log.Info($"DoGoNextFloor {floor} {isTriggerStartGame}");
        RoomFlowSaveData = null;
        if (fnDelayDoGoNextFloor != null)
        {
            Log.Error("fnDelayDoGoNextFloor is not null");
            return;
        }

        delayGoNextFloorFrameNum = changeDelay;
        if (isTriggerStartGame && ChangeTimes >= floor + 1)
        {
            return;
        }

        ChangeTimes = floor + 1;
        IsChangeFloor = true;
        var slots = new List<PrePlayerData>(GameManager.Instance.allPrePlayerData);
        var checkPoint = isCheckPoint ? CreateCheckPoint(playerData, slots, frameNum) : null;
        if (GameManager.Instance.IsKept)
        {
            SyncBinFile.Pause(true);
            var start = CreateCheckPoint(playerData, slots, frameNum);
            KeepFloorStart(start);
            Services.Profile.SaveCheckPoint(start);
            SyncBinFile.Pause(false);
        }

        fnDelayDoGoNextFloor = () => ChangeFloor(floor, playerData, slots, checkPoint);
    }

    private static bool IsAlone => GameManager.Instance is { gameMode: GameManager.GameMode.SinglePlayer, IsLocalMultiPlay: false };

    /// <summary>A copy: the run goes on changing what it begins with.</summary>
    internal void KeepFloorStart(LogicChaseCheckPoint checkPoint)
    {
        floorStart = ContentSerializer.Read<LogicChaseCheckPoint>(ContentSerializer.Write(checkPoint), "the start of the floor");
        GameManager.Instance.Landmarks = [];
    }

    /// <summary>The run as it stands on a floor that cannot be begun in the middle; nothing on others.</summary>
    internal LogicChaseCheckPoint SaveFloorSoFar()
    {
        if (floorStart == null || BattleData.Instance.frameReceiver.ReadNotes() is not { } frames)
        {
            return null;
        }

        var game = GameManager.Instance;
        floorStart.soFar = new FloorSoFar
        {
            frames = frames,
            lastFrame = game.GetFrameNum(),
            hash = BattleHash.Compute(),
            chances = game.Chances,
            landmarks = game.Landmarks,
            players = game.allPlayers.ConvertAll(static player => player.Save()),
        };
        return floorStart;
    }

    /// <summary>The floor tells by itself where the players are on it.</summary>
    internal void ForgetFloorStart()
    {
        floorStart = null;
        BattleData.Instance.frameReceiver?.EndNotes();
    }

    private List<PlayerLevelSaveData> TakeCheckPoint()
    {
        var data = localChaseCheckPoint.allPlayerData;
        CurrSecretRoomTypes.Clear();
        CurrSecretRoomTypes.AddRange(localChaseCheckPoint.secretRoomTypes);
        localChaseCheckPoint = null;
        return data;
    }

    private static List<PlayerLevelSaveData> SavePlayers()
    {
        var data = new List<PlayerLevelSaveData>();
        foreach (var player in GameManager.Instance.allPlayers)
        {
            player.ClearEnergySelectChips();
            player.BuffContainer.ClearAllBuff(BuffClearLevel.Hard, -1, true);
            data.Add(player.Save());
        }

        return data;
    }

    /// <summary>The lists are copied: what changes later must not reach a checkpoint.</summary>
    private LogicChaseCheckPoint CreateCheckPoint(List<PlayerLevelSaveData> playerData, List<PrePlayerData> slots, uint frameNum) => new()
    {
        randSeed = GameManager.Instance.gameSeed,
        frameNum = frameNum,
        floor = ChangeTimes,
        allPlayerData = [.. playerData],
        secretRoomTypes = [.. CurrSecretRoomTypes],
        allPrePlayerData = [.. slots],
        aimAssistTypes = [.. GameManager.Instance.aimAssistTypes],
        autoAttackTypes = [.. GameManager.Instance.autoAttackType],
        currentPlayerIndex = (int)BattleData.Instance.CurrentPlayerIndex,
        currentPlayCount = BattleData.playCount,
        cheatSwitches = DebugOptions.Instance.Switches,
    };

    private void ChangeFloor(int floor, List<PlayerLevelSaveData> playerData, List<PrePlayerData> slots, LogicChaseCheckPoint checkPoint)
    {
        var game = GameManager.Instance;
        if (checkPoint != null && !BattleData.Instance.isReplay)
        {
            // Not before: a friend may have gone home as the floor was left.
            LogicMain.Instance.ReplayFiles?.KeepCheckPoint(checkPoint.floor, ContentSerializer.Write(checkPoint));
        }

        RemoveKickedPlayer(playerData, slots);
        game.allPrePlayerData = [.. slots];
        AllPlayerData = playerData;
        BattleData.Instance.RearrangePlayerIndex(game);
        game.DeInit();
        SceneManager.Instance.DeInit();
        OVEvent.ViewLayerEvent.ClearPendingInvoke();
        if (checkPoint == null)
        {
            // Who comes back to this floor has not played the one before, as the others have.
            SyncBinFile.Restart();
        }

        game.PreStartBattle();
        EventSystem.Invoke(new GoNextFloor { logicChaseCheckPoint = checkPoint, floor = floor });
    }

    /// <summary>Kicked players do not come along; the slots behind them move up.</summary>
    private static void RemoveKickedPlayer(List<PlayerLevelSaveData> playerData, List<PrePlayerData> slots)
    {
        var battle = BattleData.Instance;
        var old = battle.CurrentPlayerIndex;
        var own = slots[(int)old];
        var before = slots.Count;
        for (var i = before - 1; i >= 0; i--)
        {
            if (slots[i].isKicked)
            {
                Log.Info($"remove player {i}");
                slots.RemoveAt(i);
                playerData.RemoveAt(i);
                MoveUp(GameManager.Instance.aimAssistTypes, i);
                MoveUp(GameManager.Instance.autoAttackType, i);
            }
        }

        if (slots.Count == before)
        {
            return;
        }

        battle.CurrentPlayerIndex = (uint)Math.Max(slots.IndexOf(own), 0);
        Log.Info($"reset CurrentPlayerIndex, old index {old} new index {battle.CurrentPlayerIndex}");
        Log.Info($"reset player count, old count {before} new count {slots.Count}");
        BattleData.playCount = slots.Count;

        static void MoveUp<T>(T[] settings, int gone) => Array.Copy(settings, gone + 1, settings, gone, settings.Length - gone - 1);
    }
}
