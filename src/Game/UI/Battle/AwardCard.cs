using Brindlex.Table;
using GameLogic;
using purchase;

namespace Brindlex.UI;

/// <summary>What the card of a choice shows; of things of this run there is always one, and no count.</summary>
public readonly record struct AwardCard(ChooseAwardSlotType Type, string Name, string Description, string Picture, Rarity Rarity, int Count = 0)
{
    /// <summary>None for a place that holds nothing to take.</summary>
    public static AwardCard? Of(DungeonUnitData data) => data switch
    {
        UpgradeCardData chip => new(ChooseAwardSlotType.Chip, chip.LocalizedName(), chip.LocalizedDescription(), chip.imagePath, chip.rarity),
        AssetData { data: WeaponData weapon } => Of(weapon, weapon.IsRangeWeapon ? ChooseAwardSlotType.WeaponRange : ChooseAwardSlotType.WeaponMelee),
        AssetData { data: DirectUseItemData { OutGameItemID: > 0 } reward } => Of(reward.OutGameItemID, reward.OutGameItemNum),
        AssetData { data: DirectUseItemData item } => Of(item, ChooseAwardSlotType.Res),
        AssetData { data: { } item } => Of(item, ChooseAwardSlotType.Item),
        _ => null,
    };

    /// <summary>A reward that outlasts the run.</summary>
    public static AwardCard Of(int itemID, int count) => ItemManager.Instance.GetItem(itemID) is { } item
        ? new(ChooseAwardSlotType.Res, item.Name, WhatItDoes(item), item.GetPicture(), item.DisplayRarity, count)
        : new(ChooseAwardSlotType.Res, "", "", "icons/gift", Rarity.D, count);

    /// <summary>The text of a relic is its tale; who chooses wants to know what it is good for.</summary>
    private static string WhatItDoes(Table.Item item) =>
        item.Convert2VA().GetArtifactData() is { fodderType: VAFodderType.VAFodderTypeNormal } relic ? relic.LocalizedAffixDesc()
        : item.Convert2Mod().GetModData()?.LocalizedDescription() ?? item.Desc;

    private static AwardCard Of(DungeonItemData item, ChooseAwardSlotType type) => new(
        type, item.LocalizedName(), item.LocalizedDescription(), string.IsNullOrEmpty(item.displayInUISprite) ? item.displayInDungeonSprite : item.displayInUISprite, item.rarity);
}
