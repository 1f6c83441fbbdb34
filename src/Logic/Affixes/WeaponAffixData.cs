namespace GameLogic;

/// <summary>A named bundle of affixes that a weapon can carry.</summary>
public class WeaponAffixData : IDatabaseItem
{
    public string identifyName;

    /// <summary>Offered to weapons of at least this level.</summary>
    public int minimalWeaponLevel = 1;

    public int price;

    /// <summary>Bit set of the kinds of weapon that it is offered to.</summary>
    public int weaponTypeMask = -1;

    public AffixData[] affixData;

    public int DataId { get; set; }

    public string LocalizedName() => Localization.Get("WeaponAffix/" + identifyName);

    public string LocalizedName(string language) => Localization.GetByLanguage("WeaponAffix/" + identifyName, language);
}

public sealed partial class WeaponAffixDatabase
{
    public int[] Keys { get; private set; } = [];

    public override void InitInstance()
    {
        AssignDataID();
        Keys = [.. objects.Keys];
    }
}
