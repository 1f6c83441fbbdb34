using System.Collections.Generic;
using Brindlex.Table;

namespace purchase;

[Message(53)]
public partial class PlayerRequestStatistic : IRequest<Callback>, IQuestion
{
    /// <summary>Analytics event name (topic).</summary>
    public string eventName { get; set; }

    /// <summary>Event parameters, name to value.</summary>
    [Field(3)]
    public Dictionary<string, string> eventDataStr { get; set; }
}

[Message(192)]
public partial class PlayerRequestSetStat : IRequest<Callback>
{
    /// <summary>Statistic id.</summary>
    public int statId { get; set; }

    /// <summary>New value.</summary>
    public int value { get; set; }
}

[Message(178)]
public partial class PlayerRequestStatAssetUsed : IRequest<Callback>
{
    /// <summary>Id of the asset used.</summary>
    public int assetId { get; set; }
}
