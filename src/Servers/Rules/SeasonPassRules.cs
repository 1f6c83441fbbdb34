/*
 * Runs the season pass as an activity whose data is exchanged when a 28-day season ends.
 * BeginSeason works out the current season from the clock, mails what was earned but not taken,
 * stores the old season and puts the next one's data in place. AddMarks and BuyLevel raise the
 * score, HandOver marks the pass as bought, and Claim pays a level through Take, which also serves
 * the closing letter.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>The pass of a season: marks raise its level, and each level has awards for everyone and for those who bought it.</summary>
public static class SeasonPassRules
{
    private const long day = 86400;
    private const long season = 28 * day;

    /// <summary>Seasons begin on Mondays.</summary>
    private const long firstMonday = 4 * day;

    /// <summary>That a player can come back to, once a clock that ran ahead is set right.</summary>
    private const int mostSeasons = 2;

    private const string score = "score";
    private const string bought = "buyed_pass";

    public static void Register(RequestTable table)
    {
        table.TimePassed += BeginSeason;
        table.On<PlayerRequestActivityBattlePassGetAward, CallbackActivityBattlePass>(Claim);
        table.On<PlayerRequestActivityBattlePassFillScore, CallbackActivityBattlePass>(BuyLevel);
        table.On<PlayerRequestBuyActivityBattlePass, CallbackBuyActivityBattlePass>(Buy);
    }

    /// <summary>
    /// The flag is added with |= so that changes already noted on the account are kept.
    /// </summary>
    public static void AddMarks(Account account, int amount)
    {
        var pass = account.Activity(ActivityType.EA_BattlePass);
        pass.Set(score, pass.Get(score) + amount);
        account.Changed |= AllItemValueChangeType.Activitys;
    }

    /// <summary>
    /// Only the flag is set here. Paid awards of levels reached earlier are then open to Claim,
    /// since they are ticked apart from the free ones.
    /// </summary>
    public static IEnumerable<KeyValuePair<int, int>> HandOver(Account account)
    {
        account.Activity(ActivityType.EA_BattlePass).Set(bought, 1);
        return [];
    }

    private static void BeginSeason(Account account)
    {
        var pass = account.Activity(ActivityType.EA_BattlePass);
        // Rounds down to the season's first day. On day 40, (40 - 4) % 28 = 8, so the season began
        // on day 32.
        var start = account.Seconds - ((account.Seconds - firstMonday) % season);
        // The test is for a different start, not a later one, so a clock that goes back also
        // changes the season.
        if (pass.startTime != start)
        {
            // A stored season is taken up again with its data, and it leaves the store while it is
            // the live one.
            var next = account.Seasons.Find(season => season.Start == start) ?? new Season();
            account.Seasons.Remove(next);
            // A start time of 0 means that there was no season before, so nothing has to be
            // closed.
            if (pass.startTime > 0)
            {
                // This must run before customData is exchanged below, because it reads and ticks
                // the ending season's pass. The stored copy is made afterwards and so carries the
                // ticks.
                SendWhatIsLeft(account);
                var last = new Season { Start = pass.startTime, Pass = pass.customData ?? [] };
                TowerRules.ChangeSeason(account, last, next);
                account.Seasons.Add(last);
                // Drops the oldest from the front: with three stored, one goes.
                account.Seasons.RemoveRange(0, Math.Max(0, account.Seasons.Count - mostSeasons));
            }

            pass.customData = next.Pass;
        }

        (pass.startTime, pass.endTime, pass.closeTime) = (start, start + season, start + season);
    }

    /// <summary>What was reached on this pass and on the tower's is the player's, whether he was there to take it or not. It counts as taken: a clock that goes back brings it no second time.</summary>
    private static void SendWhatIsLeft(Account account)
    {
        var pass = account.Activity(ActivityType.EA_BattlePass);
        // The list is built in full before the call, so the levels are ticked by the time the
        // letter is sent.
        MailRules.SendOwed(account, "Mail_Season", [.. Activity_BattlePassManager.Instance.GetAllItem().SelectMany(row => Take(pass, row)), .. TowerRules.TakeAll(account)]);
    }

    private static bool IsReached(ActivityData pass, Activity_BattlePass row) => pass.Get(score) >= row.CostScore;

    /// <summary>Everything of a level that the player may have and has not taken.</summary>
    private static List<KeyValuePair<int, int>> Take(ActivityData pass, Activity_BattlePass row)
    {
        var isReached = IsReached(pass, row);
        // The tick comes last in the chain, so a level that is not reached, or a paid award
        // without the pass, is not used up. Someone without the pass gets the free award now and,
        // after buying it, only the paid one from the same level.
        var free = isReached && pass.Take($"free_{row.Level}") ? row.FreeAwards : [];
        var paid = isReached && pass.Get(bought) > 0 && pass.Take($"payed_{row.Level}") ? row.PayedAwards : [];
        return [.. free.Pairs(), .. paid.Pairs()];
    }

    private static CallbackActivityBattlePass Claim(Account account, PlayerRequestActivityBattlePassGetAward request)
    {
        var pass = account.Activity(request.activityID, ActivityType.EA_BattlePass);
        var row = Activity_BattlePassManager.Instance.GetItem(request.level);
        if (row == null || !IsReached(pass, row))
        {
            throw new RefusedException(E_Code.E_PlayerRequestNotReachCondition, $"level {request.level}");
        }

        // An empty list means that nothing new is open at this level. That includes a paid award
        // waiting for the pass.
        return Take(pass, row) is { Count: > 0 } awards
            ? new CallbackActivityBattlePass { getItems = account.Give(awards), activityData = pass }
            : throw new RefusedException(E_Code.E_PlayerReuqestFailAlreadyReceiveAward, $"level {row.Level}");
    }

    /// <summary>The next level, and no other, can be had for diamonds.</summary>
    private static CallbackActivityBattlePass BuyLevel(Account account, PlayerRequestActivityBattlePassFillScore request)
    {
        var pass = account.Activity(request.activityID, ActivityType.EA_BattlePass);
        var rows = Activity_BattlePassManager.Instance.GetAllItem();
        // Needs rows in rising order of CostScore. With costs 0, 100 and 250 for levels 1 to 3, a
        // score of 120 gives level 2, and only 3 can be bought. A score below the first row counts
        // as that row.
        var current = rows.FindLast(row => row.CostScore <= pass.Get(score)) ?? rows[0];
        if (request.fillToLevel != current.Level + 1 || Activity_BattlePassManager.Instance.GetItem(request.fillToLevel) is not { } next)
        {
            throw new RefusedException(E_Code.E_PlayerRequestReachMaxLevel, $"level {request.fillToLevel} after {current.Level}");
        }

        account.Pay(Account.Diamond, current.CostDiamondToNextLevel);
        // Lifts the score to the next level's threshold instead of adding to it: 120 becomes 250,
        // and the 20 marks above level 2 are not carried over.
        pass.Set(score, Math.Max(next.CostScore, pass.Get(score)));
        // Nothing is given here; the new level's awards still have to be claimed.
        return new CallbackActivityBattlePass { getItems = account.Give([]), activityData = pass };
    }

    private static CallbackBuyActivityBattlePass Buy(Account account, PlayerRequestBuyActivityBattlePass request)
    {
        var pass = account.Activity(ActivityType.EA_BattlePass);
        // Answered before the check for a bought pass, which would refuse a buyer who asks for his
        // receipt.
        if (request.getLastPayedOrderAwardInfo)
        {
            return new CallbackBuyActivityBattlePass { leftItems = account.TakeReceipt(GoodsKind.SeasonPass).leftItems, activityData = pass };
        }

        if (account.Activity(request.activityID, ActivityType.EA_BattlePass).Get(bought) > 0)
        {
            throw new RefusedException(E_Code.E_PlayerReuqestFailShopItemSoldout, "bought");
        }

        account.Buy(Activity_BattlePassConfigManager.Instance.GetItem(1).PriceID, new Goods(GoodsKind.SeasonPass), out var product);
        return new CallbackBuyActivityBattlePass { product = product, leftItems = account.Bag(), activityData = pass };
    }
}
