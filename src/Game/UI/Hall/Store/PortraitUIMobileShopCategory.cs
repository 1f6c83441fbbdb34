/*
 * Draws one group of the store from its table row and the player's ShopInfo, and lets the player
 * pay to fill it up again. RefreshCategoty is the entry: it stores both, restarts the countdown
 * and fills one pooled slot for each good. When the countdown runs out, the parent panel pulls
 * fresh data from the server. A paid refresh goes from the button through a confirmation to the
 * server, and a successful reply draws the group again from the save.
 */
using System.Collections.Generic;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>A group of goods that is filled up again at the same time.</summary>
public sealed class PortraitUIMobileShopCategory : Component
{
    public int categoryId;
    public Label nameLabel;
    public GameObject coundDownNode;
    public Label timeCountLabel;
    public Button refreshButton;
    public PortraitUIMobileShopSlot template;

    private ShopCategory shopCategory;
    private ShopInfo shopInfo;
    private CellPool<PortraitUIMobileShopSlot> shopSlots;
    private RoutineHandle timeCountDown;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    public void RefreshCategoty(ShopInfo info)
    {
        shopInfo = info;
        shopCategory = ShopCategoryManager.Instance.GetItem(info.id, info.level);
        nameLabel.Text = shopCategory.Name;
        refreshButton.GameObject.SetActive(shopCategory.RefreshPrice.Count > 0);
        coundDownNode.SetActive(info.nextResetTime > 0);
        // The old routine has to end before another starts, or two would write the same label and
        // both would pull data at the end.
        StopTimeCountDown();
        if (info.nextResetTime > 0)
        {
            timeCountDown = StartRoutine(TimeCountDown());
        }

        shopSlots ??= new(template);
        shopSlots.Show(shopCategory.ShopItem.Count);
        var soldOut = true;
        for (var i = 0; i < shopCategory.ShopItem.Count; i++)
        {
            // The compound operator does not short-circuit, so ShowGood still runs for the slots
            // after one that is not sold out.
            soldOut &= ShowGood(i);
        }

        // The whole group disappears only when each good is sold out and the group is never filled
        // up again.
        GameObject.SetActive(!soldOut || shopCategory.RefreshType != RefreshTimeType.Never);
    }

    public void StopTimeCountDown() => StopRoutine(timeCountDown);

    public void OnRefreshBtnClk()
    {
        if (!CanRefresh())
        {
            return;
        }

        var prices = shopCategory.RefreshPrice;
        // refreshCount is the index of the next price. With 3 prices and 1 refresh used, prices[1]
        // is asked for and 2 chances are shown.
        var text = Texts.Format("Dialog_Use_Diamond_To_Refresh", prices[shopInfo.refreshCount].GetCurrencyNumByPriceID(), prices.Count - shopInfo.refreshCount);
        UIManager.Instance.confirmationDialog.Ask(text, RefreshShopLogic, caller: GameObject, positive: false);
    }

    /// <summary>The player is told why not.</summary>
    private bool CanRefresh()
    {
        // Keeps refreshCount within the price list: with 3 prices, 0 to 2 pass and 3 is refused. A
        // null or empty buyCount means that nothing was bought, so there is nothing to fill up.
        var refusal = shopInfo.refreshCount < 0 || shopInfo.refreshCount >= shopCategory.RefreshPrice.Count ? "NoticeError_Not_Enough_Refresh_Chance"
            : shopInfo.buyCount is not { Count: > 0 } ? "NoticeError_Shelves_Full"
            : null;
        if (refusal != null)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get(refusal));
        }

        return refusal == null;
    }

    /// <summary>Whether none is left of it.</summary>
    private bool ShowGood(int i)
    {
        var slot = shopSlots[i];
        var (most, bought) = (shopCategory.MaxBuyCount[i], shopInfo.buyCount?.GetValueOrDefault(i) ?? 0);
        var shown = most != bought || shopCategory.RefreshType != RefreshTimeType.Never;
        slot.GameObject.SetActive(shown);
        if (shown)
        {
            (slot.shopCategory, slot.index) = (shopCategory, i);
            slot.RefreshUI(ShopItemManager.Instance.GetItem(shopCategory.ShopItem[i]), most, bought);
        }

        // A limit of 0 or below never counts as sold out.
        return most > 0 && bought >= most;
    }

    private IEnumerator<Wait> TimeCountDown()
    {
        // The time left is worked out anew from nextResetTime on each turn, so late wake-ups do
        // not add up to a wrong display.
        while (shopInfo.nextResetTime.TimeLeft() is { Ticks: > 0 } left)
        {
            timeCountLabel.Text = Texts.Get("UI_Window_ShopPanel_Categoty_Refresh_Remain") + left.ToGameCountDown();
            yield return Wait.RealSeconds(1);
        }

        timeCountLabel.Text = "";
        GetComponentInParent<PortraitUIMobileShopPanel>()?.PullPlayerDataAndRefreshShop();
    }

    /// <summary>Midnight may have come between the question and its answer.</summary>
    private void RefreshShopLogic()
    {
        if (!CanRefresh())
        {
            return;
        }

        var request = new PlayerRequestRefreshShop { shopID = shopInfo.id, level = shopInfo.level };
        ServiceNetworkManager.Instance.Service.RefreshShopAsync(request, (head, reply) =>
        {
            if (head.Errno != 0)
            {
                return;
            }

            // Without an entry for the group the drawing is skipped, but the items are still saved
            // and the badges still marked.
            if (Save.shopInfos.TryGetValue(categoryId, out var now))
            {
                RefreshCategoty(now);
            }

            Save.SaveAllItemValue(reply.items);
            PortraitUIMobileShopPanel.MarkTabsDirty();
        });
    }
}
