namespace Brindlex.Table;

/// <summary>Cost of raising a chip from a level to the next.</summary>
[Table("288E94CC137B5A2A493AEE13E3FBA711", nameof(Level), nameof(Rarity))]
public partial class ChipUpgradeConfig
{
    public int Level { get; set; }
    public Rarity Rarity { get; set; }

    /// <summary>Count of the chip's own upgrade item.</summary>
    public int ChipUpgradeCost { get; set; }

    public int CassetteCost { get; set; }
}
