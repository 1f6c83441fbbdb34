/*
 * Links an episode of a chapter to its fixed drops in two steps: the three lists of the episode
 * row hold IDs of ChapterFixedDropItem rows, and those rows hold the items.
 */
using System.Collections.Generic;

namespace Brindlex.Table;

[Table(nameof(Chapter), nameof(Episode))]
public partial class ChapterFixedDrop
{
    public int Chapter { get; set; }
    public int Episode { get; set; }
    [RefersTo(typeof(ChapterFixedDropItem))] public List<int> RiftDrop { get; set; }
    [RefersTo(typeof(ChapterFixedDropItem))] public List<int> AssetChooseDrop { get; set; }
    [RefersTo(typeof(ChapterFixedDropItem))] public List<int> BossDrop { get; set; }
}

[Table(nameof(ID))]
public partial class ChapterFixedDropItem
{
    public int ID { get; set; }
    [RefersTo(typeof(Item))] public List<IntKVWPair> Items { get; set; }
}
