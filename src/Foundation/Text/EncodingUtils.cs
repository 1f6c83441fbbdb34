using System;
using System.Buffers.Binary;

namespace Common;

/// <summary>
/// Numbers in caller-owned byte arrays: four bytes little-endian, or packed into 1 to 5 bytes, most significant first,
/// whose first byte tells the length. A value that does not fit into the array leaves it untouched.
/// </summary>
public static class EncodingUtils
{
    public static int GetPackedSize(uint v) => v switch
    {
        < 0x80 => 1,
        < 0x4000 => 2,
        < 0x200000 => 3,
        < 0x10000000 => 4,
        _ => 5,
    };

    /// <summary>Bytes written, or 0 when there is no room.</summary>
    public static int PackUInt32(uint v, byte[] outBytes, int offset)
    {
        var size = GetPackedSize(v);
        if (outBytes == null || outBytes.Length - offset < size)
        {
            return 0;
        }

        // The length in the first byte's high bits: 0, 10, 110, 1110, 1111.
        var lengthBits = (byte)(0xF00 >> (size - 1));
        outBytes[offset] = size == 5 ? lengthBits : (byte)(lengthBits | (v >> (8 * (size - 1))));
        for (var i = 1; i < size; i++)
        {
            outBytes[offset + i] = (byte)(v >> (8 * (size - 1 - i)));
        }

        return size;
    }

    /// <summary>Bytes read, or 0 when the value is cut off.</summary>
    public static int UnpackUInt32(byte[] buffer, int startIndex, ref uint outValue)
    {
        if (buffer == null || startIndex >= buffer.Length)
        {
            return 0;
        }

        var size = UnpackUInt32(buffer.AsSpan(startIndex), out var value);
        outValue = size == 0 ? outValue : value;
        return size;
    }

    public static int UnpackUInt32(ReadOnlySpan<byte> data, out uint value)
    {
        value = 0;
        var size = data.IsEmpty ? 1 : GetPackedSizeFromFirstByte(data[0]);
        if (data.Length < size)
        {
            return 0;
        }

        value = size == 5 ? 0 : data[0] & (0xFFu >> size);
        for (var i = 1; i < size; i++)
        {
            value = (value << 8) | data[i];
        }

        return size;
    }

    /// <summary>The length of the packed value that starts with this byte.</summary>
    public static int GetPackedSizeFromFirstByte(byte first) => first switch
    {
        < 0x80 => 1,
        < 0xC0 => 2,
        < 0xE0 => 3,
        < 0xF0 => 4,
        _ => 5,
    };

    public static bool UIntToBytes(uint value, byte[] outBytes, int outOffset) =>
        outBytes != null && outOffset + 3 < outBytes.Length && BinaryPrimitives.TryWriteUInt32LittleEndian(outBytes.AsSpan(outOffset), value);

    public static byte[] UIntToBytes(uint value)
    {
        var bytes = new byte[4];
        BinaryPrimitives.WriteUInt32LittleEndian(bytes, value);
        return bytes;
    }

    public static bool BytesToUInt(byte[] bytes, int offset, ref uint outValue)
    {
        if (bytes == null || offset + 3 >= bytes.Length)
        {
            return false;
        }

        outValue = BinaryPrimitives.ReadUInt32LittleEndian(bytes.AsSpan(offset));
        return true;
    }

    public static byte[] FloatToBytes(float value) => UIntToBytes(BitConverter.SingleToUInt32Bits(value));

    public static bool BytesToFloat(byte[] bytes, int offset, ref float outValue)
    {
        uint bits = 0;
        if (!BytesToUInt(bytes, offset, ref bits))
        {
            return false;
        }

        outValue = BitConverter.UInt32BitsToSingle(bits);
        return true;
    }
}
