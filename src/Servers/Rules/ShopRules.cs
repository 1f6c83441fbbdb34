/*
 * Runs the shop groups kept in account.Info.shopInfos, keyed by group id, with purchases counted
 * by the item's place in the row. Restock opens missing groups and empties the counts when a
 * period ends. Buy checks place, item and limit before it hands the order to account.Buy; HandOver
 * raises the count and works out the items. Refresh empties the counts early for diamonds.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>The store: groups of goods, each with its limits, which fill up again by and by or for a price.</summary>
public static class ShopRules
{
    private const long day = 86400;

    /// <summary>Its goods are draws that cost an advert.</summary>
    private const int advertDraws = 1000;

    public static void Register(RequestTable table)
    {
        table.TimePassed += Restock;
        table.On<PlayerRequestGetShopInfo, CallbackGetShopInfo>(static (account, _) => new() { shopInfos = account.Info.shopInfos });
        table.On<PlayerRequestRefreshShop, CallbackRefreshShop>(Refresh);
        table.On<PlayerRequestBuyShopItem, CallbackBuyShopItem>(Buy);
    }

    /// <summary>
    /// Goods carries the group id and the place that Buy put in. The purchase is counted here, so
    /// the limit checked in Buy depends on this method having run.
    /// </summary>
    public static IEnumerable<KeyValuePair<int, int>> HandOver(Account account, Goods goods)
    {
        var shop = account.Info.shopInfos[goods.Id];
        var item = ShopItemManager.Instance.GetItem(Find(shop).ShopItem[goods.Place]);
        // Read before the count is raised, because 0 decides the doubling. An item of 500 brings
        // 1000 at first and 500 after that. First means first since the counts were last emptied.
        var bought = (shop.buyCount ??= []).GetValueOrDefault(goods.Place);
        shop.buyCount[goods.Place] = bought + 1;
        account.AdvertDraws += shop.id == advertDraws ? 1 : 0;
        var times = item.FirstTimeDouble && bought == 0 ? 2 : 1;
        return item.Items.Zip(item.ItemsNum, (id, count) => KeyValuePair.Create(id, count * times));
    }

    private static CallbackBuyShopItem Buy(Account account, PlayerRequestBuyShopItem request)
    {
        if (request.getLastPayedOrderAwardInfo)
        {
            return new CallbackBuyShopItem { getItems = account.TakeReceipt(GoodsKind.ShopItem), shopInfos = account.Info.shopInfos };
        }

        var shop = Find(account, request.shopID, request.level);
        var (row, place) = (Find(shop), request.shopItemIndex);
        // The range is tested before the index is used. The item id must match as well, so a
        // request made from a different table does not buy whatever now lies at that place.
        if (place < 0 || place >= row.ShopItem.Count || row.ShopItem[place] != request.shopItemID)
        {
            throw new RefusedException(E_Code.E_PlayerReuqestFailInvalidShopItemIndex, $"item {request.shopItemID} at {place}");
        }

        var most = row.MaxBuyCount[place];
        // A negative limit means none, and 0 means that the item cannot be bought. With a limit of
        // 3, a count of 2 passes and 3 is refused.
        if (most >= 0 && (shop.buyCount?.GetValueOrDefault(place) ?? 0) >= most)
        {
            throw new RefusedException(E_Code.E_PlayerReuqestFailShopItemSoldout, $"{most} of {request.shopItemID}");
        }

        var price = ShopItemManager.Instance.GetItem(request.shopItemID).Price;
        var items = account.Buy(price, new Goods(GoodsKind.ShopItem, shop.id, place), out var product);
        return new CallbackBuyShopItem { product = product, getItems = items, shopInfos = account.Info.shopInfos };
    }

    /// <summary>All goods of the group can be bought anew.</summary>
    private static CallbackRefreshShop Refresh(Account account, PlayerRequestRefreshShop request)
    {
        var shop = Find(account, request.shopID, request.level);
        var prices = Find(shop).RefreshPrice;
        // refreshCount is also the index of the next price, so three prices allow three refreshes
        // until Restock sets it back to 0. With nothing bought, the player would pay for no
        // effect, so that is refused too.
        if (shop.refreshCount >= prices.Count || shop.buyCount is not { Count: > 0 })
        {
            throw new RefusedException(E_Code.E_PlayerRequestNotReachCondition, $"{shop.refreshCount} refreshes, {shop.buyCount?.Count ?? 0} goods bought");
        }

        // The price is read before the count goes up; the other way round the first price would be
        // skipped.
        account.Pay(Account.Diamond, PriceManager.Instance.GetItem(prices[shop.refreshCount]).Num);
        shop.refreshCount++;
        shop.buyCount = [];
        return new CallbackRefreshShop { items = account.Bag(), shopInfos = account.Info.shopInfos };
    }

    /// <summary>Opens new groups and begins new periods.</summary>
    private static void Restock(Account account)
    {
        var shops = account.Info.shopInfos ??= [];
        // Groups are keyed by id alone, while rows are found by id and level, so only level 1 rows
        // open a group.
        foreach (var row in ShopCategoryManager.Instance.GetAllItem().Where(static row => row.Level == 1))
        {
            if (!shops.TryGetValue(row.ID, out var shop))
            {
                shops[row.ID] = new ShopInfo { id = row.ID, level = row.Level, nextResetTime = NextReset(account, row.RefreshType) };
            }
            else if (row.RefreshType != RefreshTimeType.Never && account.Seconds >= shop.nextResetTime)
            {
                (shop.nextResetTime, shop.buyCount, shop.refreshCount) = (NextReset(account, row.RefreshType), [], 0);
            }
        }
    }

    /// <summary>
    /// The next daily refresh already ends the first day, so two days add only one more and three
    /// days add two. The month is counted from its first day: any day in January gives 1 February,
    /// and December runs into the new year. Never falls to 0, which Restock does not act on.
    /// </summary>
    private static long NextReset(Account account, RefreshTimeType period) => period switch
    {
        RefreshTimeType.PerDay => account.Info.nextDailyRefreshTime,
        RefreshTimeType.PerTwoDay => account.Info.nextDailyRefreshTime + day,
        RefreshTimeType.PerThreeDay => account.Info.nextDailyRefreshTime + (2 * day),
        RefreshTimeType.PerWeek => account.Info.nextWeeklyRefreshTime,
        RefreshTimeType.PerMonth => account.StartOf(new DateTime(account.Now.Year, account.Now.Month, 1).AddMonths(1)),
        _ => 0,
    };

    /// <summary>
    /// The group's own level must match too, so a request for another level of the same id is
    /// refused.
    /// </summary>
    private static ShopInfo Find(Account account, int id, int level) =>
        account.Info.shopInfos.TryGetValue(id, out var shop) && shop.level == level
            ? shop
            : throw new RefusedException(E_Code.E_PlayerReuqestFailInvalidShop, $"shop {id} of level {level}");

    private static ShopCategory Find(ShopInfo shop) => ShopCategoryManager.Instance.GetItem(shop.id, shop.level);
}
