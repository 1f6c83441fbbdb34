using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>Whatever is for sale is paid here. Real money only makes an order; its goods come with the payment, once.</summary>
public static class PaymentRules
{
    private const AllItemValueChangeType everything = (AllItemValueChangeType)0x7F;

    /// <summary>What a server among friends gives away in a day, in cents.</summary>
    private const int presentsPerDay = 500;

    private const int day = 24 * 60 * 60;

    /// <summary>So long shares are kept for whoever takes none: enough for the dearest present with that of today.</summary>
    private const int mostSaved = 9 * day;

    /// <summary>The store that stands in for a real one tells of payments by a command: nobody pays, all is given away.</summary>
    /// <param name="endless">To whoever plays at home, or makes the game. Others have a share for each day, and save for what is dearer.</param>
    public static void Register(RequestTable table, bool endless)
    {
        table.OnCommand("simulatePay", Pay);
        if (!endless)
        {
            table.TimePassed += static account =>
            {
                account.HasShareOfPresents = true;
                account.PresentsTakenUntil = account.PresentsTakenUntil == 0 ? account.Seconds : Math.Max(account.PresentsTakenUntil, account.Seconds - mostSaved);
            };
        }
    }

    /// <summary>Takes the price and hands over the goods.</summary>
    /// <param name="product">What is to be paid first; then there are no goods yet.</param>
    public static GetItemInfo Buy(this Account account, int price, Goods goods, out ProductInfo product)
    {
        product = null;
        var row = PriceManager.Instance.GetItem(price) ?? throw new RefusedException(E_Code.E_BadRequest, "not for sale");
        switch (row.CurrencyType)
        {
            case CurrencyType.CurrencyTypeRMB when account.HasShareOfPresents && account.PresentsTakenUntil + TimeFor(row.USDNum) > account.Seconds + day:
                throw new RefusedException(E_Code.E_PlayerRequestPresentsTaken, "no presents for now");
            case CurrencyType.CurrencyTypeRMB:
                account.Order = new Order(account.NextOrder++, price, goods);
                product = new ProductInfo { priceID = price, productID = row.ProductName, memo = account.Order.Number.ToString() };
                return null;
            case CurrencyType.CurrencyTypeDiamond:
                account.Pay(Account.Diamond, row.Num);
                break;
            case CurrencyType.CurrencyTypeCassette:
                account.Pay(Account.Cassette, row.Num);
                break;
            case CurrencyType.CurrencyTypeAd:
                account.Count(TaskIdentify.WatchAd);
                break;
        }

        return account.Give(HandOver(account, goods));
    }

    /// <summary>Tells what the last payment has brought. It is in the account already, whether the player asks or not.</summary>
    public static GetItemInfo TakeReceipt(this Account account, GoodsKind kind)
    {
        if (account.Receipt is not { } receipt || receipt.Kind != kind)
        {
            throw new RefusedException(E_Code.E_PlayerRequestFail, "nothing was paid");
        }

        account.Receipt = null;
        account.Changed |= everything;
        return new GetItemInfo { getItems = receipt.Items, leftItems = account.Bag() };
    }

    public static IEnumerable<KeyValuePair<int, int>> Pairs(this IEnumerable<IntKeyValuePair> items) => (items ?? []).Select(static item => KeyValuePair.Create(item.ID, item.Num));

    private static void Pay(Account account, string text)
    {
        if (account.Order is not { } order || PriceManager.Instance.GetItem(order.Price) is not { } price || text != $"{price.ProductName} {order.Number}")
        {
            throw new RefusedException(E_Code.E_PlayerRequestFail, "no such order");
        }

        account.Order = null;
        account.Receipt = new Receipt(order.Goods.Kind, account.Give(HandOver(account, order.Goods)).getItems);
        account.Spent += price.USDNum;
        if (account.HasShareOfPresents)
        {
            account.PresentsTakenUntil += TimeFor(price.USDNum);
        }

        FirstPayRules.OnPaid(account, price.USDNum);
    }

    /// <summary>In how many seconds a present of so many cents is saved up.</summary>
    private static long TimeFor(int cents) => (long)day * cents / presentsPerDay;

    /// <summary>Notes the purchase; the items that belong to it are given by the caller.</summary>
    private static IEnumerable<KeyValuePair<int, int>> HandOver(Account account, Goods goods)
    {
        account.Count(TaskIdentify.BuyItem);
        return goods.Kind switch
        {
            GoodsKind.ShopItem => ShopRules.HandOver(account, goods),
            GoodsKind.Gift => GiftRules.HandOver(account, goods),
            GoodsKind.Card => CardRules.HandOver(account, goods),
            GoodsKind.Agent => SaleRules.HandOverAgent(account, goods),
            GoodsKind.TowerPass => SaleRules.HandOverTowerPass(account),
            GoodsKind.ChapterPass => ChapterPassRules.HandOver(account),
            GoodsKind.SeasonPass => SeasonPassRules.HandOver(account),
            _ => throw new RefusedException(E_Code.E_BadRequest, $"nobody hands over a {goods.Kind}"),
        };
    }
}
