using System;
using System.IO;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Gravenmoor.Servers;

/// <summary>What comes on a connection that is no call any more. The websocket answers pings, and passes over empty parts of messages, without anybody hearing of it: so each byte costs its sender what one does that he is sent.</summary>
/// <param name="caller">Who pays; it may show later who he is.</param>
internal sealed class PaidStream(Stream line, Func<Budget> caller) : Stream
{
    public override bool CanRead => true;

    public override bool CanSeek => false;

    public override bool CanWrite => true;

    public override long Length => throw new NotSupportedException();

    public override long Position
    {
        get => throw new NotSupportedException();
        set => throw new NotSupportedException();
    }

    public override async ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken stop = default)
    {
        var count = await line.ReadAsync(buffer, stop);
        caller().SpendSent(count);
        while (caller().Wait is { Ticks: > 0 } wait)
        {
            await Task.Delay(wait, stop);
        }

        return count;
    }

    public override ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken stop = default) => line.WriteAsync(buffer, stop);

    public override Task FlushAsync(CancellationToken stop) => line.FlushAsync(stop);

    public override void Flush() => line.Flush();

    public override int Read(byte[] buffer, int offset, int count) => throw new NotSupportedException();

    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();

    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();

    public override void SetLength(long value) => throw new NotSupportedException();

    protected override void Dispose(bool disposing)
    {
        line.Dispose();
        base.Dispose(disposing);
    }

    /// <summary>Stands where a call asks for its connection.</summary>
    public sealed class Upgrade(IHttpUpgradeFeature upgrade, HttpContext call) : IHttpUpgradeFeature
    {
        public bool IsUpgradableRequest => upgrade.IsUpgradableRequest;

        public async Task<Stream> UpgradeAsync() => new PaidStream(await upgrade.UpgradeAsync(), call.Features.Get<Budget>);
    }
}
