using System;
using System.Net;
using System.Net.Sockets;
using System.Threading;

namespace MarlowNet;

public sealed class TcpTransport : Transport
{
    private volatile Socket mSocket;
    private volatile bool isConnecting;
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
        mSocket = accepted;
        TakeAddresses(accepted);
    }

    public IPEndPoint RemoteAddress { get; private set; }

    public IPEndPoint LocalAddress { get; private set; }

    public bool IsConnected => mSocket is { Connected: true };

    public bool IsConnecting => isConnecting;

    public bool IsStream => true;

    public Socket Socket => mSocket;

    public Exception Connect(Uri uri)
    {
        var endpoint = uri.ToEndpoint();
        var socket = Begin(endpoint);
        try
        {
            socket.Connect(endpoint);
            return End(socket, null);
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            Logger.LogFormat("Socket.Connect = {0}", error.Message);
            return End(socket, error);
        }
    }

    public void Connect(Uri uri, Action<Exception> callback) => Connect(uri, callback, 0);

    public void Connect(Uri uri, Action<Exception> callback, int timeoutMS)
    {
        var endpoint = uri.ToEndpoint();
        mConnectTimeout = timeoutMS / 1000f;
        mConnectWaitTime = 0;
        var socket = Begin(endpoint);
        socket.ConnectAsync(endpoint).ContinueWith(
            attempt =>
            {
                var error = attempt.Exception?.InnerException;
                if (error != null && mSocket != socket)
                {
                    error = new TimeoutException("Connect timeout");
                }
                else if (error != null)
                {
                    Logger.LogFormat("Socket.EndConnect = {0}", error.Message);
                }

                callback(End(socket, error));
            },
            CancellationToken.None,
            System.Threading.Tasks.TaskContinuationOptions.ExecuteSynchronously,
            System.Threading.Tasks.TaskScheduler.Default);
    }

    public int SendBytes(byte[] buffer, int index, int count)
    {
        if (count <= 0 || mSocket is not { } socket)
        {
            return closed ? -1 : 0;
        }

        try
        {
            return isConnecting || !socket.Poll(0, SelectMode.SelectWrite) ? 0 : socket.Send(buffer, index, count, SocketFlags.None);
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
            if (isConnecting || !socket.Poll(0, SelectMode.SelectRead))
            {
                return 0;
            }

            var received = socket.Receive(buffer, index, count, SocketFlags.None);
            if (received > 0)
            {
                return received;
            }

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
        if (mSocket is { } socket)
        {
            mSocket = null;
            isConnecting = false;
            closed = true;
            socket.Dispose();
        }
    }

    /// <summary>Gives up a connection that takes too long; only the time told here counts.</summary>
    public void Update(float deltaTime)
    {
        if (mSocket == null || !isConnecting || mConnectTimeout <= 0)
        {
            return;
        }

        mConnectWaitTime += deltaTime;
        if (mConnectWaitTime >= mConnectTimeout)
        {
            Close();
        }
    }

    private Socket Begin(IPEndPoint endpoint)
    {
        Close();
        var socket = new Socket(endpoint.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        closed = false;
        isConnecting = true;
        mSocket = socket;
        return socket;
    }

    /// <summary>An attempt has ended. Another may have begun since: that one is left alone.</summary>
    private Exception End(Socket socket, Exception error)
    {
        try
        {
            if (error == null && mSocket == socket)
            {
                TakeAddresses(socket);
                isConnecting = false;
                return null;
            }
        }
        catch (Exception closed) when (closed is SocketException or ObjectDisposedException)
        {
            Logger.LogFormat("Socket.EndConnect = {0}", closed.Message);
        }

        if (mSocket == socket)
        {
            Close();
        }

        socket.Dispose();
        return error ?? new InvalidOperationException("connect failed");
    }

    private void TakeAddresses(Socket socket)
    {
        RemoteAddress = Plain(socket.RemoteEndPoint);
        LocalAddress = Plain(socket.LocalEndPoint);
    }

    /// <summary>A socket for both kinds of addresses names those of IPv4 by IPv6.</summary>
    private static IPEndPoint Plain(EndPoint end) => (IPEndPoint)end is { Address.IsIPv4MappedToIPv6: true } mapped ? new IPEndPoint(mapped.Address.MapToIPv4(), mapped.Port) : (IPEndPoint)end;
}
