/*
 * Checks the states that move a monster out of its place, and one that heals. The constructor puts
 * the player at (4, 0), and Begin starts the state under test on a monster in the middle of the
 * room. From there the tests compare places with distances worked out from the state's data, and
 * watch that hiding and invincibility end when the move does.
 */
using CustomEvents;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters.States;

/// <summary>How a monster leaps, rolls, backs off and vanishes. The room's walls stand 8 from its middle.</summary>
public sealed class MonsterEvadeTests : BattleTest
{
    private readonly Player player;

    public MonsterEvadeTests()
    {
        Battle.Put(HitColliderDatabase.Instance, 5, new HitColliderSingleData { rotateType = RotateType.None, collider = new CircleCollider2DData { radius = 1 } });
        player = Battle.AddPlayer(new LSVector2(4, 0));
    }

    [Fact]
    public void ALeapLandsShortOfItsTargetAndStrikes()
    {
        var monster = Begin(new MonsterJumpAttackStateData { jumpAttackAction = new() { action = "11/hit", dmgRatio = 1, collider = 5 }, stopRange = 0.8f });
        // Begin has already taken one step, so this looks at the third step, in the air, and the
        // next check at the seventh, after landing.
        Battle.Step(2);
        Assert.True(monster.invincible.IsTrue);
        Battle.Step(4);
        // It aims for 4 - 0.8 = 3.2. From there the player is within the collider's radius of 1.
        Assert.InRange(monster.Position.x.AsFloat(), 3, 3.4f);
        Assert.Equal((90, false), (player.Attr.Hp, monster.invincible.IsTrue));
        Battle.Step(10);
        Assert.Equal("idle", monster.StateName);
    }

    /// <summary>It would land 2 behind the wall.</summary>
    [Fact]
    public void ALeapThatAWallStopsIsMarkedWhereItEnds()
    {
        var mark = LSVector2.zero;
        // A negative stop range leads past the target: 4 + 6 = 10, while the wall stands at 8.
        var monster = Begin(new MonsterJumpAttackStateData { jumpAttackAction = new() { action = "11/hit", dmgRatio = 1, collider = 5 }, stopRange = -6 });
        monster.ConnectEvent<ShowWarningMark>(shown => mark = shown.point);
        Battle.Step(2);
        monster.ReadEvent();
        // The monster is still on its way to the mark. This also fails if no mark was heard, as
        // the mark would then be the starting place.
        Assert.True(monster.Position.x < mark.x);
        Battle.Step(10);
        Assert.InRange(LSVector2.Distance(monster.BodyPosition, mark).AsFloat(), 0, 0.1f);
    }

    [Fact]
    public void ABurstOnTheTargetIsItsOwnEnd()
    {
        var monster = Begin(new MonsterJumpExplodeStateData { jumpAction = "11/hit", explodeAction = new() { action = "11/hit", dmgRatio = 2, collider = 5 } });
        Battle.Step(25);
        // Ratio 2 takes 20 health, and the monster perishes by its own burst.
        Assert.Equal((80, true), (player.Attr.Hp, monster.MarkDestroy));
    }

    [Fact]
    public void AHopTakesItBackwards()
    {
        var monster = Begin(new MonsterBackJumpStateData { preAction = "11/aim", jumpAction = "11/hit", jumpDistance = 2 });
        Battle.Step(20);
        // The player is on the right, so a hop of 2 ends near -2.
        Assert.InRange(monster.Position.x.AsFloat(), -2.8f, -1.4f);
        Assert.False(monster.invincible.IsTrue);
    }

    /// <summary>It would roll 14 far: there and back again.</summary>
    [Fact]
    public void ARollBouncesAndStrikesAnew()
    {
        var monster = Begin(new MonsterRollAttackStateData { speed = 14, duration = 1, charge = new() { action = "11/hit", dmgRatio = 1, collider = 5 } });
        Battle.Step(33);
        // 8 to the wall and 6 back leave it near 2, a little less for the size of its body.
        Assert.InRange(monster.Position.x.AsFloat(), 0, 3);
        // It passes the player at 4 once each way. The bounce allows a second hit, hence 100 - 20.
        Assert.Equal(80, player.Attr.Hp);
    }

    public static TheoryData<MonsterStateData> Retreats => new()
    {
        new MonsterRetreatStateData { actionData = "11/move", speedRatio = 1 },
        new MonsterRunAwayStateData { actionData = "11/move" },
        new MonsterTeleportAwayStateData { disappearAction = "11/aim", appearDelay = 0.2f, closeRange = 4, awayRange = 3 },
    };

    [Theory]
    [MemberData(nameof(Retreats))]
    public void ItGetsAwayFromItsTarget(MonsterStateData state)
    {
        var monster = Begin(state);
        // The three retreats last differently long, so the test waits for idle, at most 200 steps.
        for (var i = 0; i < 200 && monster.StateName != "idle"; i++)
        {
            Battle.Step();
        }

        Assert.Equal(("idle", false), (monster.StateName, monster.Hidden));
        // Measured from the middle of the room, where the monster started. It must also be visible
        // again, which matters for the teleport.
        Assert.True(LSVector2.Distance(monster.Position, LSVector2.zero) >= 0.9f);
    }

    [Fact]
    public void ItAppearsBesideItsTarget()
    {
        // Equal limits fix the random delay at 0.5 s, or 15 steps. It is checked while the monster
        // is hidden and again after its return.
        var monster = Begin(new MonsterTeleportStateData { disappearAction = "11/hit", appearDelayMin = 0.5f, appearDelayMax = 0.5f });
        Battle.Step(15);
        Assert.Equal((true, true), (monster.Hidden, monster.invincible.IsTrue));
        Battle.Step(15);
        Assert.Equal((false, false), (monster.Hidden, monster.invincible.IsTrue));
        Assert.InRange(LSVector2.Distance(monster.Position, player.Position).AsFloat(), 0, 2);
    }

    [Fact]
    public void ItHealsTheMostWounded()
    {
        var wounded = Battle.AddDummy(new LSVector2(-3, 0));
        var monster = TestMonster.Add(Battle, LSVector2.zero, new MonsterHealTargetStateData { healAction = new() { action = "11/hit", dmgRatio = 2 } });
        // Nobody is wounded yet, so the state refuses to start.
        Assert.False(monster.FSM.CanEnterState("subject", true));
        wounded.Attr.SetHp(40, false);
        monster.Attr.SetHp(70, false);
        Assert.True(monster.FSM.CanEnterState("subject", true));
        monster.Begin();
        Battle.Step(6);
        // 40 + 2 × 10 = 60 for the one with less health. The healer keeps its 70, so the healing
        // goes to one target and not to all who are hurt.
        Assert.Equal((60, 70), (wounded.Attr.Hp, monster.Attr.Hp));
    }

    /// <summary>
    /// Takes one step after starting the state, which the step counts in the tests leave out.
    /// </summary>
    private TestMonster Begin(MonsterStateData state)
    {
        var monster = TestMonster.Add(Battle, LSVector2.zero, state);
        monster.Begin(player);
        Battle.Step();
        return monster;
    }
}
