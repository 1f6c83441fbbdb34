namespace GameLogic;

/// <summary>What the second button does with a weapon, and the affixes that come with it.</summary>
public partial class WeaponSkillData : IDatabaseItem
{
    public string identifyName;
    [Ref(typeof(WeaponAffixDatabase))] public int[] fixedWeaponAffix = [];
    public SpecialAttackData specialAttack;

    public int DataId { get; set; }

    public string LocalizedName() => Localization.Get($"WeaponSkill/{identifyName}.Name");

    public string LocalizedName(string language) => Localization.GetByLanguage($"WeaponSkill/{identifyName}.Name", language);

    public string LocalizedDescription() => Localization.Get($"WeaponSkill/{identifyName}.Desc");

    public HashSet<string> GetUsedAnimation()
    {
        var set = new HashSet<string>();
        specialAttack?.GetUsedAnimation(set);
        return set;
    }

    public void GetPreLoadAssetsOriginPath(PreLoadAssetData preLoad)
    {
        foreach (var id in fixedWeaponAffix)
        {
            WeaponAffixDatabase.Instance.Get(id)?.GetPreLoadAssetsOriginPath(preLoad);
        }

        specialAttack?.GetPreLoadAssetsOriginPath(preLoad);
    }
}

public sealed partial class WeaponSkillDatabase
{
    public int[] Keys { get; private set; } = [];

    public override void InitInstance() => Keys = [.. objects.Keys];
}
