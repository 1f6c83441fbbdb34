/*
 * Defines the rows an obelisk is set up from, keyed by ID: a way of selecting, a card count, and
 * rarities and tags with weight lists beside them. The selection enum is also named by
 * CommonTypeHolder, among the types that tables share.
 */
using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>How an obelisk chooses the cards it offers.</summary>
public enum RelicObeliskSelectType
{
    RelicObeliskSelectTypeRarity = 0,
    RelicObeliskSelectTypeSpecialTag = 1,
    RelicObeliskSelectTypeSpecialEveryTag = 2,
    RelicObeliskSelectTypeFirstRoom = 3,
}

[Table(nameof(ID))]
public partial class RelicObeliskConfig
{
    public int ID { get; set; }
    public string PrefabName { get; set; }
    public RelicObeliskSelectType Type { get; set; }
    public bool CanRefresh { get; set; }
    public int CardNum { get; set; }
    public List<Rarity> Rarity { get; set; }
    public List<int> RarityWeight { get; set; }
    public List<int> Tag { get; set; }
    public List<int> TagWeight { get; set; }
    public List<int> DropCondition { get; set; }
}
