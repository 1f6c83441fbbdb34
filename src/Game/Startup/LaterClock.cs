using System;

namespace Brindlex;

/// <summary>For developers: the game's own servers live so far in the future.</summary>
internal sealed class LaterClock(TimeSpan ahead) : TimeProvider
{
    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + ahead;
}
