using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>A pool of chips that offers draw from.</summary>
[Table(nameof(ChipCollectionID))]
public partial class ChipCollection
{
    public int ChipCollectionID { get; set; }
    [NamesRecord("all_upgrade_card")] public List<int> ChipID { get; set; }
}

/// <summary>An energy level of a run and the pools its offers draw from. A run without rows takes those of chapter 1, episode 1, one player.</summary>
[Table(nameof(Chapter), nameof(Episode), nameof(Level), nameof(PlayerNum))]
public partial class ChipSelectCollection
{
    public int Chapter { get; set; }
    public int Episode { get; set; }

    /// <summary>Orders the rows; the lowest serves energy level 1.</summary>
    public int Level { get; set; }

    public int PlayerNum { get; set; }

    /// <summary>Energy that fills the level.</summary>
    public int MaxEnergy { get; set; }

    [RefersTo(typeof(ChipCollection))] public List<int> ChipCollection { get; set; }
    [RefersTo(typeof(ChipCollection))] public int FirstRoomChipCollection { get; set; }
}
