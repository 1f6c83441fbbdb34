/*
 * Buys the good that a slot shows. Free and advert goods go straight to PurcahseLogic, while
 * others open the detail window, which receives PurcahseLogic as its action to confirm. Both ways
 * end in the static Buy, which other callers can use with their own success handler.
 */
using System;
using Brindlex.Table;
using GameLogic;
using purchase;

namespace Brindlex.UI;

// What costs something is looked at first; the server decides whether it can be paid.
public sealed partial class PortraitUIMobileShopSlot
{
    /// <summary>Buys a good of a group, whatever it is paid with.</summary>
    public static void Buy(ShopCategory category, int index, Action<CallbackBuyShopItem> succeed) => PurchaseRoad.Go<CallbackBuyShopItem>(
        (fetch, answer) => ServiceNetworkManager.Instance.Service.BuyShopItemAsync(
            fetch
                ? new PlayerRequestBuyShopItem { getLastPayedOrderAwardInfo = true }
                : new PlayerRequestBuyShopItem { shopID = category.ID, level = category.Level, shopItemIndex = index, shopItemID = category.ShopItem[index] },
            answer),
        static reply => reply.product,
        reply =>
        {
            ClientEvents.Send(ClientEvents.Bought);
            succeed(reply);
        });

    public void Purcahse()
    {
        if (item.Price.GetCurrencyTypeByPriceID() is CurrencyType.CurrencyTypeFree or CurrencyType.CurrencyTypeAd)
        {
            PurcahseLogic();
        }
        else
        {
            // With a limit of 5, 2 bought gives 3 and 7 bought gives 0. A limit of 0 or below is
            // passed on as it is, and the detail window then shows no count.
            var remain = maxBuyCount > 0 ? Math.Max(0, maxBuyCount - buyedCount) : maxBuyCount;
            PortailtHallUIManager.instance?.ShowShopItemPackage(item, remain, PurcahseLogic);
        }
    }

    public void WatchAD() => GameManager.Instance.ShowRewardAD(RewardAdType.ShopGift, PurcahseLogic);

    public void PurcahseLogic() => Buy(shopCategory, index, OnBuySucceed);

    private void OnBuySucceed(CallbackBuyShopItem reply)
    {
        // The reply comes later, when the slot may be gone, so Alive guards the step back. The
        // items are saved either way.
        if (shopCategory.ID == GameConfig.NewGiftCategory && Alive)
        {
            // The gift's own window is done with.
            PortailtHallUIManager.instance?.Back(false);
        }

        PlayerSaveData.Current.SaveGetItems(reply.getItems, true, true);
    }
}
