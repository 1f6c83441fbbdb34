/*
 * Checks the aiming phase of monster attacks: the warning line, the moment when the aim locks, and
 * the shot or charge that follows. Most tests build a monster with a two-step combo, "aim" and
 * then "shoot", wait for a state by name and step the battle from there. The warning reaches the
 * test through the view layer's event queue, and the object received keeps changing as the battle
 * goes on. Other tests drive an AimWarning directly or ask the state machine whether a shot may
 * begin.
 */
using System.Collections.Generic;
using System.Linq;
using Common;
using CustomEvents;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters.States;

/// <summary>How a monster aims, warns and shoots.</summary>
public sealed class MonsterAimTests : BattleTest
{
    private const int Bullet = 1201;

    /// <summary>
    /// Filled by Hear and never emptied, so ReadWarning can be called again after the event has
    /// been delivered.
    /// </summary>
    private readonly List<AimWarning> warnings = [];

    public MonsterAimTests()
    {
        var bullet = TestWeapons.PutBullet(Battle, Bullet);
        bullet.triggerDamageData = new DamageData();
    }

    [Fact]
    public void TheAimIsFixedBeforeTheShotAndKept()
    {
        // Shooter and target stand on the line y = 0, so any turn toward the player's later place
        // shows as a change of y.
        var player = Battle.AddPlayer(new LSVector2(4, 0));
        var monster = AddShooter(new LSVector2(-4, 0));
        WaitFor(monster, "aim");
        // The aim locks after 1.3 - 0.3 = 1 s, which is 30 steps. Fifteen steps are half of that,
        // hence a ratio near 0.5.
        Battle.Step(15);
        Assert.InRange(monster.Attr.warningRatio.AsFloat(), 0.4f, 0.6f);
        var warning = ReadWarning();
        Assert.False(warning.Locked);
        // The line does not end at the player at x = 4 but runs on to the wall at x = 8.
        Assert.Equal(8, warning.Lines.Single()[^1].x.AsFloat(), 1);

        // 15 + 17 = 32 steps lie past the lock at 30 and before the end of the aim at 39. The
        // player moves away in this gap, too late to draw the aim along.
        Battle.Step(17);
        Assert.True(warning.Locked);
        player.Position = new LSVector2(4, 5);
        Battle.Step(12);
        Assert.Equal("shoot", monster.StateName);
        Assert.True(warning.IsOver);
        Battle.Step(3);
        var shot = DungeonUnitManager.FindUnitsByType<Projectile>(Battle.Room).Single();
        Battle.Step(6);
        // A shot that followed the player would climb toward y = 5. This one stays on the old
        // line.
        Assert.InRange(shot.Position.y.AsFloat(), -0.5f, 0.5f);

        Battle.Step(10);
        Assert.True(((MonsterState)((Monster)monster).FSM.GetStateByName("shoot")).UseForceAimDirection);
        Assert.False(monster.endure.IsTrue);
    }

    [Fact]
    public void AFlinchWhileAimingKeepsTheAimForTheNextShot()
    {
        Battle.AddPlayer(new LSVector2(4, 0));
        var monster = AddShooter(new LSVector2(-4, 0));
        WaitFor(monster, "aim");
        // 35 steps fall between the lock at 30 and the shot at 39, so the flinch interrupts an aim
        // that is already fixed.
        Battle.Step(35);
        Assert.True(ReadWarning().Locked);
        ((Monster)monster).FSM.ChangeStateTo("hurt", true);
        Battle.Step(2);
        Assert.True(ReadWarning().IsOver);
        Assert.Equal(FP.Zero, monster.Attr.warningRatio);
        // The direction is stored on the "shoot" state and not on the aim, which is why it
        // outlives the interrupted aim.
        Assert.True(((MonsterState)((Monster)monster).FSM.GetStateByName("shoot")).UseForceAimDirection);
    }

    [Fact]
    public void AWallInBetweenForbidsTheShot()
    {
        var player = Battle.AddPlayer(new LSVector2(4, 0));
        var monster = TestMonster.Add(Battle, new LSVector2(-4, 0), Shot());
        monster.AimTarget = player;
        // Proves that nothing else forbids the shot, so the refusal below can come from the wall
        // alone.
        Assert.True(monster.FSM.CanEnterState("subject", true));
        Battle.Room.AddColliderToScene(Battle.Room, new BoxCollider2DData { layer = PhysicsLayers.NameToLayer("Wall"), size = new LSVector2(1, 4) }, null);
        Assert.False(monster.FSM.CanEnterState("subject", true));
    }

    /// <summary>The room's walls stand 8 from its middle.</summary>
    [Theory]
    [InlineData(0, WarningLineType.Line, "0,0 8,0")]
    [InlineData(1, WarningLineType.Line, "0,0 8,0 -8,0")]
    [InlineData(0, WarningLineType.Area, "0,0 5,0")]
    public void TheLineShowsTheWayOfTheShot(int knock, WarningLineType type, string way)
    {
        // Both kinds get a direction 5 long. A Line takes just its bearing and runs to the wall at
        // 8, and with one knock it returns to the wall at -8. An Area ends where the direction
        // does, at 5.
        var warning = AimWarning.Begin(Battle.Room);
        warning.Aim(new WarningLineData { start = LSVector2.zero, direction = new LSVector2(5, 0), knock = knock, type = type });
        Assert.Equal(way, string.Join(" ", warning.Lines.Single().Select(static point => $"{FP.Round(point.x)},{FP.Round(point.y)}")));
    }

    [Theory]
    [InlineData(WarningLineType.Line, 8)]
    [InlineData(WarningLineType.Area, 2)]
    public void WhatIsLowStopsWhoeverChargesAndNoShot(WarningLineType type, int end)
    {
        // The box covers x from 2 to 4. The Area stops at its near edge, 2, while the Line passes
        // over it to the wall at 8.
        Battle.Room.AddColliderToScene(Battle.Room, new BoxCollider2DData { layer = PhysicsLayers.NameToLayer("PlatformBox"), offset = new LSVector2(3, 0), size = new LSVector2(2, 1) }, null);
        var warning = AimWarning.Begin(Battle.Room);
        warning.Aim(new WarningLineData { start = LSVector2.zero, direction = new LSVector2(9, 0), type = type });
        Assert.Equal(end, warning.Lines.Single()[^1].x.AsFloat(), 1);
    }

    /// <summary>
    /// Without obstacles the dash covers 10 × 0.8 = 8 and the roll 9 × 2.5 = 22.5. Both strike with
    /// collider 5, which the test must register before the monster attacks.
    /// </summary>
    public static TheoryData<MonsterStateData> Charges => new()
    {
        new MonsterChargeStateData { speed = 10, duration = 0.8f, charge = new() { action = "11/hit", dmgRatio = 1, collider = 5 }, weak = "11/aim" },
        new MonsterRollAttackStateData { speed = 9, duration = 2.5f, shownBounces = 9, charge = new() { action = "11/hit", dmgRatio = 1, collider = 5 }, chargeEnd = "11/aim" },
    };

    /// <summary>Flat against a low thing in its way a dash slides on, and a roll bounces off it. Both are in a hurry, and pushed when their aim is fixed.</summary>
    [Theory]
    [MemberData(nameof(Charges))]
    public void ALaneIsTheWayOfItsCharge(MonsterStateData charge)
    {
        Battle.Put(HitColliderDatabase.Instance, 5, new HitColliderSingleData { rotateType = RotateType.None, collider = new CircleCollider2DData { radius = 6 } });
        // The box spans y from 0.5 to 1.5, across the way from (-4, 0) to (4, 1).
        Battle.Room.AddColliderToScene(Battle.Room, new BoxCollider2DData { layer = PhysicsLayers.NameToLayer("PlatformBox"), offset = new LSVector2(0, 1), size = new LSVector2(3, 1) }, null);
        Battle.AddPlayer(new LSVector2(4, 1));
        var monster = AddShooter(new LSVector2(-4, 0), charge);
        monster.Attr.SpeedRatio = 1.4f;
        WaitFor(monster, "aim");
        Battle.Step(35);
        // Pushes the monster after the lock. The lane has to start from the new place, or the path
        // and the drawing would run apart.
        monster.Position += new LSVector2(0, -0.25f);
        WaitFor(monster, "shoot");
        // Copied at the start of the charge, so the monster is measured against what was shown
        // then.
        var lane = ReadWarning().Lines.Single().ToArray();
        // More than two points mean at least one bend. A straight lane would not test the slide or
        // the bounce.
        Assert.True(lane.Length > 2);
        for (var i = 0; i < 90 && monster.StateName == "shoot"; i++)
        {
            // Pairs each point with the one before it and takes the nearest leg, since the monster
            // may be on any of them.
            Assert.InRange(lane.Skip(1).Zip(lane, (to, from) => DistanceTo(from, to, monster.Position)).Min(), 0, 0.15f);
            Battle.Step();
        }

        Assert.InRange(LSVector2.Distance(lane[^1], monster.Position).AsFloat(), 0, 0.4f);
    }

    /// <summary>
    /// Distance from a place to a leg, not to the endless line through it. The place is projected
    /// on the leg and the share clamped: for a leg from (0,0) to (4,0) and the place (6,1) it is 24
    /// / 16 = 1.5, cut to 1, so the distance is taken to (4,0). A leg without length gets share 0,
    /// which avoids dividing by zero.
    /// </summary>
    private static float DistanceTo(LSVector2 from, LSVector2 to, LSVector2 place)
    {
        var (leg, way) = (to - from, place - from);
        var share = leg == LSVector2.zero ? 0 : LSMath.Clamp01(LSVector2.Dot(way, leg) / LSVector2.Dot(leg, leg));
        return LSVector2.Distance(place, from + leg * share).AsFloat();
    }

    /// <summary>
    /// The random angle is off, so the shot's path can be compared with the line.
    /// </summary>
    private static MonsterRangeAttackStateData Shot() => new() { actionData = new RangeAttackActionData { action = "11/hit", dmgRatio = 1 }, bulletID = Bullet, fireMode = new FireModeNormalData { randomAngle = false } };

    /// <summary>Aims for 1.3 s, the last 0.3 s of them fixed.</summary>
    private TestMonster AddShooter(LSVector2 position, MonsterStateData attack = null) => TestMonster.Add(Battle, position, new MonsterStrategyEx2FSMData
    {
        defaultStateName = "idle",
        sightRange = 20,
        firstAttackCd = 0.5f,
        attackCdRange = new LSVector2(50, 50),
        idle = new() { actionData = "11/idle" },
        hurt = new() { actionData = "11/hurt" },
        dead = new() { actionData = "11/dead" },
        skills =
        [
            new() { name = "aim", state = new MonsterPreAttackStateData { loopAction = "11/aim", loopDuration = 1.3f, lockDuration = 0.3f, showWarningLine = true } },
            new() { name = "shoot", state = attack ?? Shot() },
        ],
        strategy = [new() { triggerRangeMax = 20, items = [new() { weight = 1, isAttackStrategy = true, combos = [new() { skillName = "aim" }, new() { skillName = "shoot" }] }] }],
    });

    /// <summary>
    /// Gives up after 90 steps, about 3 s, and then fails with the state that the monster is really
    /// in.
    /// </summary>
    private void WaitFor(TestMonster monster, string state)
    {
        for (var i = 0; i < 90 && monster.StateName != state; i++)
        {
            Battle.Step();
        }

        Assert.Equal(state, monster.StateName);
    }

    /// <summary>
    /// Events wait in the queue until Update, so the listener is connected just for that call.
    /// Single demands exactly one warning in the whole test, and a later call returns the same
    /// object.
    /// </summary>
    private AimWarning ReadWarning()
    {
        OVEvent.ViewLayerEvent.Connect<ShowAimWarningLine>(Hear);
        OVEvent.ViewLayerEvent.Update();
        OVEvent.ViewLayerEvent.DisConnect<ShowAimWarningLine>(Hear);
        return warnings.Single();
    }

    private void Hear(ShowAimWarningLine e) => warnings.Add(e.warning);
}
