using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Text.Json;
using System.Threading;
using Brindlex;
using MarlowNet;
using pto;

namespace Gravenmoor.Servers;

/// <summary>Runs battles for players on other devices, or on this one, on a thread of its own.</summary>
public sealed class BattleServer : Handler, IDisposable
{
    private const int mostBattles = 128;

    /// <summary>Devices that talk to the server, in battles or before them.</summary>
    private const int mostPeers = 512;

    /// <summary>Devices behind one address that play at the same time.</summary>
    private const int household = 8;

    /// <summary>Devices behind one address that may be in battles: more of them could take the server's time from everybody else.</summary>
    private const int mostOfAddress = 64;

    /// <summary>Messages of one peer between two looks at the others, before he is in a battle and in it.</summary>
    private const int mostQuestions = 1;
    private const int mostMessages = 10;

    /// <summary>Microseconds until resends are looked at again.</summary>
    private const int longestWait = 5_000;

    /// <summary>Milliseconds in which everybody is heard between two frames, also when these take all the time.</summary>
    private const double leastHearing = 8;

    /// <summary>Milliseconds that are made up for.</summary>
    private const double longestDelay = 500;

    /// <summary>Milliseconds of silence after which a peer is gone, also when he speaks but acknowledges nothing. Clients send something every 3 s.</summary>
    private const long silence = 15_000;

    /// <summary>Bytes by which what a peer holds has changed before it is counted anew.</summary>
    private const long memoryStep = 16 << 10;

    private readonly Lock gate = new();
    private readonly UdpPort port;
    private readonly Dictionary<SocketAddress, Peer> peers = [];

    /// <summary>The same ones by their conversations.</summary>
    private readonly Dictionary<uint, Peer> conversations = [];
    private readonly Dictionary<ulong, BattleRoom> battles = [];
    private readonly byte[] datagram = new byte[Kcp.Mtu];
    private readonly SocketAddress sender;
    private readonly double frameTime;
    private readonly Callers callers;
    private readonly Greeter greeter = new();

    /// <summary>Memory for what is kept of battles: a quarter of what this computer has.</summary>
    private readonly Supply frames = new(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / 4);
    private readonly Thread thread;
    private volatile bool running = true;
    private ulong lastBattle = (ulong)Random.Shared.Next(1, int.MaxValue);

    /// <param name="framesPerSecond">More than the usual 30 only for tests, whose players do not look on.</param>
    public BattleServer(IPAddress address, int port, int framesPerSecond = (int)GameLogic.Config.FrameRate, Callers callers = null)
    {
        this.callers = callers ?? new Callers();
        frameTime = 1000.0 / framesPerSecond;
        this.port = new UdpPort(address, port);
        sender = new SocketAddress(address.AddressFamily);
        thread = new Thread(Run) { Name = "battles", IsBackground = true };
        thread.Start();
    }

    public IPEndPoint Address => port.Address;

    /// <summary>Those who are in battles.</summary>
    public int PlayerCount
    {
        get
        {
            lock (gate)
            {
                return peers.Values.Count(static peer => peer.Battle != null);
            }
        }
    }

    private static long Now => Environment.TickCount64;

    /// <summary>Makes a battle that players can join. When there is no room, one goes of which no lobby knows, which costs nobody an account; else the maker who has most gives up his oldest one, and the one in which several play last of all; where all have one, the oldest that nobody has come to goes.</summary>
    /// <param name="maker">The address of who asks; none for who runs the server.</param>
    /// <param name="owner">The player who has its first seat, if he has proved who he is.</param>
    /// <returns>Null when there is no room at all.</returns>
    public BattleRoom CreateBattle(int playerCount, IPAddress maker = null, string owner = null)
    {
        lock (gate)
        {
            if (battles.Count >= mostBattles)
            {
                var makers = battles.Values.ToLookup(static battle => battle.Maker);
                var left = battles.Values.MinBy(battle => (IsKnown(battle), -makers[battle.Maker].Count(), Stays(battle), battle.IsShared, battle.Id));
                if (Stays(left) || (left.IsShared && Equals(left.Maker, maker)))
                {
                    return null;
                }

                bool Stays(BattleRoom battle) => IsKnown(battle) && battle.WasJoined && makers[battle.Maker].Count() == 1;

                battles.Remove(left.Id);
                left.Close();
            }

            var battle = new BattleRoom(++lastBattle, Math.Clamp(playerCount, 1, BattleRoom.MostPlayers), maker, frames, Now);
            battles.Add(battle.Id, battle);
            if (owner != null)
            {
                Seat(battle, 0, owner);
            }

            return battle;
        }
    }

    /// <summary>What a room's owner tells its members of their battle, as one of them may read it: with the token of his own seat.</summary>
    /// <returns>Null when the player has no seat there.</returns>
    public string Invite(string start, string user)
    {
        var record = Read(start);
        if (record?.createBattleResult?.data is not { } info || record.memberInfos?.FindIndex(member => member?.memberID == user) is not (>= 0 and var seat))
        {
            return null;
        }

        lock (gate)
        {
            if (battles.GetValueOrDefault(info.battle_id) is { } battle && battle.TokenOf(0) == info.battle_token)
            {
                battle.KeepSeats(record.memberInfos.Count);
                info.battle_token = Seat(battle, seat, user);

                // The battle runs here, whatever address its owner has written: each member goes to where he has found the servers.
                (info.open_host, info.open_port) = (IPAddress.Loopback.ToString(), Address.Port);
            }
            else
            {
                info.battle_token = null;
            }
        }

        return info.battle_token == null ? null : JsonSerializer.Serialize(record, GameServerConfig.Json);
    }

    public void Dispose()
    {
        running = false;
        thread.Join();
        port.Dispose();
    }

    void Handler.OnMessage(Channel channel, NetPacket packet)
    {
        var peer = (Peer)channel.Userdata;
        peer.LastHeard = Now;
        switch (packet.Command)
        {
            // It has no body, by which alone it is no heartbeat.
            case null when packet is OvNetPacket { ProtoID: (uint)ERequestTypes.ECBattleEnd }:
                peer.Battle?.GiveUp(peer.Player);
                break;
            // The start of a connection, and its heartbeat.
            case null:
                channel.Send(new OvNetPacket());
                break;
            case CPing:
                channel.Send(packet);
                break;
            case CCreateBattle request:
                Create(peer, request);
                break;
            case CQueryBattle { battleId: var id, playerIndex: var player }:
                var found = battles.GetValueOrDefault(id);
                Answer(channel, new SQueryBattle { battleId = id, is_exist = found != null, is_rejoin_timeout = found != null && found.IsTooLateFor(player, Now) });
                break;
            case CJoinBattle request when peer.Battle == null:
                Join(peer, request);
                break;
            default:
                if (peer.Battle == null || !peer.Battle.Receive(peer.Player, packet.Command, Now))
                {
                    channel.Close();
                }

                break;
        }
    }

    void Handler.OnLoss(Channel channel)
    {
        var peer = (Peer)channel.Userdata;
        peer.Battle?.Leave(peer.Player, Now);
        peer.Battle = null;
        peer.Memory.Dispose();
        conversations.Remove(peer.Conversation);
    }

    void Handler.OnHeartbeat(Channel channel)
    {
    }

    /// <summary>By an account, or by who runs the server.</summary>
    private static bool IsKnown(BattleRoom battle) => battle.IsOfLobby || battle.Maker == null;

    private static CreateBattleResultWrap Read(string start)
    {
        try
        {
            return JsonSerializer.Deserialize<CreateBattleResultWrap>(start, GameServerConfig.Json);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static void Answer(Channel channel, ICommand message) => channel.Send(new OvNetPacket { Command = message });

    private string Seat(BattleRoom battle, int seat, string user)
    {
        var token = battle.Seat(seat, user);
        foreach (var other in battles.Values.Where(other => other != battle))
        {
            other.Forget(user);
        }

        return token;
    }

    private void Create(Peer peer, CCreateBattle request)
    {
        var battle = CreateBattle(request.battle_type, peer.Address);
        Answer(peer.Channel, battle == null
            ? new SCreateBattle { code = 1, msg = "full" }
            : new SCreateBattle { battle_id = battle.Id, battle_token = battle.TokenOf(0), open_host = Address.Address.ToString(), open_port = Address.Port });
    }

    private void Join(Peer peer, CJoinBattle request)
    {
        var battle = HasRoomFor(peer.Address, request) ? battles.GetValueOrDefault(request.battleId) : null;
        var result = battle?.Join(peer.Channel, request, Now, callers.PastOf(peer.Address)) ?? JoinBattleResult.E_Battle_NOT_EXITS;
        Answer(peer.Channel, new SJoinBattle { battleId = request.battleId, result = result });
        if (result == JoinBattleResult.E_SUCCESS)
        {
            (peer.Battle, peer.Player, peer.Caller, peer.Channel.MostPackets) = (battle, (int)request.playerIndex, Callers.NewFighter(), mostMessages);
            battle.Welcome(peer.Player);
        }
    }

    /// <summary>Who comes back takes his own place, whose connection may not have ended yet. One of a lobby takes that of one who is in a battle of which none knows: a single player may hold all that his neighbours could have.</summary>
    private bool HasRoomFor(IPAddress address, CJoinBattle request)
    {
        var neighbours = Callers.IsOwn(address) ? [] : peers.Values.Where(peer => peer.Battle != null && (peer.Battle.Id, peer.Player) != (request.battleId, (int)request.playerIndex) && peer.Address.Equals(address)).ToArray();
        if (neighbours.Length < mostOfAddress)
        {
            return true;
        }

        var left = battles.GetValueOrDefault(request.battleId) is { } battle && IsKnown(battle) ? neighbours.Where(static peer => !IsKnown(peer.Battle)).MinBy(static peer => peer.LastHeard) : null;
        left?.Channel.Close();
        return left != null;
    }

    private void Run()
    {
        var start = Stopwatch.GetTimestamp();
        for (var due = frameTime; running;)
        {
            var wait = due - Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            if (wait > 0)
            {
                port.Wait(Math.Min(longestWait, (int)(wait * 1000)));
            }

            lock (gate)
            {
                // Frames come first: who sends without pause does not hold them up for longer.
                var end = Math.Max(due, Stopwatch.GetElapsedTime(start).TotalMilliseconds + leastHearing);
                while (Stopwatch.GetElapsedTime(start).TotalMilliseconds < end && port.Wait(0) is { Count: > 0 } speaking)
                {
                    foreach (var socket in speaking)
                    {
                        ReceiveDatagram(socket);
                    }
                }

                if (Stopwatch.GetElapsedTime(start).TotalMilliseconds is var now && now >= due)
                {
                    // After a sleep of the machine battles go on where they were.
                    due = now - due > longestDelay ? now : due + frameTime;
                    StepBattles();
                }

                UpdatePeers();
            }
        }
    }

    private void StepBattles()
    {
        var now = Now;
        foreach (var battle in battles.Values)
        {
            battle.Step(now);
        }

        foreach (var battle in battles.Values.Where(battle => battle.IsOver(now)).ToArray())
        {
            battles.Remove(battle.Id);
            battle.Close();
        }
    }

    /// <summary>Who has had more than his share is not heard for a while.</summary>
    private void UpdatePeers()
    {
        foreach (var (address, peer) in peers)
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
                peers.Remove(address);
            }
        }
    }

    private void ReceiveDatagram(Socket socket)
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
        if (FindPeer(socket, data) is { } peer && peer.Caller.Wait == TimeSpan.Zero)
        {
            using var work = peer.Caller.Begin();
            peer.HasSent = true;
            if (!peer.Transport.Input(data))
            {
                peer.Channel.Close();
            }
        }
    }

    /// <summary>Who sent the datagram. A conversation is as good as a password: who does not know it is greeted, and becomes a peer with his answer.</summary>
    private Peer FindPeer(Socket socket, ReadOnlySpan<byte> data)
    {
        var conversation = data.Length < KcpHead.Size ? 0 : KcpHead.Read(data).Conversation;
        if (peers.TryGetValue(sender, out var peer) && peer.Transport.Conversation == conversation)
        {
            return peer;
        }

        // A router may forget by which port it has let somebody out, and give him another one in the middle of a fight.
        var moved = conversations.GetValueOrDefault(conversation) is { } known && known.Transport.IsAt(sender) ? known : null;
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
        peer.Channel.Handler = this;
        peer.Channel.Userdata = peer;
        peer.Channel.Codec.Registry = BattleNet.Messages;
        return conversations[conversation] = peers[address] = peer;
    }

    /// <param name="former">Who has spoken from the new port before.</param>
    private Peer Move(Peer peer, Peer former)
    {
        former?.Channel.Close();
        peers.Remove(peer.Transport.Peer);
        peer.Transport.Peer = CopySender();
        return peers[peer.Transport.Peer] = peer;
    }

    private SocketAddress CopySender()
    {
        var address = new SocketAddress(sender.Family, sender.Size);
        sender.Buffer.Span[..sender.Size].CopyTo(address.Buffer.Span);
        return address;
    }

    /// <summary>When all places are taken, somebody gives one up who is in no battle, of the address that has most such devices; when all are in battles, one of an address that has more than a household needs.</summary>
    private bool MakeRoom()
    {
        if (peers.Count < mostPeers)
        {
            return true;
        }

        var greatest = peers.Where(static entry => entry.Value.Battle == null).GroupBy(static entry => entry.Value.Address).MaxBy(static own => own.Count())
            ?? peers.GroupBy(static entry => entry.Value.Address).Where(static own => own.Count() > household).MaxBy(static own => own.Count());
        if (greatest == null)
        {
            return false;
        }

        var (address, peer) = greatest.MinBy(static entry => entry.Value.LastHeard);
        peer.Channel.Close();
        return peers.Remove(address);
    }

    private sealed class Peer(KcpTransport transport)
    {
        public KcpTransport Transport { get; } = transport;

        public uint Conversation { get; } = transport.Conversation;

        public NetChannel<KcpTransport, OvNetCodec> Channel { get; } = new(transport) { MostPackets = mostQuestions };

        public IPAddress Address { get; init; }

        /// <summary>Something has come from him that nobody has read yet.</summary>
        public bool HasSent { get; set; }

        /// <summary>Who pays for what is done for him: his address, and he himself in a battle.</summary>
        public Budget Caller { get; set; }

        public long LastHeard { get; set; }

        /// <summary>What waits for him and from him.</summary>
        public Supply.Share Memory { get; set; }

        /// <summary>Others need the memory. Found out on any thread.</summary>
        public volatile bool HoldsMost;

        /// <summary>The battle that he has joined, if any.</summary>
        public BattleRoom Battle { get; set; }

        public int Player { get; set; }
    }
}
