using System;
using System.Collections.Generic;
using System.Net;
using System.Net.Sockets;
using Brindlex;
using MarlowNet;

namespace Gravenmoor.Servers;

/// <summary>Who speaks at the port of the battles: greets who is new, knows again who comes by another port, and lets go who is gone.</summary>
internal sealed class Peers(UdpPort port, Callers callers, Handler handler)
{
    /// <summary>Devices that talk to the server, in battles or before them.</summary>
    private const int most = 512;

    /// <summary>Milliseconds of silence after which a peer is gone, also when he speaks but acknowledges nothing. Clients send something every 3 s.</summary>
    private const long silence = 15_000;

    /// <summary>Bytes by which what a peer holds has changed before it is counted anew.</summary>
    private const long memoryStep = 16 << 10;

    private readonly Dictionary<SocketAddress, Peer> bySender = [];
    private readonly Dictionary<uint, Peer> byConversation = [];
    private readonly Greeter greeter = new();
    private readonly byte[] datagram = new byte[Kcp.Mtu];
    private readonly SocketAddress sender = new(port.Address.AddressFamily);

    public IReadOnlyCollection<Peer> All => bySender.Values;

    private static long Now => Environment.TickCount64;

    /// <summary>Takes the datagram that has come to a socket.</summary>
    public void Hear(Socket socket)
    {
        int length;
        try
        {
            socket = port.Receive(socket, datagram, sender, out length);
        }
        catch (SocketException)
        {
            // Someone was sent something who is gone, or a datagram was too long.
            return;
        }

        var data = datagram.AsSpan(0, length);
        if (Find(socket, data) is { } peer && peer.Caller.Wait == TimeSpan.Zero)
        {
            using var work = peer.Caller.Begin();
            peer.HasSent = true;
            if (!peer.Transport.Input(data))
            {
                peer.Channel.Close();
            }
        }
    }

    /// <summary>Who has had more than his share is not heard for a while.</summary>
    public void Update()
    {
        foreach (var (address, peer) in bySender)
        {
            if (!peer.HasSent && !peer.Channel.HasMore)
            {
                peer.Channel.Update(0);
            }
            else if (peer.Caller.Wait == TimeSpan.Zero)
            {
                using var work = peer.Caller.Begin();
                peer.HasSent = false;
                peer.Channel.Update(0);
            }

            if (peer.HoldsMost || Math.Max(Now - peer.LastHeard, peer.Transport.Silence) > silence)
            {
                peer.Channel.Close();
            }

            var more = peer.Channel.Held + peer.Transport.Held - peer.Memory.Size;
            if (Math.Abs(more) >= memoryStep)
            {
                peer.Memory.Grow(more);
            }

            if (peer.Channel.Closed)
            {
                bySender.Remove(address);
            }
        }
    }

    /// <summary>His channel has closed.</summary>
    public void Forget(Peer peer)
    {
        peer.Memory.Dispose();
        byConversation.Remove(peer.Conversation);
    }

    /// <summary>Who sent the datagram. A conversation is as good as a password: who does not know it is greeted, and becomes a peer with his answer.</summary>
    private Peer Find(Socket socket, ReadOnlySpan<byte> data)
    {
        var conversation = data.Length < KcpHead.Size ? 0 : KcpHead.Read(data).Conversation;
        if (bySender.TryGetValue(sender, out var peer) && peer.Transport.Conversation == conversation)
        {
            return peer;
        }

        // A router may forget by which port it has let somebody out, and give him another one in the middle of a fight.
        var moved = byConversation.GetValueOrDefault(conversation) is { } known && known.Transport.IsAt(sender) ? known : null;
        if (greeter.IsAnswered(sender, data, Now))
        {
            return moved == null ? LetIn(socket, conversation, peer) : Move(moved, peer);
        }

        if (greeter.Greet(sender, data, Now, moved != null) is { IsEmpty: false } greeting)
        {
            try
            {
                socket.SendTo(greeting, SocketFlags.None, sender);
            }
            catch (SocketException)
            {
                // There is no way to where he says that he is.
            }
        }

        return null;
    }

    /// <param name="former">Who has spoken from the same port before.</param>
    private Peer LetIn(Socket socket, uint conversation, Peer former)
    {
        var host = Callers.HouseOf((IPEndPoint)port.Address.Create(sender));
        var caller = callers.NewDevice(host);
        using var work = caller.Begin();
        former?.Channel.Close();
        if (caller.Wait > TimeSpan.Zero || (former == null && !MakeRoom()))
        {
            return null;
        }

        var address = CopySender();
        var peer = new Peer(new KcpTransport(socket, address, conversation, Greeter.Segments)) { LastHeard = Now, Address = host, Caller = caller };
        peer.Memory = callers.Memory.Take(host, address.ToString(), 0, () => peer.HoldsMost = true);
        peer.Channel.Handler = handler;
        peer.Channel.Userdata = peer;
        peer.Channel.Codec.Registry = BattleNet.Messages;
        return byConversation[conversation] = bySender[address] = peer;
    }

    /// <param name="former">Who has spoken from the new port before.</param>
    private Peer Move(Peer peer, Peer former)
    {
        former?.Channel.Close();
        bySender.Remove(peer.Transport.Peer);
        peer.Transport.Peer = CopySender();
        return bySender[peer.Transport.Peer] = peer;
    }

    private SocketAddress CopySender()
    {
        var address = new SocketAddress(sender.Family, sender.Size);
        sender.Buffer.Span[..sender.Size].CopyTo(address.Buffer.Span);
        return address;
    }

    private bool MakeRoom()
    {
        if (bySender.Count < most)
        {
            return true;
        }

        var left = GivingWay.FindPeer(bySender.Values);
        left?.Channel.Close();
        return left != null && bySender.Remove(left.Transport.Peer);
    }
}
