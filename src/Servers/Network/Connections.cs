using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Threading;

namespace Gravenmoor.Servers;

/// <summary>The connections of this process, whichever server they lead to. When there is no room for another one, the address that has most gives one up: a stranger's before a player's, and that one first which has been silent longest.</summary>
public sealed class Connections
{
    private const int most = 5000;

    /// <summary>An honest one is none for longer than his login takes.</summary>
    private const int mostStrangers = 1000;

    private readonly Lock oneAtATime = new();
    private readonly Dictionary<IPAddress, LinkedList<Seat>> strangers = [];
    private readonly Dictionary<IPAddress, LinkedList<Seat>> players = [];
    private readonly int room = Math.Min(most, Handles * 3 / 4);

    // Of the two above.
    private int strangerCount;
    private int playerCount;

    /// <summary>Sockets and files that the system lets this process have.</summary>
    private static int Handles
    {
        get
        {
            const string limits = "/proc/self/limits";
            var told = File.Exists(limits) ? File.ReadLines(limits).First(static line => line.StartsWith("Max open files", StringComparison.Ordinal)).Split(' ', StringSplitOptions.RemoveEmptyEntries)[3] : "";
            return int.TryParse(told, out var count) ? count : 2 * most;
        }
    }

    /// <param name="sendAway">Ends the connection; called at most once, on any thread.</param>
    public Seat Enter(IPAddress address, Action sendAway)
    {
        var seat = new Seat(this, address, sendAway);
        Seat left = null;
        lock (oneAtATime)
        {
            if (strangerCount >= mostStrangers || strangerCount + playerCount >= room)
            {
                left = (strangerCount > 0 ? strangers : players).Values.MaxBy(static seats => seats.Count).First.Value;
                Remove(left);
            }

            Add(seat);
        }

        left?.SendAway();
        return seat;
    }

    private void Add(Seat seat)
    {
        var seats = seat.IsPlayer ? players : strangers;
        if (!seats.TryGetValue(seat.Address, out var own))
        {
            seats[seat.Address] = own = [];
        }

        own.AddLast(seat.Place);
        Count(seat, 1);
    }

    private void Remove(Seat seat)
    {
        if (seat.Place.List is { } own)
        {
            own.Remove(seat.Place);
            Count(seat, -1);
            if (own.Count == 0)
            {
                (seat.IsPlayer ? players : strangers).Remove(seat.Address);
            }
        }
    }

    private void Count(Seat seat, int change) => (seat.IsPlayer ? ref playerCount : ref strangerCount) += change;

    /// <summary>One connection's, until it is disposed.</summary>
    public sealed class Seat : IDisposable
    {
        private readonly Connections all;

        public Seat(Connections all, IPAddress address, Action sendAway)
        {
            this.all = all;
            Place = new(this);
            (Address, SendAway) = (address, sendAway);
        }

        public IPAddress Address { get; }

        public Action SendAway { get; }

        public bool IsPlayer { get; private set; }

        /// <summary>The connection has ended, or had to.</summary>
        public bool IsLeft => Place.List == null;

        public LinkedListNode<Seat> Place { get; }

        /// <summary>There is somebody.</summary>
        /// <param name="isPlayer">He has proved who he is.</param>
        public void Hear(bool isPlayer)
        {
            lock (all.oneAtATime)
            {
                if (Place.List != null)
                {
                    all.Remove(this);
                    IsPlayer |= isPlayer;
                    all.Add(this);
                }
            }
        }

        public void Dispose()
        {
            lock (all.oneAtATime)
            {
                all.Remove(this);
            }
        }
    }
}
