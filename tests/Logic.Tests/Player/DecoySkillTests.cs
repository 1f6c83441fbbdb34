/*
 * Checks the portal skill and the likeness skill with data that the tests put into the databases
 * themselves. PortalHero and Hero prepare a hero whose single skill is the one under test; Use
 * then presses the skill in a direction, which takes effect with the next Battle.Step. From there
 * the tests follow Hidden, the position and the hero's dynamicUnitList, which holds the portals or
 * the likeness he has made. A thing must be put into its database before the hero uses the skill
 * that refers to its id.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Players;

/// <summary>The skills by which a hero is elsewhere: a pair of portals, and a likeness.</summary>
public sealed class DecoySkillTests : BattleTest
{
    /// <summary>
    /// These ids are chosen by the tests; the skill data refers to them, and the units are stored
    /// under them.
    /// </summary>
    private const int entrance = 1;
    private const int exit = 2;
    private const int likeness = 3;

    [Fact]
    public void AHeroTravelsThroughThePortalsAndAnyOtherCanFollow()
    {
        var player = PortalHero(2);
        // He stands 3 away from the entrance, so he is not drawn in before the test moves him onto
        // it.
        var mate = Battle.AddHero(new LSVector2(0, 3), 0);
        Use(player);
        Battle.Step(2);
        Assert.True(player.Hidden && player.invincible.IsTrue);
        // He is already at the exit while he is still hidden, so the position alone does not tell
        // that the journey is over.
        Assert.Equal(3, player.Position.x.AsFloat(), 2);

        // Out after half a second; the exit, on which he stands, does not send him back.
        Battle.Step(20);
        Assert.False(player.Hidden || player.invincible.IsTrue || player.blockInput.IsTrue);
        Assert.Equal(3, player.Position.x.AsFloat(), 2);

        mate.Position = LSVector2.zero;
        Battle.Step(3);
        Assert.True(mate.Hidden);
        Battle.Step(60);
        Assert.False(mate.Hidden);
        Assert.Equal(3, mate.Position.x.AsFloat(), 2);
        // The portals were to last 2 seconds. More than eighty steps have passed, at thirty to a
        // second, so both must be gone from the list.
        Assert.Empty(player.dynamicUnitList);
    }

    /// <summary>The first pair is still open where the second lets him out.</summary>
    [Fact]
    public void AJumpBackEndsWhereTheFirstBegan()
    {
        var player = PortalHero(20);
        Use(player);
        Battle.Step(60);
        // From x = 3 he jumps back by 180 degrees to x = 0, where the entrance of the first pair
        // still stands. It must not take him in again and bring him back to 3.
        Use(player, 180);
        Battle.Step(30);
        Assert.Equal((false, 0), (player.Hidden, LSMath.Round(player.Position.x).AsInt()));
    }

    [Fact]
    public void WhoIsOnHisWayFiresAsHeComesOut()
    {
        var player = PortalHero(20);
        TestWeapons.PutBullet(Battle);
        TestWeapons.PutGun(Battle);
        TestWeapons.Take(player, TestWeapons.Gun);
        Use(player);
        Battle.Step(2);
        // Fire is pressed while he is hidden and then stays held. It must not start an attack on
        // the way, but must do so without a new press once he is out.
        player.inputData.holdFire1 = true;
        Battle.Step(10);
        Assert.True(player.Hidden && player.FSM.CurrentState is PlayerIdleState);
        Battle.Step(10);
        Assert.IsType<PlayerWeaponAttackState>(player.FSM.CurrentState);
    }

    /// <summary>What a hero throws leaves him where he is.</summary>
    [Fact]
    public void AShotInAPortalSendsNobody()
    {
        var player = PortalHero(20);
        Use(player);
        Battle.Step(60);
        // He steps aside while the pair, made for 20 seconds, stays open. The shot then starts
        // right on the entrance, so a portal that took the shot for its owner would move him away
        // from y = 3.
        player.Position = new LSVector2(0, 3);
        Battle.Step(60);
        var spark = Battle.Put(ProjectileDatabase.Instance, 1, new ProjectileData { lifeTime = 5, triggerColliderData = new CircleCollider2DData { radius = 0.2f } });
        var damage = player.GetTransmitDamage(false, false);
        spark.CreateProjectileByDir(LSVector2.zero, Battle.Room, damage, damage, player.AttackGroupMask, LSVector2.right);
        Battle.Step(4);
        Assert.Equal((false, 3), (player.Hidden, player.Position.y.AsInt()));
    }

    [Fact]
    public void NobodyIsLostWhenAPortalGoes()
    {
        var player = PortalHero(20);
        Use(player);
        Battle.Step(3);
        Assert.True(player.Hidden);
        var way = (DUPlayerSkillPortal)player.dynamicUnitList[1];
        var other = way.TargetPortal;

        // The portal goes while he is between the two. He must appear again and be able to move,
        // since nothing else would end his journey.
        DungeonUnitManager.Destroy(way);
        Battle.Step();
        Assert.False(player.Hidden || player.blockMove.IsTrue);
        // The portal that is left has lost its partner, so it must not hide him on a way without
        // an end.
        other.Teleport(player);
        Assert.False(player.Hidden);
    }

    [Fact]
    public void PortalsCanTakeDebuffsAway()
    {
        var player = PortalHero(20);
        // Both last 99 seconds, so neither can run out by itself during the test.
        Battle.Put(BuffDatabase.Instance, 1, new DeBuffConfuseData { type = BuffType.Debuff, duration = 99 });
        Battle.Put(BuffDatabase.Instance, 2, new DeBuffConfuseData { type = BuffType.Debuff, duration = 99 });
        player.AttachBuff(1, default, default);
        player.AttachBuff(2, default, default);
        player.onCreatePlayerSkillPortal += static portal => portal.SetClearDebuff(true, 1);
        Use(player);
        Battle.Step(2);
        // One debuff may be cleared. Of the two, the one attached first is left.
        Assert.Equal(1, Assert.Single(player.BuffContainer.GetAllBuff()).ConfigData.DataId);
    }

    [Fact]
    public void MonstersTakeTheLikenessForTheHero()
    {
        Battle.Put(DynamicUnitDatabase.Instance, likeness, new DUPlayerSkillPhantasmData
        {
            hpRatio = FP.Half,
            existTime = 5,
            appearAhead = 0.1f,
            hurtCollider = new CircleCollider2DData { radius = FP.Half },
        });
        var player = Hero(new PlayerSkillPhantasmStateData { phantasm = likeness, duration = 2, moveDistance = 2 });
        Use(player);
        Battle.Step(6);
        Assert.False(player.CanBeMonsterAimTarget);
        var decoy = Assert.IsType<DUPlayerSkillPhantasm>(Assert.Single(player.dynamicUnitList));
        // The hero has gone 2 ahead while the likeness stays at the start, with 50 life by its
        // hpRatio of one half.
        Assert.Equal((50, 0, 2), (decoy.Hp, decoy.Position.x.AsInt(), player.Position.x.AsInt()));

        var deaths = 0;
        decoy.onPhantasmDead += _ => deaths++;
        Battle.Step(60);
        Assert.True(player.CanBeMonsterAimTarget);
        var info = AttackInfo.Default(default);
        // Each hit takes 49. The first leaves 1 of 50, the second kills, and the third strikes
        // what is already dead and must not report another death.
        info.damage = new Damage(player, player) { value = 49 };
        decoy.ReceiveDamage(info);
        Assert.False(decoy.IsDead);
        decoy.ReceiveDamage(info);
        decoy.ReceiveDamage(info);
        // These 150 steps also outlast the existTime of 5 seconds, so running out of time must not
        // count as a second death either.
        Battle.Step(150);
        Assert.Equal((1, true), (deaths, decoy.MarkDestroy));
    }

    private Player PortalHero(FP duration)
    {
        var portal = new DUPlayerSkillPortalData { duration = duration, triggerCollider = new CircleCollider2DData { radius = FP.Half } };
        Battle.Put(DynamicUnitDatabase.Instance, entrance, portal);
        Battle.Put(DynamicUnitDatabase.Instance, exit, portal);
        return Hero(new PlayerSkillTeleportStateData { portal1 = entrance, portal2 = exit });
    }

    /// <summary>
    /// Replaces the skills in his states by this one, so that a press of the skill button cannot
    /// start another.
    /// </summary>
    private Player Hero(PlayerSkillStateData skill) => Battle.AddPlayer(LSVector2.zero, changeStates: states => states.skills = [skill]);

    /// <summary>
    /// Writes the input and nothing more; the caller has to step the battle. Degree 0 points to the
    /// right, 180 to the left.
    /// </summary>
    private static void Use(Player player, int degree = 0)
    {
        player.inputData.skillDown = true;
        player.inputData.skillDirDegree = degree;
    }
}
