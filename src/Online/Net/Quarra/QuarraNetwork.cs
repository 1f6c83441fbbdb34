using System;
using System.Collections.Generic;
using System.Linq;
using System.Net;
using pto;

namespace MarlowNet;

/// <summary>Supplies the values that the heads of requests carry.</summary>
public interface NetMetadata
{
    /// <summary>What stands between the names of values.</summary>
    IReadOnlyList<string> Separator { get; }

    string GetValue(string name, NetCommand request);
}

public delegate void NetCallback(NetHead head, NetCommand message);

public delegate void PushCallback<in T>(T message);

/// <summary>
/// A connection on which requests find their answers by number, and messages that nobody asked for their handlers by
/// class. All runs on the thread that calls <see cref="Update"/>; each request is told its end exactly once.
/// </summary>
public class QuarraNetwork<TTransport, TCodec> : Handler, RpcInvoker
    where TTransport : Transport, new()
    where TCodec : Codec, new()
{
    private readonly Channel mChannel = new NetChannel<TTransport, TCodec>();
    private readonly Dictionary<uint, RequestPair> mRequests = [];
    private readonly Dictionary<uint, NetCallback> mHandlers = [];
    private uint mRequestId;
    private long lastHeard;

    public QuarraNetwork() => mChannel.Handler = this;

    /// <summary>What every request lost with the connection gets; nobody changes it.</summary>
    public NetHead ErrNetwork { get; } = new() { Errno = -1, Error = "Connection Loss" };

    public NetHead ErrTimeout { get; } = new() { Errno = -2, Error = "Request Timeout" };

    public Action OnConnLoss { get; set; }

    public Action OnConnHeartbeat { get; set; }

    public NetMetadata Metadata { get; set; }

    /// <summary>Seconds after which a request without an answer has failed; 0 for never.</summary>
    public float ReqTimeout { get; set; } = 15;

    public float HeartbeatInterval { get => mChannel.HeartbeatInterval; set => mChannel.HeartbeatInterval = value; }

    public float DetectAliveTime { get => mChannel.DetectAliveTime; set => mChannel.DetectAliveTime = value; }

    public IPEndPoint RemoteAddress => mChannel.RemoteAddress;

    public IPEndPoint LocalAddress => mChannel.LocalAddress;

    public bool IsConnected => mChannel.IsConnected;

    /// <summary>Seconds since the server was last heard.</summary>
    public double Silence => Clock.GetElapsedTime(lastHeard).TotalSeconds;

    /// <summary>Seconds for which the oldest request has waited for its answer.</summary>
    public double Waiting
    {
        get
        {
            var longest = 0.0;
            foreach (var request in mRequests.Values)
            {
                longest = Math.Max(longest, Clock.GetElapsedTime(request.StartTime).TotalSeconds);
            }

            return longest;
        }
    }

    public bool IsConnecting => mChannel.IsConnecting;

    public Codec Codec => mChannel.Codec;

    public ProtoRegister Registry => mChannel.Codec.Registry;

    /// <summary>What the age of requests is measured with.</summary>
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    public Exception Connect(string host, int port) => mChannel.Connect($"tcp://{host}:{port}");

    public void Connect(string host, int port, Action<Exception> callback) => mChannel.Connect($"tcp://{host}:{port}", callback);

    public void Connect(string host, int port, Action<Exception> callback, int timeoutMS) =>
        mChannel.Connect($"tcp://{host}:{port}", callback, timeoutMS);

    public void Close() => mChannel.Close();

    public bool Request<T>(NetCommand args, RpcCallback<T> callback) where T : class, NetCommand => Call("", args, callback);

    public bool Call<T>(string metas, NetCommand args, RpcCallback<T> callback) where T : class, NetCommand
    {
        if (!IsConnected)
        {
            callback?.Invoke(ErrNetwork, null);
            return false;
        }

        var head = new NetHead { RequestId = ++mRequestId };
        if (metas.Length > 0)
        {
            foreach (var name in metas.Split(Metadata.Separator.ToArray(), StringSplitOptions.RemoveEmptyEntries))
            {
                head.Metadata.Add(name.Trim(), Metadata.GetValue(name.Trim(), args));
            }
        }

        mRequests.Add(head.RequestId, new RequestPair(Clock.GetTimestamp(), typeof(T), (answer, reply) => callback?.Invoke(answer, (T)reply)));
        return mChannel.Send(new QuarraPacket { Head = head, Command = args });
    }

    /// <summary>Sends a message that gets no answer.</summary>
    public bool Send(NetCommand message) => mChannel.Send(new QuarraPacket { Command = message });

    /// <summary>Handles the messages of a class that the server sends by itself.</summary>
    public void On<T>(PushCallback<T> callback) where T : class, NetCommand
    {
        if (!mHandlers.TryAdd(Registry.MustFind(typeof(T)), (_, message) => callback((T)message)))
        {
            throw new ArgumentException("Duplicate Command: " + typeof(T).FullName);
        }
    }

    public void Off<T>() where T : class, NetCommand => mHandlers.Remove(Registry.MustFind(typeof(T)));

    public void Update(float deltaTime)
    {
        mChannel.Update(deltaTime);
        if (ReqTimeout <= 0)
        {
            return;
        }

        // Callbacks may send new requests, so the search begins anew after each.
        while (FindExpired() is { } id && mRequests.Remove(id, out var request))
        {
            request.Callback(ErrTimeout, null);
        }
    }

    void Handler.OnMessage(Channel channel, NetPacket packet)
    {
        lastHeard = Clock.GetTimestamp();
        var head = (packet as QuarraPacket)?.Head;
        if (head is { RequestId: not 0 })
        {
            OnReply(head, packet.Command);
        }
        else if (mHandlers.TryGetValue(packet.ProtoID, out var handler))
        {
            handler(head, packet.Command);
        }
        else if (packet.Command != null)
        {
            // Without a message it is a sign of life.
            Logger.LogFormat("Push callback not found for: {0}", packet.ProtoID);
        }
    }

    void Handler.OnLoss(Channel channel)
    {
        var lost = mRequests.Values.ToArray();
        mRequests.Clear();
        mRequestId = 0;
        foreach (var request in lost)
        {
            request.Callback(ErrNetwork, null);
        }

        OnConnLoss?.Invoke();
    }

    void Handler.OnHeartbeat(Channel channel) => OnConnHeartbeat?.Invoke();

    private void OnReply(NetHead head, NetCommand reply)
    {
        if (!mRequests.TryGetValue(head.RequestId, out var request))
        {
            Logger.LogFormat("Request callback not found for: {0}", head.RequestId);
        }
        else if (reply != null && !request.Reply.IsInstanceOfType(reply))
        {
            // The caller still hears of it, as of every loss.
            Logger.LogFormat("{0} in answer to a request for {1}", reply.GetType().FullName, request.Reply.FullName);
            Close();
        }
        else
        {
            mRequests.Remove(head.RequestId);
            request.Callback(head, reply);
        }
    }

    private uint? FindExpired()
    {
        foreach (var (id, request) in mRequests)
        {
            if (Clock.GetElapsedTime(request.StartTime).TotalSeconds >= ReqTimeout)
            {
                return id;
            }
        }

        return null;
    }

    private sealed record RequestPair(long StartTime, Type Reply, NetCallback Callback);
}
