namespace Brindlex.Table;

/// <summary>The daily advert rewards of the idle mining screen, one after the other from 1.</summary>
[Table(nameof(ID))]
public partial class ADRewardDaily
{
    public int ID { get; set; }
    [RefersTo(typeof(Item))] public int ItemID { get; set; }
    public int Num { get; set; }
    public int CD { get; set; }
}

[Table(nameof(ID))]
public partial class AdRewardDayCassette
{
    public int ID { get; set; }
    public int MaxCount { get; set; }
    public int Cassette { get; set; }
}
