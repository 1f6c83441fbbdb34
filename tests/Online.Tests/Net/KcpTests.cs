/*
 * Drives two Kcp ends through a simulated network and checks that bytes arrive whole, in order and
 * without needless repeats. Wire joins the ends: Post drops, doubles or delays what one sends, and
 * Pass moves the clock by single milliseconds, hands over what is due and then updates both. No
 * test sleeps and all chance comes from fixed seeds, so a failure can be repeated. The last two
 * tests leave Wire out and look at the datagrams directly.
 */
using System;
using System.Collections.Generic;
using MarlowNet;
using Xunit;

namespace Gravenmoor.Online.Tests;

public class KcpTests
{
    /// <summary>Both ends in memory, with a network between them that loses, doubles and reorders, in simulated time.</summary>
    private sealed class Wire
    {
        private readonly Random random;
        private readonly int lossPercent;
        private readonly uint trip;
        /// <summary>
        /// Ordered by the value of Elapsed at which each datagram arrives. Now would not do, since
        /// it wraps to 0 and later datagrams would then come first.
        /// </summary>
        private readonly PriorityQueue<(Kcp Target, byte[] Data), uint> under = new();

        public Wire(int seed, int lossPercent, uint trip = 5)
        {
            random = new Random(seed);
            (this.lossPercent, this.trip) = (lossPercent, trip);
            // Right is read when Left sends, not here, so Left can be built while Right is still
            // null.
            Left = new Kcp(7, (data, length) => Post(Right, data, length));
            Right = new Kcp(7, (data, length) => Post(Left, data, length));
        }

        public Kcp Left { get; }

        public Kcp Right { get; }

        public int Datagrams { get; private set; }

        public bool StandsStill { get; set; }

        /// <summary>Close to where the clock begins anew.</summary>
        public uint Now { get; private set; } = uint.MaxValue - 500;

        private uint Elapsed { get; set; }

        public void Pass(uint milliseconds)
        {
            for (var i = 0; i < milliseconds; i++)
            {
                Now++;
                Elapsed++;
                while (under.TryPeek(out var next, out var due) && due <= Elapsed)
                {
                    under.Dequeue();
                    Assert.True(next.Target.Input(next.Data, Now));
                }

                Left.Update(Now);
                Right.Update(Now);
            }
        }

        private void Post(Kcp target, byte[] data, int length)
        {
            // Counts what the ends hand over in both directions, before any of it is lost or
            // doubled.
            Datagrams++;
            for (var copies = random.Next(10) == 0 ? 2 : 1; copies > 0; copies--)
            {
                if (random.Next(100) >= lossPercent && !StandsStill)
                {
                    // The range copies the bytes, so the sender may use its buffer again. With a
                    // trip of 5 a datagram takes 5 to 79 ms, so a later one can overtake it.
                    under.Enqueue((target, data[..length]), Elapsed + trip + (uint)random.Next(75));
                }
            }
        }
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 10)]
    [InlineData(3, 40)]
    public void AllBytesArriveInOrderOnABadNetwork(int seed, int lossPercent)
    {
        var wire = new Wire(seed, lossPercent);
        var random = new Random(seed);
        var sent = new byte[300_000];
        random.NextBytes(sent);
        var received = new List<byte>();
        var part = new byte[5000];
        var position = 0;
        for (var step = 0; step < 60_000 && received.Count < sent.Length; step++)
        {
            if (position < sent.Length && !wire.Left.IsFull)
            {
                var length = Math.Min(random.Next(1, 4000), sent.Length - position);
                wire.Left.Send(sent.AsSpan(position, length));
                position += length;
            }

            wire.Pass(5);
            var count = wire.Right.Receive(part.AsSpan(0, random.Next(part.Length)));
            received.AddRange(part.AsSpan(0, count));
        }

        Assert.Equal(sent, received);
        Assert.False(wire.Left.IsDead);
    }

    /// <summary>One who aims with the mouse sends that often. All that was under way sent what was lost again and again, until the line counted as dead.</summary>
    [Fact]
    public void WhatIsLostOnALongLineIsNotSentAgainForAllThatWasUnderWay()
    {
        const int messages = 3000;
        var wire = new Wire(5, 3, 120);
        var (command, received) = (new byte[10], 0);
        for (var i = 0; i < messages; i++)
        {
            wire.Left.Send(command);
            wire.Left.Flush(wire.Now);
            // A message leaves every 7 ms and takes 120 to 194 ms, so about 17 to 28 are under way
            // when one is lost.
            wire.Pass(7);
            received += wire.Right.Receive(new byte[1000]);
        }

        wire.Pass(3000);
        received += wire.Right.Receive(new byte[100_000]);
        Assert.Equal((messages * command.Length, false), (received, wire.Left.IsDead));
        // Both directions count, so one datagram for each message and one in answer make 6000. The
        // upper bound of 6900 leaves 900 for repeats at a loss of 3 in 100.
        Assert.InRange(wire.Datagrams, 2 * messages, 2.3 * messages);
    }

    /// <summary>It took up to as long again, after which both sides had given each other up.</summary>
    [Fact]
    public void ALineThatHasStoodStillGoesOnSoonAfterwards()
    {
        var wire = new Wire(6, 0) { StandsStill = true };
        wire.Left.Send(new byte[10]);
        wire.Pass(13_000);
        wire.StandsStill = false;
        // Everything sent in the 13 s before was dropped, so a fresh repeat has to leave and
        // arrive within these 1.7 s.
        wire.Pass(1700);
        Assert.Equal((10, false), (wire.Right.Receive(new byte[100]), wire.Left.IsDead));
    }

    [Fact]
    public void ASenderWaitsForAReaderThatTakesNothingAndGoesOnLater()
    {
        var wire = new Wire(4, 5);
        var block = new byte[1376];
        var sent = 0;
        for (var i = 0; i < 2000; i++)
        {
            if (!wire.Left.IsFull)
            {
                wire.Left.Send(block);
                sent += block.Length;
            }

            wire.Pass(5);
        }

        Assert.InRange(sent / block.Length, Kcp.Window, 3 * Kcp.Window);

        var received = 0;
        for (var i = 0; i < 10_000 && received < sent; i++)
        {
            received += wire.Right.Receive(block);
            wire.Pass(5);
        }

        Assert.Equal(sent, received);
    }

    [Fact]
    public void WhoAcknowledgesNothingIsSentOneSegmentAgainAndTheRestOnceHeDoes()
    {
        var sent = 0;
        var sender = new Kcp(7, (_, length) => sent += length);
        sender.Send(new byte[30 * 1376]);
        for (var now = 0u; now < 10_000; now += 10)
        {
            sender.Update(now);
        }

        // The thirty blocks go out once as 30 full datagrams, and the bounds allow 1 to 10 repeats
        // in 10 s. Repeating all of them even once would give 60.
        Assert.InRange(sent, 31 * Kcp.Mtu, 40 * Kcp.Mtu);

        sent = 0;
        var answer = new byte[KcpHead.Size];
        new KcpHead(7, KcpCommand.Acknowledge, Kcp.Window, 0, 0, 1, 0).Write(answer);
        Assert.True(sender.Input(answer, 10_000));
        sender.Update(10_030);
        // One of the thirty was acknowledged at 10 000, and a single update 30 ms later sends the
        // 29 others again.
        Assert.Equal(29 * Kcp.Mtu, sent);
    }

    [Fact]
    public void DamagedDatagramsAreRefused()
    {
        byte[] datagram = null;
        var sender = new Kcp(7, (data, length) => datagram = data[..length]);
        sender.Send([1, 2, 3]);
        sender.Flush(0);

        Assert.False(new Kcp(8, (_, _) => { }).Input(datagram, 0));
        for (var length = 0; length < datagram.Length; length++)
        {
            Assert.False(new Kcp(7, (_, _) => { }).Input(datagram.AsSpan(0, length), 0));
        }

        var random = new Random(5);
        var receiver = new Kcp(7, (_, _) => { });
        for (var i = 0; i < 20_000; i++)
        {
            var damaged = (byte[])datagram.Clone();
            // The first four bytes stay whole, since they hold the line's number and a wrong one
            // is refused whatever follows.
            damaged[random.Next(4, damaged.Length)] = (byte)random.Next(256);
            // The result is not checked, as a changed byte may still leave a valid datagram; only
            // an exception fails the test. One receiver takes them all, so it must also bear what
            // earlier ones left in it.
            receiver.Input(damaged, (uint)i);
            receiver.Receive(new byte[100]);
        }
    }
}
