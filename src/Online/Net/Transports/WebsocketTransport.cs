/*
 * Carries whole messages over a client web socket. ConnectAsync opens a socket and starts Receive,
 * which gathers the parts of each message and queues it; RecvBytes takes one message from that
 * queue per call, while SendBytes writes straight to the socket. The socket in mSocket marks the
 * current connection. Each task closes the socket it was started with, so a late end of an old one
 * leaves its successor alone.
 */
using System;
using System.Collections.Concurrent;
using System.IO;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Threading;
using System.Threading.Tasks;

namespace MarlowNet;

/// <summary>Carries one message with each send. A background task receives.</summary>
public sealed class WebsocketTransport : Transport
{
    /// <summary>
    /// 1,048,576 bytes. A longer message ends the connection instead of growing the buffer further.
    /// </summary>
    private const int longestMessage = 1 << 20;

    private readonly ConcurrentQueue<ByteBuffer> mRecvPackets = [];
    private volatile ClientWebSocket mSocket;
    private volatile bool isConnecting;
    private volatile bool closed;

    public IPEndPoint RemoteAddress => null;

    public IPEndPoint LocalAddress => null;

    public bool IsConnected => mSocket is { State: WebSocketState.Open };

    public bool IsConnecting => isConnecting;

    public bool IsStream => false;

    public Socket Socket => null;

    public Exception Connect(Uri uri) => ConnectAsync(uri).GetAwaiter().GetResult();

    public void Connect(Uri uri, Action<Exception> callback) =>
        ConnectAsync(uri).ContinueWith(attempt => callback(attempt.Result), TaskScheduler.Default);

    public void Connect(Uri uri, Action<Exception> callback, int timeoutMS) => throw new NotImplementedException();

    public int SendBytes(byte[] buffer, int index, int count)
    {
        if (count <= 0 || mSocket is not { } socket)
        {
            return closed ? -1 : 0;
        }

        try
        {
            // Waits until the message is handed over, so the result is count or -1, never a part.
            // The true ends the message with this call.
            socket.SendAsync(buffer.AsMemory(index, count), WebSocketMessageType.Binary, true, CancellationToken.None).AsTask().GetAwaiter().GetResult();
            return count;
        }
        catch (Exception error) when (error is WebSocketException or InvalidOperationException or IOException or OperationCanceledException)
        {
            Logger.Log("Websocket.Send: " + error.Message);
            Close();
            return -1;
        }
    }

    public int RecvBytes(byte[] buffer, int index, int count)
    {
        if (count <= 0)
        {
            return closed ? -1 : 0;
        }

        if (!mRecvPackets.TryDequeue(out var packet))
        {
            // Asked only when the queue is empty: messages that came before the end are still
            // handed out first.
            return mSocket == null && closed ? -1 : 0;
        }

        using (packet)
        {
            if (packet.ReadableBytes > count)
            {
                // The packet has left the queue and is disposed on the way out, so a second call
                // with a larger buffer gets the next message, not this one.
                throw new InvalidDataException("数据包过大");
            }

            packet.Readable.CopyTo(buffer.AsSpan(index));
            return packet.ReadableBytes;
        }
    }

    public void Close() => Close(mSocket);

    public void Update(float deltaTime)
    {
    }

    private async Task<Exception> ConnectAsync(Uri uri)
    {
        Close();
        var socket = new ClientWebSocket { Options = { Proxy = null } };
        // Set before closed is cleared, so that RecvBytes does not report the previous end in
        // between.
        mSocket = socket;
        closed = false;
        isConnecting = true;
        try
        {
            await socket.ConnectAsync(uri, CancellationToken.None).ConfigureAwait(false);
            isConnecting = false;
            // Runs unawaited for as long as the connection lasts; it closes the socket itself when
            // it ends.
            _ = Task.Run(() => Receive(socket));
            return null;
        }
        catch (Exception error) when (error is WebSocketException or InvalidOperationException or OperationCanceledException)
        {
            Logger.LogFormat("Socket.Connect = {0}", error.Message);
            // Does nothing if Close has already let go of this socket.
            Close(socket);
            return error;
        }
    }

    private async Task Receive(ClientWebSocket socket)
    {
        var part = new byte[16384];
        var packet = ByteBuffer.Allocate(part.Length, true);
        try
        {
            while (true)
            {
                var received = await socket.ReceiveAsync(part.AsMemory(), CancellationToken.None).ConfigureAwait(false);
                // Checked before the part is added: 64 full parts of 16384 bytes just fit, one
                // byte more does not.
                if (received.MessageType == WebSocketMessageType.Close || packet.ReadableBytes + received.Count > longestMessage)
                {
                    Logger.Log("Websocket OnClose: " + socket.CloseStatusDescription);
                    break;
                }

                packet.WriteBytes(part, 0, received.Count);
                // A message of 40,000 bytes takes at least three rounds; until its last part it
                // stays in packet.
                if (received.EndOfMessage)
                {
                    mRecvPackets.Enqueue(packet);
                    // The queued buffer now belongs to RecvBytes, which disposes it, so the next
                    // message needs its own.
                    packet = ByteBuffer.Allocate(part.Length, true);
                }
            }
        }
        catch (Exception error) when (error is WebSocketException or InvalidOperationException or OperationCanceledException)
        {
            Logger.Log("Websocket OnError: " + error.Message);
        }

        // Holds at most an unfinished message, which nobody will read.
        packet.Dispose();
        Close(socket);
    }

    private void Close(ClientWebSocket socket)
    {
        // Whoever swaps the socket out first disposes it; for later callers, or a socket already
        // replaced, the comparison fails and nothing happens.
        if (socket != null && Interlocked.CompareExchange(ref mSocket, null, socket) == socket)
        {
            isConnecting = false;
            closed = true;
            socket.Dispose();
        }
    }
}
