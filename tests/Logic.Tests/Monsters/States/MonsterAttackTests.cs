/*
 * Checks the damage, timing and end of close attacks: bites, combos, charges, explosions and
 * chases. Each test puts one attack state into a TestMonster under the name "subject", starts it
 * with Begin and steps the battle a counted number of frames. Results are read from health,
 * position and state name. A blow with ratio 1 takes 10 of the player's 100 health, so the
 * remaining health tells how many blows landed.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters.States;

/// <summary>How a monster bites, combines blows, charges and bursts.</summary>
public sealed class MonsterAttackTests : BattleTest
{
    /// <summary>
    /// This circle turns with the monster and reaches from 0 to 1.2 in front of it, so a player at
    /// distance 1 is hit in front and missed behind. The other circle lies around the monster's
    /// middle and needs no facing.
    /// </summary>
    private const int InFront = 1101;
    private const int Around = 1102;

    public MonsterAttackTests()
    {
        Battle.Put(HitColliderDatabase.Instance, InFront, new HitColliderSingleData
        {
            rotateType = RotateType.Rotate360,
            collider = new CircleCollider2DData { radius = 0.6f, offset = new LSVector2(0.6f, 0) },
        });
        Battle.Put(HitColliderDatabase.Instance, Around, new HitColliderSingleData { rotateType = RotateType.None, collider = new CircleCollider2DData { radius = 0.5f } });
    }

    [Fact]
    public void ABiteLandsOnceAfterItsDelay()
    {
        var player = Battle.AddPlayer(new LSVector2(1, 0));
        var monster = TestMonster.Add(Battle, LSVector2.zero, new MonsterMeleeAttackStateData { actionData = Blow(InFront) });
        monster.Begin(player);
        // Three steps are still within the delay, and six are past it. The ten after that show
        // that the player, who has not moved, is not hit again.
        Battle.Step(3);
        Assert.Equal(100, player.Attr.Hp);
        Assert.True(monster.IsInAttackState);
        Battle.Step(3);
        Assert.Equal(90, player.Attr.Hp);
        Battle.Step(10);
        Assert.Equal(90, player.Attr.Hp);
        Assert.Equal("idle", monster.StateName);
        Assert.False(monster.IsInAttackState);
    }

    [Theory]
    [InlineData(false, 90)]
    [InlineData(true, 70)]
    public void ACombinationFollowsATargetOnlyWhenItMay(bool turns, int hp)
    {
        var player = Battle.AddPlayer(new LSVector2(1, 0));
        player.endure.SetValue("test", true);
        var combo = new MonsterMeleeComboStateData { canChangeFaceInCombo = turns, combos = [Blow(InFront), Blow(InFront), Blow(InFront)] };
        var monster = TestMonster.Add(Battle, LSVector2.zero, combo);
        monster.Begin(player);
        Battle.Step(6);
        Assert.Equal(90, player.Attr.Hp);
        // Moves the player behind the monster after the first blow. If the monster may turn, the
        // two blows left land as well: 90 - 20 = 70. Otherwise they meet air and 90 remains.
        player.Position = new LSVector2(-1, 0);
        Battle.Step(30);
        Assert.Equal(hp, player.Attr.Hp);
        // Three blows still make one attack, so the machine is asked to think again once and not
        // after each blow.
        Assert.Single(monster.FSM.Thoughts, true);
    }

    [Fact]
    public void AChargeHitsOnceOnItsWayAndLeavesTheMonsterOpen()
    {
        var player = Battle.AddPlayer(new LSVector2(3, 0));
        var monster = TestMonster.Add(Battle, LSVector2.zero, Charge(duration: 1));
        monster.Begin(player);
        // The preparing action still runs, so the monster must not have moved.
        Battle.Step(8);
        Assert.Equal(LSVector2.zero, monster.Position);
        Battle.Step(32);
        Assert.Equal(90, player.Attr.Hp);
        // 6 a second for 1 s gives 6, past the player at 3. The monster is still in its attack
        // state because the weak phase of 1 s belongs to it, and the 33 steps below outlast that.
        Assert.InRange(monster.Position.x.AsFloat(), 5.5f, 6.5f);
        Assert.Equal("subject", monster.StateName);
        Battle.Step(33);
        Assert.Equal("idle", monster.StateName);
    }

    [Theory]
    [InlineData(45, false)]
    [InlineData(20, true)]
    public void AChargeSlidesOnlyAlongAWallThatItNearlyFollows(int degree, bool slides)
    {
        var player = Battle.AddPlayer(new LSVector2(-7, -7));
        var monster = TestMonster.Add(Battle, new LSVector2(-5, 6.5f), Charge(duration: 1.5f));
        // The forced direction overrides the one toward the player, who stands elsewhere. From y =
        // 6.5 the monster soon meets the wall at 8. At 45 degrees it stops there, still left of
        // the middle. At 20 degrees it slides on and, at about 5.6 a second along x, passes 0 in
        // time.
        monster.AimTarget = player;
        ((MonsterChargeState)monster.FSM.GetStateByName("subject")).ForceChargeDir = MethodExtension.RotateDirection(LSVector2.right, degree);
        monster.Begin(player);
        Battle.Step(12 + 40);
        Assert.Equal(slides, monster.Position.x > 0);
    }

    [Fact]
    public void ABurstTakesTheMonsterAlong()
    {
        var player = Battle.AddPlayer(new LSVector2(0.5f, 0));
        var monster = TestMonster.Add(Battle, LSVector2.zero, new MonsterExplodeStateData { actionData = Blow(Around) });
        monster.Begin(player);
        Battle.Step(14);
        Assert.Equal(90, player.Attr.Hp);
        Assert.Equal(DungeonUnitLifeState.Destroyed, monster.lifeState);
        Assert.Empty(Battle.Room.monsters);
    }

    [Fact]
    public void AMonsterKeptFromBurstingHasItsBodyBack()
    {
        var monster = TestMonster.Add(Battle, LSVector2.zero, new MonsterExplodeStateData { actionData = Blow(Around) });
        monster.Begin();
        Battle.Step(2);
        // The state switches the body off while it runs. Leaving it by force must switch the body
        // on again, or the surviving monster would stay without one.
        Assert.False(monster.PlatformCollider.Body.Enabled);
        monster.FSM.ChangeStateTo("hurt", true);
        Battle.Step(20);
        Assert.True(monster.PlatformCollider.Body.Enabled);
        Assert.True(monster.IsAlive);
    }

    [Fact]
    public void AnExplosionOfItsOwnDoesNotHurtTheMonster()
    {
        var player = Battle.AddPlayer(new LSVector2(1, 0));
        // The monster stands in the middle of its own explosion of radius 2, so its full health
        // shows that it is exempt and not out of reach.
        var attack = new MonsterExplodeAttackStateData { actionData = "11/hit", explode = new ExplodeEffectData { minRange = 2, maxRange = 2, dmg = new DamageData { value = 30 } } };
        var monster = TestMonster.Add(Battle, LSVector2.zero, attack);
        monster.Begin(player);
        Battle.Step(12);
        Assert.Equal((70, 100, "idle"), (player.Attr.Hp, monster.Attr.Hp, monster.StateName));
    }

    [Fact]
    public void AChasingAttackEndsWithItsLastHit()
    {
        var player = Battle.AddPlayer(new LSVector2(3, 0));
        player.endure.SetValue("test", true);
        var attack = new MonsterChaseAttackStateData { preAction = "11/aim", chaseAttackAction = Blow(InFront), attackInterval = 0.5f, chaseDuration = 5, maxAttackCount = 2 };
        var monster = TestMonster.Add(Battle, LSVector2.zero, attack);
        monster.Begin(player);
        // 90 steps are 3 s, less than the chase time of 5 s. The attack has therefore ended by its
        // count of two hits, 100 - 20 = 80.
        Battle.Step(90);
        Assert.Equal(80, player.Attr.Hp);
        Assert.Equal("idle", monster.StateName);
    }

    private static AttackActionData Blow(int collider) => new() { action = "11/hit", dmgRatio = 1, collider = collider, forceType = AttackForceType.None };

    /// <summary>
    /// The three phases follow each other in one state: prepare, charge, then stand weak for 1 s.
    /// The way covered is speed times duration, unless a wall is met.
    /// </summary>
    private static MonsterChargeStateData Charge(FP duration) => new()
    {
        speed = 6,
        duration = duration,
        chargePre = "11/aim",
        charge = Blow(Around),
        weak = "11/weak",
        weakDuration = 1,
    };
}
