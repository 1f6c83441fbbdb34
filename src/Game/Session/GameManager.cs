using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The session as the player sees it: runs the simulation, then brings rooms, displays and camera up to date.</summary>
/// <remarks>Told in parts: start and set-up of a battle in GameManager.Start, the way out in GameManager.Leave, pausing, rooms, effects.</remarks>
public sealed partial class GameManager
{
    private const long TicksPerSecond = 10_000_000;

    /// <summary>Each picture counts for as long as one may.</summary>
    private const float FullSpeed = 1000;

    private bool bInit;

    private GameManager()
    {
    }

    public static GameManager Instance { get; } = new();

    public LogicMain LogicMain => LogicMain.Instance;

    /// <summary>Displays of the players at this device and of their teammates, by the player's index.</summary>
    public Dictionary<int, PlayerDisplay> playerDisplays { get; } = [];

    public PlayerDisplay localPlayer { get; set; }

    /// <summary>The local player's rooms are there, and the others know.</summary>
    public bool isSendPrePlayerData { get; set; }

    /// <summary>A player's display has come to life in this battle.</summary>
    public bool playerDisplayReady { get; set; }

    /// <summary>Offers of this run that came with one chip more for nothing.</summary>
    public int Chapter1FreeAddChipCount { get; set; }

    public int PlayerCount => playerDisplays.Count;

    /// <summary>What the player chose for the next run.</summary>
    public GameStartPresetData GameStartPresetDataInstance { get; } = new();

    /// <summary>All content is loaded.</summary>
    public static bool StaticDataInited { get; set; }

    private static GameLogic.GameManager Logic => GameLogic.GameManager.Instance;

    /// <summary>Once, when the program starts.</summary>
    public void Awake()
    {
        TimePointRecordManager.Instance.ClearTimePoint();
        TimePointRecordManager.Instance.AddTimePoint("[GameManger.Awake.Begin]");
        if (!StaticDataInited)
        {
            ContentDatabases.LoadContent();
            StaticDataInited = true;
        }

        TimePointRecordManager.Instance.AddTimePoint("[GameManger.Awake.Step1]");
        AllAudioCollection.Init(Resources.ReadBytes(AllAudioCollection.resPath));
        Log.Info(AllAudioCollection.resPath + " Loaded");
        TimePointRecordManager.Instance.AddTimePoint("[GameManger.Awake.Step2]");
        RewiredInputManager.Instance.Init();
        SetupSaveData();
        TimePointRecordManager.Instance.AddTimePoint("[GameManger.Awake.Step3]");
        OnlineBattle.Instance.View = this;
        OnlineBattle.Instance.OwnStartData = GameStartPresetDataInstance.ToStartData;
        (OnlineBattle.Instance.Counts, OnlineBattle.Instance.Continue) = (statistics.OfFinishedFloors, statistics.Continue);
        OnlineBattle.Instance.InitNet();
        TimePointRecordManager.Instance.AddTimePoint("[GameManger.Awake.Step4]");
        App.On(Stage.Session, Update);
        ChapterDataManager.Instance.SavedProgress = static () => (PlayerSaveData.Current.currPassedChapter.Value, PlayerSaveData.Current.currPassedEpisode.Value);
        if (!App.IsHeadless)
        {
            LogicMain.ReplayFiles = new ReplayFiles(Path.Combine(GameDevConfig.DataFolder, "race_replay"));
        }

        if (GameDevConfig.Instance is { isReplayGame: true } dev && GameReplayTest.Instance == null)
        {
            GameReplayTest.Begin(dev.replayFilePath, dev.playerIndex, dev.appointLevel, 1);
        }

        new GameObject("game_manager").AddComponent<Ears>();

        // Whoever went to another window while the game was starting is still there.
        OnApplicationFocus(App.HasFocus);
        TimePointRecordManager.Instance.AddTimePoint("[GameManger.Awake.End]");
        TimePointRecordManager.Instance.OuputTimeDelay();
        Log.Info($"[GameManger.Cost] {TimePointRecordManager.Instance.lastOutPutTime}");
    }

    private void Update()
    {
        TrackBinFile.UpdateRenderFrame(Logic.GetFrameNum());
        if (TrackBinFile.IsOpen && Logic.GetLocalPlayer()?.Scene is { isClosed: true })
        {
            TrackBinFile.Note(TrackSample.Fight, default);
        }

        SaveWhatIsDue();
        SaveManager.Update();
        StatAndAchievementManager.Instance.Update();
        OnlineBattle.Instance.Update(GameTime.UnscaledDelta);
        HIDelayEventCtrl.Instance.Update();

        // What the hands do now is in the frames that are run next.
        for (var i = 0; i < GameLogic.GameManager.MAX_PLAYER_COUNT; i++)
        {
            playerDisplays.GetValueOrDefault(i)?.PollKeysAndSendCommand();
        }

        // At another window he plays something else, unless friends go on with him here.
        JoystickController.AreHeard = hasFocus || (Logic.IsOnline && !ShowsResult);
        RestUnseen();
        PauseSoundOfWhatRests();
        if (bPauseGame || !bInit)
        {
            return;
        }

        var start = Stopwatch.GetTimestamp();
        PlayerSaveData.Current.playedTick += (long)(GameTime.Delta * TicksPerSecond);
        ScriptedInput?.Send(Logic.GetFrameNum());
        Pilot?.Invoke();
        TrackBinFile.BeginSample();
        LogicMain.Update(GameTime.Delta);
        ShownMoment.Advance(GameTime.Delta, Logic.GetFrameNum(), Logic.NextFrameShare);
        if (Logic.HasReturned)
        {
            // Whatever flies, flashes or fades there is over before the loading screen goes. It would hang in the air while the battle rests.
            GameTime.Scale = FullSpeed;
        }

        TrackBinFile.EndSample(TrackSample.Simulation);
        LogicSceneChangeManager.Instance.UpdateEventSystem();
        LoadAllSceneSync();
        TrackBinFile.BeginSample();
        UpdateView();
        TrackBinFile.EndSample(TrackSample.View);
        OperationHeartbeat.Instance.ManualUpdate();
        PerformanceCounter.delayTime = (float)Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    /// <summary>After a change of floor the view waits for some frames, so that rooms and loading screen are there first.</summary>
    private static void UpdateView()
    {
        var changes = SceneChangeManager.Instance;
        if (changes.DelayViewLayerEventCount > 0)
        {
            changes.DelayViewLayerEventCount--;
        }
        else if (changes.DelayStartLoadBattleSceneEventCount > 0)
        {
            changes.DelayStartLoadBattleSceneEventCount--;
        }
        else
        {
            changes.UpdateLoadAllRoomsEnd();
            OVEvent.ViewLayerEvent.Update();
            DungeonUnitDisplayManager.Instance.OnUpdate();
        }
    }
}
