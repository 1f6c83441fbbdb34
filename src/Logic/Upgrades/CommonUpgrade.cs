namespace GameLogic;

/// <summary>What an account's upgrade changes: its player's numbers, or rules that the whole battle shares.</summary>
public enum CommonUpgradeAttribute
{
    MaxHP = 0,
    DamageIncreaseRatio = 1,
    HpByRatio = 2,

    // Shared; those of the first player count.
    ShopKeeperSlotNum = 3,
    SellAssetUnitAnyWhere = 4,
    FirstRoomObeliskExtraSlotNum = 5,
    VendorCanRefresh = 6,
    WeaponUpgradeToolPriceReduceRate = 7,

    InitialCoin = 8,
}

public struct CommonUpgradeLevelData
{
    /// <summary>Cassettes for this level.</summary>
    public int upgradeCost;

    /// <summary>Only the first one counts.</summary>
    public FP[] values;
}

/// <summary>An upgrade that the account buys level by level and every hero enjoys.</summary>
public class CommonUpgradeData : IDatabaseItem, IHasTexts
{
    private const string category = "CommonUpgrade";
    private const int texts = 5;

    /// <summary>One text for all levels, with the level's value in it.</summary>
    public bool useUniqueLocalization;

    public string identifyName;
    public bool locked;

    /// <summary>It stands for the mod of its id, whose texts it has, and is worn as that.</summary>
    public bool isAmplifier;

    /// <summary>The hall also asks for an account level.</summary>
    public bool unlockByAccountLevel;

    /// <summary>It stands on the barkeeper's list.</summary>
    public bool isDrink;

    /// <summary>It acts at the start of every floor, not of the run alone.</summary>
    public bool effectEveryFloor;

    /// <summary>One of these must have been bought before.</summary>
    [Ref(typeof(CommonUpgradeDatabase))] public int[] conditions;

    public CommonUpgradeAttribute attr;
    [Picture] public string icon;
    public CommonUpgradeLevelData[] levelData;

    public int DataId { get; set; }

    public bool HasLevelData => levelData is { Length: > 0 };

    /// <summary>The hall may offer the next level.</summary>
    public bool CanUpgrade =>
        conditions is not { Length: > 0 } || (HasLevelData && Array.Exists(conditions, static id => Services.Profile.GetCommonUpgradeLevel(id) >= 0));

    public string LocalizationCategory => isAmplifier ? ModData.Category : category;

    public string[] LocalizationKeys =>
        [identifyName + ".Name", identifyName + ".Description", identifyName + ".LV1", identifyName + ".LV2", identifyName + ".LV3", identifyName + ".LV4", identifyName + ".LV5"];

    /// <param name="level">From 1.</param>
    public CommonUpgrade CreateEntity(int level) => new(this, level);

    /// <summary>What the hall shows of a hero with this upgrade.</summary>
    /// <param name="level">From 1.</param>
    public void AppyToAttributeOutGame(PlayerAttribute attribute, int level)
    {
        if (ValueOf(level) is not { } value)
        {
            return;
        }

        if (attr == CommonUpgradeAttribute.DamageIncreaseRatio)
        {
            attribute.extrDamageRatio += value / 100;
        }
        else if (attr == CommonUpgradeAttribute.MaxHP)
        {
            attribute.maxHp += value.AsInt();
        }
    }

    public string LocalizedName() => Localization.Get($"{LocalizationCategory}/{identifyName}.Name");

    public string LocalizedName(string languageName) => Localization.GetByLanguage($"{LocalizationCategory}/{identifyName}.Name", languageName);

    public string LocalizedDescription() => Localization.Get($"{LocalizationCategory}/{identifyName}.Description");

    /// <summary>Amplifiers take no energy at any level.</summary>
    public int GetModEnergyCost(int level) => 0;

    /// <param name="level">As it is saved, from 0.</param>
    public string LocalizedLevelDetail(int level)
    {
        if (!useUniqueLocalization)
        {
            return level is >= 0 and < texts ? Localization.Get($"{category}/{identifyName}.LV{level + 1}") : null;
        }

        return ValueOf(level + 1) is { } value ? string.Format(Localization.Get($"{category}/{identifyName}.LV1"), value) : null;
    }

    /// <summary>The value of a level; beyond the last one that of the last.</summary>
    internal FP? ValueOf(int level) =>
        HasLevelData && level > 0 && levelData[LSMath.Min(level, levelData.Length) - 1].values is { Length: > 0 } values ? values[0] : null;
}

public sealed partial class CommonUpgradeDatabase
{
    public List<CommonUpgradeData> GetCommonUpgradeDataList() => objects.Values.FindAll(static upgrade => !upgrade.locked);

    public List<CommonUpgradeData> GetBartenderDatas() => objects.Values.FindAll(static upgrade => upgrade.isDrink);

    public static List<CommonUpgradeData> GetUnlockedCommonData() => Instance.GetCommonUpgradeDataList();
}

/// <summary>An upgrade of the account at work: it changes what it changes once, at the start.</summary>
public class CommonUpgrade(CommonUpgradeData data, int level)
{
    private static readonly FP hundredth = 0.01f;

    public CommonUpgradeData ConfigData { get; } = data;

    public void OnStart(Player player)
    {
        if (ConfigData.ValueOf(level) is not { } value)
        {
            return;
        }

        if (player.PlayerIndex == 0)
        {
            ApplyShared(GameManager.Instance.commonUnlockData, value);
        }

        switch (ConfigData.attr)
        {
            case CommonUpgradeAttribute.MaxHP:
                player.Attr.MaxHp += value.AsInt();
                break;
            case CommonUpgradeAttribute.DamageIncreaseRatio:
                player.Attr.extrDamageRatio += value / 100;
                break;
            case CommonUpgradeAttribute.HpByRatio:
                player.Attr.extraHpByRatio += value / 100;
                break;
            case CommonUpgradeAttribute.InitialCoin:
                player.Attr.AddCoin(value, false, true);
                break;
        }
    }

    private void ApplyShared(CommonUnlockData shared, FP value)
    {
        switch (ConfigData.attr)
        {
            case CommonUpgradeAttribute.ShopKeeperSlotNum:
                shared.ShopKeeperSlotNum = value.AsInt();
                break;
            case CommonUpgradeAttribute.SellAssetUnitAnyWhere:
                shared.SellAssetUnitAnyWhere = value * hundredth;
                break;
            case CommonUpgradeAttribute.FirstRoomObeliskExtraSlotNum:
                shared.FirstRoomObeliskExtraSlotNum = value.AsInt();
                break;
            case CommonUpgradeAttribute.VendorCanRefresh:
                shared.VendorCanRefresh = true;
                shared.VendorRefreshCostReduceRate = value * hundredth;
                break;
            case CommonUpgradeAttribute.WeaponUpgradeToolPriceReduceRate:
                shared.WeaponUpgradeToolPriceReduceRate = value * hundredth;
                break;
        }
    }
}
