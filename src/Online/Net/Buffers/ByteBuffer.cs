using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.Numerics;
using Common;

namespace MarlowNet;

/// <summary>Bytes that are written at one end and read at the other. It has one owner at a time; reads do not check that there is enough to read.</summary>
public sealed class ByteBuffer : IDisposable
{
    private const int poolMaxCount = 200;

    private static readonly List<ByteBuffer> pool = [];

    private readonly bool isPool;
    private byte[] buf;
    private int readIndex;
    private int writeIndex;

    private ByteBuffer(int capacity, bool fromPool)
    {
        buf = new byte[capacity];
        isPool = fromPool;
    }

    /// <summary>The order of the bytes in numbers: least significant first, or last.</summary>
    public bool IsLittleEndian { get; set; } = true;

    public int ReaderIndex
    {
        get => readIndex;
        set => readIndex = value < 0 ? readIndex : value;
    }

    public int WriterIndex
    {
        get => writeIndex;
        set => writeIndex = value < 0 ? writeIndex : value;
    }

    public int ReadableBytes => writeIndex - readIndex;

    public int WritableBytes => buf.Length - writeIndex;

    /// <summary>The storage itself; whoever reads or writes in it moves the index.</summary>
    public byte[] RawBuffer => buf;

    /// <summary>What was written and not yet read.</summary>
    public ReadOnlySpan<byte> Readable => buf.AsSpan(readIndex, ReadableBytes);

    /// <param name="fromPool">An idle buffer of any size serves, and <see cref="Dispose"/> gives it back.</param>
    public static ByteBuffer Allocate(int capacity, bool fromPool = false)
    {
        if (fromPool)
        {
            lock (pool)
            {
                if (pool.Count > 0)
                {
                    var idle = pool[^1];
                    pool.RemoveAt(pool.Count - 1);
                    return idle;
                }
            }
        }

        return new ByteBuffer(capacity, fromPool);
    }

    public void EnsureWritableBytes(int minBytes)
    {
        if (WritableBytes >= minBytes)
        {
            return;
        }

        if (readIndex >= minBytes)
        {
            Readable.CopyTo(buf);
            writeIndex -= readIndex;
            readIndex = 0;
            return;
        }

        Grow(buf.Length + minBytes);
    }

    public void WriteBytes(byte[] bytes) => WriteBytes(bytes, 0, bytes.Length);

    public void WriteBytes(byte[] bytes, int startIndex, int length)
    {
        if (startIndex < 0 || length < 1)
        {
            return;
        }

        bytes.AsSpan(startIndex, length).CopyTo(Claim(length));
    }

    public void WriteShort(short value) => WriteUshort((ushort)value);

    public void WriteUshort(ushort value)
    {
        var bytes = Claim(2);
        if (IsLittleEndian)
        {
            BinaryPrimitives.WriteUInt16LittleEndian(bytes, value);
        }
        else
        {
            BinaryPrimitives.WriteUInt16BigEndian(bytes, value);
        }
    }

    public void WriteUint(uint value)
    {
        var bytes = Claim(4);
        if (IsLittleEndian)
        {
            BinaryPrimitives.WriteUInt32LittleEndian(bytes, value);
        }
        else
        {
            BinaryPrimitives.WriteUInt32BigEndian(bytes, value);
        }
    }

    /// <summary>Appends the number in 1 to 5 bytes.</summary>
    public void WriteVarint(uint value)
    {
        Claim(EncodingUtils.GetPackedSize(value));
        EncodingUtils.PackUInt32(value, buf, writeIndex - EncodingUtils.GetPackedSize(value));
    }

    public short ReadShort()
    {
        var bytes = buf.AsSpan(readIndex, 2);
        readIndex += 2;
        return IsLittleEndian ? BinaryPrimitives.ReadInt16LittleEndian(bytes) : BinaryPrimitives.ReadInt16BigEndian(bytes);
    }

    /// <summary>The number at a place of the storage; nothing counts as read.</summary>
    public uint GetUint(int index)
    {
        var bytes = buf.AsSpan(index, 4);
        return IsLittleEndian ? BinaryPrimitives.ReadUInt32LittleEndian(bytes) : BinaryPrimitives.ReadUInt32BigEndian(bytes);
    }

    public void Clear() => readIndex = writeIndex = 0;

    /// <summary>Empties it and lets its storage go, which may have grown large; what is written next gets a new one.</summary>
    public void Release()
    {
        Clear();
        buf = [];
    }

    public void Dispose()
    {
        Clear();
        if (isPool)
        {
            lock (pool)
            {
                if (pool.Count < poolMaxCount)
                {
                    IsLittleEndian = true;
                    pool.Add(this);
                    return;
                }
            }
        }

        buf = [];
    }

    /// <summary>The next bytes to write, counted as written.</summary>
    private Span<byte> Claim(int length)
    {
        Grow(writeIndex + length);
        writeIndex += length;
        return buf.AsSpan(writeIndex - length, length);
    }

    private void Grow(int length)
    {
        if (length <= buf.Length)
        {
            return;
        }

        var size = 2 * (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(1, buf.Length));
        Array.Resize(ref buf, size >= length ? size : 2 * (int)BitOperations.RoundUpToPowerOf2((uint)length));
    }
}
