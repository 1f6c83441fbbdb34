using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;

namespace Gravenmoor.Servers;

// Whatever waits for a time.
public sealed partial class Account
{
    private const long day = 86400;

    /// <summary>When a day begins, in seconds since 1970: by summer time, if it has come by then.</summary>
    public long StartOf(DateTime date) => new DateTimeOffset(date, Zone.GetUtcOffset(date)).ToUnixTimeSeconds();

    /// <summary>The day on which a moment was.</summary>
    public DateTime DateOf(long seconds) => TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds(seconds), Zone).Date;

    /// <summary>Once a clock that ran ahead is set right, nothing has to wait until it is as late again.</summary>
    public void FollowClock()
    {
        // Stamina is counted at each request: it cannot have grown in the future.
        var ahead = StaminaSince - Seconds;
        if (ahead <= 0)
        {
            ComeBack();
            return;
        }

        StaminaSince -= ahead;
        NextStaminaAdvert = Back(NextStaminaAdvert);
        PresentsTakenUntil = Back(PresentsTakenUntil);
        Info.nextRapidAFKResetTime = Back(Info.nextRapidAFKResetTime);
        Info.adRewardDailyNextTimeCDFinish = Back(Info.adRewardDailyNextTimeCDFinish);
        Info.lastMineUAVCollectTime = Back(Info.lastMineUAVCollectTime);
        Info.currentResearchWeaponStartTime = Back(Info.currentResearchWeaponStartTime);
        Info.currentResearchChipStartTime = Back(Info.currentResearchChipStartTime);
        foreach (var drone in Info.mineUAV?.Values.ToArray() ?? [])
        {
            drone.startTime = Back(drone.startTime);
        }

        // An offer that is still to be announced stands in both lists, and is bought by its time.
        foreach (var gift in (Info.shopGifts ?? []).Union(Info.newGetShopGift ?? []))
        {
            (gift.pushTime, gift.endTime) = (Back(gift.pushTime), Back(gift.endTime));
        }

        foreach (var activity in Info.activityInfo?.Values.ToArray() ?? [])
        {
            foreach (var key in activity.customData?.Keys.Where(static key => key.EndsWith("_time", StringComparison.Ordinal)).ToArray() ?? [])
            {
                activity.Set(key, Back(activity.Get(key)));
            }
        }

        // What changes with the day goes on doing so at midnight. Who has had tomorrow's already waits for the day after: no clock gives a day twice.
        var days = (DateOf(Info.nextDailyRefreshTime) - Now.Date).Days - 1;
        if (days > 1)
        {
            DaysSetBack += days;
            MoveDays(-days);
            MoveAll(GiftsOffered, -days);
        }

        long Back(long time) => Moved(time, -ahead);
    }

    /// <summary>It may have been the clock that went back which was wrong, and it is right again: the day and the week go on that had begun before.</summary>
    private void ComeBack()
    {
        if (DaysSetBack > 0 && Seconds >= Info.nextDailyRefreshTime)
        {
            if (Now.Date >= DateOf(Info.nextDailyRefreshTime).AddDays(DaysSetBack - 1))
            {
                MoveDays(DaysSetBack);
            }

            DaysSetBack = 0;
        }
    }

    /// <summary>Moves the ends of all that lasts for days or weeks.</summary>
    private void MoveDays(int days)
    {
        var weeks = days / 7 * 7;
        Info.nextDailyRefreshTime = Midnight(Info.nextDailyRefreshTime, days);
        Info.nextWeeklyRefreshTime = Midnight(Info.nextWeeklyRefreshTime, weeks);
        foreach (var shop in Info.shopInfos?.Values.ToArray() ?? [])
        {
            var isWeekly = ShopCategoryManager.Instance.GetItem(shop.id, shop.level)?.RefreshType == RefreshTimeType.PerWeek;
            shop.nextResetTime = Midnight(shop.nextResetTime, isWeekly ? weeks : days);
        }

        foreach (var card in Info.vipCardInfo?.Values.ToArray() ?? [])
        {
            card.expireTime = Moved(card.expireTime, days * day);
        }

        MoveAll(CardsPaid, days);

        // Summer time may have come or gone between the two.
        long Midnight(long time, int days) => time == 0 ? 0 : StartOf(DateOf(time).AddDays(days));
    }

    private static void MoveAll(Dictionary<int, long> times, int days)
    {
        foreach (var (id, time) in times)
        {
            times[id] = Moved(time, days * day);
        }
    }

    /// <summary>0 stands for never.</summary>
    private static long Moved(long time, long seconds) => time == 0 ? 0 : Math.Max(1, time + seconds);
}
