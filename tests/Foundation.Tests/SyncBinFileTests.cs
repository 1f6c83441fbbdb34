using System;
using System.IO;
using Common;
using Xunit;

namespace Foundation.Tests;

public sealed class SyncBinFileTests : IDisposable
{
    private readonly string file = Path.GetTempFileName();

    public SyncBinFileTests()
    {
        SyncBinFile.IsLowMemoryDevice = false;
        SyncBinFile.OpenSyncBinFile(file);
    }

    public void Dispose()
    {
        SyncBinFile.CloseBin(false);
        File.Delete(file);
    }

    [Fact]
    public void RecordsFollowEachOtherWithoutGaps()
    {
        SyncBinFile.WriteFrameNum(5, 9);
        SyncBinFile.WriteCommand(1, 7);
        SyncBinFile.AutoGenerateWrite_string("abc");
        SyncBinFile.AutoGenerateWrite_char('é');
        SyncBinFile.AutoGenerateWrite_bool(true);
        var bytes = Close();
        Assert.Equal(SyncBinFile.fileMaxSize, bytes.Length);
        Assert.Equal("FCFCFCFC0500000009000000" + "DDDDDDDD0000803F0000E040" + "03616263" + "C3A9" + "01" + "00", Convert.ToHexString(bytes[..32]));
    }

    [Fact]
    public void AValueThatDoesNotFitBeforeTheEndGoesToTheStart()
    {
        for (var i = 0; i < SyncBinFile.fileMaxSize / 4 - 2; i++)
        {
            SyncBinFile.AutoGenerateWrite_uint(1);
        }

        SyncBinFile.AutoGenerateWrite_ushort(2);
        SyncBinFile.AutoGenerateWrite_long(-1);
        var bytes = Close();
        Assert.Equal("FFFFFFFFFFFFFFFF01000000", Convert.ToHexString(bytes[..12]));
        Assert.Equal("010000000200000000000000", Convert.ToHexString(bytes[^12..]));
    }

    [Fact]
    public void NothingIsWrittenWithLittleMemoryOrWhenItIsDropped()
    {
        SyncBinFile.CloseBin(false);
        Assert.Empty(File.ReadAllBytes(file));
        SyncBinFile.IsLowMemoryDevice = true;
        SyncBinFile.OpenSyncBinFile(file);
        Assert.False(SyncBinFile.IsOpen);
    }

    private byte[] Close()
    {
        SyncBinFile.CloseBin(true);
        return File.ReadAllBytes(file);
    }
}
