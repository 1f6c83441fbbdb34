/*
 * Sells cards that give awards at purchase and again for each day they run. Buy starts the order,
 * and HandOver sets the expiry and returns the items due at once. PayOut runs on NewDay and sends
 * the daily awards by mail. HandOver and PayOut share CardsPaid, which holds for each card the
 * time up to which its days are paid.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>Cards pay out when they are bought, and on every day that they last.</summary>
public static class CardRules
{
    private const long day = 86400;

    public static void Register(RequestTable table)
    {
        table.NewDay += PayOut;
        table.On<PlayerRequestBuyVIPCard, CallbackBuyVIPCard>(Buy);
    }

    public static IEnumerable<KeyValuePair<int, int>> HandOver(Account account, Goods goods)
    {
        var row = VIPCardManager.Instance.GetItem(goods.Id);
        var cards = account.Info.vipCardInfo ??= [];
        var card = cards[row.ID] = cards.GetValueOrDefault(row.ID) ?? new VIPCardData();
        // Buying again before the end adds to the time left: 3 days remaining and a card of 30
        // make 33. A card without a number of days gets an expiry of 0.
        var lastsFrom = Math.Max(account.Seconds, card.expireTime);
        var running = lastsFrom > account.Seconds;
        card.expireTime = row.Day > 0 ? lastsFrom + (row.Day * day) : 0;
        // A running card already has today covered, and PayOut brings the days that were added.
        if (running)
        {
            return row.BuyAwards.Pairs();
        }

        // The first of its days is today.
        account.CardsPaid[row.ID] = account.Info.nextDailyRefreshTime;
        return row.BuyAwards.Pairs().Concat(row.AwardsPerDay.Pairs());
    }

    private static CallbackBuyVIPCard Buy(Account account, PlayerRequestBuyVIPCard request)
    {
        if (request.getLastPayedOrderAwardInfo)
        {
            return new CallbackBuyVIPCard { getItems = account.TakeReceipt(GoodsKind.Card), vipCardInfo = account.Info.vipCardInfo };
        }

        var row = VIPCardManager.Instance.GetItem(request.cardID) ?? throw new RefusedException(E_Code.E_BadRequest, $"card {request.cardID}");
        // Only a card without an end is refused a second time; the others can be extended.
        if (row.Day <= 0 && account.Info.vipCardInfo?.ContainsKey(row.ID) == true)
        {
            throw new RefusedException(E_Code.E_PlayerReuqestFailShopItemSoldout, "it lasts for ever");
        }

        var items = account.Buy(row.Price, new Goods(GoodsKind.Card, row.ID), out var product);
        return new CallbackBuyVIPCard { product = product, getItems = items, vipCardInfo = account.Info.vipCardInfo };
    }

    /// <summary>Also for days on which the player was not here, and for one that summer time made shorter. A mail brings it, so that he sees what his card is worth.</summary>
    private static void PayOut(Account account)
    {
        var items = new Dictionary<int, int>();
        foreach (var (id, card) in account.Info.vipCardInfo ?? [])
        {
            var row = VIPCardManager.Instance.GetItem(id);
            var paid = account.CardsPaid.GetValueOrDefault(id, account.Seconds);
            // Each pass pays one day. If paid lies two days before the next refresh, the loop runs
            // twice and stops with paid at that refresh. Half a day of slack lets a day of 23
            // hours still count, and a card with an end needs a full day left before it.
            for (; paid < account.Info.nextDailyRefreshTime - (day / 2) && (row.Day <= 0 || paid <= card.expireTime - day); paid += day)
            {
                foreach (var (item, count) in row.AwardsPerDay.Pairs())
                {
                    items.Increase(item, count);
                }
            }

            // Stored even when nothing was due, so that a card without an entry has a starting
            // point from then on.
            account.CardsPaid[id] = paid;
        }

        MailRules.SendOwed(account, "Mail_Card", items);
    }
}
