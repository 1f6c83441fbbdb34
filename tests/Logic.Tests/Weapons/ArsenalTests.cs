/*
 * Gives one hero a weapon and often a special attack by id, puts dummies where they should or
 * should not be hit, and checks what happens after a set number of steps. The constructor makes
 * the hero, stops his automatic attacks and fixes his aim, so the tests place foes along negative
 * y. UseSpecial presses the second button and steps the battle, and Flying finds the live shots of
 * one kind. Thirty steps make a second.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Weapons;

/// <summary>What sets the weapons apart, as they are authored.</summary>
public sealed class ArsenalTests : BattleTest
{
    private readonly Player player;

    public ArsenalTests() : base(content: true)
    {
        player = Battle.AddHero(LSVector2.zero, 0);
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        // This aim points down, towards negative y; the places of the dummies and the signs of the
        // expected positions depend on it.
        player.inputData.aimDegree = 90;
    }

    [Fact]
    public void AThrownBladeComesBackAndHitsOnBothWays()
    {
        TestWeapons.Take(player, 131, 13);
        var dummy = Battle.AddDummy(new LSVector2(0, -3), 1000);
        // At 20 steps the blade is still on its way out and has already hit, so the health read
        // here parts the first hit from the one on the way back.
        UseSpecial(20);
        var blade = Assert.Single(Flying(13));
        var onTheWayOut = dummy.Attr.Hp;
        Battle.Step(80);
        Assert.True(blade.MarkDestroy);
        Assert.InRange(onTheWayOut, 1, 999);
        Assert.True(dummy.Attr.Hp < onTheWayOut);
    }

    [Fact]
    public void AThrownShieldGoesFromOneToTheNext()
    {
        TestWeapons.Take(player, 181, 21);
        // Only the first stands in the line of aim. The others are 3 and then 2 to the side, and
        // can be reached only by going on from one to the next.
        var dummies = new[] { Battle.AddDummy(new LSVector2(0, -3), 1000), Battle.AddDummy(new LSVector2(3, -3), 1000), Battle.AddDummy(new LSVector2(5, -3), 1000) };
        UseSpecial(60);
        Assert.All(dummies, static dummy => Assert.True(dummy.Attr.Hp < 1000));
    }

    [Fact]
    public void TheOrbsCircleWhereverTheHeroGoes()
    {
        TestWeapons.Take(player, 171, 19);
        UseSpecial(40);
        // The hero is moved at once rather than made to walk, and the orbs have two steps to
        // follow him.
        player.Position += new LSVector2(2, 1);
        Battle.Step(2);
        var orbs = Flying(16);
        Assert.Equal(5, orbs.Length);
        Assert.All(orbs, orb => Assert.InRange(LSVector2.Distance(orb.Position, player.BodyPosition).AsFloat(), 1, 2));
        // Five orbs in one spot would pass the check of their distance to him, so two neighbours
        // must also stand apart.
        Assert.True(LSVector2.Distance(orbs[0].Position, orbs[1].Position) > 1);
    }

    /// <summary>As strong as it was when it was caught: the second kind has seven tenths of its shooter's strength.</summary>
    [Theory]
    [InlineData(201, 30)]
    [InlineData(656, 21)]
    public void AShieldSendsAShotBackThreeTimesAsStrong(int shot, int lost)
    {
        TestWeapons.Take(player, 181, 20);
        var shooter = Battle.AddDummy(new LSVector2(0, -2.8f), 1000);
        UseSpecial(1);
        var damage = TransmitDamageData.Default(shooter, 10);
        // The shot starts between the two and flies up at the hero, away from its shooter, so only
        // one sent back can hurt the shooter. Of 10 damage the first kind returns 30; the second
        // counts 7 and returns 21.
        ProjectileDatabase.Instance.Get(shot).CreateProjectileByDir(player.BodyPosition + new LSVector2(0, -1.5f), Battle.Room, damage, damage, GroupIdentity.Monster, LSVector2.up);
        Battle.Step(45);
        Assert.Equal((player.Attr.MaxHp, 1000 - lost), (player.Attr.Hp, shooter.Attr.Hp));
    }

    /// <summary>Whatever else the weapon fires.</summary>
    [Theory]
    [InlineData(101)]
    [InlineData(731)]
    public void AVolleyIsFiveSparks(int weapon)
    {
        TestWeapons.Take(player, weapon, 3);
        var shots = new HashSet<int>();
        player.inputData.fire2Down = true;
        for (var frame = 0; frame < 60; frame++)
        {
            Battle.Step();
            // The button is down for the first step only, so a single volley is counted.
            player.inputData.fire2Down = false;
            // Shots may begin and end at different times, so their ids are gathered over all
            // steps; a count at the end could miss some.
            shots.UnionWith(Flying(1).Select(static shot => shot.UnitId));
        }

        Assert.Equal(5, shots.Count);
    }

    /// <summary>Only what was used has to rest: neither a weapon found meanwhile nor one that the hero's own has become.</summary>
    [Fact]
    public void AWeaponTakenUpInASpecialAttackIsReady()
    {
        TestWeapons.Take(player, 111, 1);
        UseSpecial(3);
        // The swap comes three steps into the special attack of the first weapon, so that attack
        // ends with another weapon in hand.
        TestWeapons.Take(player, 171, 18);
        Battle.Step(60);
        Assert.True(player.Weapon.IsCDFinish);
    }

    [Fact]
    public void TheWarDrumNeedsItsTimeAndThenMakesStronger()
    {
        TestWeapons.Take(player, 121, 12);
        var before = player.PanelDamageInGame;
        UseSpecial(12);
        // After 12 steps the drum has not done its work yet; 30 steps later the damage is half as
        // much again.
        Assert.Equal(before, player.PanelDamageInGame);
        Battle.Step(30);
        Assert.Equal(before * 3 / 2, player.PanelDamageInGame);
    }

    [Fact]
    public void ADashCoversItsWay()
    {
        TestWeapons.Take(player, 161, 18);
        UseSpecial(12);
        // From zero the dash goes 4 down; the range leaves room for rounding.
        Assert.InRange(player.Position.y.AsFloat(), -4.01f, -3.9f);
    }

    [Fact]
    public void TheSawHitsOnceForEachStepAndHoldsItsGround()
    {
        TestWeapons.Take(player, 131);
        var dummy = Battle.AddDummy(new LSVector2(0, -0.9f), 1000);
        var hits = 0;
        player.onNormalAttack += () => hits++;
        player.inputData.fire1Down = true;
        Battle.Step(15);
        // He holds his ground during the attack, and the check after 60 steps shows that this ends
        // with it.
        Assert.True(player.endure.IsTrue);
        Battle.Step(45);
        Assert.Equal((6, false), (hits, player.endure.IsTrue));
        // Six hits cost between 50 and 150 in all, so the single hits stay small.
        Assert.InRange(dummy.Attr.Hp, 850, 1000 - 50);
    }

    /// <summary>The last bite is the strongest, and the one that a clock forgets.</summary>
    [Fact]
    public void FullThrottleBitesEightTimesWheneverItBegins()
    {
        TestWeapons.Take(player, 131, 25);
        var bites = 0;
        var dummy = Battle.AddDummy(LSVector2.zero, 100000);
        dummy.Attr.onHpChange += (_, _) => bites++;
        for (var times = 1; times <= 30; times++)
        {
            dummy.Position = player.Position + new LSVector2(0, -0.8f);
            // The length changes from 280 to 286 steps, so the attacks begin at different points
            // of any clock that runs on.
            UseSpecial(280 + times % 7);
            // The bites are never set back: 8 after the first time, 16 after the second, 240 after
            // the last.
            Assert.Equal(times * 8, bites);
        }
    }

    /// <summary>However near or far he is, and whoever stands close by the hero; the pointer tells only the way.</summary>
    [Theory]
    [InlineData(1, 0, 3)]
    [InlineData(5.5f, 0.9f, -0.4f)]
    public void AMortarHitsWhomTheMousePointsAt(float distance, float x, float y)
    {
        TestWeapons.Take(player, 161);
        // One foe is straight in the line of aim, near or far. The other is above the hero in the
        // first case and closer to him than the target in the second, and must keep all its health
        // in both.
        var (pointedAt, other) = (Battle.AddDummy(new LSVector2(0, -distance), 1000), Battle.AddDummy(new LSVector2(x, y), 1000));
        player.inputData.holdFire1 = true;
        Battle.Step(60);
        Assert.Equal((true, 1000), (pointedAt.Attr.Hp < 1000, other.Attr.Hp));
    }

    [Fact]
    public void AMortarBecomesASawForAWhile()
    {
        var weapon = TestWeapons.Take(player, 161, 22);
        UseSpecial(12);
        Assert.IsType<NormalAttackSaw>(weapon.NormalAttack);
        // After these eight seconds both attacks must be the mortar's own again, and the weapon
        // must still be resting.
        Battle.Step(8 * 30);
        Assert.IsType<NormalAttackShoot>(weapon.NormalAttack);
        Assert.IsType<SpecialAttackSwitchWeapon>(weapon.SpecialAttack);
        Assert.False(weapon.IsCDFinish);
    }

    [Fact]
    public void TwoOrbsStayWithTheirHeroHurtAndComeBack()
    {
        TestWeapons.Take(player, 171, 19);
        Battle.Step(5);
        Assert.Equal(2, Flying(18).Length);
        var dummy = Battle.AddDummy(player.Position + new LSVector2(1.1f, 0), 1000);
        Battle.Step(60 * 3);
        // At least 60 are lost in six seconds, by the orbs alone, as no button is pressed.
        Assert.InRange(dummy.Attr.Hp, 500, 1000 - 6 * 10);
        DungeonUnitManager.Destroy(dummy);
        Battle.Step(30 * 5);
        var orbs = Flying(18);
        Assert.Equal(2, orbs.Length);
        // Opposite each other on a circle of 1.1, the distance at which the dummy stood, they are
        // 2.2 apart.
        Assert.Equal(2.2f, LSVector2.Distance(orbs[0].Position, orbs[1].Position).AsFloat(), 0.05f);
        TestWeapons.Take(player, 101);
        Battle.Step(5);
        Assert.Empty(Flying(18));
    }

    [Fact]
    public void AGlowmothShootsForItselfAndRagesOnCommand()
    {
        var weapon = TestWeapons.Take(player, 191, 23);
        var dummy = Battle.AddDummy(new LSVector2(3, 1), 10000);
        Battle.Step(90);
        var inThreeSeconds = 10000 - dummy.Attr.Hp;
        Assert.InRange(inThreeSeconds, 6, 30);

        // Quick lights first, then beams; four at a time.
        UseSpecial(1);
        var before = dummy.Attr.Hp;
        var beams = 0;
        for (var i = 0; i < 30 * 5; i++)
        {
            Battle.Step();
            // Keeps the greatest number of beams that burn in the same step, as a look at the end
            // would come too late.
            beams = Math.Max(beams, DungeonUnitManager.Units.Count(static item => item.Value is Laser { CurrenState: Laser.LaserState.Attacking }));
        }

        Assert.Equal(3, beams);
        // If the moth did 10 in three seconds by itself, it must do at least 20 in these five.
        Assert.InRange(before - dummy.Attr.Hp, inThreeSeconds * 2, 1000);
        // Kept before the change of weapons, so that the same moth can be looked at afterwards.
        var moth = weapon.Elfin;
        TestWeapons.Take(player, 101);
        Battle.Step();
        Assert.True(moth.MarkDestroy);
    }

    [Fact]
    public void AKilnlingPutsDownAStove()
    {
        TestWeapons.Take(player, 201, 24);
        var near = Battle.AddDummy(new LSVector2(1.5f, -1), 1000);
        var far = Battle.AddDummy(new LSVector2(5, -1), 1000);
        UseSpecial(150);
        // The near foe must lose more than 10, while the one at 5 to the side is out of reach.
        Assert.Equal((true, 1000), (near.Attr.Hp < 990, far.Attr.Hp));
        Battle.Step(120);
        Assert.DoesNotContain(player.dynamicUnitList, static unit => unit is DUTotem);
    }

    [Fact]
    public void ASpinningHeroSendsShotsBack()
    {
        TestWeapons.Take(player, 111, 26);
        var shooter = Battle.AddDummy(new LSVector2(0, -5), 1000);
        UseSpecial(3);
        var damage = TransmitDamageData.Default(shooter, 10);
        ProjectileDatabase.Instance.Get(201).CreateProjectileByDir(player.BodyPosition + new LSVector2(0, -1.8f), Battle.Room, damage, damage, GroupIdentity.Monster, LSVector2.up);
        Battle.Step(45);
        Assert.Equal(player.Attr.MaxHp, player.Attr.Hp);
        Assert.True(shooter.Attr.Hp < 1000);
        // He moves on while he spins, and must end up between 3 and 8 down.
        Assert.InRange(player.Position.y.AsFloat(), -8, -3);
    }

    /// <summary>Also one that was asked for as the ice closed.</summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(15, 1)]
    [InlineData(15, 5)]
    public void NobodyStrikesOutOfIce(int skill, int frames)
    {
        const int cold = 1001;
        TestWeapons.Take(player, 111, skill);
        Battle.Step();
        var dummy = Battle.AddDummy(new LSVector2(0, -1.2f), 1000);
        UseSpecial(frames);
        // The ice closes one, or five, steps after the button was pressed, so the attack may be
        // only asked for or already under way.
        player.AttachBuff(cold, default, default);
        var left = dummy.Attr.Hp;
        Battle.Step(30);
        Assert.Equal((true, left), (player.InFreeze, dummy.Attr.Hp));
        Battle.Step(10);
        // After 40 steps in all the ice is over, and an ordinary attack must hurt again; the
        // special one must not have blocked it.
        player.inputData.fire1Down = true;
        Battle.Step(40);
        Assert.True(dummy.Attr.Hp < left);
    }

    /// <summary>It hits friend and foe, so also the shield that sends it back, but not who holds that.</summary>
    [Theory]
    [InlineData(181, 20)]
    [InlineData(701, 704)]
    [InlineData(701, 26)]
    public void AShotOfATrapIsSentBackOnce(int weapon, int skill)
    {
        TestWeapons.Take(player, weapon, skill);
        // A trap has no shooter, and its shot belongs to neither side.
        var trap = TransmitDamageData.Default(null, 10);
        var shot = ProjectileDatabase.Instance.Get(903).CreateProjectileByDir(player.BodyPosition + new LSVector2(0, -1.9f), Battle.Room, trap, trap, GroupIdentity.None, LSVector2.up);
        Battle.Step(15);
        UseSpecial(1);
        Battle.Step(30);
        Assert.True(shot.MarkDestroy);
        // One shot at most may be left, the one sent back; more would mean that it was sent back
        // again and again.
        Assert.InRange(Flying(903).Length, 0, 1);
        Battle.Step(150);
        Assert.Equal(player.Attr.MaxHp, player.Attr.Hp);
    }

    /// <summary>Neither a spit nor a snowball, which bursts where it falls.</summary>
    [Theory]
    [InlineData(201)]
    [InlineData(612)]
    public void NoShotGetsUnderTheGlass(int kind)
    {
        TestWeapons.Take(player, 171, 703);
        // The glass has to be up before the shot is made, which starts 3 away and is aimed at the
        // hero's body.
        UseSpecial(30);
        var damage = TransmitDamageData.Default(Battle.AddDummy(new LSVector2(0, -4)), 10);
        ProjectileDatabase.Instance.Get(kind).CreateProjectileByPoint(new LSVector2(0, -3), Battle.Room, damage, damage, GroupIdentity.Monster, player.BodyPosition);
        Battle.Step(60);
        Assert.Equal(player.Attr.MaxHp, player.Attr.Hp);
    }

    [Fact]
    public void OnlyTheHeaviestBlowOpensRubble()
    {
        TestWeapons.Take(player, 121, 719);
        var rubble = (Chunk)DungeonUnitManager.CreateUnitByPath(new LSVector2(0, -1), Battle.Room, "machines/rubble_heart");
        player.inputData.fire1Down = true;
        Battle.Step(60);
        // The ordinary attack leaves the rubble whole, which shows that the special one breaks it.
        Assert.Equal(ChunkState.Full, rubble.CurrentState);
        UseSpecial(90);
        Assert.Equal(ChunkState.Exploded, rubble.CurrentState);
        Assert.Contains(DungeonUnitManager.Units, static item => item.Value is AssetUnit);
    }

    /// <summary>
    /// Shots marked for removal may still be listed, so they are left out.
    /// </summary>
    private static Projectile[] Flying(int id) =>
        DungeonUnitManager.Units.Select(static item => item.Value).OfType<Projectile>().Where(unit => !unit.MarkDestroy && unit.Data.DataId == id).ToArray();

    /// <summary>
    /// The press is not taken back here, and the steps count from it, the one that reads the button
    /// included.
    /// </summary>
    private void UseSpecial(int frames)
    {
        player.inputData.fire2Down = true;
        Battle.Step(frames);
    }
}
