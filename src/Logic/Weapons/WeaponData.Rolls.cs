namespace GameLogic;

/// <summary>What is rolled once for every copy: its level, an affix and its special attack.</summary>
public partial class WeaponData
{
    /// <summary>No slot of the run's supplies remembers this copy's affixes.</summary>
    private const int notSaved = -1;

    /// <summary>Records of the database, shared with every other weapon.</summary>
    [NotAuthored] public List<WeaponAffixData> randomWeaponAffix = [];

    [NotAuthored] public WeaponSkillData weaponSkill;

    /// <summary>Ids of the random affixes that a workbench added.</summary>
    [NotAuthored] public List<int> AffixesFromTool { get; set; } = [];

    /// <summary>Its level and affixes are settled.</summary>
    [NotAuthored] public bool IsGeneratedWeaponAffixAndLevel { get; set; }

    [NotAuthored] public bool IsGeneratedRandomWeaponSill { get; set; }

    /// <summary>Slot of the run's supplies that remembers its affixes.</summary>
    [NotAuthored] public int NeedSaveWeaponData { get; set; } = notSaved;

    /// <summary>Affixes of an earlier run that take the place of the rolled ones.</summary>
    [NotAuthored] public List<int> AffixCacheData { get; set; }

    /// <summary>The affixes that a weapon may still get, in the order of the database.</summary>
    public static List<WeaponAffixData> GetAvailableWeaponAffix(int weaponLevel, WeaponType weaponType, int[] ignoreWeaponAffix, List<WeaponAffixData> ownAffix)
    {
        var available = new List<WeaponAffixData>();
        foreach (var (id, affix) in WeaponAffixDatabase.Instance.objects)
        {
            if (weaponLevel >= affix.minimalWeaponLevel && MethodExtension.LayerInMask((int)weaponType, affix.weaponTypeMask)
                && Array.IndexOf(ignoreWeaponAffix, id) < 0 && !ownAffix.Exists(own => own.DataId == id))
            {
                available.Add(affix);
            }
        }

        return available;
    }

    public void GenerateRandomAffixAndLevel(int lucky, int minLevel, int maxLevel, WeaponUpgradeRateData upgradeData)
    {
        if (IsGeneratedWeaponAffixAndLevel)
        {
            return;
        }

        IsGeneratedWeaponAffixAndLevel = true;
        Level = minLevel;
        if (upgradeData == null)
        {
            return;
        }

        // Both draws are made even when remembered affixes replace the outcome: every client stays in step.
        Level = LSMath.Clamp(minLevel + LSMath.Max(LSRandom.RandomByWeight(upgradeData.LevelWeights), 0), minLevel, maxLevel);
        RollAffix(LSMath.Clamp(lucky, 0, 100), upgradeData.affixNoDropWeight);
        if (NeedSaveWeaponData != notSaved)
        {
            LogicSceneChangeManager.Instance.SupplyCache?.SaveAffixData(NeedSaveWeaponData, randomWeaponAffix.ConvertAll(static affix => affix.DataId));
            NeedSaveWeaponData = notSaved;
        }

        if (AffixCacheData != null)
        {
            randomWeaponAffix = AffixCacheData.ConvertAll(WeaponAffixDatabase.Instance.Get).FindAll(static affix => affix != null);
            AffixCacheData = null;
        }
    }

    public void GenerateRandomSpecialAttack()
    {
        if (IsGeneratedRandomWeaponSill)
        {
            return;
        }

        IsGeneratedRandomWeaponSill = true;
        weaponSkill = WeaponSkillDatabase.Instance.Get(fixedWeaponSkill.GetRandom());
    }

    private void RollAffix(int lucky, int noDropWeight)
    {
        var all = lucky + noDropWeight;
        if (!LSRandom.TestRandom(all == 0 ? FP.Zero : (FP)lucky / all))
        {
            return;
        }

        if (GetAvailableWeaponAffix(Level, weaponType, ignoreWeaponAffix, randomWeaponAffix).GetRandom() is { } affix)
        {
            randomWeaponAffix.Add(affix);
        }
    }
}
