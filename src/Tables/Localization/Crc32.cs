/*
 * Computes CRC-32 a byte at a time from a 256-entry table. The overloads narrow down to the one
 * taking polynomial, seed and bytes; text is hashed as its UTF-8 bytes.
 */
using System;
using System.Text;

namespace CommonUtility;

/// <summary>The checksum of zlib and PNG; the id of a localised text is that of its key.</summary>
public static class Crc32
{
    public const uint DefaultPolynomial = 0xEDB88320;
    public const uint DefaultSeed = 0xFFFFFFFF;

    private static readonly uint[] defaultTable = CreateTable(DefaultPolynomial);

    public static uint Compute(string text)
    {
        var longest = Encoding.UTF8.GetMaxByteCount(text.Length);
        // The bound is three bytes for each character plus one: 169 characters give 510 and stay
        // on the stack, 170 give 513 and need an array.
        var bytes = longest <= 512 ? stackalloc byte[512] : new byte[longest];
        return Compute(bytes[..Encoding.UTF8.GetBytes(text, bytes)]);
    }

    public static uint Compute(ReadOnlySpan<byte> buffer) => Compute(DefaultSeed, buffer);

    public static uint Compute(uint seed, ReadOnlySpan<byte> buffer) => Compute(DefaultPolynomial, seed, buffer);

    public static uint Compute(uint polynomial, uint seed, ReadOnlySpan<byte> buffer)
    {
        // Another polynomial rebuilds its table on each call.
        var table = polynomial == DefaultPolynomial ? defaultTable : CreateTable(polynomial);
        var crc = seed;
        foreach (var value in buffer)
        {
            crc = table[(crc ^ value) & 0xFF] ^ (crc >> 8);
        }

        // Inverted on return, so to continue a checksum pass the complement of the earlier result
        // as seed.
        return ~crc;
    }

    private static uint[] CreateTable(uint polynomial)
    {
        var table = new uint[256];
        for (uint i = 0; i < 256; i++)
        {
            var entry = i;
            for (var bit = 0; bit < 8; bit++)
            {
                entry = (entry & 1) == 1 ? (entry >> 1) ^ polynomial : entry >> 1;
            }

            table[i] = entry;
        }

        return table;
    }
}
