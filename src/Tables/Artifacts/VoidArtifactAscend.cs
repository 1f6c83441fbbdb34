namespace Brindlex.Table;

/// <summary>A star of a void artifact.</summary>
[Table("3C493E2050E3755C4237FF9B5CA70A0D", nameof(StarNum), nameof(Rarity))]
public partial class VoidArtifactAscend
{
    public int StarNum { get; set; }
    public VoidArtifactRarity Rarity { get; set; }
    public int MaxLevel { get; set; }

    /// <summary>Cost of the step from the star before; the material is other artifacts of that star.</summary>
    public int CostCassette { get; set; }

    public int CostSameStarNum { get; set; }
    public int MaxAwakeLevel { get; set; }
}
