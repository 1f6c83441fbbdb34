using System;
using System.Net;
using System.Net.Sockets;

namespace MarlowNet;

/// <summary>A KCP stream over a UDP socket: a client's own, or one that a server shares among all who talk to it.</summary>
public sealed class KcpTransport : Transport
{
    private readonly byte[] datagram = [];

    private Socket mSocket;
    private Kcp mSession;
    private bool closed;

    public KcpTransport() => datagram = new byte[Kcp.Mtu];

    /// <summary>A server's end. Its datagrams come by <see cref="Input"/>.</summary>
    /// <param name="begun">Segments that each side has had from the other before.</param>
    public KcpTransport(Socket shared, SocketAddress peer, uint conversation, uint begun = 0)
    {
        Peer = peer;
        mSocket = shared;
        mSession = new Kcp(conversation, SendDatagram, begun);
    }

    /// <summary>Whom a server's end talks to.</summary>
    public SocketAddress Peer { get; set; }

    public uint Conversation => mSession?.Conversation ?? 0;

    /// <summary>No more can be sent until the other side has taken something.</summary>
    public bool IsFull => mSession?.IsFull ?? false;

    /// <summary>All that was sent has come.</summary>
    public bool IsIdle => mSession?.IsIdle ?? true;

    /// <summary>Bytes of memory for what is on its way.</summary>
    public int Held => mSession?.Held ?? 0;

    /// <summary>Milliseconds for which the other side has acknowledged nothing of what it was sent.</summary>
    public int Silence => mSession?.Silence(Now) ?? 0;

    public IPEndPoint RemoteAddress { get; private set; }

    public IPEndPoint LocalAddress { get; private set; }

    /// <summary>The socket's own word does not count: it is false for good after a single datagram that could not leave, as while Wi-Fi drops.</summary>
    public bool IsConnected => mSocket != null;

    public bool IsConnecting { get; private set; }

    public bool IsStream => true;

    public Socket Socket => mSocket;

    private static uint Now => (uint)Environment.TickCount;

    /// <summary>Nothing is asked of the other side yet: whether it is there shows with the first bytes.</summary>
    public Exception Connect(Uri uri)
    {
        Close();
        closed = false;
        IsConnecting = true;
        try
        {
            var endpoint = uri.ToEndpoint();
            mSocket = new Socket(endpoint.AddressFamily, SocketType.Dgram, ProtocolType.Udp);
            mSocket.Connect(endpoint);
            RemoteAddress = (IPEndPoint)mSocket.RemoteEndPoint;
            LocalAddress = (IPEndPoint)mSocket.LocalEndPoint;
            mSession = new Kcp((uint)Random.Shared.Next(1, int.MaxValue), SendDatagram);
            return null;
        }
        catch (SocketException error)
        {
            // There is no network: a socket without a session would be taken for a connection.
            mSocket?.Dispose();
            mSocket = null;
            return error;
        }
        finally
        {
            IsConnecting = false;
        }
    }

    public void Connect(Uri uri, Action<Exception> callback) => callback(Connect(uri));

    public void Connect(Uri uri, Action<Exception> callback, int timeoutMS) => callback(Connect(uri));

    public int SendBytes(byte[] buffer, int index, int count)
    {
        if (count <= 0 || mSocket == null)
        {
            return closed ? -1 : 0;
        }

        if (mSession.IsFull)
        {
            return 0;
        }

        mSession.Send(buffer.AsSpan(index, count));
        mSession.Flush(Now);
        return count;
    }

    public int RecvBytes(byte[] buffer, int index, int count)
    {
        if (count <= 0 || mSocket == null)
        {
            return closed ? -1 : 0;
        }

        try
        {
            while (true)
            {
                var received = mSession.Receive(buffer.AsSpan(index, count));
                if (received > 0 || Peer != null || !mSocket.Poll(0, SelectMode.SelectRead))
                {
                    return received == 0 && mSession.IsDead ? -1 : received;
                }

                // What is damaged is as good as lost. Of another conversation is what the server answers to who uses this address's name.
                mSession.Input(datagram.AsSpan(0, mSocket.Receive(datagram)), Now);
            }
        }
        catch (SocketException error)
        {
            Logger.LogFormat("Socket.Receive = {0}", error.Message);
            return -1;
        }
    }

    /// <summary>A server's end talks to that address, by whichever port.</summary>
    public bool IsAt(SocketAddress address)
    {
        const int afterPort = 4;
        return address.Size == Peer.Size && address.Buffer.Span[afterPort..address.Size].SequenceEqual(Peer.Buffer.Span[afterPort..Peer.Size]);
    }

    /// <summary>A datagram of this conversation; false when it is damaged.</summary>
    public bool Input(ReadOnlySpan<byte> data) => mSession != null && mSession.Input(data, Now);

    public void Close()
    {
        if (Peer == null)
        {
            mSocket?.Dispose();
        }

        mSocket = null;
        mSession = null;
        IsConnecting = false;
        closed = true;
    }

    public void Update(float deltaTime) => mSession?.Update(Now);

    private void SendDatagram(byte[] data, int length)
    {
        try
        {
            if (Peer == null)
            {
                mSocket.Send(data, length, SocketFlags.None);
            }
            else
            {
                mSocket.SendTo(data.AsSpan(0, length), SocketFlags.None, Peer);
            }
        }
        catch (SocketException error)
        {
            // As good as a datagram lost on its way; a connection that is really gone shows when it receives.
            Logger.LogFormat("Socket.Send = {0}", error.Message);
        }
    }
}
