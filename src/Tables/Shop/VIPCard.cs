using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>A card that gives items when it is bought and on every day it lasts.</summary>
[Table("49FAE11ED9C62E7B69DA435BD0061B65")]
public partial class VIPCard
{
    public int ID { get; set; }

    /// <summary>7 or 30 days; below 0 the card lasts for ever.</summary>
    public int Day { get; set; }

    public string NameKey { get; set; }

    /// <summary>Id of the price.</summary>
    [RefersTo(typeof(Price))] public int Price { get; set; }

    [RefersTo(typeof(Item))] public List<IntKeyValuePair> BuyAwards { get; set; }
    [RefersTo(typeof(Item))] public List<IntKeyValuePair> AwardsPerDay { get; set; }
}
