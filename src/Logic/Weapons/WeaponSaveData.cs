namespace GameLogic;

/// <summary>A weapon at a checkpoint.</summary>
public struct WeaponSaveData
{
    public int id;
    public List<int> randomWepaonAffix;
    public List<int> affixesFromTool;
    public List<int> fixedWeaponSkillAffix;
    public List<AffixSaveData> affixData;
    public int weaponSkillId;
    public int level;
    public int normalAttackCount;

    /// <summary>What its owner's attributes hold of the weapon in hand.</summary>
    public FP weaponDamageScale;
}
