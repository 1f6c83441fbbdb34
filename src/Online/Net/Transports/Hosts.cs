using System;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Threading;
using System.Threading.Tasks;

namespace MarlowNet;

/// <summary>Finds a server by its name, which may have several addresses: some may lead nowhere, and not every one that does says so.</summary>
public static class Hosts
{
    /// <summary>Of each address before the next one is tried beside it.</summary>
    private static readonly TimeSpan headStart = TimeSpan.FromMilliseconds(250);

    /// <summary>The addresses that a name has.</summary>
    public static Func<string, CancellationToken, Task<IPAddress[]>> LookUp { get; set; } = Dns.GetHostAddressesAsync;

    /// <summary>An address as it stands in a URL.</summary>
    public static string Write(IPAddress address) => address.AddressFamily == AddressFamily.InterNetworkV6 ? $"[{address}]" : address.ToString();

    /// <summary>Connects by the first address that answers.</summary>
    /// <exception cref="SocketException">None does, or nobody knows the name.</exception>
    public static async Task<Socket> Connect(string host, int port, CancellationToken stop)
    {
        var addresses = IPAddress.TryParse(host, out var address) ? [address] : await LookUp(host, stop).ConfigureAwait(false);

        // Systems name those first that hold in one network only. No URL takes them whole, so the others are better.
        addresses = [.. addresses.OrderBy(static known => known.IsIPv6LinkLocal)];
        using var end = CancellationTokenSource.CreateLinkedTokenSource(stop);
        Socket found = null;
        Exception error = new SocketException((int)SocketError.HostNotFound);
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
