/*
 * Fires single shots, volleys and explosions without a weapon and checks whom they hurt, how walls
 * treat them and how they end. Most tests first fetch a record through Bullet, change it and then
 * let Fire create the shot from the same id, so the changes must come before Fire. The player at
 * (-6, 5) serves as owner and stands off the line y = 0 along which most shots fly.
 */
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Weapons;

public sealed class ProjectileTests : BattleTest
{
    private static readonly LSVector2 right = LSVector2.right;

    private readonly Player player;

    public ProjectileTests() => player = Battle.AddPlayer(new LSVector2(-6, 5));

    [Theory]
    [InlineData(1, 1)]
    [InlineData(3, 3)]
    [InlineData(0, 4)]
    public void AShotHurtsAsManyAsItMay(int maxTriggerNum, int hurt)
    {
        // The dummies stand at x = 0, 2, 4 and 6 in the shot's way. Of the limits tried, 0 means
        // none, so it hurts all four.
        var dummies = Enumerable.Range(0, 4).Select(i => Battle.AddDummy(new LSVector2(i * 2, 0))).ToArray();
        Bullet().maxTriggerNum = maxTriggerNum;
        Fire(new LSVector2(-2, 0), right);
        Battle.Step(30);
        Assert.Equal(hurt, dummies.Count(dummy => dummy.Attr.Hp == 90));
        Assert.Equal(4 - hurt, dummies.Count(dummy => dummy.Attr.Hp == 100));
    }

    [Fact]
    public void AShotInTheAirStaysInItsRoomWhenItsOwnerGoesOn()
    {
        Bullet();
        var shot = Fire(new LSVector2(-2, 0), right);
        // Moves the player's physics to the next room. The shot's body has to stay in the world it
        // was fired in and be removed from there when the shot ends.
        player.ReInitPhysics(Battle.AddRoom("next"));
        Assert.Contains(shot.Collider.Body, Battle.Room.PhysicsWorld.GetWorld().Bodies);
        Battle.Step(40);
        Assert.DoesNotContain(shot.Collider.Body, Battle.Room.PhysicsWorld.GetWorld().Bodies);
    }

    [Fact]
    public void AShotThatStaysInATargetHurtsItAgainAfterItsInterval()
    {
        var dummy = Battle.AddDummy(LSVector2.zero);
        var data = Bullet();
        (data.maxTriggerNum, data.triggerInterval, data.lifeTime, data.moveTypes) = (0, 0.5f, 1.2f, null);
        Fire(LSVector2.zero, right);
        // Without moveTypes the shot rests in the dummy and hurts it at about 0, 0.5 and 1 s,
        // before its life of 1.2 s is over: 100 - 3 * 10 = 70.
        Battle.Step(60);
        Assert.Equal(70, dummy.Attr.Hp);
    }

    [Fact]
    public void AShotThatPushesItsTargetAlongHurtsItOnceInAnInterval()
    {
        var dummy = Battle.AddDummy(LSVector2.zero);
        dummy.Attr.forceReduceRate = 0;
        var data = Bullet();
        (data.maxTriggerNum, data.triggerInterval, data.pushesAlong) = (0, 1, true);
        data.triggerDamageData = new DamageData { force = 0.6f };
        Fire(new LSVector2(-1, 0), right);
        // Less than the interval of 1 s, so a second hit would mean that pushing the target had
        // counted as a new contact.
        Battle.Step(25);
        Assert.Equal(90, dummy.Attr.Hp);
    }

    [Theory]
    [InlineData(ProjectileCollisionType.Normal, null)]
    [InlineData(ProjectileCollisionType.Timebomb, 7.99f)]
    [InlineData(ProjectileCollisionType.Pinball, 2f)]
    public void WallsStopAShotBounceItOrEndIt(ProjectileCollisionType type, float? end)
    {
        var data = Bullet();
        data.collisionType = type;
        // The shot covers 14 units in one second and then rests. The wall is near x = 8, so a
        // pinball goes 8 there and 6 back and ends near 2.
        data.moveTypes = [new PhysicsMoveData { timeMin = 1, timeMax = 1, distanceMin = 14, distanceMax = 14 }];
        data.lifeTime = 5;
        var shot = Fire(LSVector2.zero, right);
        Battle.Step(45);
        Assert.Equal(end == null, shot.MarkDestroy);
        if (end != null)
        {
            Assert.Equal(end.Value, shot.Position.x.AsFloat(), 0.5f);
        }
    }

    [Theory]
    [InlineData(0, 1, false)]
    [InlineData(-1, -1, false)]
    [InlineData(1, 1, true)]
    public void WhoStandsBesideAWallCanFireLargeShotsAwayFromIt(int x, int y, bool ends)
    {
        Bullet().triggerColliderData = new CircleCollider2DData { radius = 0.5f };
        // With a radius of 0.5 at 7.7 the shot overlaps the wall near 8 from its first frame. It
        // may fly along the wall or away from it, but ends when aimed into it.
        var shot = Fire(new LSVector2(7.7f, 0), new LSVector2(x, y).normalized);
        Battle.Step(5);
        Assert.Equal(ends, shot.MarkDestroy);
    }

    [Fact]
    public void AReflectedShotEndsOnce()
    {
        // Stored first, since the other bullet names it as what it turns into.
        Bullet(2);
        var data = Bullet();
        (data.destroyProjectile, data.lifeTime) = (2, 0.1f);
        var shot = Fire(LSVector2.zero, right);
        Battle.Step();
        shot.DoDestory();
        shot.DoDestory();
        Battle.Step(5);
        // Neither the second call nor the short lifeTime may add another child; with the parent
        // gone, one projectile is left.
        Assert.Single(DungeonUnitManager.FindUnitsByType<Projectile>(Battle.Room));
    }

    [Fact]
    public void AnOwnerlessShotSplitsInItsRoom()
    {
        Bullet(2).lifeTime = 5;
        Bullet().destroyProjectile = 2;
        // Without an owner, the room and the group have to come from the shot itself, and the
        // child must take over both.
        var hazard = TransmitDamageData.Default(null, 5);
        ProjectileDatabase.Instance.Get(1).CreateProjectileByDir(LSVector2.zero, Battle.Room, hazard, hazard, GroupIdentity.Monster, right).DoDestory();
        Battle.Step(2);
        var child = Assert.Single(DungeonUnitManager.FindUnitsByType<Projectile>(Battle.Room));
        Assert.Equal(GroupIdentity.Monster, child.AttackGroupMask);
    }

    [Theory]
    [InlineData(12, 0, new[] { 3, 3, 2, 2, 2 })]
    [InlineData(-7, 0, new[] { -1, -1, -1, -1, -1 })]
    [InlineData(0, 9, new[] { 0, 0, 0, 0, 0 })]
    public void AVolleySharesItsDamage(int value, int extra, int[] shares)
    {
        Bullet();
        var damage = TransmitDamageData.Default(player, value);
        damage.extraDamage = extra;
        // The volley has five shots. Of 12 each gets 2 and the first two 1 more; of -7 each gets
        // -1 and the remainder is dropped. Extra damage is not split: every shot carries the full
        // 9.
        var volley = new FireModeScattershotData().CreateEntity().Shoot(1, LSVector2.zero, right, damage);
        Assert.Equal(shares, volley.Select(shot => shot.ParentSplitSetDamageData.value));
        Assert.All(volley, shot => Assert.Equal((value, extra), (shot.ParentUnSplitSetDamageData.value, shot.ParentSplitSetDamageData.extraDamage)));
    }

    [Theory]
    [InlineData(DirAdjustType.None, 30, 30, 10)]
    [InlineData(DirAdjustType.Cross, 30, 0, 10)]
    [InlineData(DirAdjustType.Cross, 60, 90, 10)]
    [InlineData(DirAdjustType.Star, 30, 45, 14.142f)]
    public void AnAimSnapsToItsWays(DirAdjustType type, int from, int to, float length)
    {
        // Ten times as long, to make the length plain: a diagonal of Star keeps the length of (1,
        // 1), so 10 becomes 14.142.
        var aim = 10 * FireMode.AdjustDirection(MethodExtension.RotateDirection(right, from), type);
        Assert.Equal(to, LSVector2.AngleWithAxis(right, aim).AsFloat(), 0.5f);
        Assert.Equal(length, aim.magnitude.AsFloat(), 0.01f);
    }

    [Fact]
    public void AnExplosionHitsEachTargetOnceWhileItGrows()
    {
        var near = Battle.AddDummy(new LSVector2(1, 0));
        var far = Battle.AddDummy(new LSVector2(3, 0));
        var config = new ExplodeEffectData { minRange = 0.5f, maxRange = 3, duration = 0.5f, dmg = new DamageData { value = 10 } };
        ExplodeEffectManager.Create(LSVector2.zero, Battle.Room, config, GameManager.HitboxLayerMask, right, GroupIdentity.Normal, TransmitDamageData.Default(player, 99), null);
        // After 3 of its 15 frames the explosion has reached the near dummy but not the far one.
        Battle.Step(3);
        Assert.Equal((90, 100), (near.Attr.Hp, far.Attr.Hp));
        Battle.Step(20);
        Assert.Equal((90, 90), (near.Attr.Hp, far.Attr.Hp));
        // The record is shared by later explosions, so dealing damage must not write its source
        // into it.
        Assert.Equal(DamageFromType.Default, config.dmg.FromType);
    }

    private ProjectileData Bullet(int id = 1)
    {
        var data = TestWeapons.PutBullet(Battle, id);
        // The samples are cleared before the record is fetched, and the caller changes the very
        // object that Get returns.
        ProjectileDatabase.Instance.ClearSample();
        return ProjectileDatabase.Instance.Get(id);
    }

    private Projectile Fire(LSVector2 from, LSVector2 direction)
    {
        var damage = TransmitDamageData.Default(player, 10);
        return ProjectileDatabase.Instance.Get(1).CreateProjectileByDir(from, Battle.Room, damage, damage, player.AttackGroupMask, direction);
    }
}
