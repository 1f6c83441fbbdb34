/*
 * Checks what a player is told when the line to a battle breaks, cannot be made or comes back. The
 * test class is itself the view: its methods each write a word into seen, and the tests compare
 * that list with the calls they expect, in order. OnlineBattle, BattleNet and NetConnectorManager
 * are shared instances, so tests that change them reset them in a finally block, or the next test
 * would meet their state. The last two tests go below these and use OvNetNetwork and NetChannel
 * over local sockets.
 */
using System;
using System.Collections.Generic;
using System.Net;
using System.Net.Sockets;
using System.Threading;
using Brindlex;
using Gravenmoor.Servers;
using MarlowNet;
using pto;
using Xunit;

namespace Gravenmoor.Online.Tests;

/// <summary>Whoever loses a battle's server, or never finds it, hears of it.</summary>
[Collection("files")]
public sealed class LostBattleTests : IOnlineView
{
    private readonly List<string> seen = [];

    void IOnlineView.ShowReconnecting(string text) => seen.Add("reconnecting");

    void IOnlineView.ShowLost(string text, bool canReconnect) => seen.Add(canReconnect ? "lost" : "lost for good");

    void IOnlineView.ReturnToMainMenu() => seen.Add("menu");

    void IOnlineView.LoseBattle() => seen.Add("paid");

    /// <summary>No socket connects to everybody at once, just as none does without a network.</summary>
    [Fact]
    public void WithoutANetworkAJoinIsTriedAgainAndThenGivenUpUntilTheLineIsBack()
    {
        using var server = new BattleServer(IPAddress.Loopback, 0);
        var online = OnlineBattle.Instance;
        online.View = this;
        online.InitNet();
        try
        {
            var battle = new BattleInfo { battle_id = 1, battle_token = "", open_host = "255.255.255.255", open_port = 1 };
            NetConnectorManager.Instance.NetConnectorBattle.JoinBattle(battle, 0, 2);
            Assert.True(SpinWait.SpinUntil(
                () =>
                {
                    // The 20 ms slept match the 0.02 s that Update is told, so the game's time
                    // roughly keeps pace with the clock.
                    online.Update(0.02f);
                    Thread.Sleep(20);
                    return seen.Exists(static what => what != "reconnecting");
                },
                60_000));
            // Three notices of an attempt come before the join is given up, with canReconnect
            // false.
            Assert.Equal(["reconnecting", "reconnecting", "reconnecting", "lost for good"], seen);

            (battle.open_host, battle.open_port) = ("127.0.0.1", server.Address.Port);
            // Only the BattleInfo given at the join was changed, so the connector has to read the
            // address from that same object again for this try.
            NetConnectorManager.Instance.Hurry();
            Assert.True(SpinWait.SpinUntil(
                () =>
                {
                    online.Update(0.02f);
                    return BattleNet.Instance.IsConnected;
                },
                10_000));
        }
        finally
        {
            online.Leave();
            online.DeInitNet();
            NetConnectorManager.Instance.NetConnectorBattle.SetGamePlayingState(false);
            online.View = null;
        }
    }

    [Fact]
    public void WhoseBattleIsAskedForHearsThatTheLineIsLostButNothingOnceHeHasLeft()
    {
        // An open socket that nobody reads: the port exists, so no refusal comes back, and no
        // answer either.
        using var silent = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        var connector = NetConnectorManager.Instance.NetConnectorBattle;
        OnlineBattle.Instance.View = this;
        OnlineBattle.Instance.InitNet();
        connector.JoinBattle(new BattleInfo { battle_id = 1, battle_token = "", open_host = "127.0.0.1", open_port = ((IPEndPoint)silent.Client.LocalEndPoint).Port }, 0, 2);
        try
        {
            Ask();
            BattleNet.Instance.Lose();
            // No Update runs between Lose and this check, so Lose itself has to call the waiting
            // query back.
            Assert.Equal(["no answer"], seen);
            Ask();
            OnlineBattle.Instance.Leave();
            // Leave drops the second query without calling it back, so the list keeps its one
            // entry.
            Assert.Equal(["no answer"], seen);
        }
        finally
        {
            OnlineBattle.Instance.DeInitNet();
            connector.SetGamePlayingState(false);
            OnlineBattle.Instance.View = null;
        }

        void Ask() => connector.QueryBattle((_, isLost) => seen.Add(isLost ? "no answer" : "answer"));
    }

    [Fact]
    public void WhoGoesBackToABattleThatHasEndedMeanwhileIsPaidForIt()
    {
        using var server = new BattleServer(IPAddress.Loopback, 0);
        var connector = NetConnectorManager.Instance.NetConnectorBattle;
        OnlineBattle.Instance.View = this;
        OnlineBattle.Instance.InitNet();
        connector.JoinBattle(new BattleInfo { battle_id = 1, battle_token = "", open_host = "127.0.0.1", open_port = server.Address.Port }, 0, 2);
        try
        {
            connector.Reconnect();
            SpinWait.SpinUntil(
                () =>
                {
                    OnlineBattle.Instance.Update(0.02f);
                    Thread.Sleep(20);
                    return seen.Count > 1;
                },
                60_000);
            // If the wait runs out, its result is ignored and this comparison fails instead,
            // showing what did come.
            Assert.Equal(["paid", "lost for good"], seen);
            Assert.False(connector.GetGamePlayingState());
        }
        finally
        {
            OnlineBattle.Instance.Leave();
            OnlineBattle.Instance.DeInitNet();
            connector.SetGamePlayingState(false);
            OnlineBattle.Instance.View = null;
        }
    }

    /// <summary>It had not answered when he wanted back, and his friends have called him into their next room.</summary>
    [Fact]
    public void WhoGoesIntoAnotherBattleIsPaidOnceForTheOneThatWaited()
    {
        var connector = NetConnectorManager.Instance.NetConnectorBattle;
        OnlineBattle.Instance.View = this;
        try
        {
            // The second call names the battle already remembered and pays nothing, the third
            // replaces battle 1 by 2 and pays for it, the fourth again changes nothing: one
            // payment for four calls.
            Array.ForEach([1, 1, 2, 2], id => connector.Remember(new BattleInfo { battle_id = (ulong)id }, 0, 2, []));
            Assert.Equal(["paid"], seen);
            Assert.False(connector.IsAwayTooLong);
        }
        finally
        {
            connector.SetGamePlayingState(false);
            OnlineBattle.Instance.View = null;
        }
    }

    [Fact]
    public void AnEndThatTheNetworkThreadSeesWhileTheConnectionIsGivenUpIsToldOnce()
    {
        using var socket = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        using var stopped = new CancellationTokenSource();
        var server = new Thread(() => Serve(socket, stopped.Token));
        server.Start();
        var losses = 0;
        // The command holds the network thread for 600 ms, while the connection counts as silent
        // after 200. So it is given up first, and the bad frame behind the command is met only
        // afterwards.
        var device = new OvNetNetwork { DetectAliveTime = 0.2f, OnConnLoss = () => losses++, OnThreadCommand = static (_, _) => Thread.Sleep(600) };
        device.Codec.Registry = BattleNet.Messages;
        try
        {
            Assert.Null(device.Connect("127.0.0.1", ((IPEndPoint)socket.Client.LocalEndPoint).Port));
            device.Update(0);
            device.Send(new CPing());
            SpinWait.SpinUntil(
                () =>
                {
                    Thread.Sleep(10);
                    device.Update(0);
                    return losses > 0;
                },
                60_000);
            // One more round, in which a second report would come out.
            device.Update(0);
            Assert.Equal(1, losses);
        }
        finally
        {
            // The thread uses the socket until Join returns, and only after that do the using
            // declarations dispose of it.
            device.Close();
            stopped.Cancel();
            server.Join();
        }
    }

    /// <summary>As without a network, the system says at once that it does not get through.</summary>
    [Fact]
    public void ADatagramThatCannotLeaveLosesNotTheLine()
    {
        int port;
        using (var gone = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0)))
        {
            // The system chose a free port; once the client is disposed, datagrams sent there are
            // refused until back takes it.
            port = ((IPEndPoint)gone.Client.LocalEndPoint).Port;
        }

        var line = new NetChannel<KcpTransport, OvNetCodec>();
        line.Connect($"udp://127.0.0.1:{port}");
        for (var i = 0; i < 3; i++)
        {
            line.SendAndFlush(new OvNetPacket());
            // Leaves the refusal time to come back, so that the next send meets it.
            Thread.Sleep(20);
        }

        using var back = new UdpClient(new IPEndPoint(IPAddress.Loopback, port));
        back.Client.ReceiveTimeout = 5000;

        // The first one still hears how the last one went.
        Assert.True(line.SendAndFlush(new OvNetPacket()));
        Assert.True(line.SendAndFlush(new OvNetPacket()));
        IPEndPoint sender = null;
        Assert.NotEmpty(back.Receive(ref sender));
        line.Close();
    }

    /// <summary>Greets, and answers with a message and right behind it a frame that is none.</summary>
    private static void Serve(UdpClient socket, CancellationToken stopped)
    {
        Kcp line = null;
        var inbox = new byte[100];
        var greeted = false;
        // Receive gives up after 10 ms with a SocketException, so the loop notices the stop and
        // Update runs even when nothing comes.
        socket.Client.ReceiveTimeout = 10;
        while (!stopped.IsCancellationRequested)
        {
            try
            {
                IPEndPoint guest = null;
                var data = socket.Receive(ref guest);
                // The first four bytes carry the guest's number for the line, and Input takes only
                // datagrams with the same one. Answers keep going to the guest of this first
                // datagram.
                line ??= new Kcp(BitConverter.ToUInt32(data), (answer, length) => socket.Send(answer, length, guest));
                line.Input(data, (uint)Environment.TickCount);
                if (line.Receive(inbox) == 0)
                {
                    continue;
                }

                if (!greeted)
                {
                    greeted = true;
                    // A frame is one byte of length, two of message number and the content, and
                    // the length counts the number too. So 2, 0, 0 is message 0 without content,
                    // while the 1, 0, 0 sent further down claims less than the number needs and is
                    // no frame.
                    line.Send([2, 0, 0]);
                }
                else
                {
                    var ping = BattleProtocolRegister.SerializeProtocol(new CPing { sentTimestamp = 1 });
                    line.Send([(byte)(ping.Length + 2), (byte)BattleProtocolRegister.GetProtocoId<CPing>(), 0, .. ping, 1, 0, 0]);
                }
            }
            catch (SocketException)
            {
            }
            finally
            {
                // Runs after the continue and after a timeout as well, since Update is what sends
                // answers and repeats.
                line?.Update((uint)Environment.TickCount);
            }
        }
    }
}
