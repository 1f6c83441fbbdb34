using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Threading;
using System.Threading.Tasks;
using Brindlex;
using MarlowNet;
using pto;

/// <summary>A device that plays without the game, and comes from any address of this computer.</summary>
internal sealed class Device : Handler, IDisposable
{
    private const double frameTime = 1000.0 / 30;

    private readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
    private readonly IPEndPoint server;
    private readonly byte[] datagram = new byte[Kcp.Mtu];
    private readonly KcpTransport line;
    private readonly NetChannel<KcpTransport, OvNetCodec> channel;
    private readonly Stopwatch silence = Stopwatch.StartNew();
    private CJoinBattle join;
    private JoinBattleResult? joined;
    private uint frame;

    public Device(Place server, string from)
    {
        this.server = new IPEndPoint(IPAddress.Loopback, server.UdpPort);
        socket.Bind(new IPEndPoint(IPAddress.Parse(from), 0));
        line = new KcpTransport(socket, this.server.Serialize(), (uint)Random.Shared.Next(1, int.MaxValue));
        channel = new(line) { Handler = this };
        channel.Codec.Registry = BattleNet.Messages;
        Send(null);
        channel.Update(0);
    }

    /// <summary>What has come is told to the server, as games do.</summary>
    public bool Confirms { get; set; } = true;

    /// <summary>False for who still speaks, but takes no notice of what he is sent.</summary>
    public bool Listens { get; set; } = true;

    /// <summary>The server has answered.</summary>
    public bool IsGreeted { get; private set; }

    /// <summary>Segments of his that the server has taken.</summary>
    public uint Taken { get; private set; }

    /// <summary>The last battle that was made for him.</summary>
    public ulong Made { get; private set; }

    public long Sent { get; private set; }

    public long Received { get; private set; }

    /// <summary>Nothing has come that no device can read.</summary>
    public bool IsConnected => !channel.Closed;

    public bool HasFrames => frame > 0;

    /// <summary>Frames still come.</summary>
    public bool IsHeard => HasFrames && IsConnected && silence.ElapsedMilliseconds < 3000;

    /// <summary>For so long, with so many commands in each frame: together as long as everybody may send them.</summary>
    public static Task Play(List<Device> devices, int seconds, int commands)
    {
        var command = new CFrameSyncWarpperCmd { pid = (uint)ERequestTypes.ECChatMessage, data = new byte[(128 / Math.Max(1, commands)) - 8] };
        return Task.WhenAll(devices.Chunk(Math.Max(1, (devices.Count + 3) / 4)).Select(some => Task.Factory.StartNew(() =>
        {
            var clock = Stopwatch.StartNew();
            for (var frame = 0; clock.Elapsed.TotalSeconds < seconds; frame++)
            {
                foreach (var device in some)
                {
                    for (var i = 0; i < commands && device.HasFrames; i++)
                    {
                        device.Send(command);
                    }

                    if (frame % 90 == 89)
                    {
                        device.Send(null);
                    }

                    device.Update();
                }

                var early = (frame * frameTime) - clock.Elapsed.TotalMilliseconds;
                Thread.Sleep(Math.Max(1, (int)early));
            }
        }, TaskCreationOptions.LongRunning)));
    }

    /// <summary>Asks for the seat once the server has answered.</summary>
    public void Ask(BattleInfo battle, uint seat, bool again = false)
    {
        join = new CJoinBattle { battleId = battle.battle_id, battleToken = battle.battle_token, playerIndex = seat, connectType = again ? ConnectType.E_RECONNECT_OUT_OF_BATTLE : ConnectType.E_FRIST_CONNECT };
        joined = null;
    }

    /// <returns>Null when the server does not answer.</returns>
    public JoinBattleResult? Join(BattleInfo battle, uint seat, bool again = false)
    {
        Ask(battle, seat, again);
        Wait(() => joined != null);
        return joined;
    }

    /// <returns>False when it takes more than 3 s.</returns>
    public bool Wait(Func<bool> something)
    {
        for (var clock = Stopwatch.StartNew(); !something() && clock.ElapsedMilliseconds < 3000; Thread.Sleep(2))
        {
            Update();
        }

        return something();
    }

    /// <returns>Whether there are new frames.</returns>
    public bool Update()
    {
        var before = frame;
        while (socket.Available > 0)
        {
            var length = socket.Receive(datagram);
            Received += length;
            if (Listens)
            {
                Sent += KcpHead.Size;
                Taken = Math.Max(Taken, KcpHead.Read(datagram).Next);
                line.Input(datagram.AsSpan(0, length));
            }
        }

        if (IsGreeted && join != null)
        {
            Send(join);
            join = null;
        }

        channel.Update(0);
        return frame > before;
    }

    /// <param name="message">None for a sign of life.</param>
    public void Send(NetCommand message)
    {
        // With the head of its datagram, which may carry others too.
        Sent += KcpHead.Size + ((message as CFrameSyncWarpperCmd)?.data.Length ?? 0);
        channel.Send(new OvNetPacket { Command = message });
    }

    /// <summary>As fast as the server takes them, a few at a time: a server whose window is full says only with its next frame that there is room again.</summary>
    public void Flood(IEnumerable<NetCommand> messages)
    {
        foreach (var few in messages.Chunk(2))
        {
            Array.ForEach(few, Send);
            for (var clock = Stopwatch.StartNew(); clock.Elapsed.TotalMilliseconds < 0.3 || (channel.HasUnsent && clock.ElapsedMilliseconds < 50 && !channel.Closed);)
            {
                Update();
            }
        }
    }

    /// <summary>A segment of his conversation as he likes it, which nothing sends again.</summary>
    public void Throw(KcpHead head, ReadOnlySpan<byte> body)
    {
        var data = new byte[KcpHead.Size + body.Length];
        (head with { Conversation = line.Conversation }).Write(data);
        body.CopyTo(data.AsSpan(KcpHead.Size));
        socket.SendTo(data, server);
    }

    public void Dispose() => socket.Dispose();

    void Handler.OnMessage(Channel from, NetPacket packet)
    {
        IsGreeted = true;
        joined = (packet.Command as SJoinBattle)?.result ?? joined;
        Made = (packet.Command as SCreateBattle)?.battle_id ?? Made;
        if (packet.Command is SFrameData { Data: var data })
        {
            var rest = new ReadOnlySpan<byte>(data);
            while (Brindlex.Net.FrameCodec.TryRead(ref rest, out var number, []))
            {
                frame = Math.Max(frame, number);
            }

            silence.Restart();
            if (Confirms)
            {
                Send(new CACKFrame { ackFrame = frame });
            }
        }
    }

    void Handler.OnLoss(Channel from)
    {
    }

    void Handler.OnHeartbeat(Channel from)
    {
    }
}
