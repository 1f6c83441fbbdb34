using System.Collections.Generic;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using pto;

namespace Brindlex;

/// <summary>The session as the player sees it: runs the simulation, then brings rooms, displays and camera up to date.</summary>
public sealed partial class GameManager
{
    private bool bInit;

    private GameManager()
    {
    }

    public static GameManager Instance { get; } = new();

    public LogicMain LogicMain => LogicMain.Instance;

    /// <summary>Displays of the players at this device and of their teammates, by the player's index.</summary>
    public SortedDictionary<int, PlayerDisplay> playerDisplays { get; } = [];

    public PlayerDisplay localPlayer { get; set; }

    /// <summary>The local player's rooms are there, and the others know.</summary>
    public bool isSendPrePlayerData { get; set; }

    /// <summary>A player's display has come to life in this battle.</summary>
    public bool playerDisplayReady { get; set; }

    public int PlayerCount => playerDisplays.Count;

    private static GameLogic.GameManager Logic => GameLogic.GameManager.Instance;

    /// <summary>Once, when the program starts.</summary>
    public void Awake()
    {
        ContentDatabases.LoadContent();
        AllAudioCollection.Init(Resources.ReadBytes("all_audios"));
        RewiredInputManager.Instance.Init();
        App.On(Stage.Session, Update);
    }

    /// <summary>Starts a run on this device; the rooms follow by and by.</summary>
    public void StartSinglePlayer(uint seed, params CStartBattleData[] players)
    {
        Init();
        Logic.gameMode = GameLogic.GameManager.GameMode.SinglePlayer;
        LogicMain.StartSingle(seed, players);
    }

    /// <summary>Gets the view ready for a battle.</summary>
    public void Init()
    {
        if (bInit)
        {
            return;
        }

        bInit = true;
        _ = SceneChangeManager.Instance;
        LogicSceneChangeManager.Instance.EventSystemLoadScene.Connect<LoadScene>(OnLoadScene);
        OVEvent.ViewLayerEvent.Connect<UpdateSceneDisplay>(OnUpdateSceneDisplay);
        DungeonUnitDisplayManager.Instance.Init();
        ConnectEffects();
    }

    /// <summary>Takes the battle's pictures away.</summary>
    public void DeInit()
    {
        if (!bInit)
        {
            return;
        }

        bInit = false;
        LogicSceneChangeManager.Instance.EventSystemLoadScene.DisConnect<LoadScene>(OnLoadScene);
        OVEvent.ViewLayerEvent.DisConnect<UpdateSceneDisplay>(OnUpdateSceneDisplay);
        DungeonUnitDisplayManager.Instance.DeInit();
        DisConnectEffects();
        ClearRooms();
        playerDisplays.Clear();
        localPlayer = null;
        isSendPrePlayerData = playerDisplayReady = false;
        ClearPause();
        StringPool.Clear();
    }

    private void Update()
    {
        if (bPauseGame || !bInit)
        {
            return;
        }

        TrackBinFile.UpdateRenderFrame(Logic.GetFrameNum());
        LogicMain.Update(GameTime.Delta);
        LogicSceneChangeManager.Instance.UpdateEventSystem();
        LoadAllSceneSync();
        UpdateView();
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
