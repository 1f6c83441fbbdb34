namespace Brindlex.Table;

/// <summary>A star of a void artifact.</summary>
[Table(nameof(StarNum), nameof(Rarity))]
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
