using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Threading;
using System.Threading.Tasks;
using Common;

namespace Gravenmoor.Servers;

/// <summary>The logic server on its port. One thread serves all connections, so that rules need no locks.</summary>
public sealed class LogicServer : IDisposable
{
    private const int crowd = 200;

    /// <summary>With so many logins those are forgotten whose players are not here: they log in anew.</summary>
    private const int mostSessions = 10_000;

    /// <summary>Milliseconds until a guest must have logged in.</summary>
    private const long longestStranger = 10_000;
    private const long quiet = 2000;

    /// <summary>Seconds that one turn counts for at most.</summary>
    private const float longestStep = 1;

    /// <summary>How often silence is counted.</summary>
    private static readonly TimeSpan round = TimeSpan.FromMilliseconds(500);

    /// <summary>Until those are looked at again who do not read as fast as they are answered.</summary>
    private static readonly TimeSpan busyWait = TimeSpan.FromMilliseconds(1);

    private readonly TcpListener listener;
    private readonly Thread thread;
    private readonly List<LogicConnection> connections = [];

    /// <summary>In the order in which they came.</summary>
    private readonly ConcurrentQueue<Guest> guests = [];

    // Filled by other threads, which set woken then.
    private readonly WaitingLine<LogicConnection> speaking = new();
    private readonly AutoResetEvent woken = new(false);
    private volatile bool stopped;
    private volatile bool inMaintenance;
    private volatile int playerCount;

    private long lastSpoken;

    /// <summary>Guests who have left since memory was last given back.</summary>
    private int gone;

    /// <param name="services">Players are told of them at their login.</param>
    /// <param name="closed">They are answered no more, also those who are inside.</param>
    /// <param name="port">0 for any that is free.</param>
    /// <param name="at">Where it listens; none for this computer alone.</param>
    public LogicServer(AccountServer accounts, PlayerRegister players, ServiceServer services, ClosedPlayers closed, BattleServer battles, int port = 0, IPAddress at = null, Callers callers = null)
    {
        Accounts = accounts;
        Players = players;
        Services = services;
        Closed = closed;
        Battles = battles;
        Callers = callers ?? new Callers();
        listener = new TcpListener(at ?? IPAddress.Loopback, port);
        Ports.Open(listener.Server, port, listener.Start);
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        thread = new Thread(Run) { Name = "logic server", IsBackground = true };
        thread.Start();
        _ = LetIn();
    }

    public int Port { get; }

    /// <summary>Nobody is let in but who comes back into his battle; who is here goes on.</summary>
    public bool InMaintenance
    {
        get => inMaintenance;
        set => inMaintenance = value;
    }

    /// <summary>Players who are logged in.</summary>
    public int PlayerCount => playerCount;

    internal AccountServer Accounts { get; }

    internal PlayerRegister Players { get; }

    internal ServiceServer Services { get; }

    internal ClosedPlayers Closed { get; }

    internal BattleServer Battles { get; }

    internal Callers Callers { get; }

    /// <summary>The name of each player's current login: who knows it may go on in it on another connection.</summary>
    internal Dictionary<ulong, string> Sessions { get; } = [];

    /// <summary>Those that have ended stay among the others for a moment.</summary>
    internal LogicConnection Find(ulong player) => connections.Find(connection => connection.Player == player && !connection.IsClosed);

    public void Dispose()
    {
        stopped = true;
        woken.Set();
        thread.Join();
    }

    /// <summary>A connection has something to say, or went silent for good.</summary>
    internal void Wake(LogicConnection connection)
    {
        speaking.Add(connection, connection.Caller);
        woken.Set();
    }

    private void Run()
    {
        var last = Stopwatch.GetTimestamp();
        while (!stopped)
        {
            try
            {
                woken.WaitOne(speaking.Count == 0 ? round : busyWait);
                for (var left = speaking.Count; left > 0 && speaking.TryTake(out var connection); left--)
                {
                    lastSpoken = Environment.TickCount64;
                    Serve(connection);
                }

                var elapsed = Stopwatch.GetElapsedTime(last);
                if (elapsed >= round)
                {
                    last = Stopwatch.GetTimestamp();

                    // A device that slept has been silent on both sides.
                    connections.ForEach(connection => connection.CountSilence(Math.Min((float)elapsed.TotalSeconds, longestStep)));
                    gone += connections.RemoveAll(static connection => connection.IsClosed);
                    playerCount = connections.Count(static connection => connection.Player != 0);
                    SendAway();
                    ForgetSessions();
                    GiveBackMemory();
                }
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }

        connections.ForEach(static connection => connection.Close());
        listener.Stop();
    }

    private void Serve(LogicConnection connection)
    {
        if (connection.IsNew)
        {
            connection.IsNew = false;
            connections.Add(connection);
        }

        // Who has come with many connections has had his share with the first of them.
        if (connection.Caller.Wait == TimeSpan.Zero)
        {
            using var work = connection.Caller.Begin();
            connection.Update(0);
        }

        connection.Listen();
    }

    private async Task LetIn()
    {
        while (!stopped)
        {
            try
            {
                var guest = new Guest(this, await listener.AcceptSocketAsync());
                guests.Enqueue(guest);
                guest.Listen();
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException)
            {
                // He was gone again, there is no room for more, or the server ends.
                await Task.Delay(busyWait);
            }
        }
    }

    /// <summary>Those who have not logged in for too long, whatever they said meanwhile.</summary>
    private void SendAway()
    {
        while (guests.TryPeek(out var guest) && (guest.HasEnded || Environment.TickCount64 - guest.Came > longestStranger))
        {
            guests.TryDequeue(out _);
            guest.SendAway();
        }
    }

    private void ForgetSessions()
    {
        if (Sessions.Count > mostSessions)
        {
            foreach (var player in Sessions.Keys.Except(connections.Select(static connection => connection.Player)).ToArray())
            {
                Sessions.Remove(player);
            }
        }
    }

    /// <summary>A server that has grown quiet makes no garbage, so nothing else would look for what its guests have left. All stand still for it: nobody should be speaking.</summary>
    private void GiveBackMemory()
    {
        if (gone >= crowd && gone > connections.Count && Environment.TickCount64 - lastSpoken > quiet)
        {
            gone = 0;
            _ = Task.Run(static () =>
            {
                // Connections hold on to what they had until they are finalized.
                GC.Collect();
                GC.WaitForPendingFinalizers();
                GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, true, true);
            });
        }
    }

    /// <summary>Whoever says nothing costs nobody anything: the server's thread hears of a guest with his first byte.</summary>
    private sealed class Guest : SocketAsyncEventArgs
    {
        private readonly LogicServer server;
        private readonly Socket socket;
        private readonly Connections.Seat seat;

        /// <summary>He has spoken, and waits until his address may ask again.</summary>
        private volatile bool waits;

        public Guest(LogicServer server, Socket socket)
        {
            (this.server, this.socket) = (server, socket);
            seat = server.Callers.Connections.Enter(Callers.HouseOf(socket.RemoteEndPoint), Leave);
            SetBuffer(Memory<byte>.Empty);
        }

        /// <summary>He is a player now, or gone.</summary>
        public bool HasEnded => seat.IsPlayer || seat.IsLeft;

        public long Came { get; } = Environment.TickCount64;

        public void Listen()
        {
            if (!socket.ReceiveAsync(this))
            {
                OnCompleted(this);
            }
        }

        public void SendAway()
        {
            if (!HasEnded)
            {
                seat.Dispose();
                Leave();
            }
        }

        protected override void OnCompleted(SocketAsyncEventArgs e) => _ = Meet();

        private async Task Meet()
        {
            try
            {
                seat.Hear(null);
                waits = true;
                for (var caller = server.Callers.OfStranger(seat.Address); SocketError == SocketError.Success && !seat.IsLeft; await Task.Delay(caller.Wait))
                {
                    if (caller.Wait == TimeSpan.Zero)
                    {
                        waits = false;
                        server.Wake(new LogicConnection(server, socket, seat));
                        return;
                    }
                }
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException)
            {
                // He is gone already.
            }

            socket.Dispose();
            seat.Dispose();
        }

        /// <summary>While somebody listens to the socket, closing it takes its time: he hears that it has ended, and does it.</summary>
        private void Leave()
        {
            try
            {
                if (waits)
                {
                    socket.Dispose();
                }
                else
                {
                    socket.Shutdown(SocketShutdown.Both);
                }
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException)
            {
                // It was closed at the same moment.
            }
        }
    }
}
