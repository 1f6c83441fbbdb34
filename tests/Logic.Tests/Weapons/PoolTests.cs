/*
 * Lays pools, bubbles and an emitter into a battle and checks whom they hurt, slow or shield, and
 * for how long. Pour makes pools and Spawn the dynamic units, both with the group mask of their
 * owner, while Shoot sends a bullet at a bubble. Results are read from hit points,
 * FinalSpeedCutRatio and MarkDestroy after a counted number of frames, 30 to the second, so the
 * timings in the records and the steps belong together.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Weapons;

public sealed class PoolTests : BattleTest
{
    private const int Ground = 50;

    private readonly Player player;

    /// <summary>
    /// Far from the origin, where the pools lie, so the player is outside them unless a test moves
    /// him.
    /// </summary>
    public PoolTests() => player = Battle.AddPlayer(new LSVector2(5, 5));

    private Projectile Pour(DungeonUnit owner, ProjectileData data, int damage = 10)
    {
        // Whatever collider the caller's record had is replaced by a circle of radius 1; wider
        // pools have to come through upRangeData.
        data.triggerColliderData = new CircleCollider2DData { radius = FP.One };
        Battle.Put(ProjectileDatabase.Instance, Ground, data);
        var source = TransmitDamageData.Default(owner, damage);
        return data.CreateProjectileByDir(LSVector2.zero, Battle.Room, source, source, owner.AttackGroupMask, LSVector2.right);
    }

    [Fact]
    public void FireHurtsAtOnceAndMoreWithEveryTickUntilItsVictimLeaves()
    {
        var monster = Battle.AddDummy(LSVector2.zero, 1000);
        // With a lifeTime of 0 the pool does not run out during the test.
        Pour(player, new FirePoolData { lifeTime = 0, triggerInterval = 1, increaseDmg = 5, speedCut = 0.3f });

        Battle.Step(2);
        Assert.Equal(990, monster.Attr.Hp);
        // Two seconds bring two more ticks, each 5 stronger than the last: after the 10 at once
        // come 15 and 20, which leaves 955.
        Battle.Step(60);
        Assert.Equal(1000 - 10 - 15 - 20, monster.Attr.Hp);
        Assert.Equal(0.3f, monster.Attr.FinalSpeedCutRatio.AsFloat(), 3);

        monster.Position = new LSVector2(4, 0);
        Battle.Step(40);
        Assert.Equal((955, FP.Zero), (monster.Attr.Hp, monster.Attr.FinalSpeedCutRatio));
        monster.Position = LSVector2.zero;
        Battle.Step(2);
        // Back in the fire the monster loses 10, not 25, so the increase starts over for whoever
        // has left.
        Assert.Equal(945, monster.Attr.Hp);
    }

    [Fact]
    public void HeroesChipsFeedTheirFires()
    {
        var monster = Battle.AddDummy(LSVector2.zero, 1000);
        Battle.Put(ProjectileDatabase.Instance, Ground + 1, new FirePoolData { name = "wide", lifeTime = 1, triggerInterval = 10, triggerColliderData = new CircleCollider2DData { radius = 2 } });
        // The level is beyond the single entry of upRangeData, and that entry is still the one
        // expected.
        player.Attr.FirePoolRangeLevel = 4;
        player.Attr.FirePoolExtraDamage = 7;
        player.Attr.FirePoolExtraTime = 1;
        var pool = Pour(player, new FirePoolData { lifeTime = 1, upRangeData = [Ground + 1] });

        // These 1.5 s outlast the plain lifeTime of 1 but not the 2 with the extra time; 20 more
        // frames do. One hit of 10 + 7 leaves 983, as the wide pool's interval is 10 s.
        Battle.Step(45);

        Assert.Equal("wide", pool.Data.name);
        Assert.Equal(983, monster.Attr.Hp);
        Assert.False(pool.MarkDestroy);
        Battle.Step(20);
        Assert.True(pool.MarkDestroy);
    }

    [Fact]
    public void AFriendsFireTakesNothingFromWhatAHeroesFireSlows()
    {
        var friend = Battle.AddHero(new LSVector2(5, -5), 0);
        var monster = Battle.AddDummy(LSVector2.zero, 1000);
        player.Attr.FirePoolExtraSpeedCut = 0.2f;
        var own = Pour(player, new FirePoolData { lifeTime = 0, speedCut = 0.3f });
        Battle.Step(2);
        Pour(friend, new FirePoolData { lifeTime = 0, speedCut = 0.3f });
        Battle.Step(2);
        // The hero's own 0.3 + 0.2 holds. The friend's 0.3 neither replaces it nor adds up to 0.8,
        // but takes over once the stronger pool is gone.
        Assert.Equal(0.5f, monster.Attr.FinalSpeedCutRatio.AsFloat(), 3);
        DungeonUnitManager.Destroy(own);
        Battle.Step();
        Assert.Equal(0.3f, monster.Attr.FinalSpeedCutRatio.AsFloat(), 3);
    }

    [Fact]
    public void OfSeveralPoolsTheStrongestSlowsAndTheFirstHurts()
    {
        var monster = Battle.AddDummy(LSVector2.zero, 1000);
        Pour(player, new PoolData { lifeTime = 0, triggerInterval = 1, speedCut = 0.2f });
        Battle.Step(2);
        var second = Pour(player, new PoolData { lifeTime = 0, triggerInterval = 0.1f, speedCut = 0.5f }, 100);
        // About 0.7 s after the first pool was laid its interval of 1 s is not over, so nothing is
        // lost yet. The second would have struck several times for 100 by now if it were allowed
        // to hurt.
        Battle.Step(20);
        Assert.Equal((1000, 0.5f), (monster.Attr.Hp, monster.Attr.FinalSpeedCutRatio.AsFloat()));
        Battle.Step(20);
        Assert.Equal(990, monster.Attr.Hp);
        DungeonUnitManager.Destroy(second);
        Battle.Step();
        Assert.Equal(0.2f, monster.Attr.FinalSpeedCutRatio.AsFloat(), 3);
    }

    [Fact]
    public void WhoStrikesAPoolDoesNotStrikeItsOwner()
    {
        var monster = Battle.AddDummy(LSVector2.zero);
        Pour(player, new PoolData { lifeTime = 0 });
        Battle.Step(2);
        var blast = new ExplodeEffectData { maxRange = 1, dmg = new DamageData { value = 10 } };
        // The blast covers the pool but ends far from the player at (5, 5), so a loss of his could
        // come through the pool alone.
        ExplodeEffectManager.Create(new LSVector2(0.5f, 0), Battle.Room, blast, GameManager.HitboxLayerMask, LSVector2.right, monster.AttackGroupMask, TransmitDamageData.Default(monster, 10), null);
        Battle.Step(5);
        Assert.Equal(player.Attr.MaxHp, player.Attr.Hp);
    }

    [Fact]
    public void APoolPutsItsGroundUnderAHero()
    {
        var ice = Battle.Put(GroundMaterialDatabase.Instance, 9, new GroundMaterial { name = "ice" });
        var monster = Battle.AddDummy(new LSVector2(-5, -5));
        player.Position = LSVector2.zero;
        // The monster owns this pool, so that its mask takes in the hero, who stands at the
        // centre.
        var pool = Pour(monster, new PoolData { lifeTime = 0, replaceGround = 9 });
        Battle.Step(2);
        Assert.Same(ice, player.PoolGround);
        DungeonUnitManager.Destroy(pool);
        Battle.Step();
        Assert.Null(player.PoolGround);
    }

    [Fact]
    public void NoShotGetsIntoABubbleFromAnySideUntilItEnds()
    {
        TestWeapons.PutBullet(Battle);
        var monster = Battle.AddDummy(new LSVector2(-5, -5));
        player.Position = LSVector2.zero;
        var bubble = Spawn(player, new DUStormShieldData { duration = 2, range = 1, speedCut = 0.4f }, player.BodyPosition);
        Battle.Step(2);
        foreach (var from in new[] { LSVector2.left, LSVector2.right, LSVector2.up, LSVector2.down })
        {
            // Each shot starts 3 away, outside the bubble's range of 1, and flies towards the
            // hero.
            Shoot(monster, player.BodyPosition + from * 3, -from);
        }

        // Now inside the bubble, the monster must be slowed by it.
        monster.Position = new LSVector2(0.8f, 0);
        Battle.Step(25);
        Assert.Equal(player.Attr.MaxHp, player.Attr.Hp);
        Assert.Equal(0.4f, monster.Attr.FinalSpeedCutRatio.AsFloat(), 3);

        // With the frames before, this makes 67, past the bubble's 2 s. The shot that follows
        // shows that the same bullet does hurt once nothing stops it.
        Battle.Step(40);
        Assert.True(bubble.MarkDestroy);
        Assert.Equal(FP.Zero, monster.Attr.FinalSpeedCutRatio);
        Shoot(monster, player.BodyPosition + LSVector2.left * 3, LSVector2.right);
        Battle.Step(25);
        Assert.True(player.Attr.Hp < player.Attr.MaxHp);
    }

    [Theory]
    [InlineData(false, 10)]
    [InlineData(true, 0)]
    public void ABubbleKeepsOutWhatShotsBurstIntoIfItsRecordSaysSo(bool blocks, int harm)
    {
        TestWeapons.PutBullet(Battle);
        var monster = Battle.AddDummy(new LSVector2(-5, -5));
        player.Position = LSVector2.zero;
        Spawn(player, new DUProjectileShieldData { duration = 2, range = 1, blockBlasts = blocks }, player.BodyPosition);
        Battle.Step(2);
        // Flies away from the hero, so it cannot hurt him itself; it is there to be named as the
        // source of the blast inside the bubble.
        var shot = Shoot(monster, monster.Position, LSVector2.left);
        var blast = new ExplodeEffectData { maxRange = 1, dmg = new DamageData { value = 10 } };
        ExplodeEffectManager.Create(player.BodyPosition, Battle.Room, blast, GameManager.HitboxLayerMask, LSVector2.right, monster.AttackGroupMask, TransmitDamageData.Default(monster, 10), shot);
        Battle.Step(2);
        Assert.Equal(player.Attr.MaxHp - harm, player.Attr.Hp);
    }

    [Fact]
    public void AnEmitterFiresItsVolleysAndIsGone()
    {
        TestWeapons.PutBullet(Battle);
        var near = Battle.AddDummy(new LSVector2(2, 0), 1000);
        var far = Battle.AddDummy(new LSVector2(-7, 0), 1000);
        var kettle = Spawn(player, new DUProjectileEmitterData { bulletID = TestWeapons.Bullet, targetType = DUProjectileEmitterData.TargetType.EveryMonster, range = 4, emitterCount = 3 }, LSVector2.zero);
        Battle.Step(60);
        Assert.True(kettle.MarkDestroy);
        // Three volleys of 10 hit the near dummy; the far one is 7 away, beyond the range of 4.
        Assert.Equal((970, 1000), (near.Attr.Hp, far.Attr.Hp));
    }

    private DynamicUnit Spawn(DungeonUnit owner, DynamicUnitData data, LSVector2 position) =>
        data.CreateDynamicUnit(position, Battle.Room, owner.AttackGroupMask, TransmitDamageData.Default(owner, 10));

    private Projectile Shoot(DungeonUnit owner, LSVector2 from, LSVector2 way)
    {
        var damage = TransmitDamageData.Default(owner, 10);
        return ProjectileDatabase.Instance.Get(TestWeapons.Bullet).CreateProjectileByDir(from, Battle.Room, damage, damage, owner.AttackGroupMask, way);
    }
}
