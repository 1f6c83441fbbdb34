using System;
using System.Collections.Generic;
using System.Linq;

namespace Gravenmoor.Servers;

// Whatever waits for a time.
public sealed partial class Account
{
    /// <summary>Once a clock that ran ahead is set right, nothing has to wait until it is as late again.</summary>
    public void FollowClock()
    {
        // Stamina is counted at each request: it cannot have grown in the future.
        var ahead = StaminaSince - Seconds;
        if (ahead <= 0)
        {
            return;
        }

        StaminaSince -= ahead;
        NextStaminaAdvert = Back(NextStaminaAdvert);
        PresentsTakenUntil = Back(PresentsTakenUntil);
        Info.nextDailyRefreshTime = Back(Info.nextDailyRefreshTime);
        Info.nextWeeklyRefreshTime = Back(Info.nextWeeklyRefreshTime);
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
            shop.nextResetTime = Back(shop.nextResetTime);
        }

        foreach (var gift in Info.shopGifts ?? [])
        {
            (gift.pushTime, gift.endTime) = (Back(gift.pushTime), Back(gift.endTime));
        }

        foreach (var card in Info.vipCardInfo?.Values.ToArray() ?? [])
        {
            card.expireTime = Back(card.expireTime);
        }

        BackAll(CardsPaid);
        BackAll(GiftsOffered);

        // 0 stands for never.
        long Back(long time) => time == 0 ? 0 : Math.Max(1, time - ahead);

        void BackAll(Dictionary<int, long> times)
        {
            foreach (var (id, time) in times)
            {
                times[id] = Back(time);
            }
        }
    }
}
