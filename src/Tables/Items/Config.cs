/*
 * Holds global settings as rows of Config, each with a nested ChestConfig. Config is a table
 * looked up by ID, while ChestConfig is a record without a key, reached through the Chest
 * property.
 */
namespace Brindlex.Table;

/// <summary>Global settings; the game uses row 1001.</summary>
[Table(nameof(ID))]
public partial class Config
{
    public int ID { get; set; }
    public string Desc { get; set; }
    public ChestConfig Chest { get; set; }
}

/// <summary>Settings of the chest-award panel. Only the two slot numbers are in use.</summary>
[Record]
public partial class ChestConfig
{
    public int MaxChestSlot { get; set; }
    public int ChestExp { get; set; }
    public int MaxChestKey { get; set; }
    public int ChestKeyRecoverInterval { get; set; }
    public int ChestKeyPrice { get; set; }
    /// <summary>
    /// Each room level from 1 to 5 has its own property, so a reader picks by name, and a sixth
    /// level would need a new one.
    /// </summary>
    public float AddExpPerRoomLevel1 { get; set; }
    public float AddExpPerRoomLevel2 { get; set; }
    public float AddExpPerRoomLevel3 { get; set; }
    public float AddExpPerRoomLevel4 { get; set; }
    public float AddExpPerRoomLevel5 { get; set; }
    public int AddExpIfPassedDifficultNormal { get; set; }
    public int AddExpIfPassedDifficultHard { get; set; }
    public int AddExpIfPassedDifficultOC { get; set; }
    /// <summary>
    /// Party sizes one to four are separate properties too.
    /// </summary>
    public float AddExpRatioOnePlayer { get; set; }
    public float AddExpRatioTwoPlayer { get; set; }
    public float AddExpRatioThreePlayer { get; set; }
    public float AddExpRatioFourPlayer { get; set; }
    public float AddExpRatioIfDifficultNormal { get; set; }
    public float AddExpRatioIfDifficultHard { get; set; }
    public float AddExpRatioIfDifficultOC { get; set; }
    public float ChestExpFinalRatio { get; set; }
}
