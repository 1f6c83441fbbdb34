using System;
using Common;
using CustomEvents;
using GameLogic;
using pto;

namespace Brindlex;

/// <summary>
/// The online side of the session: the battle server's answers start a battle or let one go on. Whoever shows it sets
/// <see cref="View"/>; it serves as well without.
/// </summary>
public sealed class OnlineBattle
{
    /// <summary>Seconds between the server's answer to a player who comes back and his return into the battle.</summary>
    private const float resumeDelay = 1;

    /// <summary>Seconds between notes of when the player was last in the battle.</summary>
    private const float lastGameTimeInterval = 30;

    /// <summary>Seconds; the server waits a little longer.</summary>
    private const double longestSleep = 12;

    private DateTime lastUpdate;
    private bool bInitOVNet;
    private bool hasSeat;
    private float lastGameTime;
    private float resumeTime;

    public static OnlineBattle Instance { get; } = new();

    public IOnlineView View { get; set => field = value ?? new NoView(); } = new NoView();

    /// <summary>What this device tells the others when a battle begins for which no lobby has done it.</summary>
    public Func<CStartBattleData> OwnStartData { get; set; } = static () => new CStartBattleData();

    /// <summary>What the run had counted when its last floor ended; kept with the checkpoint, as the server pays by it.</summary>
    public Func<ContinueGameData> Counts { get; set; } = static () => new ContinueGameData();

    /// <summary>The next floor takes over what was kept so.</summary>
    public Action<ContinueGameData> Continue { get; set; } = static _ => { };

    /// <summary>The player has his seat in a battle that begins when the others are there.</summary>
    public bool AwaitsStart => hasSeat && BattleNet.Instance.IsConnected;

    private static NetConnectorBattle Connector => NetConnectorManager.Instance.NetConnectorBattle;

    private static GameLogic.GameManager Game => GameLogic.GameManager.Instance;

    public void InitNet()
    {
        Log.Info($"GameManager Init. CurrState:{bInitOVNet} call stack:{Environment.StackTrace}");
        if (bInitOVNet)
        {
            return;
        }

        bInitOVNet = true;
        BattleNet.Instance.Init();
        BattleNet.Instance.RegisterProtocolCallback<SJoinBattle>(ProcessSJoinBattle);
        BattleNet.Instance.RegisterProtocolCallback<SBattleStart>(ProcessSBattleStart);
        LogicSceneChangeManager.Instance.EventSystem.Connect<GoNextFloor>(OnGoNextFloor);
        NetConnectorManager.Instance.Initialize();
        Services.BattleLink = BattleNet.Instance;
    }

    /// <summary>The game ends. Whoever has struck the last blow does not wait until the beaten king is gone, and has won all the same.</summary>
    public void DeInitNet()
    {
        if (bInitOVNet)
        {
            if (Game.IsOnline && Game.IsRunWon)
            {
                Game.SettleBattle();
                Connector.SetGamePlayingState(false);
            }

            bInitOVNet = false;
            Log.Info("NetManager DeInit");
            BattleNet.Instance.ClearProtocolCallback();
            BattleNet.Instance.DeInit();
            LogicSceneChangeManager.Instance.EventSystem.DisConnect<GoNextFloor>(OnGoNextFloor);
            Log.Info($"GameManager DeInit. CurrState:{bInitOVNet} call stack:{Environment.StackTrace}");
        }
    }

    /// <summary>The player leaves the battle, wherever he goes.</summary>
    public void Leave()
    {
        resumeTime = 0;
        hasSeat = false;
        BattleNet.Instance.Disconnect();
        NetConnectorManager.Instance.ResetState();
        ReconnectHelp.Instance.Reset();
    }

    /// <summary>Once per rendered frame, before the battle: connections and what they bring.</summary>
    public void Update(float deltaTime)
    {
        if (!bInitOVNet)
        {
            return;
        }

        WakeUp();
        BattleNet.Instance.Update(deltaTime);
        NetConnectorManager.Instance.Update();
        ReconnectHelp.Instance.Update();
        ReportManager.Instance.Update();
        lastGameTime = BattleData.Instance.battleMode == BattleMode.E_ONLINE && BattleNet.Instance.IsConnected ? lastGameTime + deltaTime : 0;
        if (lastGameTime >= lastGameTimeInterval)
        {
            lastGameTime = 0;
            Connector.UpdateLastGameTime();
            Log.Info($"WriteLastGameTime time=${DateTime.UtcNow}");
        }

        if (resumeTime > 0)
        {
            resumeTime -= deltaTime;
            if (resumeTime <= 0)
            {
                DelayStartOnlinePlayerReconnect();
            }
        }
    }

    /// <summary>After a long sleep the server has given this device up, though the connection does not know it yet.</summary>
    private void WakeUp()
    {
        // The calendar goes on meanwhile, a stopwatch does not everywhere.
        var now = DateTime.UtcNow;
        var slept = lastUpdate != default && (now - lastUpdate).TotalSeconds > longestSleep;
        lastUpdate = now;
        if (!slept)
        {
            return;
        }

        Log.Info("woke up after a long sleep");
        View.WakeUp();
        if (BattleNet.Instance.IsConnected && !Game.IsInGameOver)
        {
            BattleNet.Instance.Lose();
        }
    }

    private void ProcessSJoinBattle(SJoinBattle answer)
    {
        Log.Info($"ProcessSJoinBattle {answer.result} reconnectType {Connector.reconnectType} currBattleID {answer.battleId} "
            + $"Reconnecting {Connector.Reconnecting} ReconnectFrameNum {Connector.ReconnectFrameNum} IsStartBattle {Game.IsStartBattle}");
        if (answer.result == JoinBattleResult.E_SUCCESS)
        {
            resumeTime = Connector.Reconnecting ? resumeDelay : 0;
            hasSeat = true;
            return;
        }

        if (!Connector.Reconnecting)
        {
            ReportManager.Instance.UploadDisconnect(DisconectType.DisconnectInJoinBattleTooLate);
        }

        if (Connector.Reconnecting && Connector.GetGamePlayingState())
        {
            if (Connector.reconnectType == ReconnectType.Reconnect_InGame)
            {
                Game.SettleBattle();
            }
            else
            {
                View.LoseBattle();
            }
        }

        View.ShowLost(Localization.Get(
            answer.result == JoinBattleResult.E_Rejoin_Timeout ? "Battle_WentOn" : Connector.Reconnecting ? "GameIsOver" : "Lost Connection To Server"), false);
        Connector.SetGamePlayingState(false);
    }

    private void ProcessSBattleStart(SBattleStart start)
    {
        Log.Info($"ProcessSBattleStart {start.randSeed} {Connector.Reconnecting}");
        hasSeat = false;
        if (Connector.Reconnecting)
        {
            Connector.RandSeed = start.randSeed;
        }
        else
        {
            StartOnlinePlayer(start.randSeed);
        }
    }

    private void StartOnlinePlayer(uint seed)
    {
        Log.Info("~~~~~~~~~StartOnlinePlayer~~~~~~~");
        TimePointRecordManager.Instance.ClearTimePoint();
        TimePointRecordManager.Instance.AddTimePoint("[StartOnlinePlayer]");
        Game.gameMode = GameLogic.GameManager.GameMode.MultiPlayer;
        View.PrepareBattle();
        var players = Connector.GetStartBattleDatas();
        LogicMain.Instance.StartOnline(seed, 0, null, players);
        if (players.Length == 0)
        {
            BattleNet.Instance.SendFrameSyncProtocolForce(OwnStartData());
        }
        else if (PlayerSaveData.Current.battleFixedReward is { } reward && reward.battleID == BattleNet.Instance.BattleID)
        {
            // It was fixed after the lobby had collected what the players bring.
            BattleNet.Instance.SendFrameSyncProtocolForce(new CStartBattleData { fixedReward = reward });
        }
    }

    private void StartOnlinePlayerReconnect(LogicChaseCheckPoint checkPoint)
    {
        Game.gameMode = GameLogic.GameManager.GameMode.MultiPlayer;
        View.PrepareBattle();
        LogicMain.Instance.StartOnline(checkPoint.randSeed, checkPoint.frameNum, checkPoint);
    }

    private void DelayStartOnlinePlayerReconnect()
    {
        Log.Info($"DelayStartOnlinePlayerReconnect reconnectType {Connector.reconnectType} Reconnecting {Connector.Reconnecting} "
            + $"ReconnectFrameNum {Connector.ReconnectFrameNum} IsStartBattle {Game.IsStartBattle}");
        if (!Connector.Reconnecting)
        {
            return;
        }

        if (Connector.ReconnectFrameNum == 0 && Game.GetFrameNum() == 0)
        {
            // Without a seed the others are still waiting: the battle starts for all at once.
            if (Connector.RandSeed != 0)
            {
                StartOnlinePlayer(Connector.RandSeed);
            }
        }
        else if (Connector.reconnectType == ReconnectType.Reconnect_OutGame)
        {
            Continue(Connector.KeptRun);
            StartOnlinePlayerReconnect(Connector.CheckPoint);
        }

        if (BattleData.Instance.battleState == BattleState.E_BATTLE_INTERRUPT)
        {
            BattleData.Instance.battleState = BattleState.E_BATTLE;
            View.GoOn();
        }

        Connector.Reconnecting = false;
        View.ShowLoading(true);
    }

    private void OnGoNextFloor(GoNextFloor e)
    {
        if (BattleData.Instance.battleMode == BattleMode.E_ONLINE && !BattleData.Instance.isReplay && e.logicChaseCheckPoint != null)
        {
            var run = Counts();
            run.levelData = e.logicChaseCheckPoint;
            SaveManager.SaveLocal(SaveManager.levelSavePath, run);
        }
    }

    private sealed class NoView : IOnlineView;
}
