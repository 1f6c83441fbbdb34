/*
 * Tests the rules that buffs share: stacking, running out, clearing, saving and refusal, with
 * poison as the worked example of damage over time. The tests put records into the buff database
 * under small IDs, attach them to the dummy and look at what its container holds, often after some
 * frames of Battle.Step. 30 frames make a second, which is how durations in seconds and frame
 * counts fit together. The player serves only as the causer of poison.
 */
using System;
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Buffs;

public sealed class BuffTests : BattleTest
{
    private readonly Player player;
    private readonly Monster dummy;

    public BuffTests()
    {
        player = Battle.AddPlayer(LSVector2.zero);
        dummy = Battle.AddDummy(new LSVector2(5, 0), 1000);
    }

    [Theory]
    [InlineData(BuffStackType.None, 1, 0.5f, 0)]
    [InlineData(BuffStackType.RefreshPrevious, 1, 1f, 0)]
    [InlineData(BuffStackType.Stack, 2, 1f, 0)]
    [InlineData(BuffStackType.Replace, 1, 1f, 1)]
    public void AnotherApplicationFollowsTheStackRule(BuffStackType rule, int stacks, float left, int removed)
    {
        // The second application comes after 30 frames, half of the 2 seconds: a time ratio of 0.5
        // means the clock ran on, 1 that it was started again.
        Put(1, new SimpleBuffData { duration = 2, stackType = rule });
        Attach(1);
        var first = Held()[0];
        var ended = 0;
        first.onRemove += () => ended++;
        Battle.Step(30);
        Attach(1);
        var buff = Assert.Single(Held());
        // Replace is the one rule that ends the first buff, so onRemove must have fired once and a
        // different object must be held; the other rules keep the same object.
        Assert.Equal((stacks, removed, removed == 0), (buff.StackNum, ended, buff == first));
        Assert.Equal(left, buff.LeftTimeRatio.AsFloat(), 0.01f);
    }

    [Fact]
    public void FullStacksKeepTheirNumberOrGiveWayToAnotherBuff()
    {
        Put(1, new SimpleBuffData { duration = 2, stackType = BuffStackType.Stack, maxStackNum = 3 });
        Put(2, new SimpleBuffData { duration = 2, stackType = BuffStackType.Stack, maxStackNumToSwitch = 2, switchBuff = 3 });
        Put(3, new SimpleBuffData());
        // The fourth application exceeds maxStackNum, and the count stays at 3.
        Repeat(4, () => Attach(1));
        // The second stack reaches maxStackNumToSwitch, so buff 2 gives way to buff 3, which
        // starts with a single stack.
        Repeat(2, () => Attach(2));
        Battle.Step();
        Assert.Equal([(1, 3), (3, 1)], Held().Select(buff => (buff.ConfigData.DataId, buff.StackNum)));
    }

    /// <summary>Of two that do the same the longer lasts, whichever came first.</summary>
    [Theory]
    [InlineData(1, 2)]
    [InlineData(2, 1)]
    public void WhatTwoOfAKindShareEndsWithTheLast(int first, int second)
    {
        (SimpleBuffData Record, Func<bool> Lasts)[] kinds =
        [
            (new DeBuffFreezeData(), () => dummy.InFreeze && dummy.FSM.IsPause),
            (new BuffInvincibleData(), () => dummy.invincible.IsTrue),
            (new DeBuffForbidHealData(), () => dummy.disableHpRecover.IsTrue),
            (new DeBuffPoisonData(), () => dummy.InPoison),
        ];
        foreach (var (record, lasts) in kinds)
        {
            foreach (var seconds in (int[])[first, second])
            {
                // A fresh object per duration is needed because both records are in use at once.
                // The seconds double as the ID, so the next kind overwrites records 1 and 2, whose
                // buffs have run out by then.
                var copy = (SimpleBuffData)Activator.CreateInstance(record.GetType());
                copy.duration = seconds;
                Put(seconds, copy);
                Attach(seconds);
            }

            // Frame 45 lies between the ends at 30 and 60, so the shared state must outlive the
            // shorter buff; frame 65 is past both.
            Battle.Step(45);
            Assert.True(lasts(), record.GetType().Name);
            Battle.Step(20);
            Assert.False(lasts(), record.GetType().Name);
        }
    }

    [Fact]
    public void WhatHasEndedTakesNoNewStack()
    {
        Put(1, new SimpleBuffData { duration = 1 });
        Attach(1);
        // The buff is ended and the same ID attached before a frame runs; the new application must
        // give a buff of its own with one stack, not add to the ended one.
        Held()[0].RemoveSelf();
        Attach(1);
        Battle.Step();
        Assert.Equal(1, Assert.Single(Held()).StackNum);
    }

    [Fact]
    public void AClearTakesTheLatestThatItReaches()
    {
        Put(1, new SimpleBuffData { type = BuffType.Debuff });
        Put(2, new SimpleBuffData { type = BuffType.Debuff, clearLevel = BuffClearLevel.Hard });
        Put(3, new SimpleBuffData { type = BuffType.Debuff });
        Put(4, new SimpleBuffData());
        // The composed buff attaches its parts in order. 77 has no record and is passed over
        // without stopping 3 and 4, and 9 itself does not show up among the held IDs.
        Put(9, new ComposeBuffData { buffs = [1, 2, 77, 3, 4] });
        Attach(9);
        // The mask has one bit for each buff type. Going back from the newest, 4 is no debuff, so
        // the single removal takes 3.
        dummy.BuffContainer.ClearBuff(1, BuffClearLevel.Normal, 1 << (int)BuffType.Debuff, true);
        Assert.Equal([1, 2, 4], Ids());
        // A mask of -1 has all bits set and admits any type, but buff 2 survives because its clear
        // level is Hard.
        dummy.BuffContainer.ClearAllBuff(BuffClearLevel.Normal, -1, true);
        Assert.Equal([2], Ids());
        // Removing the composed buff by its ID also takes the part that is left.
        dummy.BuffContainer.RemoveBuffByID(9, true);
        Assert.Empty(Ids());
    }

    [Fact]
    public void HeldBuffsComeBackWithTheirStacksAndTimeWhateverTheChance()
    {
        Put(1, new SimpleBuffData { duration = 2, stackType = BuffStackType.Stack });
        Repeat(3, () => Attach(1));
        Battle.Step(30);
        var saved = dummy.BuffContainer.Save();
        var other = Battle.AddDummy(new LSVector2(-5, 0));
        // The chance of buff 1 is lowered on the new holder before the restore, so this fails if a
        // restore goes through the same chance as a new application.
        other.BuffContainer.ChangeBuffProbility(1, -1);
        other.BuffContainer.RestoreAfterStart(saved);
        var buff = Assert.Single(other.BuffContainer.GetAllBuff());
        Assert.Equal(3, buff.StackNum);
        Assert.Equal(0.5f, buff.LeftTimeRatio.AsFloat(), 0.01f);
    }

    /// <summary>Two ticks: 7 damage and 2 % of 1000 hit points, strengthened by who caused it.</summary>
    [Theory]
    [InlineData(true, 2 * (10 + 30))]
    [InlineData(false, 2 * (7 + 20))]
    public void PoisonTicksWithItsStacksAndTheStrengthOfItsCauser(bool byActor, int lost)
    {
        Put(1, new DeBuffPoisonData { type = BuffType.Debuff, duration = 1, dmgValue = 3, stackType = BuffStackType.Stack });
        player.onDeBuffPoisonOtherEnhance = _ => 0.5f;
        var enhance = new BuffExtraEnhance { poisonDamage = 1, poisonTime = 0.1f };
        // Two stacks of 3 plus the extra 1 make the 7 of a tick. With an actor as causer the 0.5
        // from the callback turns 27 into 40.5, counted as 40; with null there is nobody to ask
        // and it stays 27.
        Repeat(2, () => dummy.AttachBuff(1, enhance, TransmitDamageData.Default(byActor ? player : null, 0)));
        Assert.True(dummy.InPoison);
        Battle.Step(60);
        Assert.Equal(1000 - lost, dummy.Attr.Hp);
        Assert.False(dummy.InPoison);
    }

    [Fact]
    public void AnImmuneActorRefusesPoison()
    {
        Put(1, new DeBuffPoisonData());
        // The flag is set under a key, here "test", and the refusal must happen on attaching, as
        // no frame runs before the check.
        dummy.immunePoison.SetValue("test", true);
        Attach(1);
        Assert.Empty(Held());
    }

    private void Put(int id, BuffData data) => Battle.Put(BuffDatabase.Instance, id, data);

    private void Attach(int id) => dummy.AttachBuff(id, default, default);

    private SimpleBuff[] Held() => [.. dummy.BuffContainer.GetAllBuff()];

    private int[] Ids() => [.. Held().Select(buff => buff.ConfigData.DataId)];

    private static void Repeat(int times, Action action)
    {
        for (var i = 0; i < times; i++)
        {
            action();
        }
    }
}
