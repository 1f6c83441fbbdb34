/*
 * Puts single values of the simulation into the trace's ring as raw bits of fixed width, text and
 * characters aside. The AutoGenerateWrite methods write at once and need an open trace, as there
 * is no ring without one. The WriteBin overloads check isOpen themselves and put a tag before
 * their values. Signed and floating numbers pass through the private helpers at the end, which
 * turn them into unsigned ones of the same bits.
 */
using System;
using System.Text;

namespace Common;

public static partial class SyncBinFile
{
    // Woven into the simulation's operations, which ask isOpen before.
    public static void AutoGenerateWrite_callindex(uint number) => ring.Write(number);

    public static void AutoGenerateWrite_int(int value) => WriteInt(value);

    public static void AutoGenerateWrite_uint(uint value) => ring.Write(value);

    public static void AutoGenerateWrite_float(float value) => WriteFloat(value);

    public static void AutoGenerateWrite_double(double value) => WriteDouble(value);

    public static void AutoGenerateWrite_bool(bool value) => ring.Write(value ? (byte)1 : (byte)0);

    public static void AutoGenerateWrite_byte(byte value) => ring.Write(value);

    public static void AutoGenerateWrite_char(char value)
    {
        // One char takes at most three bytes in UTF-8, so four are enough. Only the bytes used are
        // written, with no length: 'A' takes one, '€' three.
        Span<byte> bytes = stackalloc byte[4];
        ring.Write(bytes[..Encoding.UTF8.GetBytes([value], bytes)]);
    }

    public static void AutoGenerateWrite_short(short value) => ring.Write((ushort)value);

    public static void AutoGenerateWrite_ushort(ushort value) => ring.Write(value);

    public static void AutoGenerateWrite_long(long value) => WriteLong(value);

    public static void AutoGenerateWrite_ulong(ulong value) => ring.Write(value);

    /// <summary>
    /// Counting the bytes of null would throw, so null is replaced first.
    /// </summary>
    public static void AutoGenerateWrite_string(string value) => ring.Write(value ?? "");

    /// <summary>A value worth comparing, under its tag. Fixed-point numbers are given raw.</summary>
    public static void WriteBin(uint tag, long value)
    {
        if (isOpen)
        {
            ring.Write(tag);
            WriteLong(value);
        }
    }

    public static void WriteBin(uint tag, int value)
    {
        if (isOpen)
        {
            ring.Write(tag);
            WriteInt(value);
        }
    }

    /// <summary>What a value was and is.</summary>
    public static void WriteBin(uint tag, int before, int now)
    {
        // Twelve bytes in all: the tag, the old value, the new one. A reader depends on this
        // order.
        if (isOpen)
        {
            ring.Write(tag);
            WriteInt(before);
            WriteInt(now);
        }
    }

    public static void WriteBin(uint tag, string value)
    {
        if (isOpen)
        {
            ring.Write(tag);
            ring.Write(value);
        }
    }

    public static void WriteBin(uint tag)
    {
        if (isOpen)
        {
            ring.Write(tag);
        }
    }

    /// <summary>
    /// The bits stay as they are: -1 is stored as 0xFFFFFFFF.
    /// </summary>
    private static void WriteInt(int value) => ring.Write((uint)value);

    private static void WriteLong(long value) => ring.Write((ulong)value);

    /// <summary>
    /// Bits instead of rounded text, so even a difference in the last binary digit shows; 1.0f
    /// becomes 0x3F800000.
    /// </summary>
    private static void WriteFloat(float value) => ring.Write(BitConverter.SingleToUInt32Bits(value));

    private static void WriteDouble(double value) => ring.Write(BitConverter.DoubleToUInt64Bits(value));
}
