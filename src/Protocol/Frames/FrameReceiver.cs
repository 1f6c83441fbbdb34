using System;
using System.Buffers;
using System.Collections.Generic;
using System.IO;
using System.Threading;

namespace Brindlex.Net;

public enum FrameReceiverWorkMode : byte
{
    E_NONE = 0,
    E_ONLINE = 1,
    E_OFFLINE = 2,
    E_REPLAY = 3,
}

/// <summary>
/// Where the logic frames of a battle come from: local commands bundled at the frame rate, the numbered frames of the
/// battle server, or a record file. Server frames may arrive on another thread.
/// </summary>
public sealed class FrameReceiver : IDisposable
{
    /// <summary>Nobody stays on a floor for a day.</summary>
    private const uint mostRetold = 30 * 60 * 60 * 24;

    private readonly Lock gate = new();
    private readonly FrameReceiverWorkMode mode;
    private readonly uint frameRate;
    private readonly RecordFile record;

    /// <summary>Frames ready to run, in order.</summary>
    private readonly Queue<List<byte[]>> ready = [];

    /// <summary>Server frames that wait for one before them.</summary>
    private readonly Dictionary<uint, List<byte[]>> early = [];

    private readonly Stack<List<byte[]>> spare = [];
    private List<byte[]> added = [];
    private List<byte[]> current = [];
    private ulong milliseconds;
    private ulong framesDue;

    /// <summary>Number of the newest frame that is ready or taken.</summary>
    private uint newest;

    private uint taken;

    /// <summary>The frames since a moment of the battle, from which it can be played again; none while nobody needs them.</summary>
    private ArrayBufferWriter<byte> notes;

    /// <summary>Up to this frame everything comes from notes, and the clock stands still.</summary>
    private uint retold;

    /// <param name="stream">The record file: written while playing, read in a replay; may be none while playing.</param>
    public FrameReceiver(FrameReceiverWorkMode mode, Stream stream, uint frameRate)
    {
        this.mode = mode;
        this.frameRate = frameRate;
        record = stream == null ? null : new RecordFile(stream, mode == FrameReceiverWorkMode.E_REPLAY);
    }

    /// <summary>The next frame will be the one after this.</summary>
    public void ResetTo(uint frame)
    {
        lock (gate)
        {
            newest = taken = frame;
            ready.Clear();
            early.Clear();
        }
    }

    /// <summary>Takes a server message of one frame or more; answers the newest frame up to which none is missing.</summary>
    public int UnpackServerFrame(byte[] data, int start, int length)
    {
        ReadOnlySpan<byte> rest = data.AsSpan(start, length);
        lock (gate)
        {
            while (rest.Length > 0)
            {
                var entries = NewList();
                if (!FrameCodec.TryRead(ref rest, out var number, entries))
                {
                    break;
                }

                if (number > newest)
                {
                    early.TryAdd(number, entries);
                }
            }

            while (early.Remove(newest + 1, out var next))
            {
                newest++;
                ready.Enqueue(next);
            }

            return (int)newest;
        }
    }

    /// <summary>Moves the receiver's clock; offline and in a replay frames become ready with it.</summary>
    public void Update(uint elapsedMilliseconds)
    {
        if (mode == FrameReceiverWorkMode.E_ONLINE)
        {
            return;
        }

        if (taken < retold)
        {
            return;
        }

        milliseconds += elapsedMilliseconds;
        lock (gate)
        {
            for (var due = milliseconds * frameRate / 1000; framesDue < due; framesDue++)
            {
                if (mode == FrameReceiverWorkMode.E_OFFLINE)
                {
                    ready.Enqueue(added);
                    added = NewList();
                    newest++;
                }
                else if (record.ReadFrame(NewList()) is { } frame)
                {
                    ready.Enqueue(frame);
                    newest++;
                }
            }
        }
    }

    /// <summary>How much of the time until the next frame has passed. A server's frames come when they come: 1.</summary>
    public float NextFrameShare => mode == FrameReceiverWorkMode.E_ONLINE ? 1 : milliseconds * frameRate % 1000 / 1000f;

    public int GetLeftFrameCount()
    {
        lock (gate)
        {
            return ready.Count;
        }
    }

    /// <summary>The entries of the next frame, valid until the next call; nothing when none is ready.</summary>
    public List<byte[]> GetNextFrameData()
    {
        lock (gate)
        {
            if (!ready.TryDequeue(out var next))
            {
                return null;
            }

            current.Clear();
            spare.Push(current);
            current = next;
            taken++;
        }

        if (mode != FrameReceiverWorkMode.E_REPLAY)
        {
            record?.WriteFrame(taken, current);
            Note();
        }

        return current;
    }

    /// <summary>Begins to note frames, with the one that is being run; 0 stands for the start of the battle.</summary>
    public void BeginNotes()
    {
        notes = mode == FrameReceiverWorkMode.E_OFFLINE ? new ArrayBufferWriter<byte>() : null;
        if (notes != null)
        {
            FrameCodec.Write(notes, taken, current);
        }
    }

    public void EndNotes() => notes = null;

    public bool TakesNotes => notes != null;

    /// <summary>What was noted; nothing while nothing is.</summary>
    public byte[] ReadNotes() => notes?.WrittenSpan.ToArray();

    /// <summary>Puts noted frames before all that is to come; false for what are no notes.</summary>
    /// <param name="last">Up to this frame; behind the notes nobody gave a command.</param>
    /// <param name="before">The frame before the first.</param>
    public bool TryRetell(ReadOnlySpan<byte> frames, uint last, out uint before)
    {
        before = 0;
        var entries = NewList();
        if (!FrameCodec.TryRead(ref frames, out var first, entries) || last <= first || last - first > mostRetold)
        {
            return false;
        }

        before = Math.Max(first, 1) - 1;
        ResetTo(before);
        lock (gate)
        {
            if (first > 0)
            {
                ready.Enqueue(entries);
                newest++;
                entries = NewList();
            }

            while (FrameCodec.TryRead(ref frames, out var number, entries) && number <= last)
            {
                Fill(number - 1);
                ready.Enqueue(entries);
                newest++;
                entries = NewList();
            }

            Fill(last);
        }

        retold = last;
        return true;

        void Fill(uint until)
        {
            for (; newest < until; newest++)
            {
                ready.Enqueue(NewList());
            }
        }
    }

    /// <summary>Queues a local command for the next frame.</summary>
    public void AddProtocol(byte[] entry) => added.Add(entry);

    public void WriteRecordFileHead(ReadOnlySpan<byte> head) => record?.WriteHead(head);

    /// <summary>The head of the file being replayed; nothing when it is no record file.</summary>
    public byte[] ReadRecordFileHead() => record?.ReadHead();

    public void Dispose() => record?.Dispose();

    /// <summary>Frames without a command need no note.</summary>
    private void Note()
    {
        if (notes != null && current.Count > 0)
        {
            FrameCodec.Write(notes, taken, current);
        }
    }

    private List<byte[]> NewList() => spare.TryPop(out var list) ? list : [];
}
