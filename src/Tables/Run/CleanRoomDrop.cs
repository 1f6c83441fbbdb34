using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>What a cleared room may leave behind.</summary>
public enum CleanRoomDropType
{
    CleanRoomDropTypeItem = 0,
    CleanRoomDropTypeWeapon = 1,
    CleanRoomDropTypeCoin = 2,
    CleanRoomDropTypeHeart = 3,
    CleanRoomDropTypeSpecialHeart = 4,
    CleanRoomDropTypeBomb = 5,
    CleanRoomDropTypeEnergy = 6,
}

/// <summary>What may drop when the players clear a room. Of the rows of a kind the first that fits the battle counts.</summary>
[Table(nameof(ID))]
public partial class CleanRoomDrop
{
    public int ID { get; set; }
    public CleanRoomDropType Type { get; set; }
    public Difficulty Difficult { get; set; }
    public int Chapter { get; set; }
    public int Episode { get; set; }
    public int PlayerNum { get; set; }

    /// <summary>Candidate pickups, ids of the loot catalogue, with a weight each.</summary>
    [NamesRecord("all_assets")] public List<int> DropIDs { get; set; }

    [OneForEach(nameof(DropIDs))] public List<int> DropWeights { get; set; }

    /// <summary>Drops the row may give on one floor.</summary>
    public int DropTimes { get; set; }

    public int MinDropNumPerTime { get; set; }
    public int MaxDropNumPerTime { get; set; }

    /// <summary>Chance at a room's end, 0 to 1; every miss doubles the next one.</summary>
    public float BaseDropRate { get; set; }

    /// <summary>Whether every player gets a pickup of their own.</summary>
    public bool GenerateForEeveryone { get; set; }
}
