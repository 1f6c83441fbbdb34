/*
 * Two pages that sell gifts. The first fills itself from the table row of a gift, counts down to
 * its end once a second while the window is visible, and hides price and countdown when no time is
 * left. Its purchase goes through PurchaseRoad, with one kind of request that either buys the gift
 * or fetches the award of the last paid order. The second puts one fixed good into a shop slot,
 * along with how often it was bought.
 */
using System;
using System.Collections.Generic;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>An offer that ends soon.</summary>
public sealed class PortraitUIMobileShopGiftPanel : UIWindowBase, ISampled
{
    public Label nameText;
    public GameObject discountNode;
    public Label discountText;
    public Label desc1Label;
    public Label desc2Label;
    public Image icon;
    public PortraitUIMobileUnitDisplay template;
    public UICommonCurrency price;
    public GameObject countDownNode;
    public Label countDownLabel;
    public Button closeButton;

    private CellPool<PortraitUIMobileUnitDisplay> displaySlots;
    private ShopGiftData currentGiftData = new();

    private static PlayerSaveData Save => PlayerSaveData.Current;

    public void RefreshUI(ShopGiftData data)
    {
        currentGiftData = data;
        var row = ShopGiftManager.Instance.GetItem(data.id);
        (nameText.Text, desc1Label.Text, desc2Label.Text, discountText.Text) = (row.Name, row.Desc01, row.Desc02, row.DisplayDiscount);
        discountNode.SetActive(row.DisplayDiscount.Length > 0);
        // A gift without a picture path gets no sprite instead of failing.
        icon.Sprite = BrindlexConfig.Instance.giftIconPath.TryGetValue(row.ID, out var picture) ? Sprites.Get(picture) : null;
        price.RefreshCurrency(row.Price);
        // Items and ItemsNum run side by side: the number at an index belongs to the item at the
        // same index.
        var cells = (displaySlots ??= new(template)).Show(row.Items.Count);
        for (var i = 0; i < cells.Length; i++)
        {
            cells[i].RefreshUI(ItemManager.Instance.GetItem(row.Items[i]), row.ItemsNum[i], false);
        }

        // Sets the label for the new gift at once, where the routine could be up to a second late.
        RefreshTimeLabel();
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        StartRoutine(DelayUpdateLabel());
    }

    public void ShowSample()
    {
        var now = ServerTimeManager.Instance.CurrentServerTime.DateTimeToUnixTime();
        // Counted in seconds, 8049 is 2 hours, 14 minutes and 9 seconds.
        RefreshUI(new ShopGiftData { id = 1, pushTime = now, endTime = now + 8049 });
    }

    private IEnumerator<Wait> DelayUpdateLabel()
    {
        // Ends by itself once the window is hidden, which is why each showing starts a new one.
        while (window.isVisible)
        {
            RefreshTimeLabel();
            yield return Wait.RealSeconds(1);
        }
    }

    private void RefreshTimeLabel()
    {
        // A gift without an id or a push time above 0, such as the empty one held before
        // RefreshUI, counts as having no time left.
        var left = currentGiftData is { id: > 0, pushTime: > 0 } ? currentGiftData.endTime.TimeLeft() : TimeSpan.Zero;
        countDownNode.SetActive(left > TimeSpan.Zero);
        price.GameObject.SetActive(left > TimeSpan.Zero);
        countDownLabel.Text = left.ToString(@"hh\:mm\:ss");
    }

    /// <param name="bought">Comes before the player is shown what he got.</param>
    internal static void Buy(ShopGiftData gift, Action bought) => PurchaseRoad.Go<CallbackBuyShopGift>(
        (fetch, answer) => ServiceNetworkManager.Instance.Service.BuyShopGiftAsync(
            fetch ? new PlayerRequestBuyShopGift { getLastPayedOrderAwardInfo = true } : new PlayerRequestBuyShopGift { giftID = gift.id, giftPushTime = gift.pushTime }, answer),
        static reply => reply.product,
        reply =>
        {
            ClientEvents.Send(ClientEvents.Bought);
            bought();
            Save.SaveGetItems(reply.getItems, true, true);
        });

    /// <summary>
    /// Close is the step for a finished purchase: the window stays open until then and goes before
    /// the items are saved.
    /// </summary>
    private void OnBuyBtnClick() => Buy(currentGiftData, Close);

    /// <summary>
    /// The gift is asked for only once the advert calls back, and it is the one current at that
    /// moment.
    /// </summary>
    private void WatchAD() => GameManager.Instance.ShowRewardAD(RewardAdType.ShopGift, OnBuyBtnClick);

    private void Close() => window.OnBtnBack();
}

/// <summary>The welcome gift, one good of the store on a page of its own.</summary>
public sealed class PortraitUIMobileNewPlayerGiftPanel : UIWindowBase, ISampled
{
    public PortraitUIMobileShopSlot slot;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        // Without this category in the save nothing is drawn, and the slot stays as it was.
        if (PlayerSaveData.Current.shopInfos?.TryGetValue(GameConfig.NewGiftCategory, out var info) == true)
        {
            // Key 0 counts the purchases of the first good; a missing table or key means none yet.
            Show(info.buyCount?.GetValueOrDefault(0) ?? 0);
        }
    }

    public void ShowSample() => Show(0);

    private void Show(int bought)
    {
        var category = slot.shopCategory = ShopCategoryManager.Instance.GetItem(GameConfig.NewGiftCategory, 1);
        // The limit at index 0 belongs to the same good as key 0 of buyCount.
        slot.RefreshUI(ShopItemManager.Instance.GetItem(GameConfig.NewGiftID), category.MaxBuyCount[0], bought);
    }

    private void Close() => window.OnBtnBack();
}
