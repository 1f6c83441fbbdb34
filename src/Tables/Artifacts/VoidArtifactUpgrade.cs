namespace Brindlex.Table;

/// <summary>What a void artifact gives the agent that wears it.</summary>
[Table(nameof(Level), nameof(StarNum), nameof(Rarity), nameof(Type))]
public partial class VoidArtifactUpgrade
{
    public int Level { get; set; }
    public int StarNum { get; set; }
    public VoidArtifactRarity Rarity { get; set; }
    public VoidArtifactEnergyType Type { get; set; }
    public int AddHP { get; set; }
    public int AddDamage { get; set; }

    /// <summary>How many members of its affix chain are at work.</summary>
    public int AffixLevel { get; set; }

    public int EnergyNum { get; set; }
}
