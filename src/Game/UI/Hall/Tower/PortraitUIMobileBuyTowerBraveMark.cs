/*
 * Sells the paid tiers of the tower pass for diamonds or for money. RefreshUI adds up what tiers 2
 * and 3 of all steps give, once for the whole pass and once for the steps already reached, and
 * Show puts both sums into pooled cells. Both buy buttons lead to RequestBuyWarriorPass, which
 * leaves asking, paying and fetching to PurchaseRoad. When the goods arrive, the pass is unlocked,
 * the items are saved and the pass window behind is redrawn.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>Sells the second line of the tower's pass: what it holds now, and in all.</summary>
public sealed class PortraitUIMobileBuyTowerBraveMark : UIWindowBase, ISampled
{
    public GameObject currentAccumulatedRewardRoot;
    public PortraitUIMobileUnitDisplay currentAccumulatedReward;
    public PortraitUIMobileUnitDisplay totalAccumulatedReward;
    public UICommonCurrency diamondValue;
    public UICommonCurrency rmbValue;

    /// <summary>What there is to pay with.</summary>
    public Label diamonds;

    /// <summary>Kinds of things shown, those of the lowest numbers.</summary>
    public int most = 3;

    /// <summary>
    /// Made at the first RefreshUI from the template cell and used again by later ones.
    /// </summary>
    private CellPool<PortraitUIMobileUnitDisplay> currentAccumulatedRewardList;
    private CellPool<PortraitUIMobileUnitDisplay> totalAccumulatedRewardList;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        RefreshUI();
    }

    /// <summary>What the pass would give at once ends with the season.</summary>
    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        RefreshUI();
    }

    public void ShowSample()
    {
        // With some marks in hand, the sample can have steps that count as reached.
        PlayerSaveData.Current.scores[EndlessBattleSystem.ScoreTypeEndlessBattlePass] = 160;
        RefreshUI();
    }

    public void RefreshUI()
    {
        var prices = EndlessBattleConfigManager.Instance.GetItem(0);
        diamondValue.RefreshCurrency(prices.WarriorPassCostDiamondPriceID);
        rmbValue.RefreshCurrency(prices.WarriorPassCostRMBPriceID);
        diamonds.Text = StringPool.GetCachedString(PlayerSaveData.Current.diamond.Value);

        var marks = EndlessBattleSystem.GetScore(EndlessBattleSystem.ScoreTypeEndlessBattlePass);
        // Sorted by item number, since Show takes the first entries and these must be the lowest
        // numbers.
        var (now, total) = (new SortedDictionary<int, int>(), new SortedDictionary<int, int>());
        foreach (var step in EndLessBattlePassManager.Instance.GetAllItem())
        {
            // Tier 1 is left out because it is free and no part of what is sold.
            foreach (var (item, count) in ((int, int)[])[(step.AwardItemTier2, step.AwardItemNumTier2), (step.AwardItemTier3, step.AwardItemNumTier3)])
            {
                if (item > 0)
                {
                    total[item] = total.GetValueOrDefault(item) + count;
                    // Reached steps count in both sums. If steps at 50 and 100 marks give 10 and
                    // 20 of one item, a player with 60 marks sees 10 now and 30 in all.
                    if (marks >= step.RequiredTokenNum)
                    {
                        now[item] = now.GetValueOrDefault(item) + count;
                    }
                }
            }
        }

        currentAccumulatedRewardRoot.SetActive(now.Count > 0);
        Show(currentAccumulatedRewardList ??= new(currentAccumulatedReward), now);
        Show(totalAccumulatedRewardList ??= new(totalAccumulatedReward), total);
    }

    private void Show(CellPool<PortraitUIMobileUnitDisplay> pool, SortedDictionary<int, int> items)
    {
        // Never more cells than items or than most allows. Five kinds with most at 3 fill three
        // cells, and Take stops at the same number, so i stays within the array.
        var cells = pool.Show(Math.Min(items.Count, most));
        var i = 0;
        foreach (var (item, count) in items.Take(cells.Length))
        {
            cells[i++].RefreshUI(ItemManager.Instance.GetItem(item), count, false);
        }
    }

    private void BuyForDiamonds() => RequestBuyWarriorPass(false);

    private void BuyForMoney() => RequestBuyWarriorPass(true);

    /// <summary>
    /// PurchaseRoad may call the first function twice: with fetch false to ask for the purchase,
    /// and with true to collect the paid order. The last one runs only when the goods are there.
    /// </summary>
    private void RequestBuyWarriorPass(bool useRMB) => PurchaseRoad.Go<CallbackBuyWarriorPass>(
        (fetch, answer) => ServiceNetworkManager.Instance.Service.BuyWarriorPassAsync(new PlayerRequestBuyWarriorPass { useRMB = useRMB, getLastPayedOrderAwardInfo = fetch }, answer),
        static reply => reply.product,
        reply =>
        {
            ClientEvents.Send(ClientEvents.Bought);
            // A purchase that needs no payment may come without a product, hence the null check.
            Log.Info("call back RequestBuyWarriorPass productID " + reply.product?.productID);
            // Unlocked before the pass window is redrawn, because that window reads the unlock to
            // hide its buy button and open the paid rewards.
            EndlessBattleSystem.UnlockExtraInScore(EndlessBattleSystem.ScoreTypeEndlessBattlePass);
            PlayerSaveData.Current.SaveAllItemValue(reply.items);
            Close();
            PortailtHallUIManager.instance?.GetWindow<PortraitUIMobileTowerBraveMark>()?.RefreshUI(false);
        });

    private void Close() => window.OnBtnBack();
}
