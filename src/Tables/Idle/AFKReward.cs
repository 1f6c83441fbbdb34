namespace Brindlex.Table;

/// <summary>What a mining drone produces at a level. There is one drone for each item.</summary>
[Table(nameof(ItemID), nameof(Level))]
public partial class AFKReward
{
    [RefersTo(typeof(Item))] public int ItemID { get; set; }
    public string NameKey { get; set; }

    /// <summary>Place among the drones, taken from the row of level 1.</summary>
    public int Order { get; set; }

    public int Level { get; set; }

    /// <summary>The player must have passed this episode to reach the level.</summary>
    public int Chapter { get; set; }

    public int Episode { get; set; }
    public int MaxStorage { get; set; }

    /// <summary>Items made in every interval of so many seconds.</summary>
    public int ProductionNum { get; set; }

    public int ProductionInterval { get; set; }

    /// <summary>Mining material paid to reach the level.</summary>
    public int UpgradeCost { get; set; }

    public string UnlockDescKey { get; set; }
}
