namespace Brindlex.Table;

/// <summary>A level of a mod. The number of rows is the highest level.</summary>
[Table("1148D2BF3B9DCD76E81E8CCDA9FF98D2")]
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
