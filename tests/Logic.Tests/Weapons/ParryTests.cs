/*
 * Sends blows and shots at a hero who parries with authored weapons. The first test is one long
 * sequence on the same hero and enemy, built from three local functions: Raise brings the parry
 * up, then Strike or Shoot tests it, and hit points are compared afterwards. The second lends the
 * hero another weapon for a moment and checks that the parry's card and the dash still behave.
 */
using GameLogic;
using Lockstead;
using Lockstead.Physics2D;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Weapons;

/// <summary>The parry of whatever weapon has one, anywhere in a room.</summary>
public sealed class ParryTests() : BattleTest(content: true)
{
    private const int parry = 4;
    private const int answer = 720;
    /// <summary>
    /// Key of the records the tests add themselves: a projectile in one, an upgrade card in the
    /// other.
    /// </summary>
    private const int shot = 9999;
    private const int ice = 2;

    [Theory]
    [InlineData(181, parry, 0, 0)]
    [InlineData(111, parry, 3, 2)]
    [InlineData(761, parry, -4, 1)]
    [InlineData(111, answer, -2, -5)]
    public void BlowsAndShotsFromBeforeAreBlockedAndTheNextBlowIsCritical(int weapon, int skill, int x, int y)
    {
        var player = Battle.AddHero(new LSVector2(x, y), 0);
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        TestWeapons.Take(player, weapon, skill);
        var enemy = Battle.AddDummy(new LSVector2(x + 1.2f, y), 100000);
        var whole = player.Attr.Hp;
        Raise();
        Strike(1);
        var struck = enemy.Attr.Hp;
        // The blocked blow costs the hero nothing. With the skill 720 the enemy loses 20 at once,
        // with 4 nothing.
        Assert.Equal((whole, skill == answer ? 99980 : 100000), (player.Attr.Hp, struck));
        Battle.Step(20);
        player.inputData.holdFire1 = true;
        // Stops at the first change in hit points, so LastHurtInfo below belongs to the first blow
        // after the block.
        while (enemy.Attr.Hp == struck)
        {
            Battle.Step();
        }

        Assert.True(enemy.LastHurtInfo.damage.IsCritical);
        player.inputData.holdFire1 = false;

        // Slow ones and such as cross a hero in one frame, from every distance.
        foreach (var speed in (int[])[5, 10, 20])
        {
            // Stored anew under the same id for each speed. The distance is covered in one second,
            // so at 20 a shot moves about 0.67 in a frame, more than the 0.5 from which the
            // nearest one starts.
            Battle.Put(ProjectileDatabase.Instance, shot, new ProjectileData
            {
                lifeTime = 1,
                triggerColliderData = new CircleCollider2DData { radius = 0.15f },
                moveTypes = [new PhysicsMoveData { timeMin = 1, timeMax = 1, distanceMin = speed, distanceMax = speed }],
            });
            for (var distance = FP.Half; distance < FP.One; distance += 0.1f)
            {
                Raise();
                Shoot(distance);
                Battle.Step(10);
                Assert.Equal(whole, player.Attr.Hp);
            }
        }

        // Nor does it help to leap onto him.
        Raise();
        // The blow is centred on the hero himself while the enemy still faces left, towards him.
        Strike(1, 0);
        Assert.Equal(whole, player.Attr.Hp);

        // What comes from behind is not seen.
        Raise();
        // The enemy is not moved; his facing and the centre of the blow change sides, while the
        // hero goes on aiming right.
        Strike(-1);
        Assert.True(player.Attr.Hp < whole);

        // Frozen he holds nothing up.
        Raise();
        player.AttachBuff(ice, default, default);
        // Read anew, because the blow from behind has already cost hit points and the value in
        // whole no longer fits.
        var frozen = player.Attr.Hp;
        Strike(1);
        Assert.True(player.Attr.Hp < frozen);

        void Raise()
        {
            // Four seconds let the former parry and its cooldown pass before the button is
            // pressed; the two frames afterwards bring the new one up.
            Battle.Step(120);
            player.inputData.aimDegree = 0;
            player.inputData.fire2Down = true;
            Battle.Step(2);
        }

        void Strike(int side, float distance = 1.2f)
        {
            enemy.FaceToDirection(new LSVector2(-side, 0));
            var damage = new DamageData { value = 10 };
            // Forgets the times of earlier hits, so that this strike is not held back as a
            // repetition.
            enemy.MeleeAttacker.ClearAttackTargetTimeList();
            enemy.MeleeAttack(new CircleShape(1.4f), true, LSVector2.zero, player.BodyPosition + new LSVector2(side * distance, 0), damage, TransmitDamageData.Default(enemy, damage));
        }

        void Shoot(FP distance)
        {
            var damage = TransmitDamageData.Default(enemy, 7);
            ProjectileDatabase.Instance.Get(shot)
                .CreateProjectileByDir(player.BodyPosition + new LSVector2(distance, 0), Battle.Room, damage, damage, GroupIdentity.Monster, LSVector2.left);
        }
    }

    /// <summary>What hangs on the own special attack goes on after another weapon was in hand.</summary>
    [Fact]
    public void ABorrowedWeaponLeavesTheParryAndTheDashWhole()
    {
        const int slip = 18;
        var player = Battle.AddHero(LSVector2.zero, 0);
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        var weapon = TestWeapons.Take(player, 111, parry);
        player.AddUpgradeCard(Battle.Put(UpgradeCardDatabase.Instance, shot, new UpgradeAffixData
        {
            affixData = [new AffixData { condition = new OnWeaponSSBlockData { anyWeapon = true }, effects = [new EffectOwnerAttrEnhanceData { enhance = new AttributeEnhance { damage = 1 } }] }],
        }).DataId, true, default);
        // Read with the card already taken, so that the 1 it grants for a block is the whole
        // difference expected below.
        var damageBefore = player.Attr.damage;
        var enemy = Battle.AddDummy(new LSVector2(1.2f, 0), 100000);
        Borrow(weapon);
        player.inputData.fire2Down = true;
        Battle.Step(2);
        enemy.FaceToDirection(LSVector2.left);
        var damage = new DamageData { value = 10 };
        enemy.MeleeAttack(new CircleShape(1.4f), true, LSVector2.zero, enemy.BodyPosition, damage, TransmitDamageData.Default(enemy, damage));
        Battle.Step(60);
        Assert.Equal(damageBefore + 1, player.Attr.damage);

        weapon = TestWeapons.Take(player, 141, slip);
        Assert.IsType<SpecialAttackDash>(weapon.SpecialAttack);
        player.inputData.fire2Down = true;
        Battle.Step(2);
        Assert.True(player.inDashState.IsTrue);
        // Lending a weapon in the middle of the dash has to end it, or the hero would stay in the
        // dash state.
        Borrow(weapon);
        Assert.False(player.inDashState.IsTrue);

        void Borrow(Weapon own)
        {
            // A clone is lent, not the shared record. It stays for 0.1 s, about 3 frames, so after
            // 10 the own weapon is back in hand.
            own.SwitchToWeapon((WeaponData)((AssetData)AssetDatabase.Instance.Get(101).Clone()).data, 0.1f, false);
            Battle.Step(10);
        }
    }
}
