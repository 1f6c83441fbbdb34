using System;
using System.Linq;
using System.Numerics;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using Xunit;

namespace Brindlex.Tests;

/// <summary>Shots, beams, lightning and what bursts.</summary>
public sealed class ShotDisplayTests : ShownUnits
{
    private const int Clinging = 35;
    private const int Passing = 31;

    [Fact]
    public void AnEffectThatEndedIsNotTakenFromItsNextPlace()
    {
        var display = Show<AssetUnitDisplay>(AssetDatabase.Instance.Get(21).CreateAssetUnit(LSVector2.one, battle.Room, null, null, null), "Templates/asset_template");
        var on = new ShowFXOnBody { show = true, effectID = Passing };
        var dust = display.ShowFXOnBody(on).obj;
        Assert.Same(display.displayObj.Transform, dust.Transform.Parent);

        // It ends, and the next dust elsewhere takes the same object before the display has looked.
        ResourceCacheManager.Instance.DeSpawnOrDestroyGameObject(dust);
        Assert.Same(dust, GameManager.Instance.ShowEffect(Vector3.One, Passing, LSVector2.zero));
        display.ShowFXOnBody(on with { show = false });
        Assert.True(dust.ActiveSelf);

        var fire = display.ShowFXOnBody(on with { effectID = Clinging, uniqueID = "a" }).obj;
        var other = display.ShowFXOnBody(on with { effectID = Clinging, uniqueID = "b" }).obj;
        display.ShowFXOnBody(new ShowFXOnBody { effectID = Clinging, uniqueID = "a" });
        Assert.False(fire.ActiveSelf);
        Assert.True(other.ActiveSelf);
    }

    [Theory]
    [InlineData(FaceDirection.Up, true)]
    [InlineData(FaceDirection.Down, false)]
    public void ABeamLiesBehindAMonsterThatTurnsItsBackAndOutlivesIt(FaceDirection face, bool behind)
    {
        var displays = DungeonUnitDisplayManager.Instance;
        displays.Init();
        var jar = DungeonUnitManager.CreateMonsterByData(LSVector2.one, battle.Room, MonsterDatabase.Instance.Get(106));
        jar.FaceDir = face;
        Pass();
        var beam = LaserDatabase.Instance.Get(51).CreateLaser(LSVector2.one, battle.Room, jar, LSVector2.up, default);
        Pass();
        var body = displays.GetDisplayById<ActorDisplay>(jar.UnitId).actorRender.Group;
        Assert.Equal(behind, displays.GetDisplayById<LaserDisplay>(beam.UnitId).GetComponentInParent<SortingGroup>().SortingOrder < body.SortingOrder);

        // Those of a drone burn on.
        beam.CurrenState = Laser.LaserState.Attacking;
        DungeonUnitManager.Destroy(jar);
        battle.Step();
        Pass();
        Assert.True(displays.GetDisplayById<LaserDisplay>(beam.UnitId).attackLine.GameObject.ActiveInHierarchy);
        displays.DeInit();

        static void Pass()
        {
            OVEvent.ViewLayerEvent.Update();
            DungeonUnitDisplayManager.Instance.OnUpdate();
            App.Step(0.1f);
        }
    }

    [Fact]
    public void WhatLiesAtABeamsEndsPointsAlongIt()
    {
        var hero = battle.AddHero(LSVector2.zero, 0);
        var data = LaserDatabase.Instance.Get(LaserDatabase.Instance.objects.Keys.First());
        var laser = data.CreateLaser(LSVector2.one, battle.Room, hero, LSVector2.up, hero.GetTransmitDamage(false, false));
        var display = Show<LaserDisplay>(laser, data.displayPath);
        laser.CurrenState = Laser.LaserState.Prepare;
        App.Step(0.1f);
        Assert.Equal((90, 1, 1), (MathF.Round(display.prepareEndFx.Rotation), display.prepareStartFx.Position.X, display.prepareStartFx.Position.Y));
        Assert.True(display.prepareLine.To.Y > 1);
    }

    /// <summary>Two kinds of shot with the same picture.</summary>
    [Theory]
    [InlineData(213)]
    [InlineData(214)]
    public void TheMarkOfAThrowIsFullWhenItLands(int kind)
    {
        var thrower = battle.AddHero(LSVector2.zero, 0);
        var data = ProjectileDatabase.Instance.Get(kind);
        var damage = thrower.GetTransmitDamage(false, false);
        var display = Show<ProjectileDisplay>(data.CreateProjectileByPoint(LSVector2.zero, battle.Room, damage, damage, thrower.AttackGroupMask, LSVector2.one), data.displayPath);
        var core = display.targetPointMark.Transform.FindDeep("core");
        for (var half = 1; half <= 2; half++)
        {
            for (var i = 0; i < 10; i++)
            {
                App.Step(data.lifeTime.AsFloat() / 20);
            }

            Assert.Equal(0.45f * half, core.LocalScale.X, 0.02f);
        }
    }

    /// <summary>Whoever looks at his feet sees whether he stands in it.</summary>
    [Fact]
    public void PoolsActWhereTheyAreDrawn()
    {
        var hero = battle.AddHero(LSVector2.one * 3, 0);
        var damage = hero.GetTransmitDamage(false, false);
        var pools = ProjectileDatabase.Instance.objects.Keys.Select(ProjectileDatabase.Instance.Get).Where(static data => data is PoolData or FirePoolData).ToArray();
        Assert.NotEmpty(pools);
        Assert.All(pools, data =>
        {
            var pool = data.CreateProjectileByDir(LSVector2.zero, battle.Room, damage, damage, hero.AttackGroupMask, LSVector2.down);
            battle.Step(30);
            var picture = Show<ProjectileDisplay>(pool, data.displayPath).Transform.FindDeep("picture").Position;
            var bound = pool.Collider.GetBound();
            Assert.Equal((picture.X, picture.Y), (((bound.LowerBound.x + bound.UpperBound.x) / 2).AsFloat(), ((bound.LowerBound.y + bound.UpperBound.y) / 2).AsFloat()), static (a, b) => Math.Abs(a.Item1 - b.Item1) + Math.Abs(a.Item2 - b.Item2) < 0.05f);
            DungeonUnitManager.Destroy(pool);
        });
    }

    /// <summary>A cart, a whirlwind and a light out of a grave; others turn along their way.</summary>
    [Theory]
    [InlineData(738, 0)]
    [InlineData(903, 0)]
    [InlineData(615, 0)]
    [InlineData(1, 180)]
    public void WhatStandsUprightDoesSoAlsoOnItsWayToTheLeft(int kind, float turn)
    {
        var thrower = battle.AddHero(LSVector2.zero, 0);
        var data = ProjectileDatabase.Instance.Get(kind);
        var damage = thrower.GetTransmitDamage(false, false);
        var shot = data.CreateProjectileByPoint(LSVector2.zero, battle.Room, damage, damage, thrower.AttackGroupMask, LSVector2.left);
        battle.Step();
        var display = Show<ProjectileDisplay>(shot, data.displayPath);
        Assert.Equal(180, MathF.Abs(shot.Transform.rotation.AsFloat()), 0.1f);
        Assert.Equal(turn, MathF.Abs(display.Transform.FindDeep("picture").Rotation), 0.1f);
    }

    /// <summary>So much passes between two pictures while a run that was left is played again unseen.</summary>
    [Fact]
    public void AShotThatFliesAgainBeforeItsEndIsSeenHasOnePicture()
    {
        var displays = DungeonUnitDisplayManager.Instance;
        displays.Init();
        var shot = Fire();
        OVEvent.ViewLayerEvent.Update();
        displays.OnUpdate();
        Assert.Equal([shot.UnitId], displays.GetDict().Keys);
        DungeonUnitManager.Destroy(shot);
        for (var i = 0; i < 100; i++)
        {
            battle.Step();
        }

        Assert.Same(shot, Fire());
        OVEvent.ViewLayerEvent.Update();
        displays.OnUpdate();
        Assert.Equal([shot.UnitId], displays.GetDict().Keys);
        displays.DeInit();

        Projectile Fire() => ProjectileDatabase.Instance.Get(213).CreateProjectileByPoint(LSVector2.zero, battle.Room, default, default, 0, LSVector2.one);
    }

    [Fact]
    public void WhatTakesTheDisplayOfSomethingFastDoesNotSlide()
    {
        var displays = DungeonUnitDisplayManager.Instance;
        displays.Init();
        var coin = Drop();
        var display = displays.GetDict()[coin.UnitId];
        for (var i = 1; i < 5; i++)
        {
            coin.Position += LSVector2.right;
            Pass();
        }

        DungeonUnitManager.Destroy(coin);
        Pass();
        coin = Drop();
        Pass();
        Assert.Same(display, displays.GetDict()[coin.UnitId]);
        Assert.Equal(coin.Position.ToVector(), display.Position);
        displays.DeInit();

        AssetUnit Drop()
        {
            var unit = AssetDatabase.Instance.Get(21).CreateAssetUnit(LSVector2.one, battle.Room, null, null, null);
            Pass();
            return unit;
        }

        void Pass()
        {
            battle.Step();
            OVEvent.ViewLayerEvent.Update();
            displays.OnUpdate();
            App.Step(1 / 30f);
        }
    }

    [Fact]
    public void LightningOnSomebodyWhoIsGoneAlreadyGoesNowhere()
    {
        var player = battle.AddHero(LSVector2.zero, 0);
        var flash = (DULightningChain)DynamicUnitDatabase.Instance.Get(1).CreateDynamicUnit(LSVector2.one, battle.Room, player.AttackGroupMask, player.GetTransmitDamage(false, false));
        var display = Show<DULightningChainDisplay>(flash, "Displays/units/lightning");
        App.Step(0.01f);
        Assert.Equal((true, false), (flash.Show, display.chain.GameObject.ActiveSelf));
    }

    /// <summary>A flash lives for one step of the simulation; where two of them share a picture it is over before it could be drawn.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void LightningIsSeenHoweverSlowThePictureIs(int stepsInAPicture)
    {
        var displays = DungeonUnitDisplayManager.Instance;
        displays.Init();
        DULightningChainDisplay display = null;
        OVEvent.ViewLayerEvent.Connect<OnUnitCreate>(e => display = displays.GetDisplayById<DULightningChainDisplay>(e.unit.UnitId) ?? display);
        var player = battle.AddHero(LSVector2.zero, 0);
        var target = DungeonUnitManager.CreateMonsterByData(LSVector2.one, battle.Room, MonsterDatabase.Instance.Get(11));
        Show();

        // The second takes over the object of the first.
        for (var flashes = 0; flashes < 2; flashes++)
        {
            LogicTimer.Get().Start(0.01f, _ =>
            {
                var flash = (DULightningChain)DynamicUnitDatabase.Instance.Get(1).CreateDynamicUnit(LSVector2.zero, battle.Room, player.AttackGroupMask, player.GetTransmitDamage(false, false));
                (flash.LastTargetID, flash.NowTargetID) = (player.UnitId, target.UnitId);
            });
            Show();
            Show();
            Assert.True(display.chain.GameObject.ActiveInHierarchy);
            for (var i = 0; i < 10; i++)
            {
                Show();
            }

            Assert.False(display.chain.GameObject.ActiveInHierarchy);
        }

        displays.DeInit();

        void Show()
        {
            battle.Step(stepsInAPicture);
            OVEvent.ViewLayerEvent.Update();
            displays.OnUpdate();
            App.Step(stepsInAPicture / 30f);
        }
    }
}
