/*
 * Turns the description of a map into bytes and back. Load takes the size first, then the
 * collisions, then the cost groups, which sit inside the list chunk; Save writes the same fields
 * in the same order, so the two must change together. Loading adds to what is there: a further
 * file widens the base box and appends its collisions. Collision ids are not stored. Cells are
 * laid out only by a later Build.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Text;

namespace OvPathfinding;

/// <summary>
/// Map files: little-endian chunks, a map ("PFMP") with its list ("CLLS") of collisions ("COLI"), then the cost groups.
/// </summary>
public partial class Map
{
    public const ushort PATHFINDING_MAP_CHUNK_VERSION = 1;
    public const ushort PATHFINDING_COLLISION_LIST_CHUNK_VERSION = 1;
    public const ushort PATHFINDING_COLLISION_CHUNK_VERSION = 1;

    public static readonly uint PATHFINDING_MAP_CHUNK_ID = StreamSerializer.makeIdentifier("PFMP");
    public static readonly uint PATHFINDING_COLLISION_LIST_CHUNK_ID = StreamSerializer.makeIdentifier("CLLS");
    public static readonly uint PATHFINDING_COLLISION_CHUNK_ID = StreamSerializer.makeIdentifier("COLI");

    /// <summary>Adds a file to this map. False when it is no map file of a known version; damaged data throws.</summary>
    public bool Load(Stream stream)
    {
        using var reader = new StreamSerializer(stream);
        if (!reader.ReadChunkBegin(PATHFINDING_MAP_CHUNK_ID, PATHFINDING_MAP_CHUNK_VERSION))
        {
            return false;
        }

        ReadSize(reader);
        if (!reader.ReadChunkBegin(PATHFINDING_COLLISION_LIST_CHUNK_ID, PATHFINDING_COLLISION_LIST_CHUNK_VERSION))
        {
            return false;
        }

        for (var left = reader.ReadUInt16(); left > 0; left--)
        {
            ReadCollision(reader);
        }

        for (var left = reader.ReadUInt16(); left > 0; left--)
        {
            var cost = reader.ReadSingle();
            var mask = reader.ReadUInt32();
            // Written as a negation so that NaN is refused too; cost < 0 would let it through.
            if (!(cost >= 0))
            {
                // A search would walk in circles for it.
                throw new InvalidDataException($"ground type {mask} of the map data costs {cost}");
            }

            // Groups from files loaded earlier into this map count as well.
            if (!AddCostGroup(mask, cost, reader.ReadCoordinates()))
            {
                throw new InvalidDataException($"the map data has two cost groups for ground type {mask}");
            }
        }

        // The inner chunk ends first: the list, then the map.
        reader.ReadChunkEnd();
        reader.ReadChunkEnd();
        mDirty = true;
        return true;
    }

    /// <summary>Writes the map as described so far; the stream must be able to seek.</summary>
    public void Save(Stream stream)
    {
        // The stream stays open, as it belongs to the caller.
        using var writer = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        WriteChunk(writer, PATHFINDING_MAP_CHUNK_ID, PATHFINDING_MAP_CHUNK_VERSION, () =>
        {
            writer.Write(CellLength);
            WriteBox(writer, mBoxBase);
            WriteChunk(writer, PATHFINDING_COLLISION_LIST_CHUNK_ID, PATHFINDING_COLLISION_LIST_CHUNK_VERSION, () =>
            {
                // The count has 16 bits. Unchecked, 65536 collisions would be written as 0; this
                // throws instead.
                writer.Write(checked((ushort)mCollisions.Count));
                // Insertion order matters: where collisions share a cell, Build lets the mask of
                // the later one stand.
                foreach (var collision in mCollisions.Values)
                {
                    WriteChunk(writer, PATHFINDING_COLLISION_CHUNK_ID, PATHFINDING_COLLISION_CHUNK_VERSION, () => WriteCollision(writer, collision));
                }

                writer.Write(checked((ushort)mCoordsCanPass.Count));
                foreach (var (mask, group) in mCoordsCanPass)
                {
                    writer.Write(group.cost);
                    writer.Write(mask);
                    WriteCoordinates(writer, group.coords);
                }
            });
        });
    }

    private void ReadSize(StreamSerializer reader)
    {
        var cellLength = reader.ReadSingle();
        var box = new CoordBoundingBox(reader.ReadCoordinate(), reader.ReadCoordinate());
        // Must come before the box is taken over. It also refuses corners in the wrong order,
        // whose width or height falls below 1.
        CheckSize(box);
        if (mInitialized)
        {
            // The cell length was set by the first Init and stays; the one read here only moves
            // the reader on.
            mBoxBase.Extent(box);
        }
        else if (cellLength > 0 && float.IsFinite(cellLength))
        {
            Init(cellLength, box.mMin, box.mMax);
        }
        else
        {
            throw new InvalidDataException("the cells of the map data have no size");
        }
    }

    private void ReadCollision(StreamSerializer reader)
    {
        var start = reader.BaseStream.Position;
        if (!reader.ReadChunkBegin(PATHFINDING_COLLISION_CHUNK_ID, PATHFINDING_COLLISION_CHUNK_VERSION))
        {
            // Newer collisions are passed over; anything else would be read again as the cost groups.
            if (reader.BaseStream.Position == start)
            {
                throw new InvalidDataException($"the map data has no collision at byte {start}");
            }

            return;
        }

        var collision = new OvCollision();
        // False stands for a collision without cells: nothing else follows in its chunk, but it
        // still joins the map.
        if (reader.ReadBoolean())
        {
            var box = new CoordBoundingBox(reader.ReadCoordinate(), reader.ReadCoordinate());
            collision.Mask = reader.ReadUInt32();
            collision.FillCoords(reader.ReadCoordinates(), box);
        }

        mCollisions.Add(collision.Id, collision);
        reader.ReadChunkEnd();
    }

    private static void WriteCollision(BinaryWriter writer, OvCollision collision)
    {
        // A null list and an empty one are written alike, as a lone false without box or mask.
        var hasCells = collision.Coordinates is { Count: > 0 };
        writer.Write(hasCells);
        if (hasCells)
        {
            WriteBox(writer, collision.CoordBox);
            writer.Write(collision.Mask);
            WriteCoordinates(writer, collision.Coordinates);
        }
    }

    private static void WriteBox(BinaryWriter writer, CoordBoundingBox box)
    {
        WriteCoordinate(writer, box.mMin);
        WriteCoordinate(writer, box.mMax);
    }

    private static void WriteCoordinates(BinaryWriter writer, List<Coordinate> cells)
    {
        writer.Write(cells.Count);
        foreach (var cell in cells)
        {
            WriteCoordinate(writer, cell);
        }
    }

    private static void WriteCoordinate(BinaryWriter writer, Coordinate c)
    {
        writer.Write(c.X);
        writer.Write(c.Y);
    }

    /// <summary>
    /// The length is known only after the payload, so room for the header is skipped and filled in
    /// afterwards. Chunks can nest because each call keeps its own start. The length leaves out the
    /// header: a chunk at 100 with a payload of 20 bytes ends at 120 + HeaderSize and stores 20.
    /// </summary>
    private static void WriteChunk(BinaryWriter writer, uint id, ushort version, Action writePayload)
    {
        var start = writer.BaseStream.Position;
        writer.BaseStream.Position = start + Chunk.HeaderSize;
        writePayload();
        var end = writer.BaseStream.Position;
        var chunk = new Chunk(id, version, start, checked((uint)(end - start - Chunk.HeaderSize)));
        writer.BaseStream.Position = start;
        writer.Write(chunk.Id);
        writer.Write(chunk.Version);
        writer.Write(chunk.Length);
        writer.Write(chunk.Checksum);
        // Back behind the payload, or whatever is written next would overwrite it.
        writer.BaseStream.Position = end;
    }
}
