using System;
using System.Collections.Generic;
using System.Security.Cryptography;
using MarlowNet;
using pto;

namespace Gravenmoor.Servers;

/// <summary>A seat in a battle, and how far its player's device has got.</summary>
public sealed class BattlePlayer(byte index)
{
    /// <summary>Frames that may be under way before the device confirms any.</summary>
    private const int mostUnconfirmed = 600;

    /// <summary>Milliseconds after which unconfirmed frames are sent again: a device takes none before its battle runs.</summary>
    private const int patience = 500;

    /// <summary>Bytes a second at which they come again: who confirms nothing shall not fill the line.</summary>
    private const int slowest = 8 << 10;

    /// <summary>Bytes that are sent until the device confirms its first frame: what it does not take yet comes again soon, and with nothing behind it shows that it has come.</summary>
    private const int trial = 2 << 10;

    private const int messageSize = 16 << 10;

    /// <summary>Bytes that a command takes in a frame besides its own.</summary>
    private const int commandHead = 8;

    /// <summary>Frames that one may be behind who has been there all the time.</summary>
    private const int late = 60;

    private KcpTransport line;
    private Budget past;
    private int allowance = Limits.MostCommandBytes;
    private uint sent;
    private uint confirmed;
    private long progress;
    private bool answers;

    public byte Index { get; } = index;

    public string Token { get; } = Convert.ToHexString(RandomNumberGenerator.GetBytes(16));

    /// <summary>To whom the platform services have told the token, if to anybody.</summary>
    public string User { get; set; }

    /// <summary>Nothing while the player is away.</summary>
    public Channel Channel { get; private set; }

    /// <summary>He has given up and does not come back.</summary>
    public bool HasGone { get; set; }

    /// <summary>Since when he has been away, by the server's clock.</summary>
    public long Left { get; private set; }

    /// <summary>Commands that wait for the next frame.</summary>
    public List<byte[]> Commands { get; } = [];

    /// <summary>False for who sends more than everybody can be made to read. A line that has stood still brings the commands of seconds at once.</summary>
    public bool MaySend(int bytes)
    {
        allowance -= commandHead + bytes;
        return allowance >= 0;
    }

    /// <summary>For the next frame.</summary>
    public void TakeCommands(List<byte[]> entries)
    {
        entries.AddRange(Commands);
        Commands.Clear();
        allowance = Math.Min(Limits.MostCommandBytes, allowance + Limits.CommandBytesAFrame);
    }

    /// <param name="past">Pays for frames from before he came, if anybody does.</param>
    public void Enter(Channel channel, uint frame, Budget past = null)
    {
        (Channel, line, this.past) = (channel, (KcpTransport)channel.Transport, past);
        sent = confirmed = frame;
        answers = false;
    }

    public void Leave(long now)
    {
        (Channel, line) = (null, null);
        Left = now;
    }

    public void Send(ICommand message) => Channel?.Send(new OvNetPacket { Command = message });

    /// <param name="newest">A device that comes back may have more frames than it has played: it asks for them again, and confirms what it has.</param>
    public void Confirm(uint frame, uint newest, long now)
    {
        if (frame > confirmed && frame <= newest)
        {
            confirmed = frame;
            sent = Math.Max(sent, frame);
            progress = now;
            answers = true;
        }
    }

    public void SendFrames(FrameLog frames, long now)
    {
        if (Channel == null || line.IsFull)
        {
            return;
        }

        if (sent == confirmed)
        {
            progress = now;
        }
        else if (line.IsIdle && now - progress > Math.Max(patience, frames.BytesBetween(confirmed, sent) * 1000L / slowest))
        {
            // They have come, but he took none of them.
            sent = confirmed;
            progress = now;
        }

        while (sent < frames.Newest && (answers ? sent - confirmed < mostUnconfirmed : sent == confirmed))
        {
            var isLate = frames.Newest - sent > late;
            if (isLate && past?.Wait > TimeSpan.Zero)
            {
                return;
            }

            var data = frames.After(sent, answers ? messageSize : trial, out sent);
            Send(new SFrameData { Data = data });
            if (isLate)
            {
                past?.Spend(TimeSpan.FromSeconds(data.Length / Callers.PastASecond));
            }
        }
    }
}
