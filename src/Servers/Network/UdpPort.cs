using System;
using System.Collections.Generic;
using System.Net;
using System.Net.Sockets;

namespace Gravenmoor.Servers;

/// <summary>A port for datagrams. Where this computer has several addresses, such as by cable and by radio, each answers for itself: who has asked one does not listen to another.</summary>
internal sealed class UdpPort : IDisposable
{
    /// <summary>Hears whoever is the first to ask at an address.</summary>
    private readonly Socket first;
    private readonly bool isEverywhere;
    private readonly Dictionary<IPAddress, Socket> addresses = [];
    private readonly List<Socket> sockets = [];
    private readonly List<Socket> ready = [];
    private bool tellsAddress = true;

    /// <param name="port">0 for any that is free.</param>
    public UdpPort(IPAddress at, int port)
    {
        isEverywhere = at.Equals(IPAddress.Any) || at.Equals(IPAddress.IPv6Any);
        first = Make(at.AddressFamily);
        Ports.Open(first, port, () => first.Bind(new IPEndPoint(at, port)));
        sockets.Add(first);
        if (isEverywhere && !OperatingSystem.IsWindows())
        {
            // Only now: no other program shall have the port. Windows allows it unasked.
            first.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.ReuseAddress, true);
        }
    }

    public IPEndPoint Address => (IPEndPoint)first.LocalEndPoint;

    /// <summary>Where something has come, after so many microseconds at most.</summary>
    public List<Socket> Wait(int longest)
    {
        ready.Clear();
        ready.AddRange(sockets);
        Socket.Select(ready, null, null, longest);
        return ready;
    }

    /// <summary>Ends a wait, by an empty datagram to itself.</summary>
    public void Wake()
    {
        try
        {
            first.SendTo([], new IPEndPoint(!isEverywhere ? Address.Address : first.AddressFamily == AddressFamily.InterNetwork ? IPAddress.Loopback : IPAddress.Loopback.MapToIPv6(), Address.Port));
        }
        catch (SocketException)
        {
            // Then the wait ends by itself.
        }
    }

    /// <summary>Takes a datagram from a socket that has one.</summary>
    /// <returns>The socket that answers its sender.</returns>
    /// <exception cref="SocketException">Someone was sent something who is gone, or a datagram was too long.</exception>
    public Socket Receive(Socket socket, byte[] datagram, SocketAddress sender, out int length)
    {
        if (socket != first || !isEverywhere || !tellsAddress)
        {
            sender.Size = sender.Buffer.Length;
            length = socket.ReceiveFrom(datagram, SocketFlags.None, sender);
            return socket;
        }

        EndPoint from = Address;
        var flags = SocketFlags.None;
        length = first.ReceiveMessageFrom(datagram, ref flags, ref from, out var packet);
        var address = from.Serialize();
        address.Buffer.CopyTo(sender.Buffer);
        sender.Size = address.Size;
        if (packet.Address == null)
        {
            // Wine tells neither this nor the length. The sender will ask again, and the system chooses by which address he is answered.
            tellsAddress = false;
            return first;
        }

        if (!addresses.TryGetValue(packet.Address, out var own))
        {
            addresses.Add(packet.Address, own = Open(packet.Address));
        }

        return own;
    }

    public void Dispose() => sockets.ForEach(static socket => socket.Dispose());

    /// <summary>Where this computer's own line is the thin one, a datagram without room is lost, as on any other: nobody waits for it.</summary>
    private static Socket Make(AddressFamily family) => new(family, SocketType.Dgram, ProtocolType.Udp) { Blocking = false };

    private Socket Open(IPAddress address)
    {
        var socket = Make(first.AddressFamily);
        try
        {
            if (!OperatingSystem.IsWindows())
            {
                socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.ReuseAddress, true);
            }

            Ports.Open(socket, Address.Port, () => socket.Bind(new IPEndPoint(address, Address.Port)));
            sockets.Add(socket);
            return socket;
        }
        catch (SocketException)
        {
            // Then the system chooses by which address it answers.
            socket.Dispose();
            return first;
        }
    }
}
