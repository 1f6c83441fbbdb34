namespace GameLogic;

/// <summary>Brand marks on chips and mods.</summary>
public enum BrandType
{
    Vitality = 0,
    Bomb = 1,
    Heart = 2,
    Sword = 3,

    /// <summary>Counts for every other kind that has a mark of its own.</summary>
    MULTI = 4,
}

public struct AffixConditionSaveData
{
    public string name;
    public Dictionary<string, object> data;
}

public struct AffixEffectSaveData
{
    public string name;
    public Dictionary<string, object> data;
}

[SavedValue]
public struct AffixSaveData
{
    public AffixConditionSaveData conditionData;
    public List<AffixEffectSaveData> effectData;

    /// <summary>How often the effects ran and were not taken back.</summary>
    public int appliedNum;
}

public struct UpgradeCardSaveData
{
    public int id;
    public Dictionary<string, object> saveData;
    public BrandType[] modifybrands;
}

public struct TalentSaveData
{
    public int id;

    /// <summary>Void artifacts that strengthen this talent.</summary>
    public List<int> voidArtifact;

    public List<AffixSaveData> affix;
}

public struct ModSaveData
{
    public int id;
    public List<AffixSaveData> affix;
}

public struct BrandSaveData
{
    public int id;
    public List<AffixSaveData> affix;
}

public struct VoidArtifactSaveData
{
    public int id;
    public List<AffixSaveData> affix;
    public int attrEnhanceLevel;
}
