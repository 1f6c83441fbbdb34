using System.Globalization;
using Brindlex.Table;

namespace GameLogic;

/// <summary>What screens say of a chip, and what the hall asks for its next level.</summary>
public abstract partial class UpgradeCardData
{
    public virtual string LocalizationCategory => "UpgradeCards";

    public virtual string[] LocalizationKeys =>
        [identifyName + ".Name", identifyName + ".Description", identifyName + ".Disable", identifyName + ".Unlock"];

    public string EditorName =>
        LocalizedName("schinese") is { Length: > 0 } name ? name : DataId.ToString(CultureInfo.InvariantCulture);

    /// <summary>-1 where there is no next level.</summary>
    public int CassetteCost => PriceRow?.CassetteCost ?? -1;

    /// <summary>Cost in the chip's own upgrade item; -1 where there is no next level.</summary>
    public int FragmentCost => PriceRow?.ChipUpgradeCost ?? -1;

    /// <summary>The account can pay; whether there is a next level is for the screen to ask.</summary>
    public bool CanUpgrade =>
        GameConfig.ItemTableChipUpgradeIDToItemID.TryGetValue(RootCardID, out var item) && item != 0
        && Services.Profile.GetCurrency(GameConfig.Item_Material_Cassette_ID) >= CassetteCost
        && Services.Profile.GetCurrency(item) >= FragmentCost;

    private ChipUpgradeConfig PriceRow => ChipUpgradeConfigManager.Instance.GetItem(Level, rarity);

    public string LocalizedName() => Text(0);

    public string LocalizedName(string languageName) => Localization.GetByLanguage(PathOf(0), languageName);

    public string LocalizedDescription() => Text(1)?.Replace("\r", "").Trim();

    public string LocalizedDescription(string languageName) => Localization.GetByLanguage(PathOf(1), languageName);

    /// <summary>Of a curse that has worn off.</summary>
    public string LocalizedDisableDescription() => Text(2);

    public string LocalizedUnLockDetail() => Text(3);

    private string Text(int key) => Localization.Get(PathOf(key));

    private string PathOf(int key) => $"{LocalizationCategory}/{LocalizationKeys[key]}";
}
