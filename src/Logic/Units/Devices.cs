namespace GameLogic;

// Kinds of room devices that the rest of the simulation asks about. Whoever builds a kind gives it a file of its own.

public partial class Wall : DungeonUnit;

public partial class Chunk : DungeonUnit;

/// <summary>A chunk that hides a portal.</summary>
public partial class ChunkPortal : Chunk
{
    public P2PPortal TargetP2PPortal { get; set; }
}

/// <summary>One of two portals that lead to each other.</summary>
public partial class P2PPortal : InteractableDungeonUnit
{
    /// <summary>Players come out here and cannot go back.</summary>
    public bool IsOnlyIn => false;

    public void Active(bool value) { }

    /// <summary>Makes it work; for everyone without a player.</summary>
    public void Fix(Player player) { }
}

public partial class Rift : InteractableDungeonUnit
{
    /// <summary>It is open and its raid goes on.</summary>
    public bool IsActive => false;
}

/// <summary>A choice of rewards for every player.</summary>
public partial class AwardTrigger : InteractableDungeonUnit
{
    public void MarkSellDataUsed(int playerIndex) { }

    public void Buy(Player player, int index) { }
}

public partial class Shopkeeper : InteractableDungeonUnit
{
    public void Reset() { }
}

public partial class Trap : DungeonUnit;

public partial class TeslaTower : DungeonUnit;

public partial class Tornado : Monster;

public partial class TrapData : IDatabaseItem
{
    public DamageData damageData;

    public virtual int DataId { get; set; }
}

public sealed partial class TrapDatabase
{
    public DamageData GetDamageDataByTrapID(int id, bool current) => Get(id)?.damageData?.Clone() ?? new DamageData();
}
