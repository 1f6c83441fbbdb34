using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Net;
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

    /// <summary>Devices behind one address that may be in battles: more of them could take the server's time from everybody else.</summary>
    private const int mostOfAddress = 64;

    /// <summary>Microseconds until resends are looked at again.</summary>
    private const int longestWait = 5_000;

    /// <summary>The same while nobody is there: whoever comes is heard at once.</summary>
    private const int longestRest = 250_000;

    /// <summary>Milliseconds in which everybody is heard between two frames, also when these take all the time.</summary>
    private const double leastHearing = 8;

    /// <summary>Milliseconds that are made up for.</summary>
    private const double longestDelay = 500;

    private readonly Lock gate = new();
    private readonly UdpPort port;
    private readonly Peers peers;
    private readonly Dictionary<ulong, BattleRoom> battles = [];
    private readonly double frameTime;
    private readonly Callers callers;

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
        peers = new Peers(this.port, this.callers, this);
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
                return peers.All.Count(static peer => peer.Battle != null);
            }
        }
    }

    private static long Now => Environment.TickCount64;

    /// <summary>Makes a battle that players can join, if need be in the place of another one.</summary>
    /// <param name="maker">The address of who asks; none for who runs the server.</param>
    /// <param name="owner">The player who has its first seat, if he has proved who he is.</param>
    /// <returns>Null when there is no room at all.</returns>
    public BattleRoom CreateBattle(int playerCount, IPAddress maker = null, string owner = null)
    {
        lock (gate)
        {
            if (battles.Count >= mostBattles)
            {
                if (GivingWay.FindBattle(battles.Values, maker) is not { } left)
                {
                    return null;
                }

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
    /// <returns>Null when the player has no seat there, or somebody else's is empty, which no game can read.</returns>
    public string Invite(string start, string user)
    {
        var record = Read(start);
        if (record?.createBattleResult?.data is not { } info || record.memberInfos?.Contains(null) != false || record.memberInfos.FindIndex(member => member.memberID == user) is not (>= 0 and var seat))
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

    /// <summary>The player has a place in a battle that goes on.</summary>
    public bool Awaits(string user)
    {
        lock (gate)
        {
            return battles.Values.Any(battle => battle.Awaits(user, Now));
        }
    }

    public void Dispose()
    {
        running = false;
        port.Wake();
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
        peer.Leave(Now);
        peers.Forget(peer);
    }

    void Handler.OnHeartbeat(Channel channel)
    {
    }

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
            peer.Enter(battle, (int)request.playerIndex);
            battle.Welcome(peer.Player);
        }
    }

    /// <summary>Who comes back takes his own place, whose connection may not have ended yet.</summary>
    private bool HasRoomFor(IPAddress address, CJoinBattle request)
    {
        var neighbours = Callers.IsOwn(address) ? [] : peers.All.Where(IsNeighbour).ToArray();
        if (neighbours.Length < mostOfAddress)
        {
            return true;
        }

        var left = battles.GetValueOrDefault(request.battleId) is { IsKnown: true } ? GivingWay.FindNeighbour(neighbours) : null;
        left?.Channel.Close();
        return left != null;

        bool IsNeighbour(Peer peer) =>
            peer.Battle != null && (peer.Battle.Id, peer.Player) != (request.battleId, (int)request.playerIndex) && peer.Address.Equals(address);
    }

    private void Run()
    {
        var start = Stopwatch.GetTimestamp();
        for (var due = frameTime; running;)
        {
            if (battles.Count + peers.All.Count == 0)
            {
                port.Wait(longestRest);
                due = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            }
            else if (due - Stopwatch.GetElapsedTime(start).TotalMilliseconds is > 0 and var wait)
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
                        peers.Hear(socket);
                    }
                }

                if (Stopwatch.GetElapsedTime(start).TotalMilliseconds is var now && now >= due)
                {
                    // After a sleep of the machine battles go on where they were.
                    due = now - due > longestDelay ? now : due + frameTime;
                    StepBattles();
                }

                peers.Update();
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
}
