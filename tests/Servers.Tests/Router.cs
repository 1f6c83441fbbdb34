/*
 * Passes TCP and UDP on between an outside address and a host inside, on the same port numbers, so
 * the two addresses must differ. Open starts one loop for each TCP port and one for UDP, which run
 * unawaited until their sockets are closed. Each TCP connection gets two Copy tasks, one for each
 * direction, and each UDP guest a socket of his own with an Answer task. The sockets gather in
 * open, so that Vanish and Dispose can reach them.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Threading.Tasks;
using Gravenmoor.Servers;

namespace Gravenmoor.Tests;

/// <summary>Hands the ports that a host is told of on from one address to another one, as a house's router does for who comes from outside.</summary>
internal sealed class Router : IDisposable
{
    private readonly IPAddress inside;
    private readonly int[] tcp;
    private readonly int udp;
    private readonly ConcurrentBag<IDisposable> open = [];
    private readonly ConcurrentDictionary<int, bool> used = [];
    /// <summary>
    /// Counts how often the line has vanished. Volatile, because the Copy tasks read it on other
    /// threads.
    /// </summary>
    private volatile int lines;

    public Router(IPAddress outside, IPAddress inside, GameServers servers)
    {
        (this.inside, tcp, udp) = (inside, [.. servers.TcpPorts], servers.UdpPort);
        Open(outside);
    }

    /// <summary>What everybody sends by TCP takes so long.</summary>
    public TimeSpan Way { get; set; }

    /// <summary>Ports by which somebody has come.</summary>
    public IEnumerable<int> Used => used.Keys.Order();

    /// <summary>
    /// May be called again after Vanish, also with another address; the ports stay the same.
    /// </summary>
    public void Open(IPAddress outside)
    {
        foreach (var port in tcp)
        {
            var listener = new TcpListener(outside, port);
            open.Add(listener);
            listener.Start();
            _ = HandOn(listener, port);
        }

        var socket = new UdpClient(new IPEndPoint(outside, udp));
        open.Add(socket);
        _ = HandOn(socket);
    }

    /// <summary>The line is gone, and nobody is told: who is connected hears no more by it, also when it is open again.</summary>
    public void Vanish()
    {
        // Raised so that running Copy tasks fall silent. Their connections are left open on
        // purpose: closing them would tell both ends.
        lines++;
        foreach (var port in open.Where(static end => end is not TcpClient))
        {
            port.Dispose();
        }
    }

    /// <summary>Whoever is connected loses his line.</summary>
    public void Dispose()
    {
        while (open.TryTake(out var line))
        {
            line.Dispose();
        }
    }

    private async Task Copy(TcpClient from, TcpClient to)
    {
        // The number at the start of the connection. One begun at 0 stays at 0, so after Vanish it
        // is compared with 1 and remains silent, even when Open has been called since.
        var line = lines;
        var bytes = new byte[4096];
        try
        {
            // A read of 0 bytes means that the sender has finished, and ends the loop.
            while (await from.GetStream().ReadAsync(bytes) is > 0 and var count)
            {
                // The wait comes before the next read, so the order is kept, and each portion is
                // late by Way.
                await Task.Delay(Way);
                if (line == lines)
                {
                    await to.GetStream().WriteAsync(bytes.AsMemory(0, count));
                }
            }
        }
        catch (Exception e) when (e is IOException or InvalidOperationException)
        {
            // Closed by one of them, or cut.
        }

        // Closing both also ends the task for the other direction.
        from.Dispose();
        to.Dispose();
    }

    private async Task HandOn(TcpListener listener, int port)
    {
        try
        {
            while (true)
            {
                var guest = await listener.AcceptTcpClientAsync();
                var host = new TcpClient(inside.AddressFamily);
                // Both are noted before connecting, so that Dispose finds them whatever comes of
                // it.
                open.Add(guest);
                open.Add(host);
                await host.ConnectAsync(inside, port);
                used[port] = true;
                _ = Copy(guest, host);
                _ = Copy(host, guest);
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // Cut.
        }
    }

    private async Task HandOn(UdpClient outside)
    {
        // UDP has no connections. A socket for each guest lets the host tell guests apart by port,
        // and shows whose answer comes back. Only this loop uses the dictionary, so it needs no
        // lock.
        var guests = new Dictionary<IPEndPoint, UdpClient>();
        try
        {
            while (true)
            {
                var sent = await outside.ReceiveAsync();
                if (!guests.TryGetValue(sent.RemoteEndPoint, out var host))
                {
                    guests[sent.RemoteEndPoint] = host = new UdpClient(inside.AddressFamily);
                    open.Add(host);
                    host.Connect(inside, udp);
                    used[udp] = true;
                    _ = Answer(host, outside, sent.RemoteEndPoint);
                }

                await host.SendAsync(sent.Buffer);
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // Cut.
        }
    }

    private static async Task Answer(UdpClient host, UdpClient outside, IPEndPoint guest)
    {
        try
        {
            while (true)
            {
                // Sent from the outer socket, so the guest hears from the address that he wrote
                // to.
                await outside.SendAsync((await host.ReceiveAsync()).Buffer, guest);
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // Cut.
        }
    }
}
