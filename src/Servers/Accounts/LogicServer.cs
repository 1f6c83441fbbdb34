using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Threading;
using Common;
using MarlowNet;

namespace Gravenmoor.Servers;

/// <summary>The logic server on its port. One thread serves all connections, so that rules need no locks.</summary>
public sealed class LogicServer : IDisposable
{
    private const int longestWait = 50_000;

    private readonly TcpListener listener;
    private readonly Thread thread;
    private readonly List<LogicConnection> connections = [];
    private volatile bool stopped;

    /// <param name="services">Players are told of them at their login.</param>
    /// <param name="port">0 for any that is free.</param>
    /// <param name="open">Serves other computers too.</param>
    public LogicServer(AccountServer accounts, PlayerRegister players, ServiceServer services, int port = 0, bool open = false)
    {
        Accounts = accounts;
        Players = players;
        Services = services;
        listener = new TcpListener(open ? IPAddress.Any : IPAddress.Loopback, port);
        listener.Start();
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        thread = new Thread(Run) { Name = "logic server", IsBackground = true };
        thread.Start();
    }

    public int Port { get; }

    internal AccountServer Accounts { get; }

    internal PlayerRegister Players { get; }

    internal ServiceServer Services { get; }

    /// <summary>The name of each player's current login: who knows it may go on in it on another connection.</summary>
    internal Dictionary<ulong, string> Sessions { get; } = [];

    internal LogicConnection Find(ulong player) => connections.Find(connection => connection.Player == player);

    public void Dispose()
    {
        stopped = true;
        thread.Join();
    }

    private void Run()
    {
        var last = Stopwatch.GetTimestamp();
        while (!stopped)
        {
            try
            {
                Wait();
                while (listener.Pending())
                {
                    connections.Add(new LogicConnection(this, listener.AcceptSocket()));
                }

                var now = Stopwatch.GetTimestamp();
                var elapsed = (float)Stopwatch.GetElapsedTime(last, now).TotalSeconds;
                last = now;
                foreach (var connection in connections.ToArray())
                {
                    connection.Update(elapsed);
                }

                connections.RemoveAll(static connection => connection.IsClosed);
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }

        connections.ForEach(static connection => connection.Close());
        listener.Stop();
    }

    /// <summary>Until somebody comes or says something.</summary>
    private void Wait()
    {
        var sockets = connections.Select(static connection => connection.Socket).Where(static socket => socket != null).Append(listener.Server).ToList();
        try
        {
            Socket.Select(sockets, null, null, longestWait);
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // One of them is gone; its connection finds out.
        }
    }
}
