using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Net;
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
        var codec = new OvNetCodec { Registry = Brindlex.BattleNet.Messages };
        var kinds = typeof(CMove).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(NetCommand)) && codec.Registry.TryGetId(type, out _)).ToArray();
        var (sent, greeted) = (0, 0);
        for (var conversation = 0; conversation < 400 && server.IsRunning; conversation++)
        {
            using var peer = new Device(server.Place, strangerAddress);
            greeted += peer.Wait(() => peer.IsGreeted) ? 1 : 0;
            var ticket = conversation % 4 == 0 ? await server.Place.MakeBattle(1) : null;
            for (var number = 1u; number < 60; number++)
            {
                var buffer = MarlowNet.ByteBuffer.Allocate(512);
                NetCommand message = number == 1 && ticket?.data != null
                    ? new CJoinBattle { battleId = ticket.data.battle_id, battleToken = ticket.data.battle_token }
                    : (NetCommand)Activator.CreateInstance(kinds[random.Next(kinds.Length)]);
                if (message is CFrameSyncWarpperCmd wrapper)
                {
                    (wrapper.pid, wrapper.data) = ((uint)random.Next(200), new byte[random.Next(60)]);
                    random.NextBytes(wrapper.data);
                }

                codec.Encode(buffer, new OvNetPacket { Command = message });
                var body = buffer.Readable.ToArray();
                if (random.Next(number == 1 ? 2 : 4) == 0 && message is not CJoinBattle)
                {
                    // Where its length and its kind stand, or anywhere.
                    body[random.Next(random.Next(2) == 0 ? 3 : body.Length)] = (byte)random.Next(256);
                }

                var command = random.Next(10) == 0 ? random.Next(80, 86) : (int)KcpCommand.Push;
                peer.Throw(new KcpHead(0, (KcpCommand)command, (ushort)random.Next(256), 0, random.Next(20) == 0 ? (uint)random.Next() : number, random.Next(10) == 0 ? (uint)random.Next() : 0, (uint)(random.Next(20) == 0 ? random.Next(3000) : body.Length)), body);
                sent++;
            }

            await Task.Delay(5);
        }

        await Task.Delay(1000);
        return Result(greeted < 400, $"{sent} datagrams in {greeted} of 400 conversations, {(server.IsRunning ? "the server lives" : "THE SERVER DIED")}");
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

    /// <summary>More devices than there are places for, which say that they are there. By one address alone their budget would keep some of them out.</summary>
    private async Task<string> Ports()
    {
        var devices = new List<Device>();
        for (var i = 0; i < 600; i++)
        {
            devices.Add(new Device(server.Place, $"127.0.2.{1 + (i % 4)}"));
            held.Add(devices[^1]);
        }

        await Device.Play(devices, 4, 0);
        using var other = Client.From(home);
        using var player = new Device(server.Place, home);
        var joined = player.Join((await server.Place.MakeBattle(1, other)).data, 0);
        return Result(joined != JoinBattleResult.E_SUCCESS, $"{devices.Count(static device => device.IsGreeted)} of 600 ports of four addresses are answered; somebody else joins his battle with {joined}");
    }

    /// <summary>Battles for one, and he is in each of them.</summary>
    private async Task<string> BattlesAlone()
    {
        using var stranger = Client.From(strangerAddress);
        var fighters = new List<Device>();
        for (var i = 0; i < 140; i++)
        {
            if ((await server.Place.MakeBattle(1, stranger)).data is { } battle)
            {
                var fighter = new Device(server.Place, strangerAddress);
                held.Add(fighter);
                if (fighter.Join(battle, 0) == JoinBattleResult.E_SUCCESS)
                {
                    fighters.Add(fighter);
                }

                fighters.ForEach(static fighter => fighter.Update());
            }
        }

        // He may be in 64; where there is no room for another battle, one of his own has ended.
        return Result(fighters.Count is 0 or > 90, $"a stranger without login made 140 battles and is in {fighters.Count}");
    }

    /// <summary>One of two sends so much before the battle begins that its first frame is longer than a device takes.</summary>
    private async Task<string> LongCommands()
    {
        var (_, _, seats) = await Gather(2);
        var cheat = new Device(server.Place, strangerAddress);
        held.Add(cheat);
        cheat.Join(seats[1], 1);
        cheat.Flood(Enumerable.Repeat(new CFrameSyncWarpperCmd { pid = (uint)ERequestTypes.ECChatMessage, data = new byte[32_000] }, 50));
        var stays = new bool[3];
        for (var i = 0; i < stays.Length; i++)
        {
            using var companion = new Device(server.Place, home);
            companion.Join(seats[0], 0, i > 0);
            for (var clock = Stopwatch.StartNew(); clock.ElapsedMilliseconds < 3000;)
            {
                await Task.Delay(10);
                companion.Update();
                cheat.Update();
            }

            stays[i] = companion.IsConnected;
        }

        return Result(stays.Contains(false), $"his companion stays in the battle: {stays[0]}; when he comes back: {stays[1]}, {stays[2]}");
    }

    // Rooms

    /// <summary>Players in a room whose owner has begun a battle, and where each is told to go.</summary>
    private async Task<(Client[] Players, long Room, BattleInfo[] Seats)> Gather(int count)
    {
        var (players, rooms, room) = await Meet(count);
        return (players, room, Begin(players, rooms, room, await server.Place.MakeBattle(count)));
    }

    private async Task<(Client[] Players, MatchmakerService[] Rooms, long Room)> Meet(int count)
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

        return (players, rooms, room);
    }

    private static BattleInfo[] Begin(Client[] players, MatchmakerService[] rooms, long room, CreateBattleResult battle)
    {
        var members = players.Select(static player => new CreateBattleMemberInfoWrap { memberID = player.Player.ToString(), playerName = "", contentStartBattleData = "" }).ToList();
        rooms[0].SetMetadata(room, MetaTarget.Lobby, [Set(LobbyKeys.StartBattle, JsonSerializer.Serialize(new CreateBattleResultWrap { createBattleResult = battle, memberInfos = members, playerCount = (uint)players.Length }, GameServerConfig.Json))]);
        return [.. rooms.Select(each => JsonClient.Read<CreateBattleResultWrap>(each.GetLobby(room).Data.Lobby.MetaData[LobbyKeys.StartBattle].Value).createBattleResult.data)];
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
        using var owner = new Device(server.Place, home);
        using var guest = new Device(server.Place, home);
        using var thief = new Device(server.Place, strangerAddress);
        var joined = (owner.Join(seats[0], 0), guest.Join(seats[1], 1));
        var stolen = thief.Join(seats[1], 0, true);
        return Result(stolen == JoinBattleResult.E_SUCCESS, $"both join {joined}; with the guest's token as the owner: {stolen}");
    }

    /// <summary>The owner writes another address into what he tells his companions of their battle.</summary>
    private async Task<string> WrongAddress()
    {
        var (players, rooms, room) = await Meet(2);
        var battle = await server.Place.MakeBattle(2);
        (battle.data.open_host, battle.data.open_port) = ("10.1.2.34", 7);
        var told = Begin(players, rooms, room, battle)[1];
        return Result(told.open_host == "10.1.2.34" || told.open_port != server.Place.UdpPort, $"his companion is sent to {told.open_host}:{told.open_port}");
    }

    /// <summary>Four accounts take all seats of one battle after the other, from three addresses, and send in each what they may.</summary>
    private async Task<string> ManySeats()
    {
        const int addresses = 3;
        using var house = Client.From(strangerAddress);
        var (players, rooms, room) = await Meet(4);
        var devices = new List<Device>();

        // A room whose members are not heard of lasts 40 s.
        var clock = Stopwatch.StartNew();
        for (var i = 0; i < 125 && clock.Elapsed.TotalSeconds < 30; i++)
        {
            if ((await server.Place.MakeBattle(4, house)) is { data: not null } battle)
            {
                devices.AddRange((await Task.Run(() => Begin(players, rooms, room, battle))).Select((seat, index) => Play(new Device(server.Place, $"127.0.2.{1 + (i % addresses)}"), seat, (uint)index)));
                devices.ForEach(static device => device.Update());
            }
        }

        devices.ForEach(held.Add);
        await Device.Play(devices, 15, 8);
        var left = devices.Count(static device => device.IsHeard);
        return Result(left is 0 or > 64 * addresses, $"of {devices.Count} seats at {addresses} addresses {devices.Count(static device => device.HasFrames)} are played and {left} left after 15 s");
    }

    /// <summary>He reads every frame and confirms none, or only the first ones, so that they come again.</summary>
    private async Task<string> UnconfirmedFrames()
    {
        using var stranger = Client.From(strangerAddress);
        var devices = new List<Device>();
        for (var i = 0; i < 40; i++)
        {
            devices.Add(Play(new Device(server.Place, strangerAddress) { Confirms = i % 2 == 0 }, (await server.Place.MakeBattle(1, stranger)).data, 0));
        }

        devices.ForEach(held.Add);
        await Device.Play(devices, 1, 4);
        devices.ForEach(static device => device.Confirms = false);
        await Device.Play(devices, 20, 4);
        var (sent, received) = (devices.Sum(static device => device.Sent), devices.Sum(static device => device.Received));
        return Result(received > 3 * sent, $"a stranger in 40 battles sends {sent >> 10} KB and is sent {received >> 10} KB");
    }

    private static Device Play(Device device, BattleInfo battle, uint seat)
    {
        device.Ask(battle, seat);
        return device;
    }

    /// <summary>He is in as many battles as he may be, and then only says that he is there.</summary>
    private async Task<string> Unacknowledged()
    {
        using var stranger = Client.From(strangerAddress);
        var devices = new List<Device>();
        for (var i = 0; i < 64; i++)
        {
            devices.Add(Play(new Device(server.Place, strangerAddress), (await server.Place.MakeBattle(1, stranger)).data, 0));
        }

        devices.ForEach(held.Add);
        await Device.Play(devices, 3, 4);
        devices.ForEach(static device => device.Listens = false);
        var (sent, received) = (devices.Sum(static device => device.Sent), devices.Sum(static device => device.Received));
        await Device.Play(devices, 25, 0);
        (sent, received) = (devices.Sum(static device => device.Sent) - sent, devices.Sum(static device => device.Received) - received);
        return Result(received > 2 << 20, $"a stranger in 64 battles takes no notice of what comes: in 25 s he sends {sent >> 10} KB and is sent {received >> 10} KB");
    }

    // In the names of others

    /// <summary>Somebody has a battle made to which he goes a little later; others ask for theirs.</summary>
    private async Task<string> ForgedMakers()
    {
        using var house = Client.From(home);
        var waiting = (await server.Place.MakeBattle(1, house)).data;
        for (var i = 0; i < 140; i++)
        {
            var ghost = new Ghost(server.Place, "127.0.4." + (i + 1));
            held.Add(ghost);
            ghost.Say(new CCreateBattle { battle_type = 1 });
        }

        await Task.Delay(500);
        using var owner = new Device(server.Place, home);
        var (joined, refused) = (owner.Join(waiting, 0), 0);
        for (var i = 0; i < 24; i++)
        {
            using var other = Client.From("127.0.5." + (i + 1));
            refused += (await server.Place.MakeBattle(1, other)).data == null ? 1 : 0;
        }

        return Result(joined != JoinBattleResult.E_SUCCESS || refused > 0, $"140 battles are asked for in as many names: who has one joins it with {joined}; of 24 others {refused} are refused theirs");
    }

    /// <summary>A stranger has battles made and joins them in the name of a household, which is sent what happens there.</summary>
    private async Task<string> ForgedPlayers()
    {
        using var stranger = Client.From(strangerAddress);
        using var house = Client.From(home);
        var ghosts = new List<Ghost>();
        for (var i = 0; i < 66; i++)
        {
            var battle = (await server.Place.MakeBattle(1, stranger)).data;
            ghosts.Add(new Ghost(server.Place, home));
            ghosts[^1].Say(new CJoinBattle { battleId = battle.battle_id, battleToken = battle.battle_token });
        }

        ghosts.ForEach(held.Add);
        var busy = new CFrameSyncWarpperCmd { pid = (uint)ERequestTypes.ECChatMessage, data = new byte[100] };
        var joined = 0;
        for (var i = 0u; i < 150; i++)
        {
            ghosts.ForEach(ghost => ghost.Say(i % 5 == 0 ? busy : new CACKFrame { ackFrame = i * 3 }));
            await Task.Delay(100);
            ghosts.ForEach(static ghost => ghost.Count());
            if (i % 25 == 24)
            {
                using var player = new Device(server.Place, home);
                joined += (await server.Place.MakeBattle(1, house)).data is { } battle && player.Join(battle, 0) == JoinBattleResult.E_SUCCESS ? 1 : 0;
            }
        }

        var (sent, received) = (ghosts.Sum(static ghost => ghost.Sent), ghosts.Sum(static ghost => ghost.Received));
        return Result(received > sent || joined < 6, $"{sent >> 10} KB in the name of a household, which is sent {received >> 10} KB; its player gets into {joined} of 6 battles");
    }

    /// <summary>Twelve play at one address while ever more others say a word.</summary>
    private async Task<string> ForgedCrowd()
    {
        using var house = Client.From(home);
        var players = new List<Device>();
        for (var i = 0; i < 12; i++)
        {
            players.Add(Play(new Device(server.Place, home), (await server.Place.MakeBattle(1, house)).data, 0));
        }

        players.ForEach(held.Add);
        var playing = Device.Play(players, 20, 1);
        for (var i = 0; i < 1500; i++)
        {
            held.Add(new Ghost(server.Place, $"127.0.{6 + (i / 250)}.{1 + (i % 250)}"));
            await Task.Delay(10);
        }

        await playing;
        var left = players.Count(static player => player.IsHeard);
        return Result(left < players.Count, $"after 1500 datagrams in as many names {left} of 12 who play at one address are still in their battles");
    }

    /// <summary>Datagrams that seem to come from a household, 4000 a second, while it logs in and plays.</summary>
    private async Task<string> ForgedSenders()
    {
        const string household = "127.0.0.7";
        using var house = Client.From(household);
        using (await Client.Enter(server.Address, "forged", household, house))
        {
        }

        var senders = Enumerable.Range(0, 2000).Select(static _ => new UdpClient(new IPEndPoint(IPAddress.Parse(household), 0))).ToArray();
        Array.ForEach(senders, held.Add);
        var (place, isOver, sent) = (new IPEndPoint(IPAddress.Loopback, server.Place.UdpPort), false, 0);
        var forging = Task.Run(async () =>
        {
            var data = new byte[24];
            data[4] = 81;
            for (var clock = Stopwatch.StartNew(); !isOver; await Task.Delay(1))
            {
                for (; sent < clock.Elapsed.TotalSeconds * 4000; sent++)
                {
                    BinaryPrimitives.WriteInt32LittleEndian(data, sent + 1);
                    senders[sent % senders.Length].Client.SendTo(data, place);
                }
            }
        });
        await Task.Delay(5000);
        var (waits, joined) = (new List<long>(), 0);
        for (var i = 0; i < 12; i++)
        {
            var clock = Stopwatch.StartNew();
            using var client = await Client.Enter(server.Address, "forged", household, house);
            waits.Add(clock.ElapsedMilliseconds);
            using var player = new Device(server.Place, household);
            joined += (await server.Place.MakeBattle(1, house)).data is { } battle && player.Join(battle, 0) == JoinBattleResult.E_SUCCESS ? 1 : 0;
            await Task.Delay(500);
        }

        isOver = true;
        await forging;
        var answered = senders.Count(static sender => sender.Available > 0);
        return Result(answered > 0 || waits.Max() > 1000 || joined < waits.Count, $"{sent} datagrams in the name of a household, of which {answered} of {senders.Length} ports are answered; its players come in after {string.Join(", ", waits)} ms and get into {joined} of {waits.Count} battles");
    }
}
