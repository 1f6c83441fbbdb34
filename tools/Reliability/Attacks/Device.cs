using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Threading.Tasks;
using Brindlex;
using MarlowNet;
using pto;

/// <summary>A device in a battle that comes from any address of this computer and does in each frame what it is told.</summary>
internal sealed class Device : Handler, IDisposable
{
    private const double frameTime = 1000.0 / 30;

    private readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
    private readonly byte[] datagram = new byte[Kcp.Mtu];
    private readonly NetChannel<KcpTransport, OvNetCodec> channel;
    private readonly Stopwatch silence = Stopwatch.StartNew();
    private uint frames;

    public Device(Place server, string from, BattleInfo battle, uint seat)
    {
        socket.Bind(new IPEndPoint(IPAddress.Parse(from), 0));
        channel = new(new KcpTransport(socket, new IPEndPoint(IPAddress.Loopback, server.UdpPort).Serialize(), (uint)Random.Shared.Next(1, int.MaxValue))) { Handler = this };
        channel.Codec.Registry = BattleNet.Messages;
        Say(new CJoinBattle { battleId = battle.battle_id, battleToken = battle.battle_token, playerIndex = seat });
        channel.Update(0);
    }

    /// <summary>What has come is told to the server, as games do.</summary>
    public bool Confirms { get; init; } = true;

    public long Sent { get; private set; }

    public long Received { get; private set; }

    public bool HasFrames => frames > 0;

    /// <summary>Frames still come.</summary>
    public bool IsHeard => HasFrames && silence.ElapsedMilliseconds < 3000;

    /// <summary>For so long, with so many commands in each frame; 120 bytes of them are what everybody may send.</summary>
    public static Task Play(List<Device> devices, int seconds, int commands)
    {
        var command = new CFrameSyncWarpperCmd { pid = (uint)ERequestTypes.ECChatMessage, data = new byte[120 / commands] };
        return Task.WhenAll(devices.Chunk(Math.Max(1, (devices.Count + 3) / 4)).Select(some => Task.Factory.StartNew(() =>
        {
            var clock = Stopwatch.StartNew();
            for (var frame = 0; clock.Elapsed.TotalSeconds < seconds; frame++)
            {
                foreach (var device in some)
                {
                    for (var i = 0; i < commands && device.HasFrames; i++)
                    {
                        device.Say(command);
                    }

                    device.Update();
                }

                var early = (frame * frameTime) - clock.Elapsed.TotalMilliseconds;
                System.Threading.Thread.Sleep(Math.Max(1, (int)early));
            }
        }, TaskCreationOptions.LongRunning)));
    }

    public void Update()
    {
        while (socket.Available > 0)
        {
            var length = socket.Receive(datagram);
            Received += length;
            ((KcpTransport)channel.Transport).Input(datagram.AsSpan(0, length));
        }

        channel.Update(0);
    }

    public void Dispose() => socket.Dispose();

    void Handler.OnMessage(Channel from, NetPacket packet)
    {
        if (packet.Command is SFrameData)
        {
            frames++;
            silence.Restart();
            if (Confirms)
            {
                Say(new CACKFrame { ackFrame = frames });
            }
        }
    }

    void Handler.OnLoss(Channel from)
    {
    }

    void Handler.OnHeartbeat(Channel from)
    {
    }

    private void Say(NetCommand message)
    {
        // With the head of its datagram, which may carry others too.
        Sent += 24 + ((message as CFrameSyncWarpperCmd)?.data.Length ?? 0);
        channel.Send(new OvNetPacket { Command = message });
    }
}
