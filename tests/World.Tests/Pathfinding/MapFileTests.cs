using System;
using System.IO;
using System.Linq;
using System.Text;
using OvPathfinding;
using Xunit;

namespace World.Tests.Pathfinding;

public class MapFileTests
{
    private static readonly string[] room = ["..#.", "....", "#..."];

    [Fact]
    public void HeadersCarryTheirPublishedChecksum()
    {
        var id = Map.PATHFINDING_MAP_CHUNK_ID;
        Assert.Equal("PFMP", Encoding.ASCII.GetString(BitConverter.GetBytes(id)));
        Assert.Equal(405752024u, new Chunk(id, 1, 0, 0).Checksum);
        Assert.Equal(1049046623u, new Chunk(id, 1, 0, 100).Checksum);
        Assert.Equal(2263239205u, MurMurHash3.HashBytes("abc"u8, 0));
    }

    [Fact]
    public void ASavedMapLoadsAsItWas()
    {
        var map = new PathfindingMap();
        Assert.True(map.Load(new MemoryStream(Saved())));
        map.Build();
        Assert.Equal(0.5f, map.CellLength);
        Assert.Equal(room, DrawnMap.Draw(map));
        Assert.Equal(DrawnMap.Wall, map.GetMask(Coordinate.zero));
    }

    [Fact]
    public void ASecondFileGrowsTheMapAndKeepsItsCellLength()
    {
        var more = new Map();
        more.Init(2, new Coordinate(-2, 0), new Coordinate(1, 5));
        more.ED_AllocateCollision();
        var map = new Map();
        map.Load(new MemoryStream(Saved()));
        Assert.True(map.Load(new MemoryStream(Save(more))));
        Assert.Equal(0.5f, map.CellLength);
        Assert.Equal(new Coordinate(6, 6), map.BoundingBox.Dimension);
    }

    [Fact]
    public void ForeignDataLoadsNothing()
    {
        var stream = new MemoryStream(Encoding.ASCII.GetBytes("this is no map file at all"));
        Assert.False(new Map().Load(stream));
        Assert.Equal(0, stream.Position);
        Assert.False(new Map().Load(new MemoryStream()));
    }

    [Fact]
    public void EveryTruncatedFileIsRefused()
    {
        var file = Saved();
        for (var length = Chunk.HeaderSize; length < file.Length; length++)
        {
            Assert.Throws<InvalidDataException>(() => new Map().Load(new MemoryStream(file, 0, length)));
        }
    }

    [Fact]
    public void DamagedFilesAreRefusedOrLoadWithoutHarm()
    {
        var file = Saved();
        for (var i = Chunk.HeaderSize; i < file.Length; i++)
        {
            var damaged = file.ToArray();
            damaged[i] ^= 0xFF;
            try
            {
                var map = new PathfindingMap();
                map.Load(new MemoryStream(damaged));
                map.Build();
            }
            catch (Exception e)
            {
                Assert.True(e is InvalidDataException or EndOfStreamException, $"byte {i}: {e}");
            }
        }
    }

    private static byte[] Saved() => Save(DrawnMap.Describe(new Map(), 0.5f, room));

    private static byte[] Save(Map map)
    {
        var stream = new MemoryStream();
        map.Save(stream);
        return stream.ToArray();
    }
}
