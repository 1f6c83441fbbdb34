using System;
using System.Buffers;
using System.Buffers.Binary;
using System.Collections.Generic;

namespace Brindlex.Net;

/// <summary>
/// How a logic frame is laid out wherever it travels or is kept: its number (u32), the count of its entries (u16),
/// then each entry as a byte count (u16) and its bytes; all little-endian. A server message holds one frame or several.
/// </summary>
public static class FrameCodec
{
    private const int headLength = 6;

    public static void Write(IBufferWriter<byte> output, uint number, List<byte[]> entries)
    {
        var head = output.GetSpan(headLength);
        BinaryPrimitives.WriteUInt32LittleEndian(head, number);
        BinaryPrimitives.WriteUInt16LittleEndian(head[4..], checked((ushort)entries.Count));
        output.Advance(headLength);
        foreach (var entry in entries)
        {
            BinaryPrimitives.WriteUInt16LittleEndian(output.GetSpan(2), checked((ushort)entry.Length));
            output.Advance(2);
            output.Write(entry);
        }
    }

    /// <summary>Takes one frame off the front; false when the bytes end inside it.</summary>
    public static bool TryRead(ref ReadOnlySpan<byte> data, out uint number, List<byte[]> entries)
    {
        number = 0;
        entries.Clear();
        var rest = data;
        if (rest.Length < headLength)
        {
            return false;
        }

        number = BinaryPrimitives.ReadUInt32LittleEndian(rest);
        int count = BinaryPrimitives.ReadUInt16LittleEndian(rest[4..]);
        rest = rest[headLength..];
        for (var i = 0; i < count; i++)
        {
            if (rest.Length < 2)
            {
                return false;
            }

            int length = BinaryPrimitives.ReadUInt16LittleEndian(rest);
            if (rest.Length < 2 + length)
            {
                return false;
            }

            entries.Add(rest.Slice(2, length).ToArray());
            rest = rest[(2 + length)..];
        }

        data = rest;
        return true;
    }
}
