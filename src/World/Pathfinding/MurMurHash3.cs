/*
 * Both overloads write their number as little-endian bytes for HashBytes, so machine byte order
 * cannot change a checksum; a chunk header chains three calls, each result seeding the next.
 */
using System;
using System.Buffers.Binary;
using System.Numerics;

namespace OvPathfinding;

/// <summary>The 32-bit hash that guards the chunk headers of map files.</summary>
public static class MurMurHash3
{
    private const uint seedForZero = 144;

    public static uint Hash(uint value, uint seed)
    {
        Span<byte> bytes = stackalloc byte[sizeof(uint)];
        BinaryPrimitives.WriteUInt32LittleEndian(bytes, value);
        return HashBytes(bytes, seed);
    }

    public static uint Hash(ushort value, uint seed)
    {
        Span<byte> bytes = stackalloc byte[sizeof(ushort)];
        BinaryPrimitives.WriteUInt16LittleEndian(bytes, value);
        return HashBytes(bytes, seed);
    }

    public static uint HashBytes(ReadOnlySpan<byte> bytes, uint seed)
    {
        // Seeds 0 and 144 thus hash alike, and a chained result of 0 is replaced too.
        var hash = seed == 0 ? seedForZero : seed;
        var rest = bytes;
        for (; rest.Length >= 4; rest = rest[4..])
        {
            hash ^= Scramble(BinaryPrimitives.ReadUInt32LittleEndian(rest));
            hash = (BitOperations.RotateLeft(hash, 13) * 5) + 0xE6546B64;
        }

        var tail = 0u;
        // Going backwards puts the first byte lowest: 01 02 gives 0x0201. With none left,
        // Scramble(0) is 0 and changes nothing.
        for (var i = rest.Length - 1; i >= 0; i--)
        {
            tail = (tail << 8) | rest[i];
        }

        // The length separates 01 from 01 00, whose tails are equal.
        hash ^= Scramble(tail) ^ (uint)bytes.Length;
        hash = (hash ^ (hash >> 16)) * 0x85EBCA6B;
        hash = (hash ^ (hash >> 13)) * 0xC2B2AE35;
        return hash ^ (hash >> 16);
    }

    private static uint Scramble(uint block) => BitOperations.RotateLeft(block * 0xCC9E2D51, 15) * 0x1B873593;
}
