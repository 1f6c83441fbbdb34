/*
 * Turns elapsed time into items without a timer: a drone holds a level and a start time, and Dig
 * works out from both what waits when a request comes. Upgrade and Collect hand out what Dig
 * reports and write back the start time it returns; the two belong together, or the same seconds
 * would pay twice. CollectRapid and TakeForAdvert leave the start times alone and are held back by
 * a count per day and a wait.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>Drones dig while the player is away, each for one item, until their store is full.</summary>
public static class MineRules
{
    private static RapidAFKConfig Rapid => RapidAFKConfigManager.Instance.GetItem(1);

    public static void Register(RequestTable table)
    {
        // Just the counts go back to zero. The times until which the player must wait stay, so a
        // wait begun before the new day runs on into it.
        table.NewDay += static account => account.Info.todayRapidAFKCount = account.Info.adRewardDailyCount = 0;
        table.On<PlayerRequestMineUAVUpgrade, CallbackMineUAVUpgrade>(Upgrade);
        table.On<PlayerRequestMineUAVCollect, CallbackMineUAVCollect>(Collect);
        table.On<PlayerRequestRapidMineUAVCollect, CallbackRapidMineUAVCollect>(CollectRapid);
        table.On<PlayerRequestAdRewardDaily, CallbackAdRewardDaily>(TakeForAdvert);
    }

    private static CallbackMineUAVUpgrade Upgrade(Account account, PlayerRequestMineUAVUpgrade request)
    {
        var info = account.Info;
        var drones = info.mineUAV ??= [];
        // A new drone is put into the dictionary only at the end, so a refusal below leaves none
        // behind.
        var drone = drones.GetValueOrDefault(request.itmeID) ?? new MineUAVData { startTime = account.Seconds };
        var next = AFKRewardManager.Instance.GetItem(request.itmeID, drone.level + 1)
            ?? throw new RefusedException(E_Code.E_PlayerRequestReachMaxLevel, $"drone {request.itmeID} level {drone.level}");
        // The chapter decides before the episode: a player at 2-9 is refused where 3-1 is asked,
        // one at 3-1 or 4-1 is not.
        if ((info.chapter, info.episode).CompareTo((next.Chapter, next.Episode)) < 0)
        {
            throw new RefusedException(E_Code.E_PlayerRequestNotReachCondition, $"chapter {next.Chapter}-{next.Episode}");
        }

        account.Pay(GameLogic.GameConfig.Item_Material_MineUAV_ID, next.UpgradeCost);

        // What waits was dug at the old pace.
        var (waiting, since) = Dig(account, request.itmeID, drone);
        account.Give(request.itmeID, waiting);
        (drone.level, drone.startTime) = (drone.level + 1, since);
        drones[request.itmeID] = drone;
        // Zero means never collected. Just the first upgrade sets the time; later ones keep that
        // of the last collection.
        info.lastMineUAVCollectTime = info.lastMineUAVCollectTime == 0 ? account.Seconds : info.lastMineUAVCollectTime;
        return new CallbackMineUAVUpgrade { mineUAV = drones, lastMineUAVCollectTime = info.lastMineUAVCollectTime, items = account.Bag() };
    }

    /// <summary>An advert doubles what is there.</summary>
    private static CallbackMineUAVCollect Collect(Account account, PlayerRequestMineUAVCollect request)
    {
        var drones = account.Info.mineUAV ??= [];
        var found = new Dictionary<int, int>();
        foreach (var (item, drone) in drones)
        {
            var (waiting, since) = Dig(account, item, drone);
            if (waiting > 0)
            {
                // Doubling comes after Dig has applied the limit of the store, so a full store of
                // 100 gives 200.
                found[item] = waiting * (request.byAd ? 2 : 1);
            }

            // Written even if nothing was ready: Dig then returns the old start time, and the
            // seconds of an unfinished load keep counting.
            drone.startTime = since;
        }

        account.Info.lastMineUAVCollectTime = account.Seconds;
        account.Count(TaskIdentify.GainAFK, found.Count > 0 ? 1 : 0);
        return new CallbackMineUAVCollect { mineUAV = drones, getItems = account.Give(found), lastMineUAVCollectTime = account.Seconds };
    }

    /// <summary>
    /// One take may come in two requests. The first, with code 0, uses up a try and gets a random
    /// code; the second sends that code back and receives the goods once more, without touching the
    /// count or the wait.
    /// </summary>
    private static CallbackRapidMineUAVCollect CollectRapid(Account account, PlayerRequestRapidMineUAVCollect request)
    {
        var info = account.Info;
        if (request.doubleCode != 0)
        {
            if (request.doubleCode != account.RapidCode)
            {
                throw new RefusedException(E_Code.E_PlayerReuqestFailAlreadyReceiveAward, "doubled already");
            }

            // A spent code becomes 0, which no doubling request can match, as 0 asks for a new
            // take.
            account.RapidCode = 0;
        }
        else if (info.todayRapidAFKCount >= Rapid.TimesPerDay || info.nextRapidAFKResetTime > account.Seconds)
        {
            throw new RefusedException(E_Code.E_PlayerRequestNotReachCondition, $"take {info.todayRapidAFKCount} of today");
        }
        else
        {
            info.todayRapidAFKCount++;
            info.nextRapidAFKResetTime = account.Seconds + Rapid.CD;
            // Drawn from 1 upwards because 0 stands for no code. A new take replaces a code that
            // was not used.
            account.RapidCode = account.Random.NextInt64(1, long.MaxValue);
        }

        // Reckoned from the present levels, for the doubling too, with no regard to the store.
        // Whole loads count: a duration of 7200 at an interval of 700 makes 10 loads, and at 3
        // items each gives 30.
        var found = (info.mineUAV ?? []).Where(static drone => drone.Value.level > 0).ToDictionary(static drone => drone.Key, static drone =>
            AFKRewardManager.Instance.GetItem(drone.Key, drone.Value.level) is { } row ? Rapid.Duration / row.ProductionInterval * row.ProductionNum : 0);
        account.Count(TaskIdentify.WatchAd);
        return new CallbackRapidMineUAVCollect
        {
            doubleCode = account.RapidCode,
            getItem = account.Give(found),
            nextRapidAFKResetTime = info.nextRapidAFKResetTime,
            todayRapidAFKCount = info.todayRapidAFKCount,
        };
    }

    private static CallbackAdRewardDaily TakeForAdvert(Account account, PlayerRequestAdRewardDaily request)
    {
        var info = account.Info;
        // The count is that of rewards already taken, so the next one lies in the row after it;
        // when no such row exists, the day's rewards are used up.
        if (ADRewardDailyManager.Instance.GetItem(info.adRewardDailyCount + 1) is not { } row || info.adRewardDailyNextTimeCDFinish > account.Seconds)
        {
            throw new RefusedException(E_Code.E_PlayerRequestNotReachCondition, $"reward {info.adRewardDailyCount} of today");
        }

        info.adRewardDailyCount++;
        // The wait comes from the row of the following reward: after the first is taken, row 2
        // says how long. After the last there is no row, and the wait is 0.
        info.adRewardDailyNextTimeCDFinish = account.Seconds + (ADRewardDailyManager.Instance.GetItem(info.adRewardDailyCount + 1)?.CD ?? 0);
        account.Give(row.ItemID, row.Num);
        account.Count(TaskIdentify.WatchAd);
        return new CallbackAdRewardDaily { adRewardDailyCount = info.adRewardDailyCount, nextTimeCDFinish = info.adRewardDailyNextTimeCDFinish, items = account.Bag() };
    }

    /// <summary>What the drone has dug, and from when it goes on: a load that is half dug is not lost, one beyond the store is.</summary>
    private static (int Waiting, long Since) Dig(Account account, int item, MineUAVData drone)
    {
        // A level without a row digs nothing, and its time starts now, so that an upgrade does not
        // pay for the time before it.
        if (AFKRewardManager.Instance.GetItem(item, drone.level) is not { } row)
        {
            return (0, account.Seconds);
        }

        // Whole loads only, and none if the start lies in the future. With 150 seconds gone, an
        // interval of 60 and 2 items a load, 2 loads give 4 items and the start moves by 120,
        // leaving 30 seconds for the next load.
        var loads = Math.Max(0, account.Seconds - drone.startTime) / row.ProductionInterval;
        return ((int)Math.Min(loads * row.ProductionNum, row.MaxStorage), drone.startTime + loads * row.ProductionInterval);
    }
}
