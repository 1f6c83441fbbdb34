/*
 * Keeps the running affixes in step with the records in ConfigData.randomWeaponAffix. Each random
 * affix is started with the index of its record, so adding and dropping always touch both the list
 * and the records. When the weapon is put on, its fixed affixes start first, then those of its
 * skill, then the random ones, with their saved state if there is one.
 */
namespace GameLogic;

/// <summary>The weapon's affixes: its own, those of its special attack, then the random ones.</summary>
public partial class Weapon
{
    private readonly AffixList affix = new();

    public void OnEnterScene(Scene oldScene, Scene newScene) => affix.OnEnterScene(oldScene, newScene);

    public void EnableAllAffix() => affix.Enable();

    public void DisableAllAffix() => affix.Disable();

    /// <summary>One more random affix, if there is any that it may still get.</summary>
    public void AddRandomAffix(bool fromWeaponTool)
    {
        var data = ConfigData;
        if (WeaponData.GetAvailableWeaponAffix(data.Level, data.weaponType, data.ignoreWeaponAffix, data.randomWeaponAffix).GetRandom() is not { } added)
        {
            return;
        }

        if (fromWeaponTool)
        {
            // Ids added by the tool are also noted here, so dropping an affix has to clear them as
            // well.
            data.AffixesFromTool.Add(added.DataId);
        }

        Add(added);
    }

    public void Add(WeaponAffixData added)
    {
        var random = ConfigData.randomWeaponAffix;
        // The record goes in first, so Count - 1 is its own index: with two present, the third
        // starts as 2.
        random.Add(added);
        affix.Start(added.affixData, Owner, null, random.Count - 1);
    }

    public void DropRandomAffix(int index)
    {
        var random = ConfigData.randomWeaponAffix;
        if (index < random.Count)
        {
            // The record is removed last, because its id is still needed to clear the tool's list.
            // An index past the end changes nothing.
            affix.Remove(one => one.RandomWeaponAffixIndex == index);
            ConfigData.AffixesFromTool.Remove(random[index].DataId);
            random.RemoveAt(index);
        }
    }

    public void DropAllRandomAffix()
    {
        affix.Remove(static one => one.IsFromRandWeaponAffix);
        ConfigData.AffixesFromTool.Clear();
        ConfigData.randomWeaponAffix.Clear();
    }

    private void PutOnAllAffix()
    {
        // Without Data there is no saved state, and the affixes start afresh.
        var saved = Data?.WeaponPrepareSaveData.affixData;
        StartFixed(ConfigData.fixedWeaponAffix, saved);
        StartFixed(ConfigData.weaponSkill?.fixedWeaponAffix, saved);
        var random = ConfigData.randomWeaponAffix;
        for (var i = 0; i < random.Count; i++)
        {
            affix.Start(random[i].affixData, Owner, saved, i);
        }
    }

    private void StartFixed(IEnumerable<int> ids, List<AffixSaveData> saved)
    {
        // A weapon without a skill passes null, which counts as an empty list.
        foreach (var id in ids ?? [])
        {
            affix.Start(WeaponAffixDatabase.Instance.Get(id)?.affixData, Owner, saved);
        }
    }
}
