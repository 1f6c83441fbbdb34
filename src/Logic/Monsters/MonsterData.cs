namespace GameLogic;

/// <summary>How fast a monster grows from floor to floor.</summary>
public enum MonsterHPGrowType
{
    Fodder = 0,
    Cannon = 1,
    Ass = 2,
    Ranger = 3,
    Melee = 4,
    Strong = 5,
    SuperStrong = 6,
    MeleeS01 = 7,
    MeleeS02 = 8,
    MeleeS03 = 9,
    MeleeS04 = 10,
    MeleeS05 = 11,
    RangeS01 = 12,
    RangeS02 = 13,
    RangeS03 = 14,
    SpecMon01 = 15,
    SpecMon02 = 16,
    SpecMon03 = 17,
    SpecMon04 = 18,
    SpecMon05 = 19,
    SpecMon06 = 20,
    SpecMon07 = 21,
    SpecMon08 = 22,
    SpecMon09 = 23,
    Miniboss = 24,
    Boss = 25,
}

/// <summary>One kind of monster.</summary>
public class MonsterData : IDatabaseItem, IHasTexts
{
    /// <summary>Path of the unit template.</summary>
    [Ref(typeof(PrefabDataManager))] public string path;

    public ActorType monsterType = ActorType.Monster;

    /// <summary>Where waves put it.</summary>
    public EMonsterSubType monsterSubType;

    public bool showInHandbook;
    public string uiImage;
    public string identifyName;
    public string editorName;

    /// <summary>The stronger monster that may come in its place.</summary>
    [Ref(typeof(MonsterDatabase))] public int eliteID;

    public MonsterHPGrowType hpGrowType;

    // Strength where the table of monsters has none for the floor.
    public int originMaxHP = 43;
    public int originDamage = 10;

    public int toughness = 5;
    public FP speed = 5;

    /// <summary>Share of every push that it withstands.</summary>
    public FP forceReduceRate;

    /// <summary>Machines by difficulty; without an easy one all three are those of the template.</summary>
    [Ref(typeof(FSMDatabase))] public int easyFSM;

    [Ref(typeof(FSMDatabase))] public int normalFSM;
    [Ref(typeof(FSMDatabase))] public int hardFSM;

    public int DataId { get; set; }

    /// <summary>The ruler of a floor, or a lesser king.</summary>
    public bool IsKing => monsterType is ActorType.Boss or ActorType.Raid;

    /// <summary>The face beside a king's name.</summary>
    public string Emblem => IsKing ? "interface/emblem_" + identifyName : null;

    public string LocalizationCategory => "Monster";

    public string[] LocalizationKeys => [identifyName + ".Name", identifyName + ".Description"];

    public string LocalizedName() => Localization.Get(Key(0));

    public string LocalizedName(string languageName) => Localization.GetByLanguage(Key(0), languageName);

    public string LocalizedDescription() => Localization.Get(Key(1));

    private string Key(int index) => $"{LocalizationCategory}/{LocalizationKeys[index]}";
}
