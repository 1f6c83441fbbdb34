/*
 * Checks how remaining time is written, when the server's day begins and which step an activity
 * has reached. The day is worked out by a ServerTimeManager from the time it was given and from
 * the static PlayerSaveData.Current, which the test swaps and puts back. The activity is measured
 * against the shared ServerTimeManager.Instance.
 */
using System;
using Brindlex;
using GameLogic;
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

public class TimeTextTests
{
    // Without a language the units stand as their keys.
    [Theory]
    [InlineData("1.00:00:00", "1D0H", "1D", "RestTimeFormat")]
    [InlineData("01:00:00", "1H0M", "1H", "01:00:00")]
    [InlineData("00:59:59", "59M59S", "59M", "00:59:59")]
    [InlineData("00:00:45", "45S", "", "00:00:45")]
    [InlineData("-00:00:05", "", "", "00:00:00")]
    public void CountDownsNameThePartsThatMatter(string left, string game, string mail, string clock)
    {
        var time = TimeSpan.Parse(left);

        Assert.Equal(game, Short(time.ToGameCountDown()));
        // The mail names the largest part only, and nothing below a minute.
        Assert.Equal(mail, Short(time.ToMailCountDown()));
        Assert.Equal(clock, time.ToCDFormat());

        static string Short(string text) => text.Replace("UI_Window_Day", "D").Replace("UI_Window_Hour", "H").Replace("UI_Window_Minute", "M").Replace("UI_Window_Secound", "S");
    }

    /// <summary>A friend's server counts gifts by its own day.</summary>
    [Theory]
    [InlineData(0, 13, "2026-07-02 00:00")]
    [InlineData(15, 13, "2026-07-01 15:00")]
    [InlineData(15, 16, "2026-07-02 15:00")]
    public void TodayIsTheServersDay(int turn, int hour, string began)
    {
        var (date, save) = (new DateTime(2026, 7, 2, 0, 0, 0, DateTimeKind.Local), PlayerSaveData.Current);
        // With turn 15 the next refresh is 3 July 15:00, so at 13:00 on 2 July the day that began
        // on 1 July still runs, and at 16:00 a new one has begun.
        PlayerSaveData.Current = new PlayerSaveData { nextDailyRefreshTime = date.AddDays(1).AddHours(turn).DateTimeToUnixTime() };
        var time = new ServerTimeManager();
        time.SetServerTime(date.AddHours(hour).DateTimeToUnixTime() * 1000);

        Assert.Equal(began, $"{time.Today:yyyy-MM-dd HH:mm}");
        PlayerSaveData.Current = save;
    }

    /// <summary>
    /// A zero stands for a time not set: without an end the activity stays open, and without a
    /// closing time it stays at End.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, ActivityStep.Opening)]
    [InlineData(60, 0, 0, ActivityStep.UnOpen)]
    [InlineData(-60, 60, 0, ActivityStep.Opening)]
    [InlineData(-60, -30, 0, ActivityStep.End)]
    [InlineData(-60, -30, -10, ActivityStep.Close)]
    public void AnActivityOpensAndCloses(int start, int end, int close, ActivityStep expected)
    {
        var now = ServerTimeManager.Instance.CurrentServerTime.DateTimeToUnixTime();
        var activity = new ActivityData { startTime = At(start), endTime = At(end), closeTime = At(close) };

        Assert.Equal(expected, activity.GetActivityStep());

        // Zero is passed on as it is, or an unset time would become now.
        long At(int seconds) => seconds == 0 ? 0 : now + seconds;
    }
}
