using purchase;

namespace Gravenmoor.Servers;

/// <summary>A run that a player has begun and not ended; he may have several.</summary>
public sealed class Battle
{
    public ulong Id { get; set; }

    public int Chapter { get; set; }

    public int Players { get; set; }

    /// <summary>What rifts, gifts and the boss of the run hold; a choice that was made has its index.</summary>
    public BattleFixedReward Fixed { get; set; }
}
