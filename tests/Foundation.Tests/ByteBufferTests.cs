/*
 * Runs one buffer through mixed writes and reads, starting at capacity 0 so that it has to grow.
 */
using Common;
using Xunit;

namespace Foundation.Tests;

public class ByteBufferTests
{
    [Fact]
    public void WhatIsWrittenIsReadInOrderAndNothingElse()
    {
        var buffer = new ByteBuffer(0);
        buffer.Write((byte)7);
        buffer.Write(-5);
        buffer.WritePackedValue(300);
        Assert.True(buffer.Read(out byte first) && buffer.Read(out int second) && (first, second) == (7, -5));
        // The five bytes already read are dropped and the two of the packed 300 move to the front.
        // The failed uint read must leave them in place.
        buffer.Compact();
        Assert.Equal((0, 2), (buffer.GetHead(), buffer.GetTail()));
        Assert.False(buffer.Read(out uint _));
        Assert.True(buffer.ReadPackedValue(out var packed) && packed == 300 && buffer.IsEmpty());
        Assert.False(buffer.ReadPackedValue(out _));
        // Two bytes from index 1 run past the array's end.
        Assert.False(buffer.Write([1, 2], 1, 2));
    }
}
