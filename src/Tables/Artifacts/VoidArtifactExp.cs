namespace Brindlex.Table;

/// <summary>Experience of a void artifact at a level.</summary>
[Table("5D0F6166B50F9F25D05E7A9F5C4A6B0A", nameof(Level), nameof(Rarity), nameof(FodderType))]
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
