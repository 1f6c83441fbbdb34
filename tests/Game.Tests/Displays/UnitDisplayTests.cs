using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Brindlex.UI;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using Logic.Tests.Support;
using PewterTools.Localization;
using pto;
using Raylib_cs;
using Xunit;

namespace Brindlex.Tests;

/// <summary>Displays of real units, made from the game's own templates.</summary>
public sealed class UnitDisplayTests : IDisposable
{
    private const int Clinging = 35;
    private const int Passing = 31;

    /// <summary>Halves whoever has it.</summary>
    private const int Thimble = 2063;

    private readonly TestBattle battle;

    public UnitDisplayTests()
    {
        App.Headless();
        GameComponents.Register();

        // A window of another test may still ask for one, and nobody plays meanwhile.
        GameManager.Instance.ClearPause();
        battle = new TestBattle(content: true);
    }

    public void Dispose()
    {
        // A run shows its screens once all its players have displays, and counts these among them.
        GameManager.Instance.playerDisplays.Clear();
        battle.Dispose();
    }

    [Fact]
    public void LootShowsItsPictureToThoseWhoMayHaveIt()
    {
        battle.AddHero(LSVector2.zero, 0);
        battle.AddHero(LSVector2.one, 1);
        var mine = Show<AssetUnitDisplay>(AssetDatabase.Instance.Get(111).CreateAssetUnit(LSVector2.one, battle.Room, null, null, null), "Templates/asset_template");
        Assert.Equal(("weapons/sword", "weapons/sword"), (mine.spriteRender.Sprite.Name, OnMap(mine)?.Name));
        Assert.True(mine.displayObj.ActiveSelf);

        var unit = AssetDatabase.Instance.Get(111).CreateAssetUnit(LSVector2.one, battle.Room, null, null, null);
        unit.OwnerIndex = 1;
        var others = Show<AssetUnitDisplay>(unit, "Templates/asset_template");
        Assert.Equal((false, null), (others.displayObj.ActiveSelf, OnMap(others)));

        var chip = UpgradeCardDatabase.Instance.Get(5011).CreateEntity(LSVector2.one, battle.Room, null, null);
        chip.OwnerIndex = 1;
        Assert.False(Show<UpgradeCardUnitDisplay>(chip, "Templates/upgradecard_template").miniMapIcon.GetComponent<SpriteRenderer>().Enabled);

        static Sprite OnMap(DungeonUnitDisplay display) => display.miniMapIcon.GetComponent<SpriteRenderer>().Sprite;
    }

    /// <summary>On a floor that is explored somebody may come back to the room. Who lies fallen is offered nothing.</summary>
    [Theory]
    [InlineData(ActorLiveState.Alive)]
    [InlineData(ActorLiveState.Deading)]
    public void AGiftIsSeenUntilItIsOfferedToSomebody(ActorLiveState state)
    {
        var (friend, player) = ShareDevice();
        BattleData.Instance.battleMode = BattleMode.E_ONLINE;
        player.LiveState = state;
        var gift = DungeonUnitManager.CreateUnitByName<AwardTrigger>(LSVector2.one, battle.Room, "gift");
        var display = Show<AwardTriggerDisplay>(gift, "Displays/devices/gift");
        player.AddToExploredScenes(battle.Room);
        OVEvent.ViewLayerEvent.Update();
        Assert.True(display.miniMapIcon.ActiveSelf);
        gift.ShowTip(friend, true);
        gift.ReadEvent();
        player.AddToExploredScenes(battle.Room);
        OVEvent.ViewLayerEvent.Update();
        Assert.Equal((false, false), (display.displayObj.ActiveSelf, display.miniMapIcon.ActiveSelf));
        BattleData.playCount = 1;
    }

    [Fact]
    public void OnlyWhoCanHelpAFallenFriendUpReadsHisKeyForIt()
    {
        var (helper, _) = ShareDevice();
        var display = Show<PlayerDisplay>(helper, "Displays/hero");
        foreach (var mode in new[] { BattleMode.E_OFFLINE, BattleMode.E_ONLINE })
        {
            BattleData.Instance.battleMode = mode;
            helper.ShowInteractTip(true);
            helper.ReadEvent();
            Assert.True(display.interactHint.ActiveSelf);
            Assert.Equal(mode == BattleMode.E_OFFLINE, display.interactKey.ActiveSelf);
        }

        BattleData.playCount = 1;
    }

    /// <summary>They are two to three heroes high, and as wide with their arms. The last one sits in a vessel that stands before it.</summary>
    [Theory]
    [InlineData(18, false)]
    [InlineData(251, true)]
    public void OnesOwnHeroIsSeenBeforeTheKingWhomHeStandsBehind(int id, bool hasVessel)
    {
        var king = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, battle.Room, MonsterDatabase.Instance.Get(id));
        DungeonUnitManager.Start();
        var vessel = king.dynamicUnitList.Find(static part => part is DUBossFinalBody);
        Assert.Equal(hasVessel, vessel != null);
        var foot = (vessel?.Position ?? king.Position).ToVector2();
        var hero = battle.AddHero(king.Position, 0);
        var figure = Show<PlayerDisplay>(hero, "Displays/hero").actorRender;
        var nearer = int.MaxValue;
        foreach (var (aside, behind) in new[] { (2, 0.5f), (0, 1), (0, 2) })
        {
            hero.Position = new LSVector2(foot.X + aside, foot.Y + behind);
            hero.InvokeEvent(default(ActorUpdateTransform));
            App.Step(0.01f);
            App.Step(0.01f);

            // Of several behind him the nearer one stands before the others.
            Assert.InRange(figure.Group.SortingOrder, (int)(-foot.Y * 100) + 1, nearer - 1);
            nearer = figure.Group.SortingOrder;
        }
    }

    /// <summary>Grown to its full size it is twice as high as he is.</summary>
    [Fact]
    public void OnesOwnHeroIsSeenBeforeTheSnowballThatRollsOverHim()
    {
        var king = DungeonUnitManager.CreateMonsterByData(LSVector2.one, battle.Room, MonsterDatabase.Instance.Get(211));
        var ball = DynamicUnitDatabase.Instance.Get(611).CreateDynamicUnit(LSVector2.zero, battle.Room, king.AttackGroupMask, king.GetTransmitDamage(false, false));
        DungeonUnitManager.Start();
        ball.Scale = ((DURollSnowBallData)ball.Data).maxScale;
        var snow = Show<DynamicUnitDisplay>(ball, "Displays/units/snowball").GetComponent<DynamicRender>();
        var hero = battle.AddHero(LSVector2.zero, 0);
        var figure = Show<PlayerDisplay>(hero, "Displays/hero").actorRender;
        foreach (var behind in new[] { -0.6f, 0, 0.8f })
        {
            hero.Position = new LSVector2(0, behind);
            hero.InvokeEvent(default(ActorUpdateTransform));
            App.Step(0.01f);
            App.Step(0.01f);
            Assert.True(figure.Group.SortingOrder > snow.Group.SortingOrder);
        }
    }

    [Fact]
    public void WhoHasLeftForGoodShowsNoLifeAndNoNeedOfHelp()
    {
        var (friend, _) = ShareDevice();
        var display = Show<PlayerDisplay>(friend, "Displays/hero");
        friend.Attr.currentResuceHP = 14;
        App.Step();
        Assert.True(display.ghostBar.GameObject.ActiveSelf);
        Assert.True(display.hpBar.GameObject.ActiveSelf);
        GameLogic.GameManager.Instance.allPrePlayerData[1].isKicked = true;
        App.Step();
        Assert.False(display.ghostBar.GameObject.ActiveSelf);
        Assert.False(display.hpBar.GameObject.ActiveSelf);
        BattleData.playCount = 1;
    }

    /// <summary>By the dome he sees that nothing can touch him.</summary>
    [Fact]
    public void WhoWasSavedStandsUnderADomeForAsLongAsHeIsSafe()
    {
        const int heldByString = 5311;
        var hero = battle.AddHero(LSVector2.zero, 0);
        hero.AddUpgradeCard(heldByString, true, default);
        var display = Show<PlayerDisplay>(hero, "Displays/hero");
        hero.ChangeHPDirect(-hero.Attr.Hp, false, true, true);
        foreach (var isSafe in new[] { true, false })
        {
            for (var i = 0; i < 60; i++)
            {
                battle.Step();
                App.Step(1 / 30f);
            }

            Assert.Equal((isSafe, isSafe), (hero.invincible.IsTrue, display.GetComponentInChildren<SkeletonEffect>() != null));
        }
    }

    [Theory]
    [InlineData(BattleMode.E_OFFLINE, false)]
    [InlineData(BattleMode.E_ONLINE, true)]
    public void TheLifeOfAFriendAtAnotherDeviceIsBlue(BattleMode mode, bool blue)
    {
        var (second, _) = ShareDevice();
        BattleData.Instance.battleMode = mode;
        var bar = Show<PlayerDisplay>(second, "Displays/hero").hpBar;
        BattleData.playCount = 1;
        Assert.Equal((true, blue), (bar.GameObject.ActiveSelf, bar.Liquid == Palette.Cobalt));
    }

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

    [Fact]
    public void ABombTicksOnceItHasLanded()
    {
        var player = battle.AddHero(LSVector2.zero, 0);
        var bomb = BombDatabase.Instance.Get(1).CreateBomb(LSVector2.zero, battle.Room, player, player.AttackGroupMask, player.GetTransmitDamage(false, false), default);
        var display = Show<BombDisplay>(bomb, "BuildResources/Displays/bomb");
        battle.Step();
        App.Step(0.1f);
        Assert.Equal("land", display.figure.State.GetCurrent(0).Animation.Name);
        for (var i = 0; i < 5; i++)
        {
            App.Step(0.1f);
        }

        Assert.Equal("tick", display.figure.State.GetCurrent(0).Animation.Name);
    }

    [Fact]
    public void ADarkBombCountsDownFromItsLastHitUntilItBursts()
    {
        var player = battle.AddHero(LSVector2.zero, 0);
        var bomb = DungeonUnitManager.CreateUnitByName<EvilEnergyBomb>(new LSVector2(5, 5), battle.Room, "dark_bomb");
        var display = Show<EvilEnergyBombDisplay>(bomb, "Displays/traps/dark_bomb");
        var seen = new List<string>();
        for (var frame = 0; frame < 90; frame++)
        {
            if (frame % 20 == 0 && frame < 20 * bomb.Data.hitTimes)
            {
                Assert.Empty(seen);
                bomb.ReceiveDamage(AttackInfo.Default(player.GetTransmitDamage(false, false)));
            }

            battle.Step();
            App.Step(1 / 30f);
            if (display.explodeCountDownText.GameObject.ActiveInHierarchy)
            {
                seen.Add(display.explodeCountDownText.Text);
            }
        }

        Assert.Equal(["10", "9", "8", "7", "6", "5", "4", "3", "2", "1"], seen.Distinct().Take(10));
        Assert.False(display.explodeCountDownText.GameObject.ActiveInHierarchy);
    }

    /// <summary>The last monster may fall while they gather.</summary>
    [Fact]
    public void SpikesThatAreSwitchedOffSinkAndWarnAgainTheNextTime()
    {
        var spikes = DungeonUnitManager.CreateUnitByName<TimerTrap>(LSVector2.one, battle.Room, "spikes");
        var display = Show<TrapDisplay>(spikes, "Displays/traps/spikes");
        for (var fights = 0; fights < 2; fights++)
        {
            spikes.Open();
            PassTo("warn");
            spikes.Close();
            PassTo("idle");
        }

        void PassTo(string animation)
        {
            for (var i = 0; i < 40 && display.figure.State.GetCurrent(0).Animation.Name != animation; i++)
            {
                battle.Step();
                App.Step(1 / 30f);
            }

            Assert.Equal(animation, display.figure.State.GetCurrent(0).Animation.Name);
        }
    }

    /// <summary>Whoever follows the one who set them off touches them again, and the last monster may fall meanwhile.</summary>
    [Theory]
    [InlineData(false, 30)]
    [InlineData(true, 20)]
    public void SpikesStandForAsLongAsTheyHurt(bool isSwitchedOff, int frames)
    {
        var snap = DungeonUnitManager.CreateUnitByName<TouchTrap>(LSVector2.one, battle.Room, "snap");
        var display = Show<TrapDisplay>(snap, "Displays/traps/snap");
        snap.Touch();
        var hurts = 0;
        for (var i = 0; i < 90; i++)
        {
            battle.Step();
            App.Step(1 / 30f);
            if (snap.IsArmed)
            {
                Assert.Equal("strike", display.figure.State.GetCurrent(0).Animation.Name);
                hurts++;
                if (hurts == 6 && isSwitchedOff)
                {
                    snap.Close();
                }
                else if (hurts == 6)
                {
                    snap.Touch();
                }
            }
        }

        Assert.True(hurts > frames);
    }

    /// <summary>After the fight it hurts nobody.</summary>
    [Theory]
    [InlineData("saw")]
    [InlineData("saw_up")]
    public void ABladeTurnsAndIsHeardOnlyWhileItIsSwitchedOn(string name)
    {
        var others = Gravenmoor.Engine.Sound.Playing;
        var saw = DungeonUnitManager.CreateUnitByName<Saw>(LSVector2.one, battle.Room, name);
        var picture = Show<SawDisplay>(saw, "Displays/traps/" + name).blade.Find("picture");
        Assert.False(Turns());
        for (var fights = 0; fights < 2; fights++)
        {
            saw.Open();
            Assert.Equal((true, others + 1), (Turns(), Gravenmoor.Engine.Sound.Playing));
            saw.Close();
            for (var fading = 0; fading < 10; fading++)
            {
                App.Step(0.1f);
            }

            Assert.Equal((false, others), (Turns(), Gravenmoor.Engine.Sound.Playing));
        }

        bool Turns()
        {
            App.Step(0.1f);
            var before = picture.Rotation;
            App.Step(0.1f);
            return picture.Rotation != before;
        }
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
    public void AHeroWhoRanBeforeAPauseStandsStillAfterIt()
    {
        var hero = battle.AddHero(LSVector2.zero, 0);
        var display = Show<PlayerDisplay>(hero, "Displays/hero");
        for (var i = 0; i < 5; i++)
        {
            hero.Position += LSVector2.right / 5;
            App.Step(1 / 30f);
        }

        display.ResetPositionToEntity();
        App.Step(1 / 30f);
        Assert.Equal(hero.Position.ToVector(), display.Position);
    }

    [Fact]
    public void ASmallHeroIsSmallFromTheFirstMomentInARoom()
    {
        var hero = battle.AddHero(LSVector2.zero, 0);
        hero.AddUpgradeCard(Thimble, true, default);
        var display = Show<PlayerDisplay>(hero, "Displays/hero");
        Assert.Equal(new Vector2(0.5f), display.Transform.LocalScale);
        hero.InvokeEvent(default(ActorUpdateTransform));
        App.Step();
        Assert.Equal(new Vector2(0.5f), display.Transform.LocalScale);
    }

    [Fact]
    public void NameAndNumbersOverASmallHeroAreAsLargeAsThoseOfOthers()
    {
        HintNumberTemplates.Register();
        var hero = battle.AddHero(LSVector2.zero, 0);
        var display = Show<PlayerDisplay>(hero, "Displays/hero");
        var name = display.playerName.Transform;
        App.Step();
        var (size, height) = (name.WorldMatrix.M11, name.Position.Y);
        hero.AddUpgradeCard(Thimble, true, default);
        for (var i = 0; i < 60; i++)
        {
            App.Step(1 / 30f);
        }

        Assert.Equal(size, name.WorldMatrix.M11, 0.01f);
        Assert.Equal(height / 2, name.Position.Y, 0.01f);
        display.ShowDamageNum(-3, HintNumberType.Player);
        Assert.Equal(1, display.GetComponentInChildren<HintNumber>().size.WorldMatrix.M11, 0.01f);
    }

    [Fact]
    public void WhatClingsToASmallHeroIsAsLowAsHisBody()
    {
        const int dome = 1025;
        var hero = battle.AddHero(LSVector2.zero, 0);
        hero.AddUpgradeCard(Thimble, true, default);
        var places = TestBattle.Hear<ShowFXOnBody>(hero);
        hero.AttachBuff(dome, default, default);
        hero.ActionPlayer.PlayAction("1/spin".ToFinalAction(), false, null, null);
        battle.Step(10);
        hero.ReadEvent();
        Assert.True(places.Count > 1);
        Assert.All(places, place => Assert.Equal((hero.BodyPosition - hero.Position).ToVector(), place.anchorOffset.ToVector()));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(Thimble)]
    public void WhoGoesOnThroughTheFarGateDoesNotClimbTheWall(int chip)
    {
        var gate = DungeonUnitManager.CreateUnitByName<Door>(LSVector2.zero, battle.Room, "gate_down");
        gate.CurrentState = Door.DoorState.Open;
        battle.Room.doors.Add(gate);
        var hero = battle.AddHero(LSVector2.up, 0);
        hero.AddUpgradeCard(chip, true, default);
        Assert.Equal(-0.5f, Show<PlayerDisplay>(hero, "Displays/hero").skeletonAnimation.Transform.Position.Y, 0.01f);
    }

    [Fact]
    public void APillarThatIsStruckTellsWhatItLostAndCrumbles()
    {
        var player = battle.AddHero(LSVector2.zero, 0);
        var pillar = (DUDropPillar)DynamicUnitDatabase.Instance.Get(612).CreateDynamicUnit(LSVector2.one, battle.Room, player.AttackGroupMask, player.GetTransmitDamage(false, false));
        var display = Show<DUDropPillarDisplay>(pillar, "Displays/units/ice_pillar");
        var told = 0;
        OVEvent.ViewLayerEvent.Connect<ShowHintNum>(e => told = e.value);
        pillar.ReceiveDamage(new AttackInfo { damage = new Damage(player, player) { value = 40 } });
        OVEvent.ViewLayerEvent.Update();
        App.Step(0.1f);
        Assert.Equal((-40, true), (told, pillar.MarkDestroy));
        Assert.Equal("broken", display.skeletonAnimation.AnimationName);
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

    [Fact]
    public void HeroesStandThereWithTheirCardsExceptTheChosenOne()
    {
        var player = battle.AddHero(LSVector2.zero, 0);
        var (chosen, other) = (Stand(0), Stand(2));
        Assert.Equal((0, 1), (chosen.skeletonAnimation.tintColor.A, other.skeletonAnimation.tintColor.A));
        Assert.Equal("role_03", other.skeletonAnimation.Skeleton.Skin.Name);
        Assert.False(other.tips.ActiveSelf);

        other.Entity.ShowTip(player, true);
        App.Step();
        Assert.True(other.tips.ActiveSelf && other.uiTips.lockPanel.ActiveSelf);
        Assert.Equal("Hire for diamonds, in the menu under Agents", other.uiTips.unlockInfor.Text);

        // Whoever walks round him is not hidden by his card.
        Assert.True(other.tips.Transform.LocalPosition.Y > 0);
        player.Position = new LSVector2(1, 2);
        App.Step();
        Assert.True(other.tips.Transform.LocalPosition.Y < 0);
        other.uiTips.StateChange(true);
        other.Entity.ShowTip(player, false);
        App.Step();
        Assert.False(other.tips.ActiveSelf);
    }

    [Fact]
    public void WhoWalksByTakesNothingFromWhoStandsAtADevice()
    {
        var (reader, other) = (battle.AddHero(LSVector2.zero, 0), battle.AddHero(LSVector2.one, 1));
        BattleData.playCount = 2;
        var keeper = Show<BartenderDrifterDisplay>(DungeonUnitManager.CreateUnitByName<BartenderDrifter>(LSVector2.one, battle.Room, "keeper"), "Displays/machines/keeper");
        keeper.Entity.Interacted(reader);
        keeper.Entity.ShowTip(other, false);
        App.Step();
        Assert.True(keeper.uiObj.ActiveSelf);
        keeper.Entity.ShowTip(reader, false);
        App.Step();
        Assert.False(keeper.uiObj.ActiveSelf);

        var obelisk = Show<RelicObeliskDisplay>(DungeonUnitManager.CreateUnitByName<RelicObelisk>(LSVector2.one, battle.Room, "obelisk"), "Displays/machines/obelisk");
        foreach (var (player, comes, shows) in new[] { (reader, true, true), (other, true, true), (other, false, true), (reader, false, false) })
        {
            obelisk.Entity.ShowTip(player, comes);
            App.Step();
            Assert.Equal(shows, obelisk.commonHint.ActiveSelf || obelisk.notAvailableHint.ActiveSelf);
        }

        BattleData.playCount = 1;
    }

    [Fact]
    public void AMonsterKeepsItsMarkWhileAnotherPlayerAtTheDeviceAimsAtIt()
    {
        var (leaver, other) = ShareDevice();
        var display = GameObject.Instantiate(Templates.Load("Displays/hero")).GetComponent<PlayerDisplay>();
        display.Init(leaver);
        display.OnDisplaySpawned();
        var monster = battle.AddDummy(LSVector2.one, 1000000);
        var marks = TestBattle.Hear<ShowFXOnBody>(monster);
        foreach (var (unit, marked) in new[] { (leaver, true), (other, false) })
        {
            leaver.Position = other.Position = LSVector2.zero;
            battle.Step(2);
            unit.Position = new LSVector2(-7, -7);
            battle.Step(2);
            leaver.ReadEvent();
            monster.ReadEvent();
            Assert.Equal((marked, unit != leaver), (other.LockAimTarget == monster, leaver.LockAimTarget == monster));
            Assert.True(marks.FindLast(static mark => mark.effectID == GameConfig.Instance.lockMonsterFXSmall).show);
        }

        BattleData.playCount = 1;
    }

    /// <summary>Whoever was hurt or came into a fight blinks for a moment, and may hide meanwhile.</summary>
    [Fact]
    public void WhoHidesStaysPaleWhenHeNoLongerBlinks()
    {
        var (hero, _) = ShareDevice();
        var figure = Show<PlayerDisplay>(hero, "Displays/hero").skeletonAnimation;
        Tell(new ActorInvincible { invincible = true });
        Tell(new ActorAlphaChanged { alpha = 170 });
        Tell(default(ActorInvincible));
        Assert.Equal(2 / 3f, figure.tintColor.A, 0.01f);
        Tell(new ActorAlphaChanged { alpha = 255 });
        Assert.Equal(1, figure.tintColor.A);
        BattleData.playCount = 1;

        void Tell<T>(T news) where T : struct
        {
            hero.InvokeEvent(news);
            hero.ReadEvent();
            App.Step();
        }
    }

    [Fact]
    public void NoPlayerAtTheDeviceIsLostBehindAKing()
    {
        var (second, _) = ShareDevice();
        var group = Show<PlayerDisplay>(second, "Displays/hero").actorRender.Group;
        var monster = battle.AddDummy(new LSVector2(0, -1));
        App.Step();
        var usual = group.SortingOrder;
        monster.Data.actorType = ActorType.Boss;
        App.Step();
        App.Step();
        Assert.True(group.SortingOrder > usual);
        BattleData.playCount = 1;
    }

    [Fact]
    public void WhoHasTheMouseShootsAtItsPointerAlsoAsTheSecondAtTheDevice()
    {
        GameInput.Configure();
        Camera.Main = new GameObject("camera").AddComponent<Camera>();
        var input = RewiredInputManager.Instance;
        input.Init();
        var pad = InputMap.Connect(0, "pad");
        Steps(12);
        input.SetWorkMode(RewiredWorkMode.LocalMulti, false);
        Steps(5);
        pad.Simulate(12, 1);
        Steps(2);
        pad.Simulate(12, 0);
        Input.SetKey(KeyboardKey.J, true);
        Steps(2);
        Input.SetKey(KeyboardKey.J, false);
        Assert.True(input.GetRewired(1).HasKeyboard);

        var (second, _) = ShareDevice();
        var (sent, link) = (new Sent(), Services.BattleLink);
        Services.BattleLink = sent;
        var display = Show<PlayerDisplay>(second, "Displays/hero");
        Input.SetMouse(new Vector2(App.Width / 2f, 0));
        for (var button = 0; button < 2; button++)
        {
            sent.Commands.Clear();
            Input.SetMouseButton(button, true);
            Steps(2);
            Input.SetMouseButton(button, false);
            Assert.Contains(sent.Commands, static command => command is CAimDir { aimDegree: > 260 and < 280 });
            Steps(30);
        }

        Input.SetKey(KeyboardKey.D, true);
        Steps(2);
        Input.SetKey(KeyboardKey.D, false);

        // He sees where he goes, too, until the battle holds him.
        Assert.True(display.aimingDirectionMarker.ActiveSelf);
        second.blockInput.SetValue("test", true);
        Steps(1);
        Assert.False(display.aimingDirectionMarker.ActiveSelf);
        Services.BattleLink = link;
        BattleData.playCount = 1;

        static void Steps(int count)
        {
            for (var i = 0; i < count; i++)
            {
                App.Step();
            }
        }
    }

    [Fact]
    public void AThingForSaleTellsWhatItCostsWhoStandsThere()
    {
        var (haggler, _) = ShareDevice();
        haggler.Attr.priceDecreaseRate = FP.Half;
        var asset = (AssetData)AssetDatabase.Instance.Get(111).Clone();
        asset.spawnType = EAssetSpawnType.Vendor;
        var display = Show<VendorAssetUnitDisplay>(asset.CreateAssetUnit(new LSVector2(3, 3), battle.Room, null, null, null), "Templates/vendor_asset_unit_template");
        var full = int.Parse(display.price.Text);
        haggler.Position = new LSVector2(3, 3);
        battle.Step(3);
        App.Step();
        Assert.Equal(haggler.PriceOf(display.Entity.Data).AsInt(), int.Parse(display.price.Text));
        Assert.True(int.Parse(display.price.Text) < full);
        BattleData.playCount = 1;
    }

    [Fact]
    public void WhoHasNothingToBurnTakesNobodyElseTheKeyAtTheFurnace()
    {
        var (poor, rich) = ShareDevice();
        rich.AddUpgradeCard(2011, false, default);
        var display = Show<UpgradeCardRemoverDisplay>(DungeonUnitManager.CreateUnitByName<UpgradeCardRemover>(LSVector2.one, battle.Room, "furnace"), "Displays/machines/furnace");
        var key = display.GameObject.GetComponentInChildren<UIInteractHint>(true).useKey.GameObject;
        var seen = "";
        foreach (var (player, comes) in new[] { (rich, true), (poor, true), (poor, false) })
        {
            display.Entity.ShowTip(player, comes);
            App.Step();
            seen += key.ActiveInHierarchy ? '+' : '-';
        }

        Assert.Equal("+-+", seen);
        BattleData.playCount = 1;
    }

    [Fact]
    public void WhoStandsBesideAFriendAtTheRefresherSeesThePriceRise()
    {
        var (friend, _) = ShareDevice();
        BattleData.Instance.battleMode = BattleMode.E_ONLINE;
        friend.Attr.Energy = 99;
        var display = Show<ObeliskRefresherDisplay>(DungeonUnitManager.CreateUnitByName<ObeliskRefresher>(LSVector2.one, battle.Room, "refresher"), "Displays/machines/refresher");
        display.Entity.ShowTip(GameLogic.GameManager.Instance.GetLocalPlayer(), true);
        App.Step();
        var before = display.tipText.Text;
        display.Entity.Interacted(friend);
        App.Step();
        Assert.NotEqual(before, display.tipText.Text);
        BattleData.playCount = 1;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AShopAsksForAKeyOnlyWhoCanHaveFreshGoods(bool canRefresh)
    {
        var player = battle.AddHero(LSVector2.zero, 0);
        GameLogic.GameManager.Instance.commonUnlockData.VendorCanRefresh = canRefresh;
        var keeper = Show<ShopkeeperDisplay>(DungeonUnitManager.CreateUnitByName<Shopkeeper>(LSVector2.one, battle.Room, "vendor"), "Displays/devices/vendor");
        keeper.Entity.ShowTip(player, true);
        App.Step();
        var hint = keeper.GameObject.GetComponentInChildren<UIInteractHint>(true);
        Assert.Equal((true, canRefresh), (hint.GameObject.ActiveInHierarchy, hint.useKey.GameObject.ActiveInHierarchy));

        // Until he has had them all.
        player.Attr.AddCoin(999, false, false);
        for (; keeper.Entity.CanUse(player); App.Step())
        {
            Assert.True(hint.useKey.GameObject.ActiveInHierarchy);
            keeper.Entity.Interacted(player);
        }

        Assert.Equal((true, false), (hint.GameObject.ActiveInHierarchy, hint.useKey.GameObject.ActiveInHierarchy));
    }

    /// <summary>The map leads to a pad, and gates are shut while somebody fights.</summary>
    [Theory]
    [InlineData("gate", true)]
    [InlineData("pad", false)]
    public void APortalAsksForAKeyOnlyWhileItTakesSomebodyAway(string name, bool takes)
    {
        var player = battle.AddHero(LSVector2.zero, 0);
        var template = PrefabDataManager.Instance.GetPrefaData(PrefabDataManager.Instance.GetPrefaDataHashCodeByName(name));
        var portal = (Relic)template.CreateEntity(LSVector2.one, battle.Room);
        var display = Show<RelicDisplay>(portal, template.displayObjPath);
        battle.Room.chunkPortals.AddRange(portal is P2PPortal gate ? [gate] : []);
        portal.ShowTip(player, true);
        var hint = display.GameObject.GetComponentInChildren<UIInteractHint>(true);
        foreach (var isOpen in new[] { true, false, true })
        {
            battle.Room.ActivePortal(isOpen);
            App.Step();
            Assert.Equal((true, takes && isOpen), (hint.GameObject.ActiveInHierarchy, hint.useKey.GameObject.ActiveInHierarchy));
        }
    }

    [Theory]
    [InlineData("gate", "open")]
    [InlineData("gate_in", "shut")]
    public void ARingThatLeadsNowhereIsShut(string name, string animation)
    {
        var template = PrefabDataManager.Instance.GetPrefaData(PrefabDataManager.Instance.GetPrefaDataHashCodeByName(name));
        var display = Show<P2PPortalDisplay>(template.CreateEntity(LSVector2.one, battle.Room), template.displayObjPath);
        battle.Room.ActivePortal(true);
        App.Step();
        Assert.Equal(animation, display.GameObject.GetComponentInChildren<SkeletonAnimation>(true).State.GetCurrent(0).Animation.Name);
    }

    [Fact]
    public void TheMapShowsOverAPortalWhoWentThroughFirstAndIsNotBack()
    {
        Player[] players = [battle.AddHero(LSVector2.zero, 0), battle.AddHero(LSVector2.zero, 1)];
        foreach (var player in players)
        {
            GameManager.Instance.playerDisplays[player.PlayerIndex] = Show<PlayerDisplay>(player, "Displays/hero");
        }

        P2PPortal[] portals = [.. new[] { LSVector2.one, new LSVector2(3, 3) }.Select(place => DungeonUnitManager.CreateUnitByName<P2PPortal>(place, battle.Room, "gate"))];
        (portals[0].TargetP2PPortal, portals[1].TargetP2PPortal, portals[0].showPlayerMiniMapIcon) = (portals[1], portals[0], true);
        var display = Show<P2PPortalDisplay>(portals[0], "Displays/machines/gate");
        var face = display.miniMapPlayerIcon.GetComponent<SpriteRenderer>();
        foreach (var (portal, player, shown) in new[] { (0, 0, "interface/face_wick"), (0, 1, "interface/face_wick"), (1, 0, "interface/face_sedge"), (1, 1, null) })
        {
            portals[portal].Interacted(players[player]);
            App.Step();
            Assert.Equal(shown, face.GameObject.ActiveSelf ? face.Sprite.Name : null);
        }

        var sign = display.miniMapIcon.GetComponent<SpriteRenderer>().Bounds;
        Assert.Equal(sign.Center.X, face.Bounds.Center.X, 0.1f);
        Assert.InRange(face.Bounds.Min.Y, sign.Center.Y + sign.Height / 4, sign.Max.Y);
    }

    [Fact]
    public void WhoStepsFromOneBoxOfSuppliesToTheNextSeesWhatThatOneOffers()
    {
        var player = battle.AddHero(LSVector2.zero, 0);
        SupplyBoxDisplay[] boxes = [.. new[] { "supply_items", "supply_chips" }.Select(name =>
            Show<SupplyBoxDisplay>(DungeonUnitManager.CreateUnitByName<SupplyBox>(LSVector2.one, battle.Room, name), "Displays/hall/supplies/items"))];
        UIManager.Instance.EnableShow = true;
        player.Cassette = boxes[0].Entity.Data.valueData[0].upgradeCost;
        SupplyBoxDisplay before = null;
        foreach (var box in (SupplyBoxDisplay[])[.. boxes, boxes[0]])
        {
            before?.Entity.ShowTip(player, false);
            box.Entity.ShowTip(player, true);
            App.Step();
            var panel = UIManager.Instance.GetPanel<SupplyBoxPanel>("Supply_Panel");
            Assert.Equal((true, box.Entity.Data.valueData[0].upgradeCost.ToString()), (panel.GameObject.ActiveSelf, panel.costLabel.Text));
            Assert.Equal(box == boxes[0] ? Palette.Flash : Palette.Persimmon, panel.costLabel.Color);
            before = box;
        }

        // On a page that he opened there he has spent all.
        player.Cassette = 0;
        App.Step();
        Assert.Equal(Palette.Persimmon, UIManager.Instance.GetPanel<SupplyBoxPanel>("Supply_Panel").costLabel.Color);
        before.Entity.ShowTip(player, false);
        App.Step();
        Assert.False(UIManager.Instance.GetPanel<SupplyBoxPanel>("Supply_Panel").GameObject.ActiveSelf);
    }

    [Fact]
    public void WhoChoosesAnotherLanguageInTheHallReadsWhatHeStandsBeforeInIt()
    {
        var player = battle.AddHero(LSVector2.zero, 0);
        var hero = Stand(2);
        var box = Show<SupplyBoxDisplay>(DungeonUnitManager.CreateUnitByName<SupplyBox>(LSVector2.one, battle.Room, "supply_items"), "Displays/hall/supplies/items");
        UIManager.Instance.EnableShow = true;
        hero.Entity.ShowTip(player, true);
        box.Entity.ShowTip(player, true);
        App.Step();
        var before = Read();
        LocalizationConfig.SetCurrentLanugae("japanese");
        PortailtHallUIManager.currentWindow.Value = new();
        OVEvent.ViewLayerEvent.Update();
        App.Step();
        var after = Read();
        LocalizationConfig.SetCurrentLanugae("english");
        PortailtHallUIManager.currentWindow.Value = null;
        box.Entity.ShowTip(player, false);
        App.Step();
        Assert.NotEqual(before.Hero, after.Hero);
        Assert.NotEqual(before.Box, after.Box);

        (string Hero, string Box) Read() => (hero.uiTips.heroName.Text, UIManager.Instance.GetPanel<SupplyBoxPanel>("Supply_Panel").titleLabel.Text);
    }

    /// <summary>The second player at a device and the first.</summary>
    private (Player Second, Player First) ShareDevice()
    {
        var (first, second) = (battle.AddHero(LSVector2.zero, 0), battle.AddHero(LSVector2.zero, 1));
        BattleData.playCount = 2;
        BattleData.Instance.battleMode = BattleMode.E_OFFLINE;
        return (second, first);
    }

    [Fact]
    public void AMachineOfTheHallIsMarkedWhileSomethingCanBeBoughtThere()
    {
        var save = PlayerSaveData.Current = new PlayerSaveData();
        var forge = Show<UpgradeMachineDisplay>(DungeonUnitManager.CreateUnitByName<UpgradeMachine>(LSVector2.one, battle.Room, "forge"), "Displays/hall/forge");
        var seen = "";
        See();
        save.cassette.Value = 100;
        See();

        // The next levels of all that he has wait for his account's next one, all others for chapters.
        save.cassette.Value = 100_000;
        foreach (var upgrade in CommonUpgradeDatabase.GetUnlockedCommonData())
        {
            save.commonUpgradeLevelMap[upgrade.DataId] = upgrade.unlockByAccountLevel ? 0 : upgrade.levelData.Length - 1;
        }

        See();
        save.accountLevel.Value = new purchase.AccountLevelInfo { level = 2 };
        See();
        Assert.Equal("-+-+", seen);
        PlayerSaveData.Current = new PlayerSaveData();

        void See()
        {
            forge.DisplayTip();
            seen += forge.tip.ActiveSelf ? '+' : '-';
        }
    }

    [Fact]
    public void WhoSpeaksToThePlayerAndWhatLiesThereFollowsHisLanguage()
    {
        LocalizationConfig.SetCurrentLanugae("english");
        var player = battle.AddHero(LSVector2.zero, 0);
        var keeper = Show<BartenderDrifterDisplay>(DungeonUnitManager.CreateUnitByName<BartenderDrifter>(LSVector2.one, battle.Room, "keeper"), "Displays/machines/keeper");
        var refresher = Show<ObeliskRefresherDisplay>(DungeonUnitManager.CreateUnitByName<ObeliskRefresher>(LSVector2.one, battle.Room, "refresher"), "Displays/machines/refresher");
        var find = Show<OutGameItemDisplay>(AssetDatabase.Instance.CreateOutGameItemAssetUnit(LSVector2.one, battle.Room, 100002, 3, 0), "Templates/out_game_item_template");
        keeper.Entity.Interacted(player);
        refresher.Entity.ShowTip(player, true);
        App.Step();
        var before = (keeper.tip.Text, refresher.tipText.Text, find.titleObj.Text);
        LocalizationConfig.SetCurrentLanugae("japanese");
        OVEvent.ViewLayerEvent.Update();
        var after = (keeper.tip.Text, refresher.tipText.Text, find.titleObj.Text);
        LocalizationConfig.SetCurrentLanugae("english");
        OVEvent.ViewLayerEvent.Update();
        Assert.Equal(before, (keeper.tip.Text, refresher.tipText.Text, find.titleObj.Text));
        Assert.NotEqual(before.Item1, after.Item1);
        Assert.NotEqual(before.Item2, after.Item2);
        Assert.NotEqual(before.Item3, after.Item3);
    }

    private HeroDisplay Stand(int hero) =>
        Show<HeroDisplay>(DungeonUnitManager.CreateUnitByName<Hero>(LSVector2.one, battle.Room, $"hero_stand{hero + 1}"), "Displays/hero_stand");

    private static T Show<T>(DungeonUnit unit, string template) where T : DungeonUnitDisplay
    {
        DungeonUnitManager.Start();
        var display = GameObject.Instantiate(Templates.Load(template)).GetComponent<T>();
        display.Init(unit);
        App.Step(0.01f);
        return display;
    }

    private sealed class Sent : IBattleLink
    {
        public List<FrameSycCommand> Commands { get; } = [];

        public bool DisableSendFrame { get; set; }

        public int PingMilliseconds => 0;

        public void Send(FrameSycCommand command, int localIndex, bool force) => Commands.Add(command);
    }
}
