using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Threading;
using System.Threading.Tasks;
using Common;
using MarlowNet;

namespace Gravenmoor.Servers;

/// <summary>The logic server on its port. One thread serves all connections, so that rules need no locks.</summary>
public sealed class LogicServer : IDisposable
{
    // Microseconds.
    private const int longestWait = 50_000;
    private const int shortestWait = 500;

    private const int crowd = 200;

    /// <summary>Seconds that one turn counts for at most.</summary>
    private const float longestStep = 1;

    private static readonly TimeSpan round = TimeSpan.FromMilliseconds(50);

    private readonly TcpListener listener;
    private readonly Thread thread;
    private readonly List<LogicConnection> connections = [];
    private volatile bool stopped;

    /// <summary>Connections that there were at once.</summary>
    private int most;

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
                var speaking = Wait();
                while (listener.Pending())
                {
                    connections.Add(new LogicConnection(this, listener.AcceptSocket()));
                }

                // All have their turn now and then, those who say something at once.
                var elapsed = Stopwatch.GetElapsedTime(last);
                var all = elapsed >= round;
                if (all)
                {
                    last = Stopwatch.GetTimestamp();
                }

                for (var i = connections.Count - 1; i >= 0; i--)
                {
                    var connection = connections[i];
                    if (all || connection.IsBusy || speaking.Contains(connection.Socket))
                    {
                        // A device that slept has been silent on both sides.
                        connection.Update(all ? Math.Min((float)elapsed.TotalSeconds, longestStep) : 0);
                    }
                }

                connections.RemoveAll(static connection => connection.IsClosed);
                GiveBackMemory();
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }

        connections.ForEach(static connection => connection.Close());
        listener.Stop();
    }

    /// <summary>A server that has grown quiet makes no garbage, so nothing else would look for what its guests have left.</summary>
    private void GiveBackMemory()
    {
        most = Math.Max(most, connections.Count);
        if (most >= crowd && connections.Count < most / 2)
        {
            most = connections.Count;
            _ = Task.Run(static () => GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, true, true));
        }
    }

    /// <summary>Until somebody comes or says something.</summary>
    /// <returns>Who it is.</returns>
    private HashSet<Socket> Wait()
    {
        var sockets = connections.Select(static connection => connection.Socket).Where(static socket => socket != null).Append(listener.Server).ToList();
        try
        {
            Socket.Select(sockets, null, null, connections.Exists(static connection => connection.IsBusy) ? shortestWait : longestWait);
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // One of them is gone; its connection finds out.
        }

        return [.. sockets];
    }
}
