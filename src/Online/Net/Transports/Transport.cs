using System;
using System.Net;
using System.Net.Sockets;

namespace MarlowNet;

/// <summary>Moves bytes between the client and one server; it knows nothing of messages.</summary>
public interface Transport
{
    IPEndPoint RemoteAddress { get; }

    IPEndPoint LocalAddress { get; }

    bool IsConnected { get; }

    bool IsConnecting { get; }

    /// <summary>Bytes run on without bounds; otherwise each send is one message that arrives whole.</summary>
    bool IsStream { get; }

    /// <summary>What a thread can wait on; may be none.</summary>
    Socket Socket { get; }

    /// <summary>Connects and waits for it; answers what went wrong, or nothing.</summary>
    Exception Connect(Uri uri);

    void Connect(Uri uri, Action<Exception> callback);

    /// <param name="callback">Told what went wrong, or nothing; possibly on another thread.</param>
    void Connect(Uri uri, Action<Exception> callback, int timeoutMS);

    /// <summary>Bytes taken, 0 when none can go now, -1 when the connection is gone.</summary>
    int SendBytes(byte[] buffer, int index, int count);

    /// <summary>Bytes received, 0 when there are none now, -1 when the connection is gone.</summary>
    int RecvBytes(byte[] buffer, int index, int count);

    void Close();

    void Update(float deltaTime);
}

internal static class Ext
{
    public static IPEndPoint ToEndpoint(this Uri uri) =>
        new(IPAddress.TryParse(uri.Host, out var address) ? address : Dns.GetHostAddresses(uri.Host)[0], uri.Port);
}
