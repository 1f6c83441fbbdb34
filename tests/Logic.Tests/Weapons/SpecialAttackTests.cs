/*
 * Gives a test gun one special attack at a time, presses the button for it and checks its shots,
 * units or blocks. The constructor sets up bullet, gun, player and the actions named 1/parry,
 * 1/aim and 1/burst, which the attacks refer to. Each test then calls Use before it touches the
 * input, since taking the gun is what brings the new attack into the player's hand.
 */
using System.Collections.Generic;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Weapons;

public sealed class SpecialAttackTests : BattleTest
{
    private readonly Player player;

    public SpecialAttackTests()
    {
        TestWeapons.PutBullet(Battle);
        TestWeapons.PutGun(Battle);
        player = Battle.AddPlayer(LSVector2.zero);
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        player.inputData.aimDegree = 0;
        Battle.PutActions(1, 0.2f, "parry", "aim", "burst");
    }

    [Fact]
    public void ABurstFiresItsShotsWhereItWasAimed()
    {
        var dummy = Battle.AddDummy(new LSVector2(4, 0), 1000);
        Use(new SpecialAttackRapidFireData { preAction = "1/aim", fireAction = new() { action = "1/burst", dmgRatio = FP.Half }, fireNum = 4, bulletID = TestWeapons.Bullet });
        // Fetched after Use, because the weapon taken there carries the attack whose events are
        // counted.
        var rapidFire = (SpecialAttackRapidFire)player.Weapon.SpecialAttack;
        var (began, ended) = (0, 0);
        rapidFire.onRapidFireBegin += _ => began++;
        rapidFire.onRapidFireEnd += _ => ended++;
        player.inputData.fire2Down = true;
        Battle.Step(10);
        // Turning and pressing again during the burst must change nothing: the four shots still
        // fly right and cost the dummy 40, and no second burst begins.
        player.inputData.aimDegree = 90;
        player.inputData.fire2Down = true;
        Battle.Step(50);
        Assert.Equal((1, 1, 960), (began, ended, dummy.Attr.Hp));
        Assert.False(player.Weapon.IsCDFinish);
    }

    [Fact]
    public void EveryLivingFoeWithinReachGivesADropOfVitality()
    {
        Battle.AddDummy(new LSVector2(2, 0));
        Battle.AddDummy(new LSVector2(0, 2));
        Battle.AddDummy(new LSVector2(-7, 0));
        Use(new SpecialAttackSuckVitalityData { actionData = "1/burst", range = 3 });
        var gains = new List<int>();
        player.Attr.onVitalityChange += (before, after) => gains.Add(after - before);
        player.inputData.fire2Down = true;
        Battle.Step(5);
        // Two dummies are within 3 and the third is 7 away, so a single change of 2 is expected;
        // other changes may be in the list too.
        Assert.Contains(2, gains);
    }

    [Fact]
    public void AUnitIsPutDownWhereTheHeroAims()
    {
        Battle.Put(DynamicUnitDatabase.Instance, 5, new DUProjectileEmitterData { emitterInterval = 1 });
        Use(new SpecialAttackDynamicUnitData { action = "1/burst", dynamicUnit = 5, offset = new LSVector2(1, 0) });
        player.inputData.aimDegree = 90;
        player.inputData.fire2Down = true;
        Battle.Step(5);
        var placed = Assert.Single(player.dynamicUnitList).Position - player.BodyPosition;
        // An aim of 90 points down, so the offset (1, 0) becomes (0, -1). Rounding hides the small
        // errors of the fixed-point turn.
        Assert.Equal((0f, -1f), (System.MathF.Round(placed.x.AsFloat(), 2), System.MathF.Round(placed.y.AsFloat(), 2)));
    }

    [Theory]
    [InlineData(5, 1)]
    [InlineData(7.7f, 0)]
    public void AUnitThatShootsIsNotPutIntoAWall(float x, float away)
    {
        Battle.Put(DynamicUnitDatabase.Instance, 5, new DUProjectileEmitterData { emitterInterval = 1 });
        Use(new SpecialAttackDynamicUnitData { action = "1/burst", dynamicUnit = 5, offset = new LSVector2(1, 0), staysBeforeWalls = true });
        player.Position = new LSVector2(x, 0);
        player.inputData.fire2Down = true;
        Battle.Step(5);
        // From 5 the spot at 6 is free and the unit stands 1 away. From 7.7 the spot would be at
        // 8.7, behind the wall, so the unit is put where the hero stands.
        Assert.Equal(away, (Assert.Single(player.dynamicUnitList).Position - player.Position).magnitude.AsFloat(), 2);
    }

    /// <summary>As strong and as lucky as any other attack of his.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void AUnitThatHurtsIsWorkedOutAsAnAttack(int ratio, bool critical)
    {
        Battle.Put(DynamicUnitDatabase.Instance, 5, new DUProjectileEmitterData { emitterInterval = 1 });
        Use(new SpecialAttackDynamicUnitData { action = "1/burst", dynamicUnit = 5, dmgRatio = ratio });
        player.forceCriticalNextTime = true;
        player.inputData.fire2Down = true;
        Battle.Step(5);
        var damage = Assert.Single(player.dynamicUnitList).SetDamageData;
        // With a ratio of 0 the unit does no harm, and the promised critical hit is kept for
        // later; with 1 it is used up.
        Assert.Equal((DamageFromType.WeaponSpecial, critical, !critical), (damage.fromType, damage.isCritical, player.forceCriticalNextTime));
    }

    [Theory]
    [InlineData(true, false, 100)]
    [InlineData(false, false, 93)]
    [InlineData(true, true, 100)]
    [InlineData(false, true, 93)]
    public void AParryBlocksWhatComesFromBefore(bool fromBefore, bool explodes, int left)
    {
        Use(new SpecialAttackParryData { parryAction = "1/parry", parryDuration = FP.Half });
        player.inputData.fire2Down = true;
        // Two frames raise the parry. It lasts 0.5 s, or 15 frames, so it still stands when the
        // shot or blast has arrived.
        Battle.Step(2);
        var side = fromBefore ? LSVector2.right : LSVector2.left;
        // The dummy lends its name to the damage from far off at (6, 6), so the side is decided by
        // where the shot or blast starts, not by where its owner stands.
        var damage = TransmitDamageData.Default(Battle.AddDummy(new LSVector2(6, 6)), 7);
        if (explodes)
        {
            var blast = new ExplodeEffectData { maxRange = 2, dmg = new DamageData { value = 7 } };
            ExplodeEffectManager.Create(player.BodyPosition + side, Battle.Room, blast, GameManager.HitboxLayerMask, side, GroupIdentity.Monster, damage, null);
        }
        else
        {
            ProjectileDatabase.Instance.Get(TestWeapons.Bullet)
                .CreateProjectileByDir(player.BodyPosition + side, Battle.Room, damage, damage, GroupIdentity.Monster, -side);
        }

        Battle.Step(5);
        Assert.Equal(left, player.Attr.Hp);
    }

    private void Use(SpecialAttackData attack)
    {
        ((WeaponData)AssetDatabase.Instance.Get(TestWeapons.Gun).data).weaponSkill = new WeaponSkillData { specialAttack = attack };
        // Taken again after the record has changed, as the weapon already in hand was made without
        // this attack.
        TestWeapons.Take(player, TestWeapons.Gun);
    }
}
