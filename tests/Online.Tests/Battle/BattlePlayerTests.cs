using System;
using System.Net;
using System.Net.Sockets;
using System.Reflection;
using Gravenmoor.Servers;
using MarlowNet;
using pto;
using Xunit;

namespace Gravenmoor.Online.Tests;

public class BattlePlayerTests
{
    /// <summary>All that it had not confirmed came again twice a second, and filled the line of a server at home.</summary>
    [Theory]
    [InlineData(200)]
    [InlineData(20_000)]
    public void ADeviceThatConfirmsNothingIsSentLittleUntilItDoes(int bytesAFrame)
    {
        var channel = DispatchProxy.Create<Channel, Line>();
        var (player, frames, line, now) = (new BattlePlayer(0), new FrameLog(), (Line)(object)channel, 0L);
        player.Enter(channel, 0);
        for (; now < 30_000; now += 33)
        {
            frames.Add([new byte[bytesAFrame]]);
            player.SendFrames(frames, now);
        }

        Assert.InRange(line.Bytes, 10 * bytesAFrame, 30 * 10_000);

        line.Bytes = 0;
        player.Confirm(1, frames.Newest, now);
        player.SendFrames(frames, now);
        Assert.InRange(line.Bytes, 500 * bytesAFrame, 700 * bytesAFrame);
    }

    /// <summary>Not even that it has come.</summary>
    [Fact]
    public void ADeviceThatAcknowledgesNothingIsSentNothingAgain()
    {
        var channel = DispatchProxy.Create<Channel, Line>();
        var (player, frames, line) = (new BattlePlayer(0), new FrameLog(), (Line)(object)channel);
        using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        line.Transport = new KcpTransport(socket, new IPEndPoint(IPAddress.Loopback, 9).Serialize(), 1);
        line.Transport.SendBytes([0], 0, 1);
        player.Enter(channel, 0);
        for (var now = 0L; now < 30_000; now += 33)
        {
            frames.Add([new byte[200]]);
            player.SendFrames(frames, now);
        }

        Assert.InRange(line.Bytes, 1, 3000);
    }

    /// <summary>For a few bytes each time he would have the whole battle, and others nothing of the server's line.</summary>
    [Fact]
    public void WhoComesBackAgainAndAgainWaitsForWhatHeHasMissed()
    {
        var channel = DispatchProxy.Create<Channel, Line>();
        var (player, frames, line, past) = (new BattlePlayer(0), new FrameLog(), (Line)(object)channel, new Budget(1, TimeSpan.FromSeconds(1), 1));
        for (var i = 0; i < 500; i++)
        {
            frames.Add([new byte[2000]]);
        }

        for (var times = 0; times < 20; times++)
        {
            player.Enter(channel, 0, past);
            player.SendFrames(frames, 0);
            player.Confirm(1, frames.Newest, 0);
            player.SendFrames(frames, 0);
        }

        Assert.InRange(line.Bytes, 1_000_000, 3_000_000);

        line.Bytes = 0;
        player.Enter(channel, frames.Newest, past);
        frames.Add([new byte[2000]]);
        player.SendFrames(frames, 0);
        Assert.InRange(line.Bytes, 2000, 3000);
    }

    /// <summary>His line had brought him frames while his computer stood still. He was sent the same ones for ever, and they were not those that he missed.</summary>
    [Fact]
    public void WhoComesBackWithMoreFramesThanHeHasPlayedIsSentThoseBehindThem()
    {
        var channel = DispatchProxy.Create<Channel, Line>();
        var (player, frames, line) = (new BattlePlayer(0), new FrameLog(), (Line)(object)channel);
        for (var i = 0; i < 500; i++)
        {
            frames.Add([new byte[200]]);
        }

        player.Enter(channel, 10);
        player.SendFrames(frames, 0);
        player.Confirm(400, frames.Newest, 0);
        line.Bytes = 0;
        player.SendFrames(frames, 0);
        Assert.InRange(line.Bytes, 100 * 200, 105 * 200);
    }

    /// <summary>They looked at a loading screen for a minute, in each run again, when only he could not reach the port for battles.</summary>
    [Fact]
    public void FriendsOfOneWhoDoesNotComeBeginWithoutHimSoon()
    {
        const long late = 100_000;
        var battle = new BattleRoom(1, 2, null, new Supply(1 << 20), 0);
        Assert.Equal(JoinBattleResult.E_SUCCESS, battle.Join(DispatchProxy.Create<Channel, Line>(), new CJoinBattle { battleToken = battle.TokenOf(0) }, late));
        battle.Step(late + 10_000);
        Assert.False(battle.IsStarted);
        battle.Step(late + 25_000);
        Assert.True(battle.IsStarted);
        Assert.Equal(JoinBattleResult.E_SUCCESS, battle.Join(DispatchProxy.Create<Channel, Line>(), new CJoinBattle { battleToken = battle.TokenOf(1), playerIndex = 1 }, late + 60_000));
    }

    /// <summary>A connection that counts what is sent.</summary>
    public class Line : DispatchProxy
    {
        public int Bytes { get; set; }

        public KcpTransport Transport { get; set; } = new();

        protected override object Invoke(MethodInfo method, object[] arguments)
        {
            Bytes += arguments is [NetPacket { Command: SFrameData frames }] ? frames.Data.Length : 0;
            return method.ReturnType == typeof(Transport) ? Transport : true;
        }
    }
}
