/*
 * Keeps the stamina that runs are paid with. GrowBack adds what has grown since StaminaSince, up
 * to the level's cap, while TakeForAdvert and TakeForHour add free amounts without looking at the
 * cap. Check and CostOf decide whether a run can be paid for but take nothing themselves. A new
 * day clears the advert count and the claimed hours.
 */
using System;
using Brindlex.Table;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>Stamina pays for runs. It grows back by itself, and adverts and certain hours of the day give some for free.</summary>
public static class StaminaRules
{
    public static StaminaConfig Config => StaminaConfigManager.Instance.GetItem(0);

    public static void Register(RequestTable table)
    {
        table.NewPlayer += static account =>
        {
            account.Info.stamina = account.Level.MaxStamina;
            // Growth is counted from this moment; GrowBack would otherwise reckon from whatever
            // time stood there.
            account.StaminaSince = account.Seconds;
        };
        table.NewDay += static account => account.Info.staminaAwardByAd = account.Info.staminaAwardByTime = 0;
        table.TimePassed += GrowBack;
        // The time left is sent in milliseconds. With growth counted from 1000, an interval of 300
        // and the clock at 1100, 200 seconds are left and 200000 is sent.
        table.On<PlayerRequestStamina, CallbackStamina>(static (account, _) => new()
        {
            stamina = account.Info.stamina,
            nextSettleLeftTime = (int)(account.StaminaSince + Config.CountInterval - account.Seconds) * 1000,
        });
        table.On<PlayerRequestCheckStamina, CallbackCheckStamina>(static (account, request) =>
        {
            Check(account, request.chapter, request.multiPlayer);
            return new CallbackCheckStamina { chapter = request.chapter, multiPlayer = request.multiPlayer };
        });
        table.On<PlayerRequestGainADStamina, CallbackGainADStamina>(TakeForAdvert);
        table.On<PlayerRequestGainRegulationTimeStamina, CallbackGainRegulationTimeStamina>(TakeForHour);
    }

    /// <summary>Tutorials are free, and the tower takes tickets.</summary>
    public static int CostOf(int chapter, bool together) =>
        Catalogue.IsTutorial(chapter) || Catalogue.IsTower(chapter) ? 0 : together ? Config.MultiPlayerConsumeStaminaOneTime : Config.ConsumeStaminaOneTime;

    /// <summary>Refuses a run that the player cannot pay for.</summary>
    public static void Check(Account account, int chapter, bool together)
    {
        // CostOf gives 0 for the tower, so the stamina test below would not stop a player without
        // tickets.
        if (Catalogue.IsTower(chapter) && TowerRules.TicketsOf(account) == 0)
        {
            throw new RefusedException(E_Code.E_PlayerRequestNotEnoughEndlessTicket, $"{account.TowerRuns} runs today");
        }

        if (account.Info.stamina < CostOf(chapter, together))
        {
            throw new RefusedException(E_Code.E_PlayerRequestNotEnoughStamina, $"stamina {account.Info.stamina}");
        }
    }

    /// <summary>Milliseconds until an advert gives stamina again; after the last one of a day that is tomorrow.</summary>
    public static int AdvertWait(Account account)
    {
        // Once the day's adverts are used up, the wait runs to the daily refresh, when the count
        // is cleared.
        var next = account.Info.staminaAwardByAd < Config.ADGainMaxTime ? account.NextStaminaAdvert : account.Info.nextDailyRefreshTime;
        return (int)Math.Max(0, next - account.Seconds) * 1000;
    }

    /// <summary>What was bought or given may lie above the cap; then nothing grows.</summary>
    private static void GrowBack(Account account)
    {
        var config = Config;
        // Counts whole intervals only. A clock that went back gives 0 or less, and then nothing
        // changes.
        var times = (account.Seconds - account.StaminaSince) / config.CountInterval;
        if (times > 0)
        {
            // Moves on by whole intervals so that the rest is not lost: after 700 seconds with an
            // interval of 300, two are paid and 100 seconds stay. It also moves when stamina is
            // full, so time at the cap is not saved up.
            account.StaminaSince += times * config.CountInterval;
            // With a cap of 60, 58 in hand and 4 grown, only 2 are added. Above the cap the room
            // is 0, and the surplus stays.
            var room = Math.Max(0, account.Level.MaxStamina - account.Info.stamina);
            account.Info.stamina += (int)Math.Min(room, times * config.PerIntervalAddStamina);
        }
    }

    private static CallbackGainADStamina TakeForAdvert(Account account, PlayerRequestGainADStamina request)
    {
        var info = account.Info;
        // A mere question about the waiting time skips all of this and changes nothing.
        if (!request.inquireADStaminaLeftTime)
        {
            // Must be tested before the wait: at the daily maximum AdvertWait runs until tomorrow,
            // and the player would be told that he is too early.
            if (info.staminaAwardByAd >= Config.ADGainMaxTime)
            {
                throw new RefusedException(E_Code.E_PlayerRequestGainADStaminaMaxCount, "no adverts left today", Tell());
            }

            if (AdvertWait(account) > 0)
            {
                throw new RefusedException(E_Code.E_PlayerRequestGainADStaminaNotYet, "too early", Tell());
            }

            info.stamina += Config.PerADAddStamina;
            info.staminaAwardByAd++;
            account.NextStaminaAdvert = account.Seconds + Config.ADGainInterval;
            account.Count(TaskIdentify.WatchAd);
        }

        return Tell();

        // Reads the values when it is called, so a refusal carries the unchanged state and a
        // success the new one.
        CallbackGainADStamina Tell() => new() { stamina = info.stamina, staminaAwardByAd = info.staminaAwardByAd, gainADStaminaLeftTime = AdvertWait(account) };
    }

    private static CallbackGainRegulationTimeStamina TakeForHour(Account account, PlayerRequestGainRegulationTimeStamina request)
    {
        var time = account.Now.TimeOfDay;
        // Both ends of a window belong to it, and the first matching row is taken.
        var window = StaminaRegulationTimeManager.Instance.GetAllItem().Find(row =>
            time >= new TimeSpan(row.StartHourTime, row.StartMinuteTime, 0) && time <= new TimeSpan(row.EndHourTime, row.EndMinuteTime, 0))
            ?? throw new RefusedException(E_Code.E_PlayerRequestGainRegulationTimeStaminaNotBegin, "not at this hour");
        // One bit stands for each window: index 0 is 1 and index 2 is 4, so a player who took both
        // holds 5. The bits are cleared when a new day begins.
        var claimed = 1 << window.Index;
        if ((account.Info.staminaAwardByTime & claimed) != 0)
        {
            throw new RefusedException(E_Code.E_PlayerRequestGainRegulationTimeStaminaHadGain, "taken today");
        }

        account.Info.staminaAwardByTime |= claimed;
        account.Info.stamina += window.GainCount;
        return new CallbackGainRegulationTimeStamina { stamina = account.Info.stamina, staminaAwardByTime = account.Info.staminaAwardByTime };
    }
}
