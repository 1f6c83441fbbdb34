/*
 * Checks the roll skills of a player: distance, cooldown, charges and the explosions of the bomb
 * roll. Hero gives him a single skill, so that pressing the skill button can mean nothing else.
 * Roll presses that button and steps once without asserting that a roll began, since one test
 * presses on purpose while the skill cools down.
 */
using System.Collections.Generic;
using Common;
using CustomEvents;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Players;

public sealed class PlayerSkillTests : BattleTest
{
    [Fact]
    public void ARollCoversAlmostItsDistanceAndThenCoolsDown()
    {
        var player = Hero(new PlayerSkillRollStateData { cd = 1 });
        var ready = TestBattle.Hear<PlayerSkillCDEnd>(player);
        var refused = TestBattle.Hear<PlayerRollCDCannotUse>(player);
        Roll(player);
        Battle.Step(12);
        // Eight ninths of a distance of 3, about 2.667, is what the roll covers.
        Assert.Equal(3 * 8 / 9f, player.Position.x.AsFloat(), 3);
        Assert.False(player.IsSkillCDFinish);
        // Pressed during the cooldown of one second, so it raises the refusal. The 31 steps that
        // follow bring the cooldown to its end, which must be told once.
        Roll(player);
        Battle.Step(31);
        player.ReadEvent();
        Assert.Equal((1, 1), (ready.Count, refused.Count));
        Assert.True(player.IsSkillCDFinish);
        // A reduction larger than the whole cooldown must end at zero, not below.
        player.Attr.ExtraPlayerSkillCDRatio = -2;
        Assert.Equal(FP.Zero, player.SkillFinalCD);
    }

    [Fact]
    public void ARollOfNoDurationEndsAtOnce()
    {
        // With no duration there is no time to move in, and the invincibility of the roll must not
        // stay behind.
        var player = Hero(new PlayerSkillRollStateData { duration = 0 });
        Roll(player);
        Battle.Step(3);
        Assert.IsType<PlayerIdleState>(player.FSM.CurrentState);
        Assert.False(player.invincible.IsTrue);
        Assert.Equal(LSVector2.zero, player.Position);
    }

    [Fact]
    public void ChargesComeBackOneAtATime()
    {
        var player = Hero(new PlayerSkillRoll2StateData { cd = 3, maxCount = 2, distance = 1 });
        for (var left = 1; left >= 0; left--)
        {
            Roll(player);
            Battle.Step(12);
            Assert.Equal(left, player.SkillAvailableUseCount);
        }

        Assert.False(player.IsSkillCDFinish);
        // Ninety steps are the three seconds of one cooldown. Both charges are spent by then, yet
        // a single one returns, so they recover in turn and not together.
        Battle.Step(90);
        Assert.Equal(1, player.SkillAvailableUseCount);
        player.ResetPlayerSkillCD();
        // The second reset fills the last charge, and the count stops at maxCount.
        player.ResetPlayerSkillCD();
        Assert.Equal(2, player.SkillAvailableUseCount);
    }

    [Fact]
    public void ABombRollExplodesWhereItStartsAndWhereItEnds()
    {
        // The owner 1 and the name must match the path "1/bomb_roll" that the skill data gives
        // below.
        Battle.PutAction(1, "bomb_roll", new PlayerWeaponActionData { duration = 0.34f, fireDelay = 0.02f, changeableDelay = 0.32f });
        var player = Hero(new PlayerSkillBombRollStateData
        {
            rollAction = "1/bomb_roll",
            beginExplode = new ExplodeEffectData { fx = new ShowFXData { effect = 7 } },
            endExplode = new ExplodeEffectData { fx = new ShowFXData { effect = 8 } },
        });
        var shown = new List<int>();
        OVEvent.ViewLayerEvent.Connect<ShowFX>(Note);
        Roll(player);
        Battle.Step(25);
        // Effects wait in a queue until Update hands them out, so it has to run before the
        // listener is taken off. The listener goes before the asserts, because the event hub is
        // static and would otherwise keep it when one fails.
        OVEvent.ViewLayerEvent.Update();
        OVEvent.ViewLayerEvent.DisConnect<ShowFX>(Note);
        // Effects numbered 0 are left out; of the others the order counts, first the one of the
        // start and then the one of the end.
        Assert.Equal([7, 8], shown.FindAll(effect => effect != 0));
        Assert.InRange(player.Position.x.AsFloat(), 2.5f, 3f);
        Assert.IsType<PlayerIdleState>(player.FSM.CurrentState);

        void Note(ShowFX effect) => shown.Add(effect.fxData.effect);
    }

    private Player Hero(PlayerSkillStateData skill)
    {
        var player = Battle.AddPlayer(LSVector2.zero, null, states => states.skills = [skill]);
        Battle.Step();
        return player;
    }

    private void Roll(Player player)
    {
        player.inputData.skillDown = true;
        player.inputData.skillDirDegree = 0;
        Battle.Step();
    }
}
