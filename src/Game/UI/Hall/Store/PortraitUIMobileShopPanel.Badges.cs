/*
 * Counts the goods that can still be had for a currency and feeds those counts to the red dot
 * tree. AddBadges registers nodes with their counting functions for the whole store, for single
 * tabs and for the gachas. The store and tab counts both go through CountGoods, which compares the
 * table's limits with what the save says was bought. MarkTabsDirty marks the tab nodes after a
 * change.
 */
using System.Collections.Generic;
using Brindlex.Table;
using GameLogic;
using purchase;

namespace Brindlex.UI;

// What in the store is worth a look.
public sealed partial class PortraitUIMobileShopPanel
{
    /// <summary>
    /// Tabs 0 to 2 get nodes. AddBadges and MarkTabsDirty have to use the same number, so that only
    /// registered paths are marked.
    /// </summary>
    private const int TabsWithBadges = 3;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    /// <summary>False also when no level of the account opens the store.</summary>
    public static bool ShopUnlocked(out AccountLevel unlockShopLevel)
    {
        unlockShopLevel = GameConfig.UnLockShopLevel;
        // While the account level has no value, the comparison with null is false and the store
        // stays locked.
        return unlockShopLevel != null && Save.accountLevel.Value?.level >= unlockShopLevel.Level;
    }

    /// <summary>Goods for that currency, but for those that other windows offer.</summary>
    public static int GetRedDotNum(CurrencyType type)
    {
        var count = 0;
        foreach (var info in Save.shopInfos?.Values ?? (IEnumerable<ShopInfo>)[])
        {
            if (info.id is not (PortraitUIMobileGachaPanel.fodderAdIndex or GameConfig.StaminnaCategoryID))
            {
                // A group without a table row adds nothing here, while GetTabRedDotNum gives 0 for
                // the whole tab in that case.
                count += CountGoods(info, type) ?? 0;
            }
        }

        return count;
    }

    public static int GetTabRedDotNum(int tabIndex, CurrencyType type)
    {
        // A tab counts only while the store window exists and the tab's button is visible. The
        // index is checked before tabButtons is read with it.
        if (PortailtHallUIManager.instance?.GetWindow<PortraitUIMobileShopPanel>() is not { } shop || tabIndex >= shop.tabs.Length || !shop.tabButtons[tabIndex].GameObject.ActiveInHierarchy)
        {
            return 0;
        }

        var count = 0;
        foreach (var category in shop.tabs[tabIndex].categories)
        {
            if (Save.shopInfos.TryGetValue(category.categoryId, out var info))
            {
                if (CountGoods(info, type) is not { } goods)
                {
                    return 0;
                }

                count += goods;
            }
        }

        return count;
    }

    /// <summary>Enough scrolls for ten draws.</summary>
    public static int GetGachaRedDotNum(int gachaId) =>
        Save.unlockFunctions?.Contains((int)UnlockFunction.UFGacha) == true && Save.items.GetValueOrDefault(PortraitUIMobileGachaPanel.ScrollOf(gachaId != GameConfig.Gacha_Normal)) > 9 ? 1 : 0;

    public static void AddBadges()
    {
        RedDotManager.AddNodeByPath(RedDotManager.Path_Root_Shop_Free, static () => GetRedDotNum(CurrencyType.CurrencyTypeFree), RedDotSources.When(RedDotManager.onLoadNotification));
        RedDotManager.AddNodeByPath(RedDotManager.Path_Root_Shop_Ad, static () => GetRedDotNum(CurrencyType.CurrencyTypeAd), RedDotSources.When(RedDotManager.onLoadNotification));
        for (var i = 0; i < TabsWithBadges; i++)
        {
            // Each lambda needs its own copy. The loop variable is shared, so all of them would
            // read 3 once the loop has ended.
            var tab = i;
            RedDotManager.AddNodeByPath(RedDotManager.Path_Root_Shop_Free + ".tab" + i, () => GetTabRedDotNum(tab, CurrencyType.CurrencyTypeFree), RedDotSources.When(RedDotManager.onLoadNotification));
            RedDotManager.AddNodeByPath(RedDotManager.Path_Root_Shop_Ad + ".tab" + i, () => GetTabRedDotNum(tab, CurrencyType.CurrencyTypeAd), RedDotSources.When(RedDotManager.onLoadNotification));
        }

        foreach (var gacha in (int[])[GameConfig.Gacha_Normal, GameConfig.Gacha_Fodder])
        {
            RedDotManager.AddNodeByPath($"{RedDotManager.Path_Root_Gacha}.{gacha}", () => GetGachaRedDotNum(gacha), RedDotSources.When(Save.diamond, Save.items));
        }
    }

    /// <summary>Something was bought or filled up.</summary>
    internal static void MarkTabsDirty()
    {
        if (RedDotManager.TreeBuilded)
        {
            for (var i = 0; i < TabsWithBadges; i++)
            {
                RedDotManager.MarkNodeDirty(RedDotManager.Path_Root_Shop_Free + ".tab" + i);
                RedDotManager.MarkNodeDirty(RedDotManager.Path_Root_Shop_Ad + ".tab" + i);
            }
        }
    }

    /// <summary>
    /// Null says that the group has no table row, which is different from a count of 0.
    /// </summary>
    private static int? CountGoods(ShopInfo info, CurrencyType type)
    {
        if (ShopCategoryManager.Instance.GetItem(info.id, info.level) is not { } row)
        {
            return null;
        }

        var count = 0;
        for (var i = 0; i < row.ShopItem.Count; i++)
        {
            // Inequality also covers goods without a limit: -1 against 0 bought is left, 3 against
            // 1 is left, while 3 against 3 and 0 against 0 are not.
            var left = row.MaxBuyCount[i] != (info.buyCount?.GetValueOrDefault(i) ?? 0);
            // Counts goods, not purchases: a good that can be bought 5 more times adds 1.
            count += left && ShopItemManager.Instance.GetItem(row.ShopItem[i]).Price.GetCurrencyTypeByPriceID() == type ? 1 : 0;
        }

        return count;
    }
}
