using System;
using GameLogic;
using Logic.Tests.Support;
using Xunit;

namespace Brindlex.Tests;

public sealed class RunProfileTests : IDisposable
{
    private const int Tape = 100001;

    private readonly TestBattle battle = new(true);
    private readonly PlayerSaveData save = PlayerSaveData.Current = new PlayerSaveData();
    private readonly RunProfile profile = new(new RunStatistics());

    public void Dispose()
    {
        Services.BattleLink.BattleID = 0;
        battle.Dispose();
    }

    [Theory]
    [InlineData(false, 10)]
    [InlineData(true, 0)]
    public void ARunThatIsOnlyWatchedPaysAndCountsNothing(bool isReplay, int paid)
    {
        GameLogic.BattleData.Instance.isReplay = isReplay;
        profile.AddCurrency(Tape, 10);
        Assert.Equal(paid, save.GetItemNum(Tape));
        var statistics = new RunStatistics();
        statistics.AddToList(null, nameof(StatSaveData.weaponsUseStat), 101);
        statistics.OnUseRelic(null, "obelisk");
        var others = save.teammateStatData;
        Assert.Equal(isReplay ? 0 : 2, others.weaponsUseStat.Count + others.interactedRelic.Count);
    }

    /// <summary>Whoever uses a clip, rises by a coin or ends a lesson in a run is answered with all that the account has.</summary>
    [Fact]
    public void AnAnswerInARunTakesNoCassettesThatWereFoundThere()
    {
        save.SaveAllItemValue(new() { cassette = 300 });
        save.FoundCassettes += 15;
        save.SaveAllItemValue(new() { cassette = 300 });
        Assert.Equal(315, save.GetItemNum(Tape));
        save.SaveTutorialStep(new() { cassette = 310 });
        Assert.Equal(325, save.GetItemNum(Tape));
        new RunStatistics().Continue(null);
        Assert.Equal(310, save.GetItemNum(Tape));
    }

    /// <summary>Its floor is played once more for him, and then goes on.</summary>
    [Fact]
    public void WhoComesBackToABattleWithOthersHasLivedItOnce()
    {
        GameLogic.BattleData.Instance.battleMode = BattleMode.E_ONLINE;
        var statistics = new RunStatistics();
        foreach (var frame in (uint[])[5, 5, 9, 5, 5, 9, 12])
        {
            GameLogic.GameManager.Instance.ResetFrameNum(frame);
            statistics.Count(null, nameof(StatSaveData.stat_KillMonsters), 1);
            statistics.CountById(null, nameof(StatSaveData.killMonsterCountStat), 11, 1);
        }

        var others = save.teammateStatData;
        Assert.Equal((4, 4), (others.stat_KillMonsters.intValue, others.killMonsterCountStat[11]));
    }

    /// <summary>He may have bought them while his line was lost.</summary>
    [Fact]
    public void SuppliesOfTheNextRunAreNotSpentByWhoComesBackToABattle()
    {
        (GameLogic.BattleData.Instance.battleMode, Services.BattleLink.BattleID) = (BattleMode.E_ONLINE, 5);
        Assert.Equal(0, SpendOne());
        new RunStatistics().Count(null, nameof(StatSaveData.stat_KillMonsters), 1);
        Assert.Equal(1, SpendOne());

        int SpendOne()
        {
            save.initialSupplyMap = new() { [(int)SupplyType.Item] = 2 };
            profile.SpendInitialSupplies();
            return save.initialSupplyMap.Count;
        }
    }

    /// <summary>What was written down in a room does not follow the run out of it.</summary>
    [Fact]
    public void ACheckpointStaysAsItWas()
    {
        var now = new LogicChaseCheckPoint { floor = 2, allPlayerData = [new PlayerLevelSaveData()] };
        profile.SaveCheckPoint(now);
        now.floor = 3;
        now.allPlayerData.Clear();
        Assert.Equal((2, 1), (save.continueGameData.levelData.floor, save.continueGameData.levelData.allPlayerData.Count));
    }
}
