/*
 * Keeps four candidate lists in each row, S01 to S04, whose entries name records of
 * all_battle_group. Each list is a separate property, so a fifth length needs a new property and
 * code that picks it.
 */
using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>Battle groups that a room may draw, by the length of the room.</summary>
[Table(nameof(BattlegroupCollectionID))]
public partial class BattlegroupCollection
{
    public int BattlegroupCollectionID { get; set; }
    public string BattlegroupCollectionSequence { get; set; }
    [NamesRecord("all_battle_group")] public List<int> BattlegroupCollectionS01 { get; set; }
    [NamesRecord("all_battle_group")] public List<int> BattlegroupCollectionS02 { get; set; }
    [NamesRecord("all_battle_group")] public List<int> BattlegroupCollectionS03 { get; set; }
    [NamesRecord("all_battle_group")] public List<int> BattlegroupCollectionS04 { get; set; }
}
