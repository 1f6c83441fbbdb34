namespace GameLogic;

/// <summary>A weapon at a checkpoint.</summary>
public struct WeaponSaveData
{
    public int id;
    public List<int> randomWepaonAffix;
    public List<int> fixedWeaponSkillAffix;
    public List<AffixSaveData> affixData;
    public int weaponSkillId;
    public int level;
    public int normalAttackCount;
    public FP weaponDamageScale;
}
