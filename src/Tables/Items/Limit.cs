namespace Brindlex.Table;

/// <summary>Most a player can gain in a day from awards that name this limit.</summary>
[Table(nameof(ID))]
public partial class Limit
{
    public int ID { get; set; }
    public string Desc { get; set; }
    public int RefreshDuration { get; set; }
    public int MaxDiamond { get; set; }
    public int MaxCassette { get; set; }
    public int MaxWeaponUnlock { get; set; }
    public int MaxWeaponTrial { get; set; }
    public int MaxChipUpgrade { get; set; }
}
