using System;
using System.Net;
using System.Net.Sockets;
using System.Threading.Tasks;

namespace Gravenmoor.Online.Tests;

/// <summary>A player's way to a server of this machine for datagrams, which takes its time, and on which a router stands.</summary>
internal sealed class LongLine : IDisposable
{
    private readonly UdpClient inside = new(new IPEndPoint(IPAddress.Loopback, 0));
    private readonly IPEndPoint server;
    private readonly TimeSpan trip;
    private IPEndPoint player;
    private UdpClient outside;

    public LongLine(IPEndPoint server, TimeSpan trip)
    {
        (this.server, this.trip) = (server, trip);
        ForgetPort();
        _ = Carry(inside, from =>
        {
            player = from;
            return (outside, server);
        });
    }

    public int Port => ((IPEndPoint)inside.Client.LocalEndPoint).Port;

    /// <summary>The router lets the player out by another port from now on, and nothing in by the last one.</summary>
    public void ForgetPort()
    {
        outside?.Dispose();
        outside = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        _ = Carry(outside, _ => (inside, player));
    }

    public void Dispose()
    {
        inside.Dispose();
        outside.Dispose();
    }

    private async Task Carry(UdpClient from, Func<IPEndPoint, (UdpClient By, IPEndPoint To)> way)
    {
        try
        {
            while (true)
            {
                var datagram = await from.ReceiveAsync();
                var (by, to) = way(datagram.RemoteEndPoint);
                _ = Task.Delay(trip).ContinueWith(_ => by.Client?.SendTo(datagram.Buffer, to), TaskScheduler.Default);
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // Closed.
        }
    }
}
