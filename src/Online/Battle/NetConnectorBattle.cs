using System;
using System.Collections.Generic;
using System.Linq;
using Common;
using GameLogic;
using pto;

namespace Brindlex;

public enum ReconnectType
{
    Reconnect_None = 0,

    /// <summary>The battle stands still in this process and catches up from its last frame.</summary>
    Reconnect_InGame = 1,

    /// <summary>The battle starts anew from the last floor's checkpoint, after the program was closed.</summary>
    Reconnect_OutGame = 2,
}

/// <summary>Joins a battle at the battle server, and finds back into it from wherever the player fell out.</summary>
public sealed class NetConnectorBattle : NetConnectorBase
{
    private const int createFailed = 11002;
    private const string lost = "OnDisconnectCallback - Reconnect";

    private bool reconnecting;

    /// <summary>The player has not been in the battle yet: there is none to come back to.</summary>
    public bool IsFirstJoin { get; private set; }

    public ReconnectData ReconnectData { get; private set; } = new();

    public ReconnectType reconnectType { get; private set; }

    /// <summary>Why the last way back failed, for the hall to show.</summary>
    public string lastReconnectError { get; set; } = "";

    public uint RandSeed { get; set; }

    /// <summary>The battle goes on after this frame; 0 for a fresh start.</summary>
    public uint ReconnectFrameNum { get; private set; }

    /// <summary>Where a battle that starts anew goes on from, if it had come so far.</summary>
    public LogicChaseCheckPoint CheckPoint => KeptRun?.levelData;

    /// <summary>The checkpoint, with what the run had counted until then.</summary>
    public ContinueGameData KeptRun { get; private set; }

    public ulong BattleID
    {
        get => ReconnectData.battleInfo.battle_id;
        set => ReconnectData.battleInfo.battle_id = value;
    }

    public bool Reconnecting
    {
        get => reconnecting;
        set
        {
            Log.Info($"Set Reconnecting {reconnecting} {value}");
            reconnecting = value;
        }
    }

    public override bool IsConnect => Net.IsConnected;

    private static BattleNet Net => BattleNet.Instance;

    private static IOnlineView View => OnlineBattle.Instance.View;

    private static GameLogic.GameManager Game => GameLogic.GameManager.Instance;

    public override void Initialize() => ReconnectData = SaveManager.ReadLocal<ReconnectData>(SaveManager.reconnectPath) ?? new ReconnectData();

    /// <summary>Joins a battle that has just been made.</summary>
    /// <param name="startDatas">What each player brings along, as text; with none, each player's device tells the others in the battle.</param>
    /// <param name="isLate">The others may have set out long ago: he sees nothing until he has caught up with them.</param>
    public void JoinBattle(BattleInfo battle, uint playerIndex, int playerCount, List<string> startDatas = null, bool isLate = false)
    {
        View.LeaveHall();
        IsFirstJoin = true;
        Reconnecting = false;
        reconnectType = ReconnectType.Reconnect_None;
        BattleData.Instance.SetPlayerCount(Game, playerCount);
        Remember(battle, playerIndex, playerCount, startDatas ?? []);
        if (isLate)
        {
            Reconnect();
            return;
        }

        Connect(
            "",
            () =>
            {
                BattleData.Instance.CurrentPlayerIndex = playerIndex;
                Join(ConnectType.E_FRIST_CONNECT);
            },
            () =>
            {
                ReportManager.Instance.UploadDisconnect(Net.HasTimedOut ? DisconectType.DisconnectByTimeOut : DisconectType.DisconnectGame);
                Log.Info(Net.HasTimedOut ? "OnTimeOutCallback" : "OnDisconnectCallback");
                OnDisconnect();
            });
        Log.Info($"user id:{playerIndex}");
    }

    /// <summary>From here on the player finds his way into the battle, also when the program was closed. Another one that still waited for him is over for him.</summary>
    public void Remember(BattleInfo battle, uint playerIndex, int playerCount, List<string> startDatas)
    {
        if (BattleID != battle.battle_id && GetGamePlayingState())
        {
            View.LoseBattle();
        }

        ReconnectData.battleInfo = battle;
        ReconnectData.playerIndex = playerIndex;
        ReconnectData.camp = playerIndex % 2;
        ReconnectData.playCount = playerCount;
        ReconnectData.lastGameTime = DateTime.UtcNow;
        SetSontentStartBattleDatas(startDatas);
    }

    /// <summary>Has a battle server make a battle; the player's own comes after that.</summary>
    /// <param name="callback">The battle, or in its code why there is none.</param>
    public void CreateBattle(string userID, string address, int port, int playerCount, Action<CreateBattleResult> callback)
    {
        Net.RegisterProtocolCallback<SCreateBattle>(answer => Complete(answer.code, answer.msg, answer));
        Net.OnConnectionOk = () =>
        {
            Net.Send(new CCreateBattle { user_id = userID, region = "China", battle_type = playerCount }, skipModeCheck: true);
            Log.Info("创建战斗: battle region: China");
        };
        Net.OnDisconnectCallback = () =>
        {
            Log.Info("OnDisconnectCallback - CreateBattle");
            Complete(createFailed, "", new SCreateBattle());
        };
        Net.Connect(address, port);

        void Complete(int code, string message, SCreateBattle made)
        {
            Log.Info($"创建战斗结果: {code}");
            Net.Disconnect();
            callback(new CreateBattleResult
            {
                code = code,
                msg = message,
                data = new BattleInfo { battle_id = made.battle_id, battle_token = made.battle_token, open_host = address, open_port = port },
            });
        }
    }

    /// <summary>Asks the battle server whether the remembered battle can still be joined.</summary>
    /// <param name="callback">Whether it can, and whether the network kept the answer away.</param>
    public void QueryBattle(Action<bool, bool> callback)
    {
        View.ShowLoading(true);
        Net.RegisterProtocolCallback<SQueryBattle>(answer =>
        {
            Log.Info($"查詢战斗结果: is_exist {answer.is_exist} is_rejoin_timeout {answer.is_rejoin_timeout}");
            Complete(answer.is_exist && !answer.is_rejoin_timeout, false);
        });
        Connect(
            "",
            () =>
            {
                Net.Send(new CQueryBattle { battleId = BattleID, playerIndex = ReconnectData.playerIndex }, skipModeCheck: true);
                Log.Info($"查詢战斗: battle: {BattleID} player index: {ReconnectData.playerIndex}");
            },
            () =>
            {
                Log.Info(lost);
                Complete(false, true);
            });

        void Complete(bool exist, bool netError)
        {
            View.ShowLoading(false);
            Net.Disconnect();
            callback(exist, netError);
        }
    }

    public override void ReconnectInGame()
    {
        if (BattleData.Instance.frameReceiver == null)
        {
            Reconnect();
            return;
        }

        Net.Disconnect();
        var frame = Game.GetFrameNum();
        BeginReconnect(ReconnectType.Reconnect_InGame, frame == 0 ? 0 : frame - 1);
        BattleData.Instance.battleState = BattleState.E_BATTLE_INTERRUPT;
        Connect(
            "ReconnectInGame ",
            () =>
            {
                lastReconnectError = "";
                OnConnect();
                View.ShowLoading(true);
                Join(ConnectType.E_RECONNECT_OUT_OF_BATTLE);
            },
            Lose);
    }

    /// <summary>Goes back into the remembered battle after the program was closed.</summary>
    public void Reconnect()
    {
        KeptRun = SaveManager.ReadLocal<ContinueGameData>(SaveManager.levelSavePath);
        BeginReconnect(ReconnectType.Reconnect_OutGame, CheckPoint?.frameNum ?? 0);
        if (CheckPoint is { } kept)
        {
            Log.Info($"Reconnect {kept.frameNum}, {kept.floor}, {kept.randSeed}");
        }

        var count = CheckPoint?.currentPlayCount ?? -1;
        BattleData.Instance.SetPlayerCount(Game, count == -1 ? ReconnectData.playCount : count);
        Log.Info($"out game reconnect orgin player count {ReconnectData.playCount}, current player count {BattleData.playCount}");
        Connect(
            "ReconnectOutGame ",
            () =>
            {
                var index = CheckPoint?.currentPlayerIndex ?? -1;
                BattleData.Instance.CurrentPlayerIndex = index == -1 ? ReconnectData.playerIndex : (uint)index;
                OnConnect();
                Join(ConnectType.E_RECONNECT_OUT_OF_BATTLE);
            },
            Lose);
    }

    /// <summary>Keeps what each player brings along; with it the online battle counts as being played.</summary>
    public void SetSontentStartBattleDatas(List<string> datas)
    {
        ReconnectData.contentStartBattleDatas = datas;
        SetGamePlayingState(true);
    }

    public CStartBattleData[] GetStartBattleDatas() => [.. ReconnectData.contentStartBattleDatas.Select(ReadStartData)];

    public void SetGamePlayingState(bool playing)
    {
        ReconnectData.isOnlinePlaying = playing;
        ReconnectData.gameVersion = playing ? LogicMain.gameVersion : ReconnectData.gameVersion;
        SaveManager.SaveLocal(SaveManager.reconnectPath, ReconnectData);
        SaveManager.DeleteLocal(SaveManager.levelSavePath);
    }

    /// <summary>The code or content of battles is another one than where this one began, so it cannot be played on.</summary>
    public bool IsOfOtherBuild => ReconnectData.gameVersion.Length > 0 && ReconnectData.gameVersion != LogicMain.gameVersion;

    /// <summary>The player is in an online battle that he can play on.</summary>
    public bool GetGamePlayingState()
    {
        if (IsOfOtherBuild)
        {
            Log.Info($"reset reconnect : reconnect gameversion {ReconnectData.gameVersion}, current gameversion {LogicMain.gameVersion}");
            SetGamePlayingState(false);
        }

        return ReconnectData.isOnlinePlaying;
    }

    /// <summary>By now the others play on without the player, whether their server answers or not.</summary>
    public bool IsAwayTooLong => (DateTime.UtcNow - ReconnectData.lastGameTime).TotalMilliseconds > Config.DisconnectedKickTime;

    public void UpdateLastGameTime()
    {
        ReconnectData.lastGameTime = DateTime.UtcNow;
        SaveManager.SaveLocal(SaveManager.reconnectPath, ReconnectData);
    }

    public void ResetState()
    {
        Log.Info("ResetState - Reconnect");
        Net.DisableSendFrame = false;
        Game.IsChaseFrame = false;
        Config.MaxRunFrameCount = Config.OrginMaxRunFrameCount;
        KeptRun = null;
        Reconnecting = false;
        reconnectType = ReconnectType.Reconnect_None;
        ReconnectFrameNum = 0;
    }

    /// <summary>Players write it themselves. With a place that holds nothing no device could begin; the reward is told anew once there is a battle.</summary>
    private static CStartBattleData ReadStartData(string text)
    {
        var data = SaveText.Read<CStartBattleData>(text ?? "") ?? new CStartBattleData();
        data.heroMod = data.heroMod?.Where(static place => place.Value != null).ToDictionary();
        data.voidArtifact = data.voidArtifact?.Where(static place => place.Value != null).ToDictionary();
        data.fixedReward = null;
        return data;
    }

    private void BeginReconnect(ReconnectType type, uint frame)
    {
        lastReconnectError = "";
        RandSeed = 0;
        Reconnecting = true;
        reconnectType = type;
        ReconnectFrameNum = frame;
        Game.IsChaseFrame = true;
        Config.MaxRunFrameCount = Config.ChaseMaxRunFrameCount;
        Net.DisableSendFrame = true;
    }

    /// <summary>The loss is handled a frame later, and differs by the way back that was tried.</summary>
    private void Lose()
    {
        Log.Info(lost);
        var tried = IsFirstJoin ? ReconnectType.Reconnect_None : reconnectType;
        ResetState();
        reconnectType = tried;
        OnDisconnect();
    }

    /// <param name="way">By which the player comes back, for the log.</param>
    private void Connect(string way, Action onConnected, Action onLost)
    {
        var battle = ReconnectData.battleInfo;
        Log.Info($"Battle Id:{battle.battle_id} player count:{BattleData.playCount}");
        Log.Info($"{way}open_host:{battle.open_host} open_port: {battle.open_port}");
        Net.OnConnectionOk = onConnected;
        Net.OnDisconnectCallback = onLost;
        Net.Connect(ServiceNetworkManager.Instance.Reach(battle.open_host), battle.open_port);
    }

    private void Join(ConnectType type)
    {
        IsFirstJoin = false;
        Net.BattleID = BattleID;
        var who = $"camp: {ReconnectData.camp}, playerIndex: {ReconnectData.playerIndex}, battle: {BattleID}";
        Log.Info(reconnectType switch
        {
            ReconnectType.Reconnect_InGame => $"重新加入战斗[InGame]: {who}, frame num: {ReconnectFrameNum}",
            ReconnectType.Reconnect_OutGame => $"重新加入战斗[OutGame]: {who}, new playerIndex {BattleData.Instance.CurrentPlayerIndex}",
            _ => $"加入战斗: {who}",
        });
        Net.Send(new CJoinBattle
        {
            battleId = BattleID,
            battleToken = ReconnectData.battleInfo.battle_token,
            camp = ReconnectData.camp,
            playerIndex = ReconnectData.playerIndex,
            connectType = type,
            reconnectFrame = ReconnectFrameNum,
        });
    }
}
