/*
 * Checks when affix conditions turn their effects on and off. Start joins a condition to a
 * TallyData effect that counts how often it is done and undone, and starts the affix on the
 * player. Fired counts what one action sets off and then removes the affix, while the local
 * helpers OnAndOff and Halves test lasting states and checkpoints. Player and dummy are new for
 * each test, but within a test their hit points, buffs and position carry over from one assertion
 * to the next.
 */
using System;
using System.Linq;
using CustomEvents;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Affixes;

public sealed class ConditionTests : BattleTest
{
    private readonly Player player;
    private readonly Monster dummy;

    public ConditionTests()
    {
        player = Battle.AddPlayer(LSVector2.zero);
        dummy = Battle.AddDummy(new LSVector2(3, 0), 1000);
        // Vitality starts at half, which leaves room for both gains and losses.
        player.Attr.SetVitality(50, false);
    }

    /// <summary>50 of 100 hit points and 50 of 100 vitality come and go.</summary>
    [Fact]
    public void EffectsStayOnWhileALevelHolds()
    {
        // The border belongs to both sides: at one half, 50 of 100 counts as low here and as high
        // in the next check, so 51 and 49 are the nearest values that end them.
        Assert.Equal((1, 1), OnAndOff(new OnPlayerLowHPData { percent = FP.Half }, () => SetHp(50), () => SetHp(51)));
        Assert.Equal((1, 1), OnAndOff(new OnPlayerHighHPData { percent = FP.Half }, () => SetHp(50), () => SetHp(49)));
        Assert.Equal((1, 1), OnAndOff(new OnPlayerFullHPData(), () => SetHp(100), () => SetHp(99)));
        Assert.Equal((1, 1), OnAndOff(new OnPlayerNotFullHPData(), () => SetHp(99), () => SetHp(100)));
        Assert.Equal((1, 1), OnAndOff(new OnPlayerVitalityData(), () => SetVitality(99), () => SetVitality(100)));
        Assert.Equal((1, 1), OnAndOff(new OnInStateData { stateTypeMask = 1 << (int)OnInStateData.StateType.InPoison }, () => player.poisoned.SetValue("test", true), () => player.poisoned.SetValue("test", false)));
        // Twenty steps are more than the half second asked for, at 30 steps to a second; a single
        // move ends the stillness.
        Assert.Equal((1, 1), OnAndOff(new OnPlayerStayStillData { time = FP.Half }, () => Battle.Step(20), () => player.Position += LSVector2.up));

        (int, int) OnAndOff(AffixConditionData condition, Action on, Action off)
        {
            var tally = Start(condition, out var affix);
            // The state is first forced off, as it may already hold when the affix starts. Counts
            // from that phase are subtracted below.
            off();
            Battle.Step();
            var before = (tally.Done, tally.Undone);
            on();
            Battle.Step(2);
            var done = tally.Done - before.Done;
            off();
            Battle.Step(2);
            var result = (done, tally.Undone - before.Undone);

            // What is on when the affix ends goes with it.
            on();
            Battle.Step();
            affix.OnRemove();
            Assert.Equal(tally.Done, tally.Undone);
            return result;
        }
    }

    [Fact]
    public void WhatChanceRefusedIsNotTakenBack()
    {
        var damage = player.Attr.damage;
        // With a probability of 0 the level is reached at 10 hit points and left at 100, yet the
        // effect never came on. An undo without its do would leave the damage 5 too low.
        var affix = new AffixData
        {
            condition = new OnPlayerLowHPData { percent = FP.Half, probability = 0 },
            effects = [new EffectOwnerAttrEnhanceData { enhance = new AttributeEnhance { damage = 5 } }],
        }.CreateEntity(player);
        affix.OnStart();
        SetHp(10);
        Battle.Step();
        SetHp(100);
        Battle.Step();
        Assert.Equal(damage, player.Attr.damage);
    }

    /// <summary>Also in the run that goes on from it, where the bonus is among the saved attributes.</summary>
    [Fact]
    public void ACheckpointNeitherDoublesNorLosesWhatIsOn()
    {
        AffixData config = new()
        {
            condition = new OnPlayerLowHPData { percent = FP.Half },
            effects = [new EffectOwnerAttrEnhanceData { enhance = new AttributeEnhance { damage = 5 } }, new EffectOwnerAttrRecoverByTimeData { coin = 1, interval = FP.Half }],
        };
        var damage = player.Attr.damage;
        var affix = config.CreateEntity(player);
        affix.OnStart();
        SetHp(10);
        Battle.Step();
        var saved = affix.Save();
        affix.OnRemove();
        // OnRemove took the bonus away, so it is added by hand to stand for attributes that were
        // saved with the bonus in them. The restored affix must not add another 5.
        player.Attr.damage += 5;
        var coins = player.Attr.Coins;

        var restored = config.CreateEntity(player);
        // The restore has two halves around OnStart, and each gets the same record: one sets state
        // before the affix starts, the other after it.
        restored.RestoreBeforeStart(saved);
        restored.OnStart();
        restored.RestoreAfterStart(saved);
        // At 30 steps to a second, 31 steps hold two full intervals of half a second, which gives
        // 2 coins.
        Battle.Step(31);
        Assert.Equal((damage + 5, coins + 2), (player.Attr.damage, player.Attr.Coins));
        // Full health ends the level: the 5 damage go, the 2 coins stay, and the next 31 steps
        // earn no more.
        SetHp(100);
        Battle.Step(31);
        Assert.Equal((damage, coins + 2), (player.Attr.damage, player.Attr.Coins));
    }

    [Fact]
    public void ChangesAreMeasuredOrAddedUp()
    {
        var loss = NumberChangeType.Decrease;
        // Each change is measured alone: 9 stays below the threshold of 10 and is not added to the
        // 10 that follows, which fires.
        Assert.Equal(1, Fired(new OnPlayerHPChangeData { changeType = loss, threshold = 10, invokeTimes = 0 }, () => Lose(9, 10)));
        Assert.Equal(0, Fired(new OnPlayerHPChangeData(), () => Lose(5, -5)));
        // Losses add up here: 4, 8, 12 passes 10 and fires once, and the fourth 4 is not enough
        // for another.
        Assert.Equal(1, Fired(new OnPlayerHPAccumulateChangeData { changeType = loss, value = 10 }, () => Lose(4, 4, 4, 4)));
        // One blow of 25 contains 10 twice and so fires twice.
        Assert.Equal(2, Fired(new OnPlayerHPAccumulateChangeData { changeType = loss, value = 10 }, () => Lose(25)));
        // With the rest kept, 17 fires once and leaves 7; 7 + 17 = 24 fires twice and leaves 4; 4
        // + 6 = 10 fires once more. Without it the same losses would give only 2.
        Assert.Equal(4, Fired(new OnPlayerHPAccumulateChangeData { changeType = loss, value = 10, keepsRest = true }, () => Lose(17, 17, 6)));
        // Half of 100 hit points is 50. 30 + 20 reaches it, then 49 + 1 reaches it again; the
        // healing of 99 in between does not lower the sum.
        Assert.Equal(2, Fired(new OnPlayerHPAccumulateChangeData { changeType = loss, useFixedValue = false, ratio = FP.Half }, () => Lose(30, 20, 49, 0, -99, 1)));
        Assert.Equal(2, Fired(new OnPlayerCoinChangeData(), () => Array.ForEach([3, -1, 2], coins => player.Attr.AddCoin(coins, true, false))));
        // Only the -5 reaches the threshold: -3 is too small and 8 is a gain.
        Assert.Equal(1, Fired(new OnPlayerVitalityChangeData { changeType = loss, threshold = 5 }, () => Array.ForEach([-3, -5, 8], Vitality)));
        // The losses add up to 4, 8, 12 and fire once. If the gain of 8 were set against them, the
        // sum would never get to 10.
        Assert.Equal(1, Fired(new OnPlayerVitalityChangeAccumulateData { changeType = loss, count = 10 }, () => Array.ForEach([-4, -4, 8, -4, -4], Vitality)));

        void Vitality(int change) => player.Attr.AddVitality(change, true, false);

        void Lose(params int[] losses)
        {
            // Refilling first lets each list start from 100. A negative loss heals, since the sign
            // is turned in the next line.
            SetHp(100);
            Array.ForEach(losses, loss => player.ChangeHPDirect(-loss, false, true, false));
        }
    }

    [Fact]
    public void HitsAndHurtsAreSorted()
    {
        Battle.Put(BuffDatabase.Instance, 1, new SimpleBuffData { type = BuffType.Debuff });
        Battle.Put(BuffDatabase.Instance, 2, new SimpleBuffData());
        // Buff 3 attaches both 1 and 2, of which only 1 is a debuff, so the mask lets one of them
        // count.
        Battle.Put(BuffDatabase.Instance, 3, new ComposeBuffData { buffs = [1, 2] });
        var debuffs = 1 << (int)BuffType.Debuff;
        Assert.Equal(1, Fired(new OnPlayerAttachBuffData { buffTypeMask = debuffs }, () => player.AttachBuff(3, default, default)));
        Assert.Equal(1, Fired(new OnPlayerHurtData(), () => Hit(dummy, player)));
        Assert.Equal(0, Fired(new OnPlayerHurtData { attackerType = AttackerType.Trap }, () => Hit(dummy, player)));
        // A hit without a source counts as one from a trap, while the dummy's hit above does not.
        Assert.Equal(1, Fired(new OnPlayerHurtData { attackerType = AttackerType.Trap }, () => Hit(null, player)));
        // 10 of 100 hit points is exactly the threshold of a tenth, and that is enough.
        Assert.Equal(1, Fired(new OnReceiveDamageData { dmgRatioThreshold = FP.One / 10 }, () => Hit(dummy, player, 10)));
        Assert.Equal(0, Fired(new OnReceiveDamageData { damageElementTypeMask = 1 << (int)DamageElementType.Fire }, () => Hit(dummy, player, 10)));
        Assert.Equal(1, Fired(new OnWeaponComboAttackCountData { currentAttackCount = 3, triggerInterval = 1 }, () => Hits(4)));
        // The pause of 20 steps is longer than the half second allowed between hits, so the count
        // starts over and never gets to 3. The four hits without a pause above pass 3 once.
        Assert.Equal(0, Fired(new OnWeaponComboAttackCountData { currentAttackCount = 3, triggerInterval = FP.Half }, () =>
        {
            Hits(2);
            Battle.Step(20);
            Hits(2);
        }));

        // The room's average is 775 and its worst is 225 of 1000 away from it.
        Battle.AddDummy(new LSVector2(-3, 0), 1000).Attr.SetHp(550, false);
        dummy.Attr.SetHp(1000, false);
        // 225 of 1000 holds two whole steps of a tenth, so one hit fires twice.
        Assert.Equal(2, Fired(new OnHitOtherHpRatioCompareWithRoomAverageData { differenceRatio = FP.One / 10 }, () => Hits(1)));
        // Without the target itself the average is the other dummy's 550. The difference of 450 of
        // 1000 holds four whole tenths.
        Assert.Equal(4, Fired(new OnHitOtherHpRatioCompareWithRoomAverageData { differenceRatio = FP.One / 10, withoutItself = true }, () => Hits(1)));

        void Hits(int number)
        {
            for (var i = 0; i < number; i++)
            {
                Hit(player, dummy);
            }
        }
    }

    /// <summary>The third hit of one stroke acts 0.4 s after the first; the next stroke begins at once again.</summary>
    [Fact]
    public void ManyHitsOfOneStrokeActOneAfterTheOther()
    {
        // At 30 steps to a second the interval is 6 steps, so the waiting hits fall due after 6
        // and 12 steps. Step 9 lies between the two and step 15 behind both.
        var tally = Start(new OnWeaponAttackHitOtherData { interval = FP.One / 5 }, out _);
        Hit(player, dummy);
        Hit(player, dummy);
        Hit(player, dummy);
        Assert.Equal(1, tally.Done);
        Battle.Step(9);
        Assert.Equal(2, tally.Done);
        Battle.Step(6);
        Assert.Equal((3, dummy), (tally.Done, tally.Context.target));
        // A new combo item clears the wait; without this call the hit would belong to the old
        // stroke.
        player.OnWeaponComboItemBegin([], 0, LSVector2.zero);
        Hit(player, dummy);
        Assert.Equal(4, tally.Done);
    }

    [Fact]
    public void OnlyNewRoomsCount()
    {
        var every = Start(new OnPlayerEnterRoomData { step = 2 }, out _);
        var odd = Start(new OnPlayerExploreOddRoomData { ownRoomsOnly = true }, out _);
        var everybody = Start(new OnPlayerExploreOddRoomData(), out _);
        var other = Battle.AddHero(new LSVector2(5, 0), 0);
        Scene[] rooms = [.. new[] { "a", "b", "c" }.Select(name => Battle.AddRoom(name))];
        // The player finds three new rooms, a, b and c; going back to the starting room and to a
        // adds nothing. Three rooms hold one full step of 2, and odd rooms go on, off, on, which
        // makes 2 done and 1 undone. Without ownRoomsOnly the other hero's entries count as well.
        foreach (var room in (Scene[])[rooms[0], Battle.Room, rooms[1], rooms[0], rooms[2]])
        {
            room.ChangePhysicsWorld(player, room);
            room.ChangePhysicsWorld(other, room);
        }

        Assert.Equal((1, 2, 1, 4, 3), (every.Done, odd.Done, odd.Undone, everybody.Done, everybody.Undone));
    }

    [Fact]
    public void TimePassesWithoutAttackAndInRounds()
    {
        // Two seconds pass before the conditions start, so the player has already been idle for
        // longer than the one second asked for.
        Battle.Step(60);
        var idle = Start(new OnPlayerNoAttackDuringData { time = 1 }, out _);
        var loop = Start(new OnAffixLoopData { interval = FP.Half }, out _);
        Battle.Step(95);
        // 95 steps are a little over 3 seconds. The loop completes six half seconds, and each new
        // round first ends the one before, so the sixth is still on.
        Assert.Equal((4, 6, 5), (idle.Done, loop.Done, loop.Undone));
        player.LastAttackTime = LogicTimer.Now;
        // One step short of a second after the attack, so the idle condition must not fire again.
        Battle.Step(29);
        Assert.Equal(4, idle.Done);
    }

    [Fact]
    public void ATeammateCountsWhileItIsNearAndWhenItDies()
    {
        var other = Battle.AddHero(new LSVector2(5, 0), 0);
        var near = Start(new OnOtherPlayerInDistanceData { radius = 2 }, out _);
        var dead = Start(new OnOtherPlayerDeadData(), out _);
        Battle.Step();
        other.Position = new LSVector2(1, 0);
        Battle.Step(2);
        Assert.Equal((1, 0, 0), (near.Done, near.Undone, dead.Done));
        // Death ends the nearness too, although the teammate has not moved: one undo and one death
        // are counted.
        other.Attr.SetHp(0, false);
        Battle.Step(3);
        Assert.Equal((1, 1, 1), (near.Done, near.Undone, dead.Done));
    }

    /// <summary>There the chips of the first hero begin before his friends are again as they were.</summary>
    [Fact]
    public void WhoLiesFallenAsAFloorBeginsDoesNotDieAnew()
    {
        var other = Battle.AddHero(LSVector2.one, 0);
        Battle.Step();
        var dead = Start(new OnOtherPlayerDeadData(), out _);
        // Only the live state is set here, in contrast to the hit points of 0 in the test above,
        // and that alone must not count as a death.
        other.LiveState = ActorLiveState.Deading;
        Battle.Step(3);
        Assert.Equal(0, dead.Done);
    }

    [Fact]
    public void ABuffLendsItsAffixesToPlayers()
    {
        var tally = new TallyData();
        Battle.Put(BuffDatabase.Instance, 1, new BuffAffixData { affixData = [new AffixData { condition = new OnOpenChestData(), effects = [tally] }] });
        // The dummy gets the buff as well but is no player, so its affix adds nothing to the
        // shared tally.
        dummy.AttachBuff(1, default, default);
        player.AttachBuff(1, default, default);
        player.OnAfterOpenChest();
        player.BuffContainer.RemoveBuffByID(1, true);
        // The buff is gone by now, and its affix must have stopped listening with it.
        player.OnAfterOpenChest();
        Assert.Equal(1, tally.Done);
    }

    [Fact]
    public void WhatIsCountedGoesOnAfterACheckpoint()
    {
        Assert.Equal(1, Halves(new OnPlayerHPAccumulateChangeData { changeType = NumberChangeType.Decrease, value = 20 }, () => player.Attr.SetHp(player.Attr.Hp - 10, true)));
        Assert.Equal(1, Halves(new OnPlayerVitalityChangeAccumulateData { changeType = NumberChangeType.Decrease, count = 20 }, () => player.Attr.AddVitality(-10, true, false)));
        Assert.Equal(1, Halves(new OnPlayerPickData { items = [5], pickCount = 2 }, () => player.onPickUp(new AssetData { DataId = 5 })));

        // Plays half of what is needed before the checkpoint and half after it, on a second affix
        // with a tally of its own. That tally gets to 1 only if the first half came through the
        // save: 10 + 10 losses reach 20, and one pick on each side reaches 2.
        int Halves(AffixConditionData condition, Action half)
        {
            Start(condition, out var before);
            half();
            var saved = before.Save();
            before.OnRemove();
            var tally = new TallyData();
            var after = new AffixData { condition = condition, effects = [tally] }.CreateEntity(player);
            after.RestoreBeforeStart(saved);
            after.OnStart();
            after.RestoreAfterStart(saved);
            half();
            after.OnRemove();
            return tally.Done;
        }
    }

    [Fact]
    public void ChipsThatComeAlongToTheNextFloorAreNotNew()
    {
        var glaze = new AffixData { condition = new OnAffixStartData(), effects = [new EffectOwnerAttrEnhanceData { enhance = new() { maxHP = 10 } }] };
        Battle.Put(UpgradeCardDatabase.Instance, 1, new UpgradeAffixData { affixData = [glaze] });
        var tally = Start(new OnPlayerUpgradeCardChangeData(), out _);
        player.AddUpgradeCard(1, true, default);
        var record = player.Save();
        player.RemoveUpgradeCardById(1, true, FP.Zero, false);
        // Events still waiting are delivered before the listener is added, so hints holds only
        // what restoring causes.
        player.ReadEvent();
        var hints = TestBattle.Hear<ShowHintNum>(player);
        player.RestoreAfterStart(record);
        player.ReadEvent();
        Assert.Single(player.UpgradeCards);
        // The one count comes from AddUpgradeCard; neither the removal nor the restored card adds
        // to it.
        Assert.Equal(1, tally.Done);
        Assert.Empty(hints);
    }

    [Fact]
    public void AChanceThatHalvesIsWholeAgainInTheNextRoom()
    {
        var tally = Start(new OnPlayerVitalityChangeData { changeType = NumberChangeType.All, reduceHalfProbabilityTrigger = true }, out _);
        for (var room = 1; room <= 8; room++)
        {
            player.Attr.AddVitality(-1, true, false);
            Assert.Equal(room, tally.Done);
            // Entering a room resets the chance. Without this it would be a half at most from the
            // second room on, and eight hits in a row would pass at most once in 128 runs.
            Scene.onSceneEnterPlayer(Battle.Room, player);
        }
    }

    /// <summary>
    /// The affix is left running, so the tally goes on counting until the caller removes the affix
    /// or the test ends.
    /// </summary>
    private TallyData Start(AffixConditionData condition, out Affix affix)
    {
        var tally = new TallyData();
        affix = new AffixData { condition = condition, effects = [tally] }.CreateEntity(player);
        affix.OnStart();
        return tally;
    }

    /// <summary>How often it fires while something happens.</summary>
    private int Fired(AffixConditionData condition, Action happens)
    {
        // An earlier hurt in the same test can leave the player protected or marked as already hit
        // in this frame. Both are cleared, or the next hit might not count.
        player.invincible.SetValue("set_invincible", false);
        player.receivedEntityThisFrame = false;
        var tally = Start(condition, out var affix);
        happens();
        affix.OnRemove();
        return tally.Done;
    }

    private void SetHp(int hp) => player.Attr.SetHp(hp, false);

    private void SetVitality(int vitality) => player.Attr.SetVitality(vitality, false);

    /// <summary>
    /// A value of 0 still arrives as a hit, which is enough for conditions that ask only whether
    /// one landed. The source may be null.
    /// </summary>
    private static void Hit(Actor source, Actor target, int value = 0)
    {
        var info = AttackInfo.Default(TransmitDamageData.Default(source, value));
        info.damage = new Damage(source, source) { value = value, FromType = DamageFromType.WeaponNormal };
        target.ReceiveDamage(info);
    }
}
