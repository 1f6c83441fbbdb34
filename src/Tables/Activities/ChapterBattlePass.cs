using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>Awards of a chapter for everyone and for those who bought the pass.</summary>
[Table(nameof(Chapter))]
public partial class ChapterBattlePass
{
    public int Chapter { get; set; }
    [Field(3)] public string ConditionTextKey { get; set; }
    [RefersTo(typeof(Item))] public List<IntKeyValuePair> FreeItems { get; set; }
    [RefersTo(typeof(Item))] public List<IntKeyValuePair> PayedItems { get; set; }
}

/// <summary>Price of the chapter pass; the game uses row 1.</summary>
[Table(nameof(ID))]
public partial class ChapterBattlePassConfig
{
    public int ID { get; set; }
    [RefersTo(typeof(Price))] public int PriceID { get; set; }
}
