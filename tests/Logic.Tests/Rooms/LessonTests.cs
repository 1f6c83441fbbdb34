/*
 * Plays the tutorial headless and checks when the hero and the monsters can be hurt in it. A test
 * starts the lessons, advances the game with the inherited Until or with Run, and reads the state
 * that TutorialManager, Room and Hero share. BreakAll and CanBeHurt send real hits through the
 * damage code, so they change the battle they look at.
 */
using System;
using System.Linq;
using GameLogic;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Rooms;

public sealed class LessonTests : ChapterTest
{
    [Fact]
    public void WhoeverIsBeingToldSomethingIsNotHurt()
    {
        StartLessons();
        Until(static () => TutorialManager.IsTalking);
        Assert.False(CanBeHurt());

        TutorialManager.AskToContinue();
        Until(static () => !TutorialManager.IsTalking);
        // Protection outlasts the talk: the probe in the first frame without talk must still fail,
        // and only later does Until find one that succeeds.
        Assert.False(CanBeHurt());
        Until(CanBeHurt);
    }

    [Fact]
    public void MonstersThatBreakTogetherEndOneStep()
    {
        StartLessons();
        var pilot = new Autopilot();
        // At least two monsters must be alive and vulnerable, or BreakAll could not end the step
        // with several kills in one frame.
        PlayUntil(static () => TutorialManager.CurrentRoomIndex == 1 && Room.monsters.Count(static monster => monster.IsAlive && !monster.invincible.IsTrue) > 1);
        BreakAll();
        Run(60);
        Assert.True(TutorialManager.WaitsForRoll);

        PlayUntil(static () => TutorialManager.CurrentRoomIndex == 3 && Hero.Attr.Bomb > 0 && Room.monsters.TrueForAll(static monster => !monster.invincible.IsTrue));
        BreakAll();
        Run(60);
        Assert.DoesNotContain(DungeonUnitManager.Units.Values, static unit => unit is TutorialArrowMark { state: TutorialArrowMark.StateType.Disable } && unit.Scene == Room);

        void PlayUntil(Func<bool> condition)
        {
            for (var frame = 0; frame < 4000 && !condition(); frame++)
            {
                pilot.Update();
                Run(1);
            }

            Assert.True(condition());
        }
    }

    [Fact]
    public void WhoeverFallsInTheLessonsRisesAgain()
    {
        StartLessons();
        Until(static () => TutorialManager.IsTalking);
        TutorialManager.AskToContinue();
        Until(static () => !TutorialManager.IsTalking && !Hero.invincible.IsTrue);
        // The loss is far larger than the hero's health, yet Hp reads 0 after 30 frames and the
        // full maximum after 90.
        Hero.ReceiveDamageValue(-9999, true, false, true, false);
        Run(30);
        Assert.Equal(0, Hero.Attr.Hp);
        Run(60);
        Assert.Equal(Hero.Attr.ClampMaxHp, Hero.Attr.Hp);
    }

    private static void BreakAll()
    {
        // The loop walks a copy, because a lethal hit may change Room.monsters.
        foreach (var monster in Room.monsters.ToList())
        {
            var hit = AttackInfo.Default(default);
            (hit.damage, hit.isTrueDamage) = (new Damage(Hero, Hero) { value = 999, FromType = DamageFromType.Bomb }, true);
            monster.ReceiveDamage(hit);
        }
    }

    private static void Run(int frames)
    {
        for (; frames > 0; frames--)
        {
            LogicMain.Instance.Update(Config.FrameIntervalSingle);
        }
    }

    /// <summary>
    /// Deals one point of true damage and compares Hp, so a successful probe costs the hero that
    /// point.
    /// </summary>
    private static bool CanBeHurt()
    {
        var before = Hero.Attr.Hp;
        var hit = AttackInfo.Default(default);
        (hit.damage, hit.isTrueDamage) = (new Damage(Hero, Hero) { value = 1 }, true);
        Hero.ReceiveDamage(hit);
        return Hero.Attr.Hp < before;
    }
}
