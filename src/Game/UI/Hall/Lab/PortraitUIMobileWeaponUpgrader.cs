using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>All weapons with their levels; those that can be raised come first.</summary>
public sealed class PortraitUIMobileWeaponUpgrader : UIWindowBase, ISampled
{
    public ScrollList gridView;

    private List<AssetData> weapons;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    /// <summary>0 for a weapon that is still unknown.</summary>
    public static int LevelOf(int asset) => Save.statData.assetLevel.GetValueOrDefault(asset);

    /// <summary>As runs have it for the player.</summary>
    public static WeaponData AtOwnLevel(AssetData asset) =>
        (WeaponData)AssetDatabase.Instance.GetAssetDataByRootCard(new Dictionary<int, int> { [asset.DataId] = LevelOf(asset.DataId) }, asset).data;

    /// <summary>What the weapon's next level costs, cassettes last; nothing when there is none. Each level takes one of the weapon's plans.</summary>
    public static (int Item, int Count)[] CostOf(AssetData asset) =>
        WeaponUpgradeConfigManager.Instance.GetItem(LevelOf(asset.DataId), asset.data.rarity) is { } cost && GameConfig.ItemTableWeaponUpgradeIDToItemID.TryGetValue(asset.DataId, out var plan)
            ? [(plan, 1), .. cost.ItemRequired.Zip(cost.ItemCost), (GameConfig.Item_Material_Cassette_ID, cost.CassetteCost)] : null;

    /// <summary>1 while the player can pay the next level.</summary>
    public static int GetRedDotNum(AssetData asset) =>
        CostOf(asset) is { } cost && cost.All(static part => Save.GetItemNum(part.Item) >= part.Count) ? 1 : 0;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        RefreshUI(false);
    }

    public override void OnWindowRefresh() => RefreshUI(true);

    public void RefreshUI(bool keepPosition)
    {
        weapons = [.. AssetDatabase.Instance.GetAllWeapon(false).Where(static asset => asset.IsRootAsset)
            .OrderByDescending(Weigh).ThenByDescending(static asset => asset.DataId)];
        gridView.Show(weapons.Count, ShowCell, keepPosition);
    }

    /// <summary>What can be raised weighs most, then what is known, what was used before, its level and its rarity.</summary>
    private static int Weigh(AssetData asset) => GetRedDotNum(asset) * 1000000 + (LevelOf(asset.DataId) > 0 ? 200000 : 0) + (asset.IsIn(Save.statAssetUsed) ? 20000 : 0)
        + LevelOf(asset.DataId) * 1000 + (int)asset.data.rarity * 100;

    public void Close() => window.OnBtnBack();

    public void ShowSample()
    {
        Save.statAssetUsed.AddRange([101, 111]);
        WindowOnShow();
    }

    private void ShowCell(GameObject cell, int index)
    {
        var asset = weapons[index];
        var level = LevelOf(asset.DataId);
        var slot = cell.GetComponent<UIMobileUpgraderCell>();
        slot.unit.RefreshUI(AtOwnLevel(asset), 0, false, () =>
        {
            if (level > 0)
            {
                PortailtHallUIManager.instance?.ShowWeaponUpgradeDetail(asset);
            }
        });

        // One that was never carried has no colour yet, but only a locked one is as dark as what cannot be used.
        slot.unit.icon.Look = slot.unit.GetComponent<ClayPanel>().Look = asset.IsIn(Save.statAssetUsed) ? Look.Plain
            : level > 0 ? Look.Plain with { Gray = 1 } : UIArtConfig.Instance.uiGrayMaterial;
        slot.Show(level, GetRedDotNum(asset));
    }
}
