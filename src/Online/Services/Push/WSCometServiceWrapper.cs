using System;
using System.Collections.Generic;
using System.IO;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using System.Threading;
using System.Threading.Tasks;
using Common;
using pbs;

namespace wend_core;

/// <summary>
/// The push stream: a websocket on which the services send records unasked. They come out as events of the invoker, by the
/// names of their classes. Whatever goes wrong with the stream, it is opened again after a while.
/// </summary>
public sealed class WSCometServiceWrapper
{
    private const int unauthorized = 401;

    private const float mDectedAliveTime = 30;
    private const float mConnectTimeout = 10;
    private const float mSendHeartbeatTime = 10;

    /// <summary>Seconds after which a stream is missed that does not open, or does not answer a heartbeat.</summary>
    private const float patience = 1.5f;

    /// <summary>Seconds until a stream that was open is opened again: whoever wakes his computer is awaited in his room, and not for long.</summary>
    private const float shortPause = 1;

    private readonly IHttpServiceInvoker invoker;
    private readonly TimeSpan longestStill;

    /// <summary>Whatever an older one still reports is nobody's concern.</summary>
    private ClientWebSocket mSocket;

    private CometState mState = CometState.CLOSED;
    private string mLastUrl = "";
    private bool enabled;

    /// <summary>Only the last one opens a stream: others may still wait for its address when the line comes back.</summary>
    private int starts;

    // Seconds since the servers' last sign of life, without a stream since the last start, and since the last heartbeat.
    private volatile float mLastHeartbeat;
    private float mLastConnectTime;
    private float mSendHeartbeat;

    /// <summary>What friends say comes again by the next stream, unless the services have heard since that it has come.</summary>
    private volatile bool owesHeartbeat;

    private volatile int frame;
    private int connectCount;
    private int numberOfOnOpen;
    private int numberOfOnClose;
    private int numberOfOnError;
    private int numberOfOnMessage;
    private volatile Exception latestEx;

    /// <param name="longestStill">Seconds without a frame after which heartbeats go on by themselves.</param>
    public WSCometServiceWrapper(IHttpServiceInvoker invoker, double longestStill = mSendHeartbeatTime / 2)
    {
        this.invoker = invoker;
        this.longestStill = TimeSpan.FromSeconds(longestStill);
        invoker.On<UpdateEvent>(Step);
    }

    /// <summary>Hears of every change.</summary>
    public Action<CometState> StateChanged { get; set; }

    public bool Connected => mSocket is { State: WebSocketState.Open };

    /// <summary>Seconds since the services were last heard by it.</summary>
    public double Silence => mLastHeartbeat;

    /// <summary>Nobody hears what is pushed, for all that is known.</summary>
    public bool IsMissed => enabled && (mState == CometState.OPEN ? mSendHeartbeat > patience && mLastHeartbeat > mSendHeartbeat : mLastConnectTime > patience);

    /// <summary>The clock of the services, as they last told it.</summary>
    public long ServerTime { get; private set; }

    /// <summary>Whoever needs the stream goes by this: a socket is open before the services know who listens.</summary>
    public CometState State
    {
        get => mState;
        private set
        {
            if (mState != value)
            {
                mState = value;
                StateChanged?.Invoke(value);
            }
        }
    }

    /// <summary>Asks where the stream is and opens it, in place of the one there may be.</summary>
    public void Start()
    {
        enabled = true;
        mLastConnectTime = mLastHeartbeat = mSendHeartbeat = 0;
        if (mSocket != null)
        {
            Close();
            State = CometState.CLOSED;
        }

        State = CometState.CONNECTING;
        var start = ++starts;
        new CometService(invoker).GetEndpointAsync(answer =>
        {
            if (!enabled || start != starts)
            {
                return;
            }

            if (answer.Code == unauthorized)
            {
                invoker.TokenRefused?.Invoke();
            }

            try
            {
                Connect(answer.Code == 0 ? new Uri(answer.Data.Endpoint) : throw new IOException($"GetEndpoint: {answer.Code}, {answer.Error}"));
            }
            catch (Exception e)
            {
                Fail(e);
            }
        });
    }

    /// <summary>Somebody needs the stream now: a lost one is opened again without the usual pause.</summary>
    public void Hurry()
    {
        if (enabled && mState == CometState.CLOSED)
        {
            Start();
        }
    }

    public void Stop()
    {
        enabled = false;
        Close();
    }

    public void DebugInfo(IDictionary<string, string> info)
    {
        info["Type"] = GetType().FullName;
        info["Connected"] = Connected.ToString();
        info["URL"] = mLastUrl;
        info["Enabled"] = enabled.ToString();
        info["State"] = mState.ToString();
        info["wsState"] = mSocket?.State.ToString() ?? "null";
        info["wsConnected"] = Connected.ToString();
        info["Frame"] = frame.ToString();
        info["ConnectNum"] = connectCount.ToString();
        info["OnOpen"] = numberOfOnOpen.ToString();
        info["OnClose"] = numberOfOnClose.ToString();
        info["OnError"] = numberOfOnError.ToString();
        info["OnMessage"] = numberOfOnMessage.ToString();
        info["SendHeartbeat"] = mSendHeartbeat.ToString();
        info["LastHeartbeat"] = mLastHeartbeat.ToString();
        info["LastConnectTime"] = mLastConnectTime.ToString();
        info["DectedAliveTime"] = mDectedAliveTime.ToString();
        info["ConnectTimeout"] = mConnectTimeout.ToString();
        info["SendHeartbeatTime"] = mSendHeartbeatTime.ToString();
        info["LatestException"] = latestEx?.ToString() ?? "null";
    }

    private void Step(UpdateEvent update)
    {
        frame++;
        if (!enabled)
        {
            return;
        }

        mLastHeartbeat += update.deltaTime;
        if (mState != CometState.OPEN || mLastHeartbeat >= mDectedAliveTime)
        {
            mLastConnectTime += update.deltaTime;
            if (mLastConnectTime >= mConnectTimeout)
            {
                Start();
            }
        }

        mSendHeartbeat += update.deltaTime;
        if (mState == CometState.OPEN && (mSendHeartbeat >= mSendHeartbeatTime || owesHeartbeat))
        {
            owesHeartbeat = false;
            mSendHeartbeat = 0;
            Send(mSocket, [], WebSocketMessageType.Binary);
        }
    }

    private void Connect(Uri url)
    {
        Close();
        mSocket = new ClientWebSocket();
        mSocket.Options.Proxy = null;

        // Who does not say at once who he is waits with all strangers behind his address.
        mSocket.Options.SetRequestHeader("Authorization", "Bearer " + invoker.Token);
        mLastUrl = url.ToString();
        connectCount++;
        invoker.On<RenewTokenEvent>(OnRenewToken);
        invoker.On<HeartbeatEvent>(OnHeartbeat);
        _ = Listen(mSocket, url);
    }

    /// <summary>Runs beside the game; all it finds waits for the invoker's next step.</summary>
    private async Task Listen(ClientWebSocket socket, Uri url)
    {
        try
        {
            await socket.ConnectAsync(url, CancellationToken.None).ConfigureAwait(false);
            invoker.Invoke(() => Introduce(socket));
            _ = StayHeard(socket);
            var part = new byte[4096];
            using var message = new MemoryStream();
            while (true)
            {
                var read = await socket.ReceiveAsync(part, CancellationToken.None).ConfigureAwait(false);
                if (read.MessageType == WebSocketMessageType.Close)
                {
                    break;
                }

                message.Write(part, 0, read.Count);
                if (read.EndOfMessage)
                {
                    OnMessage(Encoding.UTF8.GetString(message.GetBuffer(), 0, (int)message.Length));
                    message.SetLength(0);
                }
            }

            invoker.Invoke(() => Lose(socket, null));
        }
        catch (Exception e)
        {
            invoker.Invoke(() => Lose(socket, e));
        }
    }

    /// <summary>While its window is put away the game has no frames. Its player may be telling a friend the number of the room that he waits in.</summary>
    private async Task StayHeard(ClientWebSocket socket)
    {
        using var clock = new PeriodicTimer(longestStill);
        for (var last = frame; await clock.WaitForNextTickAsync().ConfigureAwait(false) && socket.State == WebSocketState.Open; last = frame)
        {
            if (last == frame && mState == CometState.OPEN)
            {
                Send(socket, [], WebSocketMessageType.Binary);
            }
        }
    }

    /// <summary>Says who listens, which opens the stream.</summary>
    private void Introduce(ClientWebSocket socket)
    {
        if (socket == mSocket && Connected)
        {
            var who = new { token = invoker.Token, appid = invoker.AppId, userid = invoker.UserId };
            Send(socket, JsonSerializer.SerializeToUtf8Bytes(who), WebSocketMessageType.Text);
            numberOfOnOpen++;
            mLastHeartbeat = 0;
            State = CometState.OPEN;
        }
    }

    private void OnMessage(string text)
    {
        numberOfOnMessage++;
        mLastHeartbeat = 0;
        try
        {
            if (text.Length > 0 && MessageJson.Read<Response<StreamEventsReply>>(text) is { Code: 0, Data: { Event.Length: > 0 } push })
            {
                invoker.FireObject(push.Event, ServiceTypes.Pushes.TryGetValue(push.Event, out var read) ? read(push.Data) : push.Data);
                owesHeartbeat |= push.Event == nameof(OnFriendEvent);
            }
        }
        catch (Exception e) when (e is JsonException or ArgumentNullException)
        {
            latestEx = e;
            Log.Warning("push dropped: " + e.Message);
        }
    }

    private void Send(ClientWebSocket socket, byte[] message, WebSocketMessageType type)
    {
        _ = Send();

        async Task Send()
        {
            try
            {
                await socket.SendAsync(message, type, true, CancellationToken.None).ConfigureAwait(false);
            }
            catch (Exception e)
            {
                invoker.Invoke(() => Lose(socket, e));
            }
        }
    }

    private void Lose(ClientWebSocket socket, Exception why)
    {
        if (socket == mSocket)
        {
            numberOfOnClose += why == null ? 1 : 0;
            numberOfOnError += why == null ? 0 : 1;
            mLastConnectTime = mState == CometState.OPEN ? mConnectTimeout - shortPause : mLastConnectTime;
            Close();
            Fail(why);
        }
    }

    private void Fail(Exception why)
    {
        if (why != null)
        {
            latestEx = why;
            Log.Warning("push stream: " + why.Message);
        }

        State = CometState.CLOSED;
    }

    private void Close()
    {
        if (mSocket != null)
        {
            mSocket.Dispose();
            mSocket = null;
            invoker.Off<RenewTokenEvent>(OnRenewToken);
            invoker.Off<HeartbeatEvent>(OnHeartbeat);
        }
    }

    private void OnRenewToken(RenewTokenEvent renewed)
    {
        ServerTime = renewed.ServerTime;
        invoker.Token = renewed.Token;
    }

    private void OnHeartbeat(HeartbeatEvent beat) => ServerTime = beat.ServerTime;
}
