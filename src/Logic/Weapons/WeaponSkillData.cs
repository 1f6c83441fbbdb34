/*
 * Pairs a special attack with affixes and derives its text keys from identifyName, while the
 * database part keeps a list of skill ids.
 */
namespace GameLogic;

/// <summary>What the second button does with a weapon, and the affixes that come with it.</summary>
public class WeaponSkillData : IDatabaseItem, IHasTexts
{
    public string identifyName;
    [Ref(typeof(WeaponAffixDatabase))] public int[] fixedWeaponAffix = [];
    public SpecialAttackData specialAttack;

    public int DataId { get; set; }

    public string LocalizationCategory => "WeaponSkill";

    /// <summary>
    /// Order matters: the lookups below take the name from index 0 and the description from 1.
    /// </summary>
    public string[] LocalizationKeys => [$"{identifyName}.Name", $"{identifyName}.Desc"];

    public string LocalizedName() => Localization.Get($"{LocalizationCategory}/{LocalizationKeys[0]}");

    public string LocalizedName(string language) => Localization.GetByLanguage($"{LocalizationCategory}/{LocalizationKeys[0]}", language);

    public string LocalizedDescription() => Localization.Get($"{LocalizationCategory}/{LocalizationKeys[1]}");
}

public sealed partial class WeaponSkillDatabase
{
    public int[] Keys { get; private set; } = [];

    public override void InitInstance()
    {
        AssignDataID();
        // A snapshot: entries added to objects later are missing until this runs again.
        Keys = [.. objects.Keys];
    }
}
