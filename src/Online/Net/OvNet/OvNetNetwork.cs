using System;
using System.Net;
using System.Threading;
using pto;

namespace MarlowNet;

/// <summary>
/// The connection to a battle server. Once the server has answered, a thread of its own sends and receives, so that frames
/// neither wait for the picture nor it for them.
/// </summary>
public sealed class OvNetNetwork : Handler
{
    private const int longestWait = 10_000;

    private readonly Channel mChannel = new NetChannel<KcpTransport, OvNetCodec>();
    private readonly SwitchQueue<NetPacket> mSendPacket = new(128);
    private readonly SwitchQueue<NetPacket> mReceivedPacket = new(128);
    private volatile bool mEstablished;
    private volatile bool mNetworkRunning;

    /// <summary>The thread has seen the end of the connection; the owner is told in the next update.</summary>
    private volatile bool lostOnThread;

    private long mLastRecvPacketTime;
    private float mHeartbeatTime;
    private float mConnectCounddownTime;
    private Action mPostConnect;
    private Thread mThread;

    /// <summary>The milliseconds of this computer's clock.</summary>
    public static long CurrentSec => Environment.TickCount64;

    /// <summary>Seconds between signs of life.</summary>
    public float HeartbeatInterval { get; set; } = 3;

    /// <summary>Seconds of silence after which the server is gone.</summary>
    public float DetectAliveTime { get; set; } = 10;

    /// <summary>Told on the owner's thread; not when the owner closes the connection himself.</summary>
    public Action OnConnLoss { get; set; }

    /// <summary>Gets every message on the owner's thread.</summary>
    public Action<uint, NetCommand> OnCommand { get; set; }

    /// <summary>Gets every message at once, on the network thread.</summary>
    public Action<uint, NetCommand> OnThreadCommand { get; set; }

    /// <summary>Seconds since the server was last heard.</summary>
    public float Silence => (CurrentSec - Interlocked.Read(ref mLastRecvPacketTime)) / 1000f;

    public bool IsConnected => mChannel.IsConnected && mEstablished;

    public bool IsConnecting => mChannel.IsConnecting || mPostConnect != null;

    public IPEndPoint RemoteAddress => mChannel.RemoteAddress;

    public IPEndPoint LocalAddress => mChannel.LocalAddress;

    public Codec Codec => mChannel.Codec;

    public ProtoRegister Registry => mChannel.Codec.Registry;

    /// <summary>Connects and waits up to 3 s for the server's answer.</summary>
    public Exception Connect(string host, int port)
    {
        const float pause = 0.05f;
        Exception result = null;
        var finished = false;
        Connect(host, port, error => (result, finished) = (error, true));
        for (var left = 3f; left > 0 && !finished; left -= pause)
        {
            Thread.Sleep(TimeSpan.FromSeconds(pause));
            Update(pause);
        }

        if (!finished)
        {
            CloseChannel();
        }

        return result;
    }

    public void Connect(string host, int port, Action<Exception> callback) => Connect(host, port, callback, 0);

    /// <param name="callback">Told once, during an update, what went wrong, or nothing.</param>
    /// <param name="timeoutMS">0 waits for as long as it takes.</param>
    public void Connect(string host, int port, Action<Exception> callback, int timeoutMS)
    {
        CloseChannel();
        mSendPacket.Clear();
        var answer = new Handshake { Callback = error => EndConnect(error, callback) };
        mChannel.Handler = answer;
        mConnectCounddownTime = timeoutMS / 1000f;
        mPostConnect = CloseChannel;
        mChannel.Connect($"udp://{host}:{port}", error =>
        {
            if (error != null)
            {
                answer.Finish(error);
            }
        });
        mChannel.Send(new OvNetPacket());
    }

    /// <summary>The message leaves with the network thread's next pass.</summary>
    public bool Send(NetCommand message)
    {
        mSendPacket.Push(new OvNetPacket { Command = message });
        return true;
    }

    /// <summary>Once per rendered frame.</summary>
    public void Update(float deltaTime)
    {
        if (!mEstablished)
        {
            UpdateConnect(deltaTime);
        }
        else if (CurrentSec - Interlocked.Read(ref mLastRecvPacketTime) >= DetectAliveTime * 1000)
        {
            Logger.Log("check heartbeat timeout");
            CloseChannel();
        }

        if (mReceivedPacket.Empty)
        {
            mReceivedPacket.Switch();
        }

        while (!mReceivedPacket.Empty)
        {
            var packet = mReceivedPacket.Pop();
            OnCommand?.Invoke(packet.ProtoID, packet.Command);
        }
    }

    public void Close()
    {
        OnConnLoss = null;
        CloseChannel();
    }

    void Handler.OnMessage(Channel channel, NetPacket packet)
    {
        Interlocked.Exchange(ref mLastRecvPacketTime, CurrentSec);
        if (packet.Command == null)
        {
            Logger.Log("received heartbeat");
            return;
        }

        OnThreadCommand?.Invoke(packet.ProtoID, packet.Command);
        mReceivedPacket.Push(packet);
    }

    void Handler.OnLoss(Channel channel)
    {
        mEstablished = false;
        if (Thread.CurrentThread == mThread)
        {
            lostOnThread = true;
        }
        else
        {
            OnConnLoss?.Invoke();
        }
    }

    void Handler.OnHeartbeat(Channel channel)
    {
    }

    private void UpdateConnect(float deltaTime)
    {
        if (lostOnThread)
        {
            lostOnThread = false;
            StopNetworkThread();
            OnConnLoss?.Invoke();
            return;
        }

        mChannel.Update(deltaTime);
        if (mEstablished)
        {
            // Only now has this thread let go of the channel.
            StartNetworkThread();
        }
        else if (mPostConnect != null && mConnectCounddownTime > 0)
        {
            mConnectCounddownTime = Math.Max(0, mConnectCounddownTime - deltaTime);
            if (mConnectCounddownTime == 0)
            {
                mPostConnect();
            }
        }
    }

    private void EndConnect(Exception error, Action<Exception> callback)
    {
        mConnectCounddownTime = 0;
        mPostConnect = null;
        if (error == null)
        {
            Interlocked.Exchange(ref mLastRecvPacketTime, CurrentSec);
            mChannel.Handler = this;
            mEstablished = true;
        }

        callback(error);
    }

    private void CloseChannel()
    {
        StopNetworkThread();
        for (mSendPacket.Switch(); mEstablished && !mSendPacket.Empty;)
        {
            // The last words.
            mChannel.SendAndFlush(mSendPacket.Pop());
        }

        var wasLost = lostOnThread;
        lostOnThread = false;
        mEstablished = false;
        mPostConnect = null;
        mHeartbeatTime = mConnectCounddownTime = 0;
        mChannel.Close();
        if (wasLost)
        {
            // The thread has closed the channel already, which then tells nobody.
            OnConnLoss?.Invoke();
        }
    }

    private void StartNetworkThread()
    {
        StopNetworkThread();
        mNetworkRunning = true;
        mThread = new Thread(RunNetwork) { Name = "OvNet", IsBackground = true };
        mThread.Start();
    }

    private void StopNetworkThread()
    {
        mNetworkRunning = false;
        if (mThread is { } thread && !thread.Join(5000))
        {
            Logger.LogFormat("StopNetworkThread: {0}", "the thread does not end");
        }

        mThread = null;
    }

    private void RunNetwork()
    {
        var last = CurrentSec;
        while (mNetworkRunning && mEstablished)
        {
            var now = CurrentSec;
            var deltaTime = (now - last) / 1000f;
            last = now;
            if (mSendPacket.Empty)
            {
                mSendPacket.Switch();
            }

            if (mSendPacket.Empty)
            {
                mChannel.Transport.Socket?.Poll(longestWait, System.Net.Sockets.SelectMode.SelectRead);
            }

            while (!mSendPacket.Empty)
            {
                mChannel.SendAndFlush(mSendPacket.Pop());
            }

            mHeartbeatTime += deltaTime;
            if (mHeartbeatTime >= HeartbeatInterval)
            {
                mHeartbeatTime = 0;
                mChannel.SendAndFlush(new OvNetPacket());
                Logger.Log("sending heartbeat...");
            }

            mChannel.Update(deltaTime);
        }
    }

    /// <summary>Waits for the server's first packet.</summary>
    private sealed class Handshake : Handler
    {
        public Action<Exception> Callback { get; set; }

        public void Finish(Exception error)
        {
            var callback = Callback;
            Callback = null;
            callback?.Invoke(error);
        }

        public void OnMessage(Channel channel, NetPacket packet) => Finish(null);

        public void OnLoss(Channel channel) => Finish(new TimeoutException("connection timeout"));

        public void OnHeartbeat(Channel channel)
        {
        }
    }
}
