/*
 * Stores battle frames in a stream, or plays them back, as the constructor's flag decides. For
 * writing, WriteHead has to come before the first WriteFrame, because SplitHead expects the mark
 * at the very start. For reading, the whole stream is loaded at once, and ReadFrame moves position
 * through it frame by frame.
 */
using System;
using System.Buffers;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.IO;
using Common;

namespace Brindlex.Net;

/// <summary>A recorded battle: a mark, a head, then every frame that was run.</summary>
internal sealed class RecordFile : IDisposable
{
    private const int maxHeadLength = 16 * 1024 * 1024;

    private readonly Stream stream;
    private readonly ArrayBufferWriter<byte> buffer = new();
    private readonly byte[] frames;
    /// <summary>
    /// Null when writing or when the file failed the checks in SplitHead; ReadFrame then yields
    /// nothing.
    /// </summary>
    private readonly byte[] head;
    private int position;
    private bool isFull;

    public RecordFile(Stream stream, bool read)
    {
        this.stream = stream;
        if (!read)
        {
            return;
        }

        using var all = new MemoryStream();
        stream.CopyTo(all);
        frames = all.ToArray();
        head = SplitHead();
    }

    private static ReadOnlySpan<byte> Mark => "GVR1"u8;

    public void WriteHead(ReadOnlySpan<byte> bytes)
    {
        Span<byte> length = stackalloc byte[4];
        BinaryPrimitives.WriteInt32LittleEndian(length, bytes.Length);
        Write(Mark);
        Write(length);
        Write(bytes);
    }

    public byte[] ReadHead() => head;

    public void WriteFrame(uint number, List<byte[]> entries)
    {
        if (!isFull)
        {
            // The buffer is reused; without the reset, each frame would be written again with
            // every later one.
            buffer.ResetWrittenCount();
            FrameCodec.Write(buffer, number, entries);
            Write(buffer.WrittenSpan);
        }
    }

    /// <summary>Fills the list with the next frame's entries; nothing at the end, or where the file is cut off.</summary>
    public List<byte[]> ReadFrame(List<byte[]> entries)
    {
        var rest = frames.AsSpan(position);
        ReadOnlySpan<byte> data = rest;
        // TryRead moves data only on success, so a cut-off frame leaves position alone and later
        // calls end here too.
        if (head == null || !FrameCodec.TryRead(ref data, out _, entries))
        {
            return null;
        }

        // The bytes consumed: a frame with one entry of 3 bytes takes 6 + 2 + 3 = 11.
        position += rest.Length - data.Length;
        return entries;
    }

    public void Dispose()
    {
        try
        {
            stream.Dispose();
        }
        catch (IOException e)
        {
            End(e);
        }
    }

    private void Write(ReadOnlySpan<byte> bytes)
    {
        try
        {
            if (!isFull)
            {
                stream.Write(bytes);
            }
        }
        catch (IOException e)
        {
            End(e);
        }
    }

    /// <summary>A full disk ends the record, not the battle.</summary>
    private void End(IOException reason)
    {
        // From here on Write and WriteFrame do nothing, so later frames cannot follow a gap.
        isFull = true;
        Log.Warning("The battle is not recorded any further: " + reason.Message);
    }

    private byte[] SplitHead()
    {
        var start = Mark.Length + 4;
        if (frames.Length < start || !frames.AsSpan().StartsWith(Mark))
        {
            return null;
        }

        var length = BinaryPrimitives.ReadInt32LittleEndian(frames.AsSpan(Mark.Length));
        // Checked before slicing, so a damaged length gives no head instead of an exception.
        if (length is < 0 or > maxHeadLength || length > frames.Length - start)
        {
            return null;
        }

        // With a head of 5 bytes, start is 8 and the first frame begins at 13.
        position = start + length;
        return frames[start..position];
    }
}
