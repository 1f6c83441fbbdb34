using System.Collections.Generic;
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

    private uint sent;
    private uint confirmed;
    private long progress;

    public byte Index { get; } = index;

    /// <summary>Nothing while the player is away.</summary>
    public Channel Channel { get; private set; }

    /// <summary>He has given up and does not come back.</summary>
    public bool HasGone { get; set; }

    /// <summary>Since when he has been away, by the server's clock.</summary>
    public long Left { get; private set; }

    /// <summary>Commands that wait for the next frame.</summary>
    public List<byte[]> Commands { get; } = [];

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
