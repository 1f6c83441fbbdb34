/*
 * Checks what a battle costs, pays and unlocks, from its start to its settlement, in chapters,
 * lessons and the tower. The usual path is an optional PlayerRequestGenerateBattleFixedReward, a
 * start that takes stamina or a ticket, choices made on the way, and PlayerRequestBattleEndStats,
 * which settles the run. The battleID ties these requests together, so it must be the same in all
 * of them. Advert bonuses are asked for after the end, as they are reckoned from its result. Each
 * test makes its own TestPlayer, and changes his account through Arrange and his clock through Now
 * where it needs to.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

public class BattleRulesTests
{
    private const int cassette = 100001;

    /// <summary>
    /// Built anew at each reading, so a test may change its own copy. It reports battle 5 in
    /// chapter 1, so a test must start battle 5 first or set another battleID.
    /// </summary>
    private static PlayerRequestBattleEndStats Won => new()
    {
        battleID = 5, passed = true, gameDifficulty = 1, playerNumber = 1, chapter = 1, episode = 2, killMonsterNumber = 60, killBossNumber = 1,
        roomExploredNumber = 10, maxRoomNum = 10, maxBossNum = 1, pickCassetteNumber = 20, roundTime = 600,
    };

    [Fact]
    public void AWonRunPaysOnceOpensTheNextChapterAndBringsAnAgent()
    {
        using var player = new TestPlayer();
        var before = (player.Info.cassette, player.Info.stamina);
        var start = player.Start(5);
        Assert.True(start.success);
        Assert.Equal(before.stamina - start.costStamina, start.stamina);

        var end = player.Ask<CallbackBattleEndStats>(Won);

        Assert.Equal((2, 0), (end.chapter, end.episode));
        Assert.True(end.awardCassette > 100);
        // The fixed reward may hold cassettes too; they are in the total but not in awardCassette.
        Assert.Equal(before.cassette + end.awardCassette + end.battleFixedReward.GetValueOrDefault(cassette), end.items.cassette);
        Assert.Contains(1, end.items.unlockHero.Keys);
        // The run was settled by the first report, so the same report has nothing left to end.
        Assert.Equal(E_Code.E_PlayerRequestFail, player.Refused(Won));

        player.Start(6);
        var again = Won;
        again.battleID = 6;
        Assert.Null(player.Ask<CallbackBattleEndStats>(again).firstClearanceItems);
    }

    /// <summary>A lesson costs nothing, so it would pay without end.</summary>
    [Fact]
    public void LessonsAreNotPaidAndAPreparedRunHoldsNothingInAnotherChapter()
    {
        using var player = new TestPlayer();
        var prepare = new PlayerRequestGenerateBattleFixedReward { battleID = 5, chapter = 4, maxEpisode = 3 };
        player.Ask<CallbackGenerateBattleFixedReward>(prepare);
        // Chapter 10001 is a lesson: the run starts, but its end is refused even though a reward
        // was prepared.
        player.Ask<CallbackBattleStart>(new PlayerRequestBattleStart { battleID = 5, chapter = 10001, playerNum = 1 });
        Assert.Equal(E_Code.E_PlayerRequestFail, player.Refused(Won));

        // The same battle is prepared for chapter 4 but reported in chapter 1, so it is settled
        // with no fixed reward.
        player.Ask<CallbackGenerateBattleFixedReward>(prepare);
        player.Start(5);
        Assert.Empty(player.Ask<CallbackBattleEndStats>(Won).battleFixedReward);
    }

    [Fact]
    public void NobodyIsPaidForMoreThanTheChapterHolds()
    {
        using var player = new TestPlayer();
        player.Start(5);
        var run = Won;
        // Six reported figures go to a million at once; the pay and the count of bosses kept for
        // tasks must both stay within bounds.
        run.episode = run.killMonsterNumber = run.killBossNumber = run.finishRiftNum = run.questionRoomNum = run.pickCassetteNumber = 1_000_000;

        Assert.InRange(player.Ask<CallbackBattleEndStats>(run).awardCassette, 1000, 5000);
        player.Arrange(static account => Assert.InRange(account.Done[Brindlex.Table.TaskIdentify.ChallengeBOSS], 1, 9));
    }

    [Fact]
    public void WhoComesBackToABattleWithOthersDoesNotPayAgain()
    {
        using var player = new TestPlayer();
        var first = player.Ask<CallbackBattleStart>(new PlayerRequestBattleStart { battleID = 7, chapter = 1, playerNum = 2 });
        // The same battleID again means coming back: it succeeds, costs 0 and leaves stamina where
        // the first start left it.
        var again = player.Ask<CallbackBattleStart>(new PlayerRequestBattleStart { battleID = 7, chapter = 1, playerNum = 2 });

        Assert.True(first.costStamina > 0);
        Assert.Equal((true, 0, first.stamina), (again.success, again.costStamina, again.stamina));
    }

    /// <summary>Another device may have left it open, and of runs with others any number may have been given up.</summary>
    [Theory]
    [InlineData(1, 2)]
    [InlineData(2, 9)]
    public void ARunThatWaitsIsStillPaidForAfterOthers(int players, int others)
    {
        using var player = new TestPlayer();
        player.Start(5);
        // With (1, 2) the battles 6 and 7 follow battle 5, with (2, 9) the battles 6 to 14.
        var last = 5 + (ulong)others;
        for (var battle = 6ul; battle <= last; battle++)
        {
            Assert.True(player.Ask<CallbackBattleStart>(new PlayerRequestBattleStart { battleID = battle, chapter = 1, playerNum = players }).success);
        }

        var later = Won;
        later.battleID = last;
        // The newest run is settled first, which must not drop battle 5 from those that wait.
        Assert.True(player.Ask<CallbackBattleEndStats>(later).awardCassette > 0);

        Assert.True(player.Ask<CallbackBattleEndStats>(Won).awardCassette > 0);
        Assert.Equal(E_Code.E_PlayerRequestFail, player.Refused(Won));
    }

    [Fact]
    public void ALostRunKeepsTheEpisodesBeforeIt()
    {
        using var player = new TestPlayer();
        player.Start(5);
        var lost = Won;
        (lost.passed, lost.killBossNumber, lost.roomExploredNumber) = (false, 0, 6);

        var end = player.Ask<CallbackBattleEndStats>(lost);

        // The run was lost in episode 2, so only episode 1 counts as done.
        Assert.Equal((1, 1), (end.chapter, end.episode));
        Assert.Equal(1, end.missionFailedTimes);
        Assert.True(end.awardCassette > 0);
    }

    /// <summary>
    /// The mask tells which awards have been gained so far, not which are new, so it is the same
    /// after both runs: three stars fill four bits, two stars two. Level 20002 gives nothing, as
    /// 20001 has not been passed.
    /// </summary>
    [Theory]
    [InlineData(20001, 50, 0, 3, 0b1111)]
    [InlineData(20001, 100, 1, 2, 0b0011)]
    [InlineData(20002, 50, 0, 0, 0)]
    public void ALevelOfTheTowerGivesEachStarOnceAndTheLevelsComeInOrder(int level, int seconds, int hero, int stars, int awards)
    {
        using var player = new TestPlayer();
        for (var run = 0; run < 2; run++)
        {
            player.Ask<CallbackBattleStart>(new PlayerRequestBattleStart { battleID = 5, chapter = level, playerNum = 1 });
            var end = player.Ask<CallbackBattleEndStats>(new PlayerRequestBattleEndStats { battleID = 5, passed = true, playerNumber = 1, chapter = level, roundTime = seconds, heroIndex = hero });
            Assert.Equal((stars, awards), (end.endlessStar, end.currEndlessGainAwardMask));
            // The items come with the first run only; null and empty both count as nothing.
            Assert.Equal(run == 0 && stars > 0, end.scoreAwardItems?.Count > 0);
        }
    }

    [Fact]
    public void ANewSeasonLaysOutTheTowersStarsAnewAndKeepsLevelsAndTimes()
    {
        using var player = new TestPlayer();
        var first = Climb();
        Assert.Empty(Climb());
        player.Now += TimeSpan.FromDays(28);
        // After 28 days the score is back at 0 while the level and its best time of 50 seconds
        // remain, and the same climb pays the same items again.
        Assert.Equal(0, player.Info.scores.GetValueOrDefault(10001));
        Assert.Equal((1, 50), (player.Info.endlessChapterLevelsData.Count, player.Info.endlessChapterLevelsData[0].bestTime));
        Assert.Equal(first, Climb());

        Dictionary<int, int> Climb()
        {
            player.Ask<CallbackBattleStart>(new PlayerRequestBattleStart { battleID = 5, chapter = 20001, playerNum = 1 });
            return player.Ask<CallbackBattleEndStats>(new PlayerRequestBattleEndStats { battleID = 5, passed = true, playerNumber = 1, chapter = 20001, roundTime = 50 }).scoreAwardItems;
        }
    }

    [Fact]
    public void TheTowerTakesTicketsInsteadOfStaminaAndTheMorningBringsThemBack()
    {
        using var player = new TestPlayer();
        // With no stamina at all, a run can only begin if the tower does not ask for it.
        player.Arrange(static account => account.Info.stamina = 0);
        var asked = new PlayerRequestCheckStamina { chapter = 20001 };
        var run = new PlayerRequestBattleStart { chapter = 20001, playerNum = 1 };
        for (var left = 9; left > 0; left--)
        {
            // The count falls by one a round, 9 before the first run and 1 before the last, so the
            // check uses no ticket and the start uses one.
            Assert.Equal(left, player.Ask<CallbackGetPlayerFullInfo>(new PlayerRequestGetPlayerFullInfo()).endlessTickNum);
            player.Ask<CallbackCheckStamina>(asked);
            Assert.True(player.Ask<CallbackBattleStart>(run).success);
        }

        Assert.Equal(E_Code.E_PlayerRequestNotEnoughEndlessTicket, player.Refused(asked));
        // The check is refused with a code, but the start is answered, with success false.
        Assert.False(player.Ask<CallbackBattleStart>(run).success);
        player.Now += TimeSpan.FromDays(1);
        Assert.True(player.Ask<CallbackBattleStart>(run).success);
    }

    [Fact]
    public void WhatWasFixedBeforehandIsGivenForWhatWasDone()
    {
        using var player = new TestPlayer();
        var held = player.Ask<CallbackGenerateBattleFixedReward>(new PlayerRequestGenerateBattleFixedReward { battleID = 5, chapter = 1, maxEpisode = 2 }).fixedReward;

        // Another device begins a run in the same moment.
        player.Start(6);
        // What was prepared for battle 5 must outlive the start of battle 6.
        player.Start(5);
        player.Ask<Callback>(new PlayerRequestChooseAwardInGame { battleID = 5, episode = 1, indexInEpisode = 0, selectIndex = 1 });
        player.Ask<Callback>(new PlayerRequestChooseAwardInGame { battleID = 5, episode = 1, indexInEpisode = 0, selectIndex = 0 });

        // At the next one what the run itself offers is taken in the end.
        player.Ask<Callback>(new PlayerRequestChooseAwardInGame { battleID = 5, episode = 1, indexInEpisode = 1, selectIndex = 0 });
        player.Ask<Callback>(new PlayerRequestChooseAwardInGame { battleID = 5, episode = 1, indexInEpisode = 1, selectIndex = -1 });
        player.Ask<Callback>(new PlayerRequestCompleteRiftInGame { battleID = 4, episode = 1, indexInEpisode = 0 });
        var lost = Won;
        lost.passed = false;

        var found = player.Ask<CallbackBattleEndStats>(lost).battleFixedReward;

        var chosen = held.chooseAwards.First(static gift => gift is { episode: 1, indexInEpisode: 0 }).drops[0];
        // Only drops[0] of the first place is left, since the later choice replaced the earlier
        // one. The choice withdrawn with -1 and the rift of battle 4, which was not begun, add
        // nothing.
        Assert.Equal([(chosen.ID, chosen.Num)], found.Select(static item => (item.Key, item.Value)));
    }

    [Fact]
    public void WhatARunHoldsStaysUntilOneHasBegun()
    {
        using var player = new TestPlayer();
        // Twenty battle numbers with no start between them give one and the same draw, so asking
        // again does not change the reward.
        Assert.Single(Enumerable.Range(0, 20).Select(Drawn).Distinct());
        // Here a run begins before each draw. Some draws may be alike by chance, so the test fails
        // only if all eight are; stamina is filled up each time so that every start can be paid.
        Assert.NotEqual(1, Enumerable.Range(20, 8).Select(battle =>
        {
            player.Arrange(static account => account.Info.stamina = 50);
            player.Start((ulong)battle);
            return Drawn(battle);
        }).Distinct().Count());

        string Drawn(int battle)
        {
            var held = player.Ask<CallbackGenerateBattleFixedReward>(new PlayerRequestGenerateBattleFixedReward { battleID = (ulong)battle, chapter = 1, maxEpisode = 2 }).fixedReward;
            // Writes the drops in a fixed order, so that equal draws give equal text.
            return string.Join(' ', held.bossDrop.Concat(held.rifts.Concat(held.chooseAwards).SelectMany(static room => room.drops)).Select(static drop => $"{drop.ID}:{drop.Num}"));
        }
    }

    [Fact]
    public void WithoutStaminaThereIsNoRun()
    {
        using var player = new TestPlayer();
        // 5 is less than a run costs. The start answers with success false, the check with an
        // error code, and as no run began there is none to end.
        player.Arrange(static account => account.Info.stamina = 5);

        Assert.False(player.Start(5).success);
        Assert.Equal(E_Code.E_PlayerRequestNotEnoughStamina, player.Refused(new PlayerRequestCheckStamina()));
        Assert.Equal(E_Code.E_PlayerRequestFail, player.Refused(Won));
    }

    [Fact]
    public void TheAdvertAddsToTheLastRunOnce()
    {
        using var player = new TestPlayer();
        player.Start(5);
        // A known fixed reward of 40 cassettes makes the bonus predictable; it has to be set
        // between start and end, while the run stands in Battles.
        player.Arrange(static account => account.Battles[0].Fixed = new() { bossDrop = [new() { ID = cassette, Num = 40 }] });
        var end = player.Ask<CallbackBattleEndStats>(Won);
        Assert.True(end.watchADReward);

        var bonus = player.Ask<CallbackADGainClearanceReward>(new PlayerRequestADGainClearanceReward()).awardItems;

        // The rate applies to the award and the 40 from the boss together.
        Assert.Equal((end.awardCassette + 40) * end.watchADRewardRate, bonus.getItems[cassette]);
        Assert.Equal(end.items.cassette + bonus.getItems[cassette], bonus.leftItems.cassette);
        Assert.NotEqual(E_Code.E_Ok, player.Refused(new PlayerRequestADGainClearanceReward()));
    }

    [Fact]
    public void TheRoundBonusGoesByWhatTheRunBrought()
    {
        using var player = new TestPlayer();
        player.Start(5);
        var end = player.Ask<CallbackBattleEndStats>(Won);

        // The million claimed by the request is ignored: half of awardCassette is added, rounded
        // down, so 101 would bring 50.
        var bonus = player.Ask<CallbackAdRoundBonus>(new PlayerRequestAdRoundBonus { cassette = 1_000_000 });

        Assert.Equal(end.items.cassette + (end.awardCassette / 2), bonus.leftCassette);
        Assert.NotEqual(E_Code.E_Ok, player.Refused(new PlayerRequestAdRoundBonus { cassette = 100 }));
    }
}
