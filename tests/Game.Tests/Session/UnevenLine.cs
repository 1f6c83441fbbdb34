using System;
using System.Buffers;
using System.Collections.Generic;
using Brindlex.Net;
using GameLogic;
using pto;

namespace Brindlex.Tests;

/// <summary>A friend's battle, by a line on which some frames take longer than others.</summary>
/// <param name="oneWay">Seconds that a command needs at least, and so does its frame.</param>
public sealed class UnevenLine(double oneWay, double uneven) : IBattleLink
{
    private readonly IBattleLink before = Services.BattleLink;
    private readonly Random random = new(3);
    private readonly LocalBattleLink local = new();
    private readonly FrameReceiver server = new(FrameReceiverWorkMode.E_OFFLINE, null, Config.FrameRate);
    private readonly FrameReceiver own = new(FrameReceiverWorkMode.E_ONLINE, null, Config.FrameRate);
    private readonly Queue<(double Time, byte[] Frame)> coming = [];
    private readonly Queue<(double Time, FrameSycCommand Command, int Player)> going = [];
    private double now;
    private double milliseconds;
    private uint number;

    public bool DisableSendFrame { get; set; }

    public int PingMilliseconds => (int)((2 * oneWay + uneven / 2) * 1000);

    public static UnevenLine Begin(double oneWay = 0.015, double uneven = 0.02)
    {
        var line = new UnevenLine(oneWay, uneven) { number = GameLogic.GameManager.Instance.GetFrameNum() };
        line.own.ResetTo(line.number);
        BattleData.Instance.frameReceiver = line.own;
        Services.BattleLink = line;
        return line;
    }

    public void End() => Services.BattleLink = before;

    public void Send(FrameSycCommand command, int localIndex, bool force) => going.Enqueue((now + oneWay, command, localIndex));

    public void Pass(double seconds)
    {
        for (milliseconds += seconds * 1000; milliseconds >= 1; milliseconds--)
        {
            now += 0.001;
            while (going.TryPeek(out var sent) && sent.Time <= now)
            {
                going.Dequeue();
                BattleData.Instance.frameReceiver = server;
                local.Send(sent.Command, sent.Player, true);
                BattleData.Instance.frameReceiver = own;
            }

            server.Update(1);
            while (server.GetNextFrameData() is { } entries)
            {
                var frame = new ArrayBufferWriter<byte>();
                FrameCodec.Write(frame, ++number, entries);
                coming.Enqueue((now + oneWay + uneven * random.NextDouble(), frame.WrittenSpan.ToArray()));
            }

            while (coming.TryPeek(out var come) && come.Time <= now)
            {
                coming.Dequeue();
                own.UnpackServerFrame(come.Frame, 0, come.Frame.Length);
            }
        }
    }
}
