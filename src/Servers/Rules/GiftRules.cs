/*
 * Manages timed shop offers in two lists: shopGifts holds what can be bought, newGetShopGift what
 * is still to be announced. OnRunEnded adds offers through Offer, Buy checks the first list before
 * charging, and HandOver removes the offer from both and returns its items. As time passes,
 * expired entries are dropped from both lists.
 */
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>Offers that last a while: one after each day's first run, and one for those who fell.</summary>
public static class GiftRules
{
    private const int crate = 1;
    private const int secondWind = 2;
    private const int hour = 3600;

    /// <summary>Who watches an advert for an offer may be done just after its end.</summary>
    private const int stillGiven = 60;

    public static void Register(RequestTable table)
    {
        table.TimePassed += static account =>
        {
            // An offer ending at second 1000 can be bought until 1059, while its announcement goes
            // at 1000.
            account.Info.shopGifts?.RemoveAll(gift => gift.endTime + stillGiven <= account.Seconds);
            account.Info.newGetShopGift?.RemoveAll(gift => gift.endTime <= account.Seconds);
        };
        table.On<PlayerRequestGetNewGiftInfo, CallbackGetNewGiftInfo>(static (account, _) => new()
        {
            newGetShopGift = account.Info.newGetShopGift,
            shopGifts = account.Info.shopGifts,
        });
        table.On<PlayerRequestMarkNewGiftWatched, Callback>(static (account, request) =>
        {
            // The push time is compared too, so that a late mark for an old offer does not silence
            // a newer one with the same id.
            account.Info.newGetShopGift?.RemoveAll(gift => gift.id == request.id && gift.pushTime == request.pushTime);
            return new Callback();
        });
        table.On<PlayerRequestBuyShopGift, CallbackBuyShopGift>(Buy);
        table.On<PlayerRequestGift, CallbackGift>(static (_, _) => throw new RefusedException(E_Code.E_PlayerReuqestFailInvalidGift, "no gift has such a text"));
    }

    public static void OnRunEnded(Account account, bool passed)
    {
        Offer(account, crate, 24 * hour);
        if (!passed)
        {
            Offer(account, secondWind, 2 * hour);
        }
        else
        {
            // Who has won needs no comfort: the offer stands, and is not announced.
            account.Info.newGetShopGift?.RemoveAll(static gift => gift.id == secondWind);
        }
    }

    public static IEnumerable<KeyValuePair<int, int>> HandOver(Account account, Goods goods)
    {
        // Removed by id alone, so the offer can't be bought a second time and is announced no
        // more.
        account.Info.shopGifts?.RemoveAll(gift => gift.id == goods.Id);
        account.Info.newGetShopGift?.RemoveAll(gift => gift.id == goods.Id);
        var row = ShopGiftManager.Instance.GetItem(goods.Id);
        // Items and amounts are matched by position, and Zip stops at the end of the shorter list.
        return row.Items.Zip(row.ItemsNum, KeyValuePair.Create);
    }

    /// <summary>Once a day at most.</summary>
    private static void Offer(Account account, int id, int seconds)
    {
        // An id that was never offered reads as time 0, so it needs no case of its own.
        if (account.DateOf(account.GiftsOffered.GetValueOrDefault(id)) == account.Now.Date)
        {
            return;
        }

        account.GiftsOffered[id] = account.Seconds;
        // The push time tells this offer from earlier ones with its id. A second wind offered at
        // second 5000 ends at 12200.
        var gift = new ShopGiftData { id = id, pushTime = account.Seconds, endTime = account.Seconds + seconds };
        foreach (var list in (List<ShopGiftData>[])[account.Info.shopGifts ??= [], account.Info.newGetShopGift ??= []])
        {
            // The older offer goes first, so that a list holds no more than one for each id.
            list.RemoveAll(old => old.id == id);
            list.Add(gift);
        }
    }

    private static CallbackBuyShopGift Buy(Account account, PlayerRequestBuyShopGift request)
    {
        // Answered before the offer is looked for, because HandOver may already have removed the
        // one that was paid for.
        if (request.getLastPayedOrderAwardInfo)
        {
            return Tell(null, account.TakeReceipt(GoodsKind.Gift));
        }

        // Without a list the result is null, which also differs from true and is refused.
        if (account.Info.shopGifts?.Exists(gift => gift.id == request.giftID && gift.pushTime == request.giftPushTime) != true)
        {
            throw new RefusedException(E_Code.E_PlayerReuqestFailInvalidGift, $"gift {request.giftID}");
        }

        var items = account.Buy(ShopGiftManager.Instance.GetItem(request.giftID).Price, new Goods(GoodsKind.Gift, request.giftID), out var product);
        return Tell(product, items);

        // The lists are read when this is called, so after a purchase the reply shows them as Buy
        // left them.
        CallbackBuyShopGift Tell(ProductInfo product, GetItemInfo items) =>
            new() { product = product, getItems = items, shopGifts = account.Info.shopGifts, newGetShopGift = account.Info.newGetShopGift };
    }
}
