using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Brindlex.Tests;

public sealed class ActorDisplayTests : IDisposable
{
    private const string Flash = "_White";

    private readonly TestBattle battle;

    public ActorDisplayTests()
    {
        App.Headless();
        GameComponents.Register();
        battle = new TestBattle(content: true);
    }

    public void Dispose() => battle.Dispose();

    [Fact]
    public void ActionsAreShownByFacingAndGoOnWhenTheUnitTurns()
    {
        var display = ShowMonster(out var monster);
        monster.FaceDir = FaceDirection.Right;
        monster.InvokeEvent(new PlayActionEvent { action = new FinalActionData { actionNames = ["bite"] } });
        App.Step(0.1f);
        var figure = display.skeletonAnimation;
        Assert.Equal(("bite_side", false), (figure.AnimationName, figure.Skeleton.FlipX));

        // The same pictures mirrored: nothing starts anew.
        var before = figure.State.GetCurrent(0).TrackTime;
        monster.FaceDir = FaceDirection.Left;
        App.Step(0.1f);
        Assert.Equal(("bite_side", true), (figure.AnimationName, figure.Skeleton.FlipX));
        Assert.Equal(before + 0.1f, figure.State.GetCurrent(0).TrackTime, 3);

        // Other pictures begin at their beginning, unless the action is carried over.
        monster.InheritLastActionAni = true;
        monster.FaceDir = FaceDirection.Down;
        App.Step(0.1f);
        Assert.Equal("bite_front", figure.AnimationName);
        Assert.InRange(figure.State.GetCurrent(0).TrackTime, before + 0.2f, before + 0.45f);
    }

    [Fact]
    public void AChainOfAnimationsStaysAtItsEnd()
    {
        var display = ShowMonster(out var monster);
        monster.FaceDir = FaceDirection.Right;
        monster.InvokeEvent(new PlayActionEvent { action = new FinalActionData { actionNames = ["hurt", "hurt", "bite"] } });
        App.Step(0.01f);
        Assert.Equal("hurt_side", display.skeletonAnimation.AnimationName);
        for (var i = 0; i < 20; i++)
        {
            App.Step(0.1f);
        }

        Assert.Equal("bite_side", display.skeletonAnimation.AnimationName);
        Assert.True(display.skeletonAnimation.State.GetCurrent(0).IsComplete);
    }

    /// <summary>What went before may have ended with its first animation.</summary>
    [Fact]
    public void AChainThatIsRepeatedGoesRound()
    {
        var display = ShowMonster(out var monster);
        monster.FaceDir = FaceDirection.Right;
        var seen = "";
        foreach (var names in new string[][] { ["bite"], ["bite", "hurt"] })
        {
            monster.InvokeEvent(new PlayActionEvent { action = new FinalActionData { actionNames = names }, loop = names.Length > 1 });
            for (var i = 0; i < 30; i++)
            {
                App.Step(0.1f);
                var now = display.skeletonAnimation.AnimationName;
                seen += seen.EndsWith(now, StringComparison.Ordinal) ? "" : " " + now;
            }
        }

        Assert.StartsWith(" bite_side hurt_side bite_side hurt_side", seen, StringComparison.Ordinal);
    }

    [Fact]
    public void WhatWasPlayedOnceGoesOnWhenItIsRepeated()
    {
        var display = ShowMonster(out var monster);
        var action = new FinalActionData { actionNames = ["bite"] };
        monster.InvokeEvent(new PlayActionEvent { action = action });
        App.Step(0.1f);
        monster.InvokeEvent(new PlayActionEvent { action = action, loop = true });
        App.Step(0.1f);
        var playing = display.skeletonAnimation.State.GetCurrent(0);
        Assert.InRange(playing.TrackTime, 0.15f, 0.25f);
        while (playing.TrackTime < playing.Duration + 0.1f)
        {
            App.Step(0.1f);
        }

        Assert.InRange(playing.AnimationTime, 0.05f, 0.25f);
    }

    [Fact]
    public void AStrikeIsHeardAlsoWhenASlowPictureBringsTheNextActionWithIt()
    {
        AllAudioCollection.Init(Resources.ReadBytes(AllAudioCollection.resPath));
        ShowMonster(out var monster);
        var before = Sound.Playing;
        monster.InvokeEvent(new PlayActionEvent { action = new FinalActionData { ActionID = "1/cut_1", actionNames = ["bite"], fireDelay = 0.1f } });
        App.Step(0.05f);
        Assert.Equal(before, Sound.Playing);
        monster.InvokeEvent(new PlayActionEvent { action = new FinalActionData { actionNames = ["hurt"] } });

        // The blade sounds for a fifth of a second, or a little less.
        App.Step(0.1f);
        Assert.Equal(before + 1, Sound.Playing);
    }

    [Fact]
    public void AFlashFadesAlsoOnWhoIsGone()
    {
        var display = ShowMonster(out var monster);
        var block = display.skeletonAnimation.PropBlock;
        display.SetHurtWhite(true, DamageElementType.Fire);
        Assert.Equal(1, block.GetFloat(Flash));
        App.Step(0.05f);
        Assert.InRange(block.GetFloat(Flash), 0.01f, 0.99f);
        DungeonUnitManager.Destroy(monster);
        App.Step(0.2f);
        App.Step(0.2f);
        Assert.Equal(0, block.GetFloat(Flash));
    }

    [Fact]
    public void WhoWasHealedReelsUnderTheNextBlowToo()
    {
        var display = ShowMonster(out var monster);
        var whole = monster.Attr.Hp;
        foreach (var life in new[] { whole / 2, whole * 3 / 4 })
        {
            monster.Attr.SetHp(life, false);
            monster.InvokeEvent(new ReceiveAttackInfo { info = new AttackInfo { entityAttack = true } });
            App.Step(0.05f);
            Assert.NotEqual(Vector2.One, display.actorRender.Transform.LocalScale);
            monster.Attr.SetHp(whole, false);
            App.Step(0.2f);
        }
    }

    [Fact]
    public void MarksOfALeapGoWithTheMonsterButNotThoseOfOthers()
    {
        var first = ShowMonster(out var monster);
        var second = ShowMonster(out var other);
        var mark = WarningMark.Show(this, default, 1, 1);
        mark.Hide();
        var warning = new ShowWarningMark { radius = FP.One };
        monster.InvokeEvent(warning);
        App.Step(0.01f);
        Assert.Same(first, mark.Owner);

        // Its time is over, and the other monster warns with the same object.
        mark.Hide();
        other.InvokeEvent(warning);
        App.Step(0.01f);
        Assert.Same(second, mark.Owner);
        first.OnDisplayDeSpawned();
        Assert.True(mark.GameObject.ActiveSelf);
        second.OnDisplayDeSpawned();
        Assert.False(mark.GameObject.ActiveSelf);
    }

    [Fact]
    public void WhatAMonsterHasThrownIsMarkedUntilItLandsAlsoWhenItIsGone()
    {
        var display = ShowMonster(out var monster);
        var mark = WarningMark.Show(this, default, 1, 1);
        mark.Hide();
        monster.InvokeEvent(new ShowWarningMark { radius = FP.One, destroyDelay = FP.One });
        App.Step(0.01f);
        Assert.Same(display, mark.Owner);
        display.OnDisplayDeSpawned();
        App.Step(0.1f);
        Assert.True(mark.GameObject.ActiveSelf);
        for (var i = 0; i < 12; i++)
        {
            App.Step(0.1f);
        }

        Assert.False(mark.GameObject.ActiveSelf);
    }

    [Fact]
    public void AThreadToSomebodyHiddenIsNotSeenAndServesAgainLater()
    {
        const int thread = 801;
        var displays = DungeonUnitDisplayManager.Instance;
        displays.Init();
        var (monster, other) = (Add(), Add());
        Show();
        monster.InvokeEvent(new ShowLineConnect { lineEffectID = thread, target = other });
        Show();
        var line = displays.GetDisplayById<MonsterDisplay>(monster.UnitId).GetComponentInChildren<LineRenderer>();
        Assert.True(line.IsActiveAndEnabled);
        other.Hidden = true;
        Show();
        Assert.False(line.IsActiveAndEnabled);
        DungeonUnitManager.Destroy(monster);
        Show();
        Assert.Same(line.GameObject, GameManager.Instance.ShowEffect(default, thread, LSVector2.zero));
        displays.DeInit();

        Monster Add() => DungeonUnitManager.CreateMonsterByData(LSVector2.zero, battle.Room, MonsterDatabase.Instance.Get(11));

        void Show()
        {
            battle.Step();
            OVEvent.ViewLayerEvent.Update();
            App.Step(0.03f);
        }
    }

    [Fact]
    public void BuffsShowTheirSignsOverTheHead()
    {
        var display = ShowMonster(out var monster);
        monster.BuffContainer.AddBuff(5001, default, monster.GetTransmitDamage(false, false), true);
        App.Step(0.01f);
        Assert.Equal("icons/flame", display.buffBar.GetComponentInChildren<SpriteRenderer>().Sprite.Name);

        // A king who vanishes takes them along, and his light.
        foreach (var hidden in new[] { true, false })
        {
            monster.Hidden = hidden;
            App.Step(0.01f);
            var seen = new List<SpriteRenderer>();
            display.GameObject.GetComponentsInChildren(seen, false);
            Assert.Equal(!hidden, seen.Exists(static picture => picture.Enabled));
        }

        monster.BuffContainer.ClearAllBuff(BuffClearLevel.Hard, -1, true);
        App.Step(0.01f);
        Assert.Null(display.buffBar.GetComponentInChildren<SpriteRenderer>());
    }

    [Fact]
    public void ASignCountsWhatABlowHasLeftOfABuff()
    {
        var display = ShowMonster(out var monster);
        foreach (var _ in "123")
        {
            monster.BuffContainer.AddBuff(125, default, default, true);
        }

        Assert.Equal("3", Count());
        monster.BuffContainer.GetBuffAtIndex(0).Stack(2, false);
        Assert.Equal("2", Count());

        string Count()
        {
            App.Step(0.01f);
            App.Step(0.01f);
            return display.buffBar.GetComponentInChildren<TextMesh>().Text;
        }
    }

    [Fact]
    public void TheNextOfItsKindWearsNothingOfOneThatBurst()
    {
        var display = ShowMonster(out var monster);
        monster.BuffContainer.AddBuff(5001, default, monster.GetTransmitDamage(false, false), true);
        monster.InvokeEvent(new ShowActorTip { show = true, data = new ActorShowTipData { type = ActorShowTipType.Warning, disappearDelay = 2 } });
        monster.Hidden = true;
        App.Step(0.01f);
        App.Step(0.01f);
        var sign = display.warningTip.GetComponent<SpriteRenderer>();
        Assert.True(sign.Enabled);

        // What it says with its end comes too late to be heard.
        DungeonUnitManager.Destroy(monster);
        display.OnDisplayDeSpawned();
        display.SetEntity(DungeonUnitManager.CreateMonsterByData(LSVector2.zero, battle.Room, MonsterDatabase.Instance.Get(11)));
        DungeonUnitManager.Start();
        display.OnDisplaySpawned();
        Assert.Equal((true, false), (display.allRoot.ActiveSelf, sign.Enabled));
        Assert.Null(display.buffBar.GetComponentInChildren<SpriteRenderer>());
    }

    [Fact]
    public void TheNumberOfABlowStaysWhereTheStruckOneVanished()
    {
        HintNumberTemplates.Register();
        var display = ShowMonster(out var monster);
        display.ShowDamageNum(-3, HintNumberType.Normal);
        var number = display.GetComponentInChildren<HintNumber>();
        monster.Hidden = true;
        App.Step(0.01f);
        App.Step(0.01f);
        Assert.True(number.GameObject.ActiveInHierarchy);
        monster.Hidden = false;
        App.Step(0.01f);
        Assert.Null(display.GetComponentInChildren<HintNumber>());
    }

    /// <summary>A blow that he took before he vanished is over when he comes back; what burns on him burns on.</summary>
    [Theory]
    [InlineData("hit", false)]
    [InlineData("takes no poison", false)]
    [InlineData("burning", true)]
    [InlineData("slowed", true)]
    public void OnWhoComesBackOnlyWhatLastsIsSeenAgain(string effect, bool lasts)
    {
        var display = ShowMonster(out var monster);
        var shown = display.ShowFXOnBody(new ShowFXOnBody { show = true, changeLayerAsActor = true, effectID = EffectDatabase.Instance.objects.Values.First(data => data.name == effect).DataId }).obj;
        App.Step(0.01f);
        monster.Hidden = true;
        App.Step(0.01f);
        monster.Hidden = false;
        App.Step(0.01f);
        Assert.Equal((true, lasts), (display.allRoot.ActiveSelf, shown.ActiveInHierarchy));
    }

    [Fact]
    public void ASignShowsThatNothingHarmsAKingWhileHeLives()
    {
        var display = ShowMonster(out var king, 18, "old_kiln");
        battle.Step(300);
        Assert.False(king.IsInSpawnState);
        Assert.Equal((0, 1, 0), (Signs(false), Signs(true), Signs(false)));
        king.LiveState = ActorLiveState.Dead;
        Assert.Equal(0, Signs(true));

        int Signs(bool harmless)
        {
            king.invincible.SetValue("test", harmless);
            App.Step(0.01f);
            App.Step(0.01f);
            var signs = new List<SkeletonEffect>();
            display.GameObject.GetComponentsInChildren(signs, false);
            return signs.Count;
        }
    }

    [Fact]
    public void GroundThatAHeldKingMarkedIsSafe()
    {
        var display = ShowMonster(out var king, 18, "old_kiln");
        battle.Step(300);
        king.ActionPlayer.PlayAction("18/slam_both".ToFinalAction(), false, null, null);
        Assert.Equal(1, Marks());
        king.SetCrowdControl(new CrowdControlData { pauseAction = true, changeToIdleOnEnd = true });
        Assert.Equal(0, Marks());

        int Marks()
        {
            battle.Step();
            App.Step(0.01f);
            App.Step(0.01f);
            var marks = new List<SkeletonEffect>();
            display.GameObject.GetComponentsInChildren(marks, false);
            return marks.Count;
        }
    }

    [Theory]
    [InlineData(11, "gnawer", false)]
    [InlineData(122, "runestone_cube", true)]
    public void MonstersGoToPiecesButOfAKingsCubeRubbleStays(int id, string template, bool stays)
    {
        var display = ShowMonster(out var monster, id, template);
        monster.FSM.ChangeToDead();
        battle.Step();
        App.Step(0.01f);
        Assert.Equal((true, stays), (monster.IsDead, display.skeletonAnimation.Enabled));
    }

    private MonsterDisplay ShowMonster(out Monster monster, int id = 11, string template = "gnawer")
    {
        monster = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, battle.Room, MonsterDatabase.Instance.Get(id));
        DungeonUnitManager.Start();
        monster.ResetEventSystem();
        var display = GameObject.Instantiate(Templates.Load("Displays/monsters/" + template)).GetComponent<MonsterDisplay>();
        display.Init(monster);
        App.Step(0.01f);
        return display;
    }
}
