using System;
using Brindlex.Table;
using Brindlex.UI;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex;

// The store and its offers.
public sealed partial class PortailtHallUIManager
{
    /// <param name="onSucceed">What the open store is to show.</param>
    public void ShowShopPanel(Action<PortraitUIMobileShopPanel> onSucceed = null)
    {
        if (!PortraitUIMobileShopPanel.ShopUnlocked(out var level))
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Format("UI_Shop_Unlock_Shop", level?.Level ?? 0));
            return;
        }

        RedDotManager.MarkNodeClicked(RedDotManager.Path_Root_Shop);
        RedDotManager.MarkNodeClicked(RedDotManager.Path_Root_Shop_VipCard);
        RedDotManager.MarkNodeClicked(RedDotManager.Path_Root_Shop_Free);
        RedDotManager.MarkNodeClicked(RedDotManager.Path_Root_Shop_Ad);
        Open<PortraitUIMobileShopPanel>("MP_Shop_Update", null, onSucceed);
    }

    /// <param name="remainCount">How often it can still be bought; below 1 for no limit.</param>
    public void ShowShopItemPackage(ShopItem shopItem, int remainCount, Action purcahseLogic) =>
        Open<PortraitUIMobileShopPackageDetailPanel>("Shop_Package_Detail_Panel", panel => panel.ShowShopItem(shopItem, remainCount, purcahseLogic));

    /// <param name="isNews">The player has not asked for it: keys that press on through the news close it, and buy nothing.</param>
    public void ShowShopGiftPanel(ShopGiftData gift, bool isNews = false) => Open<PortraitUIMobileShopGiftPanel>("Limited_Time_Package_Panel", panel => panel.RefreshUI(gift), panel =>
    {
        if (isNews)
        {
            UIEvents.Select(panel.closeButton.GameObject);
        }
    });

    /// <summary>Cards for a week, a month and for ever have windows of their own.</summary>
    public void ShowShopCardPurchasePanel(int vipCardId)
    {
        switch (VIPCardManager.Instance.GetItem(vipCardId)?.Day)
        {
            case < 1:
                Open<PortraitUIMobileForeverCardPurchaseDetailPanel>("Shop_Package_Forever_Card", panel => panel.SetVipCardId(vipCardId));
                break;
            case 7:
                Open<PortraitUIMobileWeekCardPurchaseDetailPanel>("Shop_Package_Week_Card", panel => panel.SetVipCardId(vipCardId));
                break;
            case 30:
                Open<PortraitUIMobileMonthCardPurchaseDetailPanel>("Shop_Package_Month_Card", panel => panel.SetVipCardId(vipCardId));
                break;
        }
    }

    public void ShowFirstRecharge() => Open<PortraitUIMobileFirstRecharge>("MP_1st_Buy_Reward");

    public void ShowNewPlayerPackage() => Open<PortraitUIMobileNewPlayerGiftPanel>("MP_New_Package_Panel");

    /// <param name="watchad">With the offer to watch for it.</param>
    public void ShowStaminna(bool watchad) => Open<PortraitUIMobileStaminna>("MP_Add_Energy", panel => panel.ShowAdverts(watchad));

    public void ShowPlanetBattlePass() => Open<PortraitUIMobilePlanetBattlePassPanel>("MP_Planet_Battle_Pass");

    public void ShowBuyMainBattlePass(Action onClick, int productID) =>
        Open<PortraitUIMobileBuyMainBattlePassPanel>("MP_BattlePass_Buy_Brave_mark_Dialog_Panel", panel => panel.SetBtnEvent(onClick, productID));
}
