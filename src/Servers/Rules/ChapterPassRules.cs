/*
 * Opens an award for each chapter the player has left behind, with a free part and a part for
 * owners of the pass. Unlock runs on TimePassed, creates the pass data that the other methods rely
 * on, and fills the list that Claim checks. Buying the pass only sets a flag through HandOver; its
 * awards are still fetched chapter by chapter with Claim.
 */
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>Chapters that were cleared have awards for everyone, and more for those who bought their pass.</summary>
public static class ChapterPassRules
{
    public static void Register(RequestTable table)
    {
        table.TimePassed += Unlock;
        table.On<PlayerRequestReceiveChapterBattlePassAward, CallbackReceiveChapterBattlePassAward>(Claim);
        table.On<PlayerRequestBuyChapterBattlePass, CallbackBuyChapterBattlePass>(Buy);
    }

    public static IEnumerable<KeyValuePair<int, int>> HandOver(Account account)
    {
        account.Info.chapterBattlePassData.buyed = true;
        // Nothing is given at purchase, so the receipt holds no items of its own.
        return [];
    }

    private static void Unlock(Account account)
    {
        var open = (account.Info.chapterBattlePassData ??= new()).unlockChapter ??= [];
        // The list is filled without gaps from chapter 1, so its length tells where to go on. With
        // two entries and the player in chapter 4, only chapter 3 is added; the current chapter
        // stays locked.
        for (var chapter = open.Count + 1; chapter < account.Info.chapter; chapter++)
        {
            open.Add(chapter);
        }
    }

    private static CallbackReceiveChapterBattlePassAward Claim(Account account, PlayerRequestReceiveChapterBattlePassAward request)
    {
        var pass = account.Info.chapterBattlePassData;
        if (!pass.unlockChapter.Contains(request.chapter) || ChapterBattlePassManager.Instance.GetItem(request.chapter) is not { } row)
        {
            throw new RefusedException(E_Code.E_PlayerRequestNotReachCondition, $"chapter {request.chapter}");
        }

        // Add is false when the chapter is already in the set, so this both tests and records the
        // claim.
        var free = (pass.receivedFreeChapter ??= []).Add(row.Chapter);
        // Without the pass nothing is recorded here, so a player who took the free part can buy
        // the pass later and come back for the rest.
        var paid = pass.buyed && (pass.receivedPayedChapter ??= []).Add(row.Chapter);
        if (!free && !paid)
        {
            throw new RefusedException(E_Code.E_PlayerReuqestFailAlreadyReceiveAward, $"chapter {row.Chapter}");
        }

        var awards = (free ? row.FreeItems : []).Concat(paid ? row.PayedItems : []);
        return new CallbackReceiveChapterBattlePassAward { getItems = account.Give(awards.Pairs()), chapterBattlePassData = pass };
    }

    private static CallbackBuyChapterBattlePass Buy(Account account, PlayerRequestBuyChapterBattlePass request)
    {
        var pass = account.Info.chapterBattlePassData;
        // Asked before the check for a pass already bought, since the receipt is fetched once the
        // flag is set.
        if (request.getLastPayedOrderAwardInfo)
        {
            return new CallbackBuyChapterBattlePass { leftItems = account.TakeReceipt(GoodsKind.ChapterPass).leftItems, chapterBattlePassData = pass };
        }

        if (pass.buyed)
        {
            throw new RefusedException(E_Code.E_PlayerReuqestFailShopItemSoldout, "bought");
        }

        account.Buy(ChapterBattlePassConfigManager.Instance.GetItem(1).PriceID, new Goods(GoodsKind.ChapterPass), out var product);
        return new CallbackBuyChapterBattlePass { product = product, leftItems = account.Bag(), chapterBattlePassData = pass };
    }
}
