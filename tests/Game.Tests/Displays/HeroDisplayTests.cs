using System.Collections.Generic;
using System.Numerics;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using Logic.Tests.Support;
using pto;
using Raylib_cs;
using Xunit;

namespace Brindlex.Tests;

public sealed class HeroDisplayTests : ShownUnits
{
    /// <summary>Halves whoever has it.</summary>
    private const int Thimble = 2063;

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
        ShowInBattle((DungeonUnit)vessel ?? king);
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
        ShowInBattle(ball);
        var snow = DungeonUnitDisplayManager.Instance.GetDisplayById<DynamicUnitDisplay>(ball.UnitId).GetComponent<DynamicRender>();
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
    public void NoPlayerAtTheDeviceIsLostBehindAKing()
    {
        var (second, _) = ShareDevice();
        var group = Show<PlayerDisplay>(second, "Displays/hero").actorRender.Group;
        var monster = battle.AddDummy(new LSVector2(0, -1));
        monster.Data.displayObjPath = "Displays/monsters/gnawer";
        ShowInBattle(monster);
        App.Step();
        var usual = group.SortingOrder;
        monster.Data.actorType = ActorType.Boss;
        App.Step();
        App.Step();
        Assert.True(group.SortingOrder > usual);
        BattleData.playCount = 1;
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

    /// <summary>His friend may have left for good.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoFallsIsShownHowFarHeIsHelpedUpIfAnybodyCanDoIt(bool isLast)
    {
        var (fallen, friend) = ShareDevice();
        Show<PlayerDisplay>(friend, "Displays/hero");
        var display = Show<PlayerDisplay>(fallen, "Displays/hero");
        GameLogic.GameManager.Instance.allPrePlayerData[0].isKicked = isLast;
        fallen.InvokeEvent(new ActorSkinChanged { liveState = ActorLiveState.Deading });
        fallen.ReadEvent();
        Assert.Equal(!isLast, display.ghostBar.GameObject.ActiveSelf);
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
        Assert.Equal(new Vector2(0.7f), display.Transform.LocalScale);
        hero.InvokeEvent(default(ActorUpdateTransform));
        App.Step();
        Assert.Equal(new Vector2(0.7f), display.Transform.LocalScale);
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
        Assert.Equal(height * 0.7f, name.Position.Y, 0.01f);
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
    public void WhoHasTheMouseShootsAtItsPointerAlsoAsTheSecondAtTheDevice()
    {
        GameInput.Configure();
        Camera.Main = new GameObject("camera").AddComponent<Camera>();
        var input = RewiredInputManager.Instance;
        input.Init();
        var pad = InputMap.Connect("pad");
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
        App.On(Stage.Session, display.PollKeysAndSendCommand);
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
    }

    [Fact]
    public void AWornStickThatRestsBesideItsMiddleWalksNobody()
    {
        GameInput.Configure();
        RewiredInputManager.Instance.Init();
        var pad = InputMap.Connect("pad");
        Steps(12);
        var (sent, link) = (new Sent(), Services.BattleLink);
        Services.BattleLink = sent;
        var display = Show<PlayerDisplay>(ShareDevice().First, "Displays/hero");
        foreach (var (push, way) in new[] { (0.5f, 360), (0.06f, -1) })
        {
            pad.Simulate(0, push);
            Steps(2);
            display.PollKeysAndSendCommand();
            Assert.Equal(way, Assert.IsType<CMove>(sent.Commands.FindLast(static command => command is CMove)).moveDegree);
        }

        Services.BattleLink = link;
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

    private static void Steps(int count)
    {
        for (var i = 0; i < count; i++)
        {
            App.Step();
        }
    }

    private sealed class Sent : IBattleLink
    {
        public List<FrameSycCommand> Commands { get; } = [];

        public bool DisableSendFrame { get; set; }

        public int PingMilliseconds => 0;

        public void Send(FrameSycCommand command, int localIndex, bool force) => Commands.Add(command);
    }
}
