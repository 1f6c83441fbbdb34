using System.Collections.Generic;
using System.IO;
using System.Text;
using Common;

namespace OvPathfinding;

/// <summary>The header of a piece of a map file; a chunk may hold other chunks.</summary>
public readonly record struct Chunk(uint Id, ushort Version, long Offset, uint Length)
{
    public const int HeaderSize = 14;

    public long End => Offset + HeaderSize + Length;

    public uint Checksum => MurMurHash3.Hash(Length, MurMurHash3.Hash(Version, MurMurHash3.Hash(Id, 0)));
}

/// <summary>Reads chunked data; the stream stays the caller's.</summary>
public sealed class StreamSerializer(Stream stream) : BinaryReader(stream, Encoding.UTF8, leaveOpen: true)
{
    private const int coordinateSize = 8;

    private readonly Stack<Chunk> open = [];

    /// <summary>A four-letter tag as the number that reads as these letters in the file.</summary>
    public static uint makeIdentifier(string tag)
    {
        var id = 0u;
        for (var i = tag.Length - 1; i >= 0; i--)
        {
            id = (id << 8) | tag[i];
        }

        return id;
    }

    /// <summary>Enters the next chunk. False for another tag, which is left unread, and for a newer version, which is skipped.</summary>
    public bool ReadChunkBegin(uint id, ushort maxVersion)
    {
        var start = BaseStream.Position;
        if (BaseStream.Length - start < Chunk.HeaderSize)
        {
            return false;
        }

        var chunk = new Chunk(ReadUInt32(), ReadUInt16(), start, ReadUInt32());
        var checksum = ReadUInt32();
        if (chunk.Id != id)
        {
            BaseStream.Position = start;
            return false;
        }

        Log.Assert(checksum == chunk.Checksum, $"the map chunk at byte {start} has a wrong checksum");
        if (chunk.End > BaseStream.Length)
        {
            throw new InvalidDataException($"the map data ends inside the chunk at byte {start}");
        }

        if (chunk.Version > maxVersion)
        {
            BaseStream.Position = chunk.End;
            return false;
        }

        open.Push(chunk);
        return true;
    }

    /// <summary>Leaves the chunk entered last, and skips what was not read of it.</summary>
    public void ReadChunkEnd()
    {
        var end = open.Pop().End;
        if (BaseStream.Position < end)
        {
            BaseStream.Position = end;
        }
    }

    public Coordinate ReadCoordinate() => new(ReadInt32(), ReadInt32());

    /// <summary>A count, then as many cells.</summary>
    public List<Coordinate> ReadCoordinates()
    {
        var count = ReadInt32();
        var room = (BaseStream.Length - BaseStream.Position) / coordinateSize;
        if (count < 0 || count > room)
        {
            throw new InvalidDataException($"the map data promises {count} cells and has room for {room}");
        }

        var cells = new List<Coordinate>(count);
        for (var i = 0; i < count; i++)
        {
            cells.Add(ReadCoordinate());
        }

        return cells;
    }
}
