/*
 * Keeps the first-payment activity: which award tracks are open, and which days of them have been
 * claimed. OnPaid writes an unlock time for a track into the activity's data, and Claim reads that
 * same time to see how many days the track has run. A claim on a track that OnPaid has not opened
 * is refused.
 */
using System;
using Brindlex.Table;
using Common;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>The first payment opens a row of daily awards, and spending more opens another.</summary>
public static class FirstPayRules
{
    private const int firstBuy = 1;
    private const int moreCost = 2;
    private const int centsForMore = 1000;

    public static void Register(RequestTable table)
    {
        table.On<PlayerRequestActivityPlayerFirstPay, CallbackActivityPlayerFirstPay>(Claim);
    }

    public static void OnPaid(Account account, int cents)
    {
        var activity = account.Activity(ActivityType.EA_PlayerFirstPay);
        var stats = activity.statData ??= [];
        // Keeps the largest single payment: with 600 stored, 300 changes nothing and 900 replaces
        // it.
        stats[ActivityHelper.Stat_Max_Consume_Score_One_Time] = Math.Max(cents, stats.TryGetValue(ActivityHelper.Stat_Max_Consume_Score_One_Time, out var most) ? most : 0);
        Open(firstBuy);
        // Compares the account's total, not this payment, so several small payments can open the
        // second track together.
        if (account.Spent >= centsForMore)
        {
            Open(moreCost);
        }

        void Open(int track)
        {
            // Zero means not opened. A later payment must not overwrite the time, or the days
            // already reached would be lost.
            if (activity.Get(UnlockKey(track)) == 0)
            {
                activity.Set(UnlockKey(track), account.Seconds);
            }
        }
    }

    private static CallbackActivityPlayerFirstPay Claim(Account account, PlayerRequestActivityPlayerFirstPay request)
    {
        var activity = account.Activity(request.activityID, ActivityType.EA_PlayerFirstPay);
        var row = Activity_PlayerFirstPayManager.Instance.GetItem(request.firstPayID, request.day);
        var opened = activity.Get(UnlockKey(request.firstPayID));
        // A track opened at 23:50 is on day 2 at 00:10, so days 1 and 2 can be claimed then and
        // day 3 is refused.
        if (row == null || opened == 0 || DayOf(account, opened) < request.day)
        {
            throw new RefusedException(E_Code.E_PlayerRequestNotReachCondition, $"day {request.day} of {request.firstPayID}");
        }

        // Take runs before Give, so a day that it reports as taken hands out nothing.
        return activity.Take($"{request.firstPayID}_{request.day}")
            ? new CallbackActivityPlayerFirstPay { getItems = account.Give(row.Awards.Pairs()), activityData = activity }
            : throw new RefusedException(E_Code.E_PlayerReuqestFailAlreadyReceiveAward, $"day {request.day}");
    }

    /// <summary>The day of the payment is the first; midnight begins the next.</summary>
    private static int DayOf(Account account, long opened) => (account.Now.Date - account.DateOf(opened)).Days + 1;

    private static string UnlockKey(int track) => $"{track}_1_unlock_time";
}
