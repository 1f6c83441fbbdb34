namespace Brindlex.Table;

/// <summary>Size of the artifact bag and the price of the step from the size before.</summary>
[Table(nameof(Level))]
public partial class VoidArtifactMaxSizeConfig
{
    public int Level { get; set; }
    public int MaxSize { get; set; }
    public int CostDiamond { get; set; }
}
