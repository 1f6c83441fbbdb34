/*
 * Plays the boss made from monster 251 in a real battle, against a hero who is invincible and
 * whose machine is paused, so that the damage comes from the tests alone. Create sets the
 * difficulty, spawns the boss and hands back the head with its state machine. The tests then push
 * it on by setting its life, by Strike on its body or by a forced state change. Wait steps the
 * battle until a condition holds, so the order of events is checked without fixed frame counts.
 */
using System;
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters.Bosses;

/// <summary>The last boss as the game has it, and a hero who does nothing.</summary>
public sealed class FirstPotterTests : BattleTest
{
    private readonly Player player;

    public FirstPotterTests()
        : base(true)
    {
        player = Battle.AddHero(new LSVector2(0, -5), 0);
        player.invincible.SetValue("test", true);
        player.FSM.IsPause = true;
    }

    [Theory]
    [InlineData(GameDifficulty.DifficultyEasy, false)]
    [InlineData(GameDifficulty.DifficultyHard, true)]
    public void WeakItLosesItsPartsAndGoesOnAlone(GameDifficulty difficulty, bool heals)
    {
        var (head, machine) = Create(difficulty);
        // The parts are gathered while they are still attached, so that their end can be checked
        // once the head has gone on without them.
        var parts = head.dynamicUnitList.OfType<BossFinalPart>().ToArray();
        Assert.Equal(4, parts.Length);

        // It holds out until its attack is over.
        head.Attr.SetHp(1, true);
        // Life was just set to 1, yet more than a third of the maximum must remain: the blow may
        // not kill the head or take it below that floor while the body is there.
        Assert.True(head.IsAlive && head.Attr.Hp > head.Attr.ClampMaxHp / 3, $"it has {head.Attr.Hp} left");
        Wait(() => machine.Body == null);
        // Only the hard case expects full life after the body is gone; the easy one must be left
        // with less.
        Assert.Equal(heals, head.Attr.Hp == head.Attr.ClampMaxHp);
        Battle.Step(90);
        Assert.All(parts, static part => Assert.True(part.MarkDestroy));

        Wait(() => head.FSM.CurrentState is BossFinalHeadSplashAttackState);
        Wait(() => head.Position == Battle.Room.WorldOffset);
        head.Attr.SetHp(0, true);
        Battle.Step(150);
        Assert.Empty(Battle.Room.monsters);
    }

    [Fact]
    public void HitHardItShutsItselfInAndFiresBack()
    {
        var (head, machine) = Create(GameDifficulty.DifficultyEasy);
        var body = machine.Body;
        // The blow lands on the body but is measured by the head's life. A fiftieth of it leaves
        // the mood Normal, while the eighth that follows is enough for Fury.
        Strike(body, head.Attr.ClampMaxHp / 50);
        Assert.Equal(DUBossFinalBody.FuryState.Normal, body.Mood);
        Strike(body, head.Attr.ClampMaxHp / 8);
        Wait(() => body.Mood == DUBossFinalBody.FuryState.Fury);

        // Read only once Fury has begun, so the blows that led there don't matter. The next 100
        // must cost nothing, and the same 100 after Fury exactly 100.
        var life = head.Attr.Hp;
        Strike(body, 100);
        Assert.Equal(life, head.Attr.Hp);
        Battle.Step(2);
        Assert.Contains(DungeonUnitManager.Units.Values, static unit => unit is Projectile);
        Wait(() => body.Mood == DUBossFinalBody.FuryState.Normal);
        Strike(body, 100);
        Assert.Equal(life - 100, head.Attr.Hp);
    }

    /// <summary>Its own vessel stands in its way. Straight behind the wall that it meets the way to the hero is no way on.</summary>
    [Theory]
    [InlineData(-5)]
    [InlineData(-7)]
    public void ItRollsThroughTheRoomAndComesHome(int heroAt)
    {
        player.Position = new LSVector2(0, heroAt);
        var (head, machine) = Create(GameDifficulty.DifficultyEasy);
        foreach (var (place, size) in new[] { (new LSVector2(0, 5), new LSVector2(12, 1)), (new LSVector2(0, -7), new LSVector2(12, 1)), (new LSVector2(5, 0), new LSVector2(1, 16)), (new LSVector2(-5, 0), new LSVector2(1, 16)) })
        {
            TestBattle.AddWall(Battle.Room, place, size);
        }

        var home = head.Position;
        var way = FP.Zero;
        // Between two attacks: his hands go on with what they have begun.
        var begun = head.FSM.CurrentState;
        Wait(() => head.FSM.CurrentState != begun);
        machine.ChangeStateTo(machine.Data.headRoll, true);
        Wait(() => head.FSM.CurrentState is BossFinalHeadRollAttackState);
        Wait(() =>
        {
            // The condition runs before each step, so it also samples the distance frame by frame
            // and keeps the greatest.
            way = LSMath.Max(way, LSVector2.Distance(head.Position, home));
            return head.FSM.CurrentState is not BossFinalHeadRollAttackState;
        });
        // Without this, a head that never left its place would pass the check for coming home.
        Assert.True(way > 3, $"it came {way} far");
        Assert.Equal(home, head.Position);
    }

    private (Monster Head, BossFinalStateMachine Machine) Create(GameDifficulty difficulty)
    {
        GameManager.Instance.CurrGameDifficulty = difficulty;
        var head = DungeonUnitManager.CreateMonsterByData(new LSVector2(0, 2), Battle.Room, MonsterDatabase.Instance.Get(251));
        head.HPRatio = 50;
        Battle.Step(80);
        return (head, (BossFinalStateMachine)head.FSM);
    }

    private void Strike(DUBossFinalBody body, int value)
    {
        // The damage goes straight to ReceiveDamage, so no shot has to find its way to the body.
        var damage = new DamageData { value = value };
        var info = AttackInfo.Default(TransmitDamageData.Default(player, damage));
        info.damage = damage.CreateEntity(player, player);
        body.ReceiveDamage(info);
    }

    private void Wait(Func<bool> condition)
    {
        for (var frame = 0; !condition(); frame++)
        {
            // At 30 frames a second this gives up after 60 s, so a state that never comes fails
            // the test instead of hanging it.
            Assert.True(frame < 1800, "it never came to that");
            Battle.Step();
        }
    }
}
