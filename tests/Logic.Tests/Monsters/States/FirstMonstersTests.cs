/*
 * Runs monsters from the authored content in a stepped battle and checks two rules of fair play. A
 * hit on the hero must come at least 0.4 s after the monster began to attack, and a kill must be
 * reported once. Both tests create their monsters by database number, so they depend on the real
 * content that the base class loads.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters.States;

/// <summary>The authored monsters against a hero that only stands there.</summary>
public sealed class FirstMonstersTests() : BattleTest(content: true)
{
    /// <summary>Least time that a player needs to see an attack coming.</summary>
    private const float announcement = 0.4f;

    [Theory]
    [InlineData(11, "gnawer")]
    [InlineData(12, "spitter")]
    [InlineData(13, "rammer")]
    [InlineData(14, "fusebug")]
    [InlineData(15, "warden")]
    [InlineData(18, "old kiln")]
    public void EachComesAnnouncesItsAttackAndStrikes(int id, string name)
    {
        var player = Battle.AddHero(new LSVector2(5, 4), 0);
        var monster = DungeonUnitManager.CreateMonsterByData(new LSVector2(-5, -4), Battle.Room, MonsterDatabase.Instance.Get(id));
        monster.invincible.SetValue("the hero shoots by itself", true);
        var attacks = false;
        FP announced = 0;
        monster.onStateEnter += state =>
        {
            // Keeps the time of the first attacking state in a chain. Going from aim to shot
            // leaves it alone, and so does falling back to idle before a projectile lands.
            var before = attacks;
            attacks = state is not (MonsterSpawnState or MonsterIdleState or MonsterChaseState or MonsterWanderState);
            announced = attacks && !before ? LogicTimer.Now : announced;
        };
        var healthy = Health(player);
        // Ends at the first loss of health, or after 450 steps for a monster that never hits.
        for (var i = 0; i < 450 && Health(player) == healthy; i++)
        {
            Battle.Step();
        }

        Assert.True(Health(player) < healthy, name + " never hit");
        Assert.True(LogicTimer.Now - announced >= announcement, name + " struck without a warning");
    }

    /// <summary>
    /// Counts the shield too, so a hit that it absorbs is still noticed.
    /// </summary>
    private static int Health(Player player) => player.Attr.Hp + player.Attr.Shield;

    /// <summary>A tearjar weeps for others, and an egg bursts when its time is over, but not while it dies.</summary>
    [Theory]
    [InlineData(321, 60)]
    [InlineData(127, 112)]
    public void NobodyIsKilledTwice(int id, int frames)
    {
        var hero = Battle.AddHero(new LSVector2(5, 0), 0);
        // Keeps the hero from shooting by itself, so the blow below decides the moment of death.
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        var foe = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, Battle.Room, MonsterDatabase.Instance.Get(id));
        var other = DungeonUnitManager.CreateMonsterByData(new LSVector2(-5, 5), Battle.Room, MonsterDatabase.Instance.Get(302));
        var kills = 0;
        hero.onKilledMonster += (_, _) => kills++;
        Battle.Step(frames);
        TestBattle.Hit(foe, hero, new DamageData { value = 100000 });
        Battle.Step(5);
        DungeonUnitManager.Destroy(other);
        Battle.Step(45);
        Assert.Equal((true, 1), (foe.MarkDestroy, kills));
    }
}
