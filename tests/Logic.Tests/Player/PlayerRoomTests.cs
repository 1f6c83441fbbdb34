/*
 * Covers what ties a player to a room: moving between rooms with his bodies, orbiting projectiles
 * and exploration record, choosing among things within reach, and selling loot by holding a
 * button. Contacts are found by the physics while the battle steps, so the tests step after
 * placing or moving something and before they ask what is in reach. Lever is a small interactable
 * that counts its uses, so that the choice can be seen without a real machine. The selling tests
 * add a player of their own at the origin, beside the one from the constructor.
 */
using System.Linq;
using CustomEvents;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Players;

public sealed class PlayerRoomTests : BattleTest
{
    private readonly Player player;

    public PlayerRoomTests() => player = Battle.AddPlayer(LSVector2.zero);

    [Fact]
    public void AHeroTakesItsBodiesIntoTheNextRoom()
    {
        var hunter = Battle.AddDummy(new LSVector2(3, 0));
        hunter.AimTarget = player;
        var next = Battle.AddRoom("next");
        next.CurrentState = DungeonRoomState.Active;
        // Listening has to begin before the move, or the first change to invincible would be
        // missed.
        var told = TestBattle.Hear<ActorInvincible>(player);
        player.Attr.SetVitality(80, false);
        next.ChangePhysicsWorld(player, next);
        Assert.Equal((next, LSVector2.zero), (player.Scene, player.Position));
        // A monster left behind must let go of him, or it would go on aiming at somebody in
        // another room.
        Assert.Null(hunter.AimTarget);
        Assert.Empty(Battle.Room.players);
        Assert.Equal([player], next.players);
        Assert.Equal(0, Bodies(Battle.Room));
        // Both of his bodies have to leave the old physics world and arrive in the new one; one
        // left behind could still be hit there.
        Assert.Equal(2, Bodies(next));
        Assert.Equal(0, player.Attr.Vitality);
        Assert.Equal(["room", "next"], player.ExploredScenes.Select(scene => scene.nameKey));

        // A second of peace in a room that is fought in.
        Battle.Step(25);
        Assert.True(player.invincible.IsTrue);
        Battle.Step(10);
        player.ReadEvent();
        Assert.False(player.invincible.IsTrue);
        Assert.Equal([true, false], told.Select(change => change.invincible));

        // He stands at the origin before and after the move, so the same circle finds his bodies
        // in either room.
        int Bodies(Scene room) => room.PhysicsWorld.OverlapCircleAll(LSVector2.zero, 1, -1).Count(collider => collider.GetInParent<Player>() == player);
    }

    public static TheoryData<ProjectileMovementData> Orbits =>
    [
        new CircleMoveData { followOwner = true },
        new CircleAndTraceMoveData { traceSpeed = 6, traceAngularSpeed = 720 },
    ];

    [Theory]
    [MemberData(nameof(Orbits))]
    public void WhatCirclesAHeroStrikesInTheNextRoomToo(ProjectileMovementData orbit)
    {
        var enemy = Battle.AddDummy(LSVector2.right);
        var before = Battle.AddRoom("before");
        // He moves away first, so that the projectile is made in another room than the one the
        // enemy stands in.
        before.ChangePhysicsWorld(player, before);
        var bullet = TestWeapons.PutBullet(Battle);
        (bullet.collisionType, bullet.moveTypes) = (ProjectileCollisionType.Rocket, [orbit]);
        var damage = TransmitDamageData.Default(player, 7);
        bullet.CreateProjectileByDir(player.Position, before, damage, damage, player.AttackGroupMask, LSVector2.left);
        Battle.Step(2);
        // The projectile has to come along with its owner. The enemy then loses 7 of 100 a single
        // time within the forty steps.
        Battle.Room.ChangePhysicsWorld(player, Battle.Room);
        Battle.Step(40);
        Assert.Equal(93, enemy.Attr.Hp);
    }

    [Fact]
    public void TheNewestThingInReachIsUsedFirst()
    {
        // The two levers lie to either side of him and both are in reach from the origin. The
        // steps between the placements make one contact newer than the other.
        var first = Place(new LSVector2(0.3f, 0));
        Battle.Step(2);
        var second = Place(new LSVector2(-0.3f, 0));
        Battle.Step(2);
        Press();
        Assert.Equal((0, 1), (first.Uses, second.Uses));
        // Now the first lever is 0.2 away and the second 0.8, so the choice falls back to the
        // older contact that is still touched.
        player.Position = new LSVector2(0.5f, 0);
        Battle.Step(2);
        Assert.Same(first, player.InteractItem);
        Press();
        Assert.Equal((1, 1), (first.Uses, second.Uses));
        player.Position = new LSVector2(4, 0);
        Battle.Step(2);
        Assert.Null(player.InteractItem);

        void Press()
        {
            player.inputData.interactDown = true;
            Battle.Step();
        }
    }

    /// <summary>A weapon beside a machine that has done its work, say.</summary>
    [Fact]
    public void WhatIsSpentHidesNothingThatCanBeUsed()
    {
        var first = Place(new LSVector2(0.3f, 0));
        Battle.Step(2);
        var spent = Place(new LSVector2(-0.3f, 0));
        spent.IsSpent = true;
        Battle.Step(2);
        // The newer contact cannot be used, so it must not cover the older one that can.
        Assert.Same(first, player.InteractItem);
        player.Position = new LSVector2(-0.5f, 0);
        Battle.Step(2);
        // Where nothing usable is in reach, the spent thing is still the one reported.
        Assert.Same(spent, player.InteractItem);
    }

    /// <summary>
    /// The template has to be registered before the unit is created, because the unit is looked up
    /// by that name.
    /// </summary>
    private Lever Place(LSVector2 position)
    {
        Battle.PutTemplate("lever", new LeverData());
        return DungeonUnitManager.CreateUnitByName<Lever>(position, Battle.Room, "lever");
    }

    /// <summary>Something may come to lie before him while he holds the button.</summary>
    [Theory]
    [InlineData(false, 110, true)]
    [InlineData(true, 100, false)]
    public void OnlyWhatAHeroBeganToSellIsSold(bool anotherComes, int coins, bool sold)
    {
        var player = Battle.AddPlayer(LSVector2.zero);
        // Half of a price of 20 is 10, so a sale takes him from 100 coins to 110.
        GameManager.Instance.commonUnlockData.SellAssetUnitAnyWhere = FP.Half;
        var first = Lay();
        Battle.Step(2);
        player.inputData.sellDown = true;
        Battle.Step(15);
        // Laid down in the middle of the hold. The sale of the first thing must then come to
        // nothing, and must not pass to the newcomer either.
        var second = anotherComes ? Lay() : null;
        Battle.Step(30);
        Assert.Equal((coins, sold, false), (player.Attr.Coins, first.MarkDestroy, second is { MarkDestroy: true }));

        AssetUnit Lay() => new AssetData { data = new BombModData { price = 20 } }.CreateAssetUnit(LSVector2.zero, Battle.Room, null, null, null);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoLetsGoOfTheButtonSellsNothingThoughHeIsFrozenThen(bool frozen)
    {
        var player = Battle.AddPlayer(LSVector2.zero);
        GameManager.Instance.commonUnlockData.SellAssetUnitAnyWhere = FP.Half;
        var loot = new AssetData { data = new BombModData { price = 20 } }.CreateAssetUnit(LSVector2.zero, Battle.Room, null, null, null);
        Battle.Step(2);
        player.inputData.sellDown = true;
        Battle.Step(5);
        // Makes sure that a sale is under way before the button is let go; otherwise the test
        // would pass without testing anything.
        Assert.True(player.SellingProgress >= FP.Zero);
        player.FSM.IsPause = frozen;
        // The release arrives while his state machine may be paused and must not be lost. The
        // sixty steps afterwards are more than the 45 in which the test above completes a sale.
        player.inputData.sellUp = true;
        Battle.Step(5);
        player.FSM.IsPause = false;
        Battle.Step(60);
        Assert.False(loot.MarkDestroy);
    }

    private sealed class LeverData : PrefabData;

    private sealed class Lever : InteractableDungeonUnit
    {
        public int Uses { get; private set; }

        public bool IsSpent { get; set; }

        public override bool CanUse(Player player) => !IsSpent;

        public override void Awake()
        {
            base.Awake();
            // The trigger is what the hero's body touches; without it the lever would never come
            // into reach.
            AddCollider(new CircleCollider2DData { radius = 0.25f, isTrigger = true, layer = GameManager.TriggerLayer }, null);
        }

        public override void Interacted(Player user) => Uses++;
    }
}
