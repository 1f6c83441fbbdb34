/*
 * Carries bytes over a TCP socket that the caller polls, so that sends and receives return at
 * once. Each Connect ends in Find, which awaits a socket and hands it to Take; an accepted socket
 * goes to Take directly. While connecting, attempt is set; once connected, mSocket is; closed
 * tells a connection that is gone from one not yet made. Close may come while Find waits, so Find
 * checks under the gate whether its attempt still counts. A time limit works only while somebody
 * calls Update.
 */
using System;
using System.Net;
using System.Net.Sockets;
using System.Threading;
using System.Threading.Tasks;

namespace MarlowNet;

public sealed class TcpTransport : Transport
{
    private readonly Lock gate = new();
    private volatile Socket mSocket;

    /// <summary>Ends the attempt that runs, if one does.</summary>
    private volatile CancellationTokenSource attempt;
    private volatile bool closed;
    private float mConnectTimeout;
    private float mConnectWaitTime;

    public TcpTransport()
    {
    }

    /// <summary>A server's end of a connection that it has accepted.</summary>
    public TcpTransport(Socket accepted)
    {
        accepted.NoDelay = true;
        Take(accepted);
    }

    public IPEndPoint RemoteAddress { get; private set; }

    public IPEndPoint LocalAddress { get; private set; }

    public bool IsConnected => mSocket is { Connected: true };

    public bool IsConnecting => attempt != null;

    public bool IsStream => true;

    public Socket Socket => mSocket;

    /// <summary>
    /// Blocks the caller until Find ends, so a thread that also drives Update cannot time this out.
    /// </summary>
    public Exception Connect(Uri uri) => Find(uri, "Connect").GetAwaiter().GetResult();

    public void Connect(Uri uri, Action<Exception> callback) => Connect(uri, callback, 0);

    public void Connect(Uri uri, Action<Exception> callback, int timeoutMS)
    {
        // Seconds, as Update counts them: 2500 becomes 2.5, and 0 sets no limit.
        mConnectTimeout = timeoutMS / 1000f;
        mConnectWaitTime = 0;
        Find(uri, "EndConnect").ContinueWith(found => callback(found.Result), TaskScheduler.Default);
    }

    public int SendBytes(byte[] buffer, int index, int count)
    {
        if (count <= 0 || mSocket is not { } socket)
        {
            // Before the first connection and during an attempt this is 0, so the caller keeps
            // trying; -1 follows once something was closed.
            return closed ? -1 : 0;
        }

        try
        {
            // May take fewer bytes than count; the caller has to offer the rest again.
            return !socket.Poll(0, SelectMode.SelectWrite) ? 0 : socket.Send(buffer, index, count, SocketFlags.None);
        }
        catch (SocketException error) when (error.SocketErrorCode == SocketError.WouldBlock)
        {
            // The buffer can fill up between Poll and Send. This case must stand before the
            // general one, which would close a healthy connection.
            return 0;
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            Logger.LogFormat("Socket.Send = {0}", error.Message);
            Close();
            return -1;
        }
    }

    public int RecvBytes(byte[] buffer, int index, int count)
    {
        if (count <= 0 || mSocket is not { } socket)
        {
            return closed ? -1 : 0;
        }

        try
        {
            if (!socket.Poll(0, SelectMode.SelectRead))
            {
                return 0;
            }

            var received = socket.Receive(buffer, index, count, SocketFlags.None);
            if (received > 0)
            {
                return received;
            }

            // Poll also reports a connection that the other side has ended; Receive then yields 0
            // bytes.
            Logger.Log("Socket.Receive = EOF");
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            Logger.LogFormat("Socket.Receive = {0}", error.Message);
        }

        Close();
        return -1;
    }

    public void Close()
    {
        CancellationTokenSource ended;
        lock (gate)
        {
            ended = attempt;
            attempt = null;
            // Closing a transport that had neither socket nor attempt leaves closed as it was.
            closed |= ended != null || mSocket != null;
            mSocket?.Dispose();
            mSocket = null;
        }

        // Cancelling can run waiting code on this very thread, hence only after the gate is
        // released.
        ended?.Cancel();
    }

    /// <summary>Gives up a connection that takes too long; only the time told here counts.</summary>
    public void Update(float deltaTime)
    {
        if (!IsConnecting || mConnectTimeout <= 0)
        {
            return;
        }

        mConnectWaitTime += deltaTime;
        // With a limit of 3 seconds and steps of 0.5, the sixth call closes.
        if (mConnectWaitTime >= mConnectTimeout)
        {
            Close();
        }
    }

    /// <param name="call">For the log.</param>
    /// <returns>What went wrong, or nothing.</returns>
    private async Task<Exception> Find(Uri uri, string call)
    {
        Close();
        var own = new CancellationTokenSource();
        // After Close, which may have set it for the previous connection.
        closed = false;
        attempt = own;
        Exception error = new TimeoutException("Connect timeout");
        Socket socket = null;
        try
        {
            socket = await Hosts.Connect(uri.Host, uri.Port, own.Token).ConfigureAwait(false);
            lock (gate)
            {
                // No longer true when Close or a newer Connect came during the wait; the socket is
                // then disposed below and the timeout error returned.
                if (attempt == own)
                {
                    Take(socket);
                    attempt = null;
                    return null;
                }
            }
        }
        catch (Exception failure) when (failure is SocketException or ArgumentException)
        {
            // Also of a connection that was cut as soon as it stood.
            Logger.LogFormat("Socket." + call + " = {0}", failure.Message);
            error = failure;
        }
        catch (OperationCanceledException)
        {
            // It took too long, or nobody waits for it any more.
        }

        lock (gate)
        {
            // A newer attempt must not be marked as closed by the failure of an older one.
            if (attempt == own)
            {
                attempt = null;
                closed = true;
            }
        }

        socket?.Dispose();
        return error;
    }

    private void Take(Socket socket)
    {
        // Otherwise a send would wait until the other side has read enough, and with it everybody who is served on the same thread.
        socket.Blocking = false;
        RemoteAddress = Plain(socket.RemoteEndPoint);
        LocalAddress = Plain(socket.LocalEndPoint);
        // Last, because reading the addresses throws if the connection is already cut, and mSocket
        // must not then hold it.
        mSocket = socket;
    }

    /// <summary>A socket for both kinds of addresses names those of IPv4 by IPv6.</summary>
    private static IPEndPoint Plain(EndPoint end) => (IPEndPoint)end is { Address.IsIPv4MappedToIPv6: true } mapped ? new IPEndPoint(mapped.Address.MapToIPv4(), mapped.Port) : (IPEndPoint)end;
}
