/*
 * Follows one monster through its four moods: normal, the roar into fury, fury, and the rest that
 * leads back to normal. The constructor builds it from a small hand-made machine whose times are
 * fixed, so frames can be counted: 15 for the roar, 60 for the fury, 15 for the rest. The tests
 * hit it through Hit, step the battle and read Mood and the state's name, which must move
 * together. Damage and mood change at once, whereas states and shots need a step.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters;

/// <summary>A monster with 100 hit points that loses its temper when it loses 40 of them within 2 s.</summary>
public sealed class FuryTests : BattleTest
{
    /// <summary>
    /// The same id is registered as a bullet and named in furyBullet, so that the monster has
    /// something to fire back.
    /// </summary>
    private const int Bullet = 1301;

    private readonly Player player;
    private readonly TestMonster monster;

    public FuryTests()
    {
        TestWeapons.PutBullet(Battle, Bullet);
        player = Battle.AddPlayer(new LSVector2(4, 0));
        monster = TestMonster.Add(Battle, LSVector2.zero, new MonsterShiftRangeFSMData
        {
            defaultStateName = "idle",
            sightRange = 20,
            idle = new() { actionData = "11/idle" },
            dead = new() { actionData = "11/dead" },
            hurtToFuryCondtion = [new() { playerNum = 1, hpReduceRatio = 0.4f, inSecond = 2 }],
            furyDuration = 2,
            furyBullet = Bullet,
            maxFuryBulletNum = 2,
            normalToFury = new() { actionData = "11/aim", delayMin = 0.5f, delayMax = 0.5f },
            furyToNormal = new() { actionData = "11/weak", delayMin = 0.5f, delayMax = 0.5f },
            furyIdle = new() { actionData = "11/idle" },
        });
        // Lets the monster enter the room and its machine start before the first hit.
        Battle.Step(2);
    }

    private Projectile[] Flying => DungeonUnitManager.FindUnitsByType<Projectile>(Battle.Room);

    /// <summary>
    /// The second cast holds only because the constructor gives the monster
    /// MonsterShiftRangeFSMData, which makes this kind of machine.
    /// </summary>
    private MonsterShiftRangeFSM.FuryState Mood => ((MonsterShiftRangeFSM)((Monster)monster).FSM).Mood;

    [Fact]
    public void ItTakesMuchDamageInAShortTime()
    {
        Hit(30);
        // After 60 frames (2 s) the first 30 no longer count. The second 30 alone stay below 40,
        // though 60 are lost in all, and the last 10 bring the window to exactly 40.
        Battle.Step(60);
        Hit(30);
        Assert.Equal(MonsterShiftRangeFSM.FuryState.Normal, Mood);
        Hit(10);
        Assert.Equal(MonsterShiftRangeFSM.FuryState.NormalToFury, Mood);
    }

    [Fact]
    public void NothingHurtsItInItsFuryAndItFiresBack()
    {
        Hit(40);
        Battle.Step(20);
        Assert.Equal((MonsterShiftRangeFSM.FuryState.Fury, "furyIdle"), (Mood, monster.StateName));
        // Two blows in one frame cost nothing and bring a single shot, although two may fly at
        // once.
        Hit(50);
        Hit(50);
        Assert.Equal(60, monster.Attr.Hp);
        Battle.Step();
        Assert.Single(Flying);
        Battle.Step(60);
        Assert.Equal("furyToNormal", monster.StateName);
        Battle.Step(20);
        Assert.Equal(MonsterShiftRangeFSM.FuryState.Normal, Mood);
        Hit(50);
        Assert.Equal(10, monster.Attr.Hp);
    }

    /// <summary>Two may fly at once, each for a second.</summary>
    [Fact]
    public void ItFiresBackAgainOnceItsFirstShotHasGone()
    {
        // The roar is over after 20 frames and hits follow at frames 20, 37 and 54. The first shot
        // is gone by about frame 51, so the third hit is answered and the second and third shots
        // fly together.
        Hit(40);
        Battle.Step(20);
        Hit(1);
        for (var more = 0; more < 2; more++)
        {
            Battle.Step(17);
            Hit(1);
        }

        Battle.Step();
        Assert.Equal(2, Flying.Length);
    }

    /// <summary>What it did before ends in the very frame in which it loses its temper, or calms down.</summary>
    [Fact]
    public void ItsRoarAndItsRestAreNeverLeftOut()
    {
        // Forcing a new choice in the frame of the change imitates a state that ends just then.
        // The roar must still be the next state.
        Hit(40);
        ((Monster)monster).FSM.Think(true);
        Battle.Step(2);
        Assert.Equal((MonsterShiftRangeFSM.FuryState.NormalToFury, "normalToFury"), (Mood, monster.StateName));
        // Stops in the very frame in which the mood turns, with 120 frames as a limit should it
        // never do so.
        for (var frame = 0; frame < 120 && Mood != MonsterShiftRangeFSM.FuryState.FuryToNormal; frame++)
        {
            Battle.Step();
        }

        ((Monster)monster).FSM.Think(true);
        Battle.Step(2);
        Assert.Equal((MonsterShiftRangeFSM.FuryState.FuryToNormal, "furyToNormal"), (Mood, monster.StateName));
    }

    [Fact]
    public void ADeathInItsFuryIsItsEnd()
    {
        Hit(40);
        // The 15 frames of roar and 60 of fury add up to 75, so death comes just where the fury is
        // about to turn into rest.
        Battle.Step(75);
        monster.Attr.SetHp(0, false);
        Battle.Step(5);
        Assert.Equal("dead", monster.StateName);
        Battle.Step(20);
        Assert.True(monster.MarkDestroy);
    }

    private void Hit(int damage) => TestBattle.Hit(monster, player, new DamageData { value = damage });
}
