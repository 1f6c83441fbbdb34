namespace Brindlex.Table;

/// <summary>A level of a mod. The number of rows is the highest level.</summary>
[Table(nameof(Level))]
public partial class ModUpgradeConfig
{
    public int Level { get; set; }
    public int BrandNum { get; set; }

    /// <summary>Cost of the step from the level before; the material is the same mod at the same level.</summary>
    public int UpgradeCostModNum { get; set; }

    public int UpgradeCostCassette { get; set; }

    /// <summary>Cost of drawing new brands.</summary>
    public int ReforgeCostCassette { get; set; }
}
