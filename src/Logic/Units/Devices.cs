namespace GameLogic;

// Kinds of room devices that the rest of the simulation asks about. Whoever builds a kind gives it a file of its own.

public partial class Wall : DungeonUnit;

public partial class Chunk : DungeonUnit;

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

public partial class PrefabDataDoor : PrefabData
{
    public Direction direction;
}

public partial class Door : DungeonUnit
{
    public new PrefabDataDoor Data => base.Data as PrefabDataDoor;
}

/// <summary>A choice of rewards for every player.</summary>
public partial class AwardTrigger : InteractableDungeonUnit
{
    public void MarkSellDataUsed(int playerIndex) { }

    public void Buy(Player player, int index) { }
}
