namespace Brindlex.Table;

/// <summary>Settings of the endless mode; the game uses row 0.</summary>
[Table(nameof(ID))]
public partial class EndlessBattleConfig
{
    public int ID { get; set; }
    public int MaxTicket { get; set; }
    public int GainCount { get; set; }

    /// <summary>Chapter that opens the mode.</summary>
    public int RequisiteChapter { get; set; }

    public int WarriorPassCostDiamond { get; set; }
    [RefersTo(typeof(Price))] public int WarriorPassCostDiamondPriceID { get; set; }
    [RefersTo(typeof(Price))] public int WarriorPassCostRMBPriceID { get; set; }
    public int ResetDay { get; set; }
}
