/*
 * Checks how table managers load their files and find rows, with small tables built in memory. The
 * static constructor puts them in front of Resources.Source before a test first asks for a
 * manager's Instance, which loads the table and then stays the same object. Three of the tables
 * are wrong on purpose, each in its own way.
 */
using System.Collections.Generic;
using System.IO;
using Brindlex.Table;
using Common;
using Xunit;

namespace Tables.Tests.Format;

public class TableManagerTests
{
    static TableManagerTests()
    {
        // Rows are found by Keys and not by their own properties: the Everything rows carry only a
        // text. Its first key holds Chapter 2 in the low 32 bits, Mood 1 from bit 32, Third 3 from
        // bit 48 and Fourth 5 from bit 56.
        var files = new Dictionary<string, byte[]>
        {
            ["TableData/Package"] = PackageArray.SerializeToBytes(new PackageArray
            {
                Keys = [1, 2, 1, -5],
                Items = [new() { ID = 1, Name = "first" }, new() { ID = 2 }, new() { ID = 1, Name = "last" }, new() { ID = -5 }],
                TableHash = PackageManager.TableTash,
            }),
            ["TableData/Everything"] = EverythingArray.SerializeToBytes(new EverythingArray
            {
                Keys = [0x0503_0001_0000_0002, -1],
                Items = [new() { Text = "found" }, new() { Text = "negative" }],
                TableHash = EverythingManager.TableTash,
            }),
            ["TableData/CutShort"] = [0x08, 0x01, 0x12, 0x09, 0x08],
            ["TableData/OtherColumns"] = OtherColumnsArray.SerializeToBytes(new OtherColumnsArray()),
            ["TableData/KeyWithoutRow"] = KeyWithoutRowArray.SerializeToBytes(new KeyWithoutRowArray { Keys = [1], TableHash = KeyWithoutRowManager.TableTash }),
        };
        Resources.Source = new WithFiles(files, Resources.Source);
    }

    [Fact]
    public void RowsAreFoundByKeyAndKeptInFileOrder()
    {
        var table = PackageManager.Instance;
        Assert.Equal(["first", null, "last", null], table.GetAllItem().ConvertAll(row => row.Name));
        // Key 1 stands there twice: the later row wins the look-up, though GetAllItem keeps both.
        Assert.Equal("last", table.GetItem(1).Name);
        Assert.Equal(-5, table.GetItem(-5).ID);
        Assert.Null(table.GetItem(3));
        Assert.Same(table, PackageManager.Instance);
    }

    [Fact]
    public void UpToFourValuesMakeOneKey()
    {
        Assert.Equal(0x3_0000_0002, TableKey.Of(2, 3));
        // Of the third value 16 bits count, of the fourth 8.
        Assert.Equal("found", EverythingManager.Instance.GetItem(2, Mood.Angry, 0x70003, 0x705).Text);
        Assert.Null(EverythingManager.Instance.GetItem(2, Mood.Calm, 3, 5));
        // As a 64-bit number -1 has all bits set, so the other three values change nothing in the
        // key.
        Assert.Equal("negative", EverythingManager.Instance.GetItem(-1, Mood.Angry, 3, 4).Text);
    }

    [Fact]
    public void DamagedAndForeignFilesAreRefusedEveryTime()
    {
        // The second round shows that a failed load leaves no half-made Instance for the next
        // caller.
        for (var i = 0; i < 2; i++)
        {
            // The file announces a row of 9 bytes and has one byte left. OtherColumns was written
            // without a TableHash, and KeyWithoutRow has a key but no row.
            Assert.Equal("Table CutShort, offset 4: Expected 9 got 1", Assert.Throws<WireFormatException>(() => CutShortManager.Instance).Message);
            Assert.Equal("表格结构与存储数据结构不一致，请检查！！", Assert.Throws<InvalidDataException>(() => OtherColumnsManager.Instance).Message);
            Assert.Contains("KeyWithoutRow", Assert.Throws<WireFormatException>(() => KeyWithoutRowManager.Instance).Message);
        }
    }

    /// <summary>
    /// Its own files go first and other paths go on to the former source, so tables that are not
    /// replaced here stay readable.
    /// </summary>
    private sealed class WithFiles(Dictionary<string, byte[]> files, IResourceSource rest) : IResourceSource
    {
        public bool Exists(string path) => files.ContainsKey(path) || rest.Exists(path);

        public byte[] ReadBytes(string path) => files.TryGetValue(path, out var file) ? file : rest.ReadBytes(path);
    }
}
