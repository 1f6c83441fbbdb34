/*
 * Freezes monsters in a simulated battle and checks what the ice stops, what it keeps for later
 * and what it lets through. A test puts a monster from the loaded content into the room, steps the
 * battle until the monster is busy or forces it into a state, attaches the freezing buff and steps
 * on. It then compares state, position, units or warning marks. Several tests repeat this with
 * growing delays, so that the frost strikes at different moments of the same behaviour. Time is
 * counted in battle frames, and events reach the listeners only when they are read.
 */
using System.Collections.Generic;
using System.Linq;
using Common;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters;

public sealed class FrostTests() : BattleTest(content: true)
{
    /// <summary>
    /// The id of the buff that freezes. Attaching it is followed by some steps before InFreeze is
    /// relied on.
    /// </summary>
    private const int bell = 6;

    /// <summary>Whatever it was about to do when it froze: those who aim, shoot, leap, teleport and answer blows.</summary>
    [Theory]
    [InlineData(12)]
    [InlineData(13)]
    [InlineData(16)]
    [InlineData(121)]
    [InlineData(201)]
    [InlineData(213)]
    [InlineData(214)]
    public void AFrozenMonsterBeginsNothing(int id)
    {
        var hero = Battle.AddHero(new LSVector2(1, 0), 0);
        // Thirty rounds, with the frost coming after 45, 58, 71 and so on up to 422 frames, so
        // that it meets the monster in different parts of its behaviour.
        for (var time = 45; time < 435; time += 13)
        {
            // The hero is not invincible here, so it is filled up before each new foe and stays a
            // target through the thirty rounds.
            hero.Attr.SetHp(hero.Attr.ClampMaxHp, false);
            var foe = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, Battle.Room, MonsterDatabase.Instance.Get(id));
            Battle.Step();
            foe.Attr.SetMaxHp(100000);
            foe.Attr.SetHp(100000, false);
            Battle.Step(time);
            foe.AttachBuff(bell, default, default);
            Battle.Step(2);
            // State and place are taken two frames after the buff, when the ice has hold. The loop
            // then steps for as long as the freeze lasts and compares each frame with that first
            // picture.
            for (var (state, place) = (foe.FSM.CurrentState, foe.Position); foe.InFreeze; Battle.Step())
            {
                Assert.Equal((state.Name, place), (foe.FSM.CurrentState.Name, foe.Position));
            }

            DungeonUnitManager.Destroy(foe);
            Battle.Step(2);
        }
    }

    /// <summary>Rings that follow a blow, and the end of a flight.</summary>
    [Theory]
    [InlineData(18, "slam")]
    [InlineData(121, "hurl")]
    public void WhatAFrozenMonsterHadBegunDoesNotGoOn(int id, string state)
    {
        // The hero is there to be aimed at, and invincible so that no blow can end the eight
        // rounds early.
        Battle.AddHero(new LSVector2(4, 0), 0).invincible.SetValue("test", true);
        for (var time = 8; time < 60; time += 7)
        {
            var foe = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, Battle.Room, MonsterDatabase.Instance.Get(id));
            Battle.Step(45);
            // Forces the state under test instead of waiting for the monster to choose it, so that
            // the following delay of 8 to 57 frames counts from its beginning.
            foe.FSM.ChangeStateTo(state, true);
            Battle.Step(time);
            foe.AttachBuff(bell, default, default);
            Battle.Step(2);
            // The highest unit id at this moment divides old from new: a unit of this foe with a
            // higher id was made in the ice. Shots that were already flying have lower ids and do
            // not count.
            for (var (last, place, hidden) = (DungeonUnitManager.Units.Keys.Max(), foe.Position, foe.Hidden); foe.InFreeze; Battle.Step())
            {
                Assert.Equal((false, place, hidden), (DungeonUnitManager.Units.Values.Any(unit => unit.Owner == foe && unit.UnitId > last), foe.Position, foe.Hidden));
            }

            DungeonUnitManager.Destroy(foe);
            Battle.Step(90);
        }
    }

    /// <summary>What is done to it in the ice, and what it does about that as soon as it can move, before anything else.</summary>
    [Theory]
    [InlineData(18, "blows", "normalToFury")]
    [InlineData(18, "time", "furyToNormal")]
    [InlineData(312, "blows", "burst")]
    [InlineData(1312, "blows", "burst")]
    [InlineData(1103, "blows", "hurt")]
    [InlineData(331, "blows", "attack")]
    [InlineData(321, "loss", "weep")]
    [InlineData(125, "loss", "weak")]
    public void WhatWasDoneToAFrozenMonsterIsNotForgotten(int id, string deed, string answer)
    {
        var hero = Battle.AddHero(new LSVector2(4, 0), 0);
        hero.invincible.SetValue("test", true);
        // The hero must not attack by itself, or its blows would mix with those that Beat deals on
        // purpose.
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        var answers = new List<string>();
        for (var time = 70; time < 200; time += 13)
        {
            var foe = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, Battle.Room, MonsterDatabase.Instance.Get(id));
            foe.HPRatio = 100;
            // A companion, far from the hero. In the "loss" cases its death is the deed that the
            // frozen monster has to answer.
            DungeonUnitManager.CreateMonsterByData(new LSVector2(-6, 6), Battle.Room, MonsterDatabase.Instance.Get(11));
            Battle.Step(time);
            if (deed == "time")
            {
                // Here the blows come before the ice: they start the fury, and 270 frames (9 s)
                // pass before the freeze, so that what is left of the fury runs out in the ice.
                Beat();
                Battle.Step(270);
            }

            foe.AttachBuff(bell, default, default);
            Battle.Step(2);
            Assert.True(foe.InFreeze);
            if (deed == "blows")
            {
                Beat();
            }
            else if (deed == "loss")
            {
                // Works on a copy of the list, so a death that changes the room's monsters cannot
                // disturb the walk through them.
                Battle.Room.monsters.Where(monster => monster != foe).ToList().ForEach(static monster => monster.Attr.SetHp(0, false));
            }

            while (foe.InFreeze)
            {
                Battle.Step();
            }

            // One frame after the thaw is all the monster gets. Had it begun something else first,
            // that state's name would be recorded here.
            Battle.Step();
            answers.Add(foe.FSM.CurrentState.Name);
            Battle.Room.monsters.ToList().ForEach(DungeonUnitManager.Destroy);
            Battle.Step(2);

            void Beat()
            {
                // Six blows of a tenth of the maximum each, so 60% in a single frame: much damage,
                // but not enough to kill a monster that has its full hit points.
                for (var i = 0; i < 6; i++)
                {
                    TestBattle.Hit(foe, hero, new DamageData { value = foe.Attr.ClampMaxHp / 10 });
                }
            }
        }

        // The ten rounds must agree. If a single one gave "idle" instead of "burst", the joined
        // text would be "burst idle" and the test would fail.
        Assert.Equal(answer, string.Join(" ", answers.Distinct()));
    }

    /// <summary>A whirl whose time is over, or a cube that bursts, would live on for ever.</summary>
    [Fact]
    public void WhoeverIsToDieAsItsIceMeltsDies()
    {
        var whirl = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, Battle.Room, MonsterDatabase.Instance.Get(107));
        Battle.Step(60);
        whirl.AttachBuff(bell, default, default);
        Battle.Step(2);
        Assert.True(whirl.InFreeze);
        // Death is ordered while the ice still holds. The buff is then cleared by hand, so the
        // thaw comes right after the order and must not swallow it.
        whirl.FSM.ChangeToDead();
        whirl.BuffContainer.ClearAllBuff(BuffClearLevel.Hard, -1, true);
        Battle.Step(2);
        Assert.True(whirl.IsDead);
    }

    [Fact]
    public void AFrozenMonsterDies()
    {
        var foe = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, Battle.Room, MonsterDatabase.Instance.Get(12));
        Battle.Step(60);
        foe.AttachBuff(bell, default, default);
        Battle.Step(2);
        // The hit points run out two frames after the buff, and three more frames have to be
        // enough for the death.
        foe.Attr.SetHp(0, true);
        Battle.Step(3);
        Assert.True(foe.IsDead);
    }

    /// <summary>Neither waits for the thaw nor dies again after it, and what is in it comes out.</summary>
    [Theory]
    [InlineData(11, 0, 0)]
    [InlineData(11, 5, 0)]
    [InlineData(265, 0, 0)]
    [InlineData(265, 5, 0)]
    [InlineData(1265, 0, 2)]
    [InlineData(1265, 5, 2)]
    public void FrostKeepsNobodyFromDying(int id, int frozenAfter, int left)
    {
        Battle.AddHero(new LSVector2(7, 7), 0);
        var foe = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, Battle.Room, MonsterDatabase.Instance.Get(id));
        Battle.Step(30);
        foe.Attr.SetHp(0, true);
        // With 0 the frost arrives in the same frame as the last hit point goes. With 5 it arrives
        // when the death is already under way.
        Battle.Step(frozenAfter);
        foe.AttachBuff(bell, default, default);
        Battle.Step(25);
        // The count of monsters shows both things: 0 means that the body is gone, and 2 that id
        // 1265 has let out two others which live on.
        Assert.Equal((true, left), (foe.MarkDestroy, Battle.Room.monsters.Count));
    }

    /// <summary>It can be hurt, and no mark shows where it would have come down.</summary>
    [Theory]
    [InlineData(255)]
    [InlineData(301)]
    public void FrostKeepsALeaperOnTheGround(int id)
    {
        Battle.AddHero(new LSVector2(4, 0), 0).invincible.SetValue("test", true);
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        var foe = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, Battle.Room, MonsterDatabase.Instance.Get(id));
        Battle.Step(45);
        foe.FSM.ChangeStateTo("leap", true);
        Battle.Step();
        foe.AttachBuff(bell, default, default);
        // Empties the queue before the listener is attached, so that only marks sent after the
        // freeze are counted.
        foe.ReadEvent();
        var marks = TestBattle.Hear<CustomEvents.ShowWarningMark>(foe);
        Battle.Step(15);
        foe.ReadEvent();
        // Read as a whole: still frozen after 15 frames, open to damage, its collider switched on,
        // and no mark announced.
        Assert.Equal((true, false, true, 0), (foe.InFreeze, foe.invincible.IsTrue, foe.PlatformCollider.Body.Enabled, marks.Count));
    }
    /// <summary>The mark of the blow that does not come goes at once.</summary>
    [Fact]
    public void FrostTakesTheMarkFromWhereKestruneWasToLand()
    {
        Battle.AddHero(new LSVector2(4, 0), 0).invincible.SetValue("test", true);
        var foe = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, Battle.Room, MonsterDatabase.Instance.Get(255));
        Battle.Step(45);
        // Reads away what happened in the first 45 frames, so that the list below begins with the
        // forced landing.
        foe.ReadEvent();
        var told = new List<string>();
        foe.ConnectEvent<CustomEvents.ShowWarningMark>(_ => told.Add("mark"));
        foe.ConnectEvent<CustomEvents.ClearWarningMark>(_ => told.Add("none"));
        foe.FSM.ChangeStateTo("land", true);
        Battle.Step(10);
        foe.AttachBuff(bell, default, default);
        Battle.Step(2);
        foe.ReadEvent();
        // Only the last entry counts, because marks may come and go before the frost. It has to be
        // a clearing.
        Assert.Equal((true, "none"), (foe.InFreeze, told[^1]));
        // Proves that there was a mark to take away, so the clearing is not just an idle message.
        Assert.Contains("mark", told);
    }

    /// <summary>It does not go on with its charge when it thaws.</summary>
    [Theory]
    [InlineData(13, "aim")]
    [InlineData(205, "roll")]
    public void FrostTakesTheLaneOfACharge(int id, string state)
    {
        AimWarning lane = null;
        // Keeps the warning object itself, since its IsOver is asked again after the freeze.
        void Hear(CustomEvents.ShowAimWarningLine e) => lane = e.warning;
        Battle.AddHero(new LSVector2(4, 0), 0).invincible.SetValue("test", true);
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        OVEvent.ViewLayerEvent.Connect<CustomEvents.ShowAimWarningLine>(Hear);
        var foe = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, Battle.Room, MonsterDatabase.Instance.Get(id));
        // Waits up to 600 frames (20 s) for the monster to choose the state itself. A new monster
        // may not have a current state yet, hence the null check.
        for (var i = 0; i < 600 && foe.FSM.CurrentState?.Name != state; i++)
        {
            Battle.Step();
        }

        Battle.Step(10);
        // View events are queued, so they are delivered once before the listener is taken off.
        // Without this the lane could still be null below.
        OVEvent.ViewLayerEvent.Update();
        OVEvent.ViewLayerEvent.DisConnect<CustomEvents.ShowAimWarningLine>(Hear);
        // The lane must be open before the frost, or finding it over afterwards would prove
        // nothing.
        Assert.False(lane.IsOver);
        foe.AttachBuff(bell, default, default);
        Battle.Step(2);
        // The state keeps its name in the ice while its lane is already over, so the lane is ended
        // by the frost and not by a change of state.
        Assert.Equal((true, state, true), (foe.InFreeze, foe.FSM.CurrentState.Name, lane.IsOver));
    }
}
