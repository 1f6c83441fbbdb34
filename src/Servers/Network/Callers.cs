using System;
using System.Collections.Concurrent;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Threading;

namespace Gravenmoor.Servers;

/// <summary>Everybody who asks the servers of this process, with his budget: players each their own, strangers that of the address they come from.</summary>
public sealed class Callers
{
    /// <summary>With so many it is looked who needs none any more.</summary>
    private const int crowd = 10_000;

    private const long mostMemory = 64 << 20;

    /// <summary>Bytes.</summary>
    public const double PastASecond = 1e6;

    /// <summary>Of a stranger, of each second.</summary>
    private const double share = 0.04;

    /// <summary>New accounts that an address may make at once, as a school does, and seconds after which it may make another: each may keep a megabyte for good.</summary>
    private const int manyAccounts = 50;
    private const int pauseForAccount = 30;

    /// <summary>Its price, which a stranger's share would pay in a second.</summary>
    public static readonly TimeSpan NewAccount = TimeSpan.FromSeconds(share);

    private readonly ConcurrentDictionary<string, Budget> players = [];
    private readonly ConcurrentDictionary<IPAddress, Budget> houses = [];
    private readonly ConcurrentDictionary<IPAddress, Budget> addresses = [];
    private readonly ConcurrentDictionary<IPAddress, Budget> lookers = [];
    private readonly ConcurrentDictionary<IPAddress, Budget> devices = [];
    private readonly ConcurrentDictionary<IPAddress, Budget> pasts = [];
    private readonly Budget strangers = NewCrowd();
    private readonly Budget newcomers = NewCrowd();
    private readonly Budget allLookers = NewCrowd();
    private readonly Budget allDevices = NewCrowd();

    /// <summary>Whoever sits at this computer may ask what he likes.</summary>
    private readonly Budget own = new(double.PositiveInfinity, TimeSpan.Zero, double.PositiveInfinity);
    private int next = crowd;

    private int Count => addresses.Count + lookers.Count + devices.Count + pasts.Count + players.Count;

    public Connections Connections { get; } = new();

    /// <summary>Bytes of what is on its way: calls that have begun, answers that nobody has read yet.</summary>
    public Supply Memory { get; } = new(mostMemory);

    /// <summary>Those behind one address have something together, too: one of them may have made many accounts.</summary>
    public Budget OfPlayer(string player, IPAddress address)
    {
        Tidy();
        var caller = players.GetOrAdd(player, static _ => new(0.2, TimeSpan.FromSeconds(10), 0.1));
        if (!IsOwn(address))
        {
            caller.All = houses.GetOrAdd(address, static _ => new(0.3, TimeSpan.FromSeconds(4), 0.1));
        }

        return caller;
    }

    /// <summary>For a device in a battle: its commands are small, and many.</summary>
    public static Budget NewFighter() => new(0.05, TimeSpan.FromSeconds(10), 1);

    /// <summary>For who has not said who he is, or not proved it.</summary>
    public Budget OfStranger(IPAddress address)
    {
        Tidy();
        return IsOwn(address) ? own : addresses.GetOrAdd(address, static (_, callers) => NewStranger(callers.strangers, NewMaker(callers.newcomers)), this);
    }

    /// <summary>For who looks at players' pictures, which takes no login. They are long, and those who log in at his address do not wait for them.</summary>
    public Budget OfLooker(IPAddress address)
    {
        Tidy();
        return IsOwn(address) ? own : lookers.GetOrAdd(address, static (_, all) => NewStranger(all), allLookers);
    }

    /// <summary>For a device that talks of battles and is in none yet. It takes nothing from those who log in at its address.</summary>
    public Budget NewDevice(IPAddress address)
    {
        Tidy();
        return IsOwn(address) ? own : NewStranger(devices.GetOrAdd(address, static (_, all) => NewStranger(all), allDevices));
    }

    /// <summary>For the frames that devices of an address have missed in their battles, in <see cref="PastASecond"/>: a class that has lost its line gets them at once. Who comes back again and again would fill the host's line, and need not even read.</summary>
    public Budget PastOf(IPAddress address)
    {
        Tidy();
        return IsOwn(address) ? own : pasts.GetOrAdd(address, static _ => new(1, TimeSpan.FromSeconds(32), 1));
    }

    /// <summary>What the callers of an address count as: those of a house have one of IPv4, or the first 48 bits of IPv6 in common, below which one line may have 65,536 networks. This computer is one by whichever it comes.</summary>
    public static IPAddress HouseOf(EndPoint caller)
    {
        var address = (caller as IPEndPoint)?.Address ?? IPAddress.None;
        if (address.IsIPv4MappedToIPv6)
        {
            return address.MapToIPv4();
        }

        if (address.AddressFamily != AddressFamily.InterNetworkV6)
        {
            return address;
        }

        var bytes = address.GetAddressBytes();
        bytes.AsSpan(6).Clear();
        return IPAddress.IsLoopback(address) ? IPAddress.Loopback : new IPAddress(bytes);
    }

    public static bool IsOwn(IPAddress address) => address == null || address.Equals(IPAddress.Loopback);

    private static Budget NewCrowd() => new(0.25, TimeSpan.FromSeconds(4), 1);

    private static Budget NewStranger(Budget all, Budget forNew = null) => new(share, TimeSpan.FromSeconds(9), 0.1) { All = all, ForNew = forNew };

    private static Budget NewMaker(Budget all) => new(share / pauseForAccount, TimeSpan.FromSeconds(manyAccounts * pauseForAccount), 0.1) { All = all };

    private void Tidy()
    {
        if (Count < Volatile.Read(ref next))
        {
            return;
        }

        Drop(addresses);
        Drop(lookers);
        Drop(devices);
        Drop(pasts);
        Drop(houses);
        Drop(players);
        Volatile.Write(ref next, Count + crowd);
    }

    private static void Drop<T>(ConcurrentDictionary<T, Budget> callers)
    {
        foreach (var entry in callers.Where(static entry => entry.Value.IsUnused))
        {
            callers.TryRemove(entry);
        }
    }
}
