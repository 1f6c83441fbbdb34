namespace Brindlex.Table;

/// <summary>Size of the mod bag and the price of the step from the size before.</summary>
[Table(nameof(Level))]
public partial class ModMaxSizeConfig
{
    public int Level { get; set; }
    public int MaxSize { get; set; }
    public int CostDiamond { get; set; }
}
