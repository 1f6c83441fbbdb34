using Common;
using pto;

namespace MarlowNet;

public sealed class OvNetPacket : NetPacket
{
    public uint ProtoID { get; set; }

    public NetCommand Command { get; set; }
}

/// <summary>
/// The frames of the battle server: the packed length of what follows, the message's id (u16, least significant byte
/// first), the message. A frame without a message is a sign of life.
/// </summary>
public sealed class OvNetCodec : Codec
{
    private const int idLength = 2;

    /// <summary>No message comes near it: a longer frame is damaged.</summary>
    public const int LongestFrame = 1 << 20;

    public ProtoRegister Registry { get; set; } = new();

    public bool Encode(ByteBuffer buffer, NetPacket packet)
    {
        var pid = packet.Command == null ? 0 : Registry.MustFind(packet.Command.GetType());
        byte[] body = packet.Command == null ? [] : Registry.Write(packet.Command);
        buffer.EnsureWritableBytes(body.Length + 7);
        buffer.WriteVarint((uint)(body.Length + idLength));
        buffer.WriteUshort((ushort)pid);
        buffer.WriteBytes(body);
        return true;
    }

    public bool Decode(ByteBuffer buffer, out NetPacket packet)
    {
        packet = null;
        var size = EncodingUtils.UnpackUInt32(buffer.Readable, out var length);
        if (size == 0)
        {
            return false;
        }

        if (length is < idLength or > LongestFrame)
        {
            throw new DamagedFrameException($"frame of {length} bytes");
        }

        if (buffer.ReadableBytes - size < length)
        {
            return false;
        }

        buffer.ReaderIndex += size;
        var body = buffer.Readable[idLength..(int)length];
        var end = buffer.ReaderIndex + (int)length;
        var pid = buffer.ReadShort();
        buffer.ReaderIndex = end;
        packet = new OvNetPacket { ProtoID = (ushort)pid, Command = pid == 0 || body.IsEmpty ? null : Registry.Read((ushort)pid, body) };
        return true;
    }
}
