/*
 * Keeps unread bytes between mHead and mTail of one array. Writes append at the tail and grow the
 * array when needed; reads take from the head, and a refused read leaves the head where it was.
 * Reading frees no room by itself: only Compact drops the bytes already taken.
 */
using System;

namespace Common;

/// <summary>Bytes that are added at the tail and taken from the head. What does not fit or is not there yet is refused.</summary>
public sealed class ByteBuffer(int capacity)
{
    private byte[] mBuffer = new byte[Math.Max(capacity, 1)];
    private int mHead;
    private int mTail;

    /// <summary>
    /// The live storage, not a copy. Growth and Compact replace the array, so fetch it again after
    /// either.
    /// </summary>
    public byte[] GetBuffer() => mBuffer;

    public int GetSize() => mTail - mHead;

    public bool IsEmpty() => mHead == mTail;

    public int GetHead() => mHead;

    public int GetTail() => mTail;

    public void EnsureFreeSpace(int size)
    {
        if (mBuffer.Length - mTail < size)
        {
            // Grows by half or by the size asked for, whichever is more: 100 bytes with 20 wanted
            // become 150, with 80 wanted 180.
            Array.Resize(ref mBuffer, mBuffer.Length + Math.Max(mBuffer.Length / 2, size));
        }
    }

    public bool Remove(int count)
    {
        if (count < 0 || GetSize() < count)
        {
            return false;
        }

        mHead += count;
        return true;
    }

    /// <summary>Counts bytes that the caller has written into the storage.</summary>
    public void AddTail(int count)
    {
        EnsureFreeSpace(count);
        mTail += count;
    }

    /// <summary>Gives the room in front of the head back.</summary>
    public void Compact()
    {
        if (mHead > 0)
        {
            // The new array is exactly as long as the unread bytes, so the next write has to grow
            // it.
            mBuffer = mBuffer[mHead..mTail];
            (mHead, mTail) = (0, mTail - mHead);
        }
    }

    public bool Write(byte value) => Write([value], 0, 1);

    public bool Write(byte[] bytes, int startIndex, int length)
    {
        // Subtracting, rather than adding startIndex and length, cannot overflow here.
        if (bytes == null || startIndex < 0 || length < 0 || startIndex > bytes.Length - length)
        {
            return false;
        }

        EnsureFreeSpace(length);
        bytes.AsSpan(startIndex, length).CopyTo(mBuffer.AsSpan(mTail));
        mTail += length;
        return true;
    }

    public bool Write(uint value) => Write(EncodingUtils.UIntToBytes(value), 0, 4);

    public bool Write(int value) => Write((uint)value);

    public void WritePackedValue(uint value)
    {
        EnsureFreeSpace(5);
        mTail += EncodingUtils.PackUInt32(value, mBuffer, mTail);
    }

    public bool Read(out byte value)
    {
        // On an empty buffer the value is 0 and Remove refuses, which makes the result false.
        value = IsEmpty() ? (byte)0 : mBuffer[mHead];
        return Remove(1);
    }

    public bool Read(out uint value)
    {
        value = 0;
        return GetSize() >= 4 && EncodingUtils.BytesToUInt(mBuffer, mHead, ref value) && Remove(4);
    }

    public bool Read(out int value)
    {
        var isRead = Read(out uint bits);
        value = (int)bits;
        return isRead;
    }

    public bool ReadPackedValue(out uint value) => EncodingUtils.UnpackUInt32(mBuffer.AsSpan(mHead, GetSize()), out value) is > 0 and var size && Remove(size);
}
