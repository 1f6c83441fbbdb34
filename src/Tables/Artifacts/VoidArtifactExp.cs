namespace Brindlex.Table;

/// <summary>Experience of a void artifact at a level.</summary>
[Table(nameof(Level), nameof(Rarity), nameof(FodderType))]
public partial class VoidArtifactExp
{
    public int Level { get; set; }
    public VoidArtifactRarity Rarity { get; set; }
    public VAFodderType FodderType { get; set; }

    /// <summary>Cost of the step from the level before.</summary>
    public int CostCassette { get; set; }

    public int CostExp { get; set; }

    /// <summary>What the artifact gives as material.</summary>
    public int ProvideExp { get; set; }
}
