/*
 * Carries packets over a transport, with a codec turning them into bytes and back. Update drives
 * it in a fixed order: queued connect results, receiving, flushing, counting silence, then the
 * transport itself. Received bytes gather in mRecvBuffer until the codec finds a whole frame,
 * whose packet goes to the handler; Send encodes into mSendBuffer, which Flush empties. Close may
 * happen during several of these steps, hence the checks of Closed between them; a new Connect
 * clears that flag.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Net;
using System.Net.Sockets;
using Brindlex.Table;

namespace MarlowNet;

public sealed class NetChannel<TTransport, TCodec>(TTransport transport) : Channel
    where TTransport : Transport, new()
    where TCodec : Codec, new()
{
    private const int firstCapacity = 0x4000;
    private const int leastReceive = 0x2800;

    /// <summary>With so much left to send, no more is taken.</summary>
    private const int mostUnsent = 16 << 20;

    /// <summary>Whoever answers at most so many packets in an update stops when so much of his answers waits.</summary>
    private const int mostUnread = 1 << 20;

    private readonly TTransport mTransport = transport;
    private readonly TCodec mCodec = new();
    private readonly ByteBuffer mSendBuffer = ByteBuffer.Allocate(firstCapacity);
    private readonly ByteBuffer mRecvBuffer = ByteBuffer.Allocate(firstCapacity);

    /// <summary>How attempts to connect went, possibly found out on other threads.</summary>
    private readonly ConcurrentQueue<Action> onPostConnect = [];

    /// <summary>
    /// Seconds since the last packet or the last heartbeat request, whichever came later.
    /// </summary>
    private float mHeartbeatTime;
    /// <summary>
    /// Seconds since the last packet; a heartbeat request does not reset it.
    /// </summary>
    private float mDetectTime;

    public NetChannel()
        : this(new TTransport())
    {
    }

    /// <summary>Closed, and not connected again since.</summary>
    public bool Closed { get; private set; }

    public Handler Handler { get; set; }

    public object Userdata { get; set; }

    public float HeartbeatInterval { get; set; }

    public float DetectAliveTime { get; set; }

    /// <summary>Packets that are taken in one update, so that others get their turn; 0 for all that are there.</summary>
    public int MostPackets { get; set; }

    /// <summary>The last update has left packets for the next one.</summary>
    public bool HasMore { get; private set; }

    /// <summary>Something waits to be sent.</summary>
    public bool HasUnsent => mSendBuffer.ReadableBytes > 0;

    /// <summary>Bytes that have come and are no packet yet, or wait to be sent.</summary>
    public int Held => mRecvBuffer.ReadableBytes + mSendBuffer.ReadableBytes;

    public IPEndPoint RemoteAddress => mTransport.RemoteAddress;

    public IPEndPoint LocalAddress => mTransport.LocalAddress;

    public bool IsConnected => mTransport.IsConnected;

    public bool IsConnecting => mTransport.IsConnecting;

    public Transport Transport => mTransport;

    public TCodec Codec => mCodec;

    Codec Channel.Codec => mCodec;

    public Exception Connect(string url)
    {
        Closed = false;
        Logger.Log("Block Connecting... " + url);
        try
        {
            return mTransport.Connect(new Uri(url));
        }
        catch (Exception error) when (error is UriFormatException or SocketException)
        {
            return error;
        }
    }

    public void Connect(string url, Action<Exception> callback) => Connect(url, callback, 0);

    public void Connect(string url, Action<Exception> callback, int timeoutMS)
    {
        Closed = false;
        Logger.Log("Async Connecting... " + url);
        // The transport may report from another thread, so its result is queued and the callback
        // runs in an Update. A malformed url is told to the callback at once, before Connect
        // returns.
        try
        {
            mTransport.Connect(new Uri(url), error => onPostConnect.Enqueue(() => callback(error)), timeoutMS);
        }
        catch (Exception error) when (error is UriFormatException or SocketException)
        {
            callback(error);
        }
    }

    public bool Send(NetPacket packet)
    {
        if (!mTransport.IsConnected || mSendBuffer.ReadableBytes > mostUnsent || !mCodec.Encode(mSendBuffer, packet))
        {
            return false;
        }

        // On a stream the bytes wait for the next flush. Otherwise they are flushed at once,
        // because one packet is to carry one frame.
        return mTransport.IsStream || Flush();
    }

    public bool SendAndFlush(NetPacket packet) => Send(packet) && Flush();

    public void Update(float deltaTime)
    {
        while (onPostConnect.TryDequeue(out var tellResult))
        {
            tellResult();
        }

        if (!Closed)
        {
            Receive();
        }

        // Asked again because Receive closes the channel on a damaged frame or a lost connection,
        // and a handler may close it too.
        if (!Closed)
        {
            Flush();
            CountSilence(deltaTime);
        }

        mTransport.Update(deltaTime);
    }

    public void Close()
    {
        if (Closed)
        {
            return;
        }

        Logger.LogFormat("Connection Closed {0}", RemoteAddress);
        // Set before the handler is told, so that a Close called from OnLoss returns at once
        // instead of telling the loss again.
        Closed = true;

        // How the attempt went that ends here concerns nobody who makes another one.
        onPostConnect.Clear();
        mHeartbeatTime = mDetectTime = 0;
        mSendBuffer.Release();
        mRecvBuffer.Release();
        mTransport.Close();
        Handler?.OnLoss(this);
    }

    private void Receive()
    {
        try
        {
            HasMore = false;
            // With MostPackets 2, packets are handed over at taken 0 and 1; at taken 2 HasMore is
            // set and the loop ends before another is read. With MostPackets 0 the limit on
            // waiting answers does not apply.
            for (var taken = 0; MostPackets == 0 || mSendBuffer.ReadableBytes < mostUnread; taken++)
            {
                if (MostPackets > 0 && taken == MostPackets)
                {
                    HasMore = true;
                    return;
                }

                if (NextPacket() is not { } packet)
                {
                    return;
                }

                mHeartbeatTime = mDetectTime = 0;
                Handler?.OnMessage(this, packet);
            }
        }
        catch (Exception error) when (error is DamagedFrameException or WireFormatException)
        {
            Logger.LogFormat("Damaged frame: {0}", error.Message);
            Close();
        }
    }

    private NetPacket NextPacket()
    {
        while (true)
        {
            // One receive may bring several frames, so what is buffered is decoded before the
            // transport is asked again.
            if (mRecvBuffer.ReadableBytes > 0 && Decode() is { } packet)
            {
                return packet;
            }

            mRecvBuffer.EnsureWritableBytes(leastReceive);
            var received = mTransport.RecvBytes(mRecvBuffer.RawBuffer, mRecvBuffer.WriterIndex, mRecvBuffer.WritableBytes);
            // Negative means that the connection is over, 0 that nothing is there now; both end
            // the search with null.
            if (received < 0)
            {
                Close();
            }

            if (received < 1)
            {
                return null;
            }

            mRecvBuffer.WriterIndex += received;
        }
    }

    private NetPacket Decode()
    {
        // OvNetCodec and QuarraCodec move past a frame before looking up its id, so after an
        // unknown id the next turn starts at the following frame.
        while (true)
        {
            try
            {
                if (!mCodec.Decode(mRecvBuffer, out var packet))
                {
                    return null;
                }

                if (mRecvBuffer.ReadableBytes == 0)
                {
                    mRecvBuffer.Clear();
                }
                else if (!mTransport.IsStream)
                {
                    throw new InvalidOperationException("包模式下解码器必须读完一整个包");
                }

                return packet;
            }
            catch (KeyNotFoundException unknown)
            {
                if (MostPackets > 0)
                {
                    // No packet would count, and whoever sends on would hold up all others.
                    throw new DamagedFrameException(unknown.Message);
                }

                // A newer server may send what this client does not know. The frame is taken; the next one is read.
                Logger.Log(unknown.Message);
            }
        }
    }

    /// <summary>
    /// False when there is no connection, nothing waits or the transport answers with a negative
    /// count. 0 means that it takes no more now: if it takes 3000 of 5000 bytes and then 0, 2000
    /// stay for the next flush and the result is true.
    /// </summary>
    private bool Flush()
    {
        if (!mTransport.IsConnected || mSendBuffer.ReadableBytes == 0)
        {
            return false;
        }

        var sent = 0;
        while (mSendBuffer.ReadableBytes > 0)
        {
            sent = mTransport.SendBytes(mSendBuffer.RawBuffer, mSendBuffer.ReaderIndex, mSendBuffer.ReadableBytes);
            if (sent < 1)
            {
                break;
            }

            // The rest, sent on its own, would arrive as a packet that does not begin with a
            // frame.
            if (!mTransport.IsStream && sent != mSendBuffer.ReadableBytes)
            {
                throw new IOException("包模式必须一次发完单个数据包!");
            }

            mSendBuffer.ReaderIndex += sent;
        }

        if (mSendBuffer.ReadableBytes == 0)
        {
            mSendBuffer.Clear();
        }

        return sent >= 0;
    }

    /// <summary>
    /// With an interval of 3, a DetectAliveTime of 10 and updates of 1 s, silence asks for
    /// heartbeats at 3, 6 and 9 s and closes the channel at 10 s. An interval of 0 switches off
    /// both.
    /// </summary>
    private void CountSilence(float deltaTime)
    {
        if (HeartbeatInterval <= 0)
        {
            return;
        }

        mHeartbeatTime += deltaTime;
        if (mHeartbeatTime >= HeartbeatInterval)
        {
            mHeartbeatTime = 0;
            Handler?.OnHeartbeat(this);
        }

        // OnHeartbeat may have closed the channel, which zeroed the counters; counting on would
        // carry time into the next connection.
        if (DetectAliveTime > 0 && !Closed)
        {
            mDetectTime += deltaTime;
            if (mDetectTime >= DetectAliveTime)
            {
                Close();
            }
        }
    }
}
