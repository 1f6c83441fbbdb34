using System;
using System.Collections.Generic;

namespace MarlowNet;

/// <summary>
/// One end of a KCP conversation: a stream of bytes that arrives whole and in order although datagrams are lost, doubled
/// or overtaken. It has no socket and no clock: datagrams go out by a callback, come in by <see cref="Input"/>, and every
/// call is told the time in milliseconds.
/// </summary>
/// <param name="begun">Segments that each side has had from the other before.</param>
public sealed class Kcp(uint conversation, Action<byte[], int> output, uint begun = 0)
{
    public const int Mtu = 1400;
    public const int Window = 256;
    private const int segmentSize = Mtu - KcpHead.Size;
    private const uint interval = 30;
    private const int fastResend = 2;
    private const int deadLink = 20;
    private const uint minTimeout = 100;
    private const uint maxTimeout = 60000;

    /// <summary>Milliseconds after which the first segment is tried again, unless the line takes longer: one that has stood still shows it soon when it goes on.</summary>
    private const uint longestPause = 1500;
    private const uint firstProbe = 7000;
    private const uint longestProbe = 120000;

    /// <summary>Used segments that are kept for the next ones.</summary>
    private const int mostSpare = 16;

    private readonly Queue<Segment> waiting = [];
    private readonly List<Segment> inFlight = [];
    private readonly Dictionary<uint, Segment> early = [];
    private readonly Queue<Segment> arrived = [];
    private readonly List<(uint Number, uint Time)> acknowledgements = [];
    private readonly Stack<Segment> spare = [];
    private readonly byte[] datagram = new byte[Mtu];
    private int datagramLength;

    /// <summary>The end of <see cref="waiting"/>, filled up before another segment begins.</summary>
    private Segment last;

    private readonly uint first = begun;
    private uint firstUnacknowledged = begun;
    private uint nextToSend = begun;
    private uint nextToReceive = begun;

    /// <summary>When the other side last acknowledged something, or had to begin with it.</summary>
    private uint acknowledged;
    private int remoteWindow = 32;

    private uint resendTimeout = 200;
    private int smoothTrip;
    private int tripVariation;

    private bool askForWindow;
    private bool announceWindow;
    private uint probeWait;
    private uint probeTime;
    private uint nextFlush;
    private bool started;

    public uint Conversation { get; } = conversation;

    /// <summary>A segment was sent so often that nobody can be there.</summary>
    public bool IsDead { get; private set; }

    /// <summary>No more can be sent until the other side has taken something.</summary>
    public bool IsFull => waiting.Count + inFlight.Count >= Math.Min(Window, remoteWindow);

    /// <summary>All that was sent has come.</summary>
    public bool IsIdle => waiting.Count + inFlight.Count == 0;

    /// <summary>Bytes of memory for what is on its way, in either direction.</summary>
    public int Held => (waiting.Count + inFlight.Count + early.Count + arrived.Count) * segmentSize;

    /// <summary>Milliseconds for which the other side has acknowledged nothing of what it was sent.</summary>
    public int Silence(uint now) => inFlight.Count == 0 ? 0 : Difference(now, acknowledged);

    /// <summary>Takes all the bytes; they leave with the next <see cref="Flush"/>.</summary>
    public void Send(ReadOnlySpan<byte> data)
    {
        while (!data.IsEmpty)
        {
            if (last is not { } segment || segment.Length == segmentSize)
            {
                waiting.Enqueue(last = segment = NewSegment());
            }

            var part = data[..Math.Min(data.Length, segmentSize - segment.Length)];
            part.CopyTo(segment.Data.AsSpan(segment.Length));
            segment.Length += part.Length;
            data = data[part.Length..];
        }
    }

    /// <summary>Hands over bytes that are complete up to there; 0 when there are none.</summary>
    public int Receive(Span<byte> target)
    {
        var wasFull = arrived.Count >= Window;
        var count = 0;
        while (count < target.Length && arrived.TryPeek(out var segment))
        {
            var part = segment.Data.AsSpan(segment.Read, Math.Min(segment.Length - segment.Read, target.Length - count));
            part.CopyTo(target[count..]);
            count += part.Length;
            segment.Read += part.Length;
            if (segment.Read == segment.Length)
            {
                Drop(arrived.Dequeue());
                MoveArrived();
            }
        }

        announceWindow |= wasFull && arrived.Count < Window;
        return count;
    }

    /// <summary>Takes a datagram from the other side; false when it is damaged or of another conversation.</summary>
    public bool Input(ReadOnlySpan<byte> data, uint now)
    {
        if (data.Length < KcpHead.Size)
        {
            return false;
        }

        (uint Number, uint Time)? newestAcknowledged = null;
        while (data.Length >= KcpHead.Size)
        {
            var head = KcpHead.Read(data);
            if (head.Conversation != Conversation || head.Length > data.Length - KcpHead.Size || head.Command is < KcpCommand.Push or > KcpCommand.TellWindow)
            {
                return false;
            }

            remoteWindow = head.Window;
            ForgetBefore(head.Next, now);
            switch (head.Command)
            {
                case KcpCommand.Acknowledge when Difference(head.Number, first) >= 0:
                    MeasureTrip(Difference(now, head.Time));
                    Forget(head.Number, now);
                    newestAcknowledged = newestAcknowledged is { } newest && Difference(newest.Number, head.Number) > 0 ? newest : (head.Number, head.Time);
                    break;
                case KcpCommand.Push when head.Length > segmentSize:
                    return false;
                case KcpCommand.Push when Difference(head.Number, nextToReceive + Window) < 0:
                    acknowledgements.Add((head.Number, head.Time));
                    Take(head.Number, data.Slice(KcpHead.Size, (int)head.Length));
                    break;
                case KcpCommand.AskWindow:
                    announceWindow = true;
                    break;
            }

            data = data[(KcpHead.Size + (int)head.Length)..];
        }

        if (newestAcknowledged is { } passed)
        {
            // What was on its way when a segment was sent again tells nothing of that: on a long line it would be sent until it counted as dead.
            foreach (var segment in inFlight)
            {
                segment.Overtaken += Difference(passed.Number, segment.Number) > 0 && Difference(passed.Time, segment.SentAt) >= 0 ? 1 : 0;
            }
        }

        SendAcknowledgements();
        SendDatagram();
        return true;
    }

    /// <summary>Sends again what is late, at most every 30 ms. Call it often.</summary>
    public void Update(uint now)
    {
        if (!started || Math.Abs(Difference(now, nextFlush)) >= 10000)
        {
            started = true;
            nextFlush = now;
        }

        if (Difference(now, nextFlush) < 0)
        {
            return;
        }

        nextFlush += interval;
        if (Difference(now, nextFlush) >= 0)
        {
            nextFlush = now + interval;
        }

        Flush(now);
    }

    public void Flush(uint now)
    {
        SendAcknowledgements();
        ProbeWindow(now);
        while (Difference(nextToSend, firstUnacknowledged + (uint)Math.Min(Window, remoteWindow)) < 0 && waiting.TryDequeue(out var next))
        {
            last = waiting.Count == 0 ? null : last;
            next.Number = nextToSend++;
            acknowledged = inFlight.Count == 0 ? now : acknowledged;
            inFlight.Add(next);
        }

        foreach (var segment in inFlight)
        {
            if (segment.Sent == 0)
            {
                segment.Timeout = resendTimeout;
                segment.Due = now + resendTimeout + (resendTimeout >> 3);
            }
            else if (Difference(now, segment.Due) >= 0 && (segment == inFlight[0] || Difference(acknowledged, segment.SentAt) > 0))
            {
                // Who has acknowledged nothing since it was sent gets only the first one again, until he does.
                segment.Timeout = Math.Min(Math.Max(longestPause, resendTimeout), segment.Timeout + Math.Max(segment.Timeout, resendTimeout));
                segment.Due = now + segment.Timeout;
            }
            else if (segment.Overtaken >= fastResend)
            {
                segment.Due = now + segment.Timeout;
            }
            else
            {
                continue;
            }

            segment.Overtaken = 0;
            segment.SentAt = now;
            segment.Sent++;
            IsDead |= segment.Sent >= deadLink;
            WriteSegment(KcpCommand.Push, segment.Number, now, segment.Data.AsSpan(0, segment.Length));
        }

        SendDatagram();
    }

    private static int Difference(uint later, uint earlier) => (int)(later - earlier);

    private void Take(uint number, ReadOnlySpan<byte> data)
    {
        if (Difference(number, nextToReceive) < 0 || early.ContainsKey(number))
        {
            return;
        }

        var segment = NewSegment();
        data.CopyTo(segment.Data);
        segment.Length = data.Length;
        early.Add(number, segment);
        MoveArrived();
    }

    private void MoveArrived()
    {
        while (arrived.Count < Window && early.Remove(nextToReceive, out var segment))
        {
            nextToReceive++;
            if (segment.Length == 0)
            {
                Drop(segment);
                continue;
            }

            arrived.Enqueue(segment);
        }
    }

    private void Forget(uint number, uint now)
    {
        var index = inFlight.FindIndex(segment => segment.Number == number);
        if (index >= 0)
        {
            Forget(index, 1, now);
        }
    }

    private void ForgetBefore(uint number, uint now)
    {
        var count = 0;
        while (count < inFlight.Count && Difference(inFlight[count].Number, number) < 0)
        {
            count++;
        }

        if (count > 0)
        {
            Forget(0, count, now);
        }
    }

    private void Forget(int index, int count, uint now)
    {
        for (var i = index; i < index + count; i++)
        {
            Drop(inFlight[i]);
        }

        inFlight.RemoveRange(index, count);
        firstUnacknowledged = inFlight.Count > 0 ? inFlight[0].Number : nextToSend;
        acknowledged = now;
    }

    private void MeasureTrip(int trip)
    {
        if (trip < 0)
        {
            return;
        }

        if (smoothTrip == 0)
        {
            smoothTrip = trip;
            tripVariation = trip / 2;
        }
        else
        {
            tripVariation = ((3 * tripVariation) + Math.Abs(trip - smoothTrip)) / 4;
            smoothTrip = Math.Max(1, ((7 * smoothTrip) + trip) / 8);
        }

        resendTimeout = Math.Clamp((uint)smoothTrip + Math.Max(interval, 4 * (uint)tripVariation), minTimeout, maxTimeout);
    }

    /// <summary>The other side has no room: from time to time it is asked whether that has changed.</summary>
    private void ProbeWindow(uint now)
    {
        if (remoteWindow > 0)
        {
            probeWait = 0;
        }
        else if (probeWait == 0)
        {
            probeWait = firstProbe;
            probeTime = now + probeWait;
        }
        else if (Difference(now, probeTime) >= 0)
        {
            probeWait = Math.Min(longestProbe, probeWait + (probeWait / 2));
            probeTime = now + probeWait;
            askForWindow = true;
        }

        if (askForWindow)
        {
            WriteSegment(KcpCommand.AskWindow, 0, 0, []);
        }

        if (announceWindow)
        {
            WriteSegment(KcpCommand.TellWindow, 0, 0, []);
        }

        askForWindow = announceWindow = false;
    }

    private void SendAcknowledgements()
    {
        foreach (var (number, time) in acknowledgements)
        {
            WriteSegment(KcpCommand.Acknowledge, number, time, []);
        }

        acknowledgements.Clear();
    }

    private void WriteSegment(KcpCommand command, uint number, uint time, ReadOnlySpan<byte> data)
    {
        if (datagramLength + KcpHead.Size + data.Length > Mtu)
        {
            SendDatagram();
        }

        var bytes = datagram.AsSpan(datagramLength);
        new KcpHead(Conversation, command, (ushort)Math.Max(0, Window - arrived.Count), time, number, nextToReceive, (uint)data.Length).Write(bytes);
        data.CopyTo(bytes[KcpHead.Size..]);
        datagramLength += KcpHead.Size + data.Length;
    }

    private void SendDatagram()
    {
        if (datagramLength > 0)
        {
            output(datagram, datagramLength);
            datagramLength = 0;
        }
    }

    private Segment NewSegment()
    {
        var segment = spare.TryPop(out var used) ? used : new Segment();
        segment.Length = segment.Read = segment.Sent = segment.Overtaken = 0;
        return segment;
    }

    private void Drop(Segment segment)
    {
        if (spare.Count < mostSpare)
        {
            spare.Push(segment);
        }
    }

    private sealed class Segment
    {
        public readonly byte[] Data = new byte[segmentSize];
        public int Length;
        public int Read;
        public uint Number;
        public int Sent;
        public uint SentAt;
        public int Overtaken;
        public uint Due;
        public uint Timeout;
    }
}
