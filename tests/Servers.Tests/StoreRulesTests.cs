/*
 * Checks the store and what hangs on purchases: prices, limits, payments, cards, sign-ins and
 * offers. Expected amounts come mostly from the same tables that the rules use, through Good and
 * PriceOf, so most tests survive new prices. Player gives a TestPlayer with known money, and
 * moving its Now lets days go by. Goods for real money take two steps: a request makes an order
 * and returns its product, then Pay reports that order as paid; Buy does both.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using Gravenmoor.Servers;
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

public class StoreRulesTests
{
    [Fact]
    public void GoodsCostWhatTheTableSays()
    {
        // Exactly the prices plus 200 and 50, so these are what must be left. The scroll is paid
        // in diamonds and leaves the cassettes alone.
        using var player = Player(cassettes: PriceOf(Daily(2)) + 200, diamonds: PriceOf(Daily(4)) + 50);

        var embers = player.Ask<CallbackBuyShopItem>(Daily(2));
        Assert.Equal((Good(Daily(2)).ItemsNum[0], 200, 1), (embers.getItems.getItems[200021], embers.getItems.leftItems.cassette, embers.shopInfos[1].buyCount[2]));
        var scroll = player.Ask<CallbackBuyShopItem>(Daily(4));
        Assert.Equal((Good(Daily(4)).ItemsNum[0], 50, 200), (scroll.getItems.getItems[200026], scroll.getItems.leftItems.diamond, scroll.getItems.leftItems.cassette));
    }

    [Fact]
    public void WhoIsTooPoorKeepsWhatHeHas()
    {
        // One less than the price is the closest case that must still be refused.
        var (cassettes, diamonds) = (PriceOf(Daily(2)) - 1, PriceOf(Daily(4)) - 1);
        using var player = Player(cassettes, diamonds);

        Assert.Equal(E_Code.E_PlayerRequestFailNotEnoughCassette, player.Refused(Daily(2)));
        Assert.Equal(E_Code.E_PlayerRequestFailNotEnoughDiamond, player.Refused(Daily(4)));
        Assert.Equal((cassettes, diamonds), (player.Info.cassette, player.Info.diamond));
        // Still null, so a refused purchase has not even begun a count.
        Assert.Null(player.Info.shopInfos[1].buyCount);
    }

    [Fact]
    public void LimitsHoldUntilTheNextDayOrAPaidRefresh()
    {
        // RefreshPrice holds keys into the price table, one for each refresh of a day, so the
        // length of the list is also the number of refreshes.
        var prices = ShopCategoryManager.Instance.GetItem(1, 1).RefreshPrice.ConvertAll(static price => PriceManager.Instance.GetItem(price).Num);
        var left = prices.Sum();
        using var player = Player(cassettes: 0, diamonds: left);
        player.Ask<CallbackBuyShopItem>(Daily(0));
        Assert.Equal(E_Code.E_PlayerReuqestFailShopItemSoldout, player.Refused(Daily(0)));

        var refresh = new PlayerRequestRefreshShop { shopID = 1, level = 1 };
        foreach (var price in prices)
        {
            // The gift bought before this refresh has added its diamonds and the refresh takes its
            // price. With a gift of 20 and a price of 50, left falls by 30.
            left += Good(Daily(0)).ItemsNum[0] - price;
            Assert.Equal(left, player.Ask<CallbackRefreshShop>(refresh).items.diamond);

            // Full shelves cost nothing.
            Assert.NotEqual(E_Code.E_Ok, player.Refused(refresh));
            // Empties the place again, otherwise the next refresh would be refused for full
            // shelves.
            player.Ask<CallbackBuyShopItem>(Daily(0));
        }

        // Here the place is sold out, but all refreshes of the day are used up.
        Assert.NotEqual(E_Code.E_Ok, player.Refused(refresh));
        // The new day clears both the number of refreshes and the goods bought, without a payment.
        player.Now += TimeSpan.FromDays(1);
        Assert.Equal((0, 0), (player.Info.shopInfos[1].refreshCount, player.Info.shopInfos[1].buyCount.Count));
    }

    [Fact]
    public void RealMoneyBringsGoodsOnceForAnOrderThatWasMade()
    {
        using var player = Player(cassettes: 0, diamonds: 0);
        var request = new PlayerRequestBuyShopItem { shopID = 3, level = 1, shopItemIndex = 0, shopItemID = 301 };
        // Names no goods: it collects what the last paid order has brought.
        var fetch = new PlayerRequestBuyShopItem { getLastPayedOrderAwardInfo = true };

        var order = player.Ask<CallbackBuyShopItem>(request);
        Assert.Null(order.getItems);
        // Until the order is paid there is nothing to collect. A payment must fit an order in both
        // memo and product: the first one names an unknown memo, the second a product that the
        // order was not made for.
        Assert.NotEqual(E_Code.E_Ok, player.Refused(fetch));
        Assert.NotEqual(E_Code.E_Ok, player.Refused(Pay("gravenmoor.99", "99")));
        Assert.NotEqual(E_Code.E_Ok, player.Refused(Pay("gravenmoor.1", order.product.memo)));
        Assert.Equal(0, player.Info.diamond);

        player.Ask<Callback>(Pay(order.product.productID, order.product.memo));
        // The same payment reported twice must count once.
        Assert.NotEqual(E_Code.E_Ok, player.Refused(Pay(order.product.productID, order.product.memo)));
        // The paid order has to outlive a restart, as the player has not collected it yet. Asking
        // by way of the card must not use it up.
        player.Restart();
        Assert.NotEqual(E_Code.E_Ok, player.Refused(new PlayerRequestBuyVIPCard { getLastPayedOrderAwardInfo = true }));
        var goods = player.Ask<CallbackBuyShopItem>(fetch);

        // The first purchase counts twice.
        var twice = 2 * Good(request).ItemsNum[0];
        Assert.Equal((twice, twice), (goods.getItems.getItems[Account.Diamond], goods.getItems.leftItems.diamond));
        Assert.NotEqual(E_Code.E_Ok, player.Refused(fetch));
        Assert.Equal(twice, player.Info.diamond);
    }

    [Fact]
    public void AFriendsServerGivesAwaySoMuchADay()
    {
        const int dearest = 3;
        const int centsPerDay = 500;
        // Division rounded up: the days needed to save for the dearest goods. At 1999 cents it
        // would be (1999 + 499) / 500 = 4 days, since three bring only 1500.
        var days = (PriceManager.Instance.GetItem(Good(Diamonds(dearest)).Price).USDNum + centsPerDay - 1) / centsPerDay;
        using var player = new TestPlayer(trusted: false);

        // The dearest one waits for days; nothing is taken ahead of time.
        Assert.Equal(E_Code.E_PlayerRequestPresentsTaken, player.Refused(Diamonds(dearest)));
        TakeADaysShare();
        // After the first day's share is spent, saving starts from nearly nothing, so one day less
        // than reckoned is not enough.
        player.Now += TimeSpan.FromDays(days - 1);
        Assert.Equal(E_Code.E_PlayerRequestPresentsTaken, player.Refused(Diamonds(dearest)));
        player.Now += TimeSpan.FromDays(1);
        Buy<CallbackBuyShopItem>(player, Diamonds(dearest), static reply => reply.product);
        Assert.Equal(E_Code.E_PlayerRequestPresentsTaken, player.Refused(Diamonds(0)));

        // Who stays away for long saves no more than that.
        player.Now += TimeSpan.FromDays(100);
        Buy<CallbackBuyShopItem>(player, Diamonds(dearest), static reply => reply.product);
        Assert.Equal(E_Code.E_PlayerRequestPresentsTaken, player.Refused(Diamonds(0)));

        void TakeADaysShare()
        {
            // Whole purchases only: at 99 cents five fit into 500, and the 5 cents left do not pay
            // for a sixth.
            for (var times = centsPerDay / PriceManager.Instance.GetItem(Good(Diamonds(0)).Price).USDNum; times > 0; times--)
            {
                Buy<CallbackBuyShopItem>(player, Diamonds(0), static reply => reply.product);
            }

            Assert.Equal(E_Code.E_PlayerRequestPresentsTaken, player.Refused(Diamonds(0)));
        }
    }

    [Fact]
    public void AWeekCardPaysOnSevenDays()
    {
        using var player = Player(cassettes: 0, diamonds: 0);
        Buy<CallbackBuyVIPCard>(player, new PlayerRequestBuyVIPCard { cardID = 1 }, static reply => reply.product);
        // The first sum holds what the purchase brought as well as the first day's mail, so it is
        // at least one day's award.
        var (first, aDay) = (Opened(), VIPCardManager.Instance.GetItem(1).AwardsPerDay[0].Num);
        Assert.True(first >= aDay);

        player.Now += TimeSpan.FromDays(1);
        Assert.Equal(first + aDay, Opened());

        // Also for the days on which nobody came.
        player.Now += TimeSpan.FromDays(30);
        // The first day is already in first, so six are left of the seven. The 30 days past must
        // not bring more than these.
        Assert.Equal(first + (6 * aDay), Opened());

        // It comes by mail, which a refused request does not send.
        int Opened()
        {
            // The refused request and the look at Info come first on purpose: the mail must still
            // arrive with the request after them.
            Assert.NotEqual(E_Code.E_Ok, player.Refused(new PlayerRequestReceiveMail { mailId = 999 }));
            Assert.NotNull(player.Info);
            return player.Ask<CallbackReceiveMailBatch>(new PlayerRequestReceiveMailBatch()).getItems.leftItems.diamond;
        }
    }

    /// <summary>A day of 23 hours, and one of 25.</summary>
    [Theory]
    [InlineData("2027-03-27T12:00Z")]
    [InlineData("2026-10-24T12:00Z")]
    public void SummerTimeNeitherGivesADayNorTakesOne(string start)
    {
        using var player = Player(cassettes: 0, diamonds: 0);
        (player.Zone, player.Now) = (TimeZoneInfo.FindSystemTimeZoneById("Europe/Berlin"), DateTimeOffset.Parse(start, System.Globalization.CultureInfo.InvariantCulture));
        Buy<CallbackBuyVIPCard>(player, new PlayerRequestBuyVIPCard { cardID = 1 }, static reply => reply.product);

        // Remembers the local dates seen so far. Add returns true only in the first hour of a new
        // date, and that is when the daily things are due.
        var days = new HashSet<DateTime>();
        for (var hour = 0; hour < 72; hour++, player.Now += TimeSpan.FromHours(1))
        {
            var isNew = days.Add(player.GetLocalNow().Date);
            var diamonds = player.Info.diamond;
            // Measured before the daily gift is taken, because the gift may bring diamonds too and
            // would hide whether the card has paid.
            var paid = player.Ask<CallbackReceiveMailBatch>(new PlayerRequestReceiveMailBatch()).getItems.leftItems.diamond - diamonds;
            // In each of the 72 hours both must agree with the date: the gift can be had and the
            // card pays in a day's first hour and in no other, however long the day is.
            Assert.Equal((isNew, isNew), (player.Send(Daily(0)).Code == E_Code.E_Ok, paid > 0));
        }
    }

    [Fact]
    public void TheFirstPaymentOpensADayAfterDay()
    {
        using var player = Player(cassettes: 0, diamonds: 0);
        // Without a payment not even the first day is open.
        Assert.Equal(E_Code.E_PlayerRequestNotReachCondition, Claim(1, 1));
        Buy<CallbackBuyShopItem>(player, new PlayerRequestBuyShopItem { shopID = 3, level = 1, shopItemIndex = 0, shopItemID = 301 }, static reply => reply.product);

        // The clock had run ahead.
        player.Now -= TimeSpan.FromDays(30);
        // The payment now lies 30 days ahead of the clock, yet the first day is open, and only
        // once.
        Assert.Equal((E_Code.E_Ok, E_Code.E_PlayerReuqestFailAlreadyReceiveAward), (Claim(1, 1), Claim(1, 1)));
        Assert.Equal((E_Code.E_PlayerRequestNotReachCondition, E_Code.E_PlayerRequestNotReachCondition), (Claim(1, 2), Claim(2, 1)));
        // Midnight is enough: the next day opens with the date, not 24 hours after the payment.
        player.Now = player.Now.Date.AddDays(1);
        Assert.Equal((E_Code.E_Ok, E_Code.E_PlayerRequestNotReachCondition), (Claim(1, 2), Claim(1, 3)));
        Buy<CallbackBuyShopItem>(player, new PlayerRequestBuyShopItem { shopID = 3, level = 1, shopItemIndex = 2, shopItemID = 303 }, static reply => reply.product);
        // The second purchase opens another track, which begins with its own first day.
        Assert.Equal(E_Code.E_Ok, Claim(2, 1));

        E_Code Claim(int track, int day) => player.Refused(new PlayerRequestActivityPlayerFirstPay { activityID = 1, firstPayID = track, day = day });
    }

    [Fact]
    public void SevenSignInsBringSevenAwards()
    {
        using var player = new TestPlayer();
        var request = new PlayerRequestActivitySevenDayLogin { activityID = 2 };
        for (var day = 1; day <= 7; day++)
        {
            player.Ask<CallbackActivitySevenDayLogin>(request);
            Assert.NotEqual(E_Code.E_Ok, player.Refused(request));
            // Two days at a time, so days left out neither end the row nor use up an award.
            player.Now += TimeSpan.FromDays(2);
        }

        Assert.NotEqual(E_Code.E_Ok, player.Refused(request));
        Assert.True(player.Info.unlockHero[3].level.level > 0);
    }

    [Fact]
    public void ASecondAgentOrWeaponOfAKindIsPaidInDiamonds()
    {
        using var player = new TestPlayer();
        // Works on the account itself, since Give is what decides between the thing and its worth
        // in diamonds.
        player.Arrange(static account =>
        {
            var before = account.Info.diamond;
            Assert.Equal([210003], account.Give([new(210003, 1)]).getItems.Keys);
            Assert.Equal([100002], account.Give([new(210003, 1)]).getItems.Keys);
            Assert.Equal(before + 100, account.Info.diamond);

            // Three at once of something not yet owned: one is kept and the other two become 2 *
            // 100 = 200 diamonds.
            var three = account.Give([new(210004, 3)]).getItems;
            Assert.Equal((1, 200), (three[210004], three[100002]));
        });
    }

    [Fact]
    public void OffersComeAfterRunsAndGo()
    {
        using var player = Player(cassettes: 0, diamonds: 0);
        // The run has to be started under the same number before its end can be reported.
        player.Start(5);
        player.Ask<CallbackBattleEndStats>(new PlayerRequestBattleEndStats { battleID = 5, chapter = 1, episode = 1 });

        var offers = player.Ask<CallbackGetNewGiftInfo>(new PlayerRequestGetNewGiftInfo());
        Assert.Equal((2, 2), (offers.shopGifts.Count, offers.newGetShopGift.Count));

        // They stay the same offers when the clock is set right.
        player.Restart();
        player.Now -= TimeSpan.FromHours(3);
        // An offer is known by its number and the time it was made, so both are read from the
        // account after the restart and sent back unchanged.
        var second = player.Info.newGetShopGift.Find(static gift => gift.id == 2);
        player.Ask<Callback>(new PlayerRequestMarkNewGiftWatched { id = 2, pushTime = second.pushTime });
        var buy = new PlayerRequestBuyShopGift { giftID = 2, giftPushTime = second.pushTime };
        Assert.Equal(1, player.Ask<CallbackBuyShopGift>(buy).getItems.getItems[200017]);
        // The offer is gone once it is bought, so a repeated request finds none.
        Assert.Equal(E_Code.E_PlayerReuqestFailInvalidGift, player.Refused(buy));

        // An offer is bought like anything else: the day's task asks for a purchase.
        Assert.Equal(TaskStatus.Completed, player.Ask<CallbackGetDailyTask>(new PlayerRequestGetDailyTask()).tasks[7].taskStatus);
        Assert.Single(player.Info.newGetShopGift);

        // Who was watching an advert for one has it still, but it is announced to nobody.
        player.Now += TimeSpan.FromDays(1);
        // The offer left over passes through two stages: after a day it is still in shopGifts but
        // no longer in newGetShopGift, and a minute later it is in neither.
        Assert.Equal((1, 0), (player.Info.shopGifts.Count, player.Info.newGetShopGift.Count));
        player.Now += TimeSpan.FromMinutes(1);
        Assert.Empty(player.Info.shopGifts);
    }

    /// <summary>
    /// Overwrites the money and items a new account starts with, so that tests can compare whole
    /// sums. Without items the player has none.
    /// </summary>
    internal static TestPlayer Player(int cassettes, int diamonds, Dictionary<int, int> items = null)
    {
        var player = new TestPlayer();
        player.Arrange(account => (account.Info.cassette, account.Info.diamond, account.Info.items) = (cassettes, diamonds, items ?? []));
        return player;
    }

    /// <summary>
    /// Makes the order and pays it but does not collect the goods. Replies of different types carry
    /// the product, so the caller says where to find it.
    /// </summary>
    internal static void Buy<T>(TestPlayer player, IRequest request, Func<T, ProductInfo> productOf) where T : class, ICallback
    {
        var product = productOf(player.Ask<T>(request));
        player.Ask<Callback>(Pay(product.productID, product.memo));
    }

    /// <summary>
    /// The command is split by spaces into its name, the product and the order's memo. Both must
    /// match an open order.
    /// </summary>
    private static PlayerRequestCheat Pay(string product, string memo) => new() { command = $"simulatePay {product} {memo}" };

    private static ShopItem Good(PlayerRequestBuyShopItem request) => ShopItemManager.Instance.GetItem(request.shopItemID);

    /// <summary>
    /// The Price of goods is only a key; the amount stands in the price table.
    /// </summary>
    private static int PriceOf(PlayerRequestBuyShopItem request) => PriceManager.Instance.GetItem(Good(request).Price).Num;

    /// <summary>The third group: for money.</summary>
    private static PlayerRequestBuyShopItem Diamonds(int place) => new() { shopID = 3, level = 1, shopItemIndex = place, shopItemID = 301 + place };

    /// <summary>The first group: a gift, an advert, embers, clay, a scroll, gears.</summary>
    private static PlayerRequestBuyShopItem Daily(int place) => new() { shopID = 1, level = 1, shopItemIndex = place, shopItemID = 101 + place };
}
