using System.Collections.Generic;

namespace Brindlex.Table;

[Table("9BDB33EB5AFA06771478716BD2671D56", nameof(Chapter), nameof(Episode))]
public partial class ChapterFixedDrop
{
    public int Chapter { get; set; }
    public int Episode { get; set; }
    [RefersTo(typeof(ChapterFixedDropItem))] public List<int> RiftDrop { get; set; }
    [RefersTo(typeof(ChapterFixedDropItem))] public List<int> AssetChooseDrop { get; set; }
    [RefersTo(typeof(ChapterFixedDropItem))] public List<int> BossDrop { get; set; }
}

[Table("0F2C82829FD410904713A2AC0D53F978")]
public partial class ChapterFixedDropItem
{
    public int ID { get; set; }
    [RefersTo(typeof(Item))] public List<IntKVWPair> Items { get; set; }
}
