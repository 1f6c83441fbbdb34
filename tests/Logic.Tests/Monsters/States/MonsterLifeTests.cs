/*
 * Checks the states around a monster's fighting: appearing, flinching, pausing and dying. The
 * tests change single parts of the TestMonster's state machine before it is built, or send damage
 * through ReceiveDamage as a real hit would. They then look at what must be undone, reported or
 * removed, and at which step.
 */
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters.States;

/// <summary>How a monster appears, flinches, pauses and dies.</summary>
public sealed class MonsterLifeTests : BattleTest
{
    [Fact]
    public void NothingHurtsAMonsterThatIsAppearing()
    {
        var player = Battle.AddPlayer(new LSVector2(1, 0));
        var monster = TestMonster.Add(Battle, LSVector2.zero, null, machine =>
        {
            // Starting in "spawn" instead of idle is what makes the monster appear first. The same
            // hit of 10 is tried during and after it.
            machine.spawn = new() { actionData = "11/spawn" };
            machine.defaultStateName = "spawn";
        });
        Battle.Step(5);
        Assert.True(monster.IsInSpawnState);
        Hit(monster, player, 10);
        Assert.Equal(100, monster.Attr.Hp);

        Battle.Step(10);
        Assert.Equal("idle", monster.StateName);
        Assert.False(monster.IsInSpawnState);
        Hit(monster, player, 10);
        Assert.Equal(90, monster.Attr.Hp);
    }

    [Fact]
    public void AFlinchGivesTheToughnessBackEvenWhenItIsCutShort()
    {
        // A flinch that ran its full course would go on to "subject". The test leaves for idle
        // earlier, so the toughness must be restored on leaving the state and not at its regular
        // end.
        var monster = TestMonster.Add(Battle, LSVector2.zero, null, machine => machine.hurt.changeToState = "subject");
        monster.FSM.ChangeStateTo("hurt", true);
        Battle.Step(2);
        monster.Toughness = 1;
        monster.FSM.ChangeStateTo("idle");
        Battle.Step();
        Assert.Equal(5, monster.Toughness);
    }

    [Theory]
    [InlineData(null, 10)]
    [InlineData("11/aim", 19)]
    public void APauseHasItsThreeActionsAndEndsWithAThought(string preAction, int frames)
    {
        var pause = new MonsterThinkStateData { preAction = preAction, actionData = "11/idle", delayMin = 1, delayMax = 1, recoverAction = "11/weak" };
        var monster = TestMonster.Add(Battle, LSVector2.zero, pause);
        monster.Begin();
        // The pause of 1 s takes 30 steps, the recovering action about 10, and the preparing one 9
        // more if there is one. Without it, no thought may come by step 38, and exactly one must
        // have come by step 42. With it, these are steps 47 and 51.
        Battle.Step(30 + frames - 2);
        Assert.DoesNotContain(true, monster.FSM.Thoughts);
        Battle.Step(4);
        Assert.Single(monster.FSM.Thoughts, true);
    }

    [Fact]
    public void ItsKillerHearsOfADeathWhileItsBuffsAreStillKnown()
    {
        var player = Battle.AddPlayer(new LSVector2(1, 0));
        Battle.Put(BuffDatabase.Instance, 7, new SimpleBuffData { duration = 100 });
        var monster = TestMonster.Add(Battle, LSVector2.zero, subject: null);
        Battle.Step();
        monster.AttachBuff(7, default, default);
        // Freezes both the action and the state machine. Death has to get through this, or the
        // monster would stay in the room at zero health.
        monster.SetCrowdControl(CrowdControlData.Free with { canMove = false, pauseAction = true, pauseFSM = true, changeToIdleOnEnd = true });
        var killed = new List<string>();
        // Reads the buffs inside the event, as the container is empty once the death has been
        // handled.
        player.onKilledMonster += (victim, _) => killed.Add(string.Join(",", victim.buffsBeforeDead));

        Hit(monster, player, 100);
        Battle.Step();
        Assert.Equal(ActorLiveState.Dead, monster.LiveState);
        Assert.Equal(["7"], killed);
        Assert.Empty(monster.BuffContainer.GetAllBuff());
        // Dead is not yet gone: the monster stays in the room while its dying action plays, and is
        // removed after the steps below. The kill must not be reported a second time then.
        Assert.Contains(monster, Battle.Room.monsters);

        Battle.Step(12);
        Assert.Equal(DungeonUnitLifeState.Destroyed, monster.lifeState);
        Assert.Empty(Battle.Room.monsters);
        Assert.Single(killed);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void ACopyTakesThePlaceOfTheDead(int weight, bool comes)
    {
        var other = Battle.AddDummy(new LSVector2(5, 5));
        Battle.Put(MonsterDatabase.Instance, 30, new MonsterData { path = PrefabDataManager.AuthoringRoot + "dummy" });
        var monster = TestMonster.Add(Battle, new LSVector2(2, 1), null, machine => machine.dead = new MonsterCopyOtherMonsterStateData
        {
            actionData = "11/dead",
            isApparentDeath = true,
            randData = [new CopyMonsterItem { weight = weight, monsterID = 30 }],
        });
        monster.Attr.SetHp(0, false);
        Battle.Step(14);
        // Leaves out just the bystander. The list therefore also proves that the dead monster
        // itself has gone, and that the copy stands exactly where it died.
        Assert.Equal(comes ? [new LSVector2(2, 1)] : [], Battle.Room.monsters.Where(copy => copy != other).Select(static copy => copy.Position));
    }

    /// <summary>
    /// The damage is replaced by a plain value, so the tests can reckon with exact numbers. The
    /// player is named as its source, which is what credits the kill to him.
    /// </summary>
    private static void Hit(Monster monster, Player player, int damage)
    {
        var info = AttackInfo.Default(TransmitDamageData.Default(player, damage));
        info.damage = new DamageData { value = damage }.CreateEntity(player, player);
        monster.ReceiveDamage(info);
    }
}
