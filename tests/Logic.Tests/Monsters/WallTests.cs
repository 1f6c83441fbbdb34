/*
 * Puts a hero against the walls and corners of a room, or behind things that stand in it, and
 * checks that monsters still begin attacks, reach him and hit him, and that he can hit kings
 * there. The constructor prepares one hero whom nothing hurts; tests that count blows lift that
 * protection themselves. WalkToWall brings him to a wall by real steps, and ShareOfWays measures
 * from how many sides a state may begin. Monsters come from the real database, and positions are
 * often set back in each frame so that only the matter in question can change.
 */
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters;

/// <summary>A hero who has walked into a wall or a corner is no safer there.</summary>
public sealed class WallTests : BattleTest
{
    private readonly Player hero;

    public WallTests()
        : base(true)
    {
        hero = Battle.AddHero(LSVector2.zero, 0);
        // The key matters: tests that want him hit set the same "test" entry to false, which would
        // not lift a value under another key.
        hero.invincible.SetValue("test", true);
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        Battle.Step(5);
    }

    /// <summary>Asks each attack of each monster from all around him.</summary>
    [Fact]
    public void WhateverCanBeginInTheOpenCanBeginAtEachWall()
    {
        // The open middle comes first, because its share is the measure for the eight places at
        // the walls and in the corners.
        List<LSVector2> places = [LSVector2.zero, .. Enumerable.Range(0, 8).Select(way => WalkToWall(way * 45))];
        foreach (var row in MonsterDatabase.Instance.objects.Values.ToList())
        {
            var monster = DungeonUnitManager.CreateMonsterByData(new LSVector2(2, 2), Battle.Room, row);
            Battle.Step(2);
            foreach (var state in monster.FSM.States.OfType<MonsterAttackState>())
            {
                var shares = places.Select(place => ShareOfWays(state, place)).ToArray();
                // A sixth of the open share is enough: with 0.6 in the middle, 0.1 must be left at
                // each wall. An attack that cannot begin in the open passes at once, as nothing is
                // asked of it.
                Assert.All(shares, share => Assert.True(share * 6 >= shares[0], $"{row.DataId} {state.Name}: {string.Join(' ', shares)}"));
            }

            // ToList copies the monsters first, so that the loop does not walk a list from which
            // Destroy may take them.
            Battle.Room.monsters.ToList().ForEach(DungeonUnitManager.Destroy);
            Battle.Step();
        }
    }

    /// <summary>They run right up to him, and his head is before the wall, where nobody finds a way.</summary>
    [Theory]
    [InlineData(302, 90)]
    [InlineData(302, 270)]
    [InlineData(1011, 270)]
    public void WhoeverRunsAfterHimComesToHim(int id, int way)
    {
        var place = WalkToWall(way);
        // Three quarters of the way from the middle to the hero, so it has a straight and open run
        // at him.
        var monster = DungeonUnitManager.CreateMonsterByData(place * 0.75f, Battle.Room, MonsterDatabase.Instance.Get(id));
        // The least distance over 8 s counts, not the last one, as it may step back after it has
        // reached him.
        var nearest = FP.MaxValue;
        for (var frame = 0; frame < 240; frame++)
        {
            Battle.Step();
            nearest = LSMath.Min(nearest, LSVector2.Distance(monster.Position, hero.Position));
        }

        Assert.InRange(nearest.AsFloat(), 0, 0.6f);
    }

    /// <summary>As the crow flies they are beside him, but between them stands an oven at the side wall.</summary>
    [Theory]
    [InlineData(14)]
    [InlineData(101)]
    [InlineData(102)]
    [InlineData(103)]
    [InlineData(204)]
    [InlineData(263)]
    public void WhoeverRunsAfterHimComesRoundWhatStandsBetween(int id)
    {
        var corner = WalkToWall(0);
        // The oven stands 0.4 above the hero and the monster 1.2 above him, both 0.2 to the side,
        // so the straight way is blocked.
        DungeonUnitManager.CreateUnitByPath(corner + new LSVector2(-0.2f, 0.4f), Battle.Room, "scenery/oven");
        Battle.Step();
        hero.invincible.SetValue("test", false);
        hero.endure.SetValue("test", true);
        var hits = 0;
        hero.onReceiveDamageBeforeCalculate += _ => hits++;
        DungeonUnitManager.CreateMonsterByData(corner + new LSVector2(-0.2f, 1.2f), Battle.Room, MonsterDatabase.Instance.Get(id));
        // It has 20 s at most and the loop ends with the first blow. The hero is put back in each
        // frame, so neither a push nor his own movement can bring the two together.
        for (var frame = 0; frame < 20 * 30 && hits == 0; frame++)
        {
            hero.Position = corner;
            Battle.Step();
        }

        Assert.True(hits > 0);
    }

    /// <summary>It winds up behind an oven and cannot aim at him; once it sees him it does.</summary>
    [Fact]
    public void TheLaneOfARollDoesNotWhirlAbout()
    {
        var oven = DungeonUnitManager.CreateUnitByPath(new LSVector2(0, 0.8f), Battle.Room, "scenery/oven");
        var bowlder = DungeonUnitManager.CreateMonsterByData(new LSVector2(0, 2), Battle.Room, MonsterDatabase.Instance.Get(205));
        // In these 2 s both may move and the target may change, so all three are set anew before
        // the lane is asked for.
        Battle.Step(60);
        (hero.Position, bowlder.Position, bowlder.AimTarget) = (LSVector2.zero, new LSVector2(0, 2), hero);
        var roll = bowlder.FSM.States.OfType<MonsterRollAttackState>().First();
        // Asked five times with no frame between, it must give one and the same answer. A missing
        // lane counts as an answer too, so a lane that comes and goes would fail.
        var lanes = Enumerable.Range(0, 5).Select(_ => roll.GetWarningLineInfos()?.direction.normalized).Distinct();
        Assert.Single(lanes);
        DungeonUnitManager.Destroy(oven);
        Battle.Step();
        (hero.Position, bowlder.Position) = (LSVector2.zero, new LSVector2(0, 2));
        // The hero is straight below the bowlder, so with the oven gone the lane must point down,
        // to within 5 degrees.
        Assert.InRange(LSVector2.Angle(LSVector2.down, roll.GetWarningLineInfos().Value.direction).AsFloat(), 0, 5);
    }

    /// <summary>He stands still behind a wall of a room, across which they are near enough to strike at him.</summary>
    [Theory]
    [InlineData("s01_Plusyard", 8001, -2.08f, 2.43f)]
    [InlineData("s02_Nautilus", 1101, 1.44f, 2.72f)]
    public void WhoeverStrollsAboutNearHimComesRoundTheWall(string room, int waves, float x, float y)
    {
        // Chance differs with the seed, so five runs are made. A default result means that the
        // trial found nothing to report, and ToArray runs each trial just once before the check.
        var faults = Enumerable.Range(1, 5).Select(seed => StandingTrial.Against(waves, $"FernhollowFL01_{room}_Challenge", GameDifficulty.DifficultyNormal, new LSVector2(x, y), 101, (uint)seed));
        Assert.All(faults.ToArray(), static stand => Assert.Equal(default, stand));
    }

    /// <summary>Right below a pillar its middle is in it: it would stand there and neither shoot nor go on.</summary>
    [Fact]
    public void ATallOneGoesOnToWhereItCanShoot()
    {
        var faults = Enumerable.Range(1, 8).Select(static seed => StandingTrial.Against(4001, "HeartworksFL02_s01_Vats_Challenge", GameDifficulty.DifficultyNormal, new LSVector2(6.56f, -4.32f), 111, (uint)seed));
        Assert.All(faults.ToArray(), static stand => Assert.Equal(default, stand));
    }

    /// <summary>The middle of its body stands in the upper wall.</summary>
    [Fact]
    public void WhatATallOneShootsBeginsBeforeTheWall()
    {
        var roc = DungeonUnitManager.CreateMonsterByData(new LSVector2(0, 7.5f), Battle.Room, MonsterDatabase.Instance.Get(126));
        Battle.Step(2);
        // No collider of the wall layer may cover the point from which the shot to the left
        // begins.
        Assert.Null(Battle.Room.PhysicsWorld.OverlapPoint(roc.GetShootPoint(LSVector2.left, LSVector2.zero), PhysicsLayers.GetMask("Wall")));
    }

    /// <summary>The middle of a king who stands there is in the wall, and the hero's muzzle may be.</summary>
    [Theory]
    [InlineData(270, 101)]
    [InlineData(270, 171)]
    [InlineData(0, 101)]
    public void WhoeverShootsAtAKingBesideAWallHitsHim(int way, int weapon)
    {
        var place = WalkToWall(way);
        // He wears a clone, so that nothing done to his weapon reaches the shared entry of the
        // database.
        hero.PutOn((AssetData)AssetDatabase.Instance.Get(weapon).Clone(), false);
        foreach (var row in MonsterDatabase.Instance.objects.Values.Where(static row => row.IsKing).ToList())
        {
            hero.Position = place;
            var king = DungeonUnitManager.CreateMonsterByData(place + (way == 0 ? new LSVector2(0.2f, -0.9f) : new LSVector2(-1.8f, 0)), Battle.Room, row);
            king.HPRatio = 100;
            var hits = 0;
            // Handlers of earlier kings stay attached, but each compares with its own king and
            // adds to its own counter, so they cannot spoil a later count.
            hero.onBeforeAttackToMonster += (monster, _) => hits += monster == king ? 1 : 0;
            var there = king.Position;
            for (var frame = 0; frame < 150; frame++)
            {
                (hero.Position, king.Position) = (place, there);
                hero.inputData.holdFire1 = true;
                Battle.Step();
            }

            Assert.True(hits > 0, $"nothing hits {row.identifyName}");
            Battle.Room.monsters.ToList().ForEach(DungeonUnitManager.Destroy);
            Battle.Step();
        }
    }

    /// <summary>Pressed against it he is a hair's breadth inside.</summary>
    [Fact]
    public void ABlowThrowsNobodyIntoAWall()
    {
        hero.Position = WalkToWall(270) + new LSVector2(0, 0.1f);
        var damage = new DamageData { value = 1, force = 1 }.CreateEntity(hero, hero);
        // The blow is dealt directly and no frame follows before the check, so nothing later can
        // push him out of the wall again.
        hero.DoHurt(new AttackInfo { damage = damage, direction = LSVector2.up });
        Assert.Null(Battle.Room.PhysicsWorld.OverlapPoint(hero.Position, PhysicsLayers.GetMask("PlatformBox")));
    }

    /// <summary>He strikes whoever is near enough, so his hand must come so far on all sides.</summary>
    [Fact]
    public void TheGlazeKingsSlapReachesWhomeverHeStrikesAt()
    {
        var machine = (SlimeKingStateMachineData)FSMDatabase.Instance.Get(123);
        var hits = 0;
        hero.invincible.SetValue("test", false);

        // Else a blow would guard him from the next ones.
        hero.endure.SetValue("test", true);
        hero.onReceiveDamageBeforeCalculate += _ => hits++;
        for (var way = 0; way < 360; way += 45)
        {
            // Far off while the king is created and settles for 20 frames; he comes within reach
            // only when the slap begins.
            hero.Position = new LSVector2(6, 6);
            var king = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, Battle.Room, MonsterDatabase.Instance.Get(123));
            Battle.Step(20);
            // The last two terms are the offset between his Position and his body. With them it is
            // his body, not his feet, that lies exactly at the attack range from the king's body.
            var place = king.BodyPosition + MethodExtension.RotateDirection(new LSVector2(machine.attackRange, 0), way) + hero.Position - hero.BodyPosition;
            king.FSM.ChangeStateTo(machine.attack1, true);
            // Blows from the wait above or from the direction before must not count for this one.
            hits = 0;
            for (var frame = 0; frame < 30; frame++)
            {
                hero.Position = place;
                // Refilled in each frame, so that he cannot die before the count is read.
                hero.Attr.SetHp(hero.Attr.ClampMaxHp, false);
                Battle.Step();
            }

            Assert.True(hits > 0, $"he slaps in vain at {way} degrees, in {king.FSM.CurrentState.Name}");
            DungeonUnitManager.Destroy(king);
            Battle.Step();
        }
    }

    /// <summary>
    /// Steers him from the middle for 110 frames, then takes the heading away with -1 and lets 10
    /// frames pass, so that the returned place is where he comes to rest. Multiples of 90 lead to a
    /// wall, the degrees between towards a corner.
    /// </summary>
    private LSVector2 WalkToWall(int degree)
    {
        hero.Position = LSVector2.zero;
        hero.inputData.moveDegree = degree;
        Battle.Step(110);
        hero.inputData.moveDegree = -1;
        Battle.Step(10);
        return hero.Position;
    }

    /// <summary>
    /// Puts the state's owner 3 units from the place, on up to 24 sides 15 degrees apart, and
    /// returns the part of them from which the state may be entered. Hero and owner are left where
    /// the last try put them.
    /// </summary>
    private float ShareOfWays(MonsterState state, LSVector2 place)
    {
        hero.Position = place;
        var (free, all) = (0, 0);
        for (var way = 0; way < 360; way += 15)
        {
            var from = place + MethodExtension.RotateDirection(new LSVector2(3, 0), way);
            // Sides beyond the room are not counted at all: from x = 7 the way to the right would
            // end at x = 10. Dividing by the sides tried, not by 24, keeps walls comparable with
            // the middle.
            if (FP.Abs(from.x) < 7.5f && FP.Abs(from.y) < 7.5f)
            {
                (state.Owner.Position, state.Owner.AimTarget) = (from, hero);
                (free, all) = (free + (state.CanEnter(true) ? 1 : 0), all + 1);
            }
        }

        return free / (float)all;
    }
}
