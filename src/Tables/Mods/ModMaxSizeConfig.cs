namespace Brindlex.Table;

/// <summary>Size of the mod bag and the price of the step from the size before.</summary>
[Table("38EE4D311F65A4ED9F46E80825279029")]
public partial class ModMaxSizeConfig
{
    public int Level { get; set; }
    public int MaxSize { get; set; }
    public int CostDiamond { get; set; }
}
