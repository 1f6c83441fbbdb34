using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Threading;
using System.Threading.Tasks;

namespace MarlowNet;

/// <summary>Finds a server by its name, which may have several addresses: some may lead nowhere, and not every one that does says so.</summary>
public static class Hosts
{
    /// <summary>Of each address before the next one is tried beside it.</summary>
    private static readonly TimeSpan headStart = TimeSpan.FromMilliseconds(250);

    /// <summary>Until an address is called once more beside the first call. Systems repeat one ever more rarely, and would be late when the line is back.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(1);

    /// <summary>The addresses that a name has.</summary>
    public static Func<string, CancellationToken, Task<IPAddress[]>> LookUp { get; set; } = Dns.GetHostAddressesAsync;

    /// <summary>An address as it stands in a URL.</summary>
    public static string Write(IPAddress address) => address.AddressFamily == AddressFamily.InterNetworkV6 ? $"[{address}]" : address.ToString();

    /// <summary>Whether this computer still has the address. Who has moved from Wi-Fi to a phone's hotspot hears no more by the old one, and nothing tells him.</summary>
    public static bool IsOwn(IPAddress address)
    {
        using var trial = new Socket(address.AddressFamily, SocketType.Dgram, ProtocolType.Udp);
        try
        {
            trial.Bind(new IPEndPoint(address, 0));
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    /// <summary>Whether this computer has a network at all. Where the game may not ask, it is taken to have one.</summary>
    public static bool HasNetwork
    {
        get
        {
            try
            {
                return NetworkInterface.GetIsNetworkAvailable();
            }
            catch (NetworkInformationException)
            {
                return true;
            }
        }
    }

    /// <summary>For calls by HTTP.</summary>
    public static async ValueTask<Stream> Connect(SocketsHttpConnectionContext call, CancellationToken stop) =>
        new NetworkStream(await Connect(call.DnsEndPoint.Host, call.DnsEndPoint.Port, stop).ConfigureAwait(false), true);

    /// <summary>Connects by the first address that answers.</summary>
    /// <param name="longest">Until none is called any more. Some systems take seconds to find the addresses, which do not count.</param>
    /// <exception cref="SocketException">None does, or nobody knows the name.</exception>
    public static async Task<Socket> Connect(string host, int port, CancellationToken stop, TimeSpan? longest = null)
    {
        var addresses = IPAddress.TryParse(host, out var address) ? [address] : await LookUp(host, stop).ConfigureAwait(false);

        // Systems name those first that hold in one network only. No URL takes them whole, so the others are better.
        addresses = [.. addresses.OrderBy(static known => known.IsIPv6LinkLocal)];
        using var end = CancellationTokenSource.CreateLinkedTokenSource(stop);
        end.CancelAfter(longest ?? Timeout.InfiniteTimeSpan);
        Socket found = null;
        Exception error = new SocketException((int)(addresses.Length > 0 ? SocketError.TimedOut : SocketError.HostNotFound));
        await foreach (var attempt in Task.WhenEach(addresses.Select((to, place) => Try(new IPEndPoint(to, port), place * headStart, end.Token))).ConfigureAwait(false))
        {
            if (!attempt.IsCompletedSuccessfully)
            {
                error = attempt.Exception?.InnerException ?? error;
            }
            else if (found == null)
            {
                found = attempt.Result;
                end.Cancel();
            }
            else
            {
                attempt.Result.Dispose();
            }
        }

        return found ?? throw (stop.IsCancellationRequested ? new OperationCanceledException(stop) : error);
    }

    private static async Task<Socket> Try(IPEndPoint place, TimeSpan wait, CancellationToken stop)
    {
        await Task.Delay(wait, stop).ConfigureAwait(false);
        using var end = CancellationTokenSource.CreateLinkedTokenSource(stop);
        List<Task<Socket>> calls = [];
        Task<Socket> first;
        do
        {
            calls.Add(Call(place, end.Token));
            await Task.WhenAny([.. calls, Task.Delay(patience, stop)]).ConfigureAwait(false);
            first = calls.Find(static call => call.IsCompleted);
        }
        while (first == null);

        end.Cancel();
        foreach (var call in calls.Where(call => call != first))
        {
            _ = call.ContinueWith(static late => late.Result.Dispose(), CancellationToken.None, TaskContinuationOptions.OnlyOnRanToCompletion, TaskScheduler.Default);
        }

        return await first.ConfigureAwait(false);
    }

    private static async Task<Socket> Call(IPEndPoint place, CancellationToken stop)
    {
        var socket = new Socket(place.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(place, stop).ConfigureAwait(false);
            return socket;
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }
}
