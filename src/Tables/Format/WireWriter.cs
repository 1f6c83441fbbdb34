/*
 * Encodes fields as a key varint followed by a varint, a little-endian number or length-prefixed
 * bytes, appended at length in one reusable array. Keys go out as given, so callers pass the
 * complete protocol-buffer tag. Begin and End bracket a nested record, and inner records must be
 * ended before outer ones, since End counts everything up to the current length. OfThread gives
 * each thread its own instance, so users restore its length with CutTo.
 */
using System;
using System.Buffers.Binary;
using System.Text;

namespace Brindlex.Table;

/// <summary>Writes protocol-buffer fields into a growing buffer. Numbers are always written, absent texts never.</summary>
public sealed class WireWriter
{
    [ThreadStatic] private static WireWriter ofThread;

    private byte[] buffer = new byte[256];
    private int length;

    /// <summary>For what is written and copied in one go; whoever uses it cuts it back.</summary>
    internal static WireWriter OfThread => ofThread ??= new WireWriter();

    /// <summary>
    /// A view of the buffer itself, so copy it before the next write, which may overwrite or
    /// replace the array.
    /// </summary>
    public ReadOnlySpan<byte> Written => buffer.AsSpan(0, length);

    /// <summary>Starts a nested record; the result goes to <see cref="End"/>.</summary>
    public int Begin(uint key)
    {
        Varint(key);
        return length;
    }

    /// <summary>Puts the byte count in front of what was written since <see cref="Begin"/>.</summary>
    public void End(int start)
    {
        // A 300-byte body needs a two-byte prefix: the body moves up by 2, then AC 02 fills the
        // gap.
        var count = length - start;
        var size = VarintSize((uint)count);
        Reserve(size);
        buffer.AsSpan(start, count).CopyTo(buffer.AsSpan(start + size));
        length = start;
        Varint((uint)count);
        length += count;
    }

    /// <summary>
    /// Sign extension makes every negative value take ten bytes.
    /// </summary>
    public void Int32(uint key, int value) => UInt64(key, (ulong)(long)value);

    public void UInt32(uint key, uint value) => UInt64(key, value);

    public void Int64(uint key, long value) => UInt64(key, (ulong)value);

    public void UInt64(uint key, ulong value)
    {
        Varint(key);
        Varint(value);
    }

    public void Bool(uint key, bool value) => UInt64(key, value ? 1u : 0u);

    public void Float(uint key, float value)
    {
        Varint(key);
        BinaryPrimitives.WriteSingleLittleEndian(Reserve(4), value);
        length += 4;
    }

    public void Double(uint key, double value)
    {
        Varint(key);
        BinaryPrimitives.WriteDoubleLittleEndian(Reserve(8), value);
        length += 8;
    }

    public void String(uint key, string value)
    {
        if (value == null)
        {
            return;
        }

        Varint(key);
        var count = Encoding.UTF8.GetByteCount(value);
        Varint((uint)count);
        length += Encoding.UTF8.GetBytes(value, Reserve(count));
    }

    public void Bytes(uint key, byte[] value)
    {
        if (value == null)
        {
            return;
        }

        Varint(key);
        Varint((uint)value.Length);
        value.CopyTo(Reserve(value.Length));
        length += value.Length;
    }

    internal void CutTo(int newLength) => length = newLength;

    internal static int VarintSize(uint value)
    {
        var size = 1;
        while ((value >>= 7) != 0)
        {
            size++;
        }

        return size;
    }

    internal void Varint(ulong value)
    {
        // Ten groups of 7 bits cover all 64 bits.
        var to = Reserve(10);
        var size = 0;
        for (; value >= 0x80; value >>= 7)
        {
            to[size++] = (byte)(value | 0x80);
        }

        to[size++] = (byte)value;
        length += size;
    }

    /// <summary>
    /// Leaves length unchanged; the caller advances it after filling the span, before reserving
    /// again.
    /// </summary>
    private Span<byte> Reserve(int count)
    {
        if (buffer.Length - length < count)
        {
            Array.Resize(ref buffer, Math.Max(buffer.Length * 2, length + count));
        }

        return buffer.AsSpan(length);
    }
}
