/*
 * Pins the binary format of tables and records down to the byte: what is written, how fields are
 * read and how damaged data is refused. Expected bytes come from a string written by hand and from
 * protobuf-net, which is given the same field numbers at run time. The reading tests turn hex into
 * data through Bytes and use the types of SampleTables.
 */
using System;
using System.IO;
using System.Linq;
using Brindlex.Table;
using ProtoBuf.Meta;
using Xunit;

namespace Tables.Tests.Format;

public class WireFormatTests
{
    /// <summary>
    /// Gives each column a value, among them those that are easily lost: negative numbers, empty
    /// texts and lists, zeros inside lists and a record without content. The text of 200 letters
    /// needs a length of two bytes.
    /// </summary>
    private static readonly Everything Full = new()
    {
        Chapter = -1, Mood = Mood.Angry, Third = 300, Ratio = 1.5f, Flag = true, Fourth = int.MinValue, Text = "灰 moor",
        Pair = new Pair { ID = 7, Text = new string('x', 200), Values = [1, 2] },
        Pairs = [new Pair { Values = [] }, new Pair { ID = 2, Text = "" }],
        Texts = ["", "b"], Ratios = [0f, -2f], Moods = [Mood.Calm, Mood.Angry], Far = 0.25f, Farther = 5,
        Flags = [false, true], FarPair = new Pair(), Large = 3000000000,
    };

    [Fact]
    public void ATableFileIsWrittenByteByByte()
    {
        var file = new PackageArray
        {
            Keys = [7, 300],
            Items = [new Package { ID = 7, Name = "ab", Items = [1001], ItemNumber = [2] }, new Package { ID = 300 }],
            TableHash = PackageManager.TableTash,
        };
        // Each entry of a list has its own field key. 300 is 2 * 128 + 44, so it becomes AC 02,
        // the low seven bits first with the high bit set. 120B announces the first row with 11
        // bytes, and 1A20 the 32 characters of the hash. Absent names and lists of the second row
        // take no bytes.
        var expected = "0807" + "08AC02" + "120B" + "08071202616218E9072002" + "1203" + "08AC02" + "1A20"
            + Convert.ToHexString("3C654C303A5E2BDCFCD52EE6A44ADF13"u8);
        var bytes = PackageArray.SerializeToBytes(file);
        Assert.Equal(expected, Convert.ToHexString(bytes));
        Assert.Equal(57, bytes.Length);
        Assert.Equal(expected, Convert.ToHexString(PackageArray.SerializeToBytes(PackageArray.Deserialize(bytes))));
    }

    [Fact]
    public void RecordsAreWhatAnIndependentSerializerWrites()
    {
        var model = RuntimeTypeModel.Create();
        Describe(typeof(Pair), 1, 2, 3);
        Describe(typeof(Everything), 1, 2, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 16, 21, 22, 23, 24);
        Describe(typeof(Message), 1, 2, 3, 4, 5, 6);
        var message = new Message
        {
            Pairs = new() { [3] = new Pair { ID = 1 }, [-4] = new Pair { Values = [5] } },
            Set = [9, 8], Texts = new() { ["a"] = "b" }, Data = [1, 2, 3], Id = ulong.MaxValue, Time = 0.1,
        };

        Assert.Equal(Other(Full), Convert.ToHexString(Everything.SerializeToBytes(Full)));
        // Even a new record has bytes: numbers are written when they are 0, while absent texts and
        // lists are left out.
        Assert.Equal(Other(new Everything()), Convert.ToHexString(Everything.SerializeToBytes(new Everything())));
        Assert.Equal(Other(Full), Convert.ToHexString(Everything.SerializeToBytes(Everything.Deserialize(Everything.SerializeToBytes(Full)))));
        Assert.Equal(Other(message), Convert.ToHexString(Message.SerializeToBytes(message)));
        // The bytes of sets and dictionaries depend on the order of their entries, so this also
        // shows that reading keeps that order.
        Assert.Equal(Other(message), Convert.ToHexString(Message.SerializeToBytes(Message.Deserialize(Message.SerializeToBytes(message)))));

        // Tells protobuf-net the field numbers of a type. They are paired with the properties by
        // position, which relies on reflection listing these in the order of declaration. The
        // count check catches a column added without a number here.
        void Describe(Type type, params int[] fields)
        {
            var meta = model.Add(type, false);
            // Sum drops out because it has no setter, and Cache by its name, as neither is a
            // column.
            var columns = type.GetProperties().Where(p => p.CanWrite && p.DeclaringType == type && p.Name != "Cache").ToList();
            Assert.Equal(fields.Length, columns.Count);
            for (var i = 0; i < fields.Length; i++)
            {
                var field = meta.AddField(fields[i], columns[i].Name);
                field.IsPacked = false;
                // Makes protobuf-net write value types even when they are 0, as the format under
                // test does.
                field.IsRequired = columns[i].PropertyType.IsValueType;
            }
        }

        string Other(object record)
        {
            using var stream = new MemoryStream();
            model.Serialize(stream, record);
            return Convert.ToHexString(stream.ToArray());
        }
    }

    [Theory]
    [InlineData("", 0, null, "")] // numbers 0, texts absent, lists empty
    [InlineData("0805 0806", 6, null, "")]
    [InlineData("0885 8080 8010", 5, null, "")] // 2^32 + 5 keeps its low half
    [InlineData("8800 05 1200", 0, "", "")] // a low field with a long key does not count
    [InlineData("1807 1808 1A02 0102", 0, null, "7,8")] // nor does a packed list
    [InlineData("0D 00000000 0A 01 61 0805", 5, null, "")] // a known field of another wire type
    [InlineData("F801 8001 F901 0000000000000000 FA01 02 AAAA FD01 00000000 2005 0803", 3, null, "")] // unknown fields
    public void FieldsAreReadBySettledRules(string hex, int id, string text, string values)
    {
        var pair = Pair.Deserialize(Bytes(hex));
        // Join throws on null, so this also demands a list from a record that had no values.
        Assert.Equal((id, text, values), (pair.ID, pair.Text, string.Join(',', pair.Values)));
    }

    [Fact]
    public void ARepeatedRecordIsMerged()
    {
        // Field 10 twice: ID 7, text "a", value 1; then only value 2.
        var row = Everything.Deserialize(Bytes("52 07 0807 1201 61 1801 52 02 1802"));
        // The second record brings no ID, and the number falls back from 7 to 0, while the text
        // stays and the values are joined.
        Assert.Equal((0, "a", "1,2"), (row.Pair.ID, row.Pair.Text, string.Join(',', row.Pair.Values)));
    }

    /// <summary>
    /// The tenth byte of a 64-bit number has room for one bit, so 02 is too much there; the fifth
    /// byte of a length has room for four, so 10 is. For a text the message names the missing
    /// bytes, 5 announced less 2 present making 3, but for a record the announced 5.
    /// </summary>
    [Theory]
    [InlineData("00", "Invalid field id: 0, something went wrong in the stream", 1)]
    [InlineData("8000", "Invalid field id: 0, something went wrong in the stream", 2)]
    [InlineData("08", "Stream ended too early", 1)]
    [InlineData("08 80808080808080808002", "Got larger VarInt than 64 bit unsigned", 11)]
    [InlineData("4A 8080808010", "Got larger VarInt than 32bit unsigned", 6)]
    [InlineData("4A 05 6162", "Expected 3 got 2", 2)]
    [InlineData("3802", "Invalid boolean value", 2)]
    [InlineData("35 0000", "Expected 4 got 2", 1)]
    [InlineData("0B", "Unknown wire type: 3", 1)]
    [InlineData("52 01 08 05", "Read past max limit", 3)]
    [InlineData("52 05 08 05", "Expected 5 got 2", 2)]
    [InlineData("FA01 FFFFFFFF0F 00", "Expected 4294967295 got 1", 7)] // a skip never leaves the data
    public void DamagedDataIsRefusedWithItsOffset(string hex, string message, int offset)
    {
        var error = Assert.Throws<WireFormatException>(() => Everything.Deserialize(Bytes(hex)));
        Assert.Equal((message, offset), (error.Message, error.Offset));
    }

    [Fact]
    public void StreamsCarryRecordsBehindEachOther()
    {
        using var stream = new MemoryStream();
        Everything.SerializeLengthDelimited(stream, Full);
        Pair.SerializeLengthDelimited(stream, new Pair { ID = 4 });
        // Written without a length, this record is read up to the end of the stream, so it has to
        // be the last.
        Pair.Serialize(stream, new Pair { ID = 5 });
        stream.Position = 0;
        Assert.Equal(Everything.SerializeToBytes(Full), Everything.SerializeToBytes(Everything.DeserializeLengthDelimited(stream)));
        Assert.Equal(4, Pair.DeserializeLengthDelimited(stream).ID);
        Assert.Equal(5, Pair.Deserialize(stream).ID);
        stream.Position = 0;
        Assert.Throws<WireFormatException>(() => Pair.DeserializeLength(stream, int.MaxValue));
        Assert.Throws<WireFormatException>(() => Pair.DeserializeLength(stream, -1));

        // The length allows one byte, which is the field key. The value behind it is in the stream
        // but outside the record, so reading it is refused.
        using var runsOn = new MemoryStream(Bytes("01 08 05"));
        Assert.Equal("Read past max limit", Assert.Throws<WireFormatException>(() => Pair.DeserializeLengthDelimited(runsOn)).Message);
    }

    /// <summary>
    /// The spaces only part the fields for the reader and have to go, as FromHexString throws on
    /// them.
    /// </summary>
    private static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));
}
