using System;
using System.Net;
using System.Net.Sockets;
using Brindlex;
using MarlowNet;
using pto;

/// <summary>Datagrams in somebody else's name: what is answered to them is counted, but the one who sends them never reads it.</summary>
internal sealed class Ghost : IDisposable
{
    private readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
    private readonly OvNetCodec codec = new() { Registry = BattleNet.Messages };
    private readonly MarlowNet.ByteBuffer body = MarlowNet.ByteBuffer.Allocate(512);
    private readonly byte[] datagram = new byte[Kcp.Mtu];
    private readonly IPEndPoint server;
    private readonly uint conversation = (uint)Random.Shared.Next(1, int.MaxValue);
    private uint said;

    /// <param name="name">The address of whose name he uses.</param>
    public Ghost(Place server, string name)
    {
        this.server = new IPEndPoint(IPAddress.Loopback, server.UdpPort);
        socket.Bind(new IPEndPoint(IPAddress.Parse(name), 0));
        Say(null);

        // Who claims to have read the answer names the number in it: he guesses.
        new KcpHead(conversation, KcpCommand.Acknowledge, Kcp.Window, (uint)Random.Shared.Next(), 0, 1, 0).Write(datagram);
        Sent += socket.SendTo(datagram.AsSpan(0, KcpHead.Size), this.server);
    }

    public long Sent { get; private set; }

    public long Received { get; private set; }

    /// <summary>As if all had come that he was sent, whatever it was.</summary>
    public void Say(NetCommand message)
    {
        body.Clear();
        codec.Encode(body, new OvNetPacket { Command = message });
        new KcpHead(conversation, KcpCommand.Push, Kcp.Window, 0, said, said == 0 ? 0u : 1 + (said * 8), (uint)body.ReadableBytes).Write(datagram);
        body.Readable.CopyTo(datagram.AsSpan(KcpHead.Size));
        said++;
        Sent += socket.SendTo(datagram.AsSpan(0, KcpHead.Size + body.ReadableBytes), server);
    }

    /// <summary>What has come to the other one meanwhile.</summary>
    public void Count()
    {
        while (socket.Available > 0)
        {
            Received += socket.Receive(datagram);
        }
    }

    public void Dispose() => socket.Dispose();
}
