/*
 * Maps a chapter and episode to two lists of record ids, chips from all_upgrade_card and weapons
 * from all_assets.
 */
using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>Chips and weapons that passing an episode unlocks.</summary>
[Table(nameof(Chapter), nameof(Episode))]
public partial class ChapterUnlock
{
    public int Chapter { get; set; }
    public int Episode { get; set; }
    [NamesRecord("all_upgrade_card")] public List<int> UnlockChip { get; set; }
    [NamesRecord("all_assets")] public List<int> UnlockWeapon { get; set; }
}
