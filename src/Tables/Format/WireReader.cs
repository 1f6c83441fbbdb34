/*
 * Walks over one protocol-buffer record in a span. A ReadFields method calls Next until it gives 0
 * and answers each key with the value method that fits its wire type, or with Skip; Begin and End
 * bracket a nested record by moving the limit. The position never passes the limit, because Next,
 * Byte and Take check before they advance. The struct changes as it reads, so it must be passed by
 * ref, or the caller's position stays behind.
 */
using System;
using System.Buffers.Binary;
using System.Text;

namespace Brindlex.Table;

/// <summary>Reads protocol-buffer fields from memory. Every count is checked against the record it stands in.</summary>
/// <param name="length">Bytes of the record, which others may follow.</param>
public ref struct WireReader(ReadOnlySpan<byte> data, int length)
{
    // What a key is read as that no column answers to; the low three bits still tell how to skip the value.
    private const uint UnknownField = 0xFFFFFFF8;

    private readonly ReadOnlySpan<byte> data = data;
    private int position;
    private int limit = length;

    public WireReader(ReadOnlySpan<byte> data)
        : this(data, data.Length)
    {
    }

    public readonly int Position => position;

    /// <summary>The next field's key (number times 8 plus wire type), or 0 at the end of the record.</summary>
    public uint Next()
    {
        if (position == limit)
        {
            return 0;
        }

        uint key = data[position++];
        if (key >= 0x80)
        {
            return LongKey(key);
        }

        return key >= 8 ? key : throw InvalidField();
    }

    /// <summary>Starts a nested record; the result goes to <see cref="End"/>.</summary>
    public int Begin()
    {
        var count = Count();
        // Compared as long, so a count above int.MaxValue is refused before the cast below could
        // make it negative.
        if (count > limit - position)
        {
            throw Overrun("Expected " + count + " got " + (limit - position));
        }

        var outer = limit;
        limit = position + (int)count;
        return outer;
    }

    /// <summary>
    /// Does not move the position, so the nested record must be read to its end first; leftover
    /// bytes would be taken for fields of the outer record.
    /// </summary>
    public void End(int outer) => limit = outer;

    /// <summary>
    /// Keeps the low 32 bits, so a negative number stored as a 64-bit varint comes back whole:
    /// 0xFFFFFFFFFFFFFFFF gives -1.
    /// </summary>
    public int Int32() => (int)UInt64();

    public uint UInt32() => (uint)UInt64();

    public long Int64() => (long)UInt64();

    public ulong UInt64()
    {
        ulong value = 0;
        for (var shift = 0; ; shift += 7)
        {
            var next = Byte();
            // The tenth byte lands at shift 63, where one bit is left, so only 0 or 1 fits; this
            // also bounds the loop.
            if (shift == 63 && next > 1)
            {
                throw Error("Got larger VarInt than 64 bit unsigned");
            }

            value |= (ulong)(next & 0x7F) << shift;
            if (next < 0x80)
            {
                return value;
            }
        }
    }

    public bool Bool()
    {
        var value = Byte();
        return value <= 1 ? value == 1 : throw Error("Invalid boolean value");
    }

    public float Float() => BinaryPrimitives.ReadSingleLittleEndian(Take(4, WireError.EndOfStream));

    public double Double() => BinaryPrimitives.ReadDoubleLittleEndian(Take(8, WireError.EndOfStream));

    public string String()
    {
        var count = Count();
        var left = (uint)(limit - position);
        return count <= left ? Encoding.UTF8.GetString(Take(count)) : throw Overrun("Expected " + (count - left) + " got " + left);
    }

    public byte[] Bytes() => Take(Count()).ToArray();

    public void Skip(uint key)
    {
        switch (key & 7)
        {
            case 0:
                while (Byte() >= 0x80)
                {
                }

                break;
            case 1:
                Take(8);
                break;
            case 2:
                Take(Count());
                break;
            case 5:
                Take(4);
                break;
            default:
                throw Error("Unknown wire type: " + (key & 7), WireError.NotImplemented);
        }
    }

    private uint LongKey(uint first)
    {
        // The first byte holds the low four bits of the field number and the varint after it the
        // rest: 0x82 0x01 gives 1 * 16 + 0 = 16, returned as key 130.
        var field = (Count() << 4) | ((first >> 3) & 0x0F);
        if (field == 0)
        {
            throw InvalidField();
        }

        // Fields 1 to 15 only count with their one-byte key.
        return (field is >= 16 and < UnknownField >> 3 ? field << 3 : UnknownField) | (first & 7);
    }

    private uint Count()
    {
        uint value = 0;
        for (var shift = 0; ; shift += 7)
        {
            var next = Byte();
            // The fifth byte, at shift 28, finds only four bits left in a uint, hence the 0x0F.
            if (shift == 28 && next > 0x0F)
            {
                throw Error("Got larger VarInt than 32bit unsigned");
            }

            value |= (uint)(next & 0x7F) << shift;
            if (next < 0x80)
            {
                return value;
            }
        }
    }

    private byte Byte() => position < limit ? data[position++] : throw Overrun("Stream ended too early", WireError.EndOfStream);

    private ReadOnlySpan<byte> Take(uint count, WireError kind = WireError.Protocol)
    {
        if (count > limit - position)
        {
            throw Overrun("Expected " + count + " got " + (limit - position), kind);
        }

        var start = position;
        position += (int)count;
        return data.Slice(start, (int)count);
    }

    /// <summary>
    /// Data beyond the limit means that a value crossed the end of its record, which is reported as
    /// a Protocol error; the caller's message and kind apply only when the record ends with the
    /// data.
    /// </summary>
    private readonly WireFormatException Overrun(string atEndOfData, WireError kind = WireError.Protocol) =>
        limit < data.Length ? Error("Read past max limit") : Error(atEndOfData, kind);

    private readonly WireFormatException InvalidField() => Error("Invalid field id: 0, something went wrong in the stream");

    private readonly WireFormatException Error(string message, WireError kind = WireError.Protocol) => new(message, position, kind: kind);
}
