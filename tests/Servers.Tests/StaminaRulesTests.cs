/*
 * Checks the three ways to gain stamina: by waiting, by adverts and at certain hours. Each test
 * has its own TestPlayer and moves its Now instead of waiting, so the rules are worked out from
 * the clock at the next request. Arrange sets the account directly, Ask returns the reply to a
 * request that succeeds, and Send and Refused give the code.
 */
using System;
using Brindlex.Table;
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

public class StaminaRulesTests
{
    [Fact]
    public void StaminaGrowsBackToTheCapAndNoFurther()
    {
        using var player = new TestPlayer();
        player.Arrange(static account => account.Info.stamina = 90);

        var (pause, more) = (StaminaConfigManager.Instance.GetItem(0).CountInterval, StaminaConfigManager.Instance.GetItem(0).PerIntervalAddStamina);
        // One second before the pause is over nothing has been added and 1000 milliseconds are
        // left. The table counts in seconds, the reply in milliseconds.
        Wait(TimeSpan.FromSeconds(pause - 1));
        Assert.Equal((90, 1000), Ask());
        Wait(TimeSpan.FromSeconds(1));
        Assert.Equal((90 + more, pause * 1000), Ask());
        // A day would bring far more than the missing points, but growth ends at 100.
        Wait(TimeSpan.FromDays(1));
        Assert.Equal(100, Ask().Stamina);

        // Stamina above the cap is neither cut down to it nor increased.
        player.Arrange(static account => account.Info.stamina = 150);
        Wait(TimeSpan.FromHours(3));
        Assert.Equal(150, Ask().Stamina);

        void Wait(TimeSpan time) => player.Now += time;

        (int Stamina, int Next) Ask()
        {
            var reply = player.Ask<CallbackStamina>(new PlayerRequestStamina());
            return (reply.stamina, reply.nextSettleLeftTime);
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(700 * 24)]
    public void AClockThatRanAheadKeepsNobodyWaitingOnceItIsRight(int hours)
    {
        using var player = new TestPlayer();
        var right = player.Now;
        // Gaining stamina now stores times that lie in the future once the clock is set back, by
        // an hour or by 700 days.
        player.Now += TimeSpan.FromHours(hours);
        player.Ask<CallbackGainADStamina>(new PlayerRequestGainADStamina());
        player.Arrange(static account => account.Info.stamina = 10);

        player.Now = right;
        // The next refresh must be the coming midnight by the right clock, not one reckoned from
        // the wrong day.
        Assert.Equal(new DateTimeOffset(right.Date.AddDays(1), right.Offset).ToUnixTimeSeconds(), player.Info.nextDailyRefreshTime);
        // Nine hours fill 10 up to 100 only if growth counts from the corrected time. The advert's
        // pause must not wait for the future time either.
        player.Now += TimeSpan.FromHours(9);
        Assert.Equal(100, player.Ask<CallbackStamina>(new PlayerRequestStamina()).stamina);
        Assert.Equal(E_Code.E_Ok, player.Send(new PlayerRequestGainADStamina()).Code);
    }

    [Fact]
    public void AdvertsGiveStaminaWithPausesAndAnEnd()
    {
        using var player = new TestPlayer();
        var request = new PlayerRequestGainADStamina();
        for (var i = 1; i <= 5; i++)
        {
            // Four times the wait is ten minutes. The fifth is the day's last, so it runs until
            // the daily refresh: 14 hours from the start less four pauses, 50,400,000 - 2,400,000
            // = 48,000,000 milliseconds.
            Assert.Equal((i, i < 5 ? 600_000 : 50_400_000 - (2_400_000)), Gain());
            var early = player.Send(request);
            Assert.Equal(i < 5 ? E_Code.E_PlayerRequestGainADStaminaNotYet : E_Code.E_PlayerRequestGainADStaminaMaxCount, early.Code);
            // A refusal still brings a reply, with the count unchanged.
            Assert.Equal(i, ((CallbackGainADStamina)early.Reply).staminaAwardByAd);
            player.Now += TimeSpan.FromMinutes(10);
        }

        player.Now += TimeSpan.FromDays(1);
        Assert.Equal(1, Gain().Count);

        (int Count, int Wait) Gain()
        {
            var reply = player.Ask<CallbackGainADStamina>(request);
            return (reply.staminaAwardByAd, reply.gainADStaminaLeftTime);
        }
    }

    /// <summary>
    /// Both ends belong to the time: 12:00 and 14:00 give stamina, a minute before or after does
    /// not.
    /// </summary>
    [Theory]
    [InlineData(11, 59, E_Code.E_PlayerRequestGainRegulationTimeStaminaNotBegin)]
    [InlineData(12, 0, E_Code.E_Ok)]
    [InlineData(14, 0, E_Code.E_Ok)]
    [InlineData(14, 1, E_Code.E_PlayerRequestGainRegulationTimeStaminaNotBegin)]
    public void SomeHoursGiveStaminaOnce(int hour, int minute, E_Code expected)
    {
        using var player = new TestPlayer();
        player.Now = new DateTimeOffset(2026, 7, 1, hour, minute, 0, TimeSpan.Zero);

        // Refused returns the code whatever it is, so E_Ok here means that the request went
        // through.
        Assert.Equal(expected, player.Refused(new PlayerRequestGainRegulationTimeStamina()));
        if (expected == E_Code.E_Ok)
        {
            Assert.Equal(E_Code.E_PlayerRequestGainRegulationTimeStaminaHadGain, player.Refused(new PlayerRequestGainRegulationTimeStamina()));
        }
    }
}
