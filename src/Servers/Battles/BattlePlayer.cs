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

    private const int messageSize = 16 << 10;

    private int allowance = Limits.MostCommandBytes;
    private uint sent;
    private uint confirmed;
    private long progress;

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

    /// <summary>False for who sends more than everybody can be made to read.</summary>
    public bool MaySend(int bytes)
    {
        allowance -= bytes;
        return allowance >= 0;
    }

    /// <summary>For the next frame.</summary>
    public void TakeCommands(List<byte[]> entries)
    {
        entries.AddRange(Commands);
        Commands.Clear();
        allowance = Math.Min(Limits.MostCommandBytes, allowance + Limits.CommandBytesAFrame);
    }

    public void Enter(Channel channel, uint frame)
    {
        Channel = channel;
        sent = confirmed = frame;
    }

    public void Leave(long now)
    {
        Channel = null;
        Left = now;
    }

    public void Send(ICommand message) => Channel?.Send(new OvNetPacket { Command = message });

    public void Confirm(uint frame, long now)
    {
        if (frame > confirmed && frame <= sent)
        {
            confirmed = frame;
            progress = now;
        }
    }

    public void SendFrames(FrameLog frames, long now)
    {
        if (Channel == null)
        {
            return;
        }

        if (sent == confirmed)
        {
            progress = now;
        }
        else if (now - progress > patience)
        {
            sent = confirmed;
            progress = now;
        }

        while (sent < frames.Newest && sent - confirmed < mostUnconfirmed)
        {
            Send(new SFrameData { Data = frames.After(sent, messageSize, out sent) });
        }
    }
}
