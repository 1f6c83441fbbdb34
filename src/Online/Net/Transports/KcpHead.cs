using System;
using System.Buffers.Binary;

namespace MarlowNet;

public enum KcpCommand : byte
{
    Push = 81,
    Acknowledge = 82,
    AskWindow = 83,
    TellWindow = 84,
}

/// <summary>What stands before the bytes of each segment. A datagram holds one segment or several.</summary>
/// <param name="Window">Segments that its sender has room for.</param>
/// <param name="Time">By the clock of who sent the segment; an acknowledgement repeats that of what it acknowledges.</param>
/// <param name="Next">The segment that its sender waits for: all before it have come.</param>
/// <param name="Length">Bytes that follow.</param>
public readonly record struct KcpHead(uint Conversation, KcpCommand Command, ushort Window, uint Time, uint Number, uint Next, uint Length)
{
    public const int Size = 24;

    /// <param name="data">At least as long as a head.</param>
    public static KcpHead Read(ReadOnlySpan<byte> data) => new(
        BinaryPrimitives.ReadUInt32LittleEndian(data),
        (KcpCommand)data[4],
        BinaryPrimitives.ReadUInt16LittleEndian(data[6..]),
        BinaryPrimitives.ReadUInt32LittleEndian(data[8..]),
        BinaryPrimitives.ReadUInt32LittleEndian(data[12..]),
        BinaryPrimitives.ReadUInt32LittleEndian(data[16..]),
        BinaryPrimitives.ReadUInt32LittleEndian(data[20..]));

    public void Write(Span<byte> data)
    {
        BinaryPrimitives.WriteUInt32LittleEndian(data, Conversation);
        data[4] = (byte)Command;
        data[5] = 0;
        BinaryPrimitives.WriteUInt16LittleEndian(data[6..], Window);
        BinaryPrimitives.WriteUInt32LittleEndian(data[8..], Time);
        BinaryPrimitives.WriteUInt32LittleEndian(data[12..], Number);
        BinaryPrimitives.WriteUInt32LittleEndian(data[16..], Next);
        BinaryPrimitives.WriteUInt32LittleEndian(data[20..], Length);
    }
}
