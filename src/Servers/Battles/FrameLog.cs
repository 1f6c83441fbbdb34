using System.Buffers;
using System.Collections.Generic;
using Brindlex.Net;

namespace Gravenmoor.Servers;

/// <summary>All frames of a battle, so that whoever comes back can catch up from any of them.</summary>
public sealed class FrameLog
{
    /// <summary>About three hours of four busy players.</summary>
    private const int mostBytes = 64 << 20;

    private readonly ArrayBufferWriter<byte> bytes = new();

    /// <summary>Where each frame ends, from frame 0, which is none.</summary>
    private readonly List<int> ends = [0];

    /// <summary>Number of the newest frame; the first is 1.</summary>
    public uint Newest => (uint)ends.Count - 1;

    /// <summary>Bytes of memory.</summary>
    public int Held => bytes.Capacity;

    public bool IsFull => bytes.WrittenCount > mostBytes;

    public void Add(List<byte[]> entries)
    {
        FrameCodec.Write(bytes, Newest + 1, entries);
        ends.Add(bytes.WrittenCount);
    }

    /// <summary>Of the frames after one of them, up to another.</summary>
    public int BytesBetween(uint frame, uint last) => ends[(int)last] - ends[(int)frame];

    /// <summary>The frames after one of them, as many as fit; at least one.</summary>
    /// <param name="last">The last frame of these.</param>
    public byte[] After(uint frame, int fit, out uint last)
    {
        var start = ends[(int)frame];
        last = frame + 1;
        while (last < Newest && ends[(int)last + 1] - start <= fit)
        {
            last++;
        }

        return bytes.WrittenSpan[start..ends[(int)last]].ToArray();
    }
}
