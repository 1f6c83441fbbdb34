/*
 * Sells agents and the tower pass through account.Buy, for which each handler names the price and
 * the goods. The HandOver methods write the bought thing into the account and return no item
 * pairs. Both handlers answer a question about the last paid order first, before they look at
 * ownership.
 */
using System.Collections.Generic;
using Brindlex.Table;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>What is sold outside the store: agents, and the pass of the tower.</summary>
public static class SaleRules
{
    public static void Register(RequestTable table)
    {
        table.On<PlayerRequestBuyUnlockHero, CallbackBuyUnlockHero>(BuyAgent);
        table.On<PlayerRequestBuyWarriorPass, CallbackBuyWarriorPass>(BuyTowerPass);
    }

    public static IEnumerable<KeyValuePair<int, int>> HandOverAgent(Account account, Goods goods)
    {
        account.UnlockHero(goods.Id);
        return [];
    }

    /// <summary>
    /// The key itself marks the pass as owned, so handing it over again changes nothing.
    /// </summary>
    public static IEnumerable<KeyValuePair<int, int>> HandOverTowerPass(Account account)
    {
        (account.Info.unlockExtraInScores ??= [])[TowerRules.BraveMarks] = 1;
        return [];
    }

    private static CallbackBuyUnlockHero BuyAgent(Account account, PlayerRequestBuyUnlockHero request)
    {
        // This must precede the ownership check: once the order has been handed over the agent is
        // there, and the check would refuse the answer.
        if (request.getLastPayedOrderAwardInfo)
        {
            return new CallbackBuyUnlockHero { leftItems = account.TakeReceipt(GoodsKind.Agent).leftItems };
        }

        // An entry without a level, or with level 0, does not count as owned and can still be
        // bought.
        if (account.Info.unlockHero.GetValueOrDefault(request.heroID)?.level is { level: > 0 })
        {
            throw new RefusedException(E_Code.E_PlayerReuqestFailShopItemSoldout, $"agent {request.heroID} is here");
        }

        account.Buy(HeroUnlockConfigManager.Instance.GetItem(request.heroID)?.PriceID ?? 0, new Goods(GoodsKind.Agent, request.heroID), out var product);
        return new CallbackBuyUnlockHero { product = product, leftItems = account.Bag() };
    }

    private static CallbackBuyWarriorPass BuyTowerPass(Account account, PlayerRequestBuyWarriorPass request)
    {
        if (request.getLastPayedOrderAwardInfo)
        {
            return new CallbackBuyWarriorPass { items = account.TakeReceipt(GoodsKind.TowerPass).leftItems, useRMB = true };
        }

        if (account.Info.unlockExtraInScores?.ContainsKey(TowerRules.BraveMarks) == true)
        {
            throw new RefusedException(E_Code.E_PlayerReuqestFailShopItemSoldout, "bought");
        }

        var prices = EndlessBattleConfigManager.Instance.GetItem(0);
        // The request picks only the price row, in money or in diamonds; the goods are the same.
        account.Buy(request.useRMB ? prices.WarriorPassCostRMBPriceID : prices.WarriorPassCostDiamondPriceID, new Goods(GoodsKind.TowerPass), out var product);
        return new CallbackBuyWarriorPass { product = product, useRMB = request.useRMB, items = account.Bag() };
    }
}
