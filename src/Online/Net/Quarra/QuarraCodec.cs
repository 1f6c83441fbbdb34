using pto;

namespace MarlowNet;

public sealed class QuarraPacket : NetPacket
{
    public NetHead Head { get; set; }

    /// <summary>Filled by the decoder; the encoder goes by the message.</summary>
    public uint ProtoID { get; set; }

    public NetCommand Command { get; set; }
}

/// <summary>
/// The frames of the logic server: the length of the whole frame (u32), the message's id (u16) and the head's length
/// (u16), most significant byte first; then the head and the message. Id 0 stands for no message.
/// </summary>
public sealed class QuarraCodec : Codec
{
    public const int PacketLength = 4;
    public const int PacketFixedLength = 8;

    /// <summary>No message comes near it: a longer frame is damaged.</summary>
    public const int LongestFrame = 8 << 20;

    /// <summary>The longest that is taken.</summary>
    public int MostBytes { get; set; } = LongestFrame;

    public ProtoRegister Registry { get; set; } = new();

    public bool Encode(ByteBuffer buffer, NetPacket packet)
    {
        buffer.IsLittleEndian = false;
        var pid = packet.Command == null ? 0 : Registry.MustFind(packet.Command.GetType());
        byte[] head = packet is QuarraPacket { Head: { } netHead } ? NetHead.SerializeToBytes(netHead) : [];
        byte[] body = packet.Command == null ? [] : Registry.Write(packet.Command);
        var headLength = checked((short)head.Length);
        var total = PacketFixedLength + head.Length + body.Length;
        buffer.EnsureWritableBytes(total);
        buffer.WriteUint((uint)total);
        buffer.WriteUshort((ushort)pid);
        buffer.WriteShort(headLength);
        buffer.WriteBytes(head);
        buffer.WriteBytes(body);
        return true;
    }

    public bool Decode(ByteBuffer buffer, out NetPacket packet)
    {
        buffer.IsLittleEndian = false;
        packet = null;
        if (buffer.ReadableBytes < PacketFixedLength)
        {
            return false;
        }

        var total = buffer.GetUint(buffer.ReaderIndex);
        if (total < PacketFixedLength || total > MostBytes)
        {
            throw new DamagedFrameException($"frame of {total} bytes");
        }

        if (buffer.ReadableBytes < total)
        {
            return false;
        }

        var frame = buffer.Readable[PacketFixedLength..(int)total];
        var end = buffer.ReaderIndex + (int)total;
        buffer.ReaderIndex += PacketLength;
        var pid = buffer.ReadShort();
        var headLength = buffer.ReadShort();
        buffer.ReaderIndex = end;
        if (pid < 0 || headLength < 0 || headLength > frame.Length)
        {
            throw new DamagedFrameException($"message {pid} with a head of {headLength} bytes in {frame.Length}");
        }

        packet = new QuarraPacket
        {
            Head = NetHead.Deserialize(frame[..headLength]),
            ProtoID = (uint)pid,
            Command = pid == 0 ? null : Registry.Read((uint)pid, frame[headLength..]),
        };
        return true;
    }
}
