using System;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>Numbers that are given once, each higher than the one before.</summary>
internal sealed class Ids(ServiceKey key, TimeProvider clock)
{
    /// <summary>So many fit into a millisecond.</summary>
    private const int perMillisecond = 4096;

    private long last;

    public long Next() => last = Math.Max(last + 1, clock.GetUtcNow().ToUnixTimeMilliseconds() * perMillisecond);

    public void Register(ServiceTable table)
    {
        table.On<SnowflakeService, GetUUIDArgs, GetUUIDReply>((_, _) => new GetUUIDReply { Id = Next() });
        table.On<NSAuthService, VerifyTokenArgs, VerifyTokenReply>((_, args) => key.Read(args.Token).User != null ? new VerifyTokenReply() : throw new ServiceException(401, "bad token"));
    }
}
