using System;
using System.Collections.Generic;
using System.Linq;
using System.Net;
using System.Threading;

namespace Gravenmoor.Servers;

/// <summary>Something that callers hold and of which there is only so much, such as connections or memory. When they hold more, something is taken from who has most: of the address that has most the player who has most, and what he has not used for longest.</summary>
/// <param name="most">All of it.</param>
public sealed class Supply(long most)
{
    private readonly Lock oneAtATime = new();
    private readonly Dictionary<IPAddress, House> houses = [];
    private long taken;

    /// <param name="player">Who it is, if he has proved it, or which device in a battle; strangers of one address count together.</param>
    /// <param name="giveUp">Ends what is held; called at most once, on any thread.</param>
    public Share Take(IPAddress address, string player, long size, Action giveUp)
    {
        var share = new Share(this, address, giveUp);
        Change(share, player ?? "", size);
        return share;
    }

    private void Change(Share share, string player, long more)
    {
        List<Share> lost = null;
        lock (oneAtATime)
        {
            if (share.HasEnded)
            {
                return;
            }

            Remove(share);
            (share.Player, share.Size) = (player ?? share.Player, share.Size + more);
            Add(share);
            while (taken > most)
            {
                var greatest = houses.Values.MaxBy(static house => house.Taken).Holders.Values.MaxBy(static holder => holder.Taken).Shares.First(static share => share.Size > 0);
                End(greatest);
                (lost ??= []).Add(greatest);
            }
        }

        lost?.ForEach(static share => share.GiveUp());
    }

    private void Add(Share share)
    {
        if (!houses.TryGetValue(share.Address, out var house))
        {
            houses[share.Address] = house = new House();
        }

        if (!house.Holders.TryGetValue(share.Player, out var holder))
        {
            house.Holders[share.Player] = holder = new Holder();
        }

        holder.Shares.AddLast(share.Place);
        holder.Taken += share.Size;
        house.Taken += share.Size;
        taken += share.Size;
    }

    private void Remove(Share share)
    {
        if (share.Place.List == null)
        {
            return;
        }

        var house = houses[share.Address];
        var holder = house.Holders[share.Player];
        holder.Shares.Remove(share.Place);
        holder.Taken -= share.Size;
        house.Taken -= share.Size;
        taken -= share.Size;
        if (holder.Shares.Count == 0 && house.Holders.Remove(share.Player) && house.Holders.Count == 0)
        {
            houses.Remove(share.Address);
        }
    }

    private void End(Share share)
    {
        Remove(share);
        share.HasEnded = true;
    }

    /// <summary>What is held at once, until it is disposed or taken away.</summary>
    public sealed class Share(Supply all, IPAddress address, Action giveUp) : IDisposable
    {
        public IPAddress Address => address;

        public Action GiveUp => giveUp;

        /// <summary>Empty for strangers.</summary>
        public string Player { get; internal set; } = "";

        public long Size { get; internal set; }

        public bool HasEnded { get; internal set; }

        internal LinkedListNode<Share> Place => field ??= new(this);

        /// <summary>It is used.</summary>
        /// <param name="player">By whom, if he proves it now.</param>
        public void Use(string player) => all.Change(this, player, 0);

        /// <summary>What comes and what is read may change it at the same moment.</summary>
        public void Grow(long more) => all.Change(this, null, more);

        public void Dispose()
        {
            lock (all.oneAtATime)
            {
                all.End(this);
            }
        }
    }

    private sealed class House
    {
        public Dictionary<string, Holder> Holders { get; } = [];

        public long Taken { get; set; }
    }

    private sealed class Holder
    {
        /// <summary>The one that was used last comes last.</summary>
        public LinkedList<Share> Shares { get; } = [];

        public long Taken { get; set; }
    }
}
