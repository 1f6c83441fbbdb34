using System.Collections.Generic;
using Brindlex.Table;

namespace purchase;

[Message]
public partial class PlayerRequestStatistic : IRequest
{
    /// <summary>Analytics event name (topic).</summary>
    public string eventName { get; set; }

    /// <summary>Event parameters, name to value.</summary>
    [Field(3)]
    public Dictionary<string, string> eventDataStr { get; set; }
}

[Message]
public partial class PlayerRequestSetStat : IRequest
{
    /// <summary>Statistic id.</summary>
    public int statId { get; set; }

    /// <summary>New value.</summary>
    public int value { get; set; }
}

[Message]
public partial class PlayerRequestStatAssetUsed : IRequest
{
    /// <summary>Id of the asset used.</summary>
    public int assetId { get; set; }
}
