using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>A card that gives items when it is bought and on every day it lasts.</summary>
[Table(nameof(ID))]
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
