namespace Brindlex.Table;

/// <summary>How a locked agent is come by.</summary>
[Table(nameof(HeroID))]
public partial class HeroUnlockConfig
{
    /// <summary>The agent's index.</summary>
    public int HeroID { get; set; }

    /// <summary>0 when the agent is not for sale.</summary>
    [RefersTo(typeof(Price))] public int PriceID { get; set; }

    [Field(4)] public string UnlockDescKey { get; set; }
}
