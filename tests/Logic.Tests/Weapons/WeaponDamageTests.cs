/*
 * Measures what attacks take from dummies with known health, mostly as exact numbers. The
 * constructor fills the databases with bullet, gun and blade before it adds the hero at the
 * origin. Tests then adjust shared entries, take a weapon or create a bomb or shot directly, set
 * input flags and advance the battle with Battle.Step. HoldFire does this for held fire and
 * returns the losses one by one, while the other tests read health or positions after a fixed
 * number of frames.
 */
using System.Collections.Generic;
using System.Linq;
using CustomEvents;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Weapons;

/// <summary>What a hero deals with gun, blade and bomb, hit by hit.</summary>
public sealed class WeaponDamageTests : BattleTest
{
    private readonly Player player;

    public WeaponDamageTests()
    {
        TestWeapons.PutBullet(Battle);
        TestWeapons.PutGun(Battle);
        TestWeapons.PutBlade(Battle);
        player = Battle.AddPlayer(LSVector2.zero);
        // Set to manual so that blows come from the buttons a test presses.
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
    }

    [Fact]
    public void AGunBringsADummyDownWithFiveShotsAndLeavesNothingBehind()
    {
        TestWeapons.Take(player, TestWeapons.Gun);
        var dummy = Battle.AddDummy(new LSVector2(3, 0));
        var hits = TestBattle.Hear<ReceiveAttackInfo>(dummy);
        // Both counts are taken with the dummy already in the room and before the first shot, so a
        // shot left over later would show as a difference.
        var units = DungeonUnitManager.Units.Count;
        var bodies = Battle.Room.PhysicsWorld.GetWorld().Bodies.Count;
        Assert.Equal([20, 20, 20, 20, 20], HoldFire(dummy, 90));
        dummy.ReadEvent();
        Assert.Equal(5, hits.Count);
        // HoldFire leaves the button held, so it must be released or new shots would spoil the
        // counts below.
        player.inputData.holdFire1 = false;

        // Long enough for shots to fly again.
        Battle.Step(120);
        Assert.Equal(units, DungeonUnitManager.Units.Count);
        Assert.Equal(bodies, Battle.Room.PhysicsWorld.GetWorld().Bodies.Count);
        dummy.Attr.SetHp(100, false);
        // The second round must match the first, so shots fired after the clean-up still deal
        // their full damage.
        Assert.Equal([20, 20, 20, 20, 20], HoldFire(dummy, 90));
    }

    [Fact]
    public void TheThirdCutOfABladeIsTheHeaviest()
    {
        TestWeapons.Take(player, TestWeapons.Blade);
        // 70 is just the sum of the three cuts, 20, 20 and 30, so HoldFire ends with the third.
        var near = Battle.AddDummy(new LSVector2(1, 0), 70);
        var behind = Battle.AddDummy(new LSVector2(-1.5f, 0));
        Assert.Equal([20, 20, 30], HoldFire(near, 60));
        Assert.Equal(100, behind.Attr.Hp);
    }

    [Fact]
    public void ABombSlidesBurnsAndHitsAllAroundOnce()
    {
        Battle.Put(BombDatabase.Instance, 1, new NormalBombData { range = [1.5f, 2, 2.5f], inheritDamageRatio = 3, moveData = new() { distance = 2, duration = 0.3f } });
        Battle.Put(AssetDatabase.Instance, 20, new AssetData { data = new BombModData { bombID = 1 } });
        TestWeapons.Take(player, TestWeapons.Gun);
        player.SetBombMod((AssetData)AssetDatabase.Instance.Get(20).Clone(), false);
        // The bomb slides 2 to the right, to about (2, 0). From there the first dummy is about
        // 1.44 away, the second 1 and the third 5, beyond the widest range of 2.5. Without the
        // slide the second would be 3 away and go unhurt.
        Monster[] dummies = [Battle.AddDummy(new LSVector2(1.2f, 1.2f)), Battle.AddDummy(new LSVector2(3, 0)), Battle.AddDummy(new LSVector2(-3, 0))];
        player.FaceToDirection(LSVector2.right);
        // The button is down for a single frame, so one bomb is thrown.
        player.inputData.useBombDown = true;
        Battle.Step();
        player.inputData.useBombDown = false;
        Battle.Step(60);
        Assert.All(dummies, dummy => Assert.Equal(100, dummy.Attr.Hp));
        Battle.Step(20);
        // A ratio of 3 on a base hit of 20 takes 60 once; a second hit would leave less than 40.
        Assert.Equal([40, 40, 100], dummies.Select(dummy => dummy.Attr.Hp));
        Assert.Equal(100, player.Attr.Hp);
    }

    /// <summary>What stops shots stands higher than what stops feet, in all rooms. Some bombs are there at once.</summary>
    [Theory]
    [InlineData(1, 0.3f)]
    [InlineData(-1, 0.3f)]
    [InlineData(1, 0)]
    [InlineData(-1, 0)]
    public void ABombThrownAtAWallStaysInTheRoom(int up, float duration)
    {
        // The 0.4 is how much higher the wall for shots stands. For up = 1 the box spans 0.5 to
        // 2.5, for up = -1 it spans -1.7 to 0.3. Less 0.4, the near edge at foot level is 0.1 from
        // the origin either way, which is the limit checked below. In the second case the bomb
        // starts inside the box.
        var wall = new BoxCollider2DData { layer = PhysicsLayers.NameToLayer("Wall"), offset = new LSVector2(0, up * 1.1f + 0.4f), size = new LSVector2(8, 2) };
        Battle.Room.AddColliderToScene(Battle.Room, wall, null);
        var move = new BombMoveData { distance = 2, duration = duration, Direction = new LSVector2(0, up) };
        var bomb = new NormalBombData().CreateBomb(LSVector2.zero, Battle.Room, player, player.AttackGroupMask, player.GetTransmitDamage(false, false), move);
        Battle.Step(20);
        Assert.InRange(up * bomb.Position.y.AsFloat(), 0, 0.1f);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1.3f)]
    public void AMineWaitsUntilWhoAppearsOnItCanBeHurt(float height)
    {
        var mine = new MineBombData { delay = 25, range = [1], triggerRange = [1], triggerDelayTime = FP.Zero, inheritDamageRatio = 3 };
        Battle.Put(BombDatabase.Instance, 1, mine);
        var dummy = Battle.AddDummy(new LSVector2(3, 0));
        // At 1.3 the body is farther from the mine than its range of 1, although the dummy's
        // position is right on it. The mine must go off and hurt it all the same.
        dummy.Data.bodyPositionOffset = new LSVector2(0, height);
        dummy.invincible.SetValue("spawn", true);
        mine.CreateBomb(dummy.Position, Battle.Room, player, player.AttackGroupMask, player.GetTransmitDamage(false, false), default);
        // The dummy stands on the mine all this time but cannot be hurt; a mine spent now would
        // leave it at 100 in the end.
        Battle.Step(30);
        dummy.invincible.SetValue("spawn", false);
        Battle.Step(2);
        // Below 100 proves the hit, and above 0 that the dummy lived; the exact loss is left open.
        Assert.InRange(dummy.Attr.Hp, 1, 99);
    }

    /// <summary>A weapon that spares shots strikes none down, not even those that others would.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ABlowSendsShotsBack(bool canBeStruckDown)
    {
        var blade = (WeaponData)AssetDatabase.Instance.Get(TestWeapons.Blade).data;
        var combo = (NormalAttackComboData)blade.normalAttack;
        // Sending back and sparing are set together, so the shot must return whatever
        // canBlockByPlayerMeleeAttack says.
        combo.reboundProjectile = combo.sparesProjectiles = true;
        TestWeapons.Take(player, TestWeapons.Blade);
        var dummy = Battle.AddDummy(new LSVector2(5, 0.7f));
        var shot = ProjectileDatabase.Instance.Get(TestWeapons.Bullet);
        shot.canBlockByPlayerMeleeAttack = canBeStruckDown;
        // 7 differs from the blade's own 20, so a dummy left at 93 was hurt by its own shot coming
        // back.
        var damage = TransmitDamageData.Default(dummy, 7);
        player.inputData.aimDegree = 0;
        player.inputData.fire1Down = true;
        Battle.Step();
        player.inputData.fire1Down = false;

        // The blow lands while the shot is before the hero; what flies back goes up a little.
        var body = player.BodyPosition;
        shot.CreateProjectileByDir(body + new LSVector2(3, 0), Battle.Room, damage, damage, dummy.AttackGroupMask, LSVector2.left);
        Battle.Step(40);
        Assert.Equal((100, 93), (player.Attr.Hp, dummy.Attr.Hp));
    }

    [Fact]
    public void AShieldThatIsDownStaysDownInTheNextRoom()
    {
        ((NormalAttackComboData)((WeaponData)AssetDatabase.Instance.Get(TestWeapons.Blade).data).normalAttack).reboundProjectile = true;
        TestWeapons.Take(player, TestWeapons.Blade);
        // Sets up the hero's physics again, as for a new room, with no blow under way. The rebound
        // must not be active afterwards.
        player.ReInitPhysics(Battle.Room);
        var damage = TransmitDamageData.Default(Battle.AddDummy(new LSVector2(5, 5)), 7);
        var shot = ProjectileDatabase.Instance.Get(TestWeapons.Bullet);
        // The shot starts 1 to the right and flies at the hero. The dummy at (5, 5) only lends its
        // name to the damage and is out of the way.
        shot.CreateProjectileByDir(player.BodyPosition + LSVector2.right, Battle.Room, damage, damage, GroupIdentity.Monster, LSVector2.left);
        Battle.Step(10);
        Assert.Equal(93, player.Attr.Hp);
    }

    /// <summary>What the dummy loses, hit by hit, until it has nothing left.</summary>
    private List<int> HoldFire(Monster dummy, int frames)
    {
        // Health is compared around each step, so a fall from 100 to 80 adds 20 and a frame
        // without loss adds nothing. Two hits in the same frame would be one entry. If the frames
        // run out first, the list is simply shorter.
        var lost = new List<int>();
        player.inputData.holdFire1 = true;
        for (var i = 0; i < frames && dummy.Attr.Hp > 0; i++)
        {
            var before = dummy.Attr.Hp;
            Battle.Step();
            if (before != dummy.Attr.Hp)
            {
                lost.Add(before - dummy.Attr.Hp);
            }
        }

        return lost;
    }
}
