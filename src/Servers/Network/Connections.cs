using System;
using System.IO;
using System.Linq;
using System.Net;
using System.Threading;

namespace Gravenmoor.Servers;

/// <summary>The connections of this process, whichever server they lead to. When there is no room for another one, whoever has most gives one up.</summary>
/// <param name="limits">Where the system tells what a process may have.</param>
public sealed class Connections(string limits = "/proc/self/limits")
{
    private const int most = 5000;

    /// <summary>Libraries, accounts and battles need 176.</summary>
    private const int ownHandles = 200;

    /// <summary>An honest one is none for longer than his login takes.</summary>
    private const int mostStrangers = 1000;

    private readonly Supply all = new(Math.Min(most, (HandlesIn(limits) - ownHandles) / 3 * 2));
    private readonly Supply strangers = new(mostStrangers);

    /// <summary>Sockets and files that the system lets this process have. Containers may tell a billion, or no number.</summary>
    private static int HandlesIn(string limits)
    {
        var told = File.Exists(limits) ? File.ReadLines(limits).First(static line => line.StartsWith("Max open files", StringComparison.Ordinal)).Split(' ', StringSplitOptions.RemoveEmptyEntries)[3] : "";
        return int.TryParse(told, out var count) ? count : 2 * most;
    }

    /// <param name="sendAway">Ends the connection; called at most once, on any thread.</param>
    public Seat Enter(IPAddress address, Action sendAway) => new(this, address, sendAway);

    /// <summary>One connection's, until it is disposed.</summary>
    public sealed class Seat : IDisposable
    {
        private readonly Supply.Share place;
        private readonly Supply.Share placeOfStranger;
        private readonly Action sendAway;
        private int hasLeft;

        public Seat(Connections connections, IPAddress address, Action sendAway)
        {
            (Address, this.sendAway) = (address, sendAway);
            place = connections.all.Take(address, null, 1, SendAway);
            placeOfStranger = connections.strangers.Take(address, null, 1, SendAway);
        }

        public IPAddress Address { get; }

        public bool IsPlayer { get; private set; }

        /// <summary>The connection has ended, or had to.</summary>
        public bool IsLeft => Volatile.Read(ref hasLeft) == 1;

        /// <summary>There is somebody.</summary>
        /// <param name="player">Who it is, if he has proved it.</param>
        public void Hear(string player)
        {
            if (player != null)
            {
                IsPlayer = true;
                placeOfStranger.Dispose();
            }

            place.Use(player);
            placeOfStranger.Use(null);
        }

        public void Dispose()
        {
            Volatile.Write(ref hasLeft, 1);
            place.Dispose();
            placeOfStranger.Dispose();
        }

        private void SendAway()
        {
            if (Interlocked.Exchange(ref hasLeft, 1) == 0)
            {
                place?.Dispose();
                placeOfStranger?.Dispose();
                sendAway();
            }
        }
    }
}
