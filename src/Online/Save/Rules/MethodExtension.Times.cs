using System;
using Brindlex;
using Brindlex.Table;
using GameLogic;

namespace purchase;

public enum ActivityStep
{
    UnOpen = 0,
    Opening = 1,
    End = 2,
    Close = 3,
}

// The server's seconds since 1970, and the texts of what is left of them.
public static partial class MethodExtension
{
    public static DateTime ServerUTCTimeToLocalTime(this long seconds) => DateTimeOffset.FromUnixTimeSeconds(seconds).LocalDateTime;

    public static long DateTimeToUnixTime(this DateTime time) => new DateTimeOffset(time).ToUnixTimeSeconds();

    /// <summary>From now until a time of the server; below zero when it is past. Where clocks change meanwhile, the days on which they do are not of one length.</summary>
    public static TimeSpan TimeLeft(this long seconds) =>
        DateTimeOffset.FromUnixTimeSeconds(seconds).UtcDateTime - ServerTimeManager.Instance.CurrentServerTime.ToUniversalTime();

    /// <summary>What a drone of the mine has dug since it was last emptied.</summary>
    public static int ProductNum(this MineUAVData drone, int item)
    {
        if (AFKRewardManager.Instance.GetItem(item, drone.level) is not { ProductionInterval: > 0 } row)
        {
            return 0;
        }

        var batches = (long)(-drone.startTime.TimeLeft().TotalSeconds / row.ProductionInterval);
        return (int)Math.Clamp(batches * row.ProductionNum, 0, row.MaxStorage);
    }

    /// <summary>A time that is not set sets no limit.</summary>
    public static ActivityStep GetActivityStep(this ActivityData activity) =>
        activity.startTime > 0 && activity.startTime.TimeLeft() > TimeSpan.Zero ? ActivityStep.UnOpen
        : activity.endTime < 1 || activity.endTime.TimeLeft() > TimeSpan.Zero ? ActivityStep.Opening
        : activity.closeTime < 1 || activity.closeTime.TimeLeft() > TimeSpan.Zero ? ActivityStep.End
        : ActivityStep.Close;

    /// <summary>Of the player's own; he may have none of that kind.</summary>
    public static ActivityStep GetActivityStep(this ActivityType type) =>
        PlayerSaveData.Current.TryGetActivity(type, out _, out var activity) ? activity.GetActivityStep() : ActivityStep.Close;

    /// <summary>Days and hours, or a clock for less than a day. It stands at nought while the server's answer is awaited.</summary>
    public static string ToCDFormat(this TimeSpan left) => left.Days > 0
        ? string.Format(Localization.Get("RestTimeFormat"), left.Days, left.Hours)
        : $"{(left > TimeSpan.Zero ? left : TimeSpan.Zero):hh\\:mm\\:ss}";

    /// <summary>The parts that matter, with their units: 1d0h, 1h0m, 45s.</summary>
    public static string ToGameCountDown(this TimeSpan left) =>
        Part(left.Days >= 1, left.Days, "UI_Window_Day")
        + Part(left.Hours > 0 || left.Days > 0, left.Hours, "UI_Window_Hour")
        + Part(left.Minutes > 0 || left.Hours > 0, left.Minutes, "UI_Window_Minute")
        + Part(left.Days == 0 && (left.Seconds >= 1 || left.Minutes >= 1), left.Seconds, "UI_Window_Secound");

    /// <summary>Whole days, or hours and minutes.</summary>
    public static string ToMailCountDown(this TimeSpan left) =>
        Part(left.Days >= 1, left.Days, "UI_Window_Day")
        + Part(left.Days < 1 && left.Hours > 0, left.Hours, "UI_Window_Hour")
        + Part(left.Hours <= 0 && left.Minutes >= 1, left.Minutes, "UI_Window_Minute");

    private static string Part(bool shown, int number, string unit) => shown ? number + Localization.Get(unit) : "";
}
