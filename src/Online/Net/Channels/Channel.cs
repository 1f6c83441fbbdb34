using System;
using System.Net;
using pto;

namespace MarlowNet;

/// <summary>A message on its way, with what its frame says of it.</summary>
public interface NetPacket
{
    uint ProtoID { get; set; }

    /// <summary>May be none.</summary>
    NetCommand Command { get; set; }
}

/// <summary>Writes packets as frames and finds them again in received bytes.</summary>
public interface Codec
{
    ProtoRegister Registry { get; set; }

    /// <summary>Appends one frame.</summary>
    bool Encode(ByteBuffer buffer, NetPacket packet);

    /// <summary>Takes one frame off the buffer; false, and nothing is taken, when it has not arrived whole.</summary>
    bool Decode(ByteBuffer buffer, out NetPacket packet);
}

/// <summary>Whom a channel tells what happens on it.</summary>
public interface Handler
{
    void OnLoss(Channel channel);

    void OnMessage(Channel channel, NetPacket packet);

    /// <summary>Nothing has arrived for a while: time to send a sign of life.</summary>
    void OnHeartbeat(Channel channel);
}

/// <summary>Received bytes that are no frames: the stream cannot be read any further.</summary>
public sealed class DamagedFrameException(string message) : Exception(message);

/// <summary>One connection to one server. All happens in <see cref="Update"/>, on the thread of its caller.</summary>
public interface Channel
{
    IPEndPoint RemoteAddress { get; }

    IPEndPoint LocalAddress { get; }

    bool IsConnected { get; }

    bool IsConnecting { get; }

    Transport Transport { get; }

    Codec Codec { get; }

    Handler Handler { get; set; }

    /// <summary>Whatever the owner wants to keep with it.</summary>
    object Userdata { get; set; }

    /// <summary>Seconds without a packet after which the handler is asked for a heartbeat; 0 for never.</summary>
    float HeartbeatInterval { get; set; }

    /// <summary>Seconds without a packet after which the channel closes; counts only with a heartbeat.</summary>
    float DetectAliveTime { get; set; }

    Exception Connect(string url);

    /// <param name="callback">Told during an update what went wrong, or nothing.</param>
    void Connect(string url, Action<Exception> callback);

    void Connect(string url, Action<Exception> callback, int timeoutMS);

    /// <summary>The packet leaves with the next update.</summary>
    bool Send(NetPacket packet);

    bool SendAndFlush(NetPacket packet);

    void Update(float deltaTime);

    void Close();
}
