namespace Brindlex.Table;

/// <summary>Minutes since the last collection; the game uses row 1.</summary>
[Table(nameof(ID))]
public partial class AFKJumpIntervalTime
{
    public int ID { get; set; }

    /// <summary>From then on the collection panel opens by itself.</summary>
    public int OfflineJumpInterval { get; set; }

    /// <summary>From then on an advert doubles the collection.</summary>
    public int ShowADBtnInterval { get; set; }
}

/// <summary>The instant idle reward; the game uses row 1.</summary>
[Table(nameof(ID))]
public partial class RapidAFKConfig
{
    public int ID { get; set; }
    public int TimesPerDay { get; set; }
    public int CD { get; set; }

    /// <summary>Seconds of production that one claim gives.</summary>
    public int Duration { get; set; }
}
