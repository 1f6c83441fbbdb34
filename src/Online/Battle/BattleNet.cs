using System;
using System.Diagnostics;
using System.Threading;
using Common;
using GameLogic;
using MarlowNet;
using pto;

namespace Brindlex;

/// <summary>
/// The one way by which a battle's commands leave this device: to the battle server, or offline into the next frame here.
/// Frames from the server are taken in and acknowledged on the network thread, everything else is handled in the update.
/// </summary>
public sealed class BattleNet : IBattleLink
{
    private const int connectTimeout = 5000;
    private const float pingInterval = 1;

    /// <summary>Seconds. Pings are answered more often.</summary>
    private const float longestQuiet = 2.5f;

    /// <summary>A frame counts as this many seconds for a connection in the making, however long it takes.</summary>
    private const float connectStep = 0.05f;

    /// <summary>Screens that show more than 60 pictures a second leave the server no less time.</summary>
    private const float connectHaste = connectStep * 60;

    private static readonly int frameData = BattleProtocolRegister.GetProtocoId<SFrameData>();
    private static readonly int ping = BattleProtocolRegister.GetProtocoId<CPing>();

    private readonly ProtocolInvoker mProtocolInvoker = new();
    private readonly TurnPace turns;
    private OvNetNetwork mConnection;
    private string mServerAddress;
    private int mServerPort = -1;
    private long beginTime;
    private long mPingTime;
    private float mLastSendPingTime;
    private bool isLeaving;

    public BattleNet() => turns = new TurnPace(command => SendCommand(command, 0), TimeProvider.System);

    public static BattleNet Instance { get; } = new();

    /// <summary>What travels between devices and battle server.</summary>
    public static ProtoRegister Messages { get; } = CreateMessages();

    /// <summary>Set by whoever connects, right before.</summary>
    public Action OnConnectionOk { get; set; }

    /// <summary>The connection failed or was lost; not told to whoever ended it.</summary>
    public Action OnDisconnectCallback { get; set; }

    public bool DisableSendFrame { get; set; }

    public bool IsConnected => mConnection is { IsConnected: true };

    public bool IsConnecting => mConnection is { IsConnecting: true };

    /// <summary>The server has not been heard for a while, though the connection does not count as lost yet.</summary>
    public bool IsSilent => IsConnected && mConnection.Silence > longestQuiet;

    /// <summary>The server knows this device by an address that it no longer has.</summary>
    public bool HasMoved => IsConnected && !Hosts.IsOwn(mConnection.LocalAddress.Address);

    /// <summary>The run that is played, alone or with others. Meanwhile another battle may wait for the player, which the connector remembers.</summary>
    public ulong BattleID { get; set; }

    /// <summary>A battle on this device answers at once, however far away the last server was.</summary>
    public int PingMilliseconds => BattleData.Instance.battleMode == BattleMode.E_OFFLINE ? 0 : PingManager.Instance.GetPingValue();

    private int Elapsed => (int)Stopwatch.GetElapsedTime(beginTime).TotalMilliseconds;

    public void Init()
    {
        Log.Info("BattleNet Init");
        mConnection = new OvNetNetwork { DetectAliveTime = 15, HeartbeatInterval = 3 };
        mConnection.Codec.Registry = Messages;
    }

    public void DeInit()
    {
        Log.Info("BattleNet DeInit");

        // His friends see him go at once, not when he has been missed for long enough.
        Send(new SNotifyPlayerStatusChangedCmd { is_offline = true });
        Disconnect();
    }

    public void Connect(string serverAddress, int serverPort)
    {
        beginTime = Stopwatch.GetTimestamp();
        if (serverAddress == mServerAddress && serverPort == mServerPort && (IsConnecting || IsConnected))
        {
            return;
        }

        (mServerAddress, mServerPort) = (serverAddress, serverPort);
        Disconnect();
        turns.Forget();
        mConnection.OnCommand = OnCommand;
        mConnection.OnThreadCommand = OnThreadCommand;
        mConnection.OnConnLoss = OnLoss;
        Log.Info($"connecting server {serverAddress}:{serverPort}");
        mConnection.Connect(serverAddress, serverPort, OnConnected, connectTimeout);
    }

    /// <summary>The server did not answer the last attempt.</summary>
    public bool HasTimedOut { get; private set; }

    /// <summary>Nobody is told.</summary>
    public void Disconnect()
    {
        Log.Info("call Disconnect");
        isLeaving = true;
        mConnection?.Close();
        isLeaving = false;
    }

    /// <summary>The server has given this device up, which the connection does not know yet.</summary>
    public void Lose()
    {
        Disconnect();
        OnLoss();
    }

    /// <summary>Sends a message to the battle server, or a player's command into the battle on this device.</summary>
    /// <param name="skipModeCheck">It has nothing to do with the battle being played.</param>
    /// <returns>False when it goes nowhere.</returns>
    public bool Send(ICommand message, int localIndex = 0, bool skipModeCheck = false)
    {
        if (RequestTypes.Get(message.GetType()) == null)
        {
            return false;
        }

        var battle = BattleData.Instance;
        if (battle.battleMode == BattleMode.E_OFFLINE && !skipModeCheck)
        {
            if (battle.isReplay || battle.battleState != BattleState.E_BATTLE || message is not CFrameSyncWarpperCmd command)
            {
                return false;
            }

            GameLogic.GameManager.Instance.AddRaceProtocol((byte)localIndex, (int)command.pid, command.data);
            return true;
        }

        return (skipModeCheck || !battle.isReplay) && IsConnected && mConnection.Send(message);
    }

    /// <summary>Sends a player's command, unless this device is catching up with the others.</summary>
    public bool SendFrameSyncProtocol(FrameSycCommand command, int localIndex = 0) => DisableSendFrame || SendFrameSyncProtocolForce(command, localIndex);

    public bool SendFrameSyncProtocolForce(FrameSycCommand command, int localIndex = 0)
    {
        if (BattleData.Instance is not { battleMode: BattleMode.E_ONLINE, isReplay: false } || !IsConnected)
        {
            return SendCommand(command, localIndex);
        }

        turns.Send(command);
        return true;
    }

    public bool SendLoadingProgress(int progress) => Send(new CLoadingProgress { progress = (uint)progress & 0xFF });

    public bool SendSyncState(int frame, int randNum) => Send(new CSyncState { frame = (uint)frame, randNum = (uint)randNum });

    /// <summary>Handles the server's messages of a kind, during the update.</summary>
    public bool RegisterProtocolCallback<T>(Action<T> handler) where T : class, ICommand => mProtocolInvoker.RegisterCallback(handler);

    public void ClearProtocolCallback() => mProtocolInvoker.Clear();

    /// <summary>Once per rendered frame.</summary>
    public void Update(float deltaTime)
    {
        mConnection?.Update(Math.Min(connectStep, connectHaste * deltaTime));
        if (!IsConnected)
        {
            return;
        }

        turns.Update();
        mLastSendPingTime += deltaTime;
        if (mLastSendPingTime >= pingInterval)
        {
            mLastSendPingTime = 0;
            Send(new CPing { sentTimestamp = Elapsed });
            PingManager.Instance.AddPingValue((int)GetPing(), $"{mServerAddress}:{mServerPort}");
        }
    }

    /// <summary>Milliseconds that the last ping took.</summary>
    public uint GetPing() => (uint)Interlocked.Read(ref mPingTime);

    void IBattleLink.Send(FrameSycCommand command, int localIndex, bool force)
    {
        if (force)
        {
            SendFrameSyncProtocolForce(command, localIndex);
        }
        else
        {
            SendFrameSyncProtocol(command, localIndex);
        }
    }

    private bool SendCommand(FrameSycCommand command, int localIndex) => RequestTypes.Get(command.GetType()) != null && Send(
        new CFrameSyncWarpperCmd { pid = (uint)BattleProtocolRegister.GetProtocoId(command.GetType()), data = BattleProtocolRegister.SerializeProtocol(command) },
        localIndex);

    private static ProtoRegister CreateMessages()
    {
        var messages = new ProtoRegister();
        foreach (var (id, message) in RequestTypes.MessageMap)
        {
            messages.Register((uint)id, message.Type, body => message.Read(body, 0), command => message.Write((ICommand)command));
        }

        return messages;
    }

    private void OnConnected(Exception error)
    {
        if (isLeaving)
        {
            // The server had not answered yet, and nobody waits for it any longer.
            return;
        }

        HasTimedOut = error is TimeoutException;
        if (error == null)
        {
            Log.Info("connect server successfully, send join game protocol");
            OnConnectionOk?.Invoke();
        }
        else
        {
            Log.Error($"fail to connect server {mServerAddress}:{mServerPort} {error.Message}");
            OnLoss();
        }
    }

    private void OnLoss()
    {
        Log.Info("on disconnect");
        OnDisconnectCallback?.Invoke();
    }

    /// <summary>On the network thread.</summary>
    private void OnThreadCommand(uint id, NetCommand message)
    {
        if (message is SFrameData frames)
        {
            if (BattleData.Instance.battleState == BattleState.E_BATTLE
                && GameLogic.GameManager.Instance.OnReceiveFrameData(frames.Data) is > 0 and var received)
            {
                Send(new CACKFrame { ackFrame = (uint)received });
            }
        }
        else if (message is CPing echo)
        {
            Interlocked.Exchange(ref mPingTime, Elapsed - echo.sentTimestamp);
        }
    }

    private void OnCommand(uint id, NetCommand message)
    {
        if (id != frameData && id != ping)
        {
            mProtocolInvoker.Invoke((int)id, (ICommand)message);
        }
    }
}
