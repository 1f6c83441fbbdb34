/*
 * Checks how UnlockManager turns reported kills into unlocks, with Account as the record it asks
 * and writes to. Listen numbers the given events, makes them the database and initialises the
 * manager with the account; only then can a kill be heard. Kill raises the account's counter first
 * and reports afterwards, because the manager is told that something happened and reads the number
 * from the record. One test reads the authored content instead and compares it with the condition
 * classes.
 */
using System.Collections.Generic;
using System.Linq;
using Common;
using GameLogic;
using Xunit;

namespace Logic.Tests.Unlocks;

public class UnlockTests
{
    private readonly Account account = new();

    [Fact]
    public void AnUnlockComesOnceWhenItsNumberIsReached()
    {
        Listen(Kills(3, CompareMode.LocalSingle));

        Kill(2);
        Assert.Empty(account.Unlocked);
        Kill(2);

        // The third kill unlocks it and the fourth meets the condition again. Unlocked is a list,
        // so a second unlock would show as [1, 1].
        Assert.Equal([1], account.Unlocked);
    }

    /// <summary>Whatever can be a deed is one, and every deed can be done.</summary>
    [Fact]
    public void EveryConditionHasItsDeed()
    {
        ContentDatabases.LoadContent();
        var unlocks = UnlockEventDatabase.Instance.objects.Values;
        // Found by reflection, so a new condition class fails here until some authored event uses
        // it.
        var kinds = typeof(UnlockConditionData).Assembly.GetTypes().Where(static type => !type.IsAbstract && type.IsSubclassOf(typeof(UnlockConditionData)));
        // Except leaves the kinds that no event uses, and a failure names them.
        Assert.Empty(kinds.Except(unlocks.Select(static unlock => unlock.condition.GetType())));
        Assert.Empty(AchievementUnlockDatabase.Instance.objects.Keys.Except(unlocks.SelectMany(static unlock => unlock.unlockAchievement)));
    }

    [Theory]
    [InlineData(CompareMode.LocalSingle, false)]
    [InlineData(CompareMode.LocalMulti, true)]
    [InlineData(CompareMode.LocalTeammate, false)]
    public void TheModeSaysWhoseDeedsCount(CompareMode mode, bool unlocks)
    {
        // 60 of his own and 39 of the others. After one more kill of his own, LocalSingle sees 61,
        // LocalTeammate 39 and LocalMulti 61 + 39 = 100, which just reaches the target.
        account.Counters["stat_KillMonsters"] = (60, 39);
        Listen(Kills(100, mode));

        Kill(1);

        Assert.Equal(unlocks, account.Unlocked.Count == 1);
    }

    [Fact]
    public void WithoutThePlayerNothingOfHisOwnUnlocks()
    {
        var data = Kills(1, CompareMode.LocalSingle);
        // Kill reports with null in place of a player, so the count is reached but there is nobody
        // to whom a deed of one player could belong.
        data.unlockTarget = UnlockTarget.SinglePlayer;
        Listen(data);

        Kill(1);

        Assert.Empty(account.Unlocked);
    }

    [Fact]
    public void WhatIsFinishedOrNotInTheGameDoesNotListen()
    {
        // Finished before Listen, so that the manager already finds it so when it is initialised.
        // Unlocking it again would add a second 1, and the locked event would add a 2.
        account.Unlocked.Add(1);
        var locked = Kills(1, CompareMode.LocalSingle);
        locked.isLocked = true;
        Listen(Kills(1, CompareMode.LocalSingle), locked);

        Kill(1);

        Assert.Equal([1], account.Unlocked);
    }

    [Fact]
    public void AnotherAccountDoesNotInheritTheListeners()
    {
        Listen(Kills(1, CompareMode.LocalSingle));
        var other = new Account();
        // Kill still raises the counter of the first account, which would be enough for its unlock
        // if its listeners were left. The other has no kills in its own record.
        UnlockManager.Instance.Initialize(other);

        Kill(1);

        Assert.Empty(account.Unlocked);
        Assert.Empty(other.Unlocked);
    }

    [Fact]
    public void MonstersOfSomeKindsCountTogetherOrEachAlone()
    {
        account.KillsById[7] = 4;
        account.KillsById[8] = 2;
        // Fails by the second target: monster 8 has 2 kills of the 3 wanted.
        var both = new KillTargetMonsterCountData { targets = [new() { targetID = 7, compareTarget = 3 }, new() { targetID = 8, compareTarget = 3 }] };
        // The same targets, of which one is enough: monster 7 has 4.
        var either = new KillTargetMonsterCountData { targets = both.targets, mode = TargetsMode.Or };
        // 4 + 2 = 6, exactly the number wanted.
        var sum = new KillTargetMonsterAllCountData { targets = [7, 8], compareType = CompareType.GreaterEqual, totalNum = 6 };
        Listen(Event(both), Event(either), Event(sum));

        // The call does not raise KillsById; the counts above already stand for the state after
        // this death.
        UnlockManager.Instance.OnMonsterDead(8, null, 0);

        Assert.Equal([2, 3], account.Unlocked);
    }

    private static UnlockEventData Kills(int target, CompareMode mode) =>
        Event(new KillMonsterCountData { compareMode = mode, compareType = CompareType.GreaterEqual, compareTarget = target });

    /// <summary>
    /// MultiPlayer by default, so that kills reported without a player still count.
    /// </summary>
    private static UnlockEventData Event(UnlockConditionData condition) => new() { unlockTarget = UnlockTarget.MultiPlayer, condition = condition };

    private void Listen(params UnlockEventData[] unlocks)
    {
        var objects = new OptimizedSortedDictionary<int, UnlockEventData>();
        for (var i = 0; i < unlocks.Length; i++)
        {
            // Numbered from 1 in the order of the arguments; these are the numbers that the tests
            // expect in Unlocked.
            unlocks[i].DataId = i + 1;
            objects.Add(i + 1, unlocks[i]);
        }

        UnlockEventDatabase.Init(new DataCollection<UnlockEventData> { objects = objects });
        // After the database has been replaced, so that the manager listens for the new events.
        UnlockManager.Instance.Initialize(account);
    }

    private void Kill(int times)
    {
        for (var i = 0; i < times; i++)
        {
            var (own, others) = account.Counters.GetValueOrDefault("stat_KillMonsters");
            // Before the report, or the manager would read a number that is one too low.
            account.Counters["stat_KillMonsters"] = (own + 1, others);
            UnlockManager.Instance.OnKillMonster(null);
        }
    }

    /// <summary>
    /// A record held in memory. Only counters, kills by id and finished unlocks carry data; the
    /// other questions are answered with nothing or no.
    /// </summary>
    private sealed class Account : IUnlockRecord
    {
        public Dictionary<string, (int Own, int Others)> Counters { get; } = [];

        public Dictionary<int, int> KillsById { get; } = [];

        public List<int> Unlocked { get; } = [];

        public int Get(string counter, bool teammates)
        {
            var (own, others) = Counters.GetValueOrDefault(counter);
            return teammates ? others : own;
        }

        public ICollection<int> GetIds(string list, bool teammates) => [];

        public int GetCountOf(string counters, int id, bool teammates) => teammates ? 0 : KillsById.GetValueOrDefault(id);

        public bool HasUsedRelic(string name, bool teammates) => false;

        public ICollection<DamageType> DamageFelt { get; } = [];

        public bool IsCardUnlocked(int card, bool teammates) => false;

        public bool IsAssetUnlocked(int asset, bool teammates) => false;

        public bool IsFinished(int unlock) => Unlocked.Contains(unlock);

        public void Unlock(UnlockEventData unlock) => Unlocked.Add(unlock.DataId);

        public void OnMeetBadLuckVendor() { }
    }
}
