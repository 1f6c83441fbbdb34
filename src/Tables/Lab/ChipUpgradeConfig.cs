namespace Brindlex.Table;

/// <summary>Cost of raising a chip from a level to the next.</summary>
[Table(nameof(Level), nameof(Rarity))]
public partial class ChipUpgradeConfig
{
    public int Level { get; set; }
    public Rarity Rarity { get; set; }

    /// <summary>Count of the chip's own upgrade item.</summary>
    public int ChipUpgradeCost { get; set; }

    public int CassetteCost { get; set; }
}
