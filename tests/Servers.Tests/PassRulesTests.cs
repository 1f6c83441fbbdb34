/*
 * Checks the awards of the season pass, of the endless pass and of the chapter pass, free and
 * paid. Players come from StoreRulesTests with a set number of cassettes and diamonds, and
 * purchases go through its Buy. Time is moved on the player, and reading Info brings the account
 * up to date, which ends a season that is over. The claims are real requests that take the award
 * when they succeed, so their order matters.
 */
using System;
using System.Linq;
using Brindlex.Table;
using Gravenmoor.Servers;
using pbs;
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

public class PassRulesTests
{
    [Fact]
    public void MarksOpenTheLevelsOfASeason()
    {
        var (second, third) = (Activity_BattlePassManager.Instance.GetItem(2), Activity_BattlePassManager.Instance.GetItem(3));
        // Gives just the diamonds for one step, from level 2 to 3, so that the step after it must
        // fail for want of them.
        using var player = StoreRulesTests.Player(cassettes: 0, diamonds: second.CostDiamondToNextLevel);
        // Tuples are evaluated from left to right, so the first claim takes the award and the
        // second finds it gone. Level 1 needs no marks.
        Assert.Equal((E_Code.E_Ok, E_Code.E_PlayerReuqestFailAlreadyReceiveAward), (Claim(1), Claim(1)));
        Assert.Equal(E_Code.E_PlayerRequestNotReachCondition, Claim(2));
        player.Arrange(account =>
        {
            account.Now = new DateTimeOffset(2026, 7, 1, 10, 0, 0, TimeSpan.Zero);
            // These items count as marks. The cost in a row is the total for its level, so this
            // opens level 2 and not level 3.
            account.Give(200039, second.CostScore);
        });
        Assert.Equal((E_Code.E_Ok, E_Code.E_PlayerRequestNotReachCondition), (Claim(2), Claim(3)));

        var next = player.Ask<CallbackActivityBattlePass>(new PlayerRequestActivityBattlePassFillScore { activityID = 3, fillToLevel = 3 });
        // Filling raises the score to the total of level 3 instead of adding that total to it.
        Assert.Equal(($"{third.CostScore}", 0), (next.activityData.customData["score"], next.getItems.leftItems.diamond));
        Assert.Equal(E_Code.E_PlayerRequestFailNotEnoughDiamond, player.Refused(new PlayerRequestActivityBattlePassFillScore { activityID = 3, fillToLevel = 4 }));

        // The paid awards of levels whose free one was taken are still there.
        StoreRulesTests.Buy<CallbackBuyActivityBattlePass>(player, new PlayerRequestBuyActivityBattlePass { activityID = 3 }, static reply => reply.product);
        // The free award of level 1 was claimed at the start, and that must not block the paid
        // one.
        var paid = player.Ask<CallbackActivityBattlePass>(new PlayerRequestActivityBattlePassGetAward { activityID = 3, level = 1 });
        Assert.Equal([200022, Account.Diamond], paid.getItems.getItems.Keys);

        player.Now += TimeSpan.FromDays(28);
        Assert.Empty(player.Info.activityInfo[3].customData);

        // Refused also returns E_Ok, and then the award has been taken.
        E_Code Claim(int level) => player.Refused(new PlayerRequestActivityBattlePassGetAward { activityID = 3, level = level });
    }

    /// <summary>Of two who have come as far, one takes all in time, and the other comes back two seasons later.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatNobodyTookInASeasonComesByOneLetterAndOnlyOnce(bool bought)
    {
        using TestPlayer inTime = Come(), late = Come();
        // Only one of the two claims before the season ends. More than two awards must be there,
        // or the comparison below would prove little.
        Assert.True(Claim(inTime) > 2);
        inTime.Now += TimeSpan.FromDays(56);
        late.Now += TimeSpan.FromDays(56);
        // The difference is taken because both may have other letters; what the late one missed
        // must come in a single one.
        Assert.Equal(1, Letters(late) - Letters(inTime));

        Assert.Equal(Owned(inTime), Owned(late));

        // The clock is set back: nothing is left of the old season, nor when it ends once more.
        foreach (var player in (TestPlayer[])[inTime, late])
        {
            player.Now -= TimeSpan.FromDays(56);
            // Awards that a letter has brought must not be open to a claim when the old season
            // seems to run again.
            Assert.Equal(0, Claim(player));
            player.Now += TimeSpan.FromDays(56);
        }

        Assert.Equal(Owned(inTime), Owned(late));

        TestPlayer Come()
        {
            var player = StoreRulesTests.Player(cassettes: 0, diamonds: 0);
            // The first reading comes before Arrange, which needs an entry for activity 3 to write
            // into.
            _ = player.Info;
            player.Arrange(account =>
            {
                // The free award of level 2 is marked as taken, so neither the claims nor the
                // letter may bring it again.
                account.Info.activityInfo[3].customData = new() { ["score"] = "250", ["buyed_pass"] = bought ? "1" : "0", ["free_2"] = "1" };
                (account.Info.scores, account.Info.endlessBattlePass) = (new() { [TowerRules.BraveMarks] = 120 }, new() { [1] = 1 });
                account.Info.unlockExtraInScores = bought ? new() { [TowerRules.BraveMarks] = 1 } : [];
            });
            return player;
        }

        // Tries both passes for steps 1 to 15 and counts the successes. The counting itself takes
        // the awards.
        static int Claim(TestPlayer player) => Enumerable.Range(1, 15).Sum(step =>
            (player.Refused(new PlayerRequestActivityBattlePassGetAward { activityID = 3, level = step }) == E_Code.E_Ok ? 1 : 0)
            + (player.Refused(new PlayerRequestEndlessBattlePass { eventOrder = step }) == E_Code.E_Ok ? 1 : 0));

        static int Letters(TestPlayer player)
        {
            // The letter is written when the account notices that the season is over, so this must
            // come before the count.
            _ = player.Info;
            return new MailService(new NeighbourInvoker(player.Services)).CountMails("", "7", null, null, null).Ok().Total;
        }

        static string Owned(TestPlayer player)
        {
            // Empties the letters first, so that awards sent by mail count like claimed ones. The
            // items are sorted because the two players got them in a different order.
            player.Ask<CallbackReceiveMailBatch>(new PlayerRequestReceiveMailBatch());
            var info = player.Info;
            return $"{info.cassette} {info.diamond} {string.Join(' ', info.items.OrderBy(static item => item.Key))}";
        }
    }

    [Fact]
    public void ClearedChaptersPayOnBothTracks()
    {
        using var player = StoreRulesTests.Player(cassettes: 0, diamonds: 0);
        // One request serves all claims: refused before the chapter is cleared, then paid from the
        // free track, refused again, and paid from the other track after the purchase.
        var claim = new PlayerRequestReceiveChapterBattlePassAward { chapter = 1 };
        var row = ChapterBattlePassManager.Instance.GetItem(1);
        Assert.Equal(E_Code.E_PlayerRequestNotReachCondition, player.Refused(claim));
        player.Arrange(static account => account.Reach(2, 0));

        Assert.Equal(row.FreeItems[0].Num, player.Ask<CallbackReceiveChapterBattlePassAward>(claim).getItems.getItems[row.FreeItems[0].ID]);
        Assert.Equal(E_Code.E_PlayerReuqestFailAlreadyReceiveAward, player.Refused(claim));
        StoreRulesTests.Buy<CallbackBuyChapterBattlePass>(player, new PlayerRequestBuyChapterBattlePass(), static reply => reply.product);
        Assert.Equal(row.PayedItems[0].Num, player.Ask<CallbackReceiveChapterBattlePassAward>(claim).getItems.getItems[row.PayedItems[0].ID]);
        Assert.Equal(E_Code.E_PlayerReuqestFailShopItemSoldout, player.Refused(new PlayerRequestBuyChapterBattlePass()));
    }
}
