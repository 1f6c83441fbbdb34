using System;
using System.Buffers.Binary;
using System.Text;

namespace Common;

/// <summary>Memory that keeps the newest values written to it. No value is split: one that does not fit before the end goes to the start.</summary>
internal sealed class TraceRing(int size)
{
    private readonly byte[] data = new byte[size];

    /// <summary>Bytes written since the start was last gone back to.</summary>
    public int Offset { get; private set; }

    /// <summary>Before the start is written over.</summary>
    public Action? Wrapping { get; init; }

    public ReadOnlySpan<byte> Bytes => data;

    public void Write(uint value) => BinaryPrimitives.WriteUInt32LittleEndian(Reserve(4), value);

    public void Write(ulong value) => BinaryPrimitives.WriteUInt64LittleEndian(Reserve(8), value);

    public void Write(ushort value) => BinaryPrimitives.WriteUInt16LittleEndian(Reserve(2), value);

    public void Write(byte value) => Reserve(1)[0] = value;

    public void Write(ReadOnlySpan<byte> bytes) => bytes.CopyTo(Reserve(bytes.Length));

    /// <summary>The length in groups of 7 bits, then the text.</summary>
    public void Write(string text)
    {
        var length = Encoding.UTF8.GetByteCount(text);
        var prefix = 1;
        for (var rest = length >> 7; rest > 0; rest >>= 7)
        {
            prefix++;
        }

        var place = Reserve(prefix + length);
        var left = length;
        for (var i = 0; i < prefix; i++)
        {
            place[i] = (byte)(left & 0x7F | (i < prefix - 1 ? 0x80 : 0));
            left >>= 7;
        }

        Encoding.UTF8.GetBytes(text, place[prefix..]);
    }

    private Span<byte> Reserve(int count)
    {
        if (Offset + count >= data.Length)
        {
            Wrapping?.Invoke();
            Offset = 0;
        }

        var place = data.AsSpan(Offset, count);
        Offset += count;
        return place;
    }
}
