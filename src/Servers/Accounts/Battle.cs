using purchase;

namespace Gravenmoor.Servers;

/// <summary>The run that a player is in, from the first floor to the end.</summary>
public sealed class Battle
{
    public ulong Id { get; set; }

    public int Chapter { get; set; }

    public int Players { get; set; }

    /// <summary>What rifts, gifts and the boss of the run hold; a choice that was made has its index.</summary>
    public BattleFixedReward Fixed { get; set; }
}
