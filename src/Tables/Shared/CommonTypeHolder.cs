/*
 * Gathers small enums for brands, gacha grades and refresh intervals, and one record with a
 * property for each type that tables share. A holder property carries no data of interest; its
 * declared type is what matters.
 */
namespace Brindlex.Table;

/// <summary>Kinds of brand a mod can carry.</summary>
public enum BrandType
{
    BrandVitality = 0,
    BrandBomb = 1,
    BrandHeart = 2,
    BrandSword = 3,
    BrandMulti = 4,
}

/// <summary>Grades of a gacha result and of its materials.</summary>
public enum GachaRarity
{
    /// <summary>
    /// Grades and materials alternate: a grade is even and its material is one higher, as GachaEpic
    /// 2 and GachaEpicMaterial 3. Comparing raw numbers therefore mixes the two kinds.
    /// </summary>
    GachaRare = 0,
    GachaRareMaterial = 1,
    GachaEpic = 2,
    GachaEpicMaterial = 3,
    GachaLegend = 4,
    GachaLegendMaterial = 5,
}

public enum TCRefreshType
{
    /// <summary>
    /// These three numbers match Never, PerDay and PerWeek of RefreshTimeType, but that enum is a
    /// separate type and runs on to 5.
    /// </summary>
    TCRefreshTypeNever = 0,
    TCRefreshTypeDaily = 1,
    TCRefreshTypeWeekly = 2,
}

/// <summary>Names every type that tables share, in alphabetical order. It has no rows of its own.</summary>
[Record]
public partial class CommonTypeHolder
{
    public ActivityType hold_1 { get; set; }
    public AwardType hold_2 { get; set; }
    public BrandType hold_3 { get; set; }
    public ChestConfig hold_4 { get; set; }
    public ChestType hold_5 { get; set; }
    public CleanRoomDropType hold_6 { get; set; }
    public CurrencyType hold_7 { get; set; }
    public Difficulty hold_8 { get; set; }
    public GachaRarity hold_9 { get; set; }
    /// <summary>
    /// The order ignores case, so IntKeyValuePair stands before IntKVWPair. A type inserted in its
    /// place shifts the number of every later property.
    /// </summary>
    public IntKeyValuePair hold_10 { get; set; }
    public IntKVWPair hold_11 { get; set; }
    public ItemType hold_12 { get; set; }
    public JumpPage hold_13 { get; set; }
    public ModEnhanceData hold_14 { get; set; }
    public ModEnhanceType hold_15 { get; set; }
    public ModType hold_16 { get; set; }
    public RandomType hold_17 { get; set; }
    public Rarity hold_18 { get; set; }
    public RefreshTimeType hold_19 { get; set; }
    public RelicObeliskSelectType hold_20 { get; set; }
    public SceneDropType hold_21 { get; set; }
    public SelectAward hold_22 { get; set; }
    public TaskCondition hold_23 { get; set; }
    public TaskIdentify hold_24 { get; set; }
    public TCRefreshType hold_25 { get; set; }
    public UnlockFunction hold_26 { get; set; }
    public VAFodderType hold_27 { get; set; }
    public VoidArtifactEnergyType hold_28 { get; set; }
    public VoidArtifactRarity hold_29 { get; set; }
}
