/*
 * Runs a real battle server on the loopback address and talks to it in its own protocol, over real
 * sockets. Most tests open a device with Connect, take a seat with Join and read what the server
 * sends with Await, which drives the device's Update on the test's own thread. Messages go through
 * one inbox per device, and Await discards those of other kinds, so the order in which a test
 * awaits things matters. Tests of greetings, conversations and noise go below the devices and send
 * datagrams themselves, by UdpClient and Kcp. BattleRoom is also tried alone, without a socket.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Text.Json;
using System.Threading;
using Brindlex;
using Gravenmoor.Servers;
using MarlowNet;
using pto;
using Xunit;

namespace Gravenmoor.Online.Tests;

/// <summary>The battle server and connections that speak its protocol directly.</summary>
public sealed class BattleServerTests : IDisposable
{
    /// <summary>
    /// Port 0 lets the system choose a free one, so tests take the port from server.Address. xUnit
    /// creates this class anew for each test, which gives each its own server.
    /// </summary>
    private readonly BattleServer server = new(IPAddress.Loopback, 0);
    private readonly List<OvNetNetwork> devices = [];

    public void Dispose()
    {
        devices.ForEach(static device => device.Close());
        server.Dispose();
    }

    [Fact]
    public void OnlyWhoKnowsTheTokenJoinsAndAllStartWithOneSeed()
    {
        var battle = server.CreateBattle(2);
        var first = Connect();
        var second = Connect();
        // A valid token does not help with the wrong battle number. The three refusals use the
        // same connection that is let in afterwards, so a refused join must neither end it nor
        // take the seat.
        Assert.Equal(JoinBattleResult.E_Battle_NOT_EXITS, Join(first, new CJoinBattle { battleId = battle.Id + 1, battleToken = battle.TokenOf(0) }));
        Assert.Equal(JoinBattleResult.E_INVALID_ARGS, Join(first, new CJoinBattle { battleId = battle.Id, battleToken = "guess" }));
        // Two players have the numbers 0 and 1, so 2 lies just outside, whatever the token.
        Assert.Equal(JoinBattleResult.E_INVALID_ARGS, Join(first, new CJoinBattle { battleId = battle.Id, battleToken = battle.TokenOf(1), playerIndex = 2 }));
        Assert.Equal(JoinBattleResult.E_SUCCESS, Join(first, new CJoinBattle { battleId = battle.Id, battleToken = battle.TokenOf(0) }));
        // Number 0 is already held by the first connection, so the right token is refused on a
        // second one.
        Assert.Equal(JoinBattleResult.E_INVALID_ARGS, Join(second, new CJoinBattle { battleId = battle.Id, battleToken = battle.TokenOf(0) }));
        // The token of number 0 does not open number 1, though that seat is still free.
        Assert.Equal(JoinBattleResult.E_INVALID_ARGS, Join(second, new CJoinBattle { battleId = battle.Id, battleToken = battle.TokenOf(0), playerIndex = 1 }));
        Assert.Equal(JoinBattleResult.E_SUCCESS, Join(second, new CJoinBattle { battleId = battle.Id, battleToken = battle.TokenOf(1), playerIndex = 1 }));
        // Join passes over other messages while it waits for its answer, so the second device
        // finds its start here only because the server sends it after that answer.
        Assert.Equal(Await<SBattleStart>(first).randSeed, Await<SBattleStart>(second).randSeed);
    }

    [Fact]
    public void FramesCarryThePlayersNumberAndAreRepeatedUntilConfirmed()
    {
        var battle = server.CreateBattle(1);
        var device = Connect();
        Join(device, new CJoinBattle { battleId = battle.Id, battleToken = battle.TokenOf(0) });
        // The number of the player is not part of what is sent. The server puts it in front: 0,
        // then the kind of command as one byte, then the data 8 and 3.
        device.Send(new CFrameSyncWarpperCmd { pid = (uint)ERequestTypes.ECChatMessage, data = [8, 3] });
        var frames = new Brindlex.Net.FrameReceiver(Brindlex.Net.FrameReceiverWorkMode.E_ONLINE, null, 30);
        var repeats = 0;
        var heard = new List<byte[]>();
        // The device confirms no frame, so the server has to begin again with the first one. The
        // loop needs both a repeat and the command, in whichever order they come.
        while (repeats == 0 || heard.Count == 0)
        {
            var data = Await<SFrameData>(device).Data;
            // A packet that begins with the bytes 1 and 0 is a repeat only if earlier frames are
            // waiting or heard. This must be asked before unpacking, or the very first packet
            // would count as its own repeat.
            repeats += data[0] == 1 && data[1] == 0 && frames.GetLeftFrameCount() + heard.Count > 0 ? 1 : 0;
            frames.UnpackServerFrame(data, 0, data.Length);
            // Frames without entries are skipped, and reading stops at the first one that has
            // some, so heard holds the entries of a single frame.
            while (heard.Count == 0 && frames.GetNextFrameData() is { } entries)
            {
                heard.AddRange(entries);
            }
        }

        Assert.Equal([[0, (byte)ERequestTypes.ECChatMessage, 8, 3]], heard);
    }

    [Fact]
    public void DevicesThatDifferWithoutEndDoNotFillTheLog()
    {
        // The room is fed directly, without a server. Its number is unusual so that its lines can
        // be told from those of other tests.
        var battle = new BattleRoom(987_654_321, 2, null, new Supply(1 << 20), 0);
        var told = 0;
        Common.Log.MessageReceived += Count;
        for (var frame = 1u; frame <= 1000; frame++)
        {
            // Both players report the same frame with different random numbers, so all 1000 frames
            // differ, yet between 1 and 20 lines may be logged.
            battle.Receive(0, new CSyncState { frame = frame, randNum = 1 }, 0);
            battle.Receive(1, new CSyncState { frame = frame, randNum = 2 }, 0);
        }

        // The event is static and would go on calling this test's handler after its end.
        Common.Log.MessageReceived -= Count;
        Assert.InRange(told, 1, 20);

        void Count(string message, string trace, Common.LogType type) => told += message.StartsWith("battle 987654321:", StringComparison.Ordinal) ? 1 : 0;
    }

    /// <summary>A frame that is too long for the others' games would end their connections, again and again.</summary>
    [Fact]
    public void WhoSendsMoreThanOthersCanReadIsSentAway()
    {
        var battle = server.CreateBattle(2);
        var (honest, flood) = (Connect(), Connect());
        Join(honest, new CJoinBattle { battleId = battle.Id, battleToken = battle.TokenOf(0) });
        Join(flood, new CJoinBattle { battleId = battle.Id, battleToken = battle.TokenOf(1), playerIndex = 1 });
        for (var i = 0; i < 40; i++)
        {
            // Forty commands of 32,000 bytes make 1,280,000 bytes, sent without a pause.
            flood.Send(new CFrameSyncWarpperCmd { pid = (uint)ERequestTypes.ECChatMessage, data = new byte[32_000] });
        }

        // The server drops the sender on its own thread, so the test waits, at most a minute,
        // until one player is left.
        Assert.True(SpinWait.SpinUntil(() => server.PlayerCount == 1, 60_000));
        // The battle must outlive the one who was sent away, and the other player's connection
        // must still be served.
        honest.Send(new CQueryBattle { battleId = battle.Id });
        Assert.True(Await<SQueryBattle>(honest).is_exist);
    }

    /// <summary>Who aims with the mouse sends a command with each picture, and his line may stand still for seconds.</summary>
    [Fact]
    public void WhatALineBringsAtOnceAfterStandingStillIsPlayed()
    {
        const int commands = 600;
        using var slow = new BattleServer(IPAddress.Loopback, 0, 2);
        var battle = slow.CreateBattle(1);
        var device = Connect("127.0.0.1", slow);
        Join(device, new CJoinBattle { battleId = battle.Id, battleToken = battle.TokenOf(0) });
        Await<SBattleStart>(device);
        // The commands leave without waiting for frames, so they reach the server close together,
        // as after a line that stood still.
        for (var i = 0; i < commands; i++)
        {
            device.Send(new CFrameSyncWarpperCmd { pid = (uint)ERequestTypes.ECChatMessage, data = [8, 3] });
        }

        // Frames are repeated until confirmed, so the numbers already counted are kept and a
        // repeated frame adds nothing.
        var heard = new HashSet<uint>();
        // Ends when all 600 commands have come back in frames. If the server dropped some, Await
        // would find no further commands to complete the count and the test could not end well.
        for (var (count, entries) = (0, new List<byte[]>()); count < commands;)
        {
            ReadOnlySpan<byte> data = Await<SFrameData>(device).Data;
            while (Brindlex.Net.FrameCodec.TryRead(ref data, out var frame, entries))
            {
                count += heard.Add(frame) ? entries.Count : 0;
                // Confirming each frame lets the server go on to later ones instead of repeating
                // this one.
                device.Send(new CACKFrame { ackFrame = frame });
            }
        }
    }

    /// <summary>It takes none before its battle runs. With a new one under way at any time those before them came only after 17 s.</summary>
    [Fact]
    public void WhatADeviceCouldNotTakeYetComesAgainSoonOnALongLine()
    {
        using var line = new LongLine(server.Address, TimeSpan.FromMilliseconds(100));
        var battle = server.CreateBattle(1);
        // The device connects to the port of the line and not to that of the server, so what they
        // exchange passes through it.
        var device = Connect(by: line.Port);
        Join(device, new CJoinBattle { battleId = battle.Id, battleToken = battle.TokenOf(0) });
        // The first frames are thrown away and not confirmed, as by a device that cannot take them
        // yet.
        Await<SFrameData>(device);
        // Packets that begin with a later frame are passed over until one begins with frame 1
        // again, which has to happen within five seconds.
        for (var clock = Stopwatch.StartNew(); FirstOf(Await<SFrameData>(device)) != 1;)
        {
            Assert.InRange(clock.Elapsed.TotalSeconds, 0, 5);
        }

        static uint FirstOf(SFrameData frames)
        {
            ReadOnlySpan<byte> data = frames.Data;
            // A packet without a readable frame gives 0, which is not 1, so the loop goes on
            // waiting.
            return Brindlex.Net.FrameCodec.TryRead(ref data, out var frame, []) ? frame : 0;
        }
    }

    [Fact]
    public void APlayerWhoseRouterGivesHimAnotherPortStaysInHisBattle()
    {
        using var line = new LongLine(server.Address, TimeSpan.Zero);
        var battle = server.CreateBattle(1);
        var device = Connect(by: line.Port);
        Join(device, new CJoinBattle { battleId = battle.Id, battleToken = battle.TokenOf(0) });
        Await<SBattleStart>(device);
        line.ForgetPort();
        // The second question shows that the server goes on answering at the new port, and not
        // just once.
        for (var i = 0; i < 2; i++)
        {
            device.Send(new CQueryBattle { battleId = battle.Id });
            Assert.True(Await<SQueryBattle>(device).is_exist);
        }

        // The new port must not count as a second player beside the old one.
        Assert.Equal(1, server.PlayerCount);
    }

    /// <summary>It would tell a stranger where his companions live.</summary>
    [Fact]
    public void NobodyGoesToAnAddressThatTheOwnerHasWritten()
    {
        var battle = server.CreateBattle(2);
        // The owner's own data names a false host and port. The guest stands second among the
        // members, so he has to get the token of number 1.
        var start = new CreateBattleResultWrap
        {
            createBattleResult = new CreateBattleResult { data = new BattleInfo { battle_id = battle.Id, battle_token = battle.TokenOf(0), open_host = "192.0.2.7", open_port = 7 } },
            memberInfos = [new() { memberID = "owner" }, new() { memberID = "guest" }],
        };

        var told = JsonSerializer.Deserialize<CreateBattleResultWrap>(server.Invite(JsonSerializer.Serialize(start, GameServerConfig.Json), "guest"), GameServerConfig.Json).createBattleResult.data;
        // Host and port come from the server and replace what the owner wrote; the token is the
        // guest's and not the owner's.
        Assert.Equal(("127.0.0.1", server.Address.Port, battle.TokenOf(1)), (told.open_host, told.open_port, told.battle_token));
    }

    [Fact]
    public void NoiseEndsAtMostTheConnectionItCameOn()
    {
        var battle = server.CreateBattle(2);
        var honest = Connect();
        Join(honest, new CJoinBattle { battleId = battle.Id, battleToken = battle.TokenOf(0) });

        using var noise = new UdpClient();
        noise.Connect(server.Address);
        // A fixed seed makes the same noise in every run. The lengths go from 0 to 99, so empty
        // datagrams are among them.
        var random = new Random(1);
        for (var i = 0; i < 3000; i++)
        {
            var data = new byte[random.Next(100)];
            random.NextBytes(data);
            noise.Send(data);
        }

        // Sent in order, but no honest device sends it.
        var cheat = Connect();
        Join(cheat, new CJoinBattle { battleId = battle.Id, battleToken = battle.TokenOf(1), playerIndex = 1 });
        cheat.Send(new CFrameSyncWarpperCmd { pid = (uint)ERequestTypes.ESNotifyPlayerStatusChangedCmd, data = [16, 1] });
        // Neither the noise nor the odd command may disturb the other player: he still gets an
        // answer, and the battle still exists.
        honest.Send(new CQueryBattle { battleId = battle.Id });
        Assert.True(Await<SQueryBattle>(honest).is_exist);
    }

    /// <summary>A computer has several, and who has asked one does not listen to another.</summary>
    [Fact]
    public void EachAddressOfTheServerAnswersForItself()
    {
        using var everywhere = new BattleServer(Socket.OSSupportsIPv6 ? IPAddress.IPv6Any : IPAddress.Any, 0);
        // The first host stands in the list twice, so it is asked for again after another one.
        // Hosts that this computer lacks are left out.
        var hosts = new[] { "127.0.0.1", "127.0.1.1", "127.0.0.1", "[::1]" }.Where(static host => Has(IPAddress.Parse(host)));
        // ToArray opens all the connections before the first question is sent, so they stand side
        // by side.
        var found = hosts.Select(host => Connect(host, everywhere)).ToArray();
        Assert.All(found, device =>
        {
            device.Send(new CQueryBattle { battleId = 1 });
            // This server has created no battle, so the answer is no; what counts is that it
            // reaches the device, without a join.
            Assert.False(Await<SQueryBattle>(device).is_exist);
        });
    }

    /// <summary>
    /// Binding a socket to an address works only if the computer has it. An IPv6 address also needs
    /// the system's support, without which the server above listens on IPv4 alone.
    /// </summary>
    private static bool Has(IPAddress address)
    {
        try
        {
            using var socket = new UdpClient(new IPEndPoint(address, 0));
            return address.AddressFamily == AddressFamily.InterNetwork || Socket.OSSupportsIPv6;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    /// <summary>A datagram may name anybody as its sender, who would be sent a battle that he never asked for.</summary>
    [Fact]
    public void WhoHasNotAnsweredGetsNoMoreThanHeSendsAndIsServedOnceHeDoes()
    {
        // Without the time limit a silent server would make Receive wait for ever; so it throws
        // after ten seconds.
        using var socket = new UdpClient(0) { Client = { ReceiveTimeout = 10_000 } };
        socket.Connect(server.Address);
        var (sent, received, said) = (0, 0, (byte[])[]);
        // Counts the bytes of the datagrams that leave, heads and repeats included, to compare
        // them with those that come back.
        var line = new Kcp(7, (data, length) => sent += socket.Send(data, length));
        // The first byte counts those that follow, here the kind 0 and one more zero, with no
        // content. The pings below are built the same way.
        line.Send([2, 0, 0]);
        line.Flush(0);
        for (var now = 1u; now < 20; now++)
        {
            // The answers are counted but not given to the line, so the server never sees its own
            // data confirmed.
            received += (said = Receive()).Length;
            var ping = BattleProtocolRegister.SerializeProtocol(new CPing { sentTimestamp = 1 });
            line.Send([(byte)(ping.Length + 2), (byte)BattleProtocolRegister.GetProtocoId<CPing>(), 0, .. ping]);
            line.Flush(now * 10_000);
        }

        // The sum of the answers may not exceed the sum of what was sent, however much the server
        // has waiting.
        Assert.InRange(received, said.Length, sent);

        // What he was sent before was lost on its way.
        var answers = new byte[1000];
        var count = 0;
        // The clock goes on beyond the last flush at 190,000. Now the answers are taken in and
        // confirmed by the flush, until more than the three bytes of a greeting have arrived.
        for (var now = 300_000u; count <= 3; now += 100_000)
        {
            Assert.True(line.Input(Receive(), now));
            line.Flush(now);
            count += line.Receive(answers.AsSpan(count));
        }

        byte[] Receive()
        {
            IPEndPoint from = null;
            return socket.Receive(ref from);
        }
    }

    /// <summary>One datagram to a server in the name of another would have both talk to each other for ever.</summary>
    [Fact]
    public void TheServersGreetingIsNotGreeted()
    {
        using var socket = new UdpClient(0) { Client = { ReceiveTimeout = 10_000 } };
        socket.Connect(server.Address);
        var greeting = Greet(7);
        Assert.Equal(7u, KcpHead.Read(greeting).Conversation);
        // Sends the server its own greeting back, as if another server had greeted it.
        socket.Send(greeting);
        // Had the server answered its own greeting, that answer would be first in the socket and
        // carry conversation 7. Reading 8 shows that it kept silent.
        Assert.Equal(8u, KcpHead.Read(Greet(8)).Conversation);

        byte[] Greet(uint conversation)
        {
            var line = new Kcp(conversation, (data, length) => socket.Send(data, length));
            line.Send([2, 0, 0]);
            line.Flush(0);
            IPEndPoint from = null;
            return socket.Receive(ref from);
        }
    }

    /// <summary>Whoever uses a player's address has the server answer him there, in a conversation that is not his.</summary>
    [Fact]
    public void DatagramsOfAnotherConversationDoNotEndAPlayersOwn()
    {
        // Here the test plays the server, and the transport of the player is what is tried.
        using var host = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0)) { Client = { ReceiveTimeout = 10_000 } };
        var player = new KcpTransport();
        Assert.Null(player.Connect(new Uri($"udp://{host.Client.LocalEndPoint}")));
        // The player has to speak first, since the host learns from this datagram where to send
        // its answers.
        player.SendBytes([2, 0, 0], 0, 3);
        IPEndPoint from = null;
        host.Receive(ref from);
        byte[] answer = [.. new byte[KcpHead.Size], 2, 0, 0];
        // The foreign conversation comes first, so the answer in the right one arrives only if the
        // transport has survived it.
        foreach (var conversation in new[] { player.Conversation + 1, player.Conversation })
        {
            new KcpHead(conversation, KcpCommand.Push, Kcp.Window, 0, 0, 1, 3).Write(answer);
            host.Send([1, 2, 3], from);
            host.Send(answer, from);
        }

        var (received, count) = (new byte[100], 0);
        // A count of 0 means that nothing has come yet.
        Assert.True(SpinWait.SpinUntil(() => (count = player.RecvBytes(received, 0, received.Length)) != 0, 10_000));
        Assert.Equal([2, 0, 0], received[..count]);
        player.Close();
    }

    /// <summary>
    /// A port given in by goes before the server's own, which leads the device through a line.
    /// Without to it connects to the server that the tests share.
    /// </summary>
    private OvNetNetwork Connect(string host = "127.0.0.1", BattleServer to = null, int by = 0)
    {
        var device = new OvNetNetwork();
        device.Codec.Registry = BattleNet.Messages;
        var inbox = new Queue<NetCommand>();
        device.OnCommand = (_, message) => inbox.Enqueue(message);
        inboxes.Add(device, inbox);
        // Listed before connecting, so that Dispose also closes a device whose connection fails.
        devices.Add(device);
        Assert.Null(device.Connect(host, by > 0 ? by : (to ?? server).Address.Port));
        return device;
    }

    /// <summary>
    /// Filled by OnCommand and emptied only by Await.
    /// </summary>
    private readonly Dictionary<OvNetNetwork, Queue<NetCommand>> inboxes = [];

    /// <summary>
    /// What arrives before the answer is lost to later calls of Await.
    /// </summary>
    private JoinBattleResult Join(OvNetNetwork device, CJoinBattle request)
    {
        device.Send(request);
        return Await<SJoinBattle>(device).result;
    }

    /// <summary>The next message of that kind; others are passed over.</summary>
    private T Await<T>(OvNetNetwork device) where T : class, NetCommand
    {
        // Each round sleeps at least a millisecond, so a missing message fails the test after a
        // minute or more.
        for (var i = 0; i < 60_000; i++)
        {
            // Only this device is driven; the others stand still until they are awaited
            // themselves.
            device.Update(0);
            // Messages behind the one that is found stay in the inbox for the next call.
            while (inboxes[device].TryDequeue(out var message))
            {
                if (message is T found)
                {
                    return found;
                }
            }

            Thread.Sleep(1);
        }

        throw new TimeoutException($"no {typeof(T).Name}");
    }
}
