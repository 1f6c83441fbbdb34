/*
 * Checks the drones that dig tapes, the rapid collection and the research of chips and weapons by
 * sending requests to a TestPlayer and comparing replies or refusal codes. Each test has a player
 * of its own, sets the account through Arrange and passes time by moving player.Now. Expected
 * amounts come from the config tables, so a changed table moves both sides of a comparison. The
 * requests within a test build on each other and can't be reordered.
 */
using System;
using Brindlex.Table;
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

public class MineRulesTests
{
    private const int Tape = 100001;
    private const int DroneParts = 200013;

    /// <summary>
    /// This stays the row of level 1 even after the drone has been raised, which the last check of
    /// the digging test relies on.
    /// </summary>
    private static AFKReward Drone => AFKRewardManager.Instance.GetItem(Tape, 1);

    [Fact]
    public void ADroneDigsUntilItsStoreIsFull()
    {
        using var player = new TestPlayer();
        player.Arrange(static account =>
        {
            (account.Info.chapter, account.Info.episode) = (1, 1);
            // No more parts are given later, yet the raise at the end succeeds, so the refusal of
            // the second raise comes from the episode and not from the material.
            account.Give(DroneParts, 1000);
        });
        Assert.Equal(1, player.Ask<CallbackMineUAVUpgrade>(new PlayerRequestMineUAVUpgrade { itmeID = Tape }).mineUAV[Tape].level);
        Assert.Equal(E_Code.E_PlayerRequestNotReachCondition, player.Refused(new PlayerRequestMineUAVUpgrade { itmeID = Tape }));

        // What is half dug stays.
        var time = TimeSpan.FromSeconds(Drone.ProductionInterval);
        player.Now += 2.5 * time;
        Assert.Equal(2 * Drone.ProductionNum, Collect(false));
        // The half interval left over and this half make one whole, so one portion is due, and the
        // ad doubles it to two.
        player.Now += .5 * time;
        Assert.Equal(2 * Drone.ProductionNum, Collect(true));
        player.Now += TimeSpan.FromDays(90);
        Assert.Equal(Drone.MaxStorage, Collect(false));

        // Who raises a drone has what it has dug so far.
        player.Arrange(static account => account.Info.episode = 2);
        player.Now += 3 * time;
        // Read after the time has passed and before the raise, so the difference is only what the
        // raise pays out: three intervals at the rate of the old level.
        var before = player.Info.cassette;
        Assert.Equal(before + (3 * Drone.ProductionNum), player.Ask<CallbackMineUAVUpgrade>(new PlayerRequestMineUAVUpgrade { itmeID = Tape }).items.cassette);

        int Collect(bool byAd) => player.Ask<CallbackMineUAVCollect>(new PlayerRequestMineUAVCollect { byAd = byAd }).getItems.getItems[Tape];
    }

    [Fact]
    public void AQuickTakeIsDoubledOnceAndThenHasToWait()
    {
        using var player = new TestPlayer();
        // Puts a drone of level 1 in place directly, without the conditions of an upgrade.
        player.Arrange(static account => account.Info.mineUAV = new() { [Tape] = new MineUAVData { level = 1 } });
        var first = Take(0);
        var found = RapidAFKConfigManager.Instance.GetItem(1).Duration / Drone.ProductionInterval * Drone.ProductionNum;
        Assert.Equal(found, first.getItem.getItems[Tape]);
        // The code of the first reply brings the same amount a second time. Used again it counts
        // as already received, while a request without a code is a new take and has to wait.
        Assert.Equal(found, Take(first.doubleCode).getItem.getItems[Tape]);
        Assert.Equal(E_Code.E_PlayerReuqestFailAlreadyReceiveAward, player.Refused(new PlayerRequestRapidMineUAVCollect { doubleCode = first.doubleCode }));
        Assert.Equal(E_Code.E_PlayerRequestNotReachCondition, player.Refused(new PlayerRequestRapidMineUAVCollect()));

        CallbackRapidMineUAVCollect Take(long code) => player.Ask<CallbackRapidMineUAVCollect>(new PlayerRequestRapidMineUAVCollect { doubleCode = code });
    }

    [Fact]
    public void ResearchTakesItsTimeAndFindsSomethingNew()
    {
        using var player = new TestPlayer();
        var begun = player.Ask<CallbackStartResearch>(new PlayerRequestStartResearch());
        Assert.DoesNotContain(begun.currentResearchChip, begun.chipLevel.Keys);
        Assert.Equal(E_Code.E_PlayerRequestResearchNotYet, player.Refused(new PlayerRequestCompleteResearch()));

        player.Now += TimeSpan.FromHours(8);
        var found = player.Ask<CallbackCompleteResearch>(new PlayerRequestCompleteResearch());
        Assert.Equal(1, found.chipLevel[begun.currentResearchChip]);
        // Completing a research already picks the next chip, but its start time of 0 shows that
        // nobody has begun it.
        Assert.NotEqual(begun.currentResearchChip, found.currentResearchChip);
        Assert.Equal(0, found.currentResearchChipStartTime);
    }

    [Fact]
    public void NobodyLooksForWhatAGiftHasBrought()
    {
        using var player = new TestPlayer();
        var begun = player.Ask<CallbackStartResearch>(new PlayerRequestStartResearch { isWeapon = true });
        // Unlocks the very weapon being looked for, so another must take its place. No second
        // start is sent, and the completion still brings the new one.
        player.Arrange(account => account.UnlockWeapon(begun.currentResearchWeapon));

        player.Now += TimeSpan.FromHours(8);
        var next = player.Info.currentResearchWeapon;
        Assert.NotEqual(begun.currentResearchWeapon, next);
        Assert.Equal(1, player.Ask<CallbackCompleteResearch>(new PlayerRequestCompleteResearch { isWeapon = true }).assetLevel[next]);
    }
}
