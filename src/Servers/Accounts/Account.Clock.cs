using System;
using System.Collections.Generic;
using System.Linq;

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
            return;
        }

        // What changes with the day goes on doing so at midnight: a clock that was an hour ahead gives no day twice.
        var days = (ahead + day / 2) / day * day;
        StaminaSince -= ahead;
        NextStaminaAdvert = Back(NextStaminaAdvert);
        PresentsTakenUntil = Back(PresentsTakenUntil);
        Info.nextDailyRefreshTime = DaysBack(Info.nextDailyRefreshTime);
        Info.nextWeeklyRefreshTime = DaysBack(Info.nextWeeklyRefreshTime);
        Info.nextRapidAFKResetTime = Back(Info.nextRapidAFKResetTime);
        Info.adRewardDailyNextTimeCDFinish = Back(Info.adRewardDailyNextTimeCDFinish);
        Info.lastMineUAVCollectTime = Back(Info.lastMineUAVCollectTime);
        Info.currentResearchWeaponStartTime = Back(Info.currentResearchWeaponStartTime);
        Info.currentResearchChipStartTime = Back(Info.currentResearchChipStartTime);
        foreach (var drone in Info.mineUAV?.Values.ToArray() ?? [])
        {
            drone.startTime = Back(drone.startTime);
        }

        foreach (var shop in Info.shopInfos?.Values.ToArray() ?? [])
        {
            shop.nextResetTime = DaysBack(shop.nextResetTime);
        }

        // An offer that is still to be announced stands in both lists, and is bought by its time.
        foreach (var gift in (Info.shopGifts ?? []).Union(Info.newGetShopGift ?? []))
        {
            (gift.pushTime, gift.endTime) = (Back(gift.pushTime), Back(gift.endTime));
        }

        foreach (var card in Info.vipCardInfo?.Values.ToArray() ?? [])
        {
            card.expireTime = DaysBack(card.expireTime);
        }

        foreach (var activity in Info.activityInfo?.Values.ToArray() ?? [])
        {
            foreach (var key in activity.customData?.Keys.Where(static key => key.EndsWith("_time", StringComparison.Ordinal)).ToArray() ?? [])
            {
                activity.Set(key, Back(activity.Get(key)));
            }
        }

        AllDaysBack(CardsPaid);
        AllDaysBack(GiftsOffered);

        long Back(long time) => Earlier(time, ahead);

        long DaysBack(long time) => Earlier(time, days);

        // 0 stands for never.
        static long Earlier(long time, long seconds) => time == 0 ? 0 : Math.Max(1, time - seconds);

        void AllDaysBack(Dictionary<int, long> times)
        {
            foreach (var (id, time) in times)
            {
                times[id] = DaysBack(time);
            }
        }
    }
}
