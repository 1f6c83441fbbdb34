using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>Awards of a chapter for everyone and for those who bought the pass.</summary>
[Table("91E9FB4E9C0D2294E5CB12FBEB6564F3")]
public partial class ChapterBattlePass
{
    public int Chapter { get; set; }
    [Field(3)] public string ConditionTextKey { get; set; }
    [RefersTo(typeof(Item))] public List<IntKeyValuePair> FreeItems { get; set; }
    [RefersTo(typeof(Item))] public List<IntKeyValuePair> PayedItems { get; set; }
}

/// <summary>Price of the chapter pass; the game uses row 1.</summary>
[Table("6C918C91987816D6EC9AB21B4C4AD190")]
public partial class ChapterBattlePassConfig
{
    public int ID { get; set; }
    [RefersTo(typeof(Price))] public int PriceID { get; set; }
}
