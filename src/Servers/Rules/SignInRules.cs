/*
 * Pays one award for each login day on which the player claims. The TimePassed handler copies the
 * account's count of login days into the activity, and Claim compares it with the day of the last
 * claim.
 */
using System.Collections.Generic;
using Brindlex.Table;
using Common;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>The first seven days on which a player is here bring something each.</summary>
public static class SignInRules
{
    private const string signCount = "sign_count";
    private const string lastSign = "last_sign_at_day";

    public static void Register(RequestTable table)
    {
        // Also creates statData when it is null; Claim reads the entry without a check and relies
        // on this having run.
        table.TimePassed += static account =>
            (account.Activity(ActivityType.EA_SevenDayLogin).statData ??= [])[ActivityHelper.Stat_Login_Days] = account.Done.GetValueOrDefault(TaskIdentify.LoginDays);
        table.On<PlayerRequestActivitySevenDayLogin, CallbackActivitySevenDayLogin>(Claim);
    }

    private static CallbackActivitySevenDayLogin Claim(Account account, PlayerRequestActivitySevenDayLogin request)
    {
        var activity = account.Activity(request.activityID, ActivityType.EA_SevenDayLogin);
        var today = activity.statData[ActivityHelper.Stat_Login_Days];
        // Awards follow the number of claims, not the day. After two claims, the last on day 2, a
        // claim on day 5 brings award 3, and a second one that day is refused. Past the last row
        // there is nothing left to claim.
        var next = activity.Get(signCount) + 1;
        if (activity.Get(lastSign) >= today || Activity_SevenDayLoginManager.Instance.GetItem((int)next) is not { } row)
        {
            throw new RefusedException(E_Code.E_PlayerReuqestFailAlreadyReceiveAward, $"sign-in {next} on day {today}");
        }

        activity.Set(signCount, next);
        activity.Set(lastSign, today);
        return new CallbackActivitySevenDayLogin { getItems = account.Give(row.Awards.Pairs()), activityData = activity };
    }
}
