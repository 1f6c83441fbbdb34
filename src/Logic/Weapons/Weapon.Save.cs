namespace GameLogic;

/// <summary>The weapon at a checkpoint.</summary>
public partial class Weapon
{
    public virtual WeaponSaveData Save() => new()
    {
        id = Data.DataId,
        level = ConfigData.Level,
        normalAttackCount = ConfigData.normalAttackCount,
        weaponDamageScale = enhance.weaponDamageScale,
        weaponSkillId = ConfigData.weaponSkill?.DataId ?? 0,
        randomWepaonAffix = ConfigData.randomWeaponAffix.ConvertAll(static random => random.DataId),
        affixesFromTool = [.. ConfigData.AffixesFromTool],
        fixedWeaponSkillAffix = ConfigData.weaponSkill == null ? null : [.. ConfigData.weaponSkill.fixedWeaponAffix],
        affixData = affix.Save(),
    };

    /// <summary>
    /// Brings back what was saved. A weapon fresh from its asset has only its own affixes so far; one that a ghost
    /// takes up again has them all, and its record names neither skill nor affixes.
    /// </summary>
    public virtual void RestoreAfterStart(WeaponSaveData record)
    {
        var data = ConfigData;
        data.IsGeneratedWeaponAffixAndLevel = true;
        data.IsGeneratedRandomWeaponSill = true;
        if (record.weaponSkillId != 0)
        {
            data.weaponSkill = WeaponSkillDatabase.Instance.Get(record.weaponSkillId);
            if (data.weaponSkill?.specialAttack != null)
            {
                SpecialAttack = data.weaponSkill.specialAttack.CreateEntity(Owner);
                SpecialAttack?.OnStart();
            }
        }

        StartFixed(record.fixedWeaponSkillAffix, record.affixData);
        foreach (var id in record.randomWepaonAffix ?? [])
        {
            if (WeaponAffixDatabase.Instance.Get(id) is { } random)
            {
                data.randomWeaponAffix.Add(random);
                affix.Start(random.affixData, Owner, record.affixData, data.randomWeaponAffix.Count - 1);
            }
        }

        affix.RestoreAfterStart(record.affixData);
        Owner.Attr.RemoveEnhance(enhance, 1);
        data.AffixesFromTool = [.. record.affixesFromTool ?? []];
        data.Level = record.level;
        data.normalAttackCount = record.normalAttackCount;
        SetDamageScale(CurrentWeaponData);
    }

    /// <summary>The owner's attributes came back whole, with what the weapon in hand gave then. That may have been a borrowed one.</summary>
    public void TakeOverDamageScale(FP given)
    {
        enhance.weaponDamageScale = given;
        ResetDamage();
    }
}
