/*
 * Checks single boss states by running them in a battle and watching the state name, position,
 * minions and projectiles. Most tests hand the data of one state to Begin, which makes it the
 * state called "subject" and starts it against the player; the tests for the spawner king and for
 * the monster that comes to a still player build their boss themselves. Until then steps the
 * battle to the awaited moment. The constructor registers the shared bullet, which some tests
 * change before they add their boss.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters.Bosses;

/// <summary>What several bosses do, in a room of 16 x 16 with one player.</summary>
public sealed class BossStateTests : BattleTest
{
    private const int bullet = 1501;
    private static readonly AttackActionData striking = new() { action = "11/hit", dmgRatio = 1 };
    private static readonly RangeAttackActionData throwing = new() { action = "11/hit", dmgRatio = 1 };

    private readonly Player player;

    public BossStateTests()
    {
        TestWeapons.PutBullet(Battle, bullet);
        player = Battle.AddPlayer(new LSVector2(5, 1));
        // Keeps the player alive however long a boss works on him; the test with the refracted
        // shot takes this back.
        player.invincible.SetValue("test", true);
    }

    [Fact]
    public void ItRollsFromWallToWallAndThenItIsDizzy()
    {
        var boss = Begin(new BossRollAttackStateData { speed = 20, maxCollisionNum = 3, chargePre = "11/aim", charge = striking, weak = "11/weak", weakDelay = 0.2f, maxWeakTime = 1 });
        var turns = 0;
        boss.onFaceChanged += _ => turns++;
        // The dizzy action is still part of the same state, so it is told by the action's name and
        // not by the state's.
        Until(() => boss.ActionPlayer.CurrentAction.actionNames[0] == "weak");
        var place = boss.Position;
        Assert.InRange(turns, 1, 4);
        // maxWeakTime of 1 is about 30 frames: after 25 the boss still lies in place, after 33 it
        // is idle again.
        Battle.Step(25);
        Assert.Equal((place, "subject"), (boss.Position, boss.StateName));
        Battle.Step(8);
        Assert.Equal("idle", boss.StateName);
    }

    /// <summary>
    /// There are three places and the boss needs one itself, so nine wanted images come down to
    /// two.
    /// </summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(9, 2)]
    public void ItsImagesTakeOtherPlaces(int wanted, int expected)
    {
        LSVector2[] places = [new(3, 3), new(-3, 3), new(0, -3)];
        Battle.Put(MonsterDatabase.Instance, TestBattle.StandingMachine, new MonsterData());
        Battle.AddMonster(new LSVector2(7, 7), MonsterDatabase.Instance.Get(TestBattle.StandingMachine));
        var boss = Begin(new BossMirrorImageStateData { actionData = "11/hit", mirrorImage = TestBattle.StandingMachine, num = wanted, positions = places });
        Battle.Step(12);
        Assert.Equal("spawn", boss.StateName);
        // The boss's own place is counted in: no two of them may share one, hence expected + 1
        // distinct places.
        var taken = boss.Minions.Select(static image => image.Position).Append(boss.Position).ToArray();
        Assert.Equal(expected + 1, taken.Distinct().Count());
        Assert.All(taken, place => Assert.Contains(place, places));
        Assert.All(boss.Minions, static image => Assert.Equal((MinionType.MirrorImage, true), (image.MinionType, image.IsApparentDeath)));
    }

    /// <summary>Two broods of one and two monsters; the second one comes again.</summary>
    [Fact]
    public void EveryBroodIsThrownWhenTheLastIsDead()
    {
        // A short flight, so that the thrown brood arrives soon; changed before the boss exists.
        var data = ProjectileDatabase.Instance.Get(bullet);
        (data.lifeTime, data.moveTypes) = (0.1f, [new TargetMoveData { time = 0.1f }]);
        BossSpawnerKingThrowStateData.SpawnMonsterData Brood(int count) => new() { items = [new() { monsterID = TestBattle.StandingMachine, num = count }] };
        var boss = TestMonster.Add(Battle, LSVector2.zero, new BossSpawnerKingFSMData
        {
            defaultStateName = "idle",
            sightRange = 20,
            idle = new() { actionData = "11/idle" },
            dead = new() { actionData = "11/dead" },
            weak = new() { actionData = "11/weak", delayMin = 0.3f, delayMax = 0.3f },
            idleAttackDelay = 99,
            attack = new() { preAction = "11/aim", loopAction = throwing, recAction = "11/aim", bulletID = bullet, interval = 0.2f, monsters = [Brood(1), Brood(2)] },
        });
        Battle.AddMonster(new LSVector2(7, 7), new MonsterData());
        Battle.Step();
        var broods = new List<int>();
        for (var i = 0; i < 3; i++)
        {
            // Kills whatever is left of the last brood, which must make the boss weak within two
            // frames; by the time it is idle again the next brood has to be there.
            Battle.Room.monsters.Where(monster => monster != boss).ToList().ForEach(DungeonUnitManager.Destroy);
            Battle.Step(2);
            Assert.Equal("weak", boss.StateName);
            Until(() => boss.StateName == "idle");
            broods.Add(boss.Minions.Count);
        }

        // After the last entry of monsters the list does not start over: the brood of two is
        // thrown again.
        Assert.Equal([1, 2, 2], broods);
        Battle.Room.monsters.Where(monster => monster != boss).ToList().ForEach(DungeonUnitManager.Destroy);
        boss.Attr.SetHp(0, true);
        Battle.Step(20);
        Assert.True(boss.MarkDestroy);
    }

    [Fact]
    public void AStormGoesOnWhateverTheBossDoes()
    {
        // Without a collider a shot cannot end early by hitting something.
        ProjectileDatabase.Instance.Get(bullet).triggerColliderData = null;
        var boss = Begin(new BossSnowbirdStormStateData { actionData = throwing, bulletId = bullet, interval = 0.5f, times = 4 });
        // Counting begins only once the state is over, since the storm must go on without it. Four
        // shots at intervals of 0.5 take about 60 frames, so 90 are enough.
        Until(() => boss.StateName == "idle");
        var seen = new HashSet<int>();
        for (var frame = 0; frame < 90; frame++)
        {
            // A shot is seen in many frames; the set of ids counts it once.
            seen.UnionWith(DungeonUnitManager.FindUnitsByType<Projectile>(Battle.Room).Select(static shot => shot.UnitId));
            Battle.Step();
        }

        Assert.Equal(4, seen.Count);
    }

    /// <summary>Also when something ends it while it is away.</summary>
    [Theory]
    [InlineData(999)]
    [InlineData(40)]
    public void AfterItsTeleportsTheBossCanBeSeenAndHurt(int interruptedAt)
    {
        var boss = Begin(new BossFinalIceTeleportStateData
        {
            disappearAction = "11/hit",
            appearAction = "11/aim",
            appearDelayMin = 0.5f,
            appearDelayMax = 0.5f,
            playerRange = 1,
            secondAppearRangeMin = 2,
            secondAppearRangeMax = 2,
            thirdAppearRangeMin = 2,
            thirdAppearRangeMax = 2,
            bulletID = bullet,
        });
        var appearances = 0;
        for (var frame = 0; frame < 150 && boss.StateName == "subject"; frame++)
        {
            var wasHidden = boss.Hidden;
            // 999 lies beyond the 150 frames of the loop, so in that case nothing interrupts the
            // teleports.
            if (frame == interruptedAt)
            {
                ((Monster)boss).FSM.ChangeStateTo("idle");
            }

            Battle.Step();
            // Counts the changes from hidden to visible, for which the value from before the step
            // is needed.
            appearances += wasHidden && !boss.Hidden ? 1 : 0;
        }

        Assert.Equal(("idle", false, false), (boss.StateName, boss.Hidden, boss.invincible.IsTrue));
        // Undisturbed it appears three times. Interrupted at frame 40 it has appeared once and is
        // away again, and leaving the state must bring it back, which makes two.
        Assert.Equal(interruptedAt == 999 ? 3 : 2, appearances);
    }

    /// <summary>Else he would be away for ever: the shot is no longer his.</summary>
    [Fact]
    public void WhoRidesHisShotIsThrownOffWhenItIsTurnedAway()
    {
        // The shot has to be able to reach the player, or his accessory would have nothing to turn
        // away.
        player.invincible.SetValue("test", false);
        player.PutOn(Battle.Put(AssetDatabase.Instance, 1, new AssetData { data = new AccessoryRefractionData { probability = 1 } }), false);
        var boss = Begin(new BossMageKingRangeAttackStateData { actionData = throwing, clockBulletID = bullet, anticlockBulletID = bullet, appearAction = "11/aim", appearRange = 2 });
        Until(() => boss.Hidden);
        Until(() => !boss.Hidden);
        // Full life shows that the shot was turned away and did not hit; the boss must also have
        // lost the protection it had while riding.
        Assert.Equal((100, false), (player.Attr.Hp, boss.invincible.IsTrue));
        Until(() => boss.StateName == "idle");
    }

    [Fact]
    public void AMonsterComesToWhoeverStandsStill()
    {
        Battle.AddMonster(new LSVector2(7, 7), new MonsterData());
        var boss = TestMonster.Add(Battle, LSVector2.zero, new MonsterIdleStateData { actionData = "11/idle" }, states => states.extension = [new FSMExtBossEvilpotData { spawnMonster = TestBattle.StandingMachine }]);
        for (var frame = 0; frame < 90; frame++)
        {
            // Moves a little to and fro in each frame, so that he does not stand still although he
            // stays about where he is.
            player.Position += new LSVector2(frame % 2 == 0 ? 0.1f : -0.1f, 0);
            Battle.Step();
        }

        Assert.Empty(boss.Minions);
        // Counts from the last movement: some 60 frames of standing still bring the first monster,
        // and 60 more the second.
        Battle.Step(62);
        Assert.Single(boss.Minions);
        Battle.Step(60);
        Assert.Equal(2, boss.Minions.Count);
    }

    /// <summary>
    /// Places the boss in the middle with the given state as its subject and gives it two frames
    /// before the fight begins. The last step lets the state get under way, so tests count their
    /// frames from there.
    /// </summary>
    private TestMonster Begin(MonsterStateData subject)
    {
        var boss = TestMonster.Add(Battle, LSVector2.zero, subject, static states => states.spawn = new() { actionData = "11/spawn" });
        Battle.Step(2);
        boss.Begin(player);
        Battle.Step();
        return boss;
    }

    /// <summary>
    /// Tests the condition before each step, so one that already holds costs no frame. The limit of
    /// 600 frames turns a condition that does not come true into a failure instead of an endless
    /// loop.
    /// </summary>
    private void Until(Func<bool> condition)
    {
        for (var frame = 0; !condition(); frame++)
        {
            Assert.True(frame < 600, "it never came to that");
            Battle.Step();
        }
    }
}
