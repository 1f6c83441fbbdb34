/*
 * Tests the things that heroes and monsters put into a room: healing ground, stopped time, totems,
 * a drone, a snowball and props. Each test adds an owner, creates the unit through Spawn, which
 * passes on the owner's attack group and a damage of 10, then lets frames pass and reads counters,
 * positions, hit points or MarkDestroy. Durations, counts and radii are given in the test's own
 * data records, so they have to be matched with the number of frames stepped. Heroes and dummies
 * begin with 100 hit points, so a change of -50 leaves 50.
 */
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Units;

public sealed class SpawnedUnitTests : BattleTest
{
    /// <summary>
    /// Shared by many records below as trigger, attack, platform or hurt collider, so a change to
    /// it reaches them all. Its radius of 1 decides who counts as near: a unit at (5, 5) is well
    /// outside a place at zero.
    /// </summary>
    private static readonly CircleCollider2DData near = new() { layer = GameManager.HitboxLayer, radius = 1 };

    private T Spawn<T>(DungeonUnit owner, DynamicUnitData data, LSVector2 position) where T : DynamicUnit =>
        (T)data.CreateDynamicUnit(position, Battle.Room, owner.AttackGroupMask, TransmitDamageData.Default(owner, 10));

    [Fact]
    public void HealingGroundHealsItsOwnSideUntilItIsUsedUp()
    {
        var player = Battle.AddPlayer(LSVector2.zero);
        var monster = Battle.AddDummy(LSVector2.zero);
        player.ChangeHPAndGoToAlive(-50, false, false, false);
        monster.ChangeHPAndGoToAlive(-50, false, false, false);
        // Four times 2 makes 8 points: the player ends at 58, the monster on the same spot stays
        // at 50, and the spent ground is gone.
        var area = Spawn<DURecoverHPArea>(player, new DURecoverHPAreaData { count = 4, changeHP = 2 }, LSVector2.zero);

        Battle.Step(150);

        Assert.Equal(58, player.Attr.Hp);
        Assert.Equal(50, monster.Attr.Hp);
        Assert.True(area.MarkDestroy);
    }

    [Fact]
    public void HealingGroundHealsAFriendWhenItsOwnerHasGoneOn()
    {
        var player = Battle.AddPlayer(LSVector2.zero);
        var friend = Battle.AddPlayer(LSVector2.zero);
        friend.ChangeHPAndGoToAlive(-50, false, false, false);
        Spawn<DURecoverHPArea>(player, new DURecoverHPAreaData { count = 4, changeHP = 2 }, LSVector2.zero);
        Battle.Step(5);
        var next = Battle.AddRoom("next");
        // The owner moves to another room's physics world. The ground stays behind and must still
        // give the friend its full 8 points.
        next.ChangePhysicsWorld(player, next);

        Battle.Step(150);

        Assert.Equal(58, friend.Attr.Hp);
    }

    /// <summary>It comes back every ten seconds: ghosts would rise by themselves, and whoever cares to wait would be healed.</summary>
    [Theory]
    [InlineData(DungeonRoomState.Active, 58)]
    [InlineData(DungeonRoomState.Cleaned, 50)]
    public void AGhostsLightHealsTheLivingWhereTheyFight(DungeonRoomState room, int hp)
    {
        var player = Battle.AddPlayer(LSVector2.zero);
        player.Scene.CurrentState = room;
        player.ChangeHPAndGoToAlive(-50, false, false, false);
        var ghost = Battle.AddPlayer(LSVector2.zero);
        ghost.LiveState = ActorLiveState.Dead;
        Spawn<DURecoverHPArea>(ghost, new DURecoverHPAreaData { count = 4, changeHP = 2, ofGhost = true }, LSVector2.zero);

        Battle.Step(150);

        // The living hero gains 4 times 2 points only while the room is Active. The ghost's own
        // rescue points must stay at 0 in both cases, though he stands in the light.
        Assert.Equal((hp, 0), (player.Attr.Hp, ghost.Attr.currentResuceHP));
    }

    [Fact]
    public void WhoeverComesIntoStoppedTimeIsHeldUntilTheLastPlaceEnds()
    {
        var player = Battle.AddPlayer(new LSVector2(5, 5));
        var monster = Battle.AddDummy(LSVector2.zero);
        Spawn<DUTimePause>(player, new DUTimePauseData { duration = 1, actorType = 1 << (int)ActorType.Monster, triggerCollider = near }, LSVector2.zero);
        // This place names no actor type and still holds the monster. Both places count at frame
        // 20; at frame 40 the longer one must still hold it; by frame 70 the count is back to 0
        // and it can move.
        Spawn<DUTimePause>(player, new DUTimePauseData { duration = 2, triggerCollider = near }, LSVector2.zero);

        Battle.Step(20);
        Assert.Equal(2, monster.TimePauseCount);
        Assert.False(monster.CurrentCrowdControl.canMove);
        Battle.Step(20);
        Assert.False(monster.CurrentCrowdControl.canMove);
        Battle.Step(30);
        Assert.Equal(0, monster.TimePauseCount);
        Assert.True(monster.CurrentCrowdControl.canMove);
        Assert.True(player.CurrentCrowdControl.canMove);
    }

    /// <summary>Two that stand side by side would fill the room with what they copy from each other.</summary>
    [Fact]
    public void EachBowlDoublesLootButNoBowlDoublesACopy()
    {
        const int coin = 21;
        var player = Battle.AddPlayer(new LSVector2(7, 7));
        var loot = Battle.Put(AssetDatabase.Instance, coin, new AssetData { data = new DirectUseItemData() });
        var bowl = new DUTotemData { duration = 20, triggerCollider = new CircleCollider2DData { layer = GameManager.MoveBoxLayer, radius = 3 }, triggerAssets = [coin], effects = [new EffectCopyAssetData { dropRadius = 1 }] };
        Spawn<DUTotem>(player, bowl, LSVector2.zero);
        // Both bowls reach the loot at zero, as their radius is 3 and they stand one apart. The
        // original and one copy from each make 3; doubled copies would make more.
        Spawn<DUTotem>(player, bowl, LSVector2.right);
        Battle.Step(30);
        EffectDropAsset.Throw(loot, LSVector2.zero, FP.One, Battle.Room);
        Battle.Step(150);
        Assert.Equal(3, Battle.Room.allAssetUnit.Count);
    }

    [Theory]
    [InlineData(2, 2)]
    [InlineData(5, 4)]
    [InlineData(9, 0)]
    public void DroneEasesInHurriesAndJumps(int distance, float afterASecond)
    {
        var player = Battle.AddPlayer(LSVector2.zero);
        var drone = Spawn<DUUAV>(player, new DUUAVData { duration = 20 }, LSVector2.zero);
        Battle.Step();
        var home = drone.TargetPointPosition;
        drone.BodyPosition = home + new LSVector2(distance, 0);
        drone.ResetSlowFollow();

        // What is left of the way is read after one frame, or after eight for the distance of 5: 2
        // has barely shrunk, 5 is down to about 4, and 9 has been jumped at once.
        Battle.Step(distance == 5 ? 8 : 1);

        var left = LSVector2.Distance(drone.BodyPosition, home).AsFloat();
        Assert.InRange(left, afterASecond - 0.2f, afterASecond + 0.1f);
    }

    [Fact]
    public void SnowballGrowsHitsOnceUntilItTurnsAndBurstsInTheEnd()
    {
        var monster = Battle.AddDummy(new LSVector2(0, 3));
        var player = Battle.AddPlayer(new LSVector2(0, -2));
        var ball = Spawn<DURollSnowBall>(
            monster,
            new DURollSnowBallData
            {
                lifeTime = 8,
                attackCollider = near,
                attackDmg = new DamageData { value = 7 },
                moveCollider = new BoxCollider2DData { layer = GameManager.MoveBoxLayer, size = LSVector2.one },
            },
            LSVector2.zero);

        // Away from the player first, then back from the wall.
        Battle.Step(15);
        Assert.True(ball.Position.y > FP.One);
        Assert.Equal(100, player.Attr.Hp);
        Battle.Step(105);
        // One hit of 7, the value of attackDmg and not the 10 that Spawn passes on. A second hit
        // on the same way would leave 86.
        Assert.Equal(93, player.Attr.Hp);
        Assert.True(ball.Scale > 2);
        Battle.Step(130);
        Assert.True(ball.MarkDestroy);
    }

    /// <summary>Heroes cannot break it, and it may stand in the only way on.</summary>
    [Fact]
    public void AMonstersPropGoesWithTheMonster()
    {
        var monster = Battle.AddDummy(new LSVector2(0, 3));
        var prop = Spawn<DUTimeObstacle>(monster, new DUTimeObstacleData { platformCollider = near, hurtCollider = near }, LSVector2.zero);
        Battle.Step(60);
        Assert.False(prop.MarkDestroy);

        // The prop has stood for 60 frames and its record sets no duration, so its end within two
        // frames of this call comes from the loss of its owner.
        DungeonUnitManager.Destroy(monster);
        Battle.Step(2);
        Assert.True(prop.MarkDestroy);
    }

    [Fact]
    public void TotemActsOnThoseNearItAndBreaksUnderBlows()
    {
        Battle.PutActions(9, (FP)0.3f, "rise", "stand", "fall");
        var player = Battle.AddPlayer(new LSVector2(5, 5));
        var tally = new TallyData();
        var totem = Spawn<DUTotem>(
            player,
            new DUTotemData
            {
                duration = 20,
                interval = 1,
                triggerTime = 2,
                canBeAttack = true,
                attackCount = 2,
                triggerType = 1 << (int)ActorType.Player,
                triggerCollider = near,
                effects = [tally],
                spawnAction = "9/rise",
                idleAction = "9/stand",
                deadAction = "9/fall",
            },
            LSVector2.zero);
        Battle.Step(60);
        Assert.Equal(0, tally.Done);

        // At most twice, a second apart, while the hero stays.
        player.Position = LSVector2.zero;
        Battle.Step(45);
        Assert.Equal(1, tally.Done);
        Battle.Step(90);
        Assert.Equal(2, tally.Done);
        player.Position = new LSVector2(5, 5);
        // Leaving undoes the effect once, although it was done twice.
        Battle.Step(3);
        Assert.Equal(1, tally.Undone);

        // Whoever stays until the end is let go as well.
        player.Position = LSVector2.zero;
        // Coming back starts the count towards triggerTime anew, so two more make 4 in the end.
        Battle.Step(45);
        // With an attackCount of 2 the first blow leaves the totem standing and the second breaks
        // it. The frames after the second give the fall action of 0.3 s time to end.
        totem.ReceiveDamage(default);
        Battle.Step(30);
        Assert.False(totem.MarkDestroy);
        totem.ReceiveDamage(default);
        Battle.Step(30);
        Assert.True(totem.MarkDestroy);
        Assert.Equal((4, 2), (tally.Done, tally.Undone));
    }

    [Fact]
    public void ATotemGoesByWhereTheHeroStandsNotByWhatHePutsThere()
    {
        Battle.PutActions(9, (FP)0.1f, "stand");
        var player = Battle.AddPlayer(LSVector2.zero);
        player.ChangeHPAndGoToAlive(-50, false, false, false);
        var tally = new TallyData();
        var data = new DUTotemData { duration = 20, triggerType = 1 << (int)ActorType.Player, triggerCollider = near, hurtBoxCollider = near, spawnAction = "9/stand", idleAction = "9/stand", effects = [tally] };
        Spawn<DUTotem>(player, data, LSVector2.zero);
        var spring = Spawn<DURecoverHPArea>(player, new DURecoverHPAreaData { changeHP = 1, range = 1 }, new LSVector2(5, 5));

        // His other things come to both, and go again.
        var others = new[] { LSVector2.zero, new LSVector2(5, 5) }.Select(place => Spawn<DUTotem>(player, new DUTotemData { duration = 1, triggerCollider = near, hurtBoxCollider = near, spawnAction = "9/stand", idleAction = "9/stand", deadAction = "9/stand" }, place)).ToArray();
        Battle.Step(60);
        Assert.All(others, static other => Assert.True(other.MarkDestroy));
        // The short-lived totems bring hurt boxes of the hero's side into both places and take
        // them out again. If they counted as him, the spring would have healed him from afar or
        // the effect would have been undone.
        Assert.Equal((1, 0, 50), (tally.Done, tally.Undone, player.Attr.Hp));
        player.Position = new LSVector2(5, 5);
        Battle.Step(40);
        // Only his own walk from one place to the other undoes the first effect and starts the
        // healing.
        Assert.Equal(1, tally.Undone);
        Assert.True(player.Attr.Hp > 50);
        Assert.False(spring.MarkDestroy);
    }

    /// <summary>A mirror shoots along with a gun, and sends something for the blows of a blade.</summary>
    [Theory]
    [InlineData(TestWeapons.Gun, TestWeapons.Bullet)]
    [InlineData(TestWeapons.Blade, 2)]
    public void AMirrorAttacksAlong(int weapon, int shot)
    {
        TestWeapons.PutBullet(Battle);
        TestWeapons.PutBullet(Battle, 2);
        TestWeapons.PutGun(Battle);
        TestWeapons.PutBlade(Battle);
        Battle.PutActions(9, (FP)0.1f, "stand");
        var player = Battle.AddPlayer(LSVector2.zero);
        TestWeapons.Take(player, weapon);
        Mirror();
        Battle.Step(10);
        // The gun's own bullet and the mirror's copy make 2. The blade fires nothing itself, so
        // its 1 is the projectile with id 2 that the mirror sends.
        Assert.Equal(weapon == TestWeapons.Gun ? 2 : 1, ShotsOf(shot));
        Battle.Step(60);
        // The mirror's two seconds are over by now: the gun is down to its own bullet and the
        // blade to none.
        Assert.Equal(weapon == TestWeapons.Gun ? 1 : 0, ShotsOf(shot));

        // For a friend too, whatever its owner does meanwhile.
        var friend = Battle.AddPlayer(LSVector2.zero);
        TestWeapons.Take(friend, TestWeapons.Gun);
        Mirror();
        Battle.Step(10);
        friend.inputData.fire1Down = true;
        Battle.Step(8);
        // Both shots carry 20, so the copy has the damage of the friend's own shot, though the
        // mirror belongs to the player, who does not fire now.
        Assert.Equal([20, 20], DungeonUnitManager.FindUnitsByType<Projectile>(Battle.Room).Select(static projectile => projectile.SourceSetDamageData.value));

        void Mirror() => Spawn<DUTotem>(
            player,
            new DUTotemData { duration = 2, triggerType = 1 << (int)ActorType.Player, triggerCollider = near, spawnAction = "9/stand", idleAction = "9/stand", effects = [new EffectCopyPlayerWeaponProjectileData { blowProjectile = 2 }] },
            new LSVector2(-1, 0));

        // Counts the shots of one id 8 frames after the button goes down, then waits 60 frames so
        // that the bullets, which live one second, are gone before the next count.
        int ShotsOf(int id)
        {
            player.inputData.fire1Down = true;
            Battle.Step(8);
            player.inputData.fire1Down = false;
            var shots = DungeonUnitManager.FindUnitsByType<Projectile>(Battle.Room).Count(projectile => projectile.Data.DataId == id);
            Battle.Step(60);
            return shots;
        }
    }
}
