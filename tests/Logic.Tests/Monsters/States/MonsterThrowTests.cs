/*
 * Checks thrown projectiles that land on a chosen spot, summoned and commanded minions, a leap
 * onto the target, and a burst of shots that turns. The constructor registers a bullet that flies
 * for 0.5 s and then explodes, and puts the player at (4, 0). Begin starts the state under test on
 * a monster in the middle of the room and takes one step. Many tests look at projectiles in
 * flight, so their step counts must stay below the 15 steps that a bullet lives.
 */
using System;
using System.Linq;
using CustomEvents;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters.States;

/// <summary>Attacks that come down on a spot, and calls for help.</summary>
public sealed class MonsterThrowTests : BattleTest
{
    private const int Bullet = 1401;
    /// <summary>
    /// Shared by the tests of this class, so none of them may change it.
    /// </summary>
    private static readonly RangeAttackActionData throwing = new() { action = "11/hit", dmgRatio = 1 };

    private readonly Player player;

    public MonsterThrowTests()
    {
        // Flight and lifetime are equal, so the bullet explodes as it arrives. The damage comes
        // with that explosion of radius 1 and not from touching the bullet.
        Battle.Put(ProjectileDatabase.Instance, Bullet, new ProjectileData
        {
            lifeTime = 0.5f,
            moveTypes = [new TargetMoveData { time = 0.5f }],
            timeOverEffectData = new ExplodeEffectData { maxRange = 1, dmg = new DamageData() },
        });
        player = Battle.AddPlayer(new LSVector2(4, 0));
    }

    [Fact]
    public void AThrowLandsWhereItWasMarked()
    {
        var monster = TestMonster.Add(Battle, LSVector2.zero, new MonsterThrowAttackStateData { actionData = throwing, bulletID = Bullet });
        var marks = TestBattle.Hear<ShowWarningMark>(monster);
        monster.Begin(player);
        Battle.Step();
        monster.ReadEvent();
        var mark = marks.Single();
        // The mark lasts 0.6 s, about 18 steps, and so outlives the flight of 0.5 s.
        Assert.Equal((4f, 0f, 0.6f), (mark.point.x.AsFloat(), mark.point.y.AsFloat(), MathF.Round(mark.destroyDelay.AsFloat(), 2)));
        // The throw must keep to the mark. After 15 steps in all, the player is away and unhurt.
        // He then steps back to half a unit from the mark, inside the radius of 1, and is hit
        // before step 22.
        player.Position = new LSVector2(4, 4);
        Battle.Step(14);
        Assert.Equal(100, player.Attr.Hp);
        player.Position = new LSVector2(4, 0.5f);
        Battle.Step(7);
        Assert.Equal(90, player.Attr.Hp);
    }

    [Fact]
    public void ARowOfThrowsReachesFartherEachTime()
    {
        Begin(new MonsterLineThrowAttackStateData { actionData = throwing, bulletID = Bullet, interval = 0.1f, num = 3 });
        // An interval of 0.1 s is 3 steps, so all three bullets are out and the first has not
        // landed yet.
        Battle.Step(12);
        var landings = DungeonUnitManager.FindUnitsByType<Projectile>(Battle.Room).Select(static shot => ((TargetMove)shot.CurrentMovement).EndPoint.x.AsFloat());
        // The first lands at the monster's own x and each later one 1 farther toward the player.
        // The comparison also relies on the search returning them in the order of launch.
        Assert.Equal([0f, 1f, 2f], landings.Select(static x => MathF.Round(x, 2)));
    }

    [Fact]
    public void RainFallsOnPlayersAndAllAround()
    {
        Begin(new MonsterDropProjectileRainStateData { actionData = throwing, dropBullet = Bullet, dropBulletNum = 5, dropBulletDelayMin = 0.02f, dropBulletDelayMax = 0.05f });
        // Five drops at most 0.05 s apart take up to 0.25 s, so all are out before the first one
        // ends.
        Battle.Step(13);
        var places = DungeonUnitManager.FindUnitsByType<Projectile>(Battle.Room).Select(static shot => ((TargetMove)shot.CurrentMovement).EndPoint).ToArray();
        // Five bullets fall around and one more on the player. Distinct places show that they do
        // not pile up.
        Assert.Equal((6, 6), (places.Length, places.Distinct().Count()));
        Assert.Contains(player.Position, places);
    }

    [Theory]
    [InlineData(-1, 4)]
    [InlineData(3, 3)]
    public void ItCallsNoMoreThanItMayHave(int limit, int expected)
    {
        var row = new MonsterData { path = Battle.AddDummy(new LSVector2(-5, 0)).Data.originalObjPath };
        Battle.Put(MonsterDatabase.Instance, 7, row);
        // Each call brings 2. Two calls make 4 without a limit (-1), while a limit of 3 cuts the
        // second call to one.
        var call = new MonsterSummonStateData { actionData = "11/hit", monster = 7, num = 2, limitMinionsNum = limit, range = 1 };
        var monster = Begin(call);
        Battle.Step(10);
        monster.Begin(player);
        Battle.Step(10);
        Assert.Equal(expected, monster.GetSummonsByType(MinionType.Summon).Count);
    }

    [Fact]
    public void AnIdleMinionDoesWhatItIsTold()
    {
        var row = new MonsterData();
        var monster = TestMonster.Add(Battle, LSVector2.zero, new MonsterCommandStateData { actionData = "11/hit", combos = [new() { weight = 1, skills = ["dance", "bow"] }] });
        // Ties the row to a machine that knows "dance" and "bow". The minion is summoned from the
        // same row object and so gets these skills, while the monster added here plays no part.
        Battle.AddMonster(new LSVector2(-5, 0), row, new MonsterStrategyExFSMData
        {
            defaultStateName = "idle",
            sightRange = 20,
            idle = new() { actionData = "11/idle" },
            skills = [new() { name = "dance", state = new MonsterThinkStateData { actionData = "11/move", delayMin = 0.2f, delayMax = 0.2f } }, new() { name = "bow", state = new MonsterThinkStateData { actionData = "11/move" } }],
        });
        var minion = monster.SummonMinionByData(new LSVector2(-3, 0), row, FP.Zero, MinionType.Summon, -1);
        Battle.Step(2);
        minion.AimTarget = player;
        monster.Begin(player);
        // The dance lasts 0.2 s, or 6 steps after its start. The minion is still in it now and has
        // gone on to the bow ten steps later, in the order of the command.
        Battle.Step(6);
        Assert.Equal("dance", minion.FSM.CurrentState.Name);
        Battle.Step(10);
        Assert.Equal("bow", minion.FSM.CurrentState.Name);
    }

    /// <summary>The player stands in a corner, where the monster has no room.</summary>
    [Fact]
    public void AfterALeapItStandsClearOfTheWalls()
    {
        // 0.2 short of the wall at 8, so landing exactly on the player could press the monster's
        // body into the wall.
        player.Position = new LSVector2(7.8f, 0);
        var monster = Begin(new MonsterFallGroundAttackStateData { jumpAction = "11/hit", fallAction = new() { action = "11/hit" }, hangTime = 0.2f, warmingTime = 0.2f });
        // Hanging and warning take 0.2 s each, 12 steps together, on top of the jump. Step 13
        // finds the monster hidden, and step 31 finds it landed.
        Battle.Step(12);
        Assert.True(monster.Hidden);
        Battle.Step(18);
        Assert.False(monster.Hidden);
        Assert.InRange(monster.Position.x.AsFloat(), 6.5f, 7.9f);
        Assert.Equal(0, monster.Position.y.AsFloat(), 0.5f);
    }

    /// <summary>The target stands at a right angle to the first shot.</summary>
    [Fact]
    public void ABurstTurnsTowardItsTargetLittleByLittle()
    {
        // Replaces the falling bullet that the constructor registered under the same number.
        TestWeapons.PutBullet(Battle, Bullet);
        var monster = Begin(new MonsterMultiRangeAttackStateData { loopAction = throwing, bulletID = Bullet, fireMode = new FireModeNormalData { randomAngle = false }, maxAdjustAngle = 30 });
        // Moved after the state has begun, so the target is now 90 degrees from the first
        // direction. With at most 30 degrees per shot, the shots go at about 0, 30 and 60.
        player.Position = new LSVector2(0, 4);
        Battle.Step(29);
        var angles = DungeonUnitManager.FindUnitsByType<Projectile>(Battle.Room).Select(static shot => LSVector2.AngleWithAxis(LSVector2.right, shot.StartDirection).AsFloat()).ToArray();

        // The first shot has met the wall by now.
        Assert.InRange(angles[0], 28, 38);
        // The difference between two neighbours shows the limit for one shot, whatever small error
        // the angles share.
        Assert.InRange(angles[1] - angles[0], 28, 32);
    }

    /// <summary>
    /// Takes the first step itself, so a test that steps 12 looks at step 13.
    /// </summary>
    private TestMonster Begin(MonsterStateData state)
    {
        var monster = TestMonster.Add(Battle, LSVector2.zero, state);
        monster.Begin(player);
        Battle.Step();
        return monster;
    }
}
