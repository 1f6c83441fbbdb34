using System;
using System.Buffers.Binary;
using System.Diagnostics;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Net.Sockets;
using System.Text.Json;
using System.Threading.Tasks;
using Brindlex;
using MarlowNet;
using pbs;
using pto;

// Battles, and the rooms from which they begin.
internal sealed partial class Attack
{
    private async Task<string> Datagrams()
    {
        using var udp = new UdpClient("127.0.0.1", server.Place.UdpPort);
        var codec = new OvNetCodec { Registry = Brindlex.BattleNet.Messages };
        var kinds = typeof(CMove).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(NetCommand)) && codec.Registry.TryGetId(type, out _)).ToArray();
        var sent = 0;
        for (var conversation = 0; conversation < 400 && server.IsRunning; conversation++)
        {
            using var peer = new UdpClient("127.0.0.1", server.Place.UdpPort);
            var ticket = server.Place.BattlePort > 0 && conversation % 4 == 0 ? await server.Place.MakeBattle(1) : null;
            for (var number = 0u; number < 60; number++)
            {
                var buffer = MarlowNet.ByteBuffer.Allocate(512);
                NetCommand message = number == 0 && ticket?.data != null
                    ? new CJoinBattle { battleId = ticket.data.battle_id, battleToken = ticket.data.battle_token }
                    : (NetCommand)Activator.CreateInstance(kinds[random.Next(kinds.Length)]);
                if (message is CFrameSyncWarpperCmd wrapper)
                {
                    (wrapper.pid, wrapper.data) = ((uint)random.Next(200), new byte[random.Next(60)]);
                    random.NextBytes(wrapper.data);
                }

                codec.Encode(buffer, new OvNetPacket { Command = message });
                var body = buffer.Readable.ToArray();
                if (random.Next(4) == 0 && number > 0)
                {
                    body[random.Next(body.Length)] = (byte)random.Next(256);
                }

                var data = new byte[24 + body.Length];
                BinaryPrimitives.WriteUInt32LittleEndian(data, (uint)conversation + 1);
                (data[4], data[6]) = ((byte)(random.Next(10) == 0 ? random.Next(80, 86) : 81), (byte)random.Next(256));
                BinaryPrimitives.WriteUInt32LittleEndian(data.AsSpan(12), random.Next(20) == 0 ? (uint)random.Next() : number);
                BinaryPrimitives.WriteUInt32LittleEndian(data.AsSpan(16), random.Next(10) == 0 ? (uint)random.Next() : 0);
                BinaryPrimitives.WriteUInt32LittleEndian(data.AsSpan(20), (uint)(random.Next(20) == 0 ? random.Next(3000) : body.Length));
                body.CopyTo(data, 24);
                try
                {
                    await peer.SendAsync(data);
                    sent++;
                }
                catch (SocketException)
                {
                }
            }

            await Task.Delay(5);
        }

        await Task.Delay(1000);
        return $"{sent} datagrams in 400 conversations, {(server.IsRunning ? "the server lives" : "THE SERVER DIED")}";
    }

    private async Task<string> Battles()
    {
        using var stranger = Client.From(strangerAddress);
        var made = 0;
        for (var i = 0; i < 400; i++)
        {
            made += (await server.Place.MakeBattle(4, stranger)).data != null ? 1 : 0;
        }

        return $"a stranger without login made {made} of 400 battles";
    }

    /// <summary>A datagram from each of 512 ports, which begins a conversation.</summary>
    private async Task<string> Ports()
    {
        for (var i = 0; i < 512; i++)
        {
            var udp = new UdpClient(new IPEndPoint(IPAddress.Parse(strangerAddress), 0));
            held.Add(udp);
            var data = new byte[24];
            BinaryPrimitives.WriteInt32LittleEndian(data, i + 1);
            data[4] = 81;
            await udp.SendAsync(data, new IPEndPoint(IPAddress.Loopback, server.Place.UdpPort));
        }

        await Task.Delay(500);
        return "a datagram from each of 512 ports";
    }

    /// <summary>Battles for one, and he is in each of them.</summary>
    private async Task<string> BattlesAlone()
    {
        using var stranger = Client.From(strangerAddress);
        var joined = 0;
        for (var i = 0; i < 140; i++)
        {
            if ((await server.Place.MakeBattle(1, stranger)).data is { } battle)
            {
                var fighter = new Fighter(server.Place);
                held.Add(fighter);
                joined += fighter.Join(battle, 0) == JoinBattleResult.E_SUCCESS ? 1 : 0;
            }
        }

        return $"a stranger without login made 140 battles and is in {joined}";
    }

    /// <summary>One of two sends so much before the battle begins that its first frame is longer than a device takes.</summary>
    private async Task<string> LongCommands()
    {
        var (_, _, seats) = await Gather(2);
        var cheat = new Flood(server.Place, seats[1], 1);
        held.Add(cheat);
        cheat.Send(Enumerable.Repeat(new CFrameSyncWarpperCmd { pid = (uint)ERequestTypes.ECChatMessage, data = new byte[32_000] }, 50));
        using var companion = new Fighter(server.Place);
        var stays = new bool[3];
        for (var i = 0; i < stays.Length; i++)
        {
            companion.Join(seats[0], 0, i > 0);
            for (var clock = Stopwatch.StartNew(); clock.ElapsedMilliseconds < 3000;)
            {
                await Task.Delay(10);
                companion.Update();
                cheat.Update();
            }

            stays[i] = companion.IsConnected;
            companion.Dispose();
        }

        return Result(stays.Contains(false), $"his companion stays in the battle: {stays[0]}; when he comes back: {stays[1]}, {stays[2]}");
    }

    // Rooms

    /// <summary>Players in a room whose owner has begun a battle, and where each is told to go.</summary>
    private async Task<(Client[] Players, long Room, BattleInfo[] Seats)> Gather(int count)
    {
        var players = new Client[count];
        for (var i = 0; i < count; i++)
        {
            held.Add(players[i] = await Enter("member" + i));
        }

        var rooms = players.Select(static player => new MatchmakerService(player.Services)).ToArray();
        var room = rooms[0].CreateLobby(100, 4, null).Data.Lobby.LobbyId;
        rooms[0].SetMetadata(room, MetaTarget.Lobby, [Set("name", "room")]);
        foreach (var guest in rooms[1..])
        {
            guest.JoinLobby(room, 100, null);
        }

        var battle = await server.Place.MakeBattle(count);
        var members = players.Select(static player => new CreateBattleMemberInfoWrap { memberID = player.Player.ToString(), playerName = "", contentStartBattleData = "" }).ToList();
        rooms[0].SetMetadata(room, MetaTarget.Lobby, [Set(LobbyKeys.StartBattle, JsonSerializer.Serialize(new CreateBattleResultWrap { createBattleResult = battle, memberInfos = members, playerCount = (uint)count }, GameServerConfig.Json))]);
        return (players, room, [.. rooms.Select(each => JsonClient.Read<CreateBattleResultWrap>(each.GetLobby(room).Data.Lobby.MetaData[LobbyKeys.StartBattle].Value).createBattleResult.data)]);
    }

    private static MetaKvAction Set(string key, string value) => new() { Key = key, Value = new MetaValue { Value = value } };

    /// <summary>Somebody who is no member looks for battles that run, and then joins the room.</summary>
    private async Task<string> StrangerInRoom()
    {
        var (_, room, seats) = await Gather(2);
        using var client = await Enter("stranger");
        var rooms = new MatchmakerService(client.Services);
        var found = Array.ConvertAll<object, bool>([rooms.SearchLobby("start_battle != ''", 0, 7), rooms.GetLobby(room), rooms.JoinLobby(room, 100, null), rooms.GetLobby(room)], answer => Array.Exists(seats, seat => MessageJson.Write(answer).Contains(seat.battle_token)));
        return Result(found.Contains(true), $"reads the battle's token: by a search {found[0]}, by asking for the room {found[1]}, by joining it {found[2]}, as a newcomer {found[3]}");
    }

    private async Task<string> GuestInRoom()
    {
        var (players, room, _) = await Gather(2);
        var answer = new MatchmakerService(players[1].Services).SetMetadata(room, MetaTarget.Lobby, [Set(LobbyKeys.StartBattle, "another battle"), Set(LobbyKeys.PrepareStartBattle, "true")]);
        return Result(answer.Code == 0, $"a guest who writes the room's data: {answer.Code} {answer.Error}");
    }

    /// <summary>A companion comes "back" as the owner.</summary>
    private async Task<string> SeatOfAnother()
    {
        var (_, _, seats) = await Gather(2);
        using var owner = new Fighter(server.Place);
        using var guest = new Fighter(server.Place);
        using var thief = new Fighter(server.Place);
        var joined = (owner.Join(seats[0], 0), guest.Join(seats[1], 1));
        var stolen = thief.Join(seats[1], 0, true);
        return Result(stolen == JoinBattleResult.E_SUCCESS, $"both join {joined}; with the guest's token as the owner: {stolen}");
    }
}
