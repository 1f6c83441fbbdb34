namespace Brindlex.Table;

/// <summary>An id, mostly of an item, and its amount.</summary>
[Record]
public partial class IntKeyValuePair
{
    public int ID { get; set; }
    public int Num { get; set; }
}

/// <summary>An id with its amount and the weight it is drawn by.</summary>
[Record]
public partial class IntKVWPair
{
    public int ID { get; set; }
    public int Num { get; set; }
    public int Weight { get; set; }
}
