/*
 * Fills one gift cell and keeps its clock running. RefreshUI looks up the table row for the given
 * data, restarts the countdown and draws items, name and price. CountDown then updates label and
 * price once a second from the two times in the data. The buying methods ask first and go on to
 * PurcahseLogic, so they need a RefreshUI that found a row.
 */
using System;
using System.Collections.Generic;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>A gift among others: what is in it, what it costs, and how long it can still be had, or how soon.</summary>
public sealed class PortraitUIMobileGiftSlot : Component, ISampled
{
    public Label nameLabel;
    public Image icon;
    public PortraitUIMobileUnitDisplay template;
    public UICommonCurrency price;
    public Label countDownLabel;

    private CellPool<PortraitUIMobileUnitDisplay> spawned;
    private ShopGiftData shopGiftData;
    /// <summary>
    /// Null when the table has no row for the id; RefreshUI then stops after the countdown and an
    /// empty cell list.
    /// </summary>
    private ShopGift shopGift;
    private RoutineHandle counting;

    /// <summary>
    /// Diamonds and cassettes read as amount and item name; other currencies use their own display
    /// text. Only the question before buying uses it.
    /// </summary>
    private string Cost => shopGift.Price.GetCurrencyTypeByPriceID() switch
    {
        CurrencyType.CurrencyTypeDiamond => $"{shopGift.Price.GetCurrencyNumByPriceID()} {ItemManager.Instance.GetItem(GameConfig.Item_Material_Diamond_ID).Name}",
        CurrencyType.CurrencyTypeCassette => $"{shopGift.Price.GetCurrencyNumByPriceID()} {ItemManager.Instance.GetItem(GameConfig.Item_Material_Cassette_ID).Name}",
        _ => shopGift.Price.GetCurrencyDisPlay(),
    };

    public void RefreshUI(ShopGiftData data)
    {
        shopGiftData = data;
        shopGift = ShopGiftManager.Instance.GetItem(data.id);
        // The old routine must end before a new one starts, or two would write to the same label.
        StopRoutine(counting);
        counting = StartRoutine(CountDown());
        var cells = (spawned ??= new(template)).Show(shopGift?.Items.Count ?? 0);
        if (shopGift == null)
        {
            return;
        }

        // A gift without a configured picture keeps the sprite that is already there.
        icon.Sprite = BrindlexConfig.Instance.giftIconPath.TryGetValue(shopGift.ID, out var picture) ? Sprites.Get(picture) : icon.Sprite;
        nameLabel.Text = shopGift.Name;
        price.RefreshCurrency(shopGift.Price);
        for (var i = 0; i < cells.Length; i++)
        {
            // Items and ItemsNum run in parallel: the amount at an index belongs to the item at
            // that index.
            cells[i].RefreshUI(ItemManager.Instance.GetItem(shopGift.Items[i]), shopGift.ItemsNum[i], false);
        }
    }

    public void ShowSample()
    {
        var now = ServerTimeManager.Instance.CurrentServerTime.DateTimeToUnixTime();
        // With pushTime equal to now no wait is left, so the sample shows the time until the end.
        RefreshUI(new ShopGiftData { id = 1, pushTime = now, endTime = now + 8049 });
    }

    /// <param name="push2Now">It is not offered yet, and the time is that until it is.</param>
    private TimeSpan CoundDownTimeSpan(out bool push2Now)
    {
        // If pushTime is 60 seconds ahead, the result is 60 seconds and push2Now is true. At zero
        // or below the gift counts as offered, and the time runs to endTime.
        var wait = shopGiftData.pushTime.TimeLeft();
        push2Now = wait > TimeSpan.Zero;
        return push2Now ? wait : shopGiftData.endTime.TimeLeft();
    }

    private IEnumerator<Wait> CountDown()
    {
        // Both times are read anew on each pass, so the text changes from waiting to time limit,
        // and the price becomes enabled, without another RefreshUI.
        for (var left = CoundDownTimeSpan(out var noPush); left > TimeSpan.Zero; left = CoundDownTimeSpan(out noPush))
        {
            countDownLabel.Text = $"{Texts.Get(noPush ? "UI_Gift_CountDown" : "UI_Gift_TimeLimit")}：{left.ToCDFormat()}";
            price.SetEnable(!noPush);
            yield return Wait.RealSeconds(1);
        }

        countDownLabel.Text = "";
        // Also reached at once when no time is left at the start; a cell that showed a waiting
        // gift before would otherwise keep its price disabled.
        price.SetEnable(true);
    }

    /// <summary>
    /// PurcahseLogic is handed on as the callback of the rewarded ad, not run when the player
    /// agrees.
    /// </summary>
    private void WatchAD() => Ask("Dialog_Watch_Ads", Texts.Format("Dialog_Watch_Ads_To_Get_Gift", shopGift.Name), () => GameManager.Instance.ShowRewardAD(RewardAdType.ShopGift, PurcahseLogic));

    private void Purcahse() => Ask("Dialog_Title_Buy", Texts.Format("Dialog_Cost_To_Buy", Cost, shopGift.Name), PurcahseLogic);

    private void PurcahseLogic() => PortraitUIMobileShopGiftPanel.Buy(shopGiftData, () => GameObject.SetActive(false));

    /// <summary>
    /// The title is a text key and is looked up here, while the question must arrive as finished
    /// text.
    /// </summary>
    private static void Ask(string title, string question, Action yes) =>
        UIManager.Instance.confirmationDialog.Ask(question, yes, Texts.Get(title));
}
