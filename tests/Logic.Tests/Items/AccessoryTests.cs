/*
 * Checks two accessories in a running battle: one that leaves a trail of fire and one that turns
 * shots away. The constructor registers the fire projectile and adds the player, each test puts
 * its accessory on through Wear, and Battle.Step then moves the fight on by frames. Results are
 * read from the player, from the shot or from the living projectiles that Fires counts.
 */
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Items;

/// <summary>What a hero wears besides the weapon.</summary>
public sealed class AccessoryTests : BattleTest
{
    private readonly Player player;

    public AccessoryTests()
    {
        Battle.Put(ProjectileDatabase.Instance, 5, new ProjectileData { lifeTime = 1, maxTriggerNum = 0, triggerColliderData = new CircleCollider2DData { radius = FP.Half } });
        player = Battle.AddPlayer(LSVector2.zero);
    }

    [Fact]
    public void FireFollowsWhoeverWalksAndDiesBehind()
    {
        Wear(new AccessoryFireData { fireTrail = 5 });
        Battle.Step(10);
        Assert.Equal(1, Fires());
        // Ten frames of standing still left a single fire; only the change of place brings the
        // second.
        player.Position = new LSVector2(3, 0);
        Battle.Step(2);
        Assert.Equal(2, Fires());
        player.DropEquip(EquipSlotType.Accessory, false);
        // With the accessory off no new fire follows, and 35 frames outlast the fires' lifeTime of
        // 1.
        Battle.Step(35);
        Assert.Equal(0, Fires());
    }

    /// <summary>Nobody could stop him.</summary>
    [Fact]
    public void AGhostLeavesNoFire()
    {
        Wear(new AccessoryFireData { fireTrail = 5 });
        player.ChangeHPDirect(-player.Attr.Hp, false, true, true);
        Battle.Step(90);
        Assert.Equal((true, 0), (player.IsGhost, Fires()));
    }

    [Theory]
    [InlineData(1, 100)]
    [InlineData(0, 90)]
    public void AShotIsTurnedAwayAndChangesSides(int probability, int hp)
    {
        Wear(new AccessoryRefractionData { probability = probability });
        var enemy = Battle.AddDummy(new LSVector2(5, 0));
        Battle.Put(ProjectileDatabase.Instance, 6, new ProjectileData
        {
            inheritType = DamageInheritType.None,
            triggerColliderData = new CircleCollider2DData { radius = FP.Half },
            triggerDamageData = new DamageData { value = 10 },
            maxTriggerNum = 1,
            moveTypes = [new PhysicsMoveData()],
        });
        var damage = TransmitDamageData.Default(enemy, 10);
        var shot = ProjectileDatabase.Instance.Get(6).CreateProjectileByDir(new LSVector2(2, 0), Battle.Room, damage, damage, enemy.AttackGroupMask, LSVector2.left);
        // Stops at the first frame in which the shot has hit or changed its owner, so the checks
        // below see that moment.
        for (var i = 0; i < 60 && !shot.MarkDestroy && shot.Owner == enemy; i++)
        {
            Battle.Step();
        }

        Assert.Equal((hp, probability == 1), (player.Attr.Hp, shot.Owner == player));
        // The attack group has to turn along with the owner: a turned shot counts its former
        // shooter as an enemy, one that hit does not.
        Assert.Equal(probability == 1, Attacker.IsEnemy(shot.AttackGroupMask, enemy.HurtGroup));
        Battle.Step(3);
        // A hit uses up the single trigger that maxTriggerNum allows, so that shot is gone, while
        // the turned one flies on.
        Assert.Equal(probability == 0, shot.MarkDestroy);

        // The shooter's boxes do not follow the shot's new owner into the next room.
        var next = Battle.AddRoom("next");
        player.ReInitPhysics(next);
        Assert.Empty(next.PhysicsWorld.OverlapCircleAll(enemy.Position, FP.One, GameManager.HitboxLayerMask));
    }

    private static int Fires() => DungeonUnitManager.Units.Values.Count(static unit => unit is Projectile { MarkDestroy: false });

    private void Wear(AccessoryData data)
    {
        player.PutOn(Battle.Put(AssetDatabase.Instance, 1, new AssetData { data = data }), false);
        Battle.Step();
    }
}
