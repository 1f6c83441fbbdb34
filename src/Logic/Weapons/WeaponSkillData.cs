namespace GameLogic;

/// <summary>What the second button does with a weapon, and the affixes that come with it.</summary>
public class WeaponSkillData : IDatabaseItem
{
    public string identifyName;
    [Ref(typeof(WeaponAffixDatabase))] public int[] fixedWeaponAffix = [];
    public SpecialAttackData specialAttack;

    public int DataId { get; set; }

    public string LocalizedName() => Localization.Get($"WeaponSkill/{identifyName}.Name");

    public string LocalizedName(string language) => Localization.GetByLanguage($"WeaponSkill/{identifyName}.Name", language);

    public string LocalizedDescription() => Localization.Get($"WeaponSkill/{identifyName}.Desc");
}

public sealed partial class WeaponSkillDatabase
{
    public int[] Keys { get; private set; } = [];

    public override void InitInstance()
    {
        AssignDataID();
        Keys = [.. objects.Keys];
    }
}
