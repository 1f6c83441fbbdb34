/*
 * Checks the byte order, the making of room and the packed numbers of ByteBuffer. Bytes are
 * written at WriterIndex and read from ReaderIndex, and Readable is what lies between them.
 */
using System.Linq;
using Common;
using Xunit;
using ByteBuffer = MarlowNet.ByteBuffer;

namespace Gravenmoor.Online.Tests;

public class ByteBufferTests
{
    /// <summary>
    /// FF FE is 0xFEFF or -257 with the low byte first, and 0xFFFE or -2 with the high byte first.
    /// </summary>
    [Theory]
    [InlineData(true, new byte[] { 4, 3, 2, 1 }, -257)]
    [InlineData(false, new byte[] { 1, 2, 3, 4 }, -2)]
    public void NumbersFollowTheOrderOfTheBuffer(bool littleEndian, byte[] written, short read)
    {
        using var buffer = ByteBuffer.Allocate(4);
        buffer.IsLittleEndian = littleEndian;
        buffer.WriteUint(0x01020304);
        Assert.Equal(written, buffer.Readable.ToArray());
        Assert.Equal(0x01020304u, buffer.GetUint(0));
        buffer.Clear();
        buffer.WriteBytes([0xFF, 0xFE]);
        Assert.Equal(read, buffer.ReadShort());
    }

    [Fact]
    public void RoomIsFoundInFrontOfTheUnreadBytesBeforeTheBufferGrows()
    {
        var bytes = Enumerable.Range(0, 16000).Select(i => (byte)i).ToArray();
        using var buffer = ByteBuffer.Allocate(16384);
        buffer.WriteBytes(bytes);
        buffer.ReaderIndex = 12000;
        // Behind the 16,000 bytes only 384 are free, but with the 12,000 read ones there is room
        // for 10,240. So the 4000 unread bytes move to the front.
        buffer.EnsureWritableBytes(10240);
        Assert.Equal((0, 4000, 16384), (buffer.ReaderIndex, buffer.WriterIndex, buffer.RawBuffer.Length));
        Assert.Equal(bytes[12000..], buffer.Readable.ToArray());

        buffer.ReaderIndex = 100;
        // With 3900 unread bytes even moving would leave only 12,484, so the buffer grows and both
        // indices stay.
        buffer.EnsureWritableBytes(20000);
        Assert.Equal((100, 4000, 131072), (buffer.ReaderIndex, buffer.WriterIndex, buffer.RawBuffer.Length));
        Assert.Equal(bytes[12100..], buffer.Readable.ToArray());
    }

    /// <summary>
    /// 300 is 0x12C: the first byte is 0x80 with the high part 1, the second is 0x2C.
    /// </summary>
    [Theory]
    [InlineData(127u, new byte[] { 0x7F })]
    [InlineData(300u, new byte[] { 0x81, 0x2C })]
    [InlineData(0x4000u, new byte[] { 0xC0, 0x40, 0x00 })]
    [InlineData(0x0FFFFFFFu, new byte[] { 0xEF, 0xFF, 0xFF, 0xFF })]
    [InlineData(0xFFFFFFFFu, new byte[] { 0xF0, 0xFF, 0xFF, 0xFF, 0xFF })]
    public void PackedNumbersTakeTheShortestFormAndAreReadOnlyWhole(uint value, byte[] packed)
    {
        using var buffer = ByteBuffer.Allocate(0);
        buffer.WriteVarint(value);
        Assert.Equal(packed, buffer.Readable.ToArray());
        Assert.Equal(packed.Length, EncodingUtils.UnpackUInt32(buffer.Readable, out var read));
        Assert.Equal(value, read);
        // With the last byte missing, 0 says that no number was read.
        Assert.Equal(0, EncodingUtils.UnpackUInt32(buffer.Readable[..^1], out _));
    }
}
