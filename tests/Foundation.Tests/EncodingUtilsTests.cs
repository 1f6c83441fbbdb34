/*
 * Checks the byte forms of numbers: packed ones of one to five bytes, high byte first, and fixed
 * ones of four bytes, low byte first. In packed form the leading bits of the first byte tell the
 * length, so 300, which is 0x12C, becomes 81 2C.
 */
using System;
using Common;
using Xunit;

namespace Foundation.Tests;

public class EncodingUtilsTests
{
    [Theory]
    [InlineData(0x7F, "7F")]
    [InlineData(0x80, "8080")]
    [InlineData(300, "812C")]
    [InlineData(0x3FFF, "BFFF")]
    [InlineData(0x4000, "C04000")]
    [InlineData(0x1FFFFF, "DFFFFF")]
    [InlineData(0x200000, "E0200000")]
    [InlineData(0x0FFFFFFF, "EFFFFFFF")]
    [InlineData(0x10000000, "F010000000")]
    [InlineData(0xFFFFFFFF, "F0FFFFFFFF")]
    public void PackedNumbersTellTheirLengthFirst(uint value, string hex)
    {
        var size = hex.Length / 2;
        // The spare byte in front must stay 0, which shows that the offset is kept.
        var bytes = new byte[size + 1];
        Assert.Equal(size, EncodingUtils.PackUInt32(value, bytes, 1));
        Assert.Equal("00" + hex, Convert.ToHexString(bytes));
        uint read = 77;
        Assert.Equal(size, EncodingUtils.UnpackUInt32(bytes, 1, ref read));
        Assert.Equal(value, read);

        // One byte short: nothing is written or read.
        var cut = bytes[..^1];
        Assert.Equal(0, EncodingUtils.UnpackUInt32(cut, 1, ref read));
        Assert.Equal(value, read);
        Array.Clear(cut);
        Assert.Equal(0, EncodingUtils.PackUInt32(value, cut, 1));
        Assert.All(cut, part => Assert.Equal(0, part));
    }

    /// <summary>
    /// A reader accepts 5 in two bytes, and ignores the low four bits of a five-byte form's first
    /// byte.
    /// </summary>
    [Theory]
    [InlineData("8005", 5, 2)]
    [InlineData("FF00000001", 1, 5)]
    public void LongerFormsThanNeededAreRead(string hex, uint value, int size)
    {
        uint read = 0;
        Assert.Equal(size, EncodingUtils.UnpackUInt32(Convert.FromHexString(hex), 0, ref read));
        Assert.Equal(value, read);
    }

    [Fact]
    public void FixedFormsAreLittleEndian()
    {
        Assert.Equal([2, 1, 0, 0], EncodingUtils.UIntToBytes(258));
        Assert.Equal([0, 0, 0x80, 0x3F], EncodingUtils.FloatToBytes(1f));
        var bytes = new byte[4];
        // Four bytes from index 1 do not fit into four.
        Assert.False(EncodingUtils.UIntToBytes(258, bytes, 1));
        // 0xC0200000 is the bit pattern of -2.5f.
        Assert.True(EncodingUtils.UIntToBytes(0xC0200000, bytes, 0));
        var value = 0f;
        Assert.True(EncodingUtils.BytesToFloat(bytes, 0, ref value));
        Assert.Equal(-2.5f, value);
    }
}
